/*
 * Builds trees of scene objects from plans. The constructor reads a merged description into these
 * plans, child by child, and checks keys, component types and required fields. Build makes the
 * objects and components of the whole tree first and fills in their fields afterwards, matching
 * plans to objects by index. The result stands apart from the scene until EnterWorld or
 * EnterWorldWithout attaches and starts it. Building leaves the plans unchanged, so one builder
 * can make many copies.
 */
#include "engine/scene/TemplateBuilder.h"

#include <memory>

#include "engine/scene/World.h"

namespace Quorlan::Engine {

namespace {

// The fallback is static, so the returned reference stays valid and callers can loop over a
// missing map as over an empty one.
const Json& Item(const Json& json, const char* key) {
    static const Json empty = Json::object();
    const Json* item = MapItem(json, key);
    return item ? *item : empty;
}

/// Adds the place to an error that comes from deeper down.
template <class F>
void AtPlace(const std::string& place, F action) {
    // Nested calls put the outer place in front, so a bad rotation two levels down reads "Panel:
    // Lamp: rotation: ...". Errors of other types pass through unchanged.
    try {
        action();
    } catch (const FieldError& error) {
        throw FieldError(place + ": " + error.what());
    }
}

// "extends" is not among the known keys, so a description has to be merged before it comes here.
void CheckKeys(const Json& node) {
    static const std::vector<std::string> known = {"active", "layer", "position",   "rotation",
                                                   "scale",  "name",  "components", "children"};
    for (const auto& [key, value] : node.items()) {
        if (std::find(known.begin(), known.end(), key) == known.end()) {
            throw FieldError("a node has no \"" + key + "\"");
        }
    }
}

}  // namespace

std::string WithoutNumber(const std::string& key) {
    return key.substr(0, key.find('#'));
}

TemplateBuilder::TemplateBuilder(std::string name, const Json& node, int layer)
    : m_name(std::move(name)), m_layer(layer) {
    if (!node.is_object()) throw FieldError("a node is a map, not " + node.dump());
    CheckKeys(node);
    // Has to come before the children, which are handed m_layer as their default: with layer 3
    // here, a child that names no layer gets 3 too.
    ReadPlace(node);
    for (const auto& [type, fields] : Item(node, "components").items()) {
        if (!fields.is_null()) ReadComponent(WithoutNumber(type), fields);
    }
    for (const auto& [child, description] : Item(node, "children").items()) {
        if (description.is_null()) continue;
        AtPlace(child, [&] { m_children.emplace_back(WithoutNumber(child), description, m_layer); });
    }
}

void TemplateBuilder::ReadPlace(const Json& node) {
    FieldReader plain;
    const auto read = [&](const char* key, auto& value) {
        if (const Json* json = MapItem(node, key)) AtPlace(key, [&] { ReadField(value, *json, plain); });
    };
    read("name", m_name);
    read("active", m_active);
    read("layer", m_layer);
    read("position", m_position);
    const Json* rotation = MapItem(node, "rotation");
    if (rotation && rotation->is_number()) {
        // A bare number turns about z: 90 gives (0, 0, 90).
        m_euler.z = rotation->get<float>();
    } else {
        read("rotation", m_euler);
    }
    const Json* scale = MapItem(node, "scale");
    if (scale && scale->is_number()) {
        m_scale = Vec3{1, 1, 1} * scale->get<float>();
    } else {
        read("scale", m_scale);
        // A scale of two numbers covers x and y, so z is put back to 1. A bare 2, in contrast,
        // gives (2, 2, 2).
        if (scale && scale->size() == 2) m_scale.z = 1;
    }
}

void TemplateBuilder::ReadComponent(const std::string& typeName, const Json& fields) {
    const ComponentType* type = ComponentType::Find(typeName);
    if (!type) throw FieldError("there is no component \"" + typeName + "\"");
    ComponentPlan plan{type, true, {}};
    for (const auto& [name, value] : fields.items()) {
        // A boolean "enabled" is the component's own switch; with another kind of value it is
        // looked up as a field.
        if (name == "enabled" && value.is_boolean()) {
            plan.enabled = value.get<bool>();
            continue;
        }
        const ComponentType::FieldEntry* entry = type->FindField(name);
        if (!entry) throw FieldError(typeName + " has no field \"" + name + "\"");
        // The plan points into the type's field list, which must therefore stay in place as long
        // as the builder is used.
        plan.fields.push_back({entry, value});
    }
    for (const ComponentType::FieldEntry& entry : type->Fields()) {
        if (entry.required && !fields.contains(entry.name)) {
            throw FieldError(typeName + " needs its field \"" + entry.name + "\"");
        }
    }
    m_components.push_back(std::move(plan));
}

SceneObject* TemplateBuilder::Build(std::string templateName) const {
    std::unique_ptr<SceneObject> top(BuildNodes());
    top->m_templateName = std::move(templateName);
    // Runs once every node exists, so that a field can refer to an object later in the tree. If it
    // throws, the unique_ptr deletes the top object.
    SetFields(*top);
    return top.release();
}

SceneObject* TemplateBuilder::BuildNodes() const {
    SceneObject* object = new SceneObject(m_name);
    object->m_activeSelf = m_active;
    object->m_layer = m_layer;
    object->m_localPosition = m_position;
    object->m_localScale = m_scale;
    if (m_euler != Vec3{}) object->SetLocalEuler(m_euler);
    // SetFields finds components and children by their index, so both loops here must keep the
    // order of the plans.
    for (const ComponentPlan& plan : m_components) object->AddComponent(*plan.type).SetEnabled(plan.enabled);
    for (const TemplateBuilder& child : m_children) {
        SceneObject* built = child.BuildNodes();
        built->m_parent = object;
        object->m_children.push_back(built);
    }
    return object;
}

void TemplateBuilder::SetFields(SceneObject& object) const {
    FieldReader reader(&object);
    for (std::size_t i = 0; i < m_components.size(); ++i) {
        for (const FieldPlan& field : m_components[i].fields) {
            try {
                field.entry->read(*object.m_components[i], field.value, reader);
            } catch (const FieldError& error) {
                throw FieldError(m_components[i].type->Name() + "." + field.entry->name + ": " +
                                 error.what());
            }
        }
    }
    for (std::size_t i = 0; i < m_children.size(); ++i) {
        // This place is the child's final name, without "#2" and after a "name" key has replaced
        // it, while errors from the constructor show the key as written.
        AtPlace(m_children[i].m_name, [&] { m_children[i].SetFields(*object.m_children[i]); });
    }
}

void TemplateBuilder::EnterWorldWithout(std::unique_ptr<SceneObject> holder) {
    // The list is emptied and the parent links are cut before the holder is deleted, so it no
    // longer refers to objects that live on. The holder itself does not enter the scene.
    const std::vector<SceneObject*> children = std::exchange(holder->m_children, {});
    for (SceneObject* child : children) child->m_parent = nullptr;
    EnterWorld(children);
}

void TemplateBuilder::EnterWorld(const std::vector<SceneObject*>& tops, SceneObject* parent) {
    // Each top gets its parent before the first one is started, so no hook meets a half-attached
    // set.
    for (SceneObject* top : tops) top->AttachTo(parent);
    SceneObject::EnterWorld(tops);
}

}  // namespace Quorlan::Engine
