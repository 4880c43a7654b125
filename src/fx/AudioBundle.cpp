/*
 * Chooses one clip from an array in sequence, at random or by item level. Callers pass just the
 * array; the static GetClip finds or creates the bundle for it in s_bundles, which is where the
 * position in a sequence survives between calls.
 */
#include "fx/AudioBundle.h"

#include <algorithm>
#include <string>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

using Engine::AudioClips;
namespace DeveloperErrors = Engine::DeveloperErrors;

UberDictionary<AudioClips, AudioBundle> AudioBundle::s_bundles("s_bundles", "AudioBundle");

static const StaticState::Registration s_resetAudioBundle(StaticState::Lifetime::Process, "AudioBundle",
                                                          [] { AudioBundle::s_bundles.Clear(); });

AudioBundle::Clip AudioBundle::GetClip(BundlePlayTypeID type, std::int32_t itemLevel) {
    if (!m_clips || m_clips->empty()) {
        DeveloperErrors::Report("A sound bundle without clips was to be played.");
        return nullptr;
    }
    const auto count = static_cast<std::int32_t>(m_clips->size());
    switch (type) {
        case BundlePlayTypeID::Sequential: {
            const Clip clip = (*m_clips)[m_nextIndexForSequentialPlay];
            // Wraps around at the end: three clips play as 0, 1, 2, 0.
            m_nextIndexForSequentialPlay = (m_nextIndexForSequentialPlay + 1) % count;
            return clip;
        }
        case BundlePlayTypeID::Random:
            return (*m_clips)[Globals::RandomInt(0, count - 1)];
        case BundlePlayTypeID::BasedOnItemLevel:
            // Levels count from 1, and anything lower is treated as 1. With three clips, level 3
            // gives the last one and level 4 the first again, as (4 - 1) % 3 is 0.
            return (*m_clips)[(std::max(itemLevel, 1) - 1) % count];
    }
    // Reached only by a number that is none of the enumerators, as each case above returns. The
    // first clip is there, since empty bundles were turned away at the top.
    DeveloperErrors::Report("Unimplemented BundlePlayTypeID in AudioBundle.GetClip(): " +
                            std::to_string(static_cast<std::int32_t>(type)));
    return m_clips->front();
}

AudioBundle::Clip AudioBundle::GetClip(const AudioClips& clips, BundlePlayTypeID type) {
    // The mistake is reported, but a clip still plays: level 0 is raised to 1 and gives the first.
    if (type == BundlePlayTypeID::BasedOnItemLevel) {
        DeveloperErrors::Report(
            "Trying to play bundle based on item level, but no item level was passed in. Use the "
            "AudioBundle.GetClip() that takes an int as an item level");
    }
    return GetClip(clips, type, 0);
}

AudioBundle::Clip AudioBundle::GetClip(const AudioClips& clips, BundlePlayTypeID type,
                                       std::int32_t itemLevel) {
    // The bundle has to stay in the table; one made anew for each call would start its sequence at
    // the first clip every time.
    if (!s_bundles.ContainsKey(clips)) s_bundles.Add(clips, AudioBundle(clips));
    return s_bundles.Item(clips).GetClip(type, itemLevel);
}

void AudioBundle::ResetSequentialPlayIndicesForAllBundles() {
    for (auto& [clips, bundle] : s_bundles) bundle.m_nextIndexForSequentialPlay = 0;
}

}  // namespace Quorlan::Velmora
