#include <algorithm>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "devtools/ConsoleCommands.h"
#include "engine/drive/Script.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/Label.h"
#include "fx/AudioManager.h"
#include "tests/start/WholeGameTest.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {
namespace {

/// Writes down, frame by frame, what a player sees appear and hears begin.
class Witness {
  public:
    void Look() {
        ++m_frame;
        for (const auto* source : Engine::World::FindAll<Engine::AudioSource>()) {
            if (source->IsPlaying() && IsNew(*source)) m_heard.push_back({m_frame, source->Clip()});
        }
        for (const Engine::SceneObject* root : Engine::World::Roots()) LookAt(*root);
        for (const auto* label : Engine::World::FindAll<Engine::Label>()) {
            if (label->TotalAlpha() > 0) NoteText(*label, label->Text());
        }
        for (const auto* text : Engine::World::FindAll<Engine::TextMesh>()) NoteText(*text, text->Text());
    }

    /// Finds each of them not before the one above it: "hear" a field of the audio manager, "see" what was
    /// made from a template, "read" a text.
    void ExpectToTell(const std::vector<std::string>& story) const {
        int from = 0;
        for (const std::string& event : story) {
            const int when = Find(event, from);
            EXPECT_GE(when, 0) << "nobody could " << event;
            from = std::max(from, when);
        }
    }

  private:
    struct Sound {
        int frame;
        const Engine::AudioClip* clip;
    };

    bool IsNew(const Engine::Referable& thing) { return m_known.insert(thing.InstanceId()).second; }
    void LookAt(const Engine::SceneObject& object) {
        if (!object.IsActiveSelf()) return;
        if (!object.TemplateName().empty() && IsNew(object))
            m_seen.emplace_back(m_frame, object.TemplateName());
        for (const Engine::SceneObject* child : object.Children()) LookAt(*child);
    }
    void NoteText(const Engine::Referable& place, const std::string& text) {
        if (m_texts.emplace(place.InstanceId(), text).second) m_seen.emplace_back(m_frame, text);
    }

    int Find(const std::string& event, int from) const {
        const std::string what = event.substr(event.find(' ') + 1);
        if (event.starts_with("hear ")) return FindSound(what, from);
        const std::string shown = event.starts_with("read ") ? ScriptLocalization::Get(what) : what;
        for (const auto& [frame, seen] : m_seen) {
            if (frame >= from && seen == shown) return frame;
        }
        return -1;
    }
    int FindSound(const std::string& field, int from) const {
        std::vector<const Engine::AudioClip*> clips;
        const AudioManager& audio = *AudioManager::Instance();
        if (field.starts_with("SFX_Bundle_")) {
            clips = *audio.GetBundleByVariableName(field);
        } else {
            clips = {audio.GetClipByVariableName(field)};
        }
        for (const Sound& sound : m_heard) {
            if (sound.frame >= from && std::ranges::count(clips, sound.clip) > 0) return sound.frame;
        }
        return -1;
    }

    int m_frame = 0;
    std::set<std::int64_t> m_known;
    std::set<std::pair<std::int64_t, std::string>> m_texts;
    std::vector<Sound> m_heard;
    std::vector<std::pair<int, std::string>> m_seen;
};

/// Short scenes, as a player would tell them. Only what matters stands here, and no number that chance or a
/// designer changes.
class SeenAndHeardTest : public WholeGameTest {
  protected:
    static ConsoleCommands& Commands() {
        return Engine::SceneObject::Create("Commands").AddComponent<ConsoleCommands>();
    }
    /// Plays the steps (see engine/drive/Script.h) and watches.
    static Witness Watch(const std::string& steps) {
        Witness witness;
        witness.Look();
        Engine::Script script(steps, "scene");
        while (!script.IsOver()) {
            script.Advance();
            Run(1);
            witness.Look();
        }
        return witness;
    }
};

TEST_F(SeenAndHeardTest, TheFirstTipIsToldByTheGuide) {
    Load(k_levelID);
    Watch("wait 400").ExpectToTell({"hear SFX_OpenTomeTip", "see Dragon_RIRU_Dialog"});
}

TEST_F(SeenAndHeardTest, AMergeOfFiveIsABonus) {
    StartWithoutTips(k_levelID);
    Watch(
        "drag cell 3 3 cell 5 3\nwait 40\ndrag cell 2 4 cell 2 3\nwait 40\ndrag cell 5 3 cell 2 2\nwait 140")
        .ExpectToTell({"hear SFX_Bundle_Match3_Object", "see ParticleRoot_MatchLow", "read Script/Bonus"});
}

TEST_F(SeenAndHeardTest, ThreeEggsHatchADragon) {
    Load("Level_Home");
    Watch(
        "wait 300\nclick ReadOn\nwait 20\nclick ReadOn\nwait 400\n"
        "drag cell 10 16 cell 9 17\nwait 60\ndrag cell 7 19 cell 9 19\nwait 200")
        .ExpectToTell({"see Dragon_Crimson_1_Root", "hear SFX_MonsterCreated"});
}

TEST_F(SeenAndHeardTest, AnEnemyMakesItsMagicHeard) {
    StartWithoutTips(k_levelID);
    Commands().SpawnObjectType("Dazurev_1_Root");
    Watch("wait 3600").ExpectToTell({"hear SFX_Bundle_EnemyChamberDarkMagic", "hear SFX_TileKilled"});
}

TEST_F(SeenAndHeardTest, AWinIsCelebrated) {
    StartWithoutTips(k_levelID);
    Commands().Win();
    Watch("wait 700")
        .ExpectToTell({"see ParticleRoot_LevelCompleteHeadline", "read Interface/LevelComplete",
                       "hear SFX_EmptyStarAppearsOnWinScreen", "read Interface/Win_Score",
                       "hear SFX_WinNewHighScore", "read Interface/Win_Continue"});
}

}  // namespace
}  // namespace Quorlan::Velmora
