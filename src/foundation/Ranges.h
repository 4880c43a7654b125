#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

struct SaveData_RangeF;
struct SaveData_RangeI;

/// From Min to Max as the data gives them: nothing sorts them. "No range" is an empty std::optional.
struct RangeF {
    float Min = 0;
    float Max = 0;

    constexpr RangeF() = default;
    constexpr RangeF(float min, float max) : Min(min), Max(max) {}
    explicit RangeF(const SaveData_RangeF& data);

    constexpr bool operator==(const RangeF&) const = default;

    constexpr float Span() const { return Max > Min ? Max - Min : Min - Max; }
    constexpr float Midpoint() const { return GetValueAtPercentOfRange(0.5f); }
    float Random() const;
    constexpr float GetValueAtPercentOfRange(float percent) const { return Min + (Max - Min) * percent; }
    float GetPercentOfRangeAtValue(float value) const;
    void ClampMinAt(float clamp);
    /// Both ends included.
    constexpr bool Contains(float f) const { return Min <= f && f <= Max; }
    constexpr float ClampF(float f) const { return f < Min ? Min : f > Max ? Max : f; }
    std::string ToString() const;
    SaveData_RangeF GetSaveDataObject() const;
};

struct RangeI {
    std::int32_t Min = 0;
    std::int32_t Max = 0;

    constexpr RangeI() = default;
    constexpr RangeI(std::int32_t min, std::int32_t max) : Min(min), Max(max) {}
    explicit RangeI(const SaveData_RangeI& data);

    constexpr bool operator==(const RangeI&) const = default;

    constexpr float Midpoint() const {
        return static_cast<float>(Max - Min) * 0.5f + static_cast<float>(Min);
    }
    /// Both ends can come.
    std::int32_t Random() const;
    constexpr std::int32_t GetValueAtPercentOfRange(float percent) const {
        return Min + static_cast<std::int32_t>(static_cast<float>(Max - Min) * percent);
    }
    /// The upper end is left out, though Random can return it.
    constexpr bool Contains(std::int32_t val) const { return Min <= val && val < Max; }
    std::string ToString() const;
    SaveData_RangeI GetSaveDataObject() const;
};

}  // namespace Quorlan::Velmora
