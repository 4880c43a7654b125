#pragma once

#include <cstdint>
#include <string>

#include "economy/Purchase.h"
#include "engine/scene/ComponentType.h"
#include "fx/AudioManager.h"
#include "ui/shops/ShopCard.h"

namespace Quorlan::Velmora {

class StarLock;

/// A card in a shop: a thing, its price, and for some a lock that stars open. A tap buys; what costs gems is
/// asked about first. Each shop says what its rows sell and how.
class ShopRow : public Engine::Component {
  public:
    /// Price, lock and button as they are now.
    virtual void UpdateInfo();
    virtual void Event_Pressed();

    std::int32_t ShownCost() const { return CurrentCost; }

    /// Tells what has come, where it lies.
    virtual void ShowBought(const DrawnObject& bought) const;

  protected:
    template <class T>
    static void DescribeRow(Engine::TypeDescriber<T>& type) {
        type.Required("m_card", &ShopRow::m_card);
        type.Method("Event_Pressed", &T::Event_Pressed);
    }

    /// What the row sells. Without a lock it is always open.
    void Sell(const MatchObjectDefinition& thing, CurrencyID currency, const StarLock* lock,
              float iconScale = 1);

    virtual std::int32_t GetCurrentCost() const = 0;
    /// For the price that is shown, above the shop's panel.
    virtual PurchaseResult Buy(Engine::Vec2 nearPoint, DrawnObject*& bought) = 0;
    /// The shop's name in the statistics.
    virtual const char* StoreType() const = 0;
    /// Nothing could be given, and nothing was charged.
    virtual void NothingGiven() {}
    virtual AudioManager::Clip AudioManager::*UnlockFanfare() const {
        return &AudioManager::SFX_LevelComplete_1;
    }

    const MatchObjectDefinition* Thing() const { return m_thing; }
    ShopCard& Card() const { return *m_card; }

  private:
    void ShowTexts();
    void ShowIcon(bool isSilhouette);
    void ShowLock(bool isUnlocked);
    void ShowPrice();
    bool CanBePressed() const;
    /// However long the player saves, it will never hold the price.
    bool IsPurseTooSmall() const;
    void Unlock();
    void TryConfirmPurchase();
    void CompletePurchase();
    void LeadTo(DrawnObject& bought, int panelHeight) const;
    void OfferGems();
    void SendFunnelEvent(const char* eventType) const;

    Engine::Handle<ShopCard> m_card;
    const MatchObjectDefinition* m_thing = nullptr;
    const StarLock* m_lock = nullptr;
    CurrencyID m_currency = CurrencyID::NONE;
    /// As the player reads it, and pays it.
    std::int32_t CurrentCost = 0;
    bool m_iconIsSilhouette = false;
    /// Game seconds: the second tap of a double tap on the lock is no purchase.
    double m_unlockedAt = -1;
};

}  // namespace Quorlan::Velmora
