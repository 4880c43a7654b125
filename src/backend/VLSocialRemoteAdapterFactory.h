#pragma once

#include <memory>
#include <string>

namespace Quorlan::Velmora {

class IVLSocialRemoteAdapter;

namespace VLSocialRemoteAdapterFactory {

/// `adapterName` is that of the whole backend. LocalBackend::HasFriends has the made-up players answer.
std::unique_ptr<IVLSocialRemoteAdapter> GetVLSocialRemoteAdapter(const std::string& adapterName);

}  // namespace VLSocialRemoteAdapterFactory

}  // namespace Quorlan::Velmora
