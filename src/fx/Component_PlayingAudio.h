#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "foundation/Timer.h"

namespace Quorlan::Engine {
class AudioClip;
class AudioSource;
template <class T>
class TypeDescriber;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

enum class AudioStateID { NotStarted, PlayingNormally, Paused, FadingIn, FadingOut, Finished };

/// Plays one sound on its scene object and fades it. The object of a sound effect goes when the sound has
/// ended; the music player stays and is started again with each track.
class Component_PlayingAudio : public Engine::Component {
  public:
    using Clip = const Engine::AudioClip*;

    static constexpr std::int32_t k_MUSIC = -2;
    static constexpr std::int32_t k_NONE = -1;
    /// The volume that sound effects take as full; each player brings it from its template.
    static float k_MASTER_BASELINE_VOLUME;

    static void Describe(Engine::TypeDescriber<Component_PlayingAudio>& type);

    Component_PlayingAudio& Init(Clip clip, Engine::SceneObject& sourceObject, float percentOfBaselineVolume);
    Component_PlayingAudio& Init(Clip clip, Engine::Vec3 point, float percentOfBaselineVolume);
    Component_PlayingAudio& InitLoop(Clip clip, Engine::SceneObject* sourceObject, Engine::Vec3 point,
                                     std::int32_t loopID, bool autoKillIfParentDies);
    void SharedInit(Clip clip, float percentOfBaselineVolume);
    Engine::AudioSource* InitMusic(Clip clip, float volume, float delay, bool fadeIn, float fadeInTime);

    void SetCurrentVolume(float volume, bool makeThisNewBaselineVolume);
    void SetBaseVolume(float volume);
    void ResetVolume();
    float BaseVolume() const { return m_baselineVolume; }
    float CurrentVolume() const;

    void FadeIn(float seconds, bool forceToNoVolumeFirst);
    /// Ends a fade-out that already runs at once, where that one was going.
    void FadeOut(float seconds, float percentOfBaselineVolumeToFadeTo, bool pauseAfterFade);
    void FadeToSoft(float seconds) { FadeOut(seconds, 0.25f, false); }
    void Pause(bool fadeOut);
    void UnPause(bool fadeIn);
    void KillAudioManually();
    /// The sound has come to its end.
    void Invokable_AudioDone();

    AudioStateID AudioState() const { return m_audioState; }
    std::int32_t ClipLoopID() const { return m_clipLoopID; }
    bool IsLooped() const { return m_clipLoopID != k_NONE; }
    /// Called whenever a fade-out has reached its end.
    void SetFadeOutListener(std::function<void()> listener) { m_fadeOutListener = std::move(listener); }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override;

  private:
    void AttachTo(Engine::SceneObject& sourceObject);
    void Start(Clip clip, bool loop, float percentOfBaselineVolume);
    void StartFade(AudioStateID state, float seconds);
    void ContinueFade();
    void FadeComplete();

    Engine::Handle<Engine::AudioSource> m_source;
    AudioStateID m_audioState = AudioStateID::NotStarted;
    std::int32_t m_clipLoopID = k_NONE;
    Engine::Handle<Engine::SceneObject> m_attachedTo;
    bool m_autoKillIfParentDies = false;
    bool m_isMusic = false;
    std::optional<Timer> m_fadeTimer;
    float m_baselineVolume = 0;
    float m_fadeFromVolume = 0;
    /// Where the last fade-out went; a fade-in always goes to the baseline.
    float m_fadeToVolume = 0;
    bool m_fadeToPause = false;
    std::function<void()> m_fadeOutListener;
};

}  // namespace Quorlan::Velmora
