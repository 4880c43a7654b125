#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Vectors.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;

/// A short camera moment, or a picture that covers the screen, before or after a tip.
struct CinematicsData {
    enum class Timing : std::int32_t { Before, After };

    explicit CinematicsData(const ExcelRow& row);

    static UberDictionary<std::string, CinematicsData> CinematicsDefinitions;
    static void LoadData();

    Engine::Vec2 ScreenPosition() const { return {ScreenPositionX, ScreenPositionY}; }
    bool IsScreenTakeover() const { return !screenTakeoverId.empty(); }

    std::string ID;
    /// A template that the player confirms; without one the camera moves.
    std::string screenTakeoverId;
    Timing CinematicsTiming = Timing::Before;
    // Where the camera goes: to a target, else to a level on the world map, else to a point of the world.
    float ScreenPositionX = 0;
    float ScreenPositionY = 0;
    std::string TargetName;
    std::string LevelId;
    /// Below 1 the camera keeps its size.
    float Zoom = 0;
    float TransitionDuration = 0;
    /// From the arrival on. Without one, whoever started it ends it.
    float CinematicDuration = 0;
    std::string CustomAnimationId;
};

}  // namespace Quorlan::Velmora
