#include "backend/VLSocialRemoteAdapterFactory.h"

#include "backend/LocalBackend.h"
#include "backend/LocalVLSocialRemoteAdapter.h"
#include "backend/MockVLSocialRemoteAdapter.h"
#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

std::unique_ptr<IVLSocialRemoteAdapter> VLSocialRemoteAdapterFactory::GetVLSocialRemoteAdapter(
    const std::string& adapterName) {
    if (LocalBackend::HasFriends) return std::make_unique<LocalVLSocialRemoteAdapter>();
    return MakeInProcessAdapter<IVLSocialRemoteAdapter, MockVLSocialRemoteAdapter>(
        adapterName, "VLSocialRemoteAdapterFactory", "the Velmora Social Module");
}

}  // namespace Quorlan::Velmora
