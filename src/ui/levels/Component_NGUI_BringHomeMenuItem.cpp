#include "ui/levels/Component_NGUI_BringHomeMenuItem.h"

#include <algorithm>

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/scene/Templates.h"
#include "events/DailyQuestManager.h"
#include "events/VictoryChestManager.h"
#include "foundation/Globals.h"
#include "foundation/Rarity.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/LevelDataManager.h"
#include "objects/motion/Tween.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

namespace {

RarityID RarityOf(const MatchObjectDefinition& kind) {
    return kind.Rarity ? kind.Rarity->Rareness : RarityID::NONE;
}

void ShowIfAny(Engine::Label& label, const std::string& text) {
    label.SetText(text);
    label.Object().SetActive(!text.empty());
}

}  // namespace

void Component_NGUI_BringHomeMenuItem::Describe(
    Engine::TypeDescriber<Component_NGUI_BringHomeMenuItem>& type) {
    using Self = Component_NGUI_BringHomeMenuItem;
    type.Required("m_button", &Self::m_button);
    type.Required("m_drawnMainIcon", &Self::m_drawnMainIcon);
    type.Required("m_currencyIcon", &Self::m_currencyIcon);
    type.Required("m_labelName", &Self::m_labelName);
    type.Required("m_labelLevel", &Self::m_labelLevel);
    type.Required("m_labelDesc", &Self::m_labelDesc);
    type.Required("m_labelCost", &Self::m_labelCost);
    type.Required("m_rarityLabel", &Self::m_rarityLabel);
    type.Required("m_victoryChestTimedUnlock", &Self::m_victoryChestTimedUnlock);
    type.Required("m_countLabel", &Self::m_countLabel);
    type.Required("m_objCount", &Self::m_objCount);
    type.Required("m_dragonNameLabel", &Self::m_dragonNameLabel);
    type.Required("m_labelFree", &Self::m_labelFree);
    type.Required("m_starDecorations", &Self::m_starDecorations);
    type.Required("m_rays", &Self::m_rays);
    type.Required("m_dailyQuestNeeds", &Self::m_dailyQuestNeeds);
    type.Required("m_goalNeeds", &Self::m_goalNeeds);
    type.Required("m_lucky", &Self::m_lucky);
    type.Required("m_iconCheckMark", &Self::m_iconCheckMark);
    type.Method("Event_Pressed", &Self::Event_Pressed);
}

void Component_NGUI_BringHomeMenuItem::SetInfo(const BringHomeReward& reward) {
    m_reward = reward;
    m_drawnObjectInstance = reward.object;
    const MatchObjectDefinition& kind = Definition();
    m_labelName->SetText(kind.Name());
    ShowRarity(kind.Rarity);
    ShowIfAny(*m_labelLevel, kind.GetVisibleLevelText());
    ShowIfAny(*m_labelDesc, kind.DescriptionShort_Base());
    m_countLabel->SetText("x " + std::to_string(reward.count));
    m_objCount->SetActive(reward.count > 1);
    m_drawnMainIcon->ShowObject(kind.Prefab(), {.alignToBottom = true});
    m_price = reward.isFree ? 0 : kind.TakeHomeCost;
    const auto* dragon = dynamic_cast<const Monster*>(reward.object);
    m_dragonNameLabel->SetPlainText(dragon ? dragon->FirstName : "");
    m_dragonNameLabel->Object().SetActive(dragon && !dragon->FirstName.empty());
    SetVictoryChestInfo();
    ShowPrice();
    ShowNeeds();
}

void Component_NGUI_BringHomeMenuItem::ShowRarity(const Rarity* rarity) {
    const RarityID rareness = RarityOf(Definition());
    m_rarityLabel->Object().SetActive(rareness != RarityID::NONE);
    m_rays->SetActive(rareness >= RarityID::Rare);
    const auto aboveCommon = std::max(0, static_cast<int>(rareness) - static_cast<int>(RarityID::Common));
    for (std::size_t star = 0; star < m_starDecorations.size(); ++star) {
        m_starDecorations[star]->SetActive(static_cast<int>(star) < aboveCommon);
    }
    if (rareness == RarityID::NONE) return;
    const auto marks = static_cast<std::size_t>(std::max(0, aboveCommon - 1));
    rarity->FormatRarityLabel(*m_rarityLabel, rarity->Name() + std::string(marks, '!'));
    rarity->FormatRarityLabel(*m_labelName);
}

void Component_NGUI_BringHomeMenuItem::SetVictoryChestInfo() {
    constexpr float k_luckySeconds = 12 * 60 * 60;
    const float seconds = Definition().TimedUnlockSeconds;
    m_victoryChestTimedUnlock->Object().SetActive(IsVictoryChest());
    m_lucky->SetActive(seconds >= k_luckySeconds);
    if (!IsVictoryChest()) return;
    m_rarityLabel->Object().SetActive(false);
    m_victoryChestTimedUnlock->SetText(TextFormat::Fill(
        Script::Time_Hour_Unit(), {std::to_string(static_cast<std::int32_t>(seconds) / 3600)}));
    if (VictoryChestManager::IsThereFreeSpace()) {
        AutoCollectVictoryChest();
    } else if (Definition().OnTapGemCost != 0) {
        m_price = Definition().OnTapGemCost;
    }
}

void Component_NGUI_BringHomeMenuItem::AutoCollectVictoryChest() {
    VictoryChestManager::AddNewChestToInventory(Definition().PrefabName);
    m_victoryChestCollected = true;
}

void Component_NGUI_BringHomeMenuItem::OnStart() {
    if (m_victoryChestCollected) StartTask("to the chest room", FlyToChestRoom());
}

Engine::Task Component_NGUI_BringHomeMenuItem::FlyToChestRoom() {
    constexpr float k_flight = 0.5f;
    co_await Engine::Seconds(1);
    Engine::SceneObject* room = Component_NGUI_VictoryChestsEntryButton::GetChestTransform();
    // Above all lists, which would cut it off.
    Engine::SceneObject* chest = room
                                     ? Engine::Templates::CreateChild(
                                           "UI_FlyingChest", UIPanelManager::Instance()->ModalPanel->Object())
                                     : nullptr;
    if (chest) {
        chest->SetPosition(m_drawnMainIcon->Object().Position());
        chest->GetComponent<Component_NGUI_DrawnObjectIcon>()->ShowObject(Definition().Prefab(),
                                                                          {.moves = false});
        const Engine::Vec3 target = room->Position();
        Tween::MoveTo(*chest, "Fly", false, k_flight, target.x, target.y);
        Tween::ScaleTo(*chest, "Shrink", k_flight, 0.3f, 0.3f);
        co_await Engine::Seconds(k_flight);
        chest->Destroy();
        Tween::PunchScale(*room, "Punch Chest", 1.5f, 0.25f);
        Sounds::Play(&AudioManager::SFX_VictoryChestHitsHUD);
    }
    m_iconCheckMark->SetActive(true);
}

void Component_NGUI_BringHomeMenuItem::ShowPrice() {
    m_labelFree->SetActive(m_price == 0 && !m_victoryChestCollected);
    m_currencyIcon->SetActive(m_price > 0);
    m_labelCost->Object().SetActive(m_price > 0);
    m_labelCost->SetText(TextFormat::Grouped(m_price));
}

void Component_NGUI_BringHomeMenuItem::ShowNeeds() {
    const bool isForDuze = DailyQuestManager::HasQuest() && DailyQuestManager::GetRemainingItemCount() > 0 &&
                           &DailyQuestManager::GetRequestedItemDefinition() == &Definition();
    m_dailyQuestNeeds->SetActive(isForDuze);
    m_goalNeeds->SetActive(!isForDuze && IsNeededInCamp());
}

bool Component_NGUI_BringHomeMenuItem::IsNeededInCamp() const {
    if (RarityOf(Definition()) > RarityID::Uncommon) return false;
    const auto* camp = LevelDataManager::LevelData.Find(Globals::k_homeLevelID);
    return camp && std::ranges::any_of((*camp)->ActiveStarGoals, [this](const Goal* goal) {
               return !goal->m_completed && goal->PrefabName == Definition().PrefabName &&
                      goal->GoalType != GoalTypeID::Create;
           });
}

void Component_NGUI_BringHomeMenuItem::Event_Pressed() {
    auto* menu = Object().GetComponentAbove<Component_NGUI_BringHomeMenu>();
    // Another finger may have been quicker.
    if (m_victoryChestCollected || (menu && menu->IsDone())) return;
    if (m_selected) {
        DeselectThisItem();
    } else if (!TrySelectThisItem()) {
        return;
    }
    if (menu) menu->SelectionChanged();
}

void Component_NGUI_BringHomeMenuItem::SelectIfFree() {
    if (m_price == 0 && !m_victoryChestCollected) SetSelected(true);
}

void Component_NGUI_BringHomeMenuItem::SetSelected(bool isSelected) {
    m_selected = isSelected;
    m_iconCheckMark->SetActive(isSelected);
}

bool Component_NGUI_BringHomeMenuItem::TrySelectThisItem() {
    if (m_price > 0 && !Currencies::CanAfford(m_currencyType, m_price)) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        return false;
    }
    SetSelected(true);
    if (m_price > 0) {
        Currencies::s_undecidedGems += m_price;
        Currencies::Charge(m_currencyType, m_price, true);
    }
    Tween::PunchScale(m_drawnMainIcon->Object(), "Selected");
    Sounds::Play(&AudioManager::SFX_ButtonClick1);
    PlaySting();
    return true;
}

void Component_NGUI_BringHomeMenuItem::DeselectThisItem() {
    SetSelected(false);
    if (m_price > 0) {
        Currencies::s_undecidedGems -= m_price;
        Currencies::Credit(m_currencyType, m_price);
    }
    Sounds::Play(&AudioManager::SFX_ButtonUnClick1);
}

void Component_NGUI_BringHomeMenuItem::PlaySting() const {
    switch (RarityOf(Definition())) {
        case RarityID::NONE:
            break;
        case RarityID::Common:
            Sounds::Play(&AudioManager::SFX_SpendLow);
            break;
        case RarityID::Uncommon:
            Sounds::Play(&AudioManager::SFX_SpendMed);
            break;
        case RarityID::Rare:
            Sounds::Play(&AudioManager::SFX_SpendHigh);
            break;
        case RarityID::Epic:
        case RarityID::Legendary:
        case RarityID::Mythical:
            Sounds::Play(&AudioManager::SFX_SpendEpic);
            break;
    }
}

void Component_NGUI_BringHomeMenuItem::UpdateAffordability() {
    if (m_currencyType == CurrencyID::Premium && !Game::ChildModeOn) return;
    const bool isAffordable = m_selected || m_price == 0 || Currencies::CanAfford(m_currencyType, m_price);
    m_button->SetEnabled(isAffordable);
    m_labelCost->SetColor(isAffordable ? Currencies::Color_CurrencyText
                                       : Currencies::Color_CurrencyTextUnaffordable);
}

}  // namespace Quorlan::Velmora
