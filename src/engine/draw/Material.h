#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Quorlan::Engine {

class Material;
/// Shared by all who draw with it: a change shows on each of them. Two references are equal when they are
/// the same material, so they serve as keys.
using MaterialRef = std::shared_ptr<Material>;

/// How something is coloured when drawn: named numbers, and a place in the draw order. Numbers with a
/// meaning for drawing: `_Hue` (degrees), `_Saturation`, `_Value` (10 is white, -1 black) and `_Additive`
/// (1 adds light instead of covering). Materials of any values share a draw call.
class Material {
  public:
    static constexpr int k_defaultQueue = 3000;

    /// The one shared material of this name from the "materials" folder; none when there is none.
    static MaterialRef Find(std::string_view name);
    /// What renderers have that were given nothing else; it has no hue, saturation and value.
    static const MaterialRef& Default();

    explicit Material(std::string name) : m_name(std::move(name)) {}
    MaterialRef Copy() const { return std::make_shared<Material>(*this); }

    const std::string& Name() const { return m_name; }
    bool HasProperty(std::string_view name) const { return m_floats.contains(name); }
    /// 0 for a property that it doesn't have.
    float GetFloat(std::string_view name) const;
    void SetFloat(std::string_view name, float value);

    int RenderQueue() const { return m_renderQueue; }
    void SetRenderQueue(int queue) { m_renderQueue = queue; }

    struct Effect {
        float hue = 0;
        float saturation = 1;
        float value = 1;
        float additive = 0;
        bool operator==(const Effect&) const = default;
    };
    const Effect& DrawnEffect() const { return m_effect; }

  private:
    std::string m_name;
    std::map<std::string, float, std::less<>> m_floats;
    Effect m_effect;
    int m_renderQueue = k_defaultQueue;
};

}  // namespace Quorlan::Engine
