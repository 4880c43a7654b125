#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;
struct BundleData;

/// Offers a bundle while its countdown runs.
class Modal_TimedBundle : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_TimedBundle>& type);

    void Show(const BundleData& bundle);
    void Hide() { transitioner->Hide(); }
    void OnPurchase();

    void OnUpdate() override;

  private:
    void ShowItems(const BundleData& bundle);
    const PremiumCurrencyPackDefinition* GetCurrencyDefinition() const;
    void BuyForGems();
    void SendEvent(const char* step) const;

    /// One of each for every different thing.
    std::vector<Engine::Handle<Component_NGUI_DrawnObjectIcon>> drawnObjectIcons;
    std::vector<Engine::Handle<Engine::Label>> names;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnCurrencyIcon;
    Engine::Handle<Engine::Label> timer;
    Engine::Handle<Engine::Label> buttonLabel;
    Engine::Handle<Component_NGUI_UITransition> transitioner;

    std::string bundleId;
    bool m_costsGems = false;
    std::int32_t m_price = 0;
};

}  // namespace Quorlan::Velmora
