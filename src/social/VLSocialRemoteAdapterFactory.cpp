#include "social/VLSocialRemoteAdapterFactory.h"

#include "backend/LocalBackend.h"
#include "backend/RemoteAdapterFactory.h"
#include "social/LocalVLSocialRemoteAdapter.h"
#include "social/MockVLSocialRemoteAdapter.h"

namespace Quorlan::Velmora {

std::unique_ptr<IVLSocialRemoteAdapter> VLSocialRemoteAdapterFactory::GetVLSocialRemoteAdapter(
    const std::string& adapterName) {
    if (LocalBackend::HasFriends) return std::make_unique<LocalVLSocialRemoteAdapter>();
    return MakeInProcessAdapter<IVLSocialRemoteAdapter, MockVLSocialRemoteAdapter>(
        adapterName, "VLSocialRemoteAdapterFactory", "the Velmora Social Module");
}

}  // namespace Quorlan::Velmora
