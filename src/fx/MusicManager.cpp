/*
 * Picks a track for the scene that the game's callback reports and plays it through one audio
 * player. A request brings the current track back, begins at once, or waits in m_nextTrack while
 * the current one fades out. The player's fade-out listener then calls BeginNextTrack, which makes
 * the waiting clip the current one. Muting stands apart from this and acts on the audio source.
 */
#include "fx/MusicManager.h"

#include <string>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

namespace {

// Another player begins with music on, which is also the default. It goes through MusicToggled so
// that the source's mute follows the flag.
const StaticState::Registration s_resetMusicManager(StaticState::Lifetime::Player, "MusicManager", [] {
    if (MusicManager::Exists()) MusicManager::Instance()->MusicToggled(true);
});

// Lives outside the manager, so that the game can set it before one exists. While it is empty, the
// scene counts as Unhandled.
std::function<MusicScene()> s_scene;

// Needs at least one clip, since an empty list would ask for a number from 0 to -1. StartTrack
// checks that beforehand.
std::int32_t RandomIndex(const std::vector<MusicManager::Clip>& clips) {
    return Globals::RandomInt(0, static_cast<std::int32_t>(clips.size()) - 1);
}

/// Every track needs a volume; a forgotten one is reported and set.
void CheckVolumes(const std::vector<MusicManager::Clip>& clips, std::vector<float>& volumes,
                  const char* name) {
    constexpr float k_usualVolume = 0.5f;
    // Equal lengths let one index serve both lists. With three tracks and one volume, the second
    // and third track get 0.5; surplus volumes are cut off.
    if (clips.size() == volumes.size()) return;
    Engine::DeveloperErrors::Report("MusicManager has " + std::to_string(clips.size()) + " tracks but " +
                                    std::to_string(volumes.size()) + " volumes in " + name + ".");
    volumes.resize(clips.size(), k_usualVolume);
}

}  // namespace

void MusicManager::Describe(Engine::TypeDescriber<MusicManager>& type) {
    type.Field("MUSIC_Home", &MusicManager::MUSIC_Home);
    type.Field("MUSIC_Level", &MusicManager::MUSIC_Level);
    type.Field("MUSIC_World", &MusicManager::MUSIC_World);
    type.Field("VOLUME_Home", &MusicManager::VOLUME_Home);
    type.Field("VOLUME_Level", &MusicManager::VOLUME_Level);
    type.Field("VOLUME_World", &MusicManager::VOLUME_World);
    type.Required("audioPlayer", &MusicManager::m_audioPlayer);
    type.Required("CurrentMusicSource", &MusicManager::m_currentMusicSource);
    type.Method("MusicToggled", &MusicManager::MusicToggled);
}

void MusicManager::SetScene(std::function<MusicScene()> scene) {
    s_scene = std::move(scene);
}

void MusicManager::OnCreate() {
    CheckVolumes(MUSIC_Home, VOLUME_Home, "VOLUME_Home");
    CheckVolumes(MUSIC_Level, VOLUME_Level, "VOLUME_Level");
    CheckVolumes(MUSIC_World, VOLUME_World, "VOLUME_World");
    // Without this listener a track that waits for a fade-out would not begin.
    if (m_audioPlayer) m_audioPlayer->SetFadeOutListener([this] { Event_FadeOutComplete(); });
}

Component_PlayingAudio* MusicManager::AudioPlayer() {
    MusicManager* manager = Instance();
    return manager ? manager->m_audioPlayer.Get() : nullptr;
}

// Without a player no state matches, not even NotStarted.
bool MusicManager::Is(AudioStateID state) {
    const Component_PlayingAudio* player = AudioPlayer();
    return player && player->AudioState() == state;
}

void MusicManager::StartTrack() {
    const MusicScene scene = s_scene ? s_scene() : MusicScene();
    // An empty list falls through to the report at the end, so the Start methods can count on a
    // first track.
    if (scene.kind == MusicScene::Kind::HomeArea && !MUSIC_Home.empty()) {
        StartHomeTrack(scene.isAnyDragonActive);
    } else if (scene.kind == MusicScene::Kind::AwayLevel && !MUSIC_Level.empty()) {
        StartLevelTrack(scene.levelTrackIndex);
    } else if (scene.kind == MusicScene::Kind::World && !MUSIC_World.empty()) {
        StartWorldTrack();
    } else {
        Engine::DeveloperErrors::Report(
            "Trying to start a music track from an unhandled scene in MusicManager.");
    }
}

void MusicManager::StartHomeTrack(bool isAnyDragonActive) {
    const std::int32_t index = RandomIndex(MUSIC_Home);
    m_awakeVolume = VOLUME_Home[index];
    // While all dragons sleep, the track is requested at volume 0 and m_awakeVolume remembers how
    // loud WakeSilentTrack shall make it. The random pick may be the current track, which
    // RequestTrack then doesn't restart.
    RequestTrack(MUSIC_Home[index], isAnyDragonActive ? m_awakeVolume : 0, {.pauseSeconds = 3});
}

void MusicManager::StartLevelTrack(std::int32_t index) {
    if (index < 0 || index >= static_cast<std::int32_t>(MUSIC_Level.size())) {
        Engine::DeveloperErrors::Report("The level asks for music track " + std::to_string(index) +
                                        ", but there are " + std::to_string(MUSIC_Level.size()) + ".");
        index = 0;
    }
    RequestTrack(MUSIC_Level[index], VOLUME_Level[index], {.pauseSeconds = 3});
}

void MusicManager::StartWorldTrack() {
    const std::int32_t index = RandomIndex(MUSIC_World);
    // The old track still fades out over the default second; this one then rises over three
    // seconds without a pause.
    RequestTrack(MUSIC_World[index], VOLUME_World[index], {.fadesIn = true, .fadeInSeconds = 3});
}

void MusicManager::RequestTrack(Clip clip, float volume, const TrackChange& change) {
    if (!clip || !m_audioPlayer) return;
    // Asking again for the current track drops the one that waits. If A is fading out for B and A
    // is requested, B is forgotten and A comes back.
    if (clip == m_currentMusicTrack) {
        m_nextTrack = nullptr;
        BringBack(volume, change.fadeInSeconds);
        return;
    }
    // Noted before the fade-out begins, because the listener reads these fields at its end.
    // Another request during the fade overwrites them, so the latest one wins.
    m_nextTrack = clip;
    m_nextTrackVolume = volume;
    m_delayBetweenTracks = change.pauseSeconds;
    m_fadeInNextTrack = change.fadesIn;
    m_fadeInNextTrackTime = change.fadeInSeconds;
    if (m_currentMusicTrack && change.fadesOut) {
        m_audioPlayer->FadeOut(change.fadeOutSeconds, 0, false);
        return;
    }
    // Without a fade-out the old track is cut off first; with no current track the new one begins
    // straight away.
    if (m_currentMusicTrack) m_audioPlayer->KillAudioManually();
    BeginNextTrack(change.fadesIn, change.fadeInSeconds);
}

/// The track may be making way for another, or have faded at the end of the last level.
void MusicManager::BringBack(float volume, float seconds) {
    // A request at volume 0, as from a sleeping camp, leaves the current track as it is.
    if (volume <= 0) return;
    // A track that began silent has base volume 0 and would come back unheard. One that already
    // has a volume keeps it, whatever was asked for.
    if (m_audioPlayer->BaseVolume() == 0) m_audioPlayer->SetBaseVolume(volume);
    if (m_audioPlayer->AudioState() == AudioStateID::Paused) {
        m_audioPlayer->UnPause(true);
    } else {
        m_audioPlayer->FadeIn(seconds, false);
    }
}

void MusicManager::BeginNextTrack(bool fadeIn, float fadeInTime) {
    // Cleared first, so that no old track counts as current when nothing waits.
    m_currentMusicTrack = nullptr;
    if (!m_nextTrack) {
        Engine::DeveloperErrors::Report(
            "BeginNextTrack() in MusicManager cannot play next track because m_nextTrack is null.");
        return;
    }
    // Empties m_nextTrack in the same step; otherwise the next fade-out would begin this track
    // again.
    m_currentMusicTrack = std::exchange(m_nextTrack, nullptr);
    m_audioPlayer->InitMusic(m_currentMusicTrack, m_nextTrackVolume, m_delayBetweenTracks, fadeIn,
                             fadeInTime);
    UpdateMute();
}

void MusicManager::Event_FadeOutComplete() {
    // A fade-out with nothing waiting simply ends in silence.
    if (m_nextTrack) BeginNextTrack(m_fadeInNextTrack, m_fadeInNextTrackTime);
}

void MusicManager::StopTrack() {
    // First: a track that waits may begin within the fade-out.
    m_currentMusicTrack = nullptr;
    if (m_audioPlayer) m_audioPlayer->FadeOut(1, 0, false);
}

void MusicManager::TryStartOrContinueTrack() {
    if (!m_audioPlayer) return;
    // Must come before the switch: it may raise a base volume from 0 to 0.5, say, and the
    // PlayingNormally case then finds the current volume below it and fades in.
    WakeSilentTrack();
    switch (m_audioPlayer->AudioState()) {
        case AudioStateID::Paused:
            m_audioPlayer->UnPause(true);
            break;
        case AudioStateID::NotStarted:
            StartTrack();
            break;
        case AudioStateID::FadingOut:
            // A track that makes way for the next one must not come back.
            if (!m_nextTrack) m_audioPlayer->FadeIn(1, false);
            break;
        case AudioStateID::PlayingNormally:
            if (m_audioPlayer->CurrentVolume() < m_audioPlayer->BaseVolume()) m_audioPlayer->FadeIn(1, false);
            break;
        default:
            break;
    }
}

void MusicManager::WakeSilentTrack() {
    const MusicScene scene = s_scene ? s_scene() : MusicScene();
    if (scene.kind != MusicScene::Kind::HomeArea || !scene.isAnyDragonActive) return;
    // The player still holds the old track while another waits, so the awake volume goes to the
    // waiting one, and BeginNextTrack passes it on.
    if (m_nextTrack) {
        m_nextTrackVolume = m_awakeVolume;
    } else if (m_currentMusicTrack && m_audioPlayer->BaseVolume() == 0) {
        m_audioPlayer->SetBaseVolume(m_awakeVolume);
    }
}

void MusicManager::UpdateMute() {
    if (m_currentMusicSource) m_currentMusicSource->SetMuted(IsMusicOff());
}

// Changes only the mute. Tracks are still chosen and faded while music is off, so turning it on
// needs no restart.
void MusicManager::MusicToggled(bool isOn) {
    IsMusicOn = isOn;
    UpdateMute();
}

}  // namespace Quorlan::Velmora
