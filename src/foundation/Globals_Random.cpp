#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int64_t k_secondsInDay = 86400;

std::int64_t LocalDay(std::int64_t utcSeconds) {
    const std::int64_t local = utcSeconds + Engine::Time::LocalOffsetSeconds(static_cast<double>(utcSeconds));
    return local / k_secondsInDay - (local % k_secondsInDay < 0 ? 1 : 0);
}

std::optional<std::int64_t> EnumMember(std::string_view text, const std::vector<const char*>& names) {
    text = Numbers::Trimmed(text);
    if (const auto named = EnumText::FindName(names, text)) return named;
    return Numbers::ParseInt(text);
}

}  // namespace

float Globals::RandomFloat() {
    // A double just below 1 would round up to it.
    constexpr float k_lastBeforeOne = 0x1.fffffep-1f;
    return std::min(static_cast<float>(Engine::Random::Unit()), k_lastBeforeOne);
}

float Globals::Random(float min, float max) {
    return (max - min) * RandomFloat() + min;
}

std::int32_t Globals::RandomInt(std::int32_t min, std::int32_t max) {
    return static_cast<std::int32_t>(Engine::Random::Int(min, max));
}

bool Globals::Chance(float chanceOfSuccess) {
    return chanceOfSuccess >= RandomFloat();
}

bool Globals::CoinFlip() {
    return Random(1) > 0.5f;
}

float Globals::RandomSignFlip(float f) {
    return CoinFlip() ? f : -f;
}

std::ptrdiff_t Globals::RandomPosition(std::size_t count) {
    return static_cast<std::ptrdiff_t>(Engine::Random::Int(0, static_cast<std::int64_t>(count) - 1));
}

std::int64_t Globals::ParseEnum(std::string_view text, const std::vector<const char*>& names,
                                const std::string& typeName, const std::string& whereItStands) {
    std::int64_t combined = 0;
    for (std::string_view rest = text;;) {
        const std::size_t comma = rest.find(',');
        const std::optional<std::int64_t> member = EnumMember(rest.substr(0, comma), names);
        if (!member) {
            Engine::DeveloperErrors::Report("Error when trying to parse enum value from string [" +
                                            std::string(text) + "] with enum type [" + typeName + "]" +
                                            whereItStands);
            return 0;
        }
        combined |= *member;
        if (comma == std::string_view::npos) return combined;
        rest.remove_prefix(comma + 1);
    }
}

float Globals::IntegerNoise(std::int32_t seed) {
    const auto n = static_cast<std::uint32_t>(seed ^ (seed >> 13));
    const std::uint32_t hash = (n * (n * n * 60493u + 19990303u) + 1376312589u) & 0x7fffffffu;
    return 1.0f - static_cast<float>(hash) * 0x1p-30f;
}

float Globals::CoherentNoise(float seed) {
    const float whole = std::floor(seed);
    const auto i = static_cast<std::int32_t>(whole);
    return Lerp(IntegerNoise(i), IntegerNoise(i + 1), SCurve_Quintic(seed - whole));
}

std::int32_t Globals::DaysAgo(std::int64_t dateInPast) {
    const auto now = static_cast<std::int64_t>(Engine::Time::Utc());
    return static_cast<std::int32_t>(LocalDay(now) - LocalDay(dateInPast));
}

}  // namespace Quorlan::Velmora
