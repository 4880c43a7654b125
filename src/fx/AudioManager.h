#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/sound/AudioClip.h"
#include "foundation/CurrencyID.h"
#include "foundation/Singleton.h"
#include "foundation/UberDictionary.h"
#include "fx/AudioBundle.h"

namespace Quorlan::Velmora {

class Component_PlayingAudio;

/// Plays the game's sound effects, and holds them all by name:
///
///     Sounds::Play(&AudioManager::SFX_Unlock);
///
/// Each sound is a scene object of its own. A volume is a fraction of the volume that all effects share.
class AudioManager : public Singleton<AudioManager> {
  public:
    using Clip = const Engine::AudioClip*;
    using Bundle = Engine::AudioClips;

    static constexpr const char* k_prefabName_AudioPlayer3D = "AudioPlayer3D";
    /// A mass merge asks for dozens at once; more than this nobody can tell apart.
    static constexpr std::size_t k_mostOneShots = 32;

    static void Describe(Engine::TypeDescriber<AudioManager>& type);

    // --- once, at the main camera; nothing without one ---
    void Play(Clip clip, float percentOfBaselineVolume = 1);
    void Play(const Bundle& bundle, BundlePlayTypeID type);

    // --- once, at a place in the world or under an object that carries it along ---
    void PlayAt(Clip clip, Engine::Vec3 point, float percentOfBaselineVolume = 1);
    void PlayAt(const Bundle& bundle, BundlePlayTypeID type, Engine::Vec3 point,
                float percentOfBaselineVolume = 1);
    void PlayAt(Clip clip, Engine::SceneObject& sourceObject);
    void PlayAt(const Bundle& bundle, BundlePlayTypeID type, Engine::SceneObject& sourceObject,
                float percentOfBaselineVolume = 1);
    void PlayAt_ItemLevelBased(const Bundle& bundle, BundlePlayTypeID type, Engine::Vec3 point,
                               std::int32_t itemLevel, float percentOfBaselineVolume = 1);
    void PlayAt_ItemLevelBased(const Bundle& bundle, BundlePlayTypeID type, Engine::SceneObject& sourceObject,
                               std::int32_t itemLevel, float percentOfBaselineVolume = 1);
    /// At the place in the world that an object of the interface covers.
    void PlayAtGui(Clip clip, const Engine::SceneObject& interfaceObject);
    static void PlayDialogClosedSound();

    // --- until stopped; the result is the loop's id, or -1 while sound is off ---
    std::int32_t LoopAt(Clip clip, Engine::SceneObject& sourceObject, bool killSoundWhenSourceDies);
    std::int32_t LoopAt(const Bundle& bundle, Engine::SceneObject& sourceObject,
                        bool killSoundWhenSourceDies);
    std::int32_t LoopAt(Clip clip, Engine::Vec3 point, bool killSoundWhenSourceDies);
    std::int32_t LoopAt(const Bundle& bundle, Engine::Vec3 point, bool killSoundWhenSourceDies);
    /// An unknown id is ignored.
    void StopLoop(std::int32_t loopID);

    /// A player reports its end here.
    void AudioStopped(const Component_PlayingAudio& player);

    /// Sheets name sounds by text. A name of no field is reported and gives none.
    Clip GetClipByVariableName(std::string_view name) const;
    Bundle GetBundleByVariableName(std::string_view name) const;

    void SoundToggled(bool isOn) { IsSoundOn = isOn; }
    bool IsSoundOff() const { return !IsSoundOn; }
    bool IsSoundOn = true;

    /// What is heard when a currency arrives at its counter.
    UberDictionary<CurrencyID, Clip> CurrencyHitUI_SFX{"s_currencyHitUI_SFX", "AudioManager"};

#define CLIP(name) Clip name = nullptr;
#define BUNDLE(name) Bundle name;
#include "fx/SoundFields.inc"
#undef CLIP
#undef BUNDLE

    void OnCreate() override;

  private:
    Component_PlayingAudio* CreatePlayer();
    void MakeRoomForOneShot();
    /// For buttons whose owner didn't let one be heard already.
    void PlayClick();
    template <typename Place>
    void PlayOnce(Clip clip, Place&& place, float percentOfBaselineVolume);
    std::int32_t StartLoop(Clip clip, Engine::SceneObject* sourceObject, Engine::Vec3 point,
                           bool killSoundWhenSourceDies);

    std::int32_t m_currentLoopClipGuid = 1;
    std::int64_t m_frameOfLastClick = -1;
    UberDictionary<std::int32_t, Engine::Handle<Component_PlayingAudio>> m_loopedSounds{"LoopedSounds",
                                                                                        "AudioManager"};
    std::vector<Engine::Handle<Component_PlayingAudio>> m_playingAudio;
};

}  // namespace Quorlan::Velmora
