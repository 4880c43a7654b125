#include "ui/books/HUD_Button_Discovery.h"

#include "analytics/FireBaseManager.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void HUD_Button_Discovery::ListChanged() {
    if (HUDButtonSpotManager::Exists()) HUDButtonSpotManager::Instance()->UpdateButtonVisibility();
}

bool HUD_Button_Discovery::WantsToShow() const {
    return Game::InLevelOrHome() && Game::CurrentLevel &&
           Game::CurrentLevel->State() == LevelStateID::Playing &&
           !Menu_ItemsDiscovered::NewDiscoveryList.empty();
}

void HUD_Button_Discovery::Pressed() {
    if (Menu_ItemsDiscovered::NewDiscoveryList.empty()) {
        GuiManager::ErrorMessage(
            "The Discovery button was showing, but the Discovery Queue is empty! Inconcievable!");
        Object().SetActive(false);
        return;
    }
    if (auto* book = InterfaceParts::Find<Menu_ItemsDiscovered>()) {
        book->ShowFor(*Menu_ItemsDiscovered::NewDiscoveryList.front(), DiscoveryMenuTypeID::Discovery);
    }
    FireBaseManager::onEventByEventID("First_HomeScene_NewDiscoveryBtn");
}

}  // namespace Quorlan::Velmora
