#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/SortKey.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {

class DrawList;

/// What a widget lets through of all that hangs below it: nothing outside the panels above it, and as much as
/// they have faded in.
struct Veil {
    std::optional<Rect> clip;
    float alpha = 1;
};

/// Base of all components that draw. Cameras ask the live ones whose layer they see; what lies outside their
/// view isn't asked to submit.
class Renderer : public Component {
  public:
    /// Where it draws in the world. Known without a window, and for inactive objects too.
    virtual Bounds WorldBounds() const = 0;
    virtual void Submit(DrawList& list) = 0;
    /// By default the sorting layer and order below, the material's queue and the object's z.
    virtual SortKey Key() const;

    void SetSortingLayerName(const std::string& name) { m_sortingLayer = SortingLayers::Find(name); }
    int SortingLayer() const { return m_sortingLayer; }
    void SetSortingLayer(int layer) { m_sortingLayer = layer; }
    int SortingOrder() const { return m_sortingOrder; }
    void SetSortingOrder(int order) { m_sortingOrder = order; }

    /// The material as others may use it too; none when it was taken away, which draws plainly.
    const MaterialRef& SharedMaterial() const { return m_material; }
    void SetSharedMaterial(MaterialRef material);
    /// The renderer's own: the first call copies the shared one.
    Material& OwnMaterial();
    const Material& DrawnMaterial() const { return m_material ? *m_material : *Material::Default(); }

    /// Whether things that hang below it show through a veil, and which.
    virtual bool IsVeiling() const { return false; }
    virtual Veil VeilBelow() const { return {}; }
    /// The veil that lies over this.
    virtual Veil VeilOver() const { return m_veiledBy ? m_veiledBy->VeilBelow() : Veil{}; }

    /// All live ones. An override of these hooks must call them.
    static const std::vector<Renderer*>& Live();
    void OnEnable() override;
    void OnDisable() override;
    void OnMoveInTree() override;

  protected:
    /// The box around a flat area of the object's own space.
    Bounds BoundsOf(const Rect& localArea) const;

    /// The fields every renderer has in a template.
    template <class T>
    static void DescribeRenderer(TypeDescriber<T>& type) {
        type.Property("sortingLayer", &T::SetSortingLayerName);
        type.Field("sortingOrder", &T::m_sortingOrder);
        type.Property("material", &T::SetMaterialName);
    }

  private:
    template <class T>
    friend class TypeDescriber;
    void SetMaterialName(const std::string& name);

  protected:
    int m_sortingOrder = 0;

  private:
    int m_sortingLayer = SortingLayers::k_default;
    MaterialRef m_material = Material::Default();
    bool m_ownsMaterial = false;
    std::size_t m_liveIndex = 0;
    Handle<Renderer> m_veiledBy;
};

}  // namespace Quorlan::Engine
