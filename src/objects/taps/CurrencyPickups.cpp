#include "objects/taps/CurrencyPickups.h"

#include "economy/Currencies.h"
#include "economy/EconTypes.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

std::int32_t Worth(const DrawnObject& object) {
    return static_cast<std::int32_t>(object.Strength());
}

}  // namespace

void CurrencyPickup::Credit(CurrencyID currency) const {
    const auto& object = *Object().GetComponent<DrawnObject>();
    Currencies::Credit(currency, Worth(object), EnumEconEarnType::COLLECT, &object);
}

void Component_MagicEmblem::Event_EmblemHitUI() const {
    Credit(CurrencyID::Emblems);
}

void Component_Stone::Event_StoneHitUI() const {
    Credit(CurrencyID::Stone);
}

void Component_PremiumCurrency::Event_PremiumCurrencyHitUI() const {
    Credit(CurrencyID::Premium);
}

void Component_Energy::Event_EnergyHitUI() const {
    Credit(CurrencyID::Energy);
}

void Component_PointsObject::Event_PointsHitUI() const {
    Game::CurrentLevel->UpdatePointsCount(Worth(*Object().GetComponent<DrawnObject>()), true);
}

}  // namespace Quorlan::Velmora
