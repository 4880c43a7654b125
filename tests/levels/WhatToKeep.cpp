#include "tests/levels/WhatToKeep.h"

#include <algorithm>

#include "board/Board.h"
#include "board/MatchRecipe.h"
#include "levels/Goal.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/LevelStars.h"

namespace Quorlan::Velmora {

namespace {

bool DropsWhatIsAsked(const MatchObjectDefinition& kind) {
    if (!kind.SpawnsObjects()) return false;
    const std::vector<ObjectTemplate> loots = kind.SpawnDefinition->SpawnNearby_LootTable->GetAllLoots();
    return std::ranges::any_of(loots, [](ObjectTemplate loot) {
        const MatchObjectDefinition* dropped = MatchObjectDefinition::Find(loot->TemplateName());
        return dropped && LevelStars::Ask(GoalTypeID::Create, *dropped);
    });
}
bool MakesWhatIsAsked(const MatchObjectDefinition& kind) {
    const MatchObjectDefinition* made = LevelPlayer::WhatItMakes(kind);
    return made && LevelStars::Ask(GoalTypeID::Create, *made);
}

}  // namespace

bool WhatToKeep::MayBeGivenAway(const DrawnObject& thing) {
    return DrawnObject::GetObjectCountOfType(*thing.Definition) > 1 || !DropsWhatIsAsked(*thing.Definition);
}

bool WhatToKeep::IsWrongLastPiece(const MatchObjectDefinition& kind) {
    if (MakesWhatIsAsked(kind)) return false;
    if (!kind.MatchRecipe || !kind.MatchRecipe->HasInputCategory()) return false;
    return std::ranges::any_of(DrawnObject::GetAllDrawnObjects(), [&](const DrawnObject* other) {
        return other->HasCategory(kind.MatchRecipe->InputCategory()) && MakesWhatIsAsked(*other->Definition);
    });
}

bool WhatToKeep::LastSleepingLand() {
    constexpr std::size_t k_few = 8;
    if (Board::Instance()->DeadCells.size() > k_few) return false;
    return std::ranges::any_of(DrawnObject::GetAllDrawnObjects(), [](const DrawnObject* thing) {
        return thing->Definition->HarvestRequiresDeadLand &&
               LevelStars::Ask(GoalTypeID::HarvestFrom, *thing->Definition);
    });
}

bool WhatToKeep::WhatTimeBrings() {
    using enum GoalTypeID;
    return LevelStars::Ask(DieFromTimeout) || LevelStars::Ask(KillDazurevs) || LevelStars::Ask(HarvestFrom) ||
           std::ranges::any_of(DrawnObject::GetAllDrawnObjects(),
                               [](const DrawnObject* thing) { return DropsWhatIsAsked(*thing->Definition); });
}

}  // namespace Quorlan::Velmora
