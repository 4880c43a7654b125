#include "events/QLBoostersController.h"

#include <utility>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/MasterObjectMover.h"
#include "economy/Currencies.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "ui/events/Component_NGUI_Modal_BoosterShop.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void QLBoostersController::Describe(Engine::TypeDescriber<QLBoostersController>& type) {
    type.Method("ToggleBooster", &QLBoostersController::ToggleBooster);
}

void QLBoostersController::DeselectBooster() {
    m_state = QLBoosterType::None;
    m_firstSelectionForSwap = nullptr;
}

void QLBoostersController::ToggleBooster(QLBoosterType booster) {
    if (Currencies::GetCurrencyAmount(Boosters::CurrencyOf(booster)) == 0) {
        if (auto* shop = InterfaceParts::Find<Component_NGUI_Modal_BoosterShop>()) shop->Show(booster);
        return;
    }
    const bool wasSelected = m_state == booster;
    DeselectBooster();
    // Who taps twice means to use it.
    Engine::InterfaceInput::DropSecondClick();
    if (wasSelected) return;
    m_state = booster;
    Sounds::Play(&AudioManager::SFX_TapABoostButton);
    UnselectAllItems();
}

void QLBoostersController::UnselectAllItems() {
    for (const Cell* cell : Board::Instance()->AllCells) {
        if (cell->Occupied()) cell->Occupant()->Deselect();
    }
}

bool QLBoostersController::TakesTap(DrawnObject& tapped) {
    const bool isPlaced = tapped.m_metaCell && tapped.m_metaCell.Anchor().IsSticky;
    if (!isPlaced || IsBombSelected()) {
        DeselectBooster();
    } else {
        ProcessTap(tapped);
    }
    return isPlaced;
}

void QLBoostersController::ProcessTap(DrawnObject& placed) {
    if (m_state == QLBoosterType::ShovelSelected) UseShovel(placed);
    if (m_state == QLBoosterType::SwapperSelected) UseSwapper(placed);
}

void QLBoostersController::UseShovel(DrawnObject& placed) {
    DestroyWithImpact(placed);
    Spend(m_shovelsUsed);
    Sounds::Play(&AudioManager::SFX_UseShovel);
}

void QLBoostersController::UseSwapper(DrawnObject& placed) {
    DrawnObject* first = m_firstSelectionForSwap.Get();
    if (!first || first->IsDying()) {
        m_firstSelectionForSwap = &placed;
        return;
    }
    // A larger thing would find no room in the other's place.
    if (first == &placed || !first->HasSameMetaCellSizeAs(placed)) return;
    const MatchObjectDefinition& firstKind = *first->Definition;
    const MatchObjectDefinition& secondKind = *placed.Definition;
    const Engine::Handle<DrawnObject> successors[] = {placed.DestroyAndReplaceWith(firstKind),
                                                      first->DestroyAndReplaceWith(secondKind)};
    Spend(m_swappersUsed);
    for (const Engine::Handle<DrawnObject>& successor : successors) {
        // The merge of the other may have taken it.
        if (!successor || !successor->Idle()) continue;
        successor->CheckForMatchPartners();
        successor->TryActivateMatch();
    }
    Sounds::Play(&AudioManager::SFX_UseSwapper);
}

void QLBoostersController::ProcessBoosterBombTap() {
    QLScorePuzzleLevelController::Instance()->DestroyItemsInPlayArea();
    if (DrawnObject* held = MasterObjectMover::Instance().ActiveObject()) held->Deselect();
    Spend(m_bombsUsed);
    Sounds::Play(&AudioManager::SFX_UseBomb);
}

void QLBoostersController::Spend(std::int32_t& used) {
    ++used;
    Currencies::Charge(Boosters::CurrencyOf(m_state), 1);
    DeselectBooster();
    SaveSet::SaveSoon();
}

void QLBoostersController::DestroyWithImpact(DrawnObject& object) {
    constexpr float k_inFront = 0.5f;
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_EarthImpact,
                                {object.X(), object.Y(), object.GetProperZDepth() - k_inFront});
    object.DestroyDrawnObject();
}

}  // namespace Quorlan::Velmora
