#include "economy/Currencies.h"
#include "economy/ShopSaveManager.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "fx/Sounds.h"
#include "levels/RewardsOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_extraReward = "Treasure_Gem_1";
constexpr int k_extraRewards = 2;

/// At once in the camp; from anywhere else they are sent there.
void Give(const std::vector<const MatchObjectDefinition*>& rewards) {
    std::vector<SaveData_DrawnObject> records;
    for (const MatchObjectDefinition* reward : rewards) {
        records.push_back(DrawnObject::Create_SaveData(*reward));
        SaveLoad::ProcessRewardObjectForSave(records.back());
    }
    if (SaveLoad::IsInOpenCamp() && DropRewardsOrb(records)) return;
    for (SaveData_DrawnObject& record : records) SaveLoad::AddItemToSavedBringHomeRewards(std::move(record));
}

}  // namespace

std::string QLEventManager::GetUniqueEventIdForTimedOffer() {
    return "event_timed_offer_" + (GetCurrentEvent() ? GetCurrentEvent()->GetLevelId() : "");
}

bool QLEventManager::IsTimedOfferTaken() {
    return !GetCurrentEvent() || ShopSaveManager::DidPurchaseEventTimedOffer(GetUniqueEventIdForTimedOffer());
}

void QLEventManager::GrantEventOffer() {
    if (IsTimedOfferTaken()) return;
    const TimedOffer offer = GetCurrentOffer();
    std::vector<const MatchObjectDefinition*> rewards = RecieveEventCurrency(offer.resourceAmount);
    // Away from the camp, those of the tiers wait there already.
    if (!SaveLoad::IsInOpenCamp()) rewards.clear();
    if (const MatchObjectDefinition* extra = MatchObjectDefinition::Find(k_extraReward))
        rewards.insert(rewards.end(), k_extraRewards, extra);
    Give(rewards);
    Currencies::Credit(CurrencyID::Emblems, offer.goldAmount, EnumEconEarnType::COLLECT, nullptr);
    Currencies::Credit(CurrencyID::Premium, offer.gemAmount, EnumEconEarnType::IAP, nullptr);
    ShopSaveManager::EventTimedOfferPurchased(GetUniqueEventIdForTimedOffer());
    SaveSet::SaveNow();
    Sounds::Play(&AudioManager::SFX_BuyFromShop);
}

}  // namespace Quorlan::Velmora
