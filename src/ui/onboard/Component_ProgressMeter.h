#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "fx/Component_Detachable.h"

namespace Quorlan::Velmora {

class Component_SpeedUpButton;

/// A bar that stays above a board object or a cell. Its owner adds this component to itself and fills the bar
/// when asked, once a frame.
class Component_ProgressMeter : public Engine::Component, public IDetachable {
  public:
    /// The label is null unless it was asked for and found.
    using Delegate_UpdateProgress = std::function<void(Engine::Slider& bar, Engine::Label* label)>;

    /// The bar is drawn this much nearer than what it belongs to.
    static constexpr float k_meterZAddition = -1;
    /// World units in a point of what stands on the board.
    static constexpr Engine::Vec3 k_NGUItoWorldProgressMeterScale{1 / 240.0f, 1 / 240.0f, 1};

    std::vector<Delegate_UpdateProgress> OnUpdateProgressRequest;

    void Init(Engine::SceneObject& positionRelativeTo, const std::string& barPrefabName,
              float verticalDisplacement, Delegate_UpdateProgress progressDelegate,
              bool searchForLabelToUpdate);
    void Init(Engine::SceneObject& positionRelativeTo, Engine::SceneObject& progressBar,
              float verticalDisplacement, Delegate_UpdateProgress progressDelegate,
              bool searchForLabelToUpdate);
    /// Removes the bar and the meter.
    void DetachProgressBar();
    void Detach() override { DetachProgressBar(); }

    void TryInitSpeedUpButton(std::function<void()> clicked);
    void SpeedUpButtonClicked();
    /// A speed-up has been bought; there is no second.
    void ActivateSpeedUp();

    Engine::SceneObject* ProgressBar() const { return m_progressBar.Get(); }
    Engine::Slider* ProgressBarSlider() const { return m_progressBarSlider.Get(); }

    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }
    void OnUpdate() override;
    void OnLateUpdate() override;

  private:
    static inline std::vector<const Component_ProgressMeter*> s_live;

    /// A meter whose bar is gone removes itself.
    bool CheckBar();
    void RequestProgress();
    void Position();
    /// How far the bar must stand from that place so as not to be read as part of a sign's meter, nor lie
    /// behind the sign.
    Engine::Vec2 WayBesideSigns(Engine::Vec3 place) const;

    Engine::Handle<Engine::SceneObject> m_progressBar;
    Engine::Handle<Engine::Slider> m_progressBarSlider;
    Engine::Handle<Engine::SceneObject> m_positionRelativeTo;
    float m_verticalDisplacement = 0;
    /// As that of a fog.
    bool m_belongsToSign = false;
    Engine::Handle<Engine::Label> m_optionalLabelToUpdate;
    Engine::Vec3 m_lastPosition;
    std::function<void()> m_Event_SpeedUpButtonClicked;
    Engine::Handle<Component_SpeedUpButton> m_speedUpComponent;
};

/// On a bar with two more labels for its owner to fill.
class Component_ProgressMeterRider : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ProgressMeterRider>& type) {
        type.Required("OptionalLabel_1", &Component_ProgressMeterRider::OptionalLabel_1);
        type.Required("OptionalLabel_2", &Component_ProgressMeterRider::OptionalLabel_2);
    }

    Engine::Handle<Engine::Label> OptionalLabel_1;
    Engine::Handle<Engine::Label> OptionalLabel_2;
};

}  // namespace Quorlan::Velmora
