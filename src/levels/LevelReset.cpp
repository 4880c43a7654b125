#include "levels/LevelReset.h"

#include "analytics/LevelUtils.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

void LevelReset::Update() {
    switch (m_resettingState) {
        case ResettingStateID::NONE:
            Engine::DeveloperErrors::Report(
                "Somehow in the Resetting state without the resetting substate set to anything but NONE.");
            Start();
            break;
        case ResettingStateID::StartReset:
            StartReset();
            break;
        case ResettingStateID::PauseBeforeExit:
            m_stateDelay.Update(Engine::Time::Delta());
            if (m_stateDelay.Done()) m_resettingState = ResettingStateID::ResetAndExit;
            break;
        case ResettingStateID::ResetAndExit:
            Game::Instance->Request_LoadWorldMap();
            break;
    }
}

void LevelReset::StartReset() {
    const bool hadVisitors = Level::Update_Instant_UnSummonAll();
    m_resettingState = hadVisitors ? ResettingStateID::PauseBeforeExit : ResettingStateID::ResetAndExit;
    m_stateDelay.Set(k_resetDelayAfterUnsummon);
    const bool isSuccess = m_level.SpecialState() == SpecialStateID::ResetIsASuccess;
    LevelUtils::EndLevel(&m_level, isSuccess ? EnumLevelEndStatus::SUCCESS : EnumLevelEndStatus::RESTART);
}

}  // namespace Quorlan::Velmora
