#pragma once

#include <cstdint>

#include "engine/sound/AudioClip.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

enum class BundlePlayTypeID : std::int32_t { Sequential, Random, BasedOnItemLevel };

/// Several clips for the same event, and which of them comes next.
class AudioBundle {
  public:
    using Clip = const Engine::AudioClip*;

    explicit AudioBundle(Engine::AudioClips clips) : m_clips(std::move(clips)) {}

    Clip GetClip(BundlePlayTypeID type) { return GetClip(type, 0); }
    /// An empty bundle is reported and gives none.
    Clip GetClip(BundlePlayTypeID type, std::int32_t itemLevel);

    static Clip GetClip(const Engine::AudioClips& clips, BundlePlayTypeID type);
    static Clip GetClip(const Engine::AudioClips& clips, BundlePlayTypeID type, std::int32_t itemLevel);
    /// Every sequence begins again in each level.
    static void ResetSequentialPlayIndicesForAllBundles();

    /// The play states, one for each array: fields that hold the same array share a sequence.
    static UberDictionary<Engine::AudioClips, AudioBundle> s_bundles;

  private:
    Engine::AudioClips m_clips;
    std::int32_t m_nextIndexForSequentialPlay = 0;
};

}  // namespace Quorlan::Velmora
