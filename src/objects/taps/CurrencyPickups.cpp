#include "objects/taps/CurrencyPickups.h"

#include "economy/Currencies.h"
#include "economy/EconTypes.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

std::int32_t Worth(const DrawnObject& object) {
    return static_cast<std::int32_t>(object.Strength());
}

}  // namespace

std::int32_t CurrencyPickup::Credit(CurrencyID currency) const {
    const auto& object = *Object().GetComponent<DrawnObject>();
    return Currencies::Credit(currency, Worth(object), EnumEconEarnType::COLLECT, &object);
}

void CurrencyPickup::CreditWithRemainder(CurrencyID currency, const char* remainderPrefabName) const {
    const std::int32_t remainder = Credit(currency);
    if (remainder < 1) return;
    const Engine::SceneObject* counter = InLevel_UIEventHandler::CounterOf(currency);
    const Engine::Vec3 place = counter ? GuiManager::GetWorldPositionOfGUI(*counter) : Object().Position();
    Globals::HandleCurrencyRemainderCreation(place.XY(), PrefabDB::GetPrefab(remainderPrefabName),
                                             static_cast<float>(remainder));
}

void Component_MagicEmblem::Event_EmblemHitUI() const {
    CreditWithRemainder(CurrencyID::Emblems, "Magic_Coin_Overflow");
}

void Component_Stone::Event_StoneHitUI() const {
    CreditWithRemainder(CurrencyID::Stone, "Stone_Overflow");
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
