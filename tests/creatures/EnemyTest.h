#pragma once

#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "creatures/Shouts.h"
#include "levels/LootTable.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {

/// A level with living land, on which nobody does anything by himself yet.
class EnemyTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_imp = "Dazurev_1_Root";
    static constexpr const char* k_cave = "Dazurev_Cave_1";

    EnemyTest() {
        EnemyDefinition::LoadEnemyDefs();
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        Shouts::LoadShouts();
        LootTable::SetLevelLootPrefix("Grasslands_");
        MakeBoard(9, 9);
    }

    Enemy& NewEnemy(int x, int y, const char* kind = k_imp) {
        auto& enemy = dynamic_cast<Enemy&>(*DrawnObject::Create(kind));
        enemy.SetRootPosition(board->GetCell(x, y)->Center());
        Frame();
        return enemy;
    }
    static EnemyDefinition& EnemyKind(const char* name = k_imp) {
        return dynamic_cast<EnemyDefinition&>(Kind(name));
    }
    /// True when it comes true in time.
    template <typename Condition>
    static bool ComesTrue(float seconds, Condition&& isTrue) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0 && !isTrue(); --frames) Frame();
        return isTrue();
    }
};

}  // namespace Quorlan::Velmora
