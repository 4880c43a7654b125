#pragma once

#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

/// Turns the description of a node into scene objects. Reading the description happens once, in the
/// constructor; building is quick.
class TemplateBuilder {
  public:
    /// Throws a FieldError that names the place in the tree. The layer counts where the node names none.
    TemplateBuilder(std::string name, const Json& node, int layer = 0);

    /// The tree, not yet part of any scene. Throws a FieldError when a field or a reference is wrong.
    SceneObject* Build(std::string templateName) const;
    /// Makes built trees part of the scene, all at once.
    static void EnterWorld(const std::vector<SceneObject*>& tops, SceneObject* parent = nullptr);
    /// The same for all children of an object that only held them together.
    static void EnterWorldWithout(std::unique_ptr<SceneObject> holder);

  private:
    struct FieldPlan {
        const ComponentType::FieldEntry* entry;
        Json value;
    };
    struct ComponentPlan {
        const ComponentType* type;
        bool enabled = true;
        std::vector<FieldPlan> fields;
    };

    void ReadPlace(const Json& node);
    void ReadComponent(const std::string& typeName, const Json& fields);
    SceneObject* BuildNodes() const;
    void SetFields(SceneObject& object) const;

    std::string m_name;
    bool m_active = true;
    int m_layer;
    Vec3 m_position;
    Vec3 m_euler;
    Vec3 m_scale{1, 1, 1};
    std::vector<ComponentPlan> m_components;
    std::vector<TemplateBuilder> m_children;
};

/// "Name#2" is how a map holds a second "Name".
std::string WithoutNumber(const std::string& key);

}  // namespace Quorlan::Engine
