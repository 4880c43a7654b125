#include "engine/sound/AudioSource.h"

#include <cstdlib>

#include "engine/sound/AudioClip.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/sound/SoundFolder.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class AudioSourceTest : public EngineTest {
  protected:
    AudioSource& Source(const std::string& clip) {
        AudioSource& source = SceneObject::Create("Source").AddComponent<AudioSource>();
        source.SetClip(AudioClip::Find(clip));
        return source;
    }

    SoundFolder m_sounds;
};

}  // namespace

TEST_F(AudioSourceTest, FollowsGameTimeWithoutADevice) {
    m_sounds.Add("Ding", 1);
    AudioSource& source = Source("Ding");
    source.PlayAfter(0.5f);
    EXPECT_TRUE(source.IsPlaying());
    Step(10, 0.1f);
    EXPECT_NEAR(source.Position(), 0.5f, 1e-4);

    source.Pause();
    Step(10, 0.1f);
    EXPECT_FALSE(source.IsPlaying());
    source.Unpause();
    Step(2, 0.1f);
    EXPECT_NEAR(source.Position(), 0.7f, 1e-4);

    Time::SetScale(0.5f);
    Step(5, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    Step(2, 0.1f);
    EXPECT_FALSE(source.IsPlaying());

    source.SetLooping(true);
    source.Play();
    Step(25, 0.1f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position(), 0.25f, 1e-4);
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioSourceTest, AMissingOrBrokenClipIsNamedAndSilent) {
    m_sounds.AddFile("Torn.wav", "RIFF");
    m_sounds.AddFile("Torn2.ogg", "OggS");
    for (const char* name : {"Torn", "Torn2"}) {
        AudioSource& source = Source(name);
        source.Play();
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_THAT(DeveloperErrors::Take(), ElementsAre(HasSubstr(name)));
    }
    AudioSource& source = Source("Nowhere");
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre(HasSubstr("\"Nowhere\"")));
}

TEST_F(AudioSourceTest, ABusyDeviceGivesUpItsOldestEffectsButNoLoop) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(AudioDevice::Open());
    for (int i = 0; i <= AudioDevice::k_voices; ++i) m_sounds.Add("Clip" + std::to_string(i), 30);
    const auto play = [](int i, bool loop) {
        return AudioDevice::Play(*AudioClip::Find("Clip" + std::to_string(i)), 1, loop);
    };
    const AudioDevice::Voice loop = play(0, true);
    const AudioDevice::Voice oldest = play(1, false);
    EXPECT_EQ(play(1, false), AudioDevice::k_unheard) << "twice in one frame is only louder";
    const AudioDevice::Voice second = play(2, false);
    for (int i = 3; i < AudioDevice::k_voices; ++i) play(i, false);
    EXPECT_TRUE(AudioDevice::IsHeard(oldest));
    const AudioDevice::Voice newest = play(AudioDevice::k_voices, false);
    EXPECT_FALSE(AudioDevice::IsHeard(oldest));
    for (const AudioDevice::Voice voice : {loop, second, newest}) EXPECT_TRUE(AudioDevice::IsHeard(voice));
    AudioDevice::Close();
}
