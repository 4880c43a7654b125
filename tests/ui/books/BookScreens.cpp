#include "creatures/MonsterDefinition.h"
#include "creatures/Shouts.h"
#include "objects/kinds/DiscoveryChain.h"
#include "tests/ui/Screens.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/books/Menu_ItemsDiscovered.h"
#include "ui/books/Modal_SetDragonName.h"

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

void LoadDragons() {
    while (!MatchObjectDefinition::Find("Dragon_Crimson_1_Root") &&
           MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
}

const Screen s_dragonBook("dragon book", [] {
    LoadDragons();
    LoadLevels();
    Engine::SceneObject* screen = ShowScreen("UI_DragonBook");
    screen->SetActive(false);
    std::vector<QLDragonInfo> dragons;
    for (const char* level : {"1", "2", "3", "4"}) {
        dragons.push_back({.prefabName = std::string("Dragon_Crimson_") + level + "_Root",
                           .firstName = *level == '1' ? "" : "\"Wilhelmina the Wise\"",
                           .isSummoned = *level != '1',
                           .levelId = *level == '3' ? "Level_Grasslands_2" : "Level_Grove_1"});
    }
    screen->GetComponent<Menu_DragonBook>()->Show(dragons, 12345, 27);
    return screen;
});

const Screen s_dragonName("dragon name", [] {
    LoadDragons();
    // Some dragons say hello.
    Shouts::LoadShouts();
    Engine::SceneObject* screen = ShowScreen("UI_FirstDragonName");
    auto* dragon = MatchObjectDefinition::Find("Dragon_Crimson_2_Root")->CreateInstance();
    screen->GetComponent<Modal_SetFirstDragonName>()->ShowFor(dynamic_cast<Monster*>(dragon));
    return screen;
});

const Screen s_firstDragon("first dragon", [] { return ShowScreen("UI_FirstDragon"); });

}  // namespace
}  // namespace Quorlan::Velmora
