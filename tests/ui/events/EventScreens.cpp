#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "creatures/MonsterDefinition.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "levels/LevelDataManager.h"
#include "tests/ui/Screens.h"
#include "ui/events/Component_NGUI_Gacha.h"
#include "ui/events/Component_NGUI_ModalEventTimedOffer.h"
#include "ui/events/Component_NGUI_ModalLiveEvent.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_DoubleItems.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/events/Modal_EventEntry.h"

namespace Quorlan::Velmora {
namespace {

/// The event of the content, with some points.
void StartEvent(std::int32_t points) {
    if (!QLEventManager::GetCurrentEvent()) {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        EnemyScenarioDefinition::LoadEnemyScenarioDefs();
        LevelDataManager::LoadLevelData();
        PremiumCurrencyPackDefinition::LoadDefinitions();
        LocalBackend::LiveEvent = "lantern_festival";
        QLServices::Init();
        QLEventManager::Init();
    }
    QLEventManager::GetEventSaveDataForCurrentEvent()->m_eventProgress = points;
}

const Screen s_event("live event", [] {
    StartEvent(1234);
    Engine::SceneObject* screen = ShowScreen("UI_LiveEvent");
    screen->GetComponent<Component_NGUI_ModalLiveEvent>()->Show([] {}, [] {});
    return screen;
});

const Screen s_teaser("event teaser", [] {
    StartEvent(0);
    Engine::SceneObject* screen = ShowScreen("UI_EventTeaser");
    screen->GetComponent<Modal_EventEntry>()->Show(QLEventDefinition::EventName(), 100'000,
                                                   "lantern_festival_teaser");
    return screen;
});

const Screen s_offer("event offer", [] {
    StartEvent(0);
    Engine::SceneObject* screen = ShowScreen("UI_EventTimedOffer");
    screen->GetComponent<Component_NGUI_ModalEventTimedOffer>()->Show();
    return screen;
});

const Screen s_chests("event chests", [] {
    StartEvent(0);
    Engine::SceneObject* screen = ShowScreen("UI_Gacha");
    screen->GetComponent<Component_NGUI_Gacha>()->Show();
    return screen;
});

const Screen s_eventOver("event over", [] {
    StartEvent(7000);
    Engine::SceneObject* screen = ShowScreen("UI_EventOver");
    screen->GetComponent<Component_NGUI_ModalLiveEvent_EventOver>()->Open(
        *QLEventManager::GetEventSaveDataForCurrentEvent());
    return screen;
});

const Screen s_doubled("event rewards twice", [] {
    StartEvent(1'000'000);
    Engine::SceneObject* screen = ShowScreen("UI_EventDoubleItems");
    auto* offer = screen->GetComponent<Component_NGUI_ModalLiveEvent_DoubleItems>();
    offer->Open(*QLEventManager::GetEventSaveDataForCurrentEvent());
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
