#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/http/ApiRecords.h"
#include "framework/http/HttpAdapter.h"
#include "framework/services/AbstractService.h"
#include "framework/services/IUserService.h"

namespace Quorlan::Velmora {

struct RedeemedCodeData {
    std::string Code;
    int Amount = 0;
    /// Says which ICRMServiceRedeemCodeImpl grants it.
    std::string Product;
    std::string AppID;
    std::string Platform;
};

struct RedeemGiftData {
    std::string ID;
    int Amount = 0;
    std::string Product;
    /// "WAITING" for a gift that is still to be granted.
    std::string Status;
};

/// Grants one kind of product for a code. True when something was granted.
class ICRMServiceRedeemCodeImpl {
  public:
    virtual ~ICRMServiceRedeemCodeImpl() = default;
    virtual std::string GetProductType() const = 0;
    virtual bool CompleteRedeem(const RedeemedCodeData& code) = 0;
};

/// Grants gifts. True when something was granted.
class ICRMServiceRedeemGiftImpl {
  public:
    virtual ~ICRMServiceRedeemGiftImpl() = default;
    virtual bool CompleteRedeem(const std::vector<RedeemGiftData>& gifts) = 0;
};

/// By product; kept in the service's context.
using RedeemCodeImplementations = std::map<std::string, std::shared_ptr<ICRMServiceRedeemCodeImpl>>;

struct RedeemCodeAPIResponse : Framework::QLBaseAPIResponse {
    bool Validate() const override;
    void FromJson(const nlohmann::json& json) override;
    std::string CreateValidationString(const std::string& sharedSecret) const override;

    RedeemedCodeData RedeemedCode;
};

struct RedeemGiftAPIResponse : Framework::QLBaseAPIResponse {
    bool Validate() const override { return QLBaseAPIResponse::Validate() && hasGifts; }
    void FromJson(const nlohmann::json& json) override;
    std::string CreateValidationString(const std::string& sharedSecret) const override;

    std::vector<RedeemGiftData> Gifts;
    /// An answer without a list is no answer; an empty list is one.
    bool hasGifts = false;
};

/// Promotion codes and gifts. The server is trusted only through the signature of its answers.
class ICRMService : public Framework::IService {
  public:
    using Callback = std::function<void()>;

    /// Exactly one of the callbacks is called. Throws a QLException without an error callback.
    virtual void RedeemPromoCode(const std::string& code, Callback onSuccess, Callback onError) = 0;
    /// Collects what waits for the player.
    virtual void RedeemGift(Callback onSuccess, Callback onError) = 0;
};

class CRMService : public Framework::AbstractService, public ICRMService {
  public:
    /// Without an adapter it speaks to the real server.
    explicit CRMService(std::unique_ptr<Framework::IHttpAdapter> http = nullptr);

    void RedeemPromoCode(const std::string& code, Callback onSuccess, Callback onError) override;
    void RedeemGift(Callback onSuccess, Callback onError) override;

    void Awake() override;
    void Start() override {}
    void Destroy() override {}

  private:
    /// `grant` gets the answer only if its signature is right, and says whether something was granted.
    template <class Response>
    void Send(const char* path, const std::string& code, std::function<bool(const Response&)> grant,
              Callback onSuccess, Callback onError);

    std::unique_ptr<Framework::IHttpAdapter> m_http;
    Framework::IUserService* m_userService = nullptr;
};

namespace CRMServiceConsts {

inline constexpr const char* SDK_VERSION = "0.3.2";
inline constexpr const char* CONTEXT_NAME = "ctx/crmservice";
inline constexpr const char* KEY__SDK_VERSION = "SDKVersion";
/// RedeemCodeImplementations.
inline constexpr const char* KEY__REDEEM_CODE_IMPL = "redeemcodeimpl";
/// A std::shared_ptr<ICRMServiceRedeemGiftImpl>.
inline constexpr const char* KEY__REDEEM_GIFT_IMPL = "redeemgiftimpl";
inline constexpr const char* COMMON_CONTEXT_NAME = "ctx/common";
inline constexpr const char* KEY__SHARED_SECRET = "shared_s";

}  // namespace CRMServiceConsts

}  // namespace Quorlan::Velmora
