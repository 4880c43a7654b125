#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Widget.h"
#include "foundation/CurrencyID.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Shows what the player holds of a currency. The number runs after the purse, and each step of it is heard
/// and seen; what is collected flies to the icon.
class Component_CurrencyBar : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_CurrencyBar>& type);

    std::int32_t MaxValue() const;
    std::int32_t CurrencyAmount() const;
    CurrencyID Currency() const { return m_currencyType; }
    Engine::SceneObject& Icon() const { return m_iconSprite->Object(); }

    void OnStart() override;
    void OnUpdate() override;

  private:
    /// True when the number changed in this frame.
    bool Update_NumberLabel();
    void Update_Fill(bool forceUpdate);
    void CelebrateStep();
    /// In the camp, where it can be spent: as it fills up, and when the player comes with a full one.
    void TellWhenFull();
    /// 0, with a report, when the label shows no number.
    std::int32_t TryGetIntValueOfLabel() const;

    Engine::Handle<Engine::Label> m_valueLabel;
    Engine::Handle<Engine::Widget> m_iconSprite;
    Engine::Handle<Engine::Slider> m_progressBar;
    /// May be missing.
    Engine::Handle<Component_NGUI_UITransition> m_spendBanner;
    CurrencyID m_currencyType = CurrencyID::NONE;
    std::int32_t m_previousMax = 0;
    bool m_wasFull = false;
};

}  // namespace Quorlan::Velmora
