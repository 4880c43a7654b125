#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "fx/AudioManager.h"
#include "fx/Component_PlayingAudio.h"
#include "start/GameTypes.h"
#include "tests/engine/sound/SoundFolder.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

/// A game with an audio manager and a few silent clips, "A", "B", "C" and "D", of two seconds each.
class SoundTest : public GameTest {
  protected:
    SoundTest() {
        Engine::ComponentType::Register<Engine::AudioSource>("AudioSource");
        RegisterGameTypes();
        for (const char* name : {"A", "B", "C", "D"}) {
            ProvideFile("sounds", std::string(name) + ".wav", SoundFolder::SilentWave(2));
        }
        Engine::Templates::LoadText(R"({
            "AudioPlayer3D": {"components": {
                "AudioSource": {"volume": 0.5}, "Component_PlayingAudio": {"source": "."}}},
            "AudioManagerP": {"components": {"AudioManager": {
                "SFX_Unlock": "A", "SFX_EmblemHitsUI": "D", "SFX_Bundle_EnemyDies": ["A", "B", "C"]}}}
            })",
                                    "sound test");
        m_audio = Engine::Templates::Create("AudioManagerP")->GetComponent<AudioManager>();
    }

    static const Engine::AudioClip* Clip(const char* name) { return Engine::AudioClip::Find(name); }

    /// The clips that play now, in the order in which they were started.
    static std::vector<std::string> Playing() {
        std::vector<std::string> names;
        for (const Engine::AudioSource* source : Engine::World::FindAll<Engine::AudioSource>()) {
            if (source->IsPlaying()) names.push_back(source->Clip()->Name());
        }
        return names;
    }

    AudioManager* m_audio;
};

}  // namespace Quorlan::Velmora
