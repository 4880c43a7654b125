#include "events/QLGachaManager.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "events/EventPeriod.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "foundation/DrawByWeight.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Ticks.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// None without an event.
SaveData_Event* Record() {
    return QLEventManager::GetEventSaveDataForCurrentEvent();
}
double LastFreeChest() {
    return Ticks::FileTimeToUtc(Record()->m_timeOfLastFreeGacha);
}
/// Records may give the ends of a range in either order.
std::int32_t RandomBetween(std::int32_t a, std::int32_t b) {
    return Globals::RandomInt(std::min(a, b), std::max(a, b));
}

}  // namespace

const LiveEventGachaTierRO& QLGachaManager::Tier(GachaLevel level) {
    static constexpr const char* k_names[] = {"small", "medium", "large"};
    static const LiveEventGachaTierRO k_none;
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    if (!event) return k_none;
    const auto& tiers = event->Record().GachaData.GachaTierMap;
    const auto found = tiers.find(k_names[static_cast<std::int32_t>(level)]);
    return found == tiers.end() ? k_none : found->second;
}

bool QLGachaManager::IsGachaFree() {
    if (!Record()) return false;
    // The clock was put back.
    if (LastFreeChest() > static_cast<double>(Record()->m_timeOfEventEnd)) return false;
    return EventPeriod::Now() - LastFreeChest() > gachaUnlockPeriod;
}

std::string QLGachaManager::GetGachaCountdownText() {
    const double left = Record() ? gachaUnlockPeriod - (EventPeriod::Now() - LastFreeChest()) : 0;
    if (left < 0) return Script::Event_Gacha_Free_Label();
    return TextFormat::Fill(Script::Event_Gacha_Free_In(), {FormatTimeSpan(static_cast<std::int64_t>(left))});
}

void QLGachaManager::LimitWait() {
    if (Record() && LastFreeChest() > EventPeriod::Now())
        Record()->m_timeOfLastFreeGacha = Ticks::FileTimeFromUtc(EventPeriod::Now());
}

void QLGachaManager::TryPurchaseGacha(GachaLevel level, std::function<void(bool success)> onComplete) {
    const LiveEventGachaTierRO& tier = Tier(level);
    const MatchObjectDefinition* chest = MatchObjectDefinition::Find(tier.PrefabName);
    if (!chest) {
        GuiManager::ErrorMessage("The event has no chest [" + tier.PrefabName + "].");
        onComplete(false);
        return;
    }
    if (level == GachaLevel::Small && IsGachaFree()) {
        Confirmed(level, onComplete);
    } else if (Currencies::CanAfford(CurrencyID::Premium, tier.Cost)) {
        GuiManager::ShowModal_PurchaseConfirmation(
            Script::Dialog_ConfirmPurchase_Header(),
            TextFormat::Replaced(Script::Dialog_ConfirmPurchase_Body(), "{NAME}", chest->Name()),
            CurrencyID::Premium, tier.Cost, true, [level, onComplete] { Confirmed(level, onComplete); },
            nullptr, tier.PrefabName, true);
    } else {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        onComplete(false);
    }
}

void QLGachaManager::Confirmed(GachaLevel level, const std::function<void(bool success)>& onComplete) {
    // The event may have ended while the player thought about it, and its island closes with all on it.
    if (!QLEventManager::DoesCurrentAndActiveEventExist()) {
        onComplete(false);
        return;
    }
    const LiveEventGachaTierRO& tier = Tier(level);
    const bool isFree = level == GachaLevel::Small && IsGachaFree();
    Purchase purchase{CurrencyID::Premium, isFree ? 0 : tier.Cost, EnumEconSpendType::BUY_GACHA,
                      MatchObjectDefinition::Find(tier.PrefabName)};
    const PurchaseResult result = purchase.Make([&] {
        const DrawnObject* chest = DropChest(tier);
        if (!chest) return false;
        purchase.ItemInstanceID = static_cast<std::int64_t>(chest->GUID());
        if (isFree) Record()->m_timeOfLastFreeGacha = Ticks::FileTimeFromUtc(EventPeriod::Now());
        return true;
    });
    if (result == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
    onComplete(result == PurchaseResult::Bought);
}

LootBundle QLGachaManager::RollContents(const LiveEventGachaTierRO& tier) {
    LootBundle loot;
    const std::int32_t worth = RandomBetween(tier.MinResource, tier.MaxResource);
    const auto& objects = QLEventManager::GetCurrentEvent()->Record().CurrencyToPrefabNameDict;
    for (const std::string& name : GetCurrencyRewards(objects, worth))
        loot.AddGift(PrefabDB::GetPrefab(name));
    for (std::int32_t draws = RandomBetween(tier.MinRewards, tier.MaxRewards); draws > 0; --draws) {
        const LiveEventGachaEntryRO* entry = GetRewardsFromGachaEntries(tier.Items);
        if (entry && entry->Quantity > 0) loot.AddGift(PrefabDB::GetPrefab(entry->RewardId), entry->Quantity);
    }
    return loot;
}

DrawnObject* QLGachaManager::DropChest(const LiveEventGachaTierRO& tier) {
    DrawnObject* chest = DrawnObject::CreateInFreeCell(
        PrefabDB::GetPrefab(tier.PrefabName),
        {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
         .particlesZPush = -0.5f,
         .shakeCamera = true,
         .isSeen = true});
    if (!chest) return nullptr;
    // On a full board an orb takes the chest's place.
    chest->CustomLootBundle() = RollContents(tier);
    FloatingText::CreateInfoText("+" + chest->Definition->Name() + "!", InfoTextColorID::Green, *chest,
                                 TextAppearLocationID::Right);
    Sounds::Play(&AudioManager::SFX_Moon_GachaHit);
    if (CameraManager::Exists()) CameraManager::Instance()->SetFollowTarget(chest, true);
    return chest;
}

std::vector<std::string> QLGachaManager::GetCurrencyRewards(const std::map<int, std::string>& objectsByWorth,
                                                            int targetCurrency) {
    std::vector<std::string> rewards;
    for (auto object = objectsByWorth.rbegin(); object != objectsByWorth.rend(); ++object) {
        const auto& [worth, name] = *object;
        if (worth < 1) continue;
        rewards.insert(rewards.end(), static_cast<std::size_t>(std::max(targetCurrency, 0) / worth), name);
        targetCurrency %= worth;
    }
    return rewards;
}

const LiveEventGachaEntryRO* QLGachaManager::GetRewardsFromGachaEntries(
    const std::vector<LiveEventGachaEntryRO>& entries) {
    return DrawByWeight(entries, &LiveEventGachaEntryRO::Weight).item;
}

}  // namespace Quorlan::Velmora
