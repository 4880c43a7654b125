#include "ui/books/DiscoveryRules.h"

#include "creatures/MonsterDefinition.h"
#include "foundation/VelmoraAppConfig.h"
#include "objects/kinds/DiscoveryChain.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

std::vector<MatchObjectDefinition*> DiscoveryRules::KindsOfChain(const MatchObjectDefinition& anyOfThem) {
    std::vector<MatchObjectDefinition*> kinds;
    const auto* chain = DiscoveryChain::DiscoveryChains.Find(anyOfThem.EnglishChainName);
    if (!chain) return kinds;
    for (MatchObjectDefinition* kind : (*chain)->Chain) {
        if (kind) kinds.push_back(kind);
    }
    return kinds;
}

bool DiscoveryRules::ShouldShowDescriptionBasedOnChainPosition(const MatchObjectDefinition& kind) {
    constexpr int k_alwaysDescribed = 3;
    if (kind.ChainPosition <= k_alwaysDescribed) return true;
    if (kind.IsWonder()) return false;
    const auto isDiscovered = [&kind](int position) {
        const MatchObjectDefinition* earlier = DiscoveryChain::GetChainSiblingAtIndex(&kind, position);
        return earlier && earlier->m_discoveryState == DiscoveryItemStateID::Discovered;
    };
    return isDiscovered(kind.ChainPosition - 1) || isDiscovered(kind.ChainPosition - 2);
}

std::string DiscoveryRules::LevelText(const MatchObjectDefinition& kind) {
    if (kind.IsEgg) return Script::Egg();
    if (kind.HasVisibleLevel()) return Script::ObjectLevelLabel() + " " + std::to_string(kind.VisibleLevel);
    return kind.IsWonder() ? Script::HeroItem() : "";
}

std::string DiscoveryRules::Description(const MatchObjectDefinition& kind) {
    if (!kind.IsAMonsterDef()) return kind.DescriptionShort_Base();
    const auto& dragon = static_cast<const MonsterDefinition&>(kind);
    std::string text = Script::DragonPower() + ": [a85800]" + std::to_string(dragon.DragonPower) + "[-]\n";
    if (VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) return text;
    return text + Script::CampActionsLabel() + ": [8a3fb0]" + std::to_string(dragon.WorkCapacity()) + "[-]";
}

}  // namespace Quorlan::Velmora
