#include "engine/sound/AudioSource.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"

namespace Quorlan::Engine {

void AudioSource::Describe(TypeDescriber<AudioSource>& type) {
    type.Field("clip", &AudioSource::m_clip);
    type.Field("volume", &AudioSource::m_volume);
    type.Field("loop", &AudioSource::m_loop);
    type.Field("muted", &AudioSource::m_muted);
    type.Method("Play", &AudioSource::Play);
    type.Method("Stop", &AudioSource::Stop);
}

void AudioSource::SetClip(const AudioClip* clip) {
    Stop();
    m_clip = clip;
}

void AudioSource::SetVolume(float volume) {
    m_volume = volume;
    AudioDevice::SetVolume(m_voice, HeardVolume());
}

void AudioSource::SetMuted(bool muted) {
    m_muted = muted;
    AudioDevice::SetVolume(m_voice, HeardVolume());
}

void AudioSource::PlayAfter(float seconds) {
    Stop();
    if (!m_clip || !Object().IsActive()) return;
    m_state = State::Playing;
    m_startTime = Time::Now() + seconds;
    OnUpdate();
}

void AudioSource::Stop() {
    AudioDevice::Stop(m_voice);
    m_voice = AudioDevice::k_unheard;
    m_sounded = false;
    m_state = State::Stopped;
}

void AudioSource::Pause() {
    if (!IsPlaying()) return;
    m_state = State::Paused;
    m_pauseTime = Time::Now();
    AudioDevice::SetPaused(m_voice, true);
}

void AudioSource::Unpause() {
    if (m_state != State::Paused) return;
    m_state = State::Playing;
    m_startTime += Time::Now() - m_pauseTime;
    AudioDevice::SetPaused(m_voice, false);
}

double AudioSource::SecondsSinceStart() const {
    return (m_state == State::Paused ? m_pauseTime : Time::Now()) - m_startTime;
}

bool AudioSource::IsPlaying() const {
    return m_state == State::Playing && (m_loop || SecondsSinceStart() < m_clip->Length());
}

float AudioSource::Position() const {
    if (m_state == State::Stopped) return 0;
    const double seconds = SecondsSinceStart();
    const float length = m_clip->Length();
    if (seconds <= 0 || length <= 0) return static_cast<float>(std::min(seconds, 0.0));
    return static_cast<float>(m_loop ? std::fmod(seconds, length) : std::min<double>(seconds, length));
}

void AudioSource::OnUpdate() {
    if (m_state != State::Playing || m_sounded || SecondsSinceStart() < 0) return;
    m_sounded = true;
    m_voice = AudioDevice::Play(*m_clip, HeardVolume(), m_loop);
}

void AudioSource::OnPause(bool paused) {
    if (m_state == State::Playing) AudioDevice::SetPaused(m_voice, paused);
}

void AudioSource::OnDump(nlohmann::ordered_json& out) const {
    out["clip"] = m_clip ? m_clip->Name() : "";
    out["playing"] = IsPlaying();
    out["volume"] = m_volume;
}

}  // namespace Quorlan::Engine
