#include "engine/native/NativeServices.h"

#include <SDL_clipboard.h>
#include <sys/utsname.h>

#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace Quorlan::Engine::Native {

namespace {

utsname MachineNames() {
    utsname names{};
    uname(&names);
    return names;
}

}  // namespace

Services& TheServices() {
    static Services services;
    return services;
}

void AppRating::ShowPrompt() {
    Log::Info("The store would ask for a rating now.");
}

void AppRating::Reset() {
    Log::Info("The store would forget what it asked the player.");
}

void ShareSheet::Share(const std::string& /*title*/, const std::string& text) {
    Log::Info("To be shared: " + text);
    if (SDL_SetClipboardText(text.c_str()) != 0) Log::Info("There is no clipboard.");
}

std::string DeviceFacts::Model() const {
    return MachineNames().machine;
}

std::string DeviceFacts::System() const {
    const utsname names = MachineNames();
    return std::string(names.sysname) + " " + names.release;
}

std::string DeviceFacts::Identifier() const {
    return Files::Read("/etc/machine-id").value_or("");
}

void CrashReports::ReportHandled(const std::string& error) {
    Log::Warning("handled error: " + error);
}

// The token stands for a secret agreement with the attribution service and stays out of the log.
void Attribution::Track(const std::string& /*eventToken*/) {
    Log::Info("An attribution event would be sent now.");
}

void CloudAnalytics::Log(const std::string& event, const std::string& parameter, const std::string& value) {
    Engine::Log::Info("Cloud analytics would count: " + event +
                      (parameter.empty() ? "" : " " + parameter + "=" + value));
}

CustomEvents::Result CustomEvents::Send(const std::string& event, const Parameters& /*parameters*/) {
    Log::Info("The engine's analytics would count: " + event);
    return Result::Ok;
}

void SupportDesk::Open(const std::string& /*configuration*/) {
    Log::Info("The support desk would open now.");
}

}  // namespace Quorlan::Engine::Native
