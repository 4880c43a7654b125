/*
 * Checks which music track plays, how loud it is and when one track gives way to the next. The
 * fixture puts the manager, the player and the audio source on one object and supplies the scene
 * through a function, so a test changes m_scene and then asks the manager to start or continue. A
 * change of track runs in order: the old track fades out, the new one becomes current, and its
 * silence passes before it sounds. During that silence the source's position is negative.
 */
#include "fx/MusicManager.h"

#include "tests/fx/SoundTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace Quorlan::Velmora {

class MusicManagerTest : public SoundTest {
  protected:
    MusicManagerTest() {
        Engine::Templates::LoadText(R"({"MusicManager": {"components": {
            "AudioSource": {"loop": true}, "Component_PlayingAudio": {"source": "."},
            "MusicManager": {"audioPlayer": ".", "CurrentMusicSource": ".",
                "MUSIC_Home": ["A"], "VOLUME_Home": [0.8], "MUSIC_Level": ["B"], "VOLUME_Level": [0.6],
                "MUSIC_World": ["C", "D"], "VOLUME_World": [0.4, 0.4]}}}})",
                                    "music test");
        m_music = Engine::Templates::Create("MusicManager")->GetComponent<MusicManager>();
        m_player = MusicManager::AudioPlayer();
        // The function reads m_scene at the time of the call, so tests can change it later. It
        // holds this fixture's address, which is why the destructor must replace it.
        MusicManager::SetScene([this] { return m_scene; });
    }
    ~MusicManagerTest() override { MusicManager::SetScene({}); }

    void EnterCamp(bool isAnyDragonActive) {
        m_scene = {MusicScene::Kind::HomeArea, 0, isAnyDragonActive};
        m_music->StartTrack();
        // 102 steps of 1/32 make 3.1875 seconds, enough to get past the three seconds of silence
        // before a track.
        Wait(3.2f);
    }
    /// In steps that add up exactly.
    static void Wait(float seconds) { Step(static_cast<int>(seconds * 32), 1 / 32.0f); }
    std::string Track() const {
        return m_music->CurrentMusicTrack() ? m_music->CurrentMusicTrack()->Name() : "";
    }

    MusicScene m_scene;
    MusicManager* m_music;
    Component_PlayingAudio* m_player;
};

TEST_F(MusicManagerTest, DialogsSoftenItAndALevelBringsItsOwn) {
    EnterCamp(true);
    const Engine::AudioSource& source = *m_player->Object().GetComponent<Engine::AudioSource>();
    EXPECT_GT(source.Position(), 0);

    m_player->FadeToSoft(1);
    Wait(0.5f);
    // Halfway from the track's 0.8 down to the soft 0.2.
    EXPECT_NEAR(m_player->CurrentVolume(), 0.5f, 1e-4);
    Wait(0.5f);
    EXPECT_NEAR(m_player->CurrentVolume(), 0.2f, 1e-4);
    m_player->FadeIn(1, false);
    Wait(1);
    EXPECT_NEAR(m_player->CurrentVolume(), 0.8f, 1e-4);

    m_scene.kind = MusicScene::Kind::AwayLevel;
    m_music->StartTrack();
    Wait(0.5f);
    EXPECT_EQ(Track(), "A");
    // The old track is still current and has faded halfway from 0.8; B takes over only when the
    // fade ends.
    EXPECT_NEAR(m_player->CurrentVolume(), 0.4f, 1e-4);
    Wait(0.5f);
    EXPECT_EQ(Track(), "B");
    Wait(2.5f);
    EXPECT_LT(source.Position(), 0) << "three seconds of silence lie between";
    Wait(1);
    EXPECT_GT(source.Position(), 0);
    EXPECT_FLOAT_EQ(m_player->CurrentVolume(), 0.6f);
}

TEST_F(MusicManagerTest, ReturningToTheCurrentTrackCancelsTheNext) {
    EnterCamp(true);
    m_music->RequestTrack(Clip("B"), 1);
    Wait(0.5f);
    // Asking for the current track halfway through its fade drops the waiting B and brings the
    // volume back up.
    m_music->RequestTrack(Clip("A"), 1);
    Wait(2);
    EXPECT_EQ(Track(), "A");
    EXPECT_FLOAT_EQ(m_player->CurrentVolume(), 0.8f);
}

TEST_F(MusicManagerTest, WhatFadedAtALevelsEndComesBackInTheNext) {
    m_scene = {MusicScene::Kind::AwayLevel, 0, false};
    m_music->StartTrack();
    Wait(4);
    m_player->FadeOut(5, 0, false);
    Wait(6);
    EXPECT_EQ(m_player->CurrentVolume(), 0);
    // The same track is wanted again, so nothing changes but the volume, which has to rise from 0
    // to 0.6.
    m_music->StartTrack();
    Wait(2);
    EXPECT_FLOAT_EQ(m_player->CurrentVolume(), 0.6f);
}

TEST_F(MusicManagerTest, StoppingAFadingTrackBeginsTheNext) {
    EnterCamp(true);
    m_music->RequestTrack(Clip("B"), 1);
    Wait(0.5f);
    // No wait follows: the stop cuts the fade short and B is current at once.
    m_music->StopTrack();
    EXPECT_EQ(Track(), "B");
}

TEST_F(MusicManagerTest, ACampIsSilentWhileItsDragonsSleep) {
    EnterCamp(false);
    m_music->TryStartOrContinueTrack();
    Wait(2);
    EXPECT_EQ(m_player->CurrentVolume(), 0);
    m_scene.isAnyDragonActive = true;
    m_music->TryStartOrContinueTrack();
    Wait(1);
    EXPECT_FLOAT_EQ(m_player->CurrentVolume(), 0.8f);

    // The last argument pauses the music when the fade ends, so continuing has to lift the pause
    // as well as the volume.
    m_player->FadeOut(5, 0, true);
    Wait(5);
    EXPECT_TRUE(MusicManager::Is(AudioStateID::Paused));
    m_music->TryStartOrContinueTrack();
    Wait(1);
    EXPECT_TRUE(MusicManager::Is(AudioStateID::PlayingNormally));
    EXPECT_FLOAT_EQ(m_player->CurrentVolume(), 0.8f);
}

TEST_F(MusicManagerTest, PausedMusicSaysSo) {
    EnterCamp(true);
    const Engine::AudioSource& source = *m_player->Object().GetComponent<Engine::AudioSource>();
    m_player->Pause(false);
    // A fade requested during a pause must not hide the paused state.
    m_player->FadeOut(1, 0.5f, false);
    EXPECT_TRUE(MusicManager::Is(AudioStateID::Paused));
    m_player->ResetVolume();
    m_player->UnPause(true);
    EXPECT_TRUE(MusicManager::Is(AudioStateID::PlayingNormally));
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(MusicManagerTest, AFadingEffectStartsNoTrack) {
    EnterCamp(true);
    m_music->RequestTrack(Clip("B"), 1);
    m_audio->LoopAt(Clip("C"), Engine::Vec3(), false);
    for (Component_PlayingAudio* player : Engine::World::FindAll<Component_PlayingAudio>()) {
        // Only the music player's own fade may bring in the waiting track. B is due after one
        // second, so at half a second A must still be current.
        if (player != m_player) player->FadeOut(0, 0, false);
    }
    Wait(0.5f);
    EXPECT_EQ(Track(), "A");
}

TEST_F(MusicManagerTest, TheWorldMapPlaysEachOfItsTracks) {
    m_scene.kind = MusicScene::Kind::World;
    // A set, as neither the order of the tracks nor repeats matter.
    std::set<std::string> heard;
    for (int i = 0; i < 20; ++i) {
        m_music->StopTrack();
        m_music->StartTrack();
        // A track is current before its silence is over, so a short wait will do.
        Wait(0.1f);
        heard.insert(Track());
    }
    EXPECT_THAT(heard, ElementsAre("C", "D"));

    m_scene.kind = MusicScene::Kind::Unhandled;
    m_music->StartTrack();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("unhandled scene")));
}

TEST_F(MusicManagerTest, SwitchedOffItPlaysOnUnheard) {
    m_music->MusicToggled(false);
    EnterCamp(true);
    const Engine::AudioSource& source = *m_player->Object().GetComponent<Engine::AudioSource>();
    // Switching off mutes the source instead of stopping it, so the track moves on meanwhile.
    EXPECT_TRUE(source.IsMuted());
    EXPECT_TRUE(source.IsPlaying());
    m_music->MusicToggled(true);
    EXPECT_FALSE(source.IsMuted());
}

}  // namespace Quorlan::Velmora
