/*
 * Redeems promotion codes and waiting gifts: it posts a JSON request, checks the signature of the
 * answer and lets an implementation from the context do the granting. Both public methods turn
 * down unusable calls and then share Send, which differs for them only in path, code, response
 * type and grant function. ReadSigned stands between network and grant, so an answer it refuses
 * ends in the error callback. The secret and the implementations are looked up when an answer
 * arrives, so they must still be in the context then. Unless an adapter was injected, Awake has to
 * run before the first redeem.
 */
#include "backend/CRMService.h"

#include <nlohmann/json.hpp>

#include "engine/core/JsonText.h"
#include "framework/Cryptography.h"
#include "framework/app/QLApp.h"
#include "framework/context/Context.h"
#include "framework/errors/QLException.h"
#include "framework/http/QLApiUtils.h"

namespace Quorlan::Velmora {

namespace Crm = CRMServiceConsts;
using Framework::HttpError;
using Framework::QLApp;
using Framework::ReadMember;

namespace {

constexpr float k_timeout = 15;

Framework::Context& CrmContext() {
    return Framework::Context::GetInstance();
}

// Empty when the context has no secret; Validate reports that, and ReadSigned then refuses every
// answer.
std::string SharedSecret() {
    return CrmContext().Get<std::string>(Crm::COMMON_CONTEXT_NAME, Crm::KEY__SHARED_SECRET, "");
}

class CRMServiceContextDef : public Framework::ISubContextDef {
  public:
    void Init() override {
        CrmContext().PutData(Crm::CONTEXT_NAME, Crm::KEY__SDK_VERSION, Crm::SDK_VERSION, false);
    }

    // Collects all missing entries instead of stopping at the first. With only the secret absent
    // the result ends in "[ctx/crmservice]: [Missing:shared_s],". The gift implementation is not
    // checked here; without one, GrantGifts returns false.
    std::optional<std::string> Validate() const override {
        if (!CrmContext().HasContext(Crm::CONTEXT_NAME))
            return std::string("Context ") + Crm::CONTEXT_NAME + "is missing.";
        std::string missing;
        const auto require = [&](bool isThere, const char* key) {
            if (!isThere) missing += std::string("[Missing:") + key + "],";
        };
        require(!CrmContext().Get<std::string>(Crm::CONTEXT_NAME, Crm::KEY__SDK_VERSION, "").empty(),
                Crm::KEY__SDK_VERSION);
        require(!SharedSecret().empty(), Crm::KEY__SHARED_SECRET);
        const std::any implementations = CrmContext().GetData(Crm::CONTEXT_NAME, Crm::KEY__REDEEM_CODE_IMPL);
        // The pointer form of any_cast gives null for an empty value and for another type, so a
        // wrongly typed map counts as missing too.
        require(std::any_cast<RedeemCodeImplementations>(&implementations), Crm::KEY__REDEEM_CODE_IMPL);
        if (missing.empty()) return std::nullopt;
        return std::string("Problem on context parameters : [") + Crm::CONTEXT_NAME + "]: " + missing;
    }
};

struct RedeemRequest : Framework::QLBaseAPIRequest {
    nlohmann::ordered_json ToJson() const override {
        nlohmann::ordered_json json = QLBaseAPIRequest::ToJson();
        // Both keys are sent as null rather than left out, whereas "value" is left out when there
        // is no code, as in a gift request.
        json["header"] = nullptr;
        json["segments"] = nullptr;
        if (!Code.empty()) json["value"] = Code;
        return json;
    }

    std::string Code;
};

// An absent number keeps its default, but one of the wrong JSON type throws, which ReadSigned
// turns into a refusal.
void ReadNumber(const nlohmann::json& json, const char* name, int& number) {
    if (const auto found = json.find(name); found != json.end()) found->get_to(number);
}

/// Nothing when the text is no such answer, or not signed with our secret.
template <class Response>
std::optional<Response> ReadSigned(const std::string& text) try {
    Response response;
    response.FromJson(Engine::ReadJson<nlohmann::json>(text));
    const std::string secret = SharedSecret();
    // Without a secret no signature can be checked, so the answer counts as unsigned. Validate
    // comes before the digest, so incomplete records are refused whatever their header says.
    if (secret.empty() || !response.Validate()) return std::nullopt;
    // The server has to build the very same string: any change to the order or separators in
    // CreateValidationString makes good answers fail here.
    const std::string digest = Framework::MD5Tool::CalculateMD5Hash(response.CreateValidationString(secret));
    return Framework::Base64::Encode(digest) == response.Header ? std::optional(response) : std::nullopt;
} catch (const nlohmann::json::exception&) {
    return std::nullopt;
}

// The product in the answer picks the implementation. An unknown product, a null entry or a
// refusal by the implementation all give false, and the player's redeem ends as an error although
// the signature was right.
bool GrantCode(const RedeemCodeAPIResponse& response) {
    const auto implementations =
        CrmContext().Get<RedeemCodeImplementations>(Crm::CONTEXT_NAME, Crm::KEY__REDEEM_CODE_IMPL, {});
    const auto found = implementations.find(response.RedeemedCode.Product);
    return found != implementations.end() && found->second &&
           found->second->CompleteRedeem(response.RedeemedCode);
}

bool GrantGifts(const RedeemGiftAPIResponse& response) {
    const auto implementation = CrmContext().Get<std::shared_ptr<ICRMServiceRedeemGiftImpl>>(
        Crm::CONTEXT_NAME, Crm::KEY__REDEEM_GIFT_IMPL, nullptr);
    return implementation && implementation->CompleteRedeem(response.Gifts);
}

// Called before anything else in both redeem methods, since without this callback a later failure
// could not be reported to anyone.
void RequireErrorCallback(const ICRMService::Callback& onError, const char* method) {
    if (onError) return;
    throw Framework::QLExceptionHelper::CreateException(
        Framework::QLCoreErrors::GENERIC_EXCEPTION,
        std::string("CRMService.") + method +
            " method cannot be executed! errorCallback cannot be found! [source:CRMService]");
}

}  // namespace

// An amount that was absent from the JSON is still 0 and fails here, as does a negative one.
bool RedeemCodeAPIResponse::Validate() const {
    return QLBaseAPIResponse::Validate() && !RedeemedCode.Code.empty() && !RedeemedCode.Product.empty() &&
           !RedeemedCode.AppID.empty() && !RedeemedCode.Platform.empty() && RedeemedCode.Amount > 0;
}

void RedeemCodeAPIResponse::FromJson(const nlohmann::json& json) {
    QLBaseAPIResponse::FromJson(json);
    // Throws when "code" is absent, and ReadSigned catches it. The fields inside may be missing at
    // this point; Validate turns those down afterwards.
    const nlohmann::json& code = json.at("code");
    ReadMember(code, "value", RedeemedCode.Code);
    ReadNumber(code, "amount", RedeemedCode.Amount);
    ReadMember(code, "product", RedeemedCode.Product);
    ReadMember(code, "appId", RedeemedCode.AppID);
    ReadMember(code, "platform", RedeemedCode.Platform);
}

// With amount 5, app "a", platform "ios", product "gem", code "X1" and secret "s", the part after
// the timestamp is "-5-a-ios-gem-X1-s".
std::string RedeemCodeAPIResponse::CreateValidationString(const std::string& sharedSecret) const {
    return std::to_string(ResponseTimestamp) + "-" + std::to_string(RedeemedCode.Amount) + "-" +
           RedeemedCode.AppID + "-" + RedeemedCode.Platform + "-" + RedeemedCode.Product + "-" +
           RedeemedCode.Code + "-" + sharedSecret;
}

void RedeemGiftAPIResponse::FromJson(const nlohmann::json& json) {
    QLBaseAPIResponse::FromJson(json);
    const auto gifts = json.find("gifts");
    // Keeps a missing list apart from an empty one: "gifts": [] sets the flag and leaves Gifts
    // empty, while null or an absent key leaves the flag false and Validate fails.
    hasGifts = gifts != json.end() && gifts->is_array();
    if (!hasGifts) return;
    for (const nlohmann::json& entry : *gifts) {
        RedeemGiftData& gift = Gifts.emplace_back();
        ReadMember(entry, "id", gift.ID);
        ReadNumber(entry, "amount", gift.Amount);
        ReadMember(entry, "product", gift.Product);
        ReadMember(entry, "status", gift.Status);
    }
}

std::string RedeemGiftAPIResponse::CreateValidationString(const std::string& sharedSecret) const {
    return std::to_string(ResponseTimestamp) + "-" + std::to_string(Gifts.size()) + "-" + sharedSecret;
}

CRMService::CRMService(std::unique_ptr<Framework::IHttpAdapter> http)
    : AbstractService(std::make_unique<CRMServiceContextDef>()), m_http(std::move(http)) {
    // Send uses m_userService unchecked, so this dependency has to be resolved before the first
    // redeem.
    DependsOn(m_userService);
}

void CRMService::Awake() {
    // An injected adapter is kept, and a second Awake does not replace the one already made.
    if (m_http) return;
    m_http = std::make_unique<Framework::HttpAdapterEngineImpl>(
        std::make_shared<Framework::CoroutineContollerImpl>(), k_timeout);
}

void CRMService::RedeemPromoCode(const std::string& code, Callback onSuccess, Callback onError) {
    RequireErrorCallback(onError, "RedeemPromoCode");
    // Answered at once, inside the call and without a request.
    if (code.empty() || !onSuccess) {
        onError();
        return;
    }
    Send<RedeemCodeAPIResponse>("/v1/redeem/code", code, GrantCode, std::move(onSuccess), std::move(onError));
}

void CRMService::RedeemGift(Callback onSuccess, Callback onError) {
    RequireErrorCallback(onError, "RedeemGift");
    if (!onSuccess) {
        onError();
        return;
    }
    Send<RedeemGiftAPIResponse>("/v1/redeem/gift", "", GrantGifts, std::move(onSuccess), std::move(onError));
}

// Defined in this source file, which is enough because the two calls above are its users; a call
// from another file would not link.
template <class Response>
void CRMService::Send(const char* path, const std::string& code, std::function<bool(const Response&)> grant,
                      Callback onSuccess, Callback onError) {
    RedeemRequest request;
    request.AppID = QLApp::AppID();
    request.AppVersion = QLApp::AppVersion();
    request.UserID = m_userService->GetUserID();
    request.Platform = QLApp::PlatformStr();
    request.SDKVersion = Crm::SDK_VERSION;
    request.Code = code;
    nlohmann::ordered_json body = request.ToJson();
    // Taken before the two erasures below, so the server gets the full request and only the logged
    // copy is shortened. Erasing "value" does nothing for a gift request, which has none.
    const std::string text = body.dump();
    // Neither who plays nor what a code is worth belongs in the log.
    body.erase("userId");
    body.erase("value");

    const std::string url = Framework::QLApiUtils::ServiceAddress("RedeemServiceAddress") + path;
    Logger().Info(
        Framework::QLApiUtils::CreateCallLogString("CRM", "POST", path, url, body.dump(), Crm::SDK_VERSION));
    // The handler runs when the answer comes, so it copies the callbacks and the grant function.
    // It also holds `this` and the bare `path` pointer: the service must still exist then, and
    // `path` must be a string that lasts, such as the literals passed above.
    m_http->Post(
        url, text,
        [=, this](const std::string& answer, HttpError error, const std::string&, const std::string& payload,
                  const Framework::HttpHeaders*) {
            const std::optional<Response> response =
                error == HttpError::None ? ReadSigned<Response>(answer) : std::nullopt;
            // An accepted answer is replaced in the log because it carries what was redeemed; a
            // refused one is logged as received, which helps to find the cause.
            const std::string seen = response ? "(signed)" : answer;
            Logger().Info(
                Framework::QLApiUtils::CreateResponseLogString("CRM", path, url, seen, error, payload));
            // The grant runs only for an accepted answer and before either callback, so onSuccess
            // can rely on the goods having been granted.
            response&& grant(*response) ? onSuccess() : onError();
        },
        false);
}

}  // namespace Quorlan::Velmora
