#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "foundation/Singleton.h"
#include "fx/Component_PlayingAudio.h"

namespace Quorlan::Velmora {

/// What the music follows, as the game sees it at this moment.
struct MusicScene {
    enum class Kind { Unhandled, HomeArea, AwayLevel, World };
    Kind kind = Kind::Unhandled;
    /// The level's own track.
    std::int32_t levelTrackIndex = 0;
    /// A camp whose dragons all sleep is silent.
    bool isAnyDragonActive = false;
};

/// How one track makes way for the next.
struct TrackChange {
    bool fadesOut = true;
    float fadeOutSeconds = 1;
    float pauseSeconds = 0;
    bool fadesIn = false;
    /// Also for a track that comes back, because it was asked for again.
    float fadeInSeconds = 1;
};

/// Chooses the background music and leads from one track to the next.
class MusicManager : public Singleton<MusicManager> {
  public:
    using Clip = const Engine::AudioClip*;

    static void Describe(Engine::TypeDescriber<MusicManager>& type);
    /// The game says here which scene it is in.
    static void SetScene(std::function<MusicScene()> scene);

    void StartTrack();
    void RequestTrack(Clip clip, float volume, const TrackChange& change = {});
    void StopTrack();
    void TryStartOrContinueTrack();
    /// The music player has faded out; begins the track that waits for it.
    void Event_FadeOutComplete();

    void UpdateMute();
    void MusicToggled(bool isOn);
    bool IsMusicOff() const { return !IsMusicOn; }
    bool IsMusicOn = true;

    /// None without a music manager.
    static Component_PlayingAudio* AudioPlayer();
    static bool Is(AudioStateID state);
    Clip CurrentMusicTrack() const { return m_currentMusicTrack; }

    void OnCreate() override;

  private:
    void StartHomeTrack(bool isAnyDragonActive);
    void StartLevelTrack(std::int32_t index);
    void StartWorldTrack();
    void BringBack(float volume, float seconds);
    void BeginNextTrack(bool fadeIn, float fadeInTime);
    void WakeSilentTrack();

    std::vector<Clip> MUSIC_Home;
    std::vector<Clip> MUSIC_Level;
    std::vector<Clip> MUSIC_World;
    std::vector<float> VOLUME_Home;
    std::vector<float> VOLUME_Level;
    std::vector<float> VOLUME_World;

    Engine::Handle<Component_PlayingAudio> m_audioPlayer;
    Engine::Handle<Engine::AudioSource> m_currentMusicSource;
    Clip m_currentMusicTrack = nullptr;
    /// How loud the camp's track is while a dragon is awake.
    float m_awakeVolume = 0;

    Clip m_nextTrack = nullptr;
    float m_nextTrackVolume = 0.5f;
    float m_delayBetweenTracks = 0;
    bool m_fadeInNextTrack = false;
    float m_fadeInNextTrackTime = 1;
};

}  // namespace Quorlan::Velmora
