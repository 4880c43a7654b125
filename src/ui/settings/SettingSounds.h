#pragma once

#include "fx/Sounds.h"

namespace Quorlan::Velmora::SettingSounds {

/// A setting is now on, or off.
inline void PlayToggled(bool isOn) {
    Sounds::Play(isOn ? &AudioManager::SFX_OptionToggleOn : &AudioManager::SFX_OptionToggleOff);
}

/// Anything else was set.
inline void PlayTriggered() {
    Sounds::Play(&AudioManager::SFX_OtherSettingTriggered);
}

}  // namespace Quorlan::Velmora::SettingSounds
