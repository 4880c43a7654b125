#include "foundation/DiscoveryChain.h"
#include "foundation/MonsterDefinition.h"
#include "tests/ui/Screens.h"
#include "ui/books/Menu_ItemsDiscovered.h"

namespace Quorlan::Velmora {
namespace {

Engine::SceneObject* ShowChain(const char* kind, DiscoveryMenuTypeID type) {
    if (!MatchObjectDefinition::Find("Dragon_Crimson_1_Root")) {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
    }
    Engine::SceneObject* screen = ShowScreen("UI_DiscoveryBook");
    screen->SetActive(false);
    MatchObjectDefinition& shown = *MatchObjectDefinition::Find(kind);
    auto& chain = (*DiscoveryChain::DiscoveryChains.Find(shown.EnglishChainName))->Chain;
    chain[0]->m_discoveryState = DiscoveryItemStateID::Discovered;
    chain[1]->m_discoveryState = DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    screen->GetComponent<Menu_ItemsDiscovered>()->ShowFor(shown, type);
    return screen;
}

const Screen s_discoveries("discoveries",
                           [] { return ShowChain("Fruit_Tree_3", DiscoveryMenuTypeID::Discovery); });
const Screen s_dragonChain("dragon chain",
                           [] { return ShowChain("Dragon_Crimson_2_Root", DiscoveryMenuTypeID::ChainInfo); });

}  // namespace
}  // namespace Quorlan::Velmora
