#include "ui/shops/Component_NGUI_TimedShopMenu.h"

#include <array>

#include "analytics/FireBaseManager.h"
#include "foundation/PrefabDB.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using DailyShopRow = Component_NGUI_TimedShopMenu_Scroll_Item;

namespace {

/// By slot; nobody counts the mystery's.
constexpr std::array<const char*, TimedShop::k_mysterySlot> k_firstPresses{
    "First_Shop_Daily_FirstBtn", "First_Shop_Daily_SecondBtn", "First_Shop_Daily_ThitdBtn"};

}  // namespace

void DailyShopRow::Describe(Engine::TypeDescriber<DailyShopRow>& type) {
    DescribeRow(type);
    type.Required("m_quantityLeft", &DailyShopRow::m_quantityLeft);
    type.Required("m_container_soldOut", &DailyShopRow::m_container_soldOut);
    type.Required("m_container_lockedState", &DailyShopRow::m_container_lockedState);
    type.Required("m_face", &DailyShopRow::m_face);
}

void DailyShopRow::SetInfo(std::size_t slot, bool isFaceDown) {
    m_slot = slot;
    const TimedShop::Offer offer = TimedShop::GetOffer(slot);
    Sell(*offer.ObjectDef, offer.Item->CurrencyType, nullptr);
    SetMysteryItemLocked(isFaceDown);
}

void DailyShopRow::SetMysteryItemLocked(bool isFaceDown) {
    m_isMysteryLocked = isFaceDown;
    m_container_lockedState->SetActive(isFaceDown);
    m_face->SetActive(!isFaceDown);
}

void DailyShopRow::UpdateInfo() {
    ShopRow::UpdateInfo();
    const TimedShop::Offer offer = TimedShop::GetOffer(m_slot);
    m_quantityLeft->SetText(TextFormat::Fill(ScriptLocalization::Script::Smart_Timed_Shop_Quantity_Left(),
                                             {std::to_string(offer.Left)}));
    Card().open->SetActive(!offer.SoldOut());
    m_container_soldOut->SetActive(offer.SoldOut());
}

void DailyShopRow::Event_Pressed() {
    if (TimedShop::GetOffer(m_slot).SoldOut()) return;
    if (m_slot < k_firstPresses.size()) FireBaseManager::onEventByEventID(k_firstPresses[m_slot]);
    if (m_isMysteryLocked) {
        SetMysteryItemLocked(false);
    } else {
        ShopRow::Event_Pressed();
    }
}

std::int32_t DailyShopRow::GetCurrentCost() const {
    return TimedShop::GetOffer(m_slot).GetCurrentCost();
}

PurchaseResult DailyShopRow::Buy(Engine::Vec2 nearPoint, DrawnObject*& bought) {
    return TimedShop::Buy(m_slot, ShownCost(), nearPoint, bought);
}

void Component_NGUI_TimedShopMenu_Mystery_Item::RefreshTicks() {
    for (std::size_t slot = 0; slot < TickGameObjects.size(); ++slot)
        TickGameObjects[slot]->SetActive(TimedShop::GetOffer(slot).SoldOut());
}

void Component_NGUI_TimedShopMenu::AddAllMenuItems() {
    for (std::size_t slot = 0; slot < TimedShop::k_mysterySlot; ++slot) AddSlot(slot);
    if (TimedShop::IsMysteryItemUnlocked()) {
        AddSlot(TimedShop::k_mysterySlot);
        return;
    }
    NGUI_MysteryItemUnlockPanel =
        Engine::Templates::CreateChild(PrefabDB::kPrefabName_NGUI_TimedShopMenu_Mystery_Item, Rows())
            ->GetComponent<Component_NGUI_TimedShopMenu_Mystery_Item>();
    NGUI_MysteryItemUnlockPanel->RefreshTicks();
}

void Component_NGUI_TimedShopMenu::AddSlot(std::size_t slot) {
    const TimedShop::Offer offer = TimedShop::GetOffer(slot);
    if (!offer.Item) return;
    const bool isFaceDown = slot == TimedShop::k_mysterySlot && offer.TimesPurchased == 0;
    AddRow<DailyShopRow>(PrefabDB::kPrefabName_NGUI_TimedShopMenu_Scroll_Item).SetInfo(slot, isFaceDown);
}

void Component_NGUI_TimedShopMenu::UpdateAllMenuItems() {
    ShopList::UpdateAllMenuItems();
    if (!NGUI_MysteryItemUnlockPanel) return;
    NGUI_MysteryItemUnlockPanel->RefreshTicks();
    if (!TimedShop::IsMysteryItemUnlocked()) return;
    NGUI_MysteryItemUnlockPanel->Object().Destroy();
    NGUI_MysteryItemUnlockPanel = nullptr;
    AddSlot(TimedShop::k_mysterySlot);
}

}  // namespace Quorlan::Velmora
