#pragma once

#include <memory>
#include <string>

namespace Quorlan::Velmora {

class IVLSocialRemoteAdapter;

namespace VLSocialRemoteAdapterFactory {

/// Beside the backend's other settings: who answers the social module. Empty for the adapter that all of the
/// backend uses.
inline constexpr const char* KEY__SOCIAL_ADAPTER = "socialAdapter";
/// Made-up friends, kept on this device.
inline constexpr const char* LOCAL = "Local";

/// `adapterName` is that of the whole backend.
std::unique_ptr<IVLSocialRemoteAdapter> GetVLSocialRemoteAdapter(const std::string& adapterName);

}  // namespace VLSocialRemoteAdapterFactory

}  // namespace Quorlan::Velmora
