#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// A score puzzle's board as its rules see it: enough to tell whether any move is left. Things come into the
/// play area, go from there to sticky land, and stay.
struct ScorePuzzleBoard {
    struct Place {
        bool isLand = false;
        bool isPlayArea = false;
        bool isSticky = false;
        /// Nothing can be put on dead land.
        bool isDead = false;
        /// Null for an empty place.
        const MatchObjectDefinition* kind = nullptr;
        /// Where the lower left corner of that thing is: the same for all places that it covers.
        std::size_t anchor = 0;

        bool operator==(const Place&) const = default;
    };

    std::size_t width = 0;
    /// Row by row, from the lower left.
    std::vector<Place> places;

    bool operator==(const ScorePuzzleBoard&) const = default;

    /// The generator gives new things then.
    bool IsPlayAreaFree() const;
    bool IsStickyAreaFull() const;
    // --- merges that are still possible; the best of a chain never merges ---
    /// Three alike are in the play area.
    bool CanMatchPlayQueueItems() const;
    /// Two alike in the play area can meet a third that lies at its edge: whatever is in between makes room.
    bool CanMatch2ItemsFromQueueWithPlayArea() const;
    /// Something in the play area would merge where it may be dropped.
    bool CanMatchInPlayArea() const;

    bool AnyMovesPossible() const;

  private:
    static constexpr std::size_t k_none = static_cast<std::size_t>(-1);

    std::array<std::size_t, 4> Neighbors(std::size_t place) const;
    /// Of those that merge.
    std::size_t CountInPlayArea(const MatchObjectDefinition& kind) const;
    bool LiesAtPlayArea(std::size_t place) const;
    bool WouldMerge(const Place& dropped, std::size_t target) const;
};

}  // namespace Quorlan::Velmora
