#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Handle.h"
#include "engine/scene/Task.h"
#include "foundation/SheetInSteps.h"
#include "foundation/UberDictionary.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/tips/CinematicsData.h"

namespace Quorlan::Velmora {

class Component_TomeTipObj;
class DrawnObject;
class NGUI_TomeTipDialog;
class SaveData_Tutorial;

/// Tips that the game shows when something happens for the first time. The names are the tips' ids.
enum class GameTipTypeID : std::int32_t {
    NONE,
    Tip_InfoBar,
    Tip_ImmovableObjects,
    Tip_NonMatchingObjects,
    Tip_EvilFog,
    Tip_ManySleep,
    Tip_AllAsleep,
    Tip_DragonsChill,
    Tip_CoinsFull,
    Tip_StoneFull,
    Tip_DragonBook,
    Tip_LandFull,
    Tip_StoneCollected,
    Tip_ScreenDragLock,
    Tip_QuestGiver,
    Tip_Challenge_Levels_Shop,
    Tip_DoubleTap,
    Tip_FirstUnfog,
    Tip_Challenge_Stage1,
    Tip_Challenge_Stage2,
    Tip_Challenge_Stage3,
};

/// One page of a tip.
struct TomeTipStep {
    explicit TomeTipStep(const ExcelRow& row);

    std::string Header() const;
    std::string Text() const;

    std::string m_locKey_header;
    std::string m_locKey_body;
    /// Things of the board, by template: who says it, and what it is about.
    std::string SpeakerPrefab;
    std::string FocalObjectPrefab;
    HelpArrowTypeID ArrowID = HelpArrowTypeID::NONE;
    std::int32_t PageNumber = 1;
};

/// A few pages that introduce something to a new player. While one is open the board stands still.
class TomeTip {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_Dialogs";
    static constexpr int k_rowsToLoadPerFrame = 20;
    /// Tells that friends can visit the camp. Who has read it gives the camp a name.
    static constexpr const char* k_visitorsID = "SD_CampWelcome";
    /// Both end the path: one for whoever has missed a star, one for whoever has them all.
    static constexpr const char* k_endID = "Tip_JourneysEnd";
    static constexpr const char* k_allStarsID = "Tip_AllStars";

    explicit TomeTip(const ExcelRow& row);

    // --- all of them ---
    static UberDictionary<std::string, TomeTip> Tips;
    /// By id: those that were read to the end.
    static std::vector<std::string> TipsShownBefore;

    /// A part of the sheet with each call.
    static LoadProgress LoadTips();
    static void CleanUpAfterLoad();

    /// True when it opened, or will after its cinematic. Most tips come once and only while the player wants
    /// any.
    static bool ShowDialog(std::string_view id);
    static bool ShowGameTip(std::string_view id) { return ShowDialog(id); }
    /// Until nothing else speaks to the player, neither the level's name nor a dialog or another tip, and his
    /// finger rests.
    static Engine::Until Quiet();
    /// Opens it then.
    static Engine::Task ShowInTurn(std::string id);
    /// The same, unless the teller ends before. False when it is no news.
    static bool TellInTurn(GameTipTypeID type, Engine::Component& teller);
    /// Once the player has looked at the new thing that brings it up.
    static Engine::Task ShowOnceSeen(std::string id, const DrawnObject& thing);
    static bool IsAnyWaiting() { return s_numWaiting > 0; }
    /// It would open now, were nothing else there.
    static bool IsNews(std::string_view id);
    static bool ShowGameTip(GameTipTypeID type);
    static TomeTip* GetTip(GameTipTypeID type);
    static bool EverShown(GameTipTypeID type);
    static bool AnyTutorialShowing();
    /// Once the player has cleared fog and knows how to hold the land still: there is a world outside.
    static void CheckAndShowGoToWorldMapTutorial();

    static void ResetAllProgress();
    static SaveData_Tutorial GetSaveDataObject();
    static void InitFromSaveData(const SaveData_Tutorial& data);

    // --- showing one ---
    bool Show() { return Show(nullptr); }
    bool Show(Component_TomeTipObj* tomeTipObjectComponent, bool tipRequestedManuallyByPlayer = false,
              bool showCinematic = true);
    /// The next page; after the last one the tip has been read.
    void Advance();
    void GoBackOnePage();
    /// The dialog has closed.
    void TomeTipFinishedShowing();
    /// Remembers that it was read, and lets go on what waited for that.
    void Complete();
    /// The player wants to see tips, or sees this one anyway. What tells how to win waits for a level that
    /// can be won.
    bool IsWelcome() const;
    /// Most need reading only once.
    bool IsDoneWith() const;

    const TomeTipStep& CurrentStep() const { return Steps[m_currentStep]; }
    std::int32_t NumPages() const { return static_cast<std::int32_t>(Steps.size()); }
    bool HasMultiplePages() const { return Steps.size() > 1; }
    bool OnLastPage() const { return CurrentStep().PageNumber == NumPages(); }

    std::string ID;
    /// The world map shows it after this level was won.
    std::string m_showInWorldMapAfterLevel;
    /// Pages without a header go on under the one before.
    std::string m_locKey_header;
    std::string m_cinematicsID;
    std::vector<TomeTipStep> Steps;
    /// Reading it wins the level.
    bool AutoWin = false;
    bool OnlyOnce = false;
    /// What stands for it on the board takes all taps until it is read.
    bool LockInput = false;
    /// What stands for it on the board goes once it is read.
    bool DeleteOnDone = false;
    bool ForceEvenIfTutorialIsOff = false;
    bool EverViewed = false;
    bool DialogComplete = false;

  private:
    static void LoadRow(const ExcelRow& row);
    static void ShowDoubleTapArrowOnFlower();

    void AddStep(TomeTipStep step);
    void SaveCompletedState();
    void SendPageEvent() const;
    void TurnTo(std::size_t step);
    /// Null when the tip has none for this moment.
    const CinematicsData* FindCinematic(CinematicsData::Timing timing) const;
    /// False when another one is running.
    static bool StartCinematic(const CinematicsData& cinematic, std::function<void()> onCinematicComplete);
    void OpenDialog(NGUI_TomeTipDialog& dialog, Component_TomeTipObj* tomeTipObjectComponent);

    static inline int s_numWaiting = 0;
    /// Whose tap opened the tip that is showing.
    static inline Engine::Handle<Component_TomeTipObj> s_mostRecentTomeTipObjectComponent;
    std::size_t m_currentStep = 0;
};

}  // namespace Quorlan::Velmora
