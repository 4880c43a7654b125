#include "objects/ObjectEvents.h"

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/Rarity.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/VLUtils.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

std::int64_t IdOf(const DrawnObject& object) {
    return static_cast<std::int64_t>(object.GUID());
}

bool IsCommon(const DrawnObject& object) {
    return object.Definition->Rarity && object.Definition->Rarity->Rareness == RarityID::Common;
}

}  // namespace

void ObjectEvents::Used(const DrawnObject& object) {
    if (IsCommon(object)) return;
    QLAnalyticsHelper::SendUseEvent(Game::CurrentLevel->ID(), object.Definition, IdOf(object),
                                    Game::InAHomeArea());
}

void ObjectEvents::Merged(const DrawnObject& leader, std::int32_t inputs) {
    if (IsCommon(leader)) return;
    QLAnalyticsHelper::SendMergeEvent(Game::CurrentLevel->ID(), leader.Definition, IdOf(leader), inputs,
                                      leader.ChainReactionDepth, Game::InAHomeArea());
}

void ObjectEvents::Trashed(const DrawnObject& object) {
    QLAnalyticsHelper::SendDestroyItemEvent(Game::CurrentLevel->ID(), object.Definition, IdOf(object));
    Chest(AnalyticsWords::EVENT_DATA_VALUE__CHEST_DESTROY, object);
}

void ObjectEvents::Chest(const char* type, const DrawnObject& object) {
    if (!VLUtils::IsGemLockedChest(object)) return;
    QLAnalyticsHelper::SendChestEvent(type, Game::CurrentLevel->ID(), object.Definition, IdOf(object));
}

}  // namespace Quorlan::Velmora
