#include "levels/RewardsOrb.h"

#include <algorithm>

#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/LootOrb.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_label = "Script/Level_OrbRewardsLable";

void MakeLarge(DrawnObject& orb) {
    constexpr float k_scale = 1.5f;
    orb.ScaleRestingScale(k_scale);
    orb.RestoreLocalScale();
    if (Engine::SceneObject* particles =
            Globals::CreateFromPrefab(PrefabDB::kPrefabName_Particles_LevelLootOrb)) {
        particles->SetParent(&orb.Object());
        particles->SetLocalPosition({0, 0.3f, 0.2f});
    }
}

/// In the middle of the view, but beside orbs that float there: they need no cells, so one would cover the
/// other.
MetaCell PlaceInView(const DrawnObject& orb) {
    const Board& board = *Board::Instance();
    const MetaCell middle = board.GetClosestMetaCellToScreenCenter();
    if (!middle) return middle;
    MetaCellSearch search{.near = middle.Center(), .allowDeadCells = true, .allowOccupiedCells = true};
    search.condition = [&orb](const MetaCell& place) {
        constexpr float k_width = 1.3f;
        return std::ranges::none_of(DrawnObject::OffGridObjects, [&](const DrawnObject* other) {
            return other != &orb && other->HasCategory(CategoryID::LootOrbs) &&
                   Engine::Distance(other->Position2D(), place.Center()) < k_width;
        });
    };
    const MetaCell clear = board.GetMetaCellNear(search);
    return clear ? clear : middle;
}

}  // namespace

bool DropRewardsOrb(const std::vector<SaveData_DrawnObject>& records) {
    DrawnObject* orb = LootOrb::Create(records);
    if (!orb) return false;
    MakeLarge(*orb);
    Component_ObjectLabel::ShowTerm(*orb, k_label);
    if (const MetaCell place = PlaceInView(*orb)) {
        Globals::SwoopDropToMetaCell(*orb, place, orb->Position2D());
    } else {
        Globals::SwoopDropToFreeMetaCell(*orb);
    }
    return true;
}

void RestoreRewardsOrb(DrawnObject& orb, const SaveData_DrawnObject& record) {
    // It differs from others by its label alone.
    const auto& label = record.m_objectLabelComponent;
    if (label && label->m_labelText == k_label) MakeLarge(orb);
}

}  // namespace Quorlan::Velmora
