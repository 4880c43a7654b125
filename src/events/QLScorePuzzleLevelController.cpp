#include "events/QLScorePuzzleLevelController.h"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "analytics/AnalyticsWords.h"
#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/ChainMatchInfo.h"
#include "engine/core/Log.h"
#include "events/PuzzleEventMagicButton.h"
#include "events/PuzzleRun.h"
#include "events/QLBoostersController.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "ui/events/Component_NGUI_ModalStickyRewards.h"
#include "ui/events/QLScorePuzzleBannerView.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr MatchStates k_stillMoving{MatchStateID::SwoopingToCell, MatchStateID::PostSwoopStillSelected,
                                    MatchStateID::ReservedForMatch, MatchStateID::ReservedForMatchRecheck,
                                    MatchStateID::Matching};

void EndRun(bool isWon) {
    Game::Instance->DeleteCurrentLevel = true;
    PuzzleRun::End(Game::CurrentLevel->Data(), Game::CurrentLevel->Points, isWon);
}

}  // namespace

void QLScorePuzzleLevelController::Describe(Engine::TypeDescriber<QLScorePuzzleLevelController>& type) {
    using Self = QLScorePuzzleLevelController;
    type.Required("HUD_NoMovesBannerAndButton_Transitioner", &Self::HUD_NoMovesBannerAndButton_Transitioner);
    type.Required("ObjectInfoBar", &Self::ObjectInfoBar);
    type.Required("ScorePuzzleOverBanner", &Self::ScorePuzzleOverBanner);
    type.Required("BoostArrows", &Self::BoostArrows);
    type.Required("PuzzleUI", &Self::PuzzleUI);
    type.Method("Event_NoMoves_FinishButtonPressed", &Self::Event_NoMoves_FinishButtonPressed);
}

void QLScorePuzzleLevelController::Init() {
    Object().SetActive(true);
    for (const auto& object : PuzzleUI) object->SetActive(true);
    QLEventManager::BeginRun();
    m_state = PuzzleStateID::Playing;
    m_playAreaCells.clear();
    for (const Cell* cell : Board::Instance()->AllCells) {
        const DrawnObject* thing = cell->Occupant();
        const bool isGenerator = thing && thing->Definition->PrefabName == GeneratorPrefabID;
        if (!cell->IsSticky && !isGenerator) m_playAreaCells.push_back(cell);
    }
    if (PuzzleEventMagicButton::Exists()) {
        const Engine::Vec3 place = PuzzleEventMagicButton::Instance()->Object().Position();
        Globals::CreateFromPrefabAt(BackgroundPrefabID, place);
    } else {
        GuiManager::ErrorMessage("Could not find a Generator Button in this Puzzle Event Level.");
    }
    Sounds::Play(&AudioManager::SFX_StartPuzzleLevel);
    if (const auto& competition = QLCompetitionDefinition::Current) {
        QLAnalyticsHelper::SendEventFunnelEvent(competition->GetEventName(),
                                                AnalyticsWords::EVENT_DATA_VALUE__EVENT_SUCCESS);
    }
}

void QLScorePuzzleLevelController::OnUpdate() {
    if (FinishedTheLevel() || !Game::InAnEventArea_Type2_ScorePuzzle()) return;
    // A press on the banner is no move on the board.
    if (InPlayingState()) m_isBoardSettled = IsBoardSettled();
    const bool hasMoves = AnyMovesPossible();
    if (hasMoves == InPlayingState()) return;
    m_state = hasMoves ? PuzzleStateID::Playing : PuzzleStateID::NoMoves;
    ShowNoMoves(!hasMoves);
    if (!hasMoves) Sounds::Play(&AudioManager::SFX_PuzzleLevelNoMovesLeft);
}

// --- whether any move is left ---

bool QLScorePuzzleLevelController::AnyMovesPossible() {
    if (!m_isBoardSettled || QLBoostersController::Instance()->IsAnyBoosterSelected()) return true;
    ScorePuzzleBoard board = LookAtBoard();
    if (board != m_judgedBoard) {
        m_hasMoves = board.AnyMovesPossible();
        if (!m_hasMoves) Globals::LogDebugMessage("NO MATCHES AVAILABLE");
        m_judgedBoard = std::move(board);
    }
    return m_hasMoves;
}

bool QLScorePuzzleLevelController::IsBoardSettled() {
    if (InputManager::IsDown(KeyInputID::MainAction)) return false;
    // What has come out of a merge looks for its like a frame after it has come to rest.
    if (ChainMatchInfo::ChainMatchInfos.Count() > 0) return false;
    for (const auto& [kind, objects] : DrawnObject::DrawnObjectLists) {
        const bool isMoving = std::ranges::any_of(objects, [](const DrawnObject* object) {
            return !object->IsIcon && (object->IsDying() || k_stillMoving.Has(object->State()));
        });
        if (isMoving) return false;
    }
    return true;
}

bool QLScorePuzzleLevelController::IsInPlayArea(const Cell& cell) const {
    return std::ranges::find(m_playAreaCells, &cell) != m_playAreaCells.end();
}

bool QLScorePuzzleLevelController::IsPlayAreaFree() const {
    return std::ranges::none_of(m_playAreaCells, &Cell::Occupied);
}

ScorePuzzleBoard QLScorePuzzleLevelController::LookAtBoard() const {
    const Board& land = *Board::Instance();
    const auto indexOf = [&](const Cell& cell) {
        return static_cast<std::size_t>(cell.YIndex() * land.Width() + cell.XIndex());
    };
    ScorePuzzleBoard board;
    board.width = static_cast<std::size_t>(land.Width());
    board.places.resize(board.width * static_cast<std::size_t>(land.Height()));
    for (const Cell* cell : land.AllCells) {
        ScorePuzzleBoard::Place& place = board.places[indexOf(*cell)];
        place.isLand = true;
        place.isPlayArea = IsInPlayArea(*cell);
        place.isSticky = cell->IsSticky;
        place.isDead = cell->Dead();
        if (const DrawnObject* thing = cell->Occupant()) {
            place.kind = thing->Definition;
            place.anchor = indexOf(thing->m_metaCell ? thing->m_metaCell.Anchor() : *cell);
        }
    }
    return board;
}

void QLScorePuzzleLevelController::ShowNoMoves(bool isShown) {
    if (isShown) {
        HUD_NoMovesBannerAndButton_Transitioner->Show();
    } else {
        HUD_NoMovesBannerAndButton_Transitioner->Hide();
    }
    ObjectInfoBar->SetActive(!isShown);
    for (const auto& arrow : BoostArrows) arrow->SetActive(isShown);
}

void QLScorePuzzleLevelController::DestroyItemsInPlayArea() {
    for (const Cell* cell : m_playAreaCells) {
        if (DrawnObject* thing = cell->Occupant()) QLBoostersController::DestroyWithImpact(*thing);
    }
}

// --- the end of a run ---

void QLScorePuzzleLevelController::SetToGameOverState() {
    // A second click must not count the run twice.
    if (FinishedTheLevel()) return;
    m_state = PuzzleStateID::GameOver;
    ShowNoMoves(false);
    SendScoreAttackEndGameEvent();
    const std::int32_t timesPlayed = Game::CurrentLevel->Data().TimesPlayed();
    for (const MatchObjectDefinition* item : GetTopItemsOnBoard()) {
        Engine::Log::Info("item id: " + item->Name() + ", item level: " + std::to_string(item->ItemLevel) +
                          " ");
        QLAnalyticsHelper::SendScoreAttackObjects(EventLevelID, timesPlayed, item, -1);
    }
    SettleRun();
    ShowEndBanner();
    Sounds::Play(&AudioManager::SFX_PuzzleLevelComplete);
}

void QLScorePuzzleLevelController::SettleRun() {
    EndRun(true);
    if (auto* wheel = InterfaceParts::Find<Component_NGUI_ModalStickyRewards>()) wheel->OweSpin();
    SetScore();
    SaveSet::SaveNow();
}

void QLScorePuzzleLevelController::SetScore() {
    if (const auto& competition = QLCompetitionDefinition::Current) {
        const QLEventCustomData2& data = competition->GetEventData();
        QLLeaderboardController::SetScore(data.leaderboard_key, data.live_event_id,
                                          Game::CurrentLevel->Points);
    }
}

void QLScorePuzzleLevelController::ShowEndBanner() {
    if (InLevel_UIEventHandler::Exists()) InLevel_UIEventHandler::Instance()->HideNonLevelWinUI();
    ScorePuzzleOverBanner->Show(Game::CurrentLevel->Points, Game::CurrentLevel->Data().HighScore);
    Level::FadeOutMusic(1);
}

void QLScorePuzzleLevelController::SendScoreAttackEndGameEvent() const {
    const Level& level = *Game::CurrentLevel;
    const QLBoostersController& boosters = *QLBoostersController::Instance();
    QLAnalyticsHelper::SendScoreAttackEndgameEvent(EventLevelID, level.Data().TimesPlayed(), level.Points,
                                                   static_cast<std::int32_t>(level.SessionDuration()),
                                                   boosters.GetShovelsUsed(), boosters.GetBombsUsed(),
                                                   boosters.GetSwappersUsed());
}

std::vector<const MatchObjectDefinition*> QLScorePuzzleLevelController::GetTopItemsOnBoard() {
    constexpr std::size_t k_ofEachChain = 3;
    using Items = std::vector<const MatchObjectDefinition*>;
    std::vector<Items> chains;
    for (const Cell* cell : Board::Instance()->AllCells) {
        const MatchObjectDefinition* item = cell->Occupant() ? cell->Occupant()->Definition : nullptr;
        if (!item || !item->HasChain) continue;
        const auto known =
            std::ranges::find(chains, item->ChainObj, [](const Items& c) { return c[0]->ChainObj; });
        (known == chains.end() ? chains.emplace_back() : *known).push_back(item);
    }
    Items top;
    for (Items& chain : chains) {
        std::ranges::stable_sort(chain, std::ranges::greater(), &MatchObjectDefinition::ItemLevel);
        chain.resize(std::min(chain.size(), k_ofEachChain));
        top.insert(top.end(), chain.begin(), chain.end());
    }
    return top;
}

void QLScorePuzzleLevelController::CompleteLevel() {
    Level& level = *Game::CurrentLevel;
    level.SetSpecialState(SpecialStateID::ResetIsASuccess);
    level.SetState(LevelStateID::Resetting);
}

void QLScorePuzzleLevelController::SaveStatsBeforeAbort() {
    if (FinishedTheLevel()) return;
    EndRun(false);
    SendScoreAttackEndGameEvent();
    LevelUtils::EndLevel(Game::CurrentLevel, EnumLevelEndStatus::RESTART);
}

}  // namespace Quorlan::Velmora
