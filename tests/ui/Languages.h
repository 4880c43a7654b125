#pragma once

namespace Quorlan::Velmora {

/// All that the game speaks, by code.
inline constexpr const char* k_languages[] = {"en", "de", "fr", "es", "it", "pt-BR",
                                              "nl", "tr", "ru", "ja", "ko", "zh-CN"};

}  // namespace Quorlan::Velmora
