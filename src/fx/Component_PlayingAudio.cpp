/*
 * Drives one audio source through a state that playback, fades and pauses share. A one-shot starts
 * through Init and ends by a call scheduled for the clip's length; a loop starts through InitLoop
 * and runs until it is killed or disabled. Both end in Invokable_AudioDone, which tells the
 * manager and destroys the source's object. Music starts through InitMusic and keeps its object
 * for the next track. Fades store where they begin and are moved on by OnUpdate.
 */
#include "fx/Component_PlayingAudio.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "fx/AudioManager.h"

namespace Quorlan::Velmora {

using Engine::AudioSource;
using Engine::SceneObject;

float Component_PlayingAudio::k_MASTER_BASELINE_VOLUME = 1;

void Component_PlayingAudio::Describe(Engine::TypeDescriber<Component_PlayingAudio>& type) {
    type.Required("source", &Component_PlayingAudio::m_source);
}

// Must run before Start, which overwrites the source's volume with a scaled one; read later, the
// shared baseline would take on that scaling.
void Component_PlayingAudio::OnCreate() {
    if (m_source) k_MASTER_BASELINE_VOLUME = m_source->Volume();
}

Component_PlayingAudio& Component_PlayingAudio::Init(Clip clip, SceneObject& sourceObject,
                                                     float percentOfBaselineVolume) {
    AttachTo(sourceObject);
    SharedInit(clip, percentOfBaselineVolume);
    return *this;
}

Component_PlayingAudio& Component_PlayingAudio::Init(Clip clip, Engine::Vec3 point,
                                                     float percentOfBaselineVolume) {
    Object().SetPosition(point);
    SharedInit(clip, percentOfBaselineVolume);
    return *this;
}

Component_PlayingAudio& Component_PlayingAudio::InitLoop(Clip clip, SceneObject* sourceObject,
                                                         Engine::Vec3 point, std::int32_t loopID,
                                                         bool autoKillIfParentDies) {
    // The id is set before attaching, because attaching below a switched-off object can end the
    // sound right there, and the manager is then handed this player.
    m_clipLoopID = loopID;
    m_autoKillIfParentDies = autoKillIfParentDies;
    if (sourceObject) AttachTo(*sourceObject);
    // Attaching moves the object to the parent's origin, so the wanted point has to be set
    // afterwards.
    Object().SetPosition(point);
    Start(clip, true, 1);
    return *this;
}

void Component_PlayingAudio::AttachTo(SceneObject& sourceObject) {
    m_attachedTo = &sourceObject;
    Object().SetParentAtOrigin(&sourceObject);
}

void Component_PlayingAudio::SharedInit(Clip clip, float percentOfBaselineVolume) {
    Start(clip, false, percentOfBaselineVolume);
    if (m_audioState == AudioStateID::Finished) return;
    // A null clip has length 0 and ends as soon as the scheduled call comes. The state is tested
    // again then, since the sound may have been killed in the meantime and must not end twice.
    CallAfter(clip ? clip->Length() : 0, [this] {
        if (m_audioState != AudioStateID::Finished) Invokable_AudioDone();
    });
}

void Component_PlayingAudio::Start(Clip clip, bool loop, float percentOfBaselineVolume) {
    // Below a switched-off object a sound is over before it begins.
    if (m_audioState == AudioStateID::Finished || !m_source) return;
    // With a shared baseline of 0.5 and a fraction of 0.8 the source plays at 0.4.
    m_source->SetVolume(k_MASTER_BASELINE_VOLUME * percentOfBaselineVolume);
    m_source->SetClip(clip);
    m_source->SetLooping(loop);
    m_source->Play();
    m_audioState = AudioStateID::PlayingNormally;
}

AudioSource* Component_PlayingAudio::InitMusic(Clip clip, float volume, float delay, bool fadeIn,
                                               float fadeInTime) {
    m_clipLoopID = k_MUSIC;
    m_autoKillIfParentDies = false;
    m_isMusic = true;
    if (!m_source) return nullptr;
    m_source->SetClip(clip);
    SetCurrentVolume(volume, true);
    // Set before FadeIn, which ignores the call while a fade-in is running; a track that follows
    // during the last one's fade-in would otherwise stay without its own.
    m_audioState = AudioStateID::PlayingNormally;
    m_source->PlayAfter(delay);
    if (fadeIn) FadeIn(fadeInTime, true);
    return m_source.Get();
}

float Component_PlayingAudio::CurrentVolume() const {
    return m_source ? m_source->Volume() : 0;
}

void Component_PlayingAudio::SetCurrentVolume(float volume, bool makeThisNewBaselineVolume) {
    if (m_source) m_source->SetVolume(volume);
    if (makeThisNewBaselineVolume) SetBaseVolume(volume);
}

void Component_PlayingAudio::SetBaseVolume(float volume) {
    m_baselineVolume = std::max(volume, 0.f);
}

void Component_PlayingAudio::ResetVolume() {
    SetCurrentVolume(m_baselineVolume, false);
}

void Component_PlayingAudio::FadeIn(float seconds, bool forceToNoVolumeFirst) {
    if (m_audioState == AudioStateID::FadingIn || !m_source) return;
    if (forceToNoVolumeFirst) m_source->SetVolume(0);
    if (!forceToNoVolumeFirst && m_source->Volume() == m_baselineVolume) return;
    // A paused sound comes back from silence, whatever volume it was paused at.
    if (m_audioState == AudioStateID::Paused) {
        m_source->SetVolume(0);
        m_source->Unpause();
    }
    // If the baseline was lowered to 0.4 while the source plays at 0.6, the way to the baseline
    // leads down, so a fade-out to its full fraction does the work.
    if (m_source->Volume() > m_baselineVolume) {
        FadeOut(seconds, 1, false);
        return;
    }
    StartFade(AudioStateID::FadingIn, seconds);
}

void Component_PlayingAudio::FadeOut(float seconds, float percentOfBaselineVolumeToFadeTo,
                                     bool pauseAfterFade) {
    const bool nothingToFade = m_audioState == AudioStateID::NotStarted ||
                               m_audioState == AudioStateID::Paused ||
                               m_audioState == AudioStateID::FadingOut || CurrentVolume() <= 0;
    // The new arguments aren't stored here: FadeComplete uses the target and pause flag of the
    // previous fade-out, and still calls the listener.
    if (nothingToFade) {
        FadeComplete();
        return;
    }
    m_fadeToPause = pauseAfterFade;
    // A baseline of 0.8 and a fraction of 0.25 give a target of 0.2.
    m_fadeToVolume = m_baselineVolume * percentOfBaselineVolumeToFadeTo;
    StartFade(AudioStateID::FadingOut, seconds);
}

void Component_PlayingAudio::StartFade(AudioStateID state, float seconds) {
    m_audioState = state;
    // Starting from the volume heard now lets a fade take over from another one without a jump.
    m_fadeFromVolume = CurrentVolume();
    if (!m_fadeTimer) m_fadeTimer.emplace();
    m_fadeTimer->Set(seconds);
}

void Component_PlayingAudio::OnUpdate() {
    if (m_audioState == AudioStateID::FadingIn || m_audioState == AudioStateID::FadingOut) ContinueFade();
    // A handle that was set but no longer leads to an object means the parent is gone; one that
    // was never set doesn't count.
    const bool parentDied = m_attachedTo != Engine::Handle<SceneObject>() && !m_attachedTo;
    if (m_autoKillIfParentDies && parentDied) KillAudioManually();
}

void Component_PlayingAudio::ContinueFade() {
    const bool fadesOut = m_audioState == AudioStateID::FadingOut;
    // A fade-in reads the baseline in each update and so follows a change to it, while a fade-out
    // keeps the target it began with.
    const float target = fadesOut ? m_fadeToVolume : m_baselineVolume;
    m_fadeTimer->Update(Engine::Time::Delta());
    // Linear: from 0.8 to 0.2, half of the time gives 0.5.
    const float volume = m_fadeFromVolume + (target - m_fadeFromVolume) * m_fadeTimer->PercentElapsed();
    SetCurrentVolume(volume, false);
    const bool arrived = fadesOut ? volume <= target : volume >= target;
    if (!arrived && m_fadeTimer->Going()) return;
    if (fadesOut) {
        FadeComplete();
        return;
    }
    SetCurrentVolume(target, false);
    m_audioState = AudioStateID::PlayingNormally;
}

void Component_PlayingAudio::FadeComplete() {
    SetCurrentVolume(m_fadeToVolume, false);
    if (m_fadeToPause && m_source) m_source->Pause();
    // A source that stands still is paused, whatever the last fade was asked to do.
    const bool standsStill = m_fadeToPause || (m_source && m_source->IsPaused());
    m_audioState = standsStill ? AudioStateID::Paused : AudioStateID::PlayingNormally;
    // Called last, when volume and state are settled, so the listener can start another fade or
    // track without having it overwritten here.
    if (m_fadeOutListener) m_fadeOutListener();
}

void Component_PlayingAudio::Pause(bool fadeOut) {
    if (!m_source) return;
    if (fadeOut) {
        // The state is FadingOut until the volume arrives; FadeComplete then pauses the source.
        FadeOut(1, 0, true);
        return;
    }
    m_source->Pause();
    m_audioState = AudioStateID::Paused;
}

void Component_PlayingAudio::UnPause(bool fadeIn) {
    if (!m_source) return;
    if (fadeIn) FadeIn(1, false);
    m_source->Unpause();
    // After a pause without a fade the volume is still at the baseline, so FadeIn returns at once
    // and leaves the state at Paused. The sound then resumes at full volume, and the state is put
    // right here.
    if (!fadeIn || m_audioState == AudioStateID::Paused) m_audioState = AudioStateID::PlayingNormally;
}

void Component_PlayingAudio::KillAudioManually() {
    m_audioState = AudioStateID::Finished;
    if (m_source) m_source->Stop();
    Invokable_AudioDone();
}

void Component_PlayingAudio::Invokable_AudioDone() {
    // Set before the object is destroyed, because OnDisable would otherwise take the sound for a
    // running one and end it again.
    m_audioState = AudioStateID::Finished;
    if (m_isMusic) return;
    // The manager is told while this player still exists, and is skipped if it is already gone.
    if (AudioManager::Exists()) AudioManager::Instance()->AudioStopped(*this);
    if (!m_source) {
        Engine::DeveloperErrors::Report(
            "AudioManager is trying to destroy an audio clip that is null. Perhaps something else destroyed "
            "it first?");
        return;
    }
    m_source->Object().Destroy();
}

// Music is left out so that its player can be switched off without being stopped for good.
void Component_PlayingAudio::OnDisable() {
    // A sound that goes with the object it belongs to has ended too.
    if (!m_isMusic && m_audioState != AudioStateID::Finished) KillAudioManually();
}

}  // namespace Quorlan::Velmora
