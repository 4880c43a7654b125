#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {

class DrawList;

/// Looks along +z at a flat piece of the world, centred on its object.
class Camera : public Component {
  public:
    static void Describe(TypeDescriber<Camera>& type);

    /// The live camera that draws first; none without cameras.
    static Camera* Main();
    /// The live camera that shows this layer, the last drawn if there are several.
    static Camera* ForLayer(int layer);
    /// All live ones, in drawing order.
    static const std::vector<Camera*>& Live();

    /// Half the height of what it sees, in world units. A window narrower than its narrowest sees as much
    /// from side to side, and so is higher.
    float Size() const { return m_size; }
    void SetSize(float size) { m_size = size; }
    float HalfHeight() const;
    /// Width of the view over its height.
    float Aspect() const;
    /// The part of the screen it fills, in pixels from the bottom left.
    Rect PixelRect() const;
    /// Cameras of a lower depth draw first.
    int Depth() const { return m_depth; }
    void SetDepth(int depth) { m_depth = depth; }
    /// One bit for each scene object layer that it shows.
    unsigned CullingMask() const { return m_cullingMask; }
    void SetCullingMask(unsigned mask) { m_cullingMask = mask; }
    bool Sees(int layer) const { return layer >= 0 && layer < 32 && (m_cullingMask >> layer & 1u) != 0; }
    /// Filled in before it draws, unless transparent.
    Color Background() const { return m_background; }
    void SetBackground(Color color) { m_background = color; }

    /// What it sees of the world.
    Rect WorldRect() const;
    /// Pixels from the bottom left; z is the distance from the camera.
    Vec3 WorldToScreen(Vec3 point) const;
    /// The point of the world shown there, `screen.z` units away from the camera.
    Vec3 ScreenToWorld(Vec3 screen) const;

    /// Everything it sees of the scene, sorted and ready to draw.
    void Collect(DrawList& list) const;

    void OnEnable() override;
    void OnDisable() override;

  private:
    void SetLayers(const std::vector<int>& layers);

    float m_size = 5;
    /// Width over height; 0 if all windows see the same height.
    float m_narrowest = 0;
    int m_depth = 0;
    unsigned m_cullingMask = ~0u;
    Color m_background{0, 0, 0, 0};
    /// The part of the screen, from (0, 0) to (1, 1).
    Rect m_viewport{0, 0, 1, 1};
};

}  // namespace Quorlan::Engine
