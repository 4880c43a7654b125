#include "events/QLLeaderboardController.h"
#include "fx/AudioManager.h"
#include "fx/MusicManager.h"
#include "game/Game.h"
#include "save/SaveData_Settings.h"
#include "ui/settings/Modal_Battery.h"

/// The settings taken from the live game, and given back to it.
namespace Quorlan::Velmora {

SaveData_Settings SaveData_Settings::GetSaveDataObject() {
    SaveData_Settings data;
    data.m_soundOn = !AudioManager::Exists() || AudioManager::Instance()->IsSoundOn;
    data.m_musicOn = !MusicManager::Exists() || MusicManager::Instance()->IsMusicOn;
    data.m_tutorialOn = Game::TutorialOn;
    data.m_childModeOn = Game::ChildModeOn;
    data.m_performanceVsBatteryRatio = Modal_Battery::GetPerformanceAsFloat();
    data.m_tapConfirmOn = Game::TapConfirmSettingOn;
    data.m_campAutonomyOn = Game::CampAutonomyOn;
    data.m_playerName = QLLeaderboardController::PlayerName;
    return data;
}

void SaveData_Settings::InitSettingsFromSaveData() const {
    if (AudioManager::Exists()) AudioManager::Instance()->SoundToggled(m_soundOn);
    if (MusicManager::Exists()) MusicManager::Instance()->MusicToggled(m_musicOn);
    Game::TutorialOn = m_tutorialOn;
    Game::ChildModeOn = m_childModeOn;
    Modal_Battery::InitPerformanceWithFloat(m_performanceVsBatteryRatio);
    Modal_Battery::SetApplicationFrameRate();
    Game::TapConfirmSettingOn = m_tapConfirmOn;
    Game::CampAutonomyOn = m_campAutonomyOn;
    QLLeaderboardController::PlayerName = m_playerName;
}

}  // namespace Quorlan::Velmora
