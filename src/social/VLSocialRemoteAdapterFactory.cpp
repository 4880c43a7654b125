#include "social/VLSocialRemoteAdapterFactory.h"

#include "backend/RemoteAdapterFactory.h"
#include "framework/context/Context.h"
#include "social/LocalVLSocialRemoteAdapter.h"
#include "social/MockVLSocialRemoteAdapter.h"

namespace Quorlan::Velmora {

std::unique_ptr<IVLSocialRemoteAdapter> VLSocialRemoteAdapterFactory::GetVLSocialRemoteAdapter(
    const std::string& adapterName) {
    const std::string social = Framework::Context::GetInstance().Get<std::string>(
        GameBackendServiceConsts::Context::NAME, KEY__SOCIAL_ADAPTER, "");
    if (social == LOCAL) return std::make_unique<LocalVLSocialRemoteAdapter>();
    return MakeInProcessAdapter<IVLSocialRemoteAdapter, MockVLSocialRemoteAdapter>(
        adapterName, "VLSocialRemoteAdapterFactory", "the Velmora Social Module");
}

}  // namespace Quorlan::Velmora
