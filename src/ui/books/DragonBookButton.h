#pragma once

#include "ui/shops/Component_NGUI_ShopButton.h"

namespace Quorlan::Velmora {

/// Opens the dragon book, and counts the kinds of dragon that could merge.
class DragonBookButton : public Component_NGUI_ShopButton {
  public:
    static void Describe(Engine::TypeDescriber<DragonBookButton>& type) {
        DescribePip(type);
        type.Method("DragonBookButton_Pressed", &DragonBookButton::DragonBookButton_Pressed);
    }

    void DragonBookButton_Pressed();
};

}  // namespace Quorlan::Velmora
