#pragma once

#include <cstdint>

/// The loudspeaker. The game never asks it anything: without a device (headless, or none to be had) all goes
/// on the same, only silently.
namespace Quorlan::Engine {

class AudioClip;

namespace AudioDevice {

/// So many effects are heard at once. One more takes the place of the oldest that doesn't repeat.
inline constexpr int k_voices = 24;

/// What became of a request to be heard; the device forgets it once it has ended.
using Voice = std::int64_t;
inline constexpr Voice k_unheard = 0;

/// False, with a line in the log, when this machine has no sound.
bool Open();
void Close();

Voice Play(const AudioClip& clip, float volume, bool loop);
void SetVolume(Voice voice, float volume);
void SetPaused(Voice voice, bool paused);
void Stop(Voice voice);
bool IsHeard(Voice voice);

}  // namespace AudioDevice

}  // namespace Quorlan::Engine
