#include "engine/native/DeviceLanguages.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

namespace Quorlan::Engine::Native {

std::vector<std::string> DeviceLanguages() {
    std::vector<std::string> languages;
    SDL_Locale* locales = SDL_GetPreferredLocales();
    for (const SDL_Locale* locale = locales; locale && locale->language; ++locale) {
        std::string code = locale->language;
        if (locale->country) code.append("-").append(locale->country);
        languages.push_back(std::move(code));
    }
    SDL_free(locales);
    return languages;
}

}  // namespace Quorlan::Engine::Native
