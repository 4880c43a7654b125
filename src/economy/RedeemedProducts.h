#pragma once

#include "backend/CRMService.h"
#include "foundation/CurrencyID.h"

namespace Quorlan::Velmora {

/// Gives the player what a promotion code is worth in one currency. What his storage refuses comes as things
/// for the camp, and all of it is saved at once: the code is spent.
class CRMServiceCurrencyRedeemCodeImpl : public ICRMServiceRedeemCodeImpl {
  public:
    std::string GetProductType() const override { return m_product; }
    bool CompleteRedeem(const RedeemedCodeData& code) override;

  protected:
    CRMServiceCurrencyRedeemCodeImpl(const char* product, CurrencyID currency)
        : m_product(product), m_currency(currency) {}

  private:
    const char* m_product;
    CurrencyID m_currency;
};

struct CRMServiceCurrencyGemRedeemCodeImpl : CRMServiceCurrencyRedeemCodeImpl {
    CRMServiceCurrencyGemRedeemCodeImpl();
};
struct CRMServiceCurrencyEmblemRedeemCodeImpl : CRMServiceCurrencyRedeemCodeImpl {
    CRMServiceCurrencyEmblemRedeemCodeImpl();
};
struct CRMServiceCurrencyStoneRedeemCodeImpl : CRMServiceCurrencyRedeemCodeImpl {
    CRMServiceCurrencyStoneRedeemCodeImpl();
};

/// Gives the player the gifts that wait for him, each with a message.
struct CRMServiceRedeemGiftImpl : ICRMServiceRedeemGiftImpl {
    bool CompleteRedeem(const std::vector<RedeemGiftData>& gifts) override;
};

}  // namespace Quorlan::Velmora
