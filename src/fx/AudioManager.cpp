/*
 * Plays one-shot sounds and loops, each through a player object made from a template. The play
 * calls narrow down to PlayOnce and StartLoop, which refuse when sound is off or there is no clip,
 * and which register the player before starting it. One-shots are kept in a list of limited
 * length, oldest first, and loops in a table by number. A player that ends is taken out again
 * through AudioStopped, so both collections follow what is still sounding.
 */
#include "fx/AudioManager.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/InterfaceInput.h"
#include "fx/Component_PlayingAudio.h"

namespace Quorlan::Velmora {

using Engine::Camera;
using Engine::SceneObject;
using Engine::Vec3;
namespace DeveloperErrors = Engine::DeveloperErrors;

namespace {

// Resetting the player's state turns sound back on, if there is a manager to tell.
const StaticState::Registration s_resetAudioManager(StaticState::Lifetime::Player, "AudioManager", [] {
    if (AudioManager::Exists()) AudioManager::Instance()->SoundToggled(true);
});

struct ClipField {
    std::string_view name;
    AudioManager::Clip AudioManager::*field;
};
struct BundleField {
    std::string_view name;
    AudioManager::Bundle AudioManager::*field;
};

// SoundFields.inc names the sounds and is included twice, each time with one macro producing
// entries and the other producing nothing. A sound added there therefore reaches both Describe and
// the lookup by name.
constexpr ClipField k_clipFields[] = {
#define CLIP(name) {#name, &AudioManager::name},
#define BUNDLE(name)
#include "fx/SoundFields.inc"
#undef CLIP
#undef BUNDLE
};
constexpr BundleField k_bundleFields[] = {
#define CLIP(name)
#define BUNDLE(name) {#name, &AudioManager::name},
#include "fx/SoundFields.inc"
#undef CLIP
#undef BUNDLE
};

// Keeps x and y alone, so the height of a camera or a point doesn't affect where the sound is
// placed.
Vec3 OnTheGround(Vec3 point) {
    return Vec3(point.XY());
}

// Serves both tables: each entry has a name and a member pointer, which is applied to the manager
// to read the field. The tables arrive as array references, which std::end needs. An unknown name
// is reported and yields an empty value of the field's type, which PlayOnce ignores for a clip.
template <typename Field>
auto GetByVariableName(const AudioManager& manager, const Field& fields, std::string_view name,
                       const std::string& kind) {
    const auto found = std::ranges::find(fields, name, &std::remove_cvref_t<decltype(fields[0])>::name);
    if (found != std::end(fields)) return manager.*found->field;
    DeveloperErrors::Report(
        "Could not get audio clip " + kind +
        "variable via variable name with reflection in AudioManager. Trying to find variable: " +
        std::string(name));
    return std::remove_cvref_t<decltype(manager.*found->field)>();
}

}  // namespace

void AudioManager::Describe(Engine::TypeDescriber<AudioManager>& type) {
    for (const ClipField& clip : k_clipFields) type.Field(std::string(clip.name), clip.field);
    for (const BundleField& bundle : k_bundleFields) type.Field(std::string(bundle.name), bundle.field);
}

void AudioManager::OnCreate() {
    // These four currencies share one sound for reaching the interface.
    for (const CurrencyID id :
         {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium, CurrencyID::Energy}) {
        CurrencyHitUI_SFX.Add(id, SFX_EmblemHitsUI);
    }
    // The callback holds no pointer to this manager and looks it up at each click, so a click
    // after the manager is gone does nothing.
    Engine::InterfaceInput::SetClickSound([] {
        if (Exists()) Instance()->PlayClick();
    });
}

void AudioManager::PlayClick() {
    // PlayOnce notes the frame in which it plays this clip. If a button's own code has already
    // played it in this frame, the general click sound is left out and isn't heard twice.
    if (m_frameOfLastClick != Engine::Time::FrameCount()) Play(SFX_ButtonClick1);
}

void AudioManager::Play(Clip clip, float percentOfBaselineVolume) {
    // Without a main camera there is no place to play at, and the call does nothing.
    if (const Camera* camera = Camera::Main()) {
        PlayAt(clip, camera->Object().Position(), percentOfBaselineVolume);
    }
}

void AudioManager::Play(const Bundle& bundle, BundlePlayTypeID type) {
    // The camera is checked before a clip is chosen, because choosing one moves a sequential
    // bundle forward even if nothing is then played.
    if (Camera::Main()) Play(AudioBundle::GetClip(bundle, type));
}

void AudioManager::PlayAt(Clip clip, Vec3 point, float percentOfBaselineVolume) {
    PlayOnce(clip, OnTheGround(point), percentOfBaselineVolume);
}

void AudioManager::PlayAt(const Bundle& bundle, BundlePlayTypeID type, Vec3 point,
                          float percentOfBaselineVolume) {
    PlayAt(AudioBundle::GetClip(bundle, type), point, percentOfBaselineVolume);
}

void AudioManager::PlayAt(Clip clip, SceneObject& sourceObject) {
    // Hands over the object itself and not a point, so its position isn't flattened here as it is
    // for points.
    PlayOnce(clip, sourceObject, 1);
}

void AudioManager::PlayAt(const Bundle& bundle, BundlePlayTypeID type, SceneObject& sourceObject,
                          float percentOfBaselineVolume) {
    PlayOnce(AudioBundle::GetClip(bundle, type), sourceObject, percentOfBaselineVolume);
}

// The level affects the choice only for BasedOnItemLevel; the other types ignore it.
void AudioManager::PlayAt_ItemLevelBased(const Bundle& bundle, BundlePlayTypeID type, Vec3 point,
                                         std::int32_t itemLevel, float percentOfBaselineVolume) {
    PlayAt(AudioBundle::GetClip(bundle, type, itemLevel), point, percentOfBaselineVolume);
}

void AudioManager::PlayAt_ItemLevelBased(const Bundle& bundle, BundlePlayTypeID type,
                                         SceneObject& sourceObject, std::int32_t itemLevel,
                                         float percentOfBaselineVolume) {
    PlayOnce(AudioBundle::GetClip(bundle, type, itemLevel), sourceObject, percentOfBaselineVolume);
}

// Carries the place of an interface object into the world: its own layer's camera gives the screen
// point, and the main camera turns that into a world point. If either camera is absent, nothing
// plays.
void AudioManager::PlayAtGui(Clip clip, const SceneObject& interfaceObject) {
    const Camera* interfaceCamera = Camera::ForLayer(interfaceObject.Layer());
    const Camera* worldCamera = Camera::Main();
    if (!interfaceCamera || !worldCamera) return;
    PlayAt(clip, worldCamera->ScreenToWorld(interfaceCamera->WorldToScreen(interfaceObject.Position())));
}

void AudioManager::PlayDialogClosedSound() {
    AudioManager* manager = Instance();
    if (!manager || !manager->SFX_Bundle_PageFlipSound) return;
    constexpr std::size_t k_closedSound = 2;
    const auto& clips = *manager->SFX_Bundle_PageFlipSound;
    // The sound is the third clip of the bundle, so a bundle with fewer than three stays silent.
    if (clips.size() > k_closedSound) manager->Play(clips[k_closedSound]);
}

// Gives null if the template yields no object or the object has no player component; both callers
// check for that.
Component_PlayingAudio* AudioManager::CreatePlayer() {
    SceneObject* object = Engine::Templates::Create(k_prefabName_AudioPlayer3D);
    return object ? object->GetComponent<Component_PlayingAudio>() : nullptr;
}

void AudioManager::MakeRoomForOneShot() {
    if (m_playingAudio.size() < k_mostOneShots) return;
    // The handle is copied and taken off the list before the sound is ended. Ending it may lead to
    // AudioStopped, which erases from the same list and then simply finds nothing. The handle can
    // also be empty if the object is already gone.
    const Engine::Handle<Component_PlayingAudio> oldest = m_playingAudio.front();
    m_playingAudio.erase(m_playingAudio.begin());
    if (oldest) oldest->KillAudioManually();
}

template <typename Place>
void AudioManager::PlayOnce(Clip clip, Place&& place, float percentOfBaselineVolume) {
    if (IsSoundOff() || !clip) return;
    // Noted after the check above, so a click that was silenced doesn't count as played.
    if (clip == SFX_ButtonClick1) m_frameOfLastClick = Engine::Time::FrameCount();
    MakeRoomForOneShot();
    Component_PlayingAudio* player = CreatePlayer();
    if (!player) return;
    // Registered first: below a switched-off object the sound ends, and reports it, within the next call.
    m_playingAudio.push_back(player);
    player->Init(clip, place, percentOfBaselineVolume);
}

std::int32_t AudioManager::LoopAt(Clip clip, SceneObject& sourceObject, bool killSoundWhenSourceDies) {
    return StartLoop(clip, &sourceObject, Vec3(), killSoundWhenSourceDies);
}

std::int32_t AudioManager::LoopAt(const Bundle& bundle, SceneObject& sourceObject,
                                  bool killSoundWhenSourceDies) {
    // A bundle gives one random clip, which then repeats; the loop doesn't change clips.
    return LoopAt(AudioBundle::GetClip(bundle, BundlePlayTypeID::Random), sourceObject,
                  killSoundWhenSourceDies);
}

std::int32_t AudioManager::LoopAt(Clip clip, Vec3 point, bool killSoundWhenSourceDies) {
    return StartLoop(clip, nullptr, point, killSoundWhenSourceDies);
}

std::int32_t AudioManager::LoopAt(const Bundle& bundle, Vec3 point, bool killSoundWhenSourceDies) {
    return LoopAt(AudioBundle::GetClip(bundle, BundlePlayTypeID::Random), point, killSoundWhenSourceDies);
}

// A null source object means that the loop belongs to the fixed point. The result is the number
// that StopLoop needs, or k_NONE if no loop was started.
std::int32_t AudioManager::StartLoop(Clip clip, SceneObject* sourceObject, Vec3 point,
                                     bool killSoundWhenSourceDies) {
    Component_PlayingAudio* player = IsSoundOff() || !clip ? nullptr : CreatePlayer();
    if (!player) return Component_PlayingAudio::k_NONE;
    const std::int32_t loopID = ++m_currentLoopClipGuid;
    // Entered before the start, so that a loop which ends during InitLoop can already be found and
    // removed by AudioStopped.
    m_loopedSounds.Add(loopID, player);
    player->InitLoop(clip, sourceObject, point, loopID, killSoundWhenSourceDies);
    return loopID;
}

void AudioManager::StopLoop(std::int32_t loopID) {
    const auto* player = m_loopedSounds.Find(loopID);
    // An unknown number or a player that no longer exists is ignored. The table entry isn't
    // removed here; that is left to AudioStopped.
    if (player && *player) player->Get()->KillAudioManually();
}

// Loops are found by their number and one-shots by the player's address. A one-shot that
// MakeRoomForOneShot has already taken off the list changes nothing.
void AudioManager::AudioStopped(const Component_PlayingAudio& player) {
    if (player.IsLooped()) {
        m_loopedSounds.Remove(player.ClipLoopID());
    } else {
        std::erase(m_playingAudio, &player);
    }
}

AudioManager::Clip AudioManager::GetClipByVariableName(std::string_view name) const {
    return GetByVariableName(*this, k_clipFields, name, "");
}

AudioManager::Bundle AudioManager::GetBundleByVariableName(std::string_view name) const {
    return GetByVariableName(*this, k_bundleFields, name, "bundle ");
}

}  // namespace Quorlan::Velmora
