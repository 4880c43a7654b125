#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"

#include "analytics/QLAnalyticsHelper.h"
#include "objects/motion/Tween.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

int Component_NGUI_LevelLootWorldButton::CurrentLevelRewardCount() {
    const auto rewards = QLSaveLoad::LoadBringHomeData();
    return rewards ? static_cast<int>(rewards->m_drawnObjectsData.size()) : 0;
}

void Component_NGUI_LevelLootWorldButton::Refresh() {
    const int count = CurrentLevelRewardCount();
    m_labelCount->SetText(std::to_string(count));
    Object().SetActive(count > 0);
}

void Component_NGUI_LevelLootWorldButton::ShowIfHidden() {
    auto* button = InterfaceParts::Find<Component_NGUI_LevelLootWorldButton>();
    if (!button) return;
    button->Refresh();
    Tween::PunchScale(button->Object(), "PunchRewardChestIconCount");
}

void Component_NGUI_LevelLootWorldButton::Event_Pressed() {
    QLAnalyticsHelper::SendUIEvent("HUD", "LootWorldButton");
    GuiManager::ShowModal_1Button(
        Script::Dialog_LevelLootInfo_Title(),
        TextFormat::Fill(Script::Dialog_LevelLootInfo_Body(), {std::to_string(CurrentLevelRewardCount())}));
}

}  // namespace Quorlan::Velmora
