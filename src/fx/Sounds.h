#pragma once

#include <type_traits>

#include "fx/AudioManager.h"

/// Lets a sound effect be heard, if the game has sound. What comes after it is told in AudioManager.
///
///     Sounds::Play(&AudioManager::SFX_Unlock);
///     Sounds::PlayAt(&AudioManager::SFX_Bundle_EnemyLaugh, BundlePlayTypeID::Random, place);
///     Sounds::PlayAt(definition.SFX_Destroyed, place);
namespace Quorlan::Velmora::Sounds {

/// One of the manager's sounds, or one that somebody else holds.
template <class Sound>
const auto& Find(const AudioManager& audio, const Sound& sound) {
    if constexpr (std::is_member_pointer_v<Sound>) {
        return audio.*sound;
    } else {
        return sound;
    }
}

template <class Sound, class... How>
void Play(const Sound& sound, const How&... how) {
    if (AudioManager* audio = AudioManager::Instance()) audio->Play(Find(*audio, sound), how...);
}

/// At a place in the world or under an object that carries the sound along.
template <class Sound, class... How>
void PlayAt(const Sound& sound, How&&... how) {
    if (AudioManager* audio = AudioManager::Instance()) audio->PlayAt(Find(*audio, sound), how...);
}

/// The higher the level of a thing, the later in the bundle is its sound.
inline void PlayAt_ItemLevelBased(AudioManager::Bundle AudioManager::*sounds, Engine::Vec3 place,
                                  std::int32_t itemLevel) {
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    audio->PlayAt_ItemLevelBased(audio->*sounds, BundlePlayTypeID::BasedOnItemLevel, place, itemLevel);
}

/// At the place in the world that an object of the interface covers.
inline void PlayAtGui(AudioManager::Clip AudioManager::*sound, const Engine::SceneObject& interfaceObject) {
    if (AudioManager* audio = AudioManager::Instance()) audio->PlayAtGui(audio->*sound, interfaceObject);
}

}  // namespace Quorlan::Velmora::Sounds
