#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

class SceneObject;

/// Patterns that scene objects are made from, read from the "templates" folder. A file holds any number of
/// them, by name:
///
///     { "Bell_Root": {
///         "extends": "BoardObject",                        all that isn't said here comes from there
///         "active": true, "layer": 0,
///         "position": [0, 1, 0], "rotation": 90, "scale": [2, 2, 1],
///         "components": { "Bell": { "volume": 0.5, "clapper": "Clapper" } },
///         "children": { "Clapper": { ... } } } }
///
/// A child or component that is null is left out. "Name#2" is a second child, or component, of the same name.
/// A child may itself extend a template; its layer is its parent's unless it names one. References are
/// explained at FieldReader.
namespace Templates {

/// Forgets all templates and reads the resources again.
void Load();
/// Adds templates from a text; `file` is named in errors.
void LoadText(const std::string& text, const std::string& file);

bool Exists(std::string_view name);
std::vector<std::string> Names();

/// A copy at the place the template gives. None, with a report, if there is no sound template of this name.
SceneObject* Create(std::string_view name, SceneObject* parent = nullptr);
/// A copy at a point of the world, not rotated.
SceneObject* CreateAt(std::string_view name, Vec3 position);
/// A copy at the parent's origin, with scale 1 and on the parent's layer.
SceneObject* CreateChild(std::string_view name, SceneObject& parent);

/// The template itself, for looking only: it stands in no scene and gets no calls.
const SceneObject* Look(std::string_view name);

/// A node's full description: every "extends" in it replaced by what it stands for. Throws a FieldError.
Json Merge(const Json& node);

}  // namespace Templates

}  // namespace Quorlan::Engine
