#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>

/// What requests to our own services and their answers have in common.
namespace Quorlan::Framework {

struct QLBaseRequest {
    QLBaseRequest();
    virtual ~QLBaseRequest() = default;
    virtual bool Validate() const { return true; }
    virtual nlohmann::ordered_json ToJson() const;

    /// When the request was made, in seconds since 1970.
    std::int64_t RequestTimestamp = 0;
};

struct QLBaseAPIRequest : QLBaseRequest {
    /// Header and segments may be empty.
    bool Validate() const override;
    nlohmann::ordered_json ToJson() const override;

    std::string Header;
    std::string AppID;
    std::string AppVersion;
    std::string UserID;
    std::string Platform;
    std::string Segments;
    std::string SDKVersion;
};

struct QLBaseResponse {
    virtual ~QLBaseResponse() = default;
    virtual bool Validate() const { return true; }
    /// Members that are absent stay as they are; throws when one is of another type.
    virtual void FromJson(const nlohmann::json& json);

    std::int64_t ResponseTimestamp = 0;
};

struct QLBaseAPIResponse : QLBaseResponse {
    QLBaseAPIResponse() = default;
    QLBaseAPIResponse(std::string header, std::string status)
        : Header(std::move(header)), Status(std::move(status)) {}

    bool Validate() const override { return !Status.empty(); }
    void FromJson(const nlohmann::json& json) override;
    /// The text whose signature the header carries; empty for an answer that isn't signed.
    virtual std::string CreateValidationString(const std::string& sharedSecret) const = 0;

    std::string Header;
    std::string Status;
};

struct QLErrorAPIResponse : QLBaseAPIResponse {
    QLErrorAPIResponse() = default;
    QLErrorAPIResponse(std::string header, std::string status, int errorCode, std::string errorMessage,
                       std::string additionalPayload)
        : QLBaseAPIResponse(std::move(header), std::move(status)),
          ErrorCode(errorCode),
          ErrorMessage(std::move(errorMessage)),
          AdditionalPayload(std::move(additionalPayload)) {}

    bool Validate() const override { return !Status.empty() && ErrorCode >= 0 && !ErrorMessage.empty(); }
    void FromJson(const nlohmann::json& json) override;
    std::string CreateValidationString(const std::string& /*sharedSecret*/) const override { return ""; }

    int ErrorCode = 0;
    std::string ErrorMessage;
    std::string AdditionalPayload;
};

/// Reads a text member: nothing happens when it is absent or null.
void ReadMember(const nlohmann::json& json, const char* name, std::string& text);

}  // namespace Quorlan::Framework
