/*
 * Builds the table of rarities and applies a rarity's colours to a label and to the ground sprite
 * below it, which is switched on for a rarity and off when the label shows something else.
 */
#include "foundation/Rarity.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

namespace {

UberDictionary<RarityID, Rarity> AllRarities() {
    UberDictionary<RarityID, Rarity> rarities("Rarities", "Rarity");
    const auto add = [&](RarityID id, Engine::Color text, Engine::Color shadow) {
        rarities.Add(id, Rarity(id, text, shadow));
    };
    add(RarityID::Common, Rarity::Color_RareGray, Rarity::Color_RareBlackBG);
    add(RarityID::Uncommon, Rarity::Color_RareGreen, Rarity::Color_RareBlackBG);
    // Its blue is dark, so this one alone gets the light shadow, matching the light ground that
    // GroundColor picks for it.
    add(RarityID::Rare, Rarity::Color_RareBlue, Rarity::Color_RareWhiteBG);
    add(RarityID::Epic, Rarity::Color_RareOrange, Rarity::Color_RareBlackBG);
    add(RarityID::Legendary, Rarity::Color_RareYellow, Rarity::Color_RareBlackBG);
    add(RarityID::Mythical, Rarity::Color_RarePink, Rarity::Color_RareBlackBG);
    return rarities;
}

// Inactive objects must be searched too, or a ground switched off by HideGround could not be found
// and shown again.
Engine::SpriteWidget* GroundOf(const Engine::Label& label) {
    return label.Object().GetComponentBelow<Engine::SpriteWidget>(Engine::Search::InactiveToo);
}

}  // namespace

// Filled during static initialization, so static initializers in other source files must not count
// on it. The colours are constexpr and ready by then.
UberDictionary<RarityID, Rarity> Rarity::Rarities = AllRarities();

// NONE has no word and skips the lookup.
std::string Rarity::Name() const {
    return Rareness == RarityID::NONE ? ""
                                      : ScriptLocalization::Get("Script/Rarity_" + EnumText::Of(Rareness));
}

void Rarity::FormatRarityLabel(Engine::Label& label) const {
    label.SetColor(TextColor);
    label.SetEffectColor(TextShadowColor);
    if (Engine::SpriteWidget* ground = GroundOf(label)) {
        ground->SetColor(GroundColor());
        ground->Object().SetActive(true);
    }
}

void Rarity::FormatRarityLabel(Engine::Label& label, const std::string& text) const {
    label.SetText(text);
    FormatRarityLabel(label);
}

void Rarity::HideGround(const Engine::Label& label) {
    if (const Engine::SpriteWidget* ground = GroundOf(label)) ground->Object().SetActive(false);
}

}  // namespace Quorlan::Velmora
