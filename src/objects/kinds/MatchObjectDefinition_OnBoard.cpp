/*
 * Covers what a kind does with the running level: whether it can be sold there, and how an object
 * of it is put on the board. CreateInMetaCell checks the target, creates the object, places it and
 * plays its appearance; CreateInMetaCell_SwoopFrom builds on that and adds the flight from another
 * point.
 */
#include "board/Board.h"
#include "board/Cell.h"
#include "board/MetaCell.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

bool MatchObjectDefinition::Sellable() const {
    const bool isInAwayLevel = Game::CurrentLevel && Game::CurrentLevel->Data().IsALevel();
    // A value of 0 still counts as sellable, -1 doesn't. With no current level the object is
    // treated as being at home.
    return m_baseSellValue >= 0 && !(IsDeadThing && isInAwayLevel);
}

DrawnObject* MatchObjectDefinition::CreateInstance() const {
    return DrawnObject::Create(PrefabName);
}

DrawnObject* MatchObjectDefinition::CreateInMetaCell(const MetaCell& target, bool isLevelLoad,
                                                     bool isFromFreshMapData) const {
    // Checked before anything is created, so a refusal leaves no object behind. Off-grid kinds are
    // refused too, though they wouldn't occupy the cells.
    if (target.Occupied()) {
        const DrawnObject* occupant = target.Anchor().Occupant();
        Report("Trying to create a prefab (" + Name() + " ) in a cell at (" + Numbers::ToText(target.X()) +
               ", " + Numbers::ToText(target.Y()) + ") that is occupied by " +
               (occupant ? occupant->Object().Name() : "something") + "!");
        return nullptr;
    }
    DrawnObject* object = CreateInstance();
    if (!object) return nullptr;
    object->CreatedDuringFreshMapLoad = isFromFreshMapData;
    object->SetRootPosition(target.Center());
    // Off-grid objects are only positioned at the centre; the cells stay free.
    if (RequiresCellPlacement) object->OccupyMetaCell(target);
    // Outside a level load the animation always plays; during one, the board decides.
    if (!isLevelLoad || Board::Instance()->PlayObjectAppearAnimsOnLoad())
        ObjectAnim::PlayNewObjectAppear(*object);
    return object;
}

DrawnObject* MatchObjectDefinition::CreateInMetaCell_SwoopFrom(const MetaCell& target, Engine::Vec2 from,
                                                               bool isLevelLoad) const {
    DrawnObject* object = CreateInMetaCell(target, isLevelLoad);
    // The object is already registered in its target cells when the swoop begins. A null from a
    // failed creation is passed on.
    if (object) Globals::SwoopDropToMetaCell(*object, target, from);
    return object;
}

}  // namespace Quorlan::Velmora
