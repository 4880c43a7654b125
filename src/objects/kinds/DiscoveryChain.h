#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// The kinds of object that merge into one another, from the first to the last.
class DiscoveryChain {
  public:
    static constexpr std::int32_t k_MAX_CHAIN_PLANNED_FOR = 18;

    /// By the chain's English name.
    static UberDictionary<std::string, std::shared_ptr<DiscoveryChain>> DiscoveryChains;

    /// The kind at position p has index p - 1; positions may be left out.
    std::array<MatchObjectDefinition*, k_MAX_CHAIN_PLANNED_FOR> Chain{};
    /// How many kinds were added.
    std::int32_t ChainSize = 0;

    /// Puts the kind where its row says. The kind at position 1 starts the chain, so it has to come first; a
    /// kind without a chain to join is reported and gets null.
    static std::shared_ptr<DiscoveryChain> AddToChain(MatchObjectDefinition& definition);
    /// Null where the chain has a gap, and, with a report, outside the chain.
    static MatchObjectDefinition* GetChainSiblingAtIndex(const MatchObjectDefinition* definition,
                                                         std::int32_t chainOrder1Based);

    void Add(MatchObjectDefinition& definition);
};

}  // namespace Quorlan::Velmora
