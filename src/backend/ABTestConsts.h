/*
 * Names the settings, their fallbacks, the storage keys and the client's own error codes for the
 * A/B-test service.
 */
#pragma once

#include <cstdint>

/// The words that the A/B-test server and we share.
namespace Quorlan::Velmora::ABTestServiceConsts {

inline constexpr const char* SDK_VERSION = "2.0.11";

namespace Config {

inline constexpr const char* NAME = "ctx/abservice";
inline constexpr const char* KEY__SDK_VERSION = "SDKVersion";
inline constexpr const char* KEY__FORCE_DISABLE = "forcedisable";
/// Seconds between two register calls, 64 bits.
inline constexpr const char* KEY__REGISTER_TIME_LIMIT = "registertestcalltimelimit";
inline constexpr const char* KEY__TEST_IMPLEMENTATION_POLICY = "testimplementationpolicy";
inline constexpr const char* KEY__TEST_IMPLEMENTATIONS = "testimplementations";
inline constexpr const char* KEY__TIMEOUT = "abservicetimeoutvalue";

// Twelve hours: 12 * 3600 = 43200. The type matters as well, because Setting deduces from the
// fallback which type it reads.
inline constexpr std::int64_t k_registerTimeLimit = 43200;
inline constexpr float k_timeout = 15;

}  // namespace Config

namespace StoreKey {

// Holds only the time of the last register call; the current test and the tests left have their
// own keys below.
inline constexpr const char* CONFIG = "sttg/abservice/config";
inline constexpr const char* INSTANCE = "sttg/abservice/abconfig";
inline constexpr const char* HISTORY = "sttg/abservice/abtest_history";

}  // namespace StoreKey

namespace ClientErrorCodes {

// Reported when a register answer's status is anything but "ok".
inline constexpr int INVALID_JSON = 904;
inline constexpr int INVALID_VARIANT = 905;
inline constexpr int NO_CLIENT_TEST_INSTANCE_IMPL = 906;

}  // namespace ClientErrorCodes

}  // namespace Quorlan::Velmora::ABTestServiceConsts
