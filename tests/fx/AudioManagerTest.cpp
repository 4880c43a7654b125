/*
 * Checks how the audio manager built by the sound fixture chooses, places, limits and ends sounds.
 * The tests start sounds through m_audio, move game time on with Step, and then look at the names
 * of the playing clips or at the player components in the world. Step counts are matched to the
 * two-second clips, so that a sound is known to be running or over at each check. TakeErrors hands
 * over the reported errors and leaves none for the next check.
 */
#include "fx/AudioManager.h"

#include "engine/EngineTypes.h"
#include "engine/draw/Camera.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/widgets/Button.h"
#include "tests/fx/SoundTest.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec3;

class AudioManagerTest : public SoundTest {};

TEST_F(AudioManagerTest, SequencesAdvanceEvenInSilenceAndRestartWithTheLevel) {
    const auto play = [this] {
        m_audio->PlayAt(m_audio->SFX_Bundle_EnemyDies, BundlePlayTypeID::Sequential, Vec3());
        const std::vector<std::string> heard = Playing();
        // 2.5 seconds outlast the two-second clips, so the next call hears only its own sound.
        Step(25, 0.1f);
        return heard;
    };
    EXPECT_THAT(play(), ElementsAre("A"));
    m_audio->SoundToggled(false);
    EXPECT_THAT(play(), IsEmpty());
    m_audio->SoundToggled(true);
    // The call made in silence has still moved the sequence past B.
    EXPECT_THAT(play(), ElementsAre("C"));
    EXPECT_THAT(play(), ElementsAre("A"));
    // After the wrap to A the next clip would be B; the reset makes it A again.
    AudioBundle::ResetSequentialPlayIndicesForAllBundles();
    EXPECT_THAT(play(), ElementsAre("A"));
}

TEST_F(AudioManagerTest, ABundleFollowsTheItemLevel) {
    const AudioManager::Bundle bundle = m_audio->SFX_Bundle_EnemyDies;
    // Levels count from 1 and wrap at the three clips, so 4 gives A again and 5 gives B. Level 0
    // gets the first clip too.
    const std::pair<int, const char*> cases[] = {{0, "A"}, {1, "A"}, {3, "C"}, {4, "A"}, {5, "B"}};
    for (const auto& [itemLevel, name] : cases) {
        EXPECT_EQ(AudioBundle::GetClip(bundle, BundlePlayTypeID::BasedOnItemLevel, itemLevel), Clip(name))
            << itemLevel;
    }
    m_audio->PlayAt(AudioManager::Bundle(), BundlePlayTypeID::Random, Vec3());
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("without clips")));
    EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, AButtonClicksOnceAlsoWhenItsOwnerLetsItClick) {
    m_audio->SFX_ButtonClick1 = Clip("B");
    Engine::RegisterEngineTypes();
    Engine::Templates::LoadText(R"({"Eye": {"components": {"Camera": {"size": 100}}},
        "Button": {"components": {"Widget": {}, "Button": {}}}})",
                                "button test");
    Engine::Templates::Create("Eye");
    auto* button = Engine::Templates::Create("Button")->GetComponent<Engine::Button>();
    const auto click = [] {
        Engine::Input::Press(1, Engine::Input::ScreenSize() / 2);
        RunFrames();
        Engine::Input::Release(1, Engine::Input::ScreenSize() / 2);
        RunFrames();
        return Playing().size();
    };
    EXPECT_EQ(click(), 1u);
    button->onClick.Add([this] { m_audio->Play(m_audio->SFX_ButtonClick1); });
    // The sound of the first click still runs, so 2 means one new sound. If the button and its
    // listener were both heard, it would be 3.
    EXPECT_EQ(click(), 2u);
}

TEST_F(AudioManagerTest, AOneShotLastsItsLengthInGameTime) {
    m_audio->PlayAt(Clip("A"), Vec3(3, 4, 5), 0.5f);
    const Component_PlayingAudio* player = Engine::World::Find<Component_PlayingAudio>();
    EXPECT_EQ(player->Object().Position(), Vec3(3, 4, 0));
    // The volume asked for is multiplied by the template's own: 0.5 * 0.5.
    EXPECT_FLOAT_EQ(player->CurrentVolume(), 0.25f);
    Engine::Time::SetScale(0.5f);
    // At half speed 39 steps of 0.1 make 1.95 seconds of game time, just short of the clip's two;
    // three more make 2.1.
    Step(39, 0.1f);
    EXPECT_TRUE(Engine::World::Find<Component_PlayingAudio>());
    Step(3, 0.1f);
    EXPECT_FALSE(Engine::World::Find<Component_PlayingAudio>());
}

TEST_F(AudioManagerTest, LoopsPlayUntilTheyAreStopped) {
    SceneObject& fire = SceneObject::Create("Fire");
    EXPECT_EQ(m_audio->LoopAt(Clip("A"), fire, true), 2);
    EXPECT_EQ(m_audio->LoopAt(Clip("B"), Vec3(), false), 3);
    // The field only keeps new loops from starting. Those already running go on, and the -1 of a
    // refused loop can be passed to StopLoop without ending them.
    m_audio->IsSoundOn = false;
    EXPECT_EQ(m_audio->LoopAt(Clip("C"), fire, true), -1);
    m_audio->StopLoop(-1);
    Step(50, 0.1f);
    EXPECT_THAT(Playing(), testing::UnorderedElementsAre("A", "B"));
    m_audio->StopLoop(3);
    Step();
    EXPECT_THAT(Playing(), ElementsAre("A"));
}

TEST_F(AudioManagerTest, ASoundGoesWithTheObjectItBelongsTo) {
    SceneObject& creature = SceneObject::Create("Creature");
    const int loop = m_audio->LoopAt(Clip("A"), creature, true);
    m_audio->PlayAt(Clip("B"), creature);
    creature.Destroy();
    Step();
    // The loop ended with its owner, so its number is stale here; callers may still hand it in.
    m_audio->StopLoop(loop);
    EXPECT_FALSE(Engine::World::Find<Component_PlayingAudio>(Engine::Search::InactiveToo));

    SceneObject& hidden = SceneObject::Create("Hidden");
    hidden.SetActive(false);
    m_audio->PlayAt(Clip("B"), hidden);
    m_audio->LoopAt(Clip("B"), hidden, true);
    Step();
    EXPECT_THAT(hidden.Children(), IsEmpty());
}

TEST_F(AudioManagerTest, AMassMergeEndsTheOldestSounds) {
    m_audio->PlayAt(Clip("B"), Vec3());
    // Together with B this is one sound more than the limit, so exactly the oldest has to give
    // way.
    for (std::size_t i = 0; i < AudioManager::k_mostOneShots; ++i) m_audio->PlayAt(Clip("A"), Vec3());
    Step();
    EXPECT_THAT(Playing(), testing::AllOf(SizeIs(AudioManager::k_mostOneShots), testing::Each("A")));
}

TEST_F(AudioManagerTest, TheCameraHearsWhatHasNoPlace) {
    m_audio->Play(Clip("A"));
    EXPECT_THAT(Playing(), IsEmpty()) << "no camera yet";
    SceneObject& camera = SceneObject::Create("Camera");
    camera.AddComponent<Engine::Camera>();
    camera.SetPosition({7, 8, -10});
    m_audio->Play(Clip("A"));
    EXPECT_EQ(Engine::World::Find<Component_PlayingAudio>()->Object().Position(), Vec3(7, 8, 0));
}

TEST_F(AudioManagerTest, SheetsFindSoundsByName) {
    EXPECT_EQ(m_audio->GetClipByVariableName("SFX_Unlock"), Clip("A"));
    // The name is known but the template sets no clip for it, which gives null without an error.
    // Unknown names are reported, as below.
    EXPECT_EQ(m_audio->GetClipByVariableName("SFX_SellKaching"), nullptr);
    EXPECT_EQ(m_audio->GetBundleByVariableName("SFX_Bundle_EnemyDies"), m_audio->SFX_Bundle_EnemyDies);
    EXPECT_EQ(m_audio->CurrencyHitUI_SFX.Count(), 4);
    EXPECT_EQ(m_audio->CurrencyHitUI_SFX.Item(CurrencyID::Energy), Clip("D"));
    EXPECT_THAT(TakeErrors(), IsEmpty());

    // Clips and bundles are looked up separately, and upper and lower case matter.
    EXPECT_EQ(m_audio->GetClipByVariableName("SFX_Bundle_EnemyDies"), nullptr);
    EXPECT_EQ(m_audio->GetBundleByVariableName("sfx_bundle_enemydies"), nullptr);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("clip variable"), HasSubstr("clip bundle variable")));
}

}  // namespace Quorlan::Velmora
