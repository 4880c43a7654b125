#pragma once

#include "engine/draw/Mesh.h"
#include "engine/draw/Renderer.h"
#include "engine/text/TextLayout.h"

namespace Quorlan::Engine {

/// Text that stands in the world at its object's place.
class TextMesh : public Renderer {
  public:
    static void Describe(TypeDescriber<TextMesh>& type);

    const std::string& Text() const { return m_text; }
    void SetText(const std::string& text);
    const TextStyle& Style() const { return m_style; }
    void SetStyle(const TextStyle& style);
    void SetColor(Color color);

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    const TextLayout& Layout() const;

    std::string m_text;
    TextStyle m_style;
    /// The point of the text that stands on the object: (0, 0) bottom left, (1, 1) top right.
    Vec2 m_pivot{0.5f, 0.5f};

    mutable TextLayout m_layout;
    mutable bool m_isStale = true;
    Mesh m_mesh;
    mutable bool m_meshIsStale = true;
    std::uint32_t m_place = 0;
};

}  // namespace Quorlan::Engine
