#pragma once

#include "fx/AudioManager.h"

namespace Quorlan::Velmora::SettingSounds {

/// A setting is now on, or off.
inline void PlayToggled(bool isOn) {
    if (!AudioManager::Exists()) return;
    AudioManager* audio = AudioManager::Instance();
    audio->Play(isOn ? audio->SFX_OptionToggleOn : audio->SFX_OptionToggleOff);
}

/// Anything else was set.
inline void PlayTriggered() {
    if (AudioManager::Exists())
        AudioManager::Instance()->Play(AudioManager::Instance()->SFX_OtherSettingTriggered);
}

}  // namespace Quorlan::Velmora::SettingSounds
