#include "engine/native/Links.h"

#include "engine/core/Log.h"

namespace Quorlan::Engine::Links {

namespace {

std::function<void(const std::string&)> s_opener;

}  // namespace

void Open(const std::string& url) {
    Log::Info("Opening " + url);
    if (s_opener) s_opener(url);
}

void SetOpener(std::function<void(const std::string& url)> opener) {
    s_opener = std::move(opener);
}

}  // namespace Quorlan::Engine::Links
