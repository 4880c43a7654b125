#include "ui/books/BookTypes.h"

#include "ui/books/Component_FirstDragonAnimation.h"
#include "ui/books/DragonBookButton.h"
#include "ui/books/HUD_Button_Discovery.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/books/Modal_SetDragonName.h"
#include "ui/books/ScrollItem_DragonBookDragon.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterBookTypes() {
    ComponentType::Register<Component_FirstDragonAnimation>("Component_FirstDragonAnimation");
    ComponentType::Register<DragonBookButton>("DragonBookButton");
    ComponentType::Register<HUD_Button_Discovery>("HUD_Button_Discovery");
    ComponentType::Register<Menu_DragonBook>("Menu_DragonBook");
    ComponentType::Register<Modal_SetDragonName>("Modal_SetDragonName");
    ComponentType::Register<Modal_SetFirstDragonName>("Modal_SetFirstDragonName");
    ComponentType::Register<ScrollItem_DragonBookDragon>("ScrollItem_DragonBookDragon");
    ComponentType::Register<Menu_ItemsDiscovered>("Menu_ItemsDiscovered");
    ComponentType::Register<ScrollItem_ItemDiscovered>("ScrollItem_ItemDiscovered");
}

}  // namespace Quorlan::Velmora
