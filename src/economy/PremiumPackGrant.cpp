/*
 * Hands over what a confirmed offer contains and records that it was taken. GrantPack sees to the
 * record, lets GrantContent choose one way of giving by the kind of pack, saves, and only then
 * unlocks the chests that have countdowns. Things drop onto the board in an open camp; elsewhere
 * their ids are set aside for the return. DeliverBundle is a separate entry for bundles and makes
 * no record of the purchase itself.
 */
#include "economy/PremiumPackGrant.h"

#include <algorithm>
#include <string>
#include <vector>

#include "economy/BundleData.h"
#include "economy/Currencies.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumLand.h"
#include "economy/ShopSaveManager.h"
#include "events/DailyPass.h"
#include "events/QLAlarmClockManager.h"
#include "events/QLEventManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/OfferChests.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/onboard/FloatingText.h"
#include "ui/shops/Component_NGUI_ModalBoughtGems.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// The last one; null when there are none.
DrawnObject* DropOnBoard(const BundleItem& item, Engine::Vec2 nearPoint) {
    DrawnObject* dropped = nullptr;
    // An amount of 0 or less drops nothing and gives null.
    for (std::int32_t i = 0; i < item.Amount; ++i) {
        dropped = DrawnObject::CreateInFreeCell(
            PrefabDB::GetPrefab(item.BundleItemID),
            {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
             .particlesZPush = 0.5f,
             .shakeCamera = true,
             .searchCenter = nearPoint});
        if (!dropped) return nullptr;
        FloatingText::CreateInfoText("+" + dropped->Definition->Name() + "!", InfoTextColorID::Green,
                                     *dropped, TextAppearLocationID::Right);
    }
    return dropped;
}

/// From the map and from levels things come to the camp with the player.
void KeepForCamp(const std::vector<std::string>& things) {
    for (const std::string& thing : things) SaveLoad::AddItemToSavedBringHomeRewards(thing);
    Component_NGUI_LevelLootWorldButton::ShowIfHidden();
}

void ThankForGems(const PremiumCurrencyPackDefinition& pack) {
    // The modal is used when the interface has one; otherwise a plain dialog with one button shows
    // the amount.
    if (auto* thanks = InterfaceParts::Find<Component_NGUI_ModalBoughtGems>()) {
        thanks->ShowFor(pack);
        return;
    }
    GuiManager::ShowModal_1Button(
        Script::Currency_Premium_Plural(),
        TextFormat::Fill(Script::Dialog_BoughtGems_Body(), {TextFormat::Grouped(pack.NumberOfGems)}),
        Script::Button_Okay(), true, nullptr);
}

}  // namespace

void PremiumPackGrant::GrantPack(const PremiumCurrencyPackDefinition& pack) {
    // Lands and the starter pack are left out here because GrantContent records them: a land in
    // its Grant, the starter pack through a flag of its own.
    if (pack.IsTimedBundle()) {
        ShopSaveManager::PurchasedTimedBundleChest(pack.SaveID);
    } else if (!PremiumLand::Of(pack) && !pack.IsStarterPack()) {
        ShopSaveManager::HardCoinPurchaseMade(pack);
    }
    GrantContent(pack);
    Sounds::Play(&AudioManager::SFX_PremiumPurchased);
    // Record and content are both in place by now, so one save holds both.
    SaveSet::SaveNow();
    // Their countdowns are stored at once: these must not be ahead of the purchase.
    if (pack.IsStarterPack()) OfferChests::UnlockStarterPack();
    if (pack.IsTimedBundle()) OfferChests::UnlockTimedChest(pack);
}

// The first test that fits decides. A pack that gives gems for 30 days, say, goes to DailyPass and
// not to GrantGems.
void PremiumPackGrant::GrantContent(const PremiumCurrencyPackDefinition& pack) {
    if (const PremiumLand* land = PremiumLand::Of(pack)) {
        land->Grant();
    } else if (pack.IsStarterPack()) {
        ShopSaveManager::Data().DidPurchaseStarterPack = true;
    } else if (pack.IsEventOffer()) {
        QLEventManager::GrantEventOffer();
    } else if (pack.IsSubscription()) {
        // The pass saves its first gems at once: by then all must be there.
        DropBonusItemsFromGemPack(pack);
        DailyPass::GrantNewPass(pack);
    } else if (const QLAlarmClock* clock = QLAlarmClockManager::GetAlarmClockWithId(pack.StoreProductID)) {
        QLAlarmClockManager::Grant(*clock);
    } else if (!pack.IsTimedBundle()) {
        // Plain gem packs end here. A timed bundle gets nothing from this method, as GrantPack
        // unlocks its chest after saving.
        GrantGems(pack);
        DropBonusItemsFromGemPack(pack);
    }
}

void PremiumPackGrant::GrantGems(const PremiumCurrencyPackDefinition& pack) {
    Currencies::Credit(CurrencyID::Premium, pack.NumberOfGems, EnumEconEarnType::IAP, nullptr);
    ThankForGems(pack);
}

void PremiumPackGrant::DropBonusItemsFromGemPack(const PremiumCurrencyPackDefinition& pack) {
    // Bonus items depend on this setting: in any state but 1 the pack gives none, neither on the
    // board nor for later.
    if (VelmoraAppConfig::PREMIUM_SHOP_2_STATE() != 1) return;
    if (!SaveLoad::IsInOpenCamp()) {
        std::vector<std::string> things;
        // One entry for each piece: an amount of 3 adds the id three times. A negative amount
        // counts as 0, since as a size it would turn into a huge number.
        for (const BundleItem& item : pack.BundleItems)
            things.insert(things.end(), static_cast<std::size_t>(std::max(item.Amount, 0)),
                          item.BundleItemID);
        KeepForCamp(things);
        return;
    }
    const Engine::Vec2 middle = GuiManager::GetScreenCenterInWorldSpace().XY();
    DrawnObject* last = nullptr;
    for (const BundleItem& item : pack.BundleItems) {
        // An item that gives null leaves `last` alone, so the camera can still follow the one
        // before it.
        if (DrawnObject* dropped = DropOnBoard(item, middle)) last = dropped;
    }
    if (!last || !CameraManager::Exists()) return;
    CameraManager::Instance()->SetFollowTarget(last, true);
    CameraManager::Instance()->SetCameraCenterOffset(0, 0, 0, 0);
}

bool PremiumPackGrant::DeliverBundle(const BundleData& bundle) {
    if (!SaveLoad::IsInOpenCamp()) {
        std::vector<std::string> things;
        for (const BundleItem& item : bundle.BundleItems) things.push_back(item.BundleItemID);
        KeepForCamp(things);
        // Outside the camp nothing is created yet, so having set aside at least one id counts as
        // delivered.
        return !things.empty();
    }
    DrawnObject* last = nullptr;
    for (const BundleItem& item : bundle.BundleItems) {
        DrawnObject* orb = DrawnObject::CreateInFreeCell(
            PrefabDB::GetPrefab(item.BundleItemID),
            {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
             .particlesZPush = -0.5f,
             .shakeCamera = true,
             .forceLootOrb = true});
        // One orb that can't be made doesn't stop the others; the result is false only when none
        // was made.
        if (orb) last = orb;
    }
    // In a full camp they fly to where there is room.
    if (last) CameraManager::Instance()->SetFollowTarget(last, true);
    return last != nullptr;
}

}  // namespace Quorlan::Velmora
