#include "ui/levels/Component_NGUI_ModalLevelOptions.h"

#include "analytics/QLAnalyticsHelper.h"
#include "events/QLScorePuzzleLevelController.h"
#include "fx/MusicManager.h"
#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelEntry.h"
#include "levels/QLChallengeLevelController.h"
#include "text/ScriptTerms.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_screen = "LevelOptions";
constexpr float k_musicFade = 1;

Component_PlayingAudio* Music() {
    return MusicManager::Exists() ? MusicManager::AudioPlayer() : nullptr;
}

}  // namespace

void Component_NGUI_ModalLevelOptions::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalLevelOptions>& type) {
    using Self = Component_NGUI_ModalLevelOptions;
    type.Required("m_uiTransitioner", &Self::m_uiTransitioner);
    type.Required("m_buttonLoadHome", &Self::m_buttonLoadHome);
    type.Required("m_buttonReset", &Self::m_buttonReset);
    type.Required("m_labelBody", &Self::m_labelBody);
    type.Required("m_price", &Self::m_price);
    type.Required("m_labelPrice", &Self::m_labelPrice);
    type.Field("ModalChallengeExit", &Self::ModalChallengeExit);
    type.Method("LevelOptionsButtonClicked", &Self::LevelOptionsButtonClicked);
    type.Method("Event_WorldButtonPressed", &Self::Event_WorldButtonPressed);
    type.Method("Event_CampButtonPressed", &Self::Event_CampButtonPressed);
    type.Method("Event_ResetLevelButtonPressed", &Self::Event_ResetLevelButtonPressed);
    type.Method("Event_CloseBoxPressed", &Self::Event_CloseBoxPressed);
    type.Method("Hide", &Self::Hide);
}

void Component_NGUI_ModalLevelOptions::LevelOptionsButtonClicked() {
    if (Game::CurrentLevel->TryWinByWhatMerges()) return;
    if (!Game::InAChallengeArea()) {
        Show();
        return;
    }
    ModalChallengeExit->Init([] { InterfaceParts::Find<Component_NGUI_UberShop>()->Show(); },
                             [] { QLChallengeLevelController::Instance()->ShowBuyTimePopup(); },
                             [this] { Show(); });
    ModalChallengeExit->Object().GetComponent<Component_NGUI_UITransition>()->Show();
    QLAnalyticsHelper::SendChallengeFunnelEvent(Game::CurrentLevel->ID(),
                                                AnalyticsWords::EVENT_DATA_VALUE__CHALLENGE_STUCK,
                                                QLChallengeLevelController::Instance()->TimeLeftInSeconds());
}

void Component_NGUI_ModalLevelOptions::Show() {
    QLAnalyticsHelper::SendUIEvent("InLevel", "LevelOptionsButton");
    BouncingArrow::Disable(HelpArrowTypeID::ExitLevel);
    if (auto* music = Music()) music->FadeToSoft(k_musicFade);
    m_buttonLoadHome->SetEnabled(!Game::Instance->m_mostRecentHomeID.empty());
    // A round of events can't be started over.
    m_buttonReset->SetEnabled(!Game::InAnEventArea_Type1_ResourceCollection());
    const bool isScorePuzzle = Game::InAnEventArea_Type2_ScorePuzzle();
    m_buttonReset->Object().SetActive(!isScorePuzzle);
    m_labelBody->SetTerm(isScorePuzzle ? "Interface/LevelOptions_EndsRun" : "Interface/LevelOptions_Hint");
    ShowPrice();
    m_uiTransitioner->Show();
}

void Component_NGUI_ModalLevelOptions::ShowPrice() {
    const bool isFree = Game::InAnEventArea_Type2_ScorePuzzle();
    const std::int32_t price = isFree ? 0 : LevelEntry::GetReturnCost(Game::CurrentLevel->Data());
    m_price->SetActive(price > 0);
    m_labelPrice->SetText(std::to_string(price));
}

void Component_NGUI_ModalLevelOptions::Hide() {
    Component_PlayingAudio* music = m_suppressMusicFadeIn ? nullptr : Music();
    if (music) music->FadeIn(k_musicFade, false);
    m_uiTransitioner->Hide();
}

void Component_NGUI_ModalLevelOptions::PrepareToLeave() {
    // Nothing leads back into a run that was given up.
    if (Game::InAnEventArea_Type2_ScorePuzzle()) {
        QLScorePuzzleLevelController::Instance()->SaveStatsBeforeAbort();
    } else {
        AndroidBackPathItem::AddLevel(Game::CurrentLevel->ID());
    }
}

void Component_NGUI_ModalLevelOptions::Event_WorldButtonPressed() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "WorldButton");
    PrepareToLeave();
    Game::Instance->Request_LoadWorldMap();
    Leave();
}

void Component_NGUI_ModalLevelOptions::Event_CampButtonPressed() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "CampButton");
    PrepareToLeave();
    Game::Instance->Request_LoadHome(false);
    Leave();
}

void Component_NGUI_ModalLevelOptions::Event_ResetLevelButtonPressed() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "ResetLevelButton");
    GuiManager::ShowModal_2Button(Script::Dialog_ResetLevel_Title(), Script::Dialog_ResetLevel_Body(),
                                  Script::Button_Reset(), true, [this] { Event_ResetLevelConfirmed(); });
    Hide();
}

void Component_NGUI_ModalLevelOptions::Event_ResetLevelConfirmed() {
    Game::CurrentLevel->SetState(LevelStateID::Resetting);
    m_suppressMusicFadeIn = true;
}

void Component_NGUI_ModalLevelOptions::Event_CloseBoxPressed() {
    QLAnalyticsHelper::SendUIEvent(k_screen, "Close");
    Hide();
}

void Component_NGUI_ModalLevelOptions::Leave() {
    m_suppressMusicFadeIn = true;
    Hide();
}

}  // namespace Quorlan::Velmora
