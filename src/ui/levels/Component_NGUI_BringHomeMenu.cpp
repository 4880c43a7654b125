#include "ui/levels/Component_NGUI_BringHomeMenu.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/scene/Templates.h"
#include "events/VictoryChestManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// Records of what the item gives, ready for the camp.
void AppendRecords(const Component_NGUI_BringHomeMenuItem& item, std::vector<SaveData_DrawnObject>& records) {
    if (const DrawnObject* object = item.BoardObject()) {
        records.push_back(object->GetSaveDataObject());
        SaveLoad::ProcessRewardObjectForSave(records.back());
        return;
    }
    for (std::int32_t i = 0; i < item.Count(); ++i)
        records.push_back(DrawnObject::Create_SaveData(item.Definition()));
}

}  // namespace

void Component_NGUI_BringHomeMenu::Describe(Engine::TypeDescriber<Component_NGUI_BringHomeMenu>& type) {
    using Self = Component_NGUI_BringHomeMenu;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("BringHomeMenu_Grid", &Self::BringHomeMenu_Grid);
    type.Required("BringHomeMenu_SelectedObjectCount", &Self::BringHomeMenu_SelectedObjectCount);
    type.Method("DoneWithBringHomeMenuClicked", &Self::DoneWithBringHomeMenuClicked);
}

void Component_NGUI_BringHomeMenu::OnEnable() {
    ++Game::NumAndroidBackButtonHandlersShowing;
}

void Component_NGUI_BringHomeMenu::OnDisable() {
    if (Game::NumAndroidBackButtonHandlersShowing > 0) --Game::NumAndroidBackButtonHandlersShowing;
    Currencies::s_undecidedGems = 0;
}

bool Component_NGUI_BringHomeMenu::TriggerBringHomeMenu() {
    AddAllMenuItems();
    if (NGUI_MenuItems.empty()) return false;
    for (const auto& item : NGUI_MenuItems) item->SelectIfFree();
    Component_NGUI_VictoryChestsEntryButton::ShowChestHUD(true);
    m_transitioner->Show(false);
    SelectionChanged();
    return true;
}

void Component_NGUI_BringHomeMenu::AddAllMenuItems() {
    const std::int32_t allowed = LevelDataManager::GetNumPickAndChooseRewardsAllowed();
    if (allowed < 1) {
        GuiManager::ErrorMessage(
            "Trying to add rewards to Take Home menu, but the level says it has a max of: " +
            std::to_string(allowed) + ". We shouldn't have gotten here.");
        return;
    }
    // The items mark what the camp's goals ask for.
    GoalManager::InitActiveGoalsWithSaveFileData(Globals::k_homeLevelID);
    std::vector<BringHomeReward> candidates;
    for (DrawnObject* object : DrawnObject::GetCanBringHomeList()) {
        candidates.push_back({.kind = object->Definition, .object = object});
    }
    BringHomeTotals totals{.allowed = allowed, .dragonPower = Monster::TryGetCampDragonPower()};
    if (VictoryChestManager::FeatureIsActive())
        totals.victoryChestTier = VictoryChestManager::GetCurrentTierIndex();
    const Level& level = *Game::CurrentLevel;
    const auto chance = BringHomeChance::OfWin(level.ID(), level.PlayerTime());
    for (const BringHomeReward& reward :
         PickBringHomeOffer(level.Data(), std::move(candidates), totals, chance)) {
        AddMenuItem(reward);
    }
}

void Component_NGUI_BringHomeMenu::AddMenuItem(const BringHomeReward& reward) {
    const Engine::SceneObject* object =
        Engine::Templates::CreateChild(PrefabNames::kPrefabName_NGUI_BringHomeMenuItem, *BringHomeMenu_Grid);
    auto* item = object ? object->GetComponent<Component_NGUI_BringHomeMenuItem>() : nullptr;
    if (!item) return;
    item->SetInfo(reward);
    NGUI_MenuItems.emplace_back(item);
}

void Component_NGUI_BringHomeMenu::SelectionChanged() {
    BringHomeMenu_SelectedObjectCount->SetText(std::to_string(GetSelectedItems().size()) + "/" +
                                               std::to_string(NGUI_MenuItems.size()));
    for (const auto& item : NGUI_MenuItems) item->UpdateAffordability();
}

std::vector<Component_NGUI_BringHomeMenuItem*> Component_NGUI_BringHomeMenu::GetSelectedItems() const {
    std::vector<Component_NGUI_BringHomeMenuItem*> selected;
    for (const auto& item : NGUI_MenuItems) {
        if (item->IsSelected()) selected.push_back(item.Get());
    }
    return selected;
}

void Component_NGUI_BringHomeMenu::OnUpdate() {
    // A dialog above takes the button for itself.
    const bool isCovered = !Game::CurrentLevel || !Game::CurrentLevel->ActivePausers.empty();
    if (isCovered || !Game::AndroidBackButtonOrESCPressed()) return;
    Game::TEST_SimulateAndroidBackButtonPress = false;
    DoneWithBringHomeMenuClicked();
}

void Component_NGUI_BringHomeMenu::DoneWithBringHomeMenuClicked() {
    if (std::exchange(m_isDone, true)) return;
    QLAnalyticsHelper::SendUIEvent("BringHomeMenu", "DoneWithBringHomeMenu");
    const auto selected = GetSelectedItems();
    const bool hasChest =
        std::ranges::any_of(NGUI_MenuItems, [](const auto& item) { return item->IsCollected(); });
    if (!selected.empty() || hasChest) SendHome(selected);
    TrackSelectedPurchases();
    m_transitioner->HideWithParams(false);
    Game::CurrentLevel->BringHomeMenuDone();
}

void Component_NGUI_BringHomeMenu::SendHome(
    const std::vector<Component_NGUI_BringHomeMenuItem*>& selected) const {
    SaveData_BringHome rewards = QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome());
    for (const auto* item : selected) AppendRecords(*item, rewards.m_drawnObjectsData);
    QLSaveLoad::SaveBringHomeData(rewards);
    VictoryChestManager::KeepNewChest();
    Game::CurrentLevel->RewardsSavedToFile = true;
    if (std::exchange(Currencies::s_undecidedGems, 0) > 0) FireBaseManager::onEventByEventID("add_spend_gem");
    SaveSet::SaveNow();
}

void Component_NGUI_BringHomeMenu::TrackSelectedPurchases() const {
    const std::string& level = Game::CurrentLevel->ID();
    for (const auto& item : NGUI_MenuItems) {
        const MatchObjectDefinition& kind = item->Definition();
        if (item->IsSelected() && item->Price() > 0) {
            Track::SpendGems(
                level, item->Price(),
                std::string(Track::k_SpendLocation_BringHome) + ": " + Track::GetDrawnObjDisplayName(kind));
            QLAnalyticsHelper::SendEconSpendEvent(CurrencyID::Premium, EnumEconSpendType::LEVEL_REWARD, level,
                                                  &kind, -1, item->Price());
            if (item->IsVictoryChest()) {
                using Words = AnalyticsWords;
                QLAnalyticsHelper::SendRewardChestEvent(Words::EVENT_DATA_VALUE__REWARD_CHEST_VICTORY,
                                                        Words::EVENT_DATA_VALUE__REWARD_CHEST_PURCHASED,
                                                        kind.PrefabName,
                                                        VictoryChestManager::NumberOfOccupiedSlots(), -1);
            }
        }
        // Without a slot, a victory chest costs what opening it would.
        QLAnalyticsHelper::SendLevelRewardEvent(level, &kind, -1, item->IsSelected(), CurrencyID::Premium,
                                                std::max(item->Price(), kind.TakeHomeCost));
    }
}

}  // namespace Quorlan::Velmora
