#include <algorithm>
#include <array>
#include <functional>

#include "analytics/AnalyticsWords.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/FogMap.h"
#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceInput.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::Vec3;
using Engine::DeveloperErrors::Report;

namespace {

ObjectTemplate RollEggProxy() {
    return LootTable::LootTables.Item(LootTable::k_LOOT_FOR_HOME_EGG_PROXY_BELOW_MIN_DP).DropPrefab();
}

/// The placeholder egg of maps and loot stands for one of the level's own.
ObjectTemplate PickLevelEgg() {
    const std::string ofThisMap =
        Board::Exists() ? Globals::RandomElement(Board::Instance()->LevelEggPrefabNames) : "";
    const MatchObjectDefinition* egg = MatchObjectDefinition::Find(ofThisMap);
    if (!egg && Game::CurrentLevel) egg = Game::CurrentLevel->Data().GetRandomEggRewardDef();
    if (!egg) egg = MatchObjectDefinition::Find(Globals::k_DEFAULT_EGG);
    if (!egg) return nullptr;
    const bool isAwayLevel = !Game::InAHomeArea() && !Game::InAnEventArea() && !Game::InAChallengeArea();
    if (isAwayLevel || egg->LEVEL_EGG_HomeProxy.empty()) return egg->Prefab();
    const std::int32_t power = Monster::TotalDragonPower;
    const std::int32_t neededPower = egg->LEVEL_EGG_Proxy_MinDragonPower;
    if (!Game::InAHomeArea() || power < neededPower) return RollEggProxy();
    const auto powerForTheBetter = static_cast<std::int32_t>(
        static_cast<float>(neededPower) * Globals::k_minDragonPowerMultiplierToDropT2ProxyChest);
    const bool isBetter = !egg->LEVEL_EGG_HomeProxy_Tier2.empty() && power >= powerForTheBetter &&
                          Globals::Chance(Globals::k_chanceOfTier2HomeEggProxyChest);
    return PrefabDB::GetPrefab(isBetter ? egg->LEVEL_EGG_HomeProxy_Tier2 : egg->LEVEL_EGG_HomeProxy);
}

/// What a new thing of this template really is, here and now.
ObjectTemplate Substitute(ObjectTemplate prefab) {
    if (prefab->TemplateName() == Globals::k_LEVEL_EGG) return PickLevelEgg();
    const auto* definition = MatchObjectDefinition::Find(prefab->TemplateName());
    const bool isOutOfPlace =
        definition && definition->HasCategory(CategoryID::NotInEvents) && Game::InAnEventArea();
    return isOutOfPlace ? RollEggProxy() : prefab;
}

bool IsSeenAt(Vec2 point) {
    const CameraManager& camera = *CameraManager::Instance();
    return camera.Shows(point) &&
           !Engine::InterfaceInput::WidgetAt(CameraManager::Camera()->WorldToScreen(Vec3(point)).XY());
}

/// Near the center. What needs no cells may come down above others.
MetaCellSearch PlaceFor(const MatchObjectDefinition& kind, Vec2 center) {
    MetaCellSearch search;
    search.width = kind.WidthInTiles;
    search.height = kind.HeightInTiles;
    search.allowOccupiedCells = !kind.RequiresCellPlacement;
    return search.Around(Board::Instance()->GetMetaCell_CenteredOn(center, search.width, search.height));
}

/// Fog hides it, or something that the player can't move.
bool IsHidden(const MetaCell& place) {
    constexpr Vec2 k_lowerHalf{0, 0.15f};
    constexpr Vec2 k_upperHalf{0, 0.45f};
    return Board::Instance()->m_fogMap->Touches(place) ||
           Globals::IsCoveredForGood(place.Center() + k_lowerHalf) ||
           Globals::IsCoveredForGood(place.Center() + k_upperHalf);
}

/// The nearest place where the player sees it and can touch it.
MetaCell FindPlaceInSight(const MatchObjectDefinition& kind, Vec2 center) {
    const auto isFree = [](const MetaCell& place) { return place.GetOccupants().empty(); };
    const auto isBelowNothing = [](const MetaCell& place) {
        return place.Anchor().GetOffGridObjectsAboveMe().empty();
    };
    const auto isUncovered = [](const MetaCell& place) {
        constexpr Vec2 k_topOfThing{0, 0.6f};
        return IsSeenAt(place.Center()) && IsSeenAt(place.Center() + k_topOfThing);
    };
    MetaCellSearch search = PlaceFor(kind, center);
    search.condition = isUncovered;
    // The question that the player has just answered covers the screen for another moment.
    const bool isAllCovered = !Board::Instance()->GetMetaCellNear(search);
    const auto isSeen = [&](const MetaCell& place) { return isAllCovered || isUncovered(place); };
    const auto isOnScreen = [](const MetaCell& place) {
        return CameraManager::Instance()->Shows(place.Center());
    };
    const auto isOpen = [](const MetaCell& place) { return !IsHidden(place); };
    // Where not all can be had, the first of them is given up.
    const std::array<std::function<bool(const MetaCell&)>, 5> wishes{isFree, isBelowNothing, isSeen,
                                                                     isOnScreen, isOpen};
    for (auto first = wishes.begin();; ++first) {
        search.condition = [&](const MetaCell& place) {
            return std::all_of(first, wishes.end(), [&](const auto& isMet) { return isMet(place); });
        };
        const MetaCell place = Board::Instance()->GetMetaCellNear(search);
        if (place || first == wishes.end()) return place;
    }
}

/// For what needs no cells. Not all at the same point, or two would look like one.
Vec2 FindPointInSight(const MatchObjectDefinition& kind, Vec2 center) {
    constexpr float k_aside = 0.15f;
    const MetaCell place = FindPlaceInSight(kind, center);
    const Vec2 point = place ? place.Center() : center;
    return point + Vec2{Globals::Random(-k_aside, k_aside), Globals::Random(-k_aside, k_aside)};
}

}  // namespace

DrawnObject* DrawnObject::Instantiate(ObjectTemplate prefab) {
    Engine::SceneObject* instance = Globals::CreateFromPrefab(prefab);
    auto* object = instance ? instance->GetComponentBelow<DrawnObject>(Engine::Search::InactiveToo) : nullptr;
    if (!object) return nullptr;
    object->SetDefinition(prefab);
    if (object->Definition) return object;
    object->DestroyDrawnObject(DeathReasonID::Error);
    return nullptr;
}

DrawnObject* DrawnObject::Create(ObjectTemplate prefab, ObjectTemplate particles, float particlesZPush) {
    if (!Globals::VerifyPrefab(prefab)) return nullptr;
    DrawnObject* object = Instantiate(Substitute(prefab));
    if (object && particles) object->AddParticles(particles, particlesZPush);
    return object;
}

DrawnObject* DrawnObject::Create(std::string_view prefabName) {
    return Create(PrefabDB::GetPrefab(prefabName));
}

void DrawnObject::AddParticles(ObjectTemplate particles, float zPush) {
    Engine::SceneObject* effect =
        Globals::CreateFromPrefabAt(particles, {X(), Y(), GetProperZDepth() + zPush});
    if (effect) effect->SetParent(m_root.Get());
}

void DrawnObject::AppearWithEffects(ObjectTemplate particles, float particlesZPush, bool shakeCamera) {
    if (particles) AddParticles(particles, particlesZPush);
    if (shakeCamera) Tween::ShakeCamera_VerticalImpact();
}

DrawnObject* DrawnObject::CreateAtPointAndSwoopToFreeCell(ObjectTemplate prefab, Vec2 point, LootOrb* orb,
                                                          ObjectTemplate particles, bool shakeCamera,
                                                          float particlesZPush) {
    if (!prefab) {
        Report("Trying to create a null prefab, most likely from requesting a prefab for an malformed ID.");
        return nullptr;
    }
    const bool isTooFull = Board::Instance()->BoardTooFullFor(prefab);
    if (isTooFull && orb) {
        orb->AddTreasure(prefab);
        return &orb->BoardObject();
    }
    DrawnObject* object = isTooFull ? LootOrb::Create(prefab) : Create(prefab);
    if (!object) return nullptr;
    object->SetRootPosition(point);
    ObjectAnim::PlayNewObjectAppear(*object);
    CreateMatchParticlesFor(*object);
    object = Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*object, true);
    object->AppearWithEffects(particles, particlesZPush, shakeCamera);
    return object;
}

DrawnObject* DrawnObject::CreateAtPointAndSwoopToFreeCell(std::string_view prefabName, Vec2 point) {
    return CreateAtPointAndSwoopToFreeCell(PrefabDB::GetPrefab(prefabName), point);
}

DrawnObject* DrawnObject::CreateInFreeCell(ObjectTemplate prefab, const FreeCellOptions& options) {
    const auto* definition = prefab ? MatchObjectDefinition::Find(prefab->TemplateName()) : nullptr;
    if (!definition) return nullptr;
    const Board& board = *Board::Instance();
    const Vec2 center = options.searchCenter ? *options.searchCenter
                                             : CameraManager::Instance()->ScreenCenterWorldCoords().XY();
    MetaCell target;
    if (definition->RequiresCellPlacement && !board.BoardTooFullFor(*definition)) {
        target = options.isSeen ? FindPlaceInSight(*definition, center)
                                : board.GetMetaCellNear(PlaceFor(*definition, center));
    }
    const bool hasPlace = target || !definition->RequiresCellPlacement;
    if (!hasPlace || options.forceLootOrb) {
        LootBundle gift;
        gift.AddGift(prefab);
        DrawnObject* orb = options.allowLootOrb ? LootOrb::Create(gift) : nullptr;
        if (!orb) return nullptr;
        orb->SetRootPosition(center);
        ObjectAnim::PlayNewObjectAppear(*orb);
        if (options.isSeen) {
            const Vec2 place = FindPointInSight(*orb->Definition, center);
            orb->SwoopOffGridTo(place.x, place.y);
        } else {
            Globals::SwoopDropToFreeMetaCell(*orb);
        }
        return orb;
    }
    DrawnObject* object = Create(prefab);
    if (!object) return nullptr;
    object->m_onTapCostPaid = true;
    if (target) {
        object->OccupyMetaCell(target);
        object->SetRootPosition(target.Center());
    } else if (options.isSeen) {
        object->SetRootPosition(FindPointInSight(*definition, center));
    } else if (const Cell* cell = board.GetRandomLivingCell(true)) {
        object->SetRootPosition(cell->Center());
    }
    ObjectAnim::PlayNewObjectAppear(*object);
    object->AppearWithEffects(options.particles, options.particlesZPush, options.shakeCamera);
    ObjectEvents::Chest(AnalyticsWords::EVENT_DATA_VALUE__CHEST_GET, *object);
    return object;
}

DrawnObject* DrawnObject::CreateAndSwoopAndSetCustomLootBundle(ObjectTemplate prefab, Vec2 point,
                                                               ObjectTemplate loot, ObjectTemplate particles,
                                                               bool shakeCamera, float particlesZPush) {
    DrawnObject* object = Create(prefab);
    if (!object) return nullptr;
    object->CustomLootBundle().AddLoot(loot);
    object->SetRootPosition(point);
    ObjectAnim::PlayNewObjectAppear(*object);
    CreateMatchParticlesFor(*object);
    object = Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*object, true);
    object->AppearWithEffects(particles, particlesZPush, shakeCamera);
    return object;
}

DrawnObject* DrawnObject::CreateIcon_ForInWorld(ObjectTemplate prefab) {
    DrawnObject* icon = Instantiate(prefab);
    if (icon) icon->InitAsIcon();
    return icon;
}

}  // namespace Quorlan::Velmora
