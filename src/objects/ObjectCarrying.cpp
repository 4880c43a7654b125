#include "objects/ObjectCarrying.h"

#include "board/MetaCell.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "fx/Sounds.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

DrawnObject& ObjectCarrying::Self() {
    return static_cast<DrawnObject&>(*this);
}

void ObjectCarrying::YouAreBeingCarried(DrawnObject& carrier) {
    DrawnObject& self = Self();
    if (!self.SetState(MatchStateID::BeingCarried)) return;
    self.SetLocalScaleToXOnLargestSide(k_CarryObjectSize);
    if (self.Renderer() && carrier.Renderer()) {
        self.Renderer()->SetSortingLayer(carrier.Renderer()->SortingLayer());
    }
    const float ownOffset = self.LocalPositionAnimTarget()->LocalPosition().y;
    // Above its head as that is held at rest: it may be bowed now.
    const float top = carrier.Y() + carrier.m_originalHeightOffsetToTop;
    self.SetRootPosition({carrier.X(), top - k_CarryObjectSize * ownOffset});
    self.Root()->SetParent(carrier.LocalPositionAnimTarget());
    ObjectAnim::PlayNewObjectAppear(self, false);
}

void ObjectCarrying::BeDroppedFromCarry(const MetaCell& target) {
    DrawnObject& self = Self();
    self.Root()->SetParent(nullptr);
    const bool hasCells = self.RequiresCellPlacement() && target;
    if (hasCells) {
        self.OccupyMetaCell(target);
        ObjectAnim::PlayDropFromCarry(self, target.Center());
    } else {
        ObjectAnim::PlayDropFromCarry_ScaleUpOnly(self);
    }
    Sounds::PlayAt(&AudioManager::SFX_Bundle_DropFromCarryHitGround, BundlePlayTypeID::Random,
                   Engine::Vec3(hasCells ? target.Center() : self.Position2D()));
    self.SetState(MatchStateID::Idle);
    if (self.Renderer()) self.Renderer()->SetSortingLayer(self.m_originalSortingLayerID);
    self.TryAddTapArrow(false);
    self.TryPlayUniqueAppearSound();
}

void ObjectCarrying::YouAreGoingToBeDroppedIntoLootOrbFromCarry() {
    Self().Root()->SetParent(nullptr);
    Self().SetState(MatchStateID::Idle);
}

}  // namespace Quorlan::Velmora
