#include "engine/sound/AudioDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <string>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/sound/AudioClip.h"

namespace Quorlan::Engine::AudioDevice {

namespace {

/// The same clip many times in one frame would only be one very loud sound.
constexpr double k_shortestEcho = 0.02;

struct Channel {
    Voice voice = k_unheard;
    bool loops = false;
};

struct Loaded {
    Mix_Chunk* chunk = nullptr;
    double lastStart = -1;
};

struct Device {
    bool isOpen = false;
    Voice lastVoice = k_unheard;
    std::array<Channel, k_voices> channels;
    std::map<const AudioClip*, Loaded> effects;
    Mix_Music* stream = nullptr;
    Voice streamVoice = k_unheard;
};

Device s_device;

int MixerVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
}

void ReportBroken(const AudioClip& clip) {
    DeveloperErrors::Report("The sound file \"" + clip.Path() + "\" cannot be played: " + Mix_GetError());
}

Loaded& Load(const AudioClip& clip) {
    const auto [entry, isNew] = s_device.effects.try_emplace(&clip);
    if (!isNew) return entry->second;
    entry->second.chunk = Mix_LoadWAV(clip.Path().c_str());
    if (!entry->second.chunk) ReportBroken(clip);
    return entry->second;
}

/// The number of the voice's channel, or -1.
int ChannelOf(Voice voice) {
    if (voice == k_unheard) return -1;
    for (int i = 0; i < k_voices; ++i) {
        if (s_device.channels[i].voice == voice) return Mix_Playing(i) ? i : -1;
    }
    return -1;
}

/// A silent channel, or that of the oldest effect that doesn't repeat, or -1.
int FindChannel() {
    int oldest = -1;
    for (int i = 0; i < k_voices; ++i) {
        if (!Mix_Playing(i)) return i;
        const Channel& channel = s_device.channels[i];
        if (!channel.loops && (oldest < 0 || channel.voice < s_device.channels[oldest].voice)) oldest = i;
    }
    return oldest;
}

Voice PlayStream(const AudioClip& clip, float volume, bool loop) {
    Mix_FreeMusic(s_device.stream);
    s_device.stream = Mix_LoadMUS(clip.Path().c_str());
    if (!s_device.stream || Mix_PlayMusic(s_device.stream, loop ? -1 : 0) != 0) {
        ReportBroken(clip);
        return k_unheard;
    }
    Mix_VolumeMusic(MixerVolume(volume));
    return s_device.streamVoice = ++s_device.lastVoice;
}

bool IsStream(Voice voice) {
    return voice != k_unheard && voice == s_device.streamVoice;
}

}  // namespace

bool Open() {
    if (s_device.isOpen) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        Log::Warning("No sound: " + std::string(SDL_GetError()));
        return false;
    }
    if (Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
        Log::Warning("No sound: " + std::string(Mix_GetError()));
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    Mix_AllocateChannels(k_voices);
    s_device.isOpen = true;
    return true;
}

void Close() {
    if (!s_device.isOpen) return;
    Mix_HaltChannel(-1);
    Mix_FreeMusic(s_device.stream);
    for (const auto& [clip, loaded] : s_device.effects) Mix_FreeChunk(loaded.chunk);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    s_device = {};
}

Voice Play(const AudioClip& clip, float volume, bool loop) {
    if (!s_device.isOpen) return k_unheard;
    if (clip.IsStreamed()) return PlayStream(clip, volume, loop);
    Loaded& loaded = Load(clip);
    if (!loaded.chunk || (!loop && std::abs(Time::UnscaledNow() - loaded.lastStart) < k_shortestEcho)) {
        return k_unheard;
    }
    const int channel = FindChannel();
    if (channel < 0) return k_unheard;
    Mix_HaltChannel(channel);
    Mix_Volume(channel, MixerVolume(volume));
    if (Mix_PlayChannel(channel, loaded.chunk, loop ? -1 : 0) < 0) return k_unheard;
    loaded.lastStart = Time::UnscaledNow();
    s_device.channels[channel] = {++s_device.lastVoice, loop};
    return s_device.lastVoice;
}

void SetVolume(Voice voice, float volume) {
    if (IsStream(voice)) Mix_VolumeMusic(MixerVolume(volume));
    if (const int channel = ChannelOf(voice); channel >= 0) Mix_Volume(channel, MixerVolume(volume));
}

void SetPaused(Voice voice, bool paused) {
    if (IsStream(voice)) paused ? Mix_PauseMusic() : Mix_ResumeMusic();
    if (const int channel = ChannelOf(voice); channel >= 0) paused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void Stop(Voice voice) {
    if (IsStream(voice)) Mix_HaltMusic();
    if (const int channel = ChannelOf(voice); channel >= 0) Mix_HaltChannel(channel);
}

bool IsHeard(Voice voice) {
    return (IsStream(voice) && Mix_PlayingMusic()) || ChannelOf(voice) >= 0;
}

}  // namespace Quorlan::Engine::AudioDevice
