#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "foundation/UberBounds.h"

namespace Quorlan::Velmora {

/// The background moves with the camera, the foreground against it.
enum class ParallaxTypeID : std::int32_t { Background, Foreground };
inline const char* const (&EnumNames(ParallaxTypeID))[2] {
    static const char* const names[] = {"Background", "Foreground"};
    return names;
}

/// A layer of scenery that gives depth: it follows the camera by a part of its way. Its children can wrap
/// around the camera, so that a short strip of clouds never ends.
class ParallaxLayer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ParallaxLayer>& type);

    /// The origin without a camera.
    static Engine::Vec3 MainCameraPosition();

    /// The box may jump to the other side without leaving the region in which the layer wraps.
    bool OkayToWrap_FromLeft() const { return MayWrapX(m_bounds.Right); }
    bool OkayToWrap_FromRight() const { return MayWrapX(m_bounds.Left); }
    bool OkayToWrap_FromBottom() const { return MayWrapY(m_bounds.Top); }
    bool OkayToWrap_FromTop() const { return MayWrapY(m_bounds.Bottom); }

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    /// Added to the extent of the children, half of it on each side.
    static constexpr float k_wrapBuffer = 12;

    bool MayWrapX(float edge) const;
    bool MayWrapY(float edge) const;
    void MeasureChildren();
    void FollowCamera(Engine::Vec3 camera);
    void Wrap(Engine::SceneObject& child) const;

    /// Where the camera is when the layer is in its starting place.
    Engine::Handle<Engine::SceneObject> m_cameraOriginPoint;
    ParallaxTypeID m_parallaxType = ParallaxTypeID::Background;
    float m_movementFactor = 0;
    bool m_lockX = false;
    bool m_lockY = false;
    bool m_wrapX = false;
    bool m_limitWrappingToRegionX = false;
    float m_wrapLimitLeft = 0;
    float m_wrapLimitRight = 0;
    bool m_wrapY = false;
    bool m_limitWrappingToRegionY = false;
    float m_wrapLimitBottom = 0;
    float m_wrapLimitTop = 0;
    UberBounds m_bounds;
    Engine::Vec3 m_startingLocalPosition;
};

}  // namespace Quorlan::Velmora
