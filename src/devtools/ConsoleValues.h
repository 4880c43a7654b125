#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/Transform.h"

/// The way between the words of a console line and the values of the game.
namespace Quorlan::Velmora::ConsoleValues {

std::vector<std::string> Split(std::string_view text, char separator);
/// The words of a text; quotes hold several together, and are no part of them.
std::vector<std::string> Words(std::string_view text);

enum class Reading {
    Done,
    /// Not this value, but those after it may still be read: a point with too many numbers.
    Skipped,
    Failed,
};
Reading Read(std::string_view word, int& value);
Reading Read(std::string_view word, float& value);
/// "true" and "false" in any letters, or a number.
Reading Read(std::string_view word, bool& value);
Reading Read(std::string_view word, std::string& value);
/// As many numbers as it has, with commas between.
Reading Read(std::string_view word, Engine::Vec2& value);
Reading Read(std::string_view word, Engine::Vec3& value);
Reading Read(std::string_view word, Engine::Rotation& value);
Reading Read(std::string_view word, Engine::Color& value);
Reading Read(std::string_view word, Engine::Rect& value);

std::string Text(int value);
std::string Text(float value);
std::string Text(bool value);
inline std::string Text(std::string value) {
    return value;
}
std::string Text(Engine::Vec2 value);
std::string Text(Engine::Vec3 value);
std::string Text(Engine::Rotation value);
std::string Text(Engine::Color value);
std::string Text(Engine::Rect value);

}  // namespace Quorlan::Velmora::ConsoleValues
