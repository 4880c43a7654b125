#pragma once

#include "economy/EconomyNews.h"
#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Tells on a button how many things the player could buy now.
class Component_NGUI_ShopButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ShopButton>& type) { DescribePip(type); }

    /// 0 hides it.
    void SetPipStatus(std::int32_t count);

  protected:
    template <class T>
    static void DescribePip(Engine::TypeDescriber<T>& type) {
        type.Required("Button_Pip", &Component_NGUI_ShopButton::Button_Pip);
        type.Required("Button_PipCount", &Component_NGUI_ShopButton::Button_PipCount);
    }

  private:
    Engine::Handle<Engine::SceneObject> Button_Pip;
    Engine::Handle<Engine::Label> Button_PipCount;
};

/// The button beside the board that opens the shop. It counts what all its pages have.
class UberShopButton : public Component_NGUI_ShopButton {
  public:
    static void Describe(Engine::TypeDescriber<UberShopButton>& type) { DescribePip(type); }

    void OnUpdate() override;

  private:
    EconomyNews::Reader m_news;
};

}  // namespace Quorlan::Velmora
