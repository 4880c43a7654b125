#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <set>

#include "engine/scene/Templates.h"
#include "fx/MusicManager.h"
#include "tests/TestPaths.h"
#include "tests/content/ContentToolTest.h"
#include "tests/fx/SoundTest.h"

using testing::HasSubstr;

namespace Quorlan::Velmora {

class SoundsTest : public GameTest {};

TEST_F(SoundsTest, EverySoundHasItsClip) {
    Engine::ComponentType::Register<Engine::AudioSource>("AudioSource");
    RegisterGameTypes();
    Engine::Resources::SetRoot(TestPaths::Build() + "/content");
    const std::string file = TestPaths::Build() + "/content/templates/audio.json";
    Engine::Templates::LoadText(Engine::Files::Read(file).value(), file);
    ASSERT_TRUE(Engine::Templates::Create("MusicManager"));
    const auto* audio = Engine::Templates::Create("AudioManagerP")->GetComponent<AudioManager>();

    std::set<AudioManager::Bundle> bundles;
    const auto checkBundle = [&](const char* name, const AudioManager::Bundle& bundle) {
        ASSERT_TRUE(bundle && !bundle->empty()) << name;
        EXPECT_TRUE(bundles.insert(bundle).second) << name << " shares its sequence with another bundle";
    };
#define CLIP(name) EXPECT_TRUE(audio->name) << #name;
#define BUNDLE(name) checkBundle(#name, audio->name);
#include "fx/SoundFields.inc"
#undef CLIP
#undef BUNDLE
    EXPECT_GE(audio->SFX_Bundle_PageFlipSound->size(), 3u) << "the third is the sound of a closing dialog";
}

TEST_F(SoundsTest, EveryFileCanBePlayed) {
    Engine::Resources::SetRoot(TestPaths::Build() + "/content");
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Engine::AudioDevice::Open());
    for (const std::string& name : Engine::Resources::Names("sounds")) {
        const Engine::AudioClip* clip = Engine::AudioClip::Find(name);
        EXPECT_GT(clip->Length(), 0.03f) << name;
        EXPECT_TRUE(Engine::AudioDevice::IsHeard(Engine::AudioDevice::Play(*clip, 1, false))) << name;
    }
    Engine::AudioDevice::Close();
}

TEST_F(SoundsTest, AWrongRecipeIsNamed) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"X": {"layers": [{"wave": "sinus"}]}})", "t.json, X, layers 1: doesn't know the wave \"sinus\""},
        {R"({"X": {"layers": [{"notes": "C4 H4"}]}})", "t.json, X, layers 1: \"H4\" is no note"},
        {R"({"X": {"layers": [{"volum": 1}]}})", "t.json, X, layers 1: doesn't know the field \"volum\""},
        {R"({"X": )", "t.json: "},
        {R"({"X": {"players": {"p": {}}, "sections": {"A": {"chords": "C", "p": "C4:3 D4:2"}}, "form": "A"}})",
         "t.json, X, sections, A: the beats of the bar \"C4:3 D4:2\" don't add up"}};
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("recipes-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    Engine::Files::WriteAtomically(folder / "instruments.json", "{}");
    for (const auto& [recipe, complaint] : cases) {
        Engine::Files::WriteAtomically(folder / "t.json", recipe);
        const ToolOutcome outcome = RunContentTool("SynthesiseSounds", folder, folder / "out");
        EXPECT_NE(outcome.code, 0) << recipe;
        EXPECT_THAT(outcome.messages, HasSubstr(complaint));
    }
    std::filesystem::remove_all(folder);
}

}  // namespace Quorlan::Velmora
