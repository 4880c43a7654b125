#include "objects/taps/OfferChests.h"

#include "analytics/AnalyticsWords.h"
#include "analytics/QLAnalyticsHelper.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "board/Board.h"
#include "economy/Currencies.h"
#include "economy/IBundleService.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "framework/StringUtils.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/TimerMeter.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Framework::StringUtils::ToLower;
using Words = AnalyticsWords;

namespace {

constexpr const char* k_starterPack = "starter_pack_bundle";
constexpr const char* k_goldChest = "starter_pack_goldchest_bundle";
constexpr const char* k_consolation = "starter_pack_expired_bundle";
constexpr const char* k_camp = "camp";

IBundleService& Bundles() {
    return QLServices::GetBundleService();
}

bool IsStarterPack(const std::string& bundleId) {
    return bundleId == k_starterPack;
}
const char* OfferType(const std::string& bundleId) {
    return IsStarterPack(bundleId) ? Words::EVENT_DATA_VALUE__OFFER_STARTER_PACK
                                   : Words::EVENT_DATA_VALUE__OFFER_TIMED_BUNDLE;
}
/// As the statistics know the chest.
std::string ChestId(const std::string& bundleId) {
    return IsStarterPack(bundleId) ? Words::EVENT_DATA_VALUE__OFFER_STARTER_PACK : bundleId;
}
bool IsTaken(const std::string& bundleId) {
    return IsStarterPack(bundleId) ? ShopSaveManager::Data().DidPurchaseStarterPack
                                   : ShopSaveManager::HasPurchasedTimedBundleChest(bundleId);
}
std::string BundleOf(const DrawnObject& timedChest) {
    return ToLower(timedChest.Definition->PrefabName);
}

void SendStarterPackEvent(const char* step) {
    QLAnalyticsHelper::SendStoreFunnelIAPEvent(Words::EVENT_DATA_VALUE__OFFER_STARTER_PACK, step,
                                               PremiumCurrencyPackDefinition::GetStarterPackDefinition(),
                                               k_camp);
}

void CreatedTimedBundle(const std::string& bundleId, DrawnObject& chest) {
    if (IsTaken(bundleId)) return;
    const TimerData* timer = QLServices::GetTimerService().GetTimer(bundleId);
    if (timer && timer->Status == EnumTimerStatus::STARTED) {
        QLAnalyticsHelper::SendTimedBundleEvent(OfferType(bundleId), Words::EVENT_DATA_VALUE__OFFER_VISIBLE,
                                                ChestId(bundleId), timer->RemainingTime);
        // It goes on; but after a restart nobody hears when it ends.
        if (!QLServices::GetTimerService().HasListener(bundleId)) Bundles().StartBundleTimer(bundleId, true);
    } else if (timer) {
        Bundles().SetBundleStatus(bundleId, BundleStatus::EXPIRED);
        Bundles().StopBundleTimer(bundleId);
    } else if (Bundles().GetBundleStatus(bundleId) == BundleStatus::ACTIVE) {
        // The game was killed between chest and countdown, or the file with the countdowns is lost.
        Bundles().StartBundleTimer(bundleId, true);
    }
    TimerMeter::Attach(chest, PrefabDB::kPrefabName_BundleTimeDownMeter, bundleId,
                       ScriptLocalization::Script::BonusVault());
}

/// All of its loot, in one orb.
void DropInOrb(DrawnObject& chest) {
    if (!chest.HasCustomLoot()) return;
    DrawnObject* orb = LootOrb::Create(chest.CustomLootBundle());
    if (!orb) return;
    const Engine::Vec3 place = chest.Position();
    orb->SetRootPosition(place.x, place.y, place.z);
    Globals::SwoopDropToFreeMetaCell(*orb);
}

/// As much of its loot as there is room for.
void DropOnFreeCells(DrawnObject& chest) {
    const Engine::Vec2 place = chest.DrawnObjectPosition2D();
    while (chest.HasCustomLoot()) {
        DrawnObject* drop = chest.CustomLootBundle().TryDrop_CheckFreeCells(place);
        if (!drop) return;
        drop->SetRootPosition(place);
        Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*drop, true);
    }
}

void CreditCurrencyOf(const BundleData& bundle) {
    for (const BundleItem& item : bundle.BundleItems) {
        if (item.Type == BundleItemType::GEM) Currencies::Credit(CurrencyID::Premium, item.Amount);
        if (item.Type == BundleItemType::STONE) Currencies::Credit(CurrencyID::Stone, item.Amount);
        if (item.Type == BundleItemType::COIN) Currencies::Credit(CurrencyID::Emblems, item.Amount);
    }
}

void ShowOffer(const BundleData& bundle, const TimerData& timer) {
    if (auto* dialog = InterfaceParts::Find<Modal_TimedBundle>()) dialog->Show(bundle);
    if (IsStarterPack(bundle.ID)) {
        SendStarterPackEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__ITEM_CLICKED);
        SendStarterPackEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN);
    }
    QLAnalyticsHelper::SendTimedBundleEvent(OfferType(bundle.ID), Words::EVENT_DATA_VALUE__OFFER_CLICK,
                                            ChestId(bundle.ID), timer.RemainingTime);
}

void TapOffer(const std::string& bundleId, DrawnObject& chest) {
    const BundleData* bundle = Bundles().GetBundle(bundleId);
    if (IsTaken(bundleId)) {
        // The chest stays closed for a game that knows what is in it.
        if (!bundle) {
            Engine::DeveloperErrors::Report("Nobody knows what is in " + chest.ToString() + ".");
            return;
        }
        Bundles().CreateLootContentsFromBundle(*bundle, chest);
        DropInOrb(chest);
        CreditCurrencyOf(*bundle);
    } else {
        const TimerData* timer = QLServices::GetTimerService().GetTimer(bundleId);
        if (bundle && timer && timer->Status != EnumTimerStatus::EXPIRED) {
            ShowOffer(*bundle, *timer);
            return;
        }
        chest.CustomLootBundle().Clear();
        if (const BundleData* consolation = Bundles().GetBundle(k_consolation))
            Bundles().CreateLootContentsFromBundle(*consolation, chest);
        DropInOrb(chest);
    }
    chest.DestroyDrawnObject();
    SaveSet::SaveNow();
}

void Unlock(DrawnObject& chest) {
    chest.TryRemoveLock(true);
    chest.DetachProgressBar();
}

DrawnObject::List AllOf(CategoryID category) {
    const DrawnObject::List* objects = DrawnObject::CategoryObjects.Find(category);
    return objects ? *objects : DrawnObject::List();
}

}  // namespace

void OfferChests::Created_GoldChest_SetCustomLootContents(DrawnObject& chest) {
    if (const BundleData* gift = Bundles().GetBundle(k_goldChest))
        Bundles().CreateLootContentsFromBundle(*gift, chest);
}

void OfferChests::Created_GoldVault_SetCustomLootContents(DrawnObject& vault) {
    CreatedTimedBundle(k_starterPack, vault);
}

void OfferChests::Created_TimeBundleChest(DrawnObject& chest) {
    CreatedTimedBundle(BundleOf(chest), chest);
}

void OfferChests::OpenGoldChest(DrawnObject& chest) {
    const bool isOffer = chest.HasCustomLoot();
    if (!Board::Instance()->BoardTooFullForBeingToMakeNewObjects()) DropOnFreeCells(chest);
    DropInOrb(chest);
    chest.DestroyDrawnObject();
    SaveSet::SaveNow();
    // Stored at once: it must not be ahead of the board.
    if (isOffer) {
        Bundles().SetBundleStatus(k_starterPack, BundleStatus::ACTIVE);
        // A gold chest that was killed before it was saved left its countdown behind.
        Bundles().StopBundleTimer(k_starterPack);
        Bundles().StartBundleTimer(k_starterPack, true);
    }
    SendStarterPackEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__STARTER_PACK_CLICKED);
}

void OfferChests::TapVault(DrawnObject& vault) {
    TapOffer(k_starterPack, vault);
}

void OfferChests::TapTimedChest(DrawnObject& chest) {
    TapOffer(BundleOf(chest), chest);
}

bool OfferChests::IsLocked(const DrawnObject& object) {
    if (object.HasCategory(CategoryID::StarterBundle_1)) return !IsTaken(k_starterPack);
    return object.Definition->PrefabName.starts_with("TimedBundleChest_") && !IsTaken(BundleOf(object));
}

void OfferChests::UnlockStarterPack() {
    Bundles().StopBundleTimer(k_starterPack);
    for (DrawnObject* vault : AllOf(CategoryID::StarterBundle_1)) Unlock(*vault);
}

void OfferChests::UnlockTimedChest(const PremiumCurrencyPackDefinition& pack) {
    Bundles().SetBundleStatus(pack.SaveID, BundleStatus::PURCHASED);
    Bundles().StopBundleTimer(pack.SaveID);
    for (DrawnObject* chest : AllOf(CategoryID::TreasureChests)) {
        if (BundleOf(*chest) == pack.SaveID) Unlock(*chest);
    }
}

}  // namespace Quorlan::Velmora
