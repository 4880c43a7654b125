#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioDevice.h"

namespace Quorlan::Engine {

class AudioClip;
template <class T>
class TypeDescriber;

/// Plays one clip at a time. Where it stands follows from game time alone, whether or not it can be heard.
/// It falls silent for good when its object is deactivated.
class AudioSource : public Component {
  public:
    static void Describe(TypeDescriber<AudioSource>& type);

    const AudioClip* Clip() const { return m_clip; }
    /// Stops what was playing.
    void SetClip(const AudioClip* clip);
    /// From 0 to 1.
    float Volume() const { return m_volume; }
    void SetVolume(float volume);
    /// Holds from the next start on.
    void SetLooping(bool loop) { m_loop = loop; }
    bool IsMuted() const { return m_muted; }
    /// A muted source plays on, unheard.
    void SetMuted(bool muted);

    /// Begins, or begins again.
    void Play() { PlayAfter(0); }
    void PlayAfter(float seconds);
    void Stop();
    void Pause();
    /// Goes on where it was paused.
    void Unpause();

    /// From the call of Play on, a delay included, until the clip has ended or was stopped.
    bool IsPlaying() const;
    bool IsPaused() const { return m_state == State::Paused; }
    /// Seconds into the clip; below 0 while it waits for its start.
    float Position() const;

    void OnUpdate() override;
    void OnDisable() override { Stop(); }
    void OnPause(bool paused) override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    enum class State { Stopped, Playing, Paused };

    float HeardVolume() const { return m_muted ? 0 : m_volume; }
    double SecondsSinceStart() const;

    const AudioClip* m_clip = nullptr;
    float m_volume = 1;
    bool m_loop = false;
    bool m_muted = false;
    State m_state = State::Stopped;
    bool m_sounded = false;
    double m_startTime = 0;
    double m_pauseTime = 0;
    AudioDevice::Voice m_voice = AudioDevice::k_unheard;
};

}  // namespace Quorlan::Engine
