#include "engine/drive/SceneDump.h"

#include <nlohmann/json.hpp>

#include "engine/core/Time.h"
#include "engine/scene/World.h"

namespace Quorlan::Engine {

namespace {

using nlohmann::ordered_json;

ordered_json DumpObject(const SceneObject& object) {
    ordered_json out;
    out["name"] = object.Name();
    if (!object.TemplateName().empty()) out["template"] = object.TemplateName();
    if (!object.IsActiveSelf()) out["active"] = false;
    const Vec3 position = object.Position();
    out["position"] = {position.x, position.y, position.z};
    for (const Component* component : object.Components()) {
        ordered_json told = ordered_json::object();
        component->OnDump(told);
        out["components"][component->Type().Name()] = std::move(told);
    }
    for (const SceneObject* child : object.Children()) out["children"].push_back(DumpObject(*child));
    return out;
}

}  // namespace

ordered_json DumpScene() {
    ordered_json out;
    out["scene"] = World::SceneName();
    out["frame"] = Time::FrameCount();
    out["objects"] = ordered_json::array();
    for (const SceneObject* root : World::Roots()) out["objects"].push_back(DumpObject(*root));
    return out;
}

std::string ToldText(const SceneObject& object, const char* key) {
    for (const Component* component : object.Components()) {
        ordered_json told = ordered_json::object();
        component->OnDump(told);
        if (!told.contains(key)) continue;
        return told[key].is_string() ? told[key].get<std::string>() : told[key].dump();
    }
    return "";
}

}  // namespace Quorlan::Engine
