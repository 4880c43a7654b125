#pragma once

#include <compare>
#include <cstdint>
#include <string>

#include "engine/core/Vectors.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Engine {
class Label;
}

namespace Quorlan::Velmora {

enum class RarityID : std::int32_t { NONE, Common, Uncommon, Rare, Epic, Legendary, Mythical };

/// How rare a kind of object is: its word, and the colours in which names are shown.
class Rarity {
  public:
    static constexpr Engine::Color Color_RareGray{0.867f, 0.867f, 0.867f, 1};
    static constexpr Engine::Color Color_RareGreen{0.486f, 1, 0.745f, 1};
    static constexpr Engine::Color Color_RareBlue{0.09f, 0, 1, 1};
    static constexpr Engine::Color Color_RareOrange{1, 0.473f, 0, 1};
    static constexpr Engine::Color Color_RareYellow{1, 0.89f, 0, 1};
    static constexpr Engine::Color Color_RarePink{1, 0.375f, 0.79f, 1};
    static constexpr Engine::Color Color_RareWhiteBG{0.863f, 0.863f, 0.863f, 0.557f};
    static constexpr Engine::Color Color_RareBlackBG{0, 0, 0, 0.554f};
    /// What names can be read on.
    static constexpr Engine::Color k_lightGround{1, 0.957f, 0.863f, 1};
    static constexpr Engine::Color k_darkGround{0.169f, 0.129f, 0.271f, 1};

    /// All but NONE.
    static UberDictionary<RarityID, Rarity> Rarities;

    RarityID Rareness = RarityID::NONE;
    Engine::Color TextColor;
    Engine::Color TextShadowColor;

    Rarity() = default;
    Rarity(RarityID rareness, Engine::Color textColor, Engine::Color textShadowColor)
        : Rareness(rareness), TextColor(textColor), TextShadowColor(textShadowColor) {}

    /// In the current language.
    std::string Name() const;
    Engine::Color GroundColor() const { return Rareness == RarityID::Rare ? k_lightGround : k_darkGround; }
    /// A label brings its ground along: a sprite below it, as UI_RarityGround.
    void FormatRarityLabel(Engine::Label& label) const;
    void FormatRarityLabel(Engine::Label& label, const std::string& text) const;
    /// For a label that now tells something else.
    static void HideGround(const Engine::Label& label);

    bool operator==(const Rarity& other) const { return Rareness == other.Rareness; }
    auto operator<=>(const Rarity& other) const { return Rareness <=> other.Rareness; }
};

}  // namespace Quorlan::Velmora
