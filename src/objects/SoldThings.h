#pragma once

#include <vector>

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;
struct SaveData_LootBundle;

/// All that is gone when the player sells a thing or throws it away: the thing, and whatever it holds. What
/// must stay by itself stays in an orb, too.
class SoldThings {
  public:
    explicit SoldThings(const DrawnObject& sold);

    bool MayGo() const;
    bool AskFirst() const;
    /// The kind of which the player would have none left, but needs one; null if there is none such.
    const MatchObjectDefinition* LastOfItsKind() const;

  private:
    void Add(const SaveData_LootBundle& loot);

    const DrawnObject& m_sold;
    std::vector<const MatchObjectDefinition*> m_held;
};

}  // namespace Quorlan::Velmora
