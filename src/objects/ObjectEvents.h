#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

class DrawnObject;

/// Tells analytics what becomes of board objects in the running level.
struct ObjectEvents {
    /// Common things are used and merged all the time: nobody counts them.
    static void Used(const DrawnObject& object);
    static void Merged(const DrawnObject& leader, std::int32_t inputs);
    static void Trashed(const DrawnObject& object);
    /// The type is one of AnalyticsWords. Nothing for what is no chest that gems open.
    static void Chest(const char* type, const DrawnObject& object);
};

}  // namespace Quorlan::Velmora
