#include "ui/hud/InLevel_UIEventHandler.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "ui/Neighbours.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

void InLevel_UIEventHandler::Describe(Engine::TypeDescriber<InLevel_UIEventHandler>& type) {
    using Self = InLevel_UIEventHandler;
    type.Required("Obj_PointsArea", &Self::Obj_PointsArea);
    type.Required("ScoreLabel_PointsAmount", &Self::ScoreLabel_PointsAmount);
    type.Required("ScorePointsFlyTarget", &Self::ScorePointsFlyTarget);
    type.Required("Bar_Coins", &Self::Bar_Coins);
    type.Required("Bar_Stone", &Self::Bar_Stone);
    type.Required("Bar_Premium", &Self::Bar_Premium);
    type.Required("Bar_Energy", &Self::Bar_Energy);
    type.Required("Obj_ChalicesEnergy", &Self::Obj_ChalicesEnergy);
    type.Required("Obj_ChaliceIcon", &Self::Obj_ChaliceIcon);
    type.Required("HeadlineGeneric_Label", &Self::HeadlineGeneric_Label);
    type.Required("HeadlineGeneric_Transitioner", &Self::HeadlineGeneric_Transitioner);
    type.Required("Obj_HomeArea_ExitToWorldButton", &Self::Obj_HomeArea_ExitToWorldButton);
    type.Required("Obj_NormalLevel_ExitButton", &Self::Obj_NormalLevel_ExitButton);
    type.Method("Event_WorldMapButtonClicked", &Self::Event_WorldMapButtonClicked);
}

void InLevel_UIEventHandler::OnCreate() {
    GuiManager::SetScoreDisplay({ScoreLabel_PointsAmount, ScorePointsFlyTarget});
    Neighbours::ShowBanner = [this](const std::string& text) { ShowBanner(text); };
}

void InLevel_UIEventHandler::OnDestroy() {
    Neighbours::ShowBanner = nullptr;
}

Engine::SceneObject* InLevel_UIEventHandler::CounterOf(CurrencyID currency) {
    if (!Exists()) return nullptr;
    for (const auto& bar :
         {Instance()->Bar_Coins, Instance()->Bar_Stone, Instance()->Bar_Premium, Instance()->Bar_Energy}) {
        if (bar && bar->Currency() == currency) return &bar->Icon();
    }
    return nullptr;
}

void InLevel_UIEventHandler::CurrentLevelReady() {
    const LevelData& level = Game::CurrentLevel->Data();
    const bool isHome = level.IsAHomeArea;
    Obj_HomeArea_ExitToWorldButton->SetActive(isHome);
    Obj_NormalLevel_ExitButton->SetActive(!isHome);
    Obj_ChalicesEnergy->SetActive(!Game::InAnEventArea());
    if (level.EventType != EventTypeID::Type1_ResourceCollection) ShowBanner(level.LevelBanner());
}

void InLevel_UIEventHandler::ShowBanner(const std::string& text) {
    HeadlineGeneric_Label->SetText(text);
    HeadlineGeneric_Transitioner->Show(false);
}

bool InLevel_UIEventHandler::IsAnyShopShowing() const {
    const UIPanelManager* panels = UIPanelManager::Exists() ? UIPanelManager::Instance() : nullptr;
    if (!panels) return false;
    const auto showsAny = [](const Engine::Panel& panel) {
        return std::ranges::any_of(panel.Object().Children(), &Engine::SceneObject::IsActive);
    };
    return showsAny(*panels->ShopPanel) || showsAny(*panels->PremiumPanel);
}

void InLevel_UIEventHandler::Event_WorldMapButtonClicked() {
    if (Game::IsChangingScenes) return;
    QLAnalyticsHelper::SendUIEvent("InLevel", "WorldMapButton");
    AndroidBackPathItem::AddLevel(Game::CurrentLevel->ID());
    Game::Instance->Request_LoadWorldMap();
}

}  // namespace Quorlan::Velmora
