#include "ui/shops/Component_NGUI_ShopButton.h"

#include "ui/shops/Component_NGUI_UberShop.h"

namespace Quorlan::Velmora {

void Component_NGUI_ShopButton::SetPipStatus(std::int32_t count) {
    Button_Pip->SetActive(count != 0);
    Button_PipCount->SetText(std::to_string(count));
}

void UberShopButton::OnUpdate() {
    if (m_news.HasNews()) SetPipStatus(Component_NGUI_UberShop::GetPipCountOfAll());
}

}  // namespace Quorlan::Velmora
