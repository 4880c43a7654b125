#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "foundation/CurrencyID.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// How much of a currency the player has, and how much fits.
class Component_NGUI_ModalCurrencyInfo : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalCurrencyInfo>& type);

    void Show();
    static void ShowFor(CurrencyID currency);

  private:
    CurrencyID m_currencyType = CurrencyID::NONE;
    Engine::Handle<Engine::Label> Label_CurrentAmount;
    Engine::Handle<Engine::Slider> Slider_CurrencyBar;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
