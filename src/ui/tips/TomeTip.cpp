#include "ui/tips/TomeTip.h"

#include <algorithm>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Debug.h"
#include "foundation/PrefabDB.h"
#include "foundation/PrefabNames.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Tutorial.h"
#include "ui/events/EventHud.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/Component_TomeTipObj.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/toolkit/Component_NGUI_IsModal.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/InterfaceParts.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

namespace {

void PlayPageFlip() {
    Sounds::Play(&AudioManager::SFX_Bundle_PageFlipSound, BundlePlayTypeID::Random);
}

/// It would lie in front of the tip.
bool IsAnyDialogOpen() {
    const auto isOpen = [](const Component_NGUI_IsModal* dialog) {
        const auto* transition = dialog->Object().GetComponent<Component_NGUI_UITransition>();
        return !transition || transition->IsShowing();
    };
    const auto holdsOne = [isOpen](const Engine::Panel& panel) {
        return std::ranges::any_of(panel.Object().GetComponentsBelow<Component_NGUI_IsModal>(), isOpen);
    };
    const UIPanelManager& panels = *UIPanelManager::Instance();
    return holdsOne(*panels.ModalPanel) || holdsOne(*panels.PremiumPanel);
}

}  // namespace

// --- asking for one ---

bool TomeTip::ShowDialog(std::string_view id) {
    TomeTip* tip = Tips.Find(id);
    return tip && tip->Show();
}

bool TomeTip::IsNews(std::string_view id) {
    const TomeTip* tip = Tips.Find(id);
    return tip && tip->IsWelcome() && !tip->IsDoneWith();
}

Engine::Until TomeTip::Quiet() {
    return Engine::Until([] {
        const bool isNameShowing =
            InLevel_UIEventHandler::Exists() && InLevel_UIEventHandler::Instance()->IsBannerShowing();
        return !isNameShowing && EventHud::HasPlayersAttention();
    });
}

Engine::Task TomeTip::ShowInTurn(std::string id) {
    // It may end with the scene, still waiting.
    struct Waiting {
        Waiting() { ++s_numWaiting; }
        ~Waiting() { --s_numWaiting; }
    };
    {
        const Waiting waiting;
        co_await Quiet();
    }
    // By now the player may have switched tips off, and the level's music waits for the first.
    if (!ShowDialog(id) && Game::CurrentLevel) Game::CurrentLevel->TomeTipFinishedShowing();
}

bool TomeTip::TellInTurn(GameTipTypeID type, Engine::Component& teller) {
    const std::string tip = EnumText::Of(type);
    return IsNews(tip) && teller.StartTask("tip", ShowInTurn(tip)).IsRunning();
}

Engine::Task TomeTip::ShowOnceSeen(std::string id, const DrawnObject& thing) {
    constexpr float k_delay = 2.5f;
    co_await Engine::Seconds(k_delay);
    // What is dead can't be used yet.
    co_await Engine::Until([&thing] { return !thing.Dead(); });
    co_await ShowInTurn(id);
}

bool TomeTip::ShowGameTip(GameTipTypeID type) {
    TomeTip* tip = GetTip(type);
    return tip && tip->Show();
}

TomeTip* TomeTip::GetTip(GameTipTypeID type) {
    TomeTip* tip = Tips.Find(EnumText::Of(type));
    // Without any tips, the sheet itself was reported.
    if (!tip && Tips.Count() > 0) {
        Engine::DeveloperErrors::Report("Trying to show gameTip that isn't in the Tips Dictionary: " +
                                        EnumText::Of(type));
    }
    return tip;
}

bool TomeTip::EverShown(GameTipTypeID type) {
    return GetTip(type) && std::ranges::find(TipsShownBefore, EnumText::Of(type)) != TipsShownBefore.end();
}

bool TomeTip::AnyTutorialShowing() {
    const auto* dialog = Game::InLevelOrHome() ? InterfaceParts::Find<NGUI_TomeTipDialog>() : nullptr;
    return dialog && dialog->IsShowing();
}

void TomeTip::CheckAndShowGoToWorldMapTutorial() {
    const TomeTip* firstUnfog = GetTip(GameTipTypeID::Tip_FirstUnfog);
    const bool isNews = firstUnfog && !firstUnfog->EverViewed;
    if (!Game::InAHomeArea() || !isNews || !EverShown(GameTipTypeID::Tip_ScreenDragLock)) return;
    BouncingArrow::Disable(HelpArrowTypeID::ExitLevel);
    // The fog's sign, which would tell it, is gone by now.
    TellInTurn(GameTipTypeID::Tip_FirstUnfog, *Board::Instance());
}

// --- showing it ---

bool TomeTip::IsWelcome() const {
    const auto isAboutWinning = [](const TomeTipStep& page) {
        return page.ArrowID == HelpArrowTypeID::LevelWinGoal;
    };
    const bool canWin = !Game::CurrentLevel || Game::CurrentLevel->Data().HasWinCondition();
    if (!canWin && std::ranges::any_of(Steps, isAboutWinning)) return false;
    return Game::TutorialOn || ForceEvenIfTutorialIsOff;
}

bool TomeTip::IsDoneWith() const {
    const bool wasRead = std::ranges::find(TipsShownBefore, ID) != TipsShownBefore.end();
    return OnlyOnce && wasRead && !DEBUG::Tips_AllowRepeats;
}

bool TomeTip::Show(Component_TomeTipObj* tomeTipObjectComponent, bool tipRequestedManuallyByPlayer,
                   bool showCinematic) {
    if (!tipRequestedManuallyByPlayer && !IsWelcome()) return false;
    // Nothing is left to be learnt there.
    if (Game::CurrentLevel && Game::CurrentLevel->IsOver()) return false;
    if (IsDoneWith()) return false;
    auto* dialog = InterfaceParts::Find<NGUI_TomeTipDialog>();
    if (!dialog || dialog->IsShowing() || IsAnyDialogOpen()) return false;

    const CinematicsData* intro = showCinematic ? FindCinematic(CinematicsData::Timing::Before) : nullptr;
    if (intro) {
        // Some say it all without words.
        const bool isWordless = CurrentStep().m_locKey_header.empty();
        const Engine::Handle<Component_TomeTipObj> tipObject = tomeTipObjectComponent;
        const auto goOn = [this, tipObject, tipRequestedManuallyByPlayer,
                           isRead = isWordless || intro->IsScreenTakeover()] {
            if (!isRead) {
                Show(tipObject.Get(), tipRequestedManuallyByPlayer, false);
                return;
            }
            s_mostRecentTomeTipObjectComponent = tipObject;
            Complete();
            TomeTipFinishedShowing();
        };
        if (StartCinematic(*intro, goOn)) return true;
        if (isWordless) return false;
    }
    OpenDialog(*dialog, tomeTipObjectComponent);
    return true;
}

void TomeTip::OpenDialog(NGUI_TomeTipDialog& dialog, Component_TomeTipObj* tomeTipObjectComponent) {
    s_mostRecentTomeTipObjectComponent = tomeTipObjectComponent;
    DialogComplete = false;
    // Also under the first heading, when it was read before.
    TurnTo(0);
    dialog.Show(*this);
    Sounds::Play(&AudioManager::SFX_OpenTomeTip);
    SendPageEvent();
}

const CinematicsData* TomeTip::FindCinematic(CinematicsData::Timing timing) const {
    if (m_cinematicsID.empty()) return nullptr;
    const CinematicsData* cinematic = CinematicsData::CinematicsDefinitions.Find(m_cinematicsID);
    if (!cinematic) {
        Engine::DeveloperErrors::Report("The tip " + ID +
                                        " asks for a cinematic that isn't there: " + m_cinematicsID);
    }
    return cinematic && cinematic->CinematicsTiming == timing ? cinematic : nullptr;
}

bool TomeTip::StartCinematic(const CinematicsData& cinematic, std::function<void()> onCinematicComplete) {
    auto* controller = InterfaceParts::Find<QLCinematicController>();
    return controller && controller->TryStartCinematic(cinematic, std::move(onCinematicComplete));
}

// --- its pages ---

void TomeTip::TurnTo(std::size_t step) {
    m_currentStep = step;
    if (!CurrentStep().m_locKey_header.empty()) m_locKey_header = CurrentStep().m_locKey_header;
}

void TomeTip::Advance() {
    if (OnLastPage()) {
        Complete();
    } else {
        TurnTo(m_currentStep + 1);
    }
    SendPageEvent();
    PlayPageFlip();
}

void TomeTip::GoBackOnePage() {
    if (m_currentStep == 0) return;
    TurnTo(m_currentStep - 1);
    PlayPageFlip();
    SendPageEvent();
}

void TomeTip::SendPageEvent() const {
    const bool inLevel = Game::InLevelOrHome() && Game::CurrentLevel;
    QLAnalyticsHelper::SendTutorialEvent(inLevel ? Game::CurrentLevel->ID() : "World Map", ID,
                                         CurrentStep().PageNumber);
}

// --- its end ---

void TomeTip::Complete() {
    EverViewed = true;
    DialogComplete = true;
    if (Game::CurrentLevel) Game::CurrentLevel->TomeTipFinishedShowing();
    if (auto* guide = InterfaceParts::Find<QLRiruHud>()) guide->IntroduceGoal();
    SaveCompletedState();
    if (s_mostRecentTomeTipObjectComponent) {
        s_mostRecentTomeTipObjectComponent->UpdateQuestionMarkAndEffectsState();
        s_mostRecentTomeTipObjectComponent->CompletedTheTip();
    }
    if (AutoWin && Game::CurrentLevel) Game::CurrentLevel->SetState(LevelStateID::Complete);
}

void TomeTip::SaveCompletedState() {
    if (std::ranges::find(TipsShownBefore, ID) != TipsShownBefore.end()) return;
    TipsShownBefore.push_back(ID);
    QLSaveLoad::SaveTutorial(GetSaveDataObject());
}

void TomeTip::TomeTipFinishedShowing() {
    const bool isDoubleTapTip = ID == EnumText::Of(GameTipTypeID::Tip_DoubleTap);
    if (isDoubleTapTip && Game::InAwayLevel() && Game::CurrentLevel->ID() == "Level_Grasslands_1") {
        ShowDoubleTapArrowOnFlower();
    }
    if (Game::InAwayLevel() && Game::CurrentLevel->Data().IsChallenge &&
        Game::CurrentLevel->Data().LevelStartTipID == ID) {
        if (auto* intro = InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()) intro->StartLevel();
    }
    const CinematicsData* outro = FindCinematic(CinematicsData::Timing::After);
    const bool isOnMap = Game::InWorld() && WorldMapManager::Exists();
    if (isOnMap && Game::WorldMapV2() && ID == "TESSEL_DuzeCallForHelp")
        WorldMapManager::Instance()->JumpToHighestUnlockedLevel();
    if (!outro) return;
    StartCinematic(*outro, [] {
        if (WorldMapManager::Exists()) WorldMapManager::Instance()->ShowRiruQuestBubble();
    });
}

void TomeTip::ShowDoubleTapArrowOnFlower() {
    for (const char* flower : {PrefabDB::kPrefabName_LifeFlower2, PrefabDB::kPrefabName_LifeFlower3}) {
        const MatchObjectDefinition* definition = MatchObjectDefinition::Find(flower);
        const DrawnObject::List* flowers =
            definition ? DrawnObject::DrawnObjectLists.Find(definition) : nullptr;
        if (flowers && std::ranges::any_of(*flowers, &DrawnObject::TryAddDoubleTapArrow)) return;
    }
}

}  // namespace Quorlan::Velmora
