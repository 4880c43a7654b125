/*
 * Paints a label in the rarity's text and effect colors; the overload with text sets the words,
 * then hands over to the color-only one.
 */
#include "engine/widgets/Label.h"
#include "foundation/Rarity.h"

namespace Quorlan::Velmora {

void Rarity::FormatRarityLabel(Engine::Label& label) const {
    label.SetColor(TextColor);
    label.SetEffectColor(TextShadowColor);
}

void Rarity::FormatRarityLabel(Engine::Label& label, const std::string& text) const {
    label.SetText(text);
    FormatRarityLabel(label);
}

}  // namespace Quorlan::Velmora
