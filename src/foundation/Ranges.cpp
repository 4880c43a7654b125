/*
 * Converts both range types to and from their save data and to text, and draws random values
 * through Globals, with the ends passed on in stored order.
 */
#include "foundation/Ranges.h"

#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

RangeF::RangeF(const SaveData_RangeF& data) : RangeF(data.m_min, data.m_max) {}

float RangeF::Random() const {
    return Globals::Random(Min, Max);
}

// Not clamped: for 10 to 20, 15 gives 0.5 and 25 gives 1.5.
float RangeF::GetPercentOfRangeAtValue(float value) const {
    return (value - Min) / Span();
}

// Only raises Min: 2 to 8 clamped at 5 becomes 5 to 8, while a clamp at 1 changes nothing.
void RangeF::ClampMinAt(float clamp) {
    if (Min < clamp) Min = clamp;
}

std::string RangeF::ToString() const {
    return "RangeF: (" + Numbers::ToText(Min) + ", " + Numbers::ToText(Max) + ")";
}

SaveData_RangeF RangeF::GetSaveDataObject() const {
    return {Min, Max};
}

RangeI::RangeI(const SaveData_RangeI& data) : RangeI(data.m_min, data.m_max) {}

std::int32_t RangeI::Random() const {
    return Globals::RandomInt(Min, Max);
}

std::string RangeI::ToString() const {
    return "RangeI: [" + std::to_string(Min) + ", " + std::to_string(Max) + "]";
}

SaveData_RangeI RangeI::GetSaveDataObject() const {
    return {Min, Max};
}

}  // namespace Quorlan::Velmora
