#include "engine/draw/Material.h"

#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Engine {

namespace {

using Json = nlohmann::ordered_json;
using MaterialMap = std::map<std::string, MaterialRef, std::less<>>;

MaterialMap s_materials;
bool s_materialsLoaded = false;
const StaticState::Registration s_resetMaterials(StaticState::Lifetime::Process, "materials", [] {
    s_materials.clear();
    s_materialsLoaded = false;
});

void LoadFile(const std::string& file) {
    const std::string text = Resources::ReadText("materials", file).value_or("");
    try {
        const Json materials = ReadJson<Json>(text);
        for (const auto& [name, properties] : materials.items()) {
            const MaterialRef material = std::make_shared<Material>(name);
            for (const auto& [property, value] : properties.items()) {
                if (property == "queue")
                    material->SetRenderQueue(value.get<int>());
                else
                    material->SetFloat(property, value.get<float>());
            }
            s_materials[name] = material;
        }
    } catch (const Json::exception& problem) {
        DeveloperErrors::Report("The materials in \"" + file + "\" cannot be read: " + problem.what());
    }
}

}  // namespace

MaterialRef Material::Find(std::string_view name) {
    if (!s_materialsLoaded) {
        s_materialsLoaded = true;
        for (const std::string& file : Resources::Names("materials")) LoadFile(file);
    }
    const auto found = s_materials.find(name);
    return found != s_materials.end() ? found->second : nullptr;
}

const MaterialRef& Material::Default() {
    static const MaterialRef material = std::make_shared<Material>("Default");
    return material;
}

float Material::GetFloat(std::string_view name) const {
    const auto found = m_floats.find(name);
    return found != m_floats.end() ? found->second : 0;
}

void Material::SetFloat(std::string_view name, float value) {
    m_floats.insert_or_assign(std::string(name), value);
    if (name == "_Hue") m_effect.hue = value;
    if (name == "_Saturation") m_effect.saturation = value;
    if (name == "_Value") m_effect.value = value;
    if (name == "_Additive") m_effect.additive = value;
}

}  // namespace Quorlan::Engine
