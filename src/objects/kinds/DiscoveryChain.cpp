/*
 * Groups object kinds into merge chains, held by the chain's English name. AddToChain checks a
 * kind's position, starts the chain at position 1 or finds it for a later one, and lets Add store
 * the pointer. GetChainSiblingAtIndex goes the other way, from one kind through its chain name to
 * another kind of the same chain. Kinds have to arrive with position 1 ahead of the rest.
 */
#include "objects/kinds/DiscoveryChain.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, std::shared_ptr<DiscoveryChain>> DiscoveryChain::DiscoveryChains(
    "Discovery Chains", "DiscoveryChain");

namespace {

// Clearing drops the dictionary's share of each chain. A definition that holds a chain in ChainObj
// keeps it alive until that definition is gone too.
const StaticState::Registration s_resetDiscoveryChain(StaticState::Lifetime::Process, "DiscoveryChain",
                                                      [] { DiscoveryChain::DiscoveryChains.Clear(); });

}  // namespace

std::shared_ptr<DiscoveryChain> DiscoveryChain::AddToChain(MatchObjectDefinition& definition) {
    if (!definition.HasChain) return nullptr;
    const std::int32_t position = definition.ChainPosition;
    // Add turns the position into an array index, so it must be in range before going on: 1
    // becomes index 0 and 18 becomes 17, while 0 and 19 are turned away here.
    if (position < 1 || position > k_MAX_CHAIN_PLANNED_FOR) {
        Engine::DeveloperErrors::Report("Object " + definition.PrefabName + " has the chain order " +
                                        std::to_string(position) + ", but chains run from 1 to " +
                                        std::to_string(k_MAX_CHAIN_PLANNED_FOR) + ".");
        return nullptr;
    }
    std::shared_ptr<DiscoveryChain> chain;
    if (position == 1) {
        chain = std::make_shared<DiscoveryChain>();
        DiscoveryChains.Add(definition.EnglishChainName, chain);
    } else if (!DiscoveryChains.TryGetValue(definition.EnglishChainName, chain)) {
        Engine::DeveloperErrors::Report("Object " + definition.PrefabName +
                                        " comes before the first of its chain [" +
                                        definition.EnglishChainName + "].");
        return nullptr;
    }
    chain->Add(definition);
    return chain;
}

// Needs a ChainPosition from 1 to 18. The chain doesn't own the definition, which must stay at its
// address while the chain is in use.
void DiscoveryChain::Add(MatchObjectDefinition& definition) {
    Chain[static_cast<std::size_t>(definition.ChainPosition - 1)] = &definition;
    ++ChainSize;
}

MatchObjectDefinition* DiscoveryChain::GetChainSiblingAtIndex(const MatchObjectDefinition* definition,
                                                              std::int32_t chainOrder1Based) {
    // A null definition or an unknown chain gives null without a report; only a position outside
    // the chain is reported.
    const auto* chain = definition ? DiscoveryChains.Find(definition->EnglishChainName) : nullptr;
    if (!chain) return nullptr;
    const std::string start =
        "DiscoveryChain::GetChainSiblingAtIndex() was given a chainOrder1Based that was ";
    if (chainOrder1Based < 1) {
        Engine::DeveloperErrors::Report(
            start + "0, which is not allowed. These are 1-based. In chain: " + definition->EnglishChainName);
        return nullptr;
    }
    if (chainOrder1Based <= (*chain)->ChainSize)
        return (*chain)->Chain[static_cast<std::size_t>(chainOrder1Based - 1)];
    Engine::DeveloperErrors::Report(
        start + "greater than the size of the chain: " + std::to_string(chainOrder1Based) +
        " in chain: " + definition->EnglishChainName);
    return nullptr;
}

}  // namespace Quorlan::Velmora
