#include "ui/books/BookTypes.h"

#include "ui/books/HUD_Button_Discovery.h"
#include "ui/books/Menu_ItemsDiscovered.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterBookTypes() {
    ComponentType::Register<HUD_Button_Discovery>("HUD_Button_Discovery");
    ComponentType::Register<Menu_ItemsDiscovered>("Menu_ItemsDiscovered");
    ComponentType::Register<ScrollItem_ItemDiscovered>("ScrollItem_ItemDiscovered");
}

}  // namespace Quorlan::Velmora
