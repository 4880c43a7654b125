/*
 * Puts together the list of things a player may bring home from a level. PickBringHomeOffer makes
 * one OfferBuilder per call, and its steps append to a common list while two counters tell later
 * steps how much room and how many free things are left. Chance comes in from outside; with
 * BringHomeChance::FromSeed, equal seeds and equal input give equal offers. The steps share one
 * sequence of draws, so adding, dropping or moving a draw changes the results of those after it.
 */
#include "levels/BringHomeOffer.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <memory>
#include <ranges>

#include "engine/core/Random.h"
#include "foundation/Globals.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/EggNestChestMap.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::Random::Source;

namespace {

using Rewards = std::vector<BringHomeReward>;

// Keeps references to the level, totals and chance, which must outlive it. Build moves the
// finished list out, so a builder serves for one offer.
class OfferBuilder {
  public:
    // A negative MaxFreeLoot means no limit. The largest number stands for that, so the later
    // comparisons need no special case.
    OfferBuilder(const LevelData& level, const BringHomeTotals& totals, const BringHomeChance& chance)
        : m_level(level),
          m_totals(totals),
          m_chance(chance),
          m_freeLimit(level.MaxFreeLoot < 0 ? std::numeric_limits<std::int32_t>::max() : level.MaxFreeLoot) {}

    // The order of the steps matters. AddEgg sets the counters and must come before the steps that
    // raise them. AddForced takes its things out of the candidates before AddFromBoard sees them.
    // DrawNests claims its room ahead of the chance rewards, and the board gets what remains.
    Rewards Build(Rewards candidates) {
        AddVictoryChest();
        AddEgg();
        AddPremiumReward();
        AddFreeNest();
        AddForced(candidates);
        AddCoins();
        const Rewards nests = DrawNests();
        AddChanceRewards();
        m_offer.insert(m_offer.end(), nests.begin(), nests.end());
        if (!m_level.CreationLootDisabled) AddFromBoard(candidates);
        // Not all fit into view. What the player gets is seen before what he may buy.
        std::ranges::stable_partition(m_offer, KeepsItsPlace);
        // A member is not moved by a plain return; without std::move the list would be copied.
        return std::move(m_offer);
    }

  private:
    // True for what moves to the front. The partition is stable, so a priced egg, free coins and a
    // priced nest become coins, egg, nest.
    static bool KeepsItsPlace(const BringHomeReward& reward) {
        return reward.isFree || reward.kind->TakeHomeCost == 0 || reward.kind->ForceIntoTakeHomeList;
    }

    // A null kind adds nothing, so a level may leave a reward unset. The counters are left to the
    // caller, since not every reward counts against the limits.
    void Add(const MatchObjectDefinition* kind, bool isFree, std::int32_t count = 1) {
        if (kind) m_offer.push_back({.kind = kind, .isFree = isFree, .count = count});
    }

    // keptFree holds places back for later steps. With 5 allowed and 4 picked, HasRoom() is true
    // but HasRoom(1) is false.
    bool HasRoom(std::int32_t keptFree = 0) const { return m_picks < m_totals.allowed - keptFree; }
    bool MayGiveFree() const { return m_frees < m_freeLimit; }

    // The draw is made even if the level has no rare egg, and the usual one then takes its place.
    // The result may be null if that is unset too.
    const MatchObjectDefinition* DrawEgg() const {
        const bool isRare = m_chance.happens(Globals::k_rareEggChance);
        return isRare && m_level.RareRewardEgg ? m_level.RareRewardEgg : m_level.FreeRewardEgg;
    }

    void AddVictoryChest() {
        if (!m_totals.victoryChestTier || !m_level.HasTimedChests()) return;
        const auto& chests = m_chance.happens(Globals::k_rareEggChance) ? m_level.TimedChests_BigSize
                                                                        : m_level.TimedChests_BasicSize;
        // A tier beyond the list takes the last chest: tier 5 with three chests gives index 2. The
        // chest counts against neither limit.
        const std::string& name = chests[std::min(*m_totals.victoryChestTier, chests.size() - 1)];
        Add(MatchObjectDefinition::Definitions.Item(name), false);
    }

    void AddEgg() {
        const float chanceOfFree = VelmoraAppConfig::RETENTION_CHESTS_ENABLED()
                                       ? Globals::k_pickAndChoose_BasicEggIsFreeChance_VictoryChest
                                       : Globals::k_pickAndChoose_BasicEggIsFreeChance;
        // The draw stands before the limit, so it is used up even where nothing may be free. An
        // egg that isn't free then needs a second draw to be offered at all.
        const bool isFree = m_chance.happens(chanceOfFree) && m_freeLimit > 0;
        if (!isFree && !m_chance.happens(Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree)) return;
        Add(DrawEgg(), isFree);
        m_picks = 1;
        m_frees = isFree ? 1 : 0;
    }

    void AddPremiumReward() {
        if (m_level.PremiumReward && m_chance.happens(m_level.PremiumRewardChance)) {
            Add(m_level.PremiumReward, false);
        }
    }

    /// More than an egg, for those whose dragons are strong enough for it.
    void AddFreeNest() {
        if (!m_chance.happens(LevelData::k_chanceOfFreeEggChest)) return;
        const MatchObjectDefinition* egg = DrawEgg();
        const bool isVault = m_chance.happens(LevelData::k_chanceOfFreeEggVaultInsteadOfChest);
        // Both draws above are made before this test, so the player's dragon power does not shift
        // the draws of later steps.
        if (!egg || m_totals.dragonPower < egg->LEVEL_EGG_Proxy_MinDragonPower) return;
        Add(isVault ? EggNestChestMap::TryGetVaultDefinition(egg->PrefabName)
                    : EggNestChestMap::TryGetChestDefinition(egg->PrefabName),
            true);
    }

    /// Some things are always offered. They leave the candidates.
    void AddForced(Rewards& candidates) {
        const auto isForced = [](const BringHomeReward& reward) {
            return reward.kind->ForceIntoTakeHomeList;
        };
        // Goes from back to front, so three forced candidates enter the offer as third, second,
        // first. Each is a copy, and none counts against the limits.
        for (BringHomeReward reward : candidates | std::views::reverse | std::views::filter(isForced)) {
            reward.isFree = reward.kind->TakeHomeCost == 0;
            m_offer.push_back(reward);
        }
        std::erase_if(candidates, isForced);
    }

    void AddCoins() {
        if (!MayGiveFree() || !HasRoom() || !m_level.FreeCoin1) return;
        const RangeI range = m_level.FreeCoin_CountRange.value_or(RangeI(1, 1));
        // However many coins the pile holds, it takes one pick and one free place.
        Add(m_level.FreeCoin1, true, m_chance.between(range.Min, range.Max));
        ++m_picks;
        ++m_frees;
    }

    /// They take their room now, but stand behind what is free.
    Rewards DrawNests() {
        Rewards nests;
        // The chance is drawn last, so a missing nest or a full offer uses up no draw. If only one
        // place is left, the exalted nest, tried first, can take it from the elite one.
        const auto draw = [&](const MatchObjectDefinition* nest, float chance) {
            if (!HasRoom() || !nest || !m_chance.happens(chance)) return;
            nests.push_back({.kind = nest});
            ++m_picks;
        };
        draw(m_level.ExaltedReward_Nest, Globals::k_pickAndChoose_ExaltedNestChance);
        draw(m_level.EliteReward_Nest, Globals::k_pickAndChoose_EliteNestChance);
        return nests;
    }

    void AddChanceRewards() {
        // Decides whether the second reward is tried at all. Only the first raises m_frees, as no
        // step after the second reads that counter.
        const std::int32_t number = m_chance.between(1, 2);
        if (AddChanceReward(m_level.FreeReward_Chance1)) ++m_frees;
        if (number == 2) AddChanceReward(m_level.FreeReward_Chance2);
    }

    /// Room for one thing from the board remains.
    bool AddChanceReward(const MatchObjectDefinition* kind) {
        if (!MayGiveFree() || !HasRoom(1) || !kind) return false;
        const RangeI range = LevelData::k_countRangePerNormalFreeItem.value_or(RangeI(1, 1));
        std::int32_t count = m_chance.between(range.Min, range.Max);
        // Three or more shrink to 2 half of the time; 1 and 2 stay as drawn.
        if (count >= 3 && m_chance.happens(0.5f)) count = 2;
        Add(kind, true, count);
        ++m_picks;
        return true;
    }

    void AddFromBoard(const Rewards& candidates) {
        if (!HasRoom()) return;
        // These point into candidates, which stays unchanged here. Its elements lie in one block,
        // so sorting the pointers by address at the end restores their first order.
        std::vector<const BringHomeReward*> byLot;
        for (const BringHomeReward& candidate : candidates) byLot.push_back(&candidate);
        // The lot is asked for anew in each comparison, so it must give the same answer for the
        // same object throughout. Equal lots keep the order of the candidates.
        std::ranges::stable_sort(byLot, {},
                                 [this](const auto* reward) { return m_chance.lot(reward->object); });
        // HasRoom has passed, so the difference is at least 1 and the cast cannot wrap. With 3
        // candidates, 5 allowed and 1 picked, min(3, 4) takes all three.
        const auto room = std::min(candidates.size(), static_cast<std::size_t>(m_totals.allowed - m_picks));
        const auto left = byLot.begin() + static_cast<std::ptrdiff_t>(room);
        const auto dragon =
            std::find_if(left, byLot.end(), [](const auto* reward) { return reward->kind->IsAMonsterDef(); });
        // If dragons were left out, the one with the lowest lot is offered on top of the room and
        // ahead of the other things from the board.
        if (dragon != byLot.end()) m_offer.push_back(**dragon);
        // Again in the order in which they came.
        std::sort(byLot.begin(), left);
        for (auto reward = byLot.begin(); reward != left; ++reward) m_offer.push_back(**reward);
    }

    const LevelData& m_level;
    const BringHomeTotals& m_totals;
    const BringHomeChance& m_chance;
    std::int32_t m_freeLimit;
    Rewards m_offer;
    /// Those that count against what is allowed, and against the limit of free ones.
    std::int32_t m_picks = 0;
    std::int32_t m_frees = 0;
};

}  // namespace

BringHomeChance BringHomeChance::FromSeed(std::uint64_t seed) {
    // Shared, so that happens and between draw from one sequence even when the struct is copied.
    // The number behind lot is taken once, before any of their draws, and stays fixed.
    const auto source = std::make_shared<Source>(seed);
    return {.happens = [source](float chance) { return chance >= source->UnitClosed(); },
            .between = [source](
                           std::int32_t least,
                           std::int32_t most) { return static_cast<std::int32_t>(source->Int(least, most)); },
            // By the thing itself, so that others may come and go meanwhile.
            .lot = [lots = source->Bits()](
                       const DrawnObject* object) { return Source(lots ^ object->GUID()).Bits(); }};
}

BringHomeChance BringHomeChance::OfWin(std::string_view levelID, float secondsPlayed) {
    // Takes the bits of the float and not its whole seconds, so 61.25 and 61.5 give different
    // seeds.
    std::uint64_t seed = std::bit_cast<std::uint32_t>(secondsPlayed);
    // Each letter passes through a Source of its own, so order counts; a bare xor would treat "ab"
    // and "ba" alike. The cast keeps bytes above 127 from being sign-extended where char is
    // signed.
    for (const char letter : levelID) seed = Source(seed ^ static_cast<unsigned char>(letter)).Bits();
    return FromSeed(seed);
}

std::vector<BringHomeReward> PickBringHomeOffer(const LevelData& level,
                                                std::vector<BringHomeReward> candidates,
                                                const BringHomeTotals& totals,
                                                const BringHomeChance& chance) {
    // The candidates are this function's own copy, so AddForced can erase from them without
    // touching a list the caller kept.
    return OfferBuilder(level, totals, chance).Build(std::move(candidates));
}

}  // namespace Quorlan::Velmora
