#pragma once

#include "fx/AudioManager.h"

namespace Quorlan::Velmora::FriendSounds {

/// `Play(&AudioManager::SFX_Friend_SendGift)`
inline void Play(AudioManager::Clip AudioManager::*clip) {
    if (AudioManager::Exists()) AudioManager::Instance()->Play(AudioManager::Instance()->*clip);
}

}  // namespace Quorlan::Velmora::FriendSounds
