#include "ui/hud/Component_ObjectInfoBar.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "board/MasterObjectMover.h"
#include "creatures/MonsterDefinition.h"
#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/SoldThings.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// 0 for what is no dragon.
std::int32_t DragonPowerOf(const DrawnObject& object) {
    const MonsterDefinition* dragon = object.Definition->AsMonsterDef();
    return dragon ? dragon->DragonPower : 0;
}

}  // namespace

void Component_ObjectInfoBar::Describe(Engine::TypeDescriber<Component_ObjectInfoBar>& type) {
    using Self = Component_ObjectInfoBar;
    type.Required("ObjectInfoPanel", &Self::ObjectInfoPanel);
    type.Required("Ground", &Self::Ground);
    type.Required("SmallGround", &Self::SmallGround);
    type.Required("ObjectName", &Self::ObjectName);
    type.Required("ObjectDesc", &Self::ObjectDesc);
    type.Required("Button_Action", &Self::Button_Action);
    type.Required("Button_Action_Text", &Self::Button_Action_Text);
    type.Required("Button_Sell", &Self::Button_Sell);
    type.Required("SellIcon", &Self::SellIcon);
    type.Required("TrashIcon", &Self::TrashIcon);
    type.Required("Button_Sell_Amount", &Self::Button_Sell_Amount);
    type.Required("DragonPowerContainer", &Self::DragonPowerContainer);
    type.Required("Label_DragonPower", &Self::Label_DragonPower);
    type.Required("Button_Chain", &Self::Button_Chain);
    type.Required("ChainIcon_Dragon", &Self::ChainIcon_Dragon);
    type.Required("ChainIcon_Thing", &Self::ChainIcon_Thing);
    type.Required("ShowHideButton_LeftArrow", &Self::ShowHideButton_LeftArrow);
    type.Required("ShowHideButton_RightArrow", &Self::ShowHideButton_RightArrow);
    type.Method("TryTriggerObjectAction", &Self::TryTriggerObjectAction);
    type.Method("ShowHideButtonPressed", &Self::ShowHideButtonPressed);
    type.Method("DragonPowerClicked", &Self::DragonPowerClicked);
    type.Method("TrashSellButtonClicked", &Self::TrashSellButtonClicked);
    type.Method("ObjectChainInfoButtonClicked", &Self::ObjectChainInfoButtonClicked);
}

void Component_ObjectInfoBar::ShowFor(DrawnObject& object) {
    if (m_activeInfoObject == &object) return;
    m_activeInfoObject = &object;
    ShowName(*object.Definition);
    ShowDescription(object.GetDescriptionForInfoBar());
    UpdateActionButtonState();
    ShowSellButton(object);
    ShowChainButton(*object.Definition);
    Label_DragonPower->SetText(std::to_string(DragonPowerOf(object)));
    DragonPowerContainer->SetActive(object.Definition->IsAMonsterDef());
}

void Component_ObjectInfoBar::ShowForDefinition(const MatchObjectDefinition& definition) {
    HideButtons();
    ShowName(definition);
    ShowDescription(definition.DescriptionShort_Base());
    UpdateActionButtonState();
}

void Component_ObjectInfoBar::ObjectDeselected() {
    m_activeInfoObject = nullptr;
    HideButtons();
    ShowGround(true);
    ObjectName->SetText(Script::Selection_Nothing());
    ObjectName->SetColor(Color_NothingSelected);
    ObjectName->SetEffectColor(Rarity::Color_RareBlackBG);
    Rarity::HideGround(*ObjectName);
    ShowDescription("");
}

void Component_ObjectInfoBar::ShowGround(bool isSmall) {
    Ground->SetActive(!isSmall);
    SmallGround->SetActive(isSmall);
}

void Component_ObjectInfoBar::ShowName(const MatchObjectDefinition& definition) {
    ShowGround(false);
    // No line begins with the dash.
    ObjectName->SetText(TextFormat::Replaced(definition.InfoPanelHeadlineText(), " - ", "\u00a0- "));
    if (definition.Rarity) definition.Rarity->FormatRarityLabel(*ObjectName);
}

void Component_ObjectInfoBar::ShowDescription(const std::string& text) {
    ObjectDesc->SetText(text);
    // The name stands alone, in the middle.
    ObjectDesc->Object().SetActive(!text.empty());
}

void Component_ObjectInfoBar::ShowSellButton(const DrawnObject& object) {
    const std::int32_t worth = object.SellValue();
    Button_Sell->SetActive(SoldThings(object).MayGo());
    SellIcon->SetActive(worth > 0);
    TrashIcon->SetActive(worth <= 0);
    Button_Sell_Amount->SetText(std::to_string(worth));
}

void Component_ObjectInfoBar::ShowChainButton(const MatchObjectDefinition& definition) {
    Button_Chain->SetActive(definition.HasChain);
    ChainIcon_Dragon->SetActive(definition.IsAMonsterDef());
    ChainIcon_Thing->SetActive(!definition.IsAMonsterDef());
}

void Component_ObjectInfoBar::HideButtons() {
    Button_Chain->SetActive(false);
    Button_Action->Object().SetActive(false);
    Button_Sell->SetActive(false);
    DragonPowerContainer->SetActive(false);
}

void Component_ObjectInfoBar::MakeWayForDrags() {
    constexpr float k_seeThrough = 0.25f;
    constexpr float k_seconds = 0.25f;
    auto& bar = *Object().GetComponent<Engine::Widget>();
    const float step = Engine::Time::Delta() / k_seconds;
    const float alpha = bar.Alpha() + (MasterObjectMover::IsDraggingObject() ? -step : step);
    bar.SetAlpha(std::clamp(alpha, k_seeThrough, 1.0f));
}

void Component_ObjectInfoBar::OnUpdate() {
    MakeWayForDrags();
    if (!m_activeInfoObject) return;
    // Taps are used up, and come back.
    if (Button_Action->IsEnabled() != m_activeInfoObject->HasTapsAvailable()) UpdateActionButtonState();
}

void Component_ObjectInfoBar::UpdateActionButtonState() {
    if (!m_activeInfoObject) return;
    const std::string text = m_activeInfoObject->Definition->ActionText();
    Button_Action->Object().SetActive(!text.empty());
    Button_Action_Text->SetText(text);
    Button_Action->SetEnabled(m_activeInfoObject->HasTapsAvailable());
}

void Component_ObjectInfoBar::UpdateVisibilityOfInfoBarBasedOnCurrentState(bool playSound) {
    const bool isShown = Game::Instance->ShowingObjectInfoBar;
    if (isShown) {
        ObjectInfoPanel->Show(playSound);
    } else {
        ObjectInfoPanel->HideWithParams(playSound);
    }
    ShowHideButton_LeftArrow->SetActive(isShown);
    ShowHideButton_RightArrow->SetActive(!isShown);
}

void Component_ObjectInfoBar::TryTriggerObjectAction() {
    QLAnalyticsHelper::SendUIEvent("InLevel", "ObjectInfo");
    if (m_activeInfoObject && m_activeInfoObject->IsInASelectableState()) {
        m_activeInfoObject->ConfirmedTap();
    }
}

void Component_ObjectInfoBar::ShowHideButtonPressed() {
    bool& isShown = Game::Instance->ShowingObjectInfoBar;
    isShown = !isShown;
    UpdateVisibilityOfInfoBarBasedOnCurrentState(true);
    if (!isShown) TomeTip::ShowGameTip(GameTipTypeID::Tip_InfoBar);
}

void Component_ObjectInfoBar::DragonPowerClicked() {
    if (!m_activeInfoObject || !m_activeInfoObject->Definition->IsAMonsterDef()) return;
    GuiManager::ShowModal_1Button(
        Script::DragonPower() + ": " + std::to_string(DragonPowerOf(*m_activeInfoObject)),
        Script::Dialog_DragonPowerInfo_Body(), Script::Button_GotIt(), false, PrefabDB::kPrefabName_FogPurple,
        false, nullptr);
}

void Component_ObjectInfoBar::TrashSellButtonClicked() {
    if (m_activeInfoObject && m_activeInfoObject->IsInASellableState(false)) {
        m_activeInfoObject->TrySell();
    }
}

void Component_ObjectInfoBar::ObjectChainInfoButtonClicked() {
    if (!m_activeInfoObject) return;
    if (!m_activeInfoObject->Definition->HasChain) {
        GuiManager::ErrorMessage(
            "Object Chain Info button was pressed for an active object that has no chain: " +
            m_activeInfoObject->ToString());
        return;
    }
    if (auto* book = InterfaceParts::Find<Menu_ItemsDiscovered>()) {
        book->ShowFor(*m_activeInfoObject->Definition, DiscoveryMenuTypeID::ChainInfo);
    }
}

}  // namespace Quorlan::Velmora
