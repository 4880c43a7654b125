/*
 * Carries out a purchase in a fixed order: check the purse, give, charge, report, save. Make does
 * this around any `give`, and MakeOnBoard is Make with a `give` that puts Item on the board. A
 * failed check or a failed `give` ends it before anything is charged.
 */
#include "economy/Purchase.h"

#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "economy/Currencies.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

PurchaseResult Purchase::Make(const std::function<bool()>& give) const {
    // What is free is free for children, too.
    if (Cost > 0 && !Currencies::CanAfford(Currency, Cost)) return PurchaseResult::NotAffordable;
    // Giving comes before charging, so a thing that can't be handed over needs no refund.
    if (!give()) return PurchaseResult::NothingGiven;
    if (Cost > 0) Currencies::Charge(Currency, Cost);
    // A free item is reported too, with a cost of 0.
    if (SpendType) TellStatistics();
    SaveSet::SaveNow();
    return PurchaseResult::Bought;
}

void Purchase::TellStatistics() const {
    // The event's name wins, then the level's id, then PlaceOutsideLevels.
    const std::string place = Game::CurrentLevel ? Game::CurrentLevel->ID() : PlaceOutsideLevels;
    QLAnalyticsHelper::SendEconSpendEvent(Currency, *SpendType, EventName.empty() ? place : EventName, Item,
                                          ItemInstanceID, Cost);
}

PurchaseResult Purchase::MakeOnBoard(std::optional<Engine::Vec2> nearPoint, DrawnObject*& bought,
                                     const std::function<void()>& remember) const {
    bought = nullptr;
    const PurchaseResult result = Make([&] {
        const ObjectTemplate prefab = Item ? Item->Prefab() : nullptr;
        if (!prefab) return false;
        bought = DrawnObject::CreateInFreeCell(
            prefab, {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
                     .particlesZPush = 0.5f,
                     .shakeCamera = true,
                     .searchCenter = nearPoint,
                     .isSeen = true});
        if (!bought) return false;
        // Prices count what is there: the thing itself makes the next one dearer.
        bought->MainInitialization();
        if (remember) remember();
        return true;
    });
    // Bought implies that Item isn't null, as without it the step above returns false.
    if (result == PurchaseResult::Bought) Track::PurchasedStoreOrBuildItem(Item->PrefabName, Cost, Currency);
    return result;
}

}  // namespace Quorlan::Velmora
