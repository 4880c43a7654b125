#include "ui/friends/PictureDownload.h"

#include <cstdint>
#include <string_view>

#include "engine/core/Time.h"
#include "framework/http/WebRequest.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::uint32_t k_longestSide = 1024;
constexpr float k_longestWait = 20;

/// Most significant byte first; beyond the file's end there are zeros.
std::uint32_t Number(std::string_view file, std::size_t at, std::size_t bytes) {
    std::uint32_t number = 0;
    for (std::size_t i = at; i < at + bytes; ++i) {
        number = number << 8 | (i < file.size() ? static_cast<std::uint8_t>(file[i]) : 0u);
    }
    return number;
}

bool IsSmall(std::uint32_t width, std::uint32_t height) {
    return width > 0 && height > 0 && width <= k_longestSide && height <= k_longestSide;
}

/// The decoder would look for the end of one that breaks off for ever.
bool IsWholePng(std::string_view file) {
    constexpr std::size_t k_signature = 8;
    constexpr std::size_t k_lengthTypeAndSum = 12;
    for (std::size_t at = k_signature; at + k_lengthTypeAndSum <= file.size();
         at += k_lengthTypeAndSum + Number(file, at, 4)) {
        if (file.substr(at + 4, 4) == "IEND") return true;
    }
    return false;
}

bool IsSmallPng(std::string_view file) {
    constexpr std::string_view k_start("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16);
    return file.starts_with(k_start) && IsSmall(Number(file, 16, 4), Number(file, 20, 4)) && IsWholePng(file);
}

bool IsSmallJpeg(std::string_view file) {
    if (Number(file, 0, 2) != 0xffd8) return false;
    // From one segment to the next, up to the one that tells the size.
    for (std::size_t at = 2; at < file.size(); at += 2 + Number(file, at + 2, 2)) {
        const std::uint32_t marker = Number(file, at, 2);
        const bool isFrame =
            marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 && marker != 0xffc8 && marker != 0xffcc;
        if (isFrame) return IsSmall(Number(file, at + 7, 2), Number(file, at + 5, 2));
        if (marker < 0xffc0) return false;
    }
    return false;
}

}  // namespace

Engine::TextureRef PictureDownload::Decode(const std::string& file) {
    // A few bytes can unfold into a picture that fills all memory, so the size is read first.
    return IsSmallPng(file) || IsSmallJpeg(file) ? Engine::Texture::FromBytes(file) : nullptr;
}

Engine::Task PictureDownload::Load(std::string address, std::function<void(Engine::TextureRef)> onLoaded) {
    Framework::WebRequest request(address);
    for (float waited = 0; !request.IsDone(); waited += Engine::Time::UnscaledDelta()) {
        if (waited > k_longestWait) co_return;
        co_await Engine::NextFrame();
    }
    if (!request.Error().empty()) co_return;
    if (Engine::TextureRef picture = Decode(request.Body())) onLoaded(std::move(picture));
}

}  // namespace Quorlan::Velmora
