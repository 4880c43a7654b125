#include "ui/shops/ShopRow.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "economy/ShopSaveManager.h"
#include "economy/StarLock.h"
#include "engine/core/Time.h"
#include "engine/widgets/SpriteWidget.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "foundation/VLConsts.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/dialogs/Component_NGUI_ModalCurrencyInfo.h"
#include "ui/onboard/FloatingText.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/shops/ShopList.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr double k_doubleTapSeconds = 0.4;

bool IsRare(const MatchObjectDefinition& thing) {
    return thing.Rarity && thing.Rarity->Rareness > RarityID::Uncommon;
}

}  // namespace

void ShopRow::Sell(const MatchObjectDefinition& thing, CurrencyID currency, const StarLock* lock,
                   float iconScale) {
    m_thing = &thing;
    m_currency = currency;
    m_lock = lock;
    auto* slot = m_card->icon->Object().GetComponent<Engine::Widget>();
    slot->SetSize(slot->Size() * iconScale);
    ShowTexts();
    ShowIcon(lock && !lock->Unlocked());
    m_card->currency->ShowObject(Currencies::IconPrefab(currency), {.moves = false});
    UpdateInfo();
}

void ShopRow::ShowTexts() {
    if (m_thing->Rarity) {
        m_thing->Rarity->FormatRarityLabel(*m_card->name, m_thing->Name());
    } else {
        m_card->name->SetText(m_thing->Name());
    }
    const std::string level = m_thing->GetVisibleLevelText();
    m_card->level->SetText(level);
    m_card->level->Object().SetActive(!level.empty());
    m_card->description->SetText(m_thing->DescriptionShort_Base());
}

void ShopRow::ShowIcon(bool isSilhouette) {
    m_iconIsSilhouette = isSilhouette;
    m_card->icon->ShowAsSilhouette(isSilhouette);
    m_card->icon->ShowObject(m_thing->Prefab(), {.alignToBottom = true, .moves = false});
}

void ShopRow::UpdateInfo() {
    const bool isUnlocked = !m_lock || m_lock->Unlocked();
    ShowLock(isUnlocked);
    m_card->rays->SetActive(isUnlocked && IsRare(*m_thing));
    ShowPrice();
}

void ShopRow::ShowLock(bool isUnlocked) {
    m_card->open->SetActive(isUnlocked);
    m_card->locked->SetActive(!isUnlocked);
    m_card->scaler->SetEnabled(!m_lock || !m_lock->Locked());
    const bool isReadyToUnlock = m_lock && m_lock->ReadyToUnlock();
    m_card->tapToUnlock->SetActive(isReadyToUnlock);
    // Both need the same room.
    m_card->description->Object().SetActive(!isReadyToUnlock && !m_card->description->Text().empty());
    if (m_lock) {
        m_card->stars->SetText(std::to_string(LevelDataManager::TotalStarsEarned()) + "/" +
                               std::to_string(m_lock->StarsToUnlock));
    }
    if (m_iconIsSilhouette == isUnlocked) ShowIcon(!isUnlocked);
}

void ShopRow::ShowPrice() {
    CurrentCost = GetCurrentCost();
    m_card->cost->SetText(CurrentCost > 0 ? TextFormat::Grouped(CurrentCost) : Script::FreeExclamation());
    const bool canBePressed = CanBePressed();
    m_card->button->SetEnabled(canBePressed || IsPurseTooSmall());
    m_card->open->GetComponent<Engine::SpriteWidget>()->SetSpriteName(canBePressed ? "SimpleButtonGreen"
                                                                                   : "SimpleButtonGrey");
    m_card->cost->SetColor(canBePressed ? Currencies::Color_CurrencyText
                                        : Currencies::Color_CurrencyTextUnaffordable);
}

/// Who lacks gems is led to the gem store.
bool ShopRow::CanBePressed() const {
    const bool costsGems = m_currency == CurrencyID::Premium;
    if (costsGems && Game::ChildModeOn) return false;
    if (m_lock && !m_lock->Unlocked()) return m_lock->ReadyToUnlock();
    return costsGems || Currencies::CanAfford(m_currency, CurrentCost);
}

bool ShopRow::IsPurseTooSmall() const {
    const std::int32_t* cap = Currencies::CurrencyCaps.Find(m_currency);
    return m_currency != CurrencyID::Premium && (!m_lock || m_lock->Unlocked()) && cap &&
           CurrentCost > *cap && !Currencies::CanAfford(m_currency, CurrentCost);
}

void ShopRow::Event_Pressed() {
    if (m_lock && !m_lock->Unlocked()) {
        if (m_lock->ReadyToUnlock()) Unlock();
        return;
    }
    if (m_unlockedAt >= 0 && Engine::Time::Now() < m_unlockedAt + k_doubleTapSeconds) return;
    if (IsPurseTooSmall()) {
        Component_NGUI_ModalCurrencyInfo::ShowFor(m_currency);
        return;
    }
    SendFunnelEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__ITEM_CLICKED);
    const bool costsGems = m_currency == CurrencyID::Premium;
    if (costsGems && !Currencies::CanAfford(m_currency, CurrentCost)) {
        OfferGems();
    } else if (costsGems && CurrentCost > 0) {
        TryConfirmPurchase();
    } else {
        CompletePurchase();
    }
}

void ShopRow::Unlock() {
    Sounds::Play(&AudioManager::SFX_Unlock);
    Sounds::Play(UnlockFanfare());
    ShopSaveManager::NewUnlockActivated(m_lock->SaveID);
    m_unlockedAt = Engine::Time::Now();
    UpdateInfo();
    Globals::CreateParticlesOverUI(PrefabDB::kPrefabName_Particles_ChestUnlock, *m_card->name,
                                   m_card->button->Object());
}

void ShopRow::TryConfirmPurchase() {
    GuiManager::ShowModal_PurchaseConfirmation(
        Script::Dialog_ConfirmPurchase_Header(),
        TextFormat::Replaced(Script::Dialog_ConfirmPurchase_Body(), "{NAME}", m_thing->Name()), m_currency,
        CurrentCost, true,
        [row = Engine::Handle<ShopRow>(this)] {
            if (row) row->CompletePurchase();
        },
        nullptr, m_thing->PrefabName, true);
}

void ShopRow::CompletePurchase() {
    const auto* list = Object().GetComponentAbove<ShopList>();
    const int panelHeight = list ? list->PanelHeightInPixels() : 0;
    const Engine::Vec3 abovePanel =
        GuiManager::GetScreenCenterInScreenSpace() + Engine::Vec3{0, static_cast<float>(panelHeight / 2), 0};
    DrawnObject* bought = nullptr;
    switch (Buy(CameraManager::Instance()->ScreenToWorld(abovePanel.XY()).XY(), bought)) {
        case PurchaseResult::Bought:
            Sounds::Play(&AudioManager::SFX_BuyFromShop);
            LeadTo(*bought, panelHeight);
            SendFunnelEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__SUCCESS);
            break;
        case PurchaseResult::NotAffordable:
            if (m_currency == CurrencyID::Premium) OfferGems();
            break;
        case PurchaseResult::NothingGiven:
            if (!bought) NothingGiven();
            break;
    }
    UpdateInfo();
}

void ShopRow::LeadTo(DrawnObject& bought, int panelHeight) const {
    Component_NGUI_UberShop::SayWhereSeen(
        bought, [row = Engine::Handle<const ShopRow>(this)](const DrawnObject& thing) {
            if (row) row->ShowBought(thing);
        });
    CameraManager& camera = *CameraManager::Instance();
    // A fixed view may be on its way back to where it belongs.
    if (camera.isLocked) return;
    camera.SetFollowTarget(&bought, true);
    camera.SetCameraCenterOffset(0, 0, panelHeight, 0);
}

void ShopRow::ShowBought(const DrawnObject& bought) const {
    const auto tell = [&bought](const MatchObjectDefinition& thing, TextAppearLocationID placement) {
        FloatingText::CreateInfoText("+" + thing.Name() + "!", InfoTextColorID::Green, bought, placement);
    };
    tell(*bought.Definition, TextAppearLocationID::Right);
    // In a full camp it comes in a bubble.
    if (bought.Definition != m_thing) tell(*m_thing, TextAppearLocationID::Above);
}

void ShopRow::OfferGems() {
    Currencies::ShowNotEnoughPremiumCurrency(true);
    SendFunnelEvent(VLConsts::STORE_FUNNEL_EVENT_TYPE__FAIL);
}

void ShopRow::SendFunnelEvent(const char* eventType) const {
    QLAnalyticsHelper::SendStoreFunnelEvent(StoreType(), eventType, m_thing, -1,
                                            QLAnalyticsHelper::GetCurrentShopScreenId());
}

}  // namespace Quorlan::Velmora
