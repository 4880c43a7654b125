/*
 * Names the entries through which analytics code finds its settings in the context, so each must
 * match the key used by whoever fills it.
 */
#pragma once

/// The analytics service's configuration: the context "AnalyticsService" and its keys.
namespace Quorlan::Velmora::AnalyticsServiceConsts {

inline constexpr const char* SDK_VERSION = "2.0.6";
// AnalyticsService::Awake spells this name and "Environment" out as literals, so a change has to
// be made there too.
inline constexpr const char* CONTEXT_NAME = "AnalyticsService";
inline constexpr const char* KEY__ENVIRONMENT = "Environment";
inline constexpr const char* KEY__APPLICATION_ID = "ApplicationId";
inline constexpr const char* KEY__APPLICATION_VERSION = "ApplicationVersion";
inline constexpr const char* KEY__USER_UNIQUE_ID = "UserUniqueId";
inline constexpr const char* KEY__IDFA = "IDFA";
inline constexpr const char* KEY__PAYLOAD_EXTRAS = "PayloadExtras";
inline constexpr const char* KEY__BUFFER_TYPE = "BufferType";

}  // namespace Quorlan::Velmora::AnalyticsServiceConsts
