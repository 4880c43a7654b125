#include "ui/books/DragonBookButton.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void DragonBookButton::DragonBookButton_Pressed() {
    QLAnalyticsHelper::SendUIEvent("InGame", "DragonBook");
    FireBaseManager::onEventByEventID("First_HomeScene_DragonBookBtn");
    auto* book = InterfaceParts::Find<Menu_DragonBook>();
    if (book && !book->Object().IsActive()) book->Show();
}

}  // namespace Quorlan::Velmora
