#include "board/Board.h"
#include "board/ChainMatchInfo.h"
#include "creatures/Shooter.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

void DrawnObject::DestroyDrawnObject(DeathReasonID reason) {
    m_deathReason = reason;
    if (DEBUG::PrintObjectDestruction) {
        Globals::LogDebugMessage("Destroying: " + ToString() + " (Reason: " + EnumText::Of(reason) + ")");
    }
    SetState(MatchStateID::Death);
    // Else the info bar would go on about what is no more.
    if (m_selected) Deselect();
    LeaveMatch();
    // A leader's own outputs still have to join its chain.
    if (reason != DeathReasonID::MasterMatched) ChainMatchInfo::PingFromDyingMatchSlaveInput(*this);
    // A loaded shot is below it, but an object of its own.
    if (Shooter* launcher = Launcher()) launcher->StopShooting();
    if (s_dropTargetMostRecentTarget == this) HideDropTargetHighlightAndInfo();
    RemoveGreenArrow();
    if (m_targetMetaCell) m_targetMetaCell.UnhighlightAnyRedCells();
    ClearCurrentPushList();
    VacateMetaCell();
    m_targetMetaCell = {};
    ClearMatchPartners();
    RemoveHighlight();
    DetachProgressBar();
    RemoveFromCategoryLists();
    Tween::StopTweensOn(*this);
    m_destroyedProperly = true;
    if (!m_root) return;
    if (!m_onDestroyCalled) m_root->Destroy();
    m_root->SetActive(false);
}

void DrawnObject::DestroyDrawnObject_UI_Icon() {
    if (DEBUG::PrintObjectDestruction)
        Globals::LogDebugMessage("Destroying DrawnObject as Icon: " + ToString());
    Tween::StopTweensOn(*this);
    m_destroyedProperly = true;
    if (!m_root || m_onDestroyCalled) return;
    m_root->Destroy();
    m_root->SetActive(false);
}

void DrawnObject::OnDestroy() {
    m_onDestroyCalled = true;
    if (m_destroyedProperly || Engine::World::IsChangingScenes()) return;
    if (!HasSavablePosition()) {
        DestroyDrawnObject_UI_Icon();
        return;
    }
    Report("DrawnObject has been destroyed, but somehow DestroyDrawnObject() was never called on it: " +
           ToString());
    DestroyDrawnObject(DeathReasonID::Error);
}

bool DrawnObject::HasSameMetaCellSizeAs(const DrawnObject& other) const {
    return Definition->WidthInTiles == other.Definition->WidthInTiles &&
           Definition->HeightInTiles == other.Definition->HeightInTiles;
}

DrawnObject* DrawnObject::DestroyAndReplaceWith(const MatchObjectDefinition& newDefinition,
                                                bool wasConstructed) {
    const bool fitsHere = newDefinition.WidthInTiles <= Definition->WidthInTiles &&
                          newDefinition.HeightInTiles <= Definition->HeightInTiles;
    const Engine::Vec2 place = Position2D();
    // What needs more room looks for it around here, or waits in an orb.
    DrawnObject* successor = fitsHere ? Create(newDefinition.Prefab())
                                      : CreateAtPointAndSwoopToFreeCell(newDefinition.Prefab(), place);
    if (!successor) return nullptr;
    successor->m_justBuilt = wasConstructed;
    const MetaCell mine = m_targetMetaCell ? m_targetMetaCell : m_metaCell;
    DestroyDrawnObject(DeathReasonID::Replaced);
    if (!fitsHere) return successor;

    successor->SetRootPosition(place);
    if (newDefinition.RequiresCellPlacement) {
        const bool isSameSize = mine && mine.Width() == newDefinition.WidthInTiles &&
                                mine.Height() == newDefinition.HeightInTiles;
        const MetaCell target =
            isSameSize ? mine
                       : Board::Instance()->GetMetaCell_CenteredOn(mine ? mine.Center() : place, *successor);
        // What flew may have been above a hole, or above other things.
        if (!target || target.Occupied()) {
            return Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*successor, true);
        }
        successor->SetRootPosition(target.Center());
        successor->OccupyMetaCell(target);
    }
    ObjectAnim::PlayNewObjectAppear(*successor);
    CreateMatchParticlesFor(*successor);
    successor->PlayMatchCreatedSound();
    return successor;
}

}  // namespace Quorlan::Velmora
