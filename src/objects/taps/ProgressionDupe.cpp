#include "objects/taps/ProgressionDupe.h"

#include "analytics/QLAnalyticsHelper.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "board/Board.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/World.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "framework/TimeUtils.h"
#include "framework/storage/IPersistencyService.h"
#include "fx/Flasher.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "ui/onboard/Component_ConfirmButton.h"
#include "ui/onboard/TimerMeter.h"
#include "ui/shops/Modal_ProgressionDupeOffer.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

namespace {

// What is stored of an offer, under the name of its countdown.
constexpr std::int32_t k_isOffered = 1;
constexpr std::int32_t k_isOver = 3;

ITimerService& Timers() {
    return QLServices::GetTimerService();
}

const MatchObjectDefinition* ItemIn(DrawnObject& glassCase) {
    const ObjectTemplate loot = ProgressionDupe::GetLoot(glassCase);
    return loot ? MatchObjectDefinition::Find(loot->TemplateName()) : nullptr;
}

void SendEvent(const char* step, DrawnObject& glassCase, std::int64_t gems = -1) {
    const TimerData* timer = Timers().GetTimer(ProgressionDupe::GetTimerId(glassCase));
    QLAnalyticsHelper::SendProgressionDupeEvent(step, ItemIn(glassCase), 0, timer ? timer->RemainingTime : -1,
                                                gems);
}

/// The player may have left the camp and come back since: the case is another object then.
DrawnObject* FindCase(const std::string& timerId) {
    for (const ProgressionDupe* dupe : Engine::World::FindAll<ProgressionDupe>()) {
        auto* glassCase = dupe->Object().GetComponent<DrawnObject>();
        if (glassCase && !glassCase->IsIcon && ProgressionDupe::GetTimerId(*glassCase) == timerId)
            return glassCase;
    }
    return nullptr;
}

}  // namespace

void ProgressionDupe::Describe(Engine::TypeDescriber<ProgressionDupe>& type) {
    type.Required("glass", &ProgressionDupe::glass);
    type.Required("cracks", &ProgressionDupe::cracks);
    type.Required("explosionParent", &ProgressionDupe::explosionParent);
}

std::string ProgressionDupe::GetTimerId(const DrawnObject& glassCase) {
    return glassCase.Definition->PrefabName + glassCase.GUID_String();
}

const MatchObjectDefinition* ProgressionDupe::CaseFor(const MatchObjectDefinition& item, bool isBought) {
    return MatchObjectDefinition::Find(
        PrefabDB::kPrefabName_ProgressionDupeCase + std::string(isBought ? "_Purchased_" : "_") +
        std::to_string(item.WidthInTiles) + "x" + std::to_string(item.HeightInTiles));
}

ObjectTemplate ProgressionDupe::GetLoot(DrawnObject& glassCase) {
    const LootBundle& loot = glassCase.CustomLootBundle();
    if (loot.HasLoot()) return loot.GetPrefabAtIndex(0);
    Engine::DeveloperErrors::Report("Tried to obtain prefab from loot bundle but it was empty.");
    return nullptr;
}

void ProgressionDupe::CreateCase(const DrawnObject& output) {
    const MatchObjectDefinition& item = *output.Definition;
    const bool isLucky = item.HasDupeChance() && Globals::Chance(item.DupeChance());
    if (!isLucky && !DEBUG::TEST_ALWAYS_PROGRESSION_DUPE) return;
    const MatchObjectDefinition* glassCase = CaseFor(item, false);
    if (!glassCase || Board::Instance()->BoardTooFullFor(*glassCase)) return;
    DrawnObject::CreateAndSwoopAndSetCustomLootBundle(glassCase->Prefab(), output.DrawnCenter().XY(),
                                                      item.Prefab());
}

void ProgressionDupe::OnProgressionDupeCaseCreation(DrawnObject& glassCase) {
    const std::string timerId = GetTimerId(glassCase);
    const TimerData* timer = Timers().GetTimer(timerId);
    if (timer && timer->Status == EnumTimerStatus::EXPIRED) {
        // Not while the camp is being built: it must be saved without the case before the countdown goes.
        Game::WhenPlaying([timerId] {
            if (DrawnObject* expired = FindCase(timerId)) Shatter(*expired, timerId);
        });
        return;
    }
    Sounds::Play(&AudioManager::SFX_DupeAppears);
    if (!timer) {
        QLServices::GetDB().SetInt(timerId, k_isOffered);
        Timers().AddTimer({.ID = timerId,
                           .ActivationTime = Framework::TimeUtils::GetCurrentDate(),
                           .Duration = ExpireSeconds},
                          true);
        SendEvent(Words::EVENT_DATA_VALUE__DUPE_VISIBLE, glassCase);
    }
    ListenTo(timerId);
    CreateDupeIcon(glassCase);
    TimerMeter::Attach(glassCase, PrefabDB::kPrefabName_BundleTimeDownMeter_Dupe, timerId);
}

void ProgressionDupe::ListenTo(const std::string& timerId) {
    if (Timers().HasListener(timerId)) return;
    Timers().AddListener(timerId, [](const std::string& id, double, double, EnumTimerStatus status) {
        // Without its case the timer stays as it is: the camp will ask for it.
        DrawnObject* glassCase = status == EnumTimerStatus::EXPIRED ? FindCase(id) : nullptr;
        if (glassCase) Shatter(*glassCase, id);
    });
}

void ProgressionDupe::Shatter(DrawnObject& glassCase, const std::string& timerId) {
    SendEvent(Words::EVENT_DATA_VALUE__DUPE_EXPIRE, glassCase);
    const Engine::Vec3 place = glassCase.Position();
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_EarthImpact,
                                {place.x, place.y, glassCase.GetProperZDepth() - 0.5f});
    glassCase.DestroyDrawnObject();
    SaveSet::SaveNow();
    QLServices::GetDB().SetInt(timerId, k_isOver);
    Timers().StopTimer(timerId);
}

void ProgressionDupe::OpenOffer(DrawnObject& glassCase) {
    const TimerData* timer = Timers().GetTimer(GetTimerId(glassCase));
    if (!timer || timer->Status == EnumTimerStatus::EXPIRED || !ItemIn(glassCase)) return;
    if (auto* offer = InterfaceParts::Find<Modal_ProgressionDupeOffer>())
        offer->Show(glassCase, *ItemIn(glassCase));
    SendEvent(Words::EVENT_DATA_VALUE__DUPE_CLICK, glassCase);
}

void ProgressionDupe::Buy(DrawnObject& glassCase) {
    const std::string timerId = GetTimerId(glassCase);
    const TimerData* timer = Timers().GetTimer(timerId);
    const MatchObjectDefinition* item = ItemIn(glassCase);
    const MatchObjectDefinition* boughtCase = item ? CaseFor(*item, true) : nullptr;
    if (!timer || timer->Status == EnumTimerStatus::EXPIRED || !boughtCase) return;
    const double secondsLeft = timer->RemainingTime;
    const Purchase purchase{CurrencyID::Premium, item->DupeCostGems, EnumEconSpendType::DUPLICATE, item};
    const PurchaseResult result = purchase.Make([&] {
        glassCase.Deselect();
        DrawnObject* bought = glassCase.DestroyAndReplaceWith(*boughtCase);
        if (!bought) return false;
        bought->UpdateZ(true);
        bought->CustomLootBundle().AddLoot(item->Prefab());
        ShopSaveManager::PurchasedProgressionDupe(timerId);
        return true;
    });
    if (result == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
    if (result != PurchaseResult::Bought) return;
    Timers().StopTimer(timerId);
    QLAnalyticsHelper::SendProgressionDupeEvent(Words::EVENT_DATA_VALUE__DUPE_PURCHASE, item, 0, secondsLeft,
                                                item->DupeCostGems);
}

void ProgressionDupe::OnProgressionDupeCasePurchasedCreation(DrawnObject& glassCase) {
    auto* dupe = glassCase.Object().GetComponent<ProgressionDupe>();
    Engine::SceneObject& cracks = dupe->cracks->Object();
    const Engine::Vec3 place = cracks.LocalPosition();
    cracks.SetLocalPosition({place.x, place.y, 0});
    CreateDupeIcon(glassCase);
    Component_ConfirmButton::ShowAbove(glassCase);
    Sounds::Play(&AudioManager::SFX_DupeGlassCracks_1);
    Sounds::Play(&AudioManager::SFX_DupeGlassCracks_2);
}

void ProgressionDupe::CreateDupeIcon(DrawnObject& glassCase) {
    constexpr float k_partOfCase = 0.75f;
    const ObjectTemplate loot = GetLoot(glassCase);
    DrawnObject* icon = loot ? DrawnObject::CreateIcon_ForInWorld(loot) : nullptr;
    if (!icon) return;
    Engine::SceneObject& picture = *icon->Root();
    const Engine::Bounds room = Globals::GetTotalBounds(glassCase.Object());
    const float height = room.Size().y * k_partOfCase;
    if (Globals::GetTotalBounds(picture).Size().y > height)
        Globals::SetLocalScaleToXOnLargestSide(picture, height);
    const Engine::Vec3 offset = room.center - Globals::GetTotalBounds(picture).center;
    picture.SetPosition(picture.Position() + Engine::Vec3{offset.x, offset.y, 0});
    picture.SetParent(&glassCase.Object());
    const Engine::Vec3 place = picture.LocalPosition();
    picture.SetLocalPosition({place.x, place.y, 0.01f});
}

void ProgressionDupe::AwardDupe(DrawnObject& glassCase) {
    auto* dupe = glassCase.Object().GetComponent<ProgressionDupe>();
    if (dupe->explosionParent->LocalScale().x > 0) return;
    dupe->explosionParent->SetLocalScale({1, 1, 1});
    dupe->StartTask("breaking", dupe->BreakGlass());
}

Engine::Task ProgressionDupe::BreakGlass() {
    co_await Engine::Seconds(0.8f);
    Sounds::Play(&AudioManager::SFX_DupeGlassShatters);
    co_await Engine::Seconds(0.2f);
    glass->SetTint({1, 1, 1, 0});
    cracks->SetTint({1, 1, 1, 0});
    co_await Engine::Seconds(0.75f);
    auto* glassCase = Object().GetComponent<DrawnObject>();
    const MatchObjectDefinition* item = ItemIn(*glassCase);
    const DrawnObject* copy = item ? glassCase->DestroyAndReplaceWith(*item) : nullptr;
    if (copy) Flasher::FlashWhite(copy);
}

}  // namespace Quorlan::Velmora
