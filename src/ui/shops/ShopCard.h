#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PressScale.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// The parts of a card that offers something; see ShopRow.
class ShopCard : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ShopCard>& type) {
        type.Required("button", &ShopCard::button);
        type.Required("scaler", &ShopCard::scaler);
        type.Required("name", &ShopCard::name);
        type.Required("level", &ShopCard::level);
        type.Required("description", &ShopCard::description);
        type.Required("icon", &ShopCard::icon);
        type.Required("rays", &ShopCard::rays);
        type.Required("open", &ShopCard::open);
        type.Required("cost", &ShopCard::cost);
        type.Required("currency", &ShopCard::currency);
        type.Required("locked", &ShopCard::locked);
        type.Required("stars", &ShopCard::stars);
        type.Required("tapToUnlock", &ShopCard::tapToUnlock);
    }

    Engine::Handle<Engine::Button> button;
    Engine::Handle<Engine::PressScale> scaler;
    Engine::Handle<Engine::Label> name;
    Engine::Handle<Engine::Label> level;
    Engine::Handle<Engine::Label> description;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> icon;
    /// Behind what is rare.
    Engine::Handle<Engine::SceneObject> rays;

    /// The price, in its currency.
    Engine::Handle<Engine::SceneObject> open;
    Engine::Handle<Engine::Label> cost;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> currency;

    /// In its place: the stars that it takes.
    Engine::Handle<Engine::SceneObject> locked;
    Engine::Handle<Engine::Label> stars;
    Engine::Handle<Engine::SceneObject> tapToUnlock;
};

}  // namespace Quorlan::Velmora
