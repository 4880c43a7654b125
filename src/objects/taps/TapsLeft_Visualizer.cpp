#include "objects/taps/TapsLeft_Visualizer.h"

#include <algorithm>

#include "board/Component_FilledWithDeath.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Renderer.h"
#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

void TapsLeft_Visualizer::OnStart() {
    Init();
}

void TapsLeft_Visualizer::Init() {
    if (std::exchange(m_initialized, true)) return;
    const Engine::SceneObject* parent = Object().Parent();
    m_drawnObject = parent ? parent->GetComponent<DrawnObject>() : nullptr;
    if (!m_drawnObject) {
        return KillSelf(
            "TapsLeft_Visualizer was not a direct child of a DrawnObject. It needs to be. Suiciding now.");
    }
    for (Engine::SceneObject* locator : Object().Children()) {
        m_slots.push_back({locator, {}, false});
        // Its box says how wide the picture is; the finger must meet the object itself.
        if (auto* box = locator->GetComponent<Engine::BoxCollider>()) box->SetEnabled(false);
    }
    if (m_slots.empty()) {
        return KillSelf(
            "TapsLeft_Visualizer has no children. It expects 1 or more child game objects to use as "
            "locators for the icons it will show.");
    }
    const OnTapBehaviorDefinition* tap = m_drawnObject->Definition->TapBehavior.get();
    if (!tap) {
        return KillSelf("TapsLeft_Visualizer is part of a DrawnObject with no TapBehavior. Killing self.");
    }
    m_drawnIconPrefab = tap->CreateOnTap ? tap->CreateOnTap->GetDefaultLootPrefab() : nullptr;
    if (!m_drawnIconPrefab) {
        KillSelf(
            "TapsLeft_Visualizer is part of a DrawnObject with no DefaultLoot in a TapBehavior that we can "
            "use to create the DrawnIcon for the visuals.");
    }
}

void TapsLeft_Visualizer::KillSelf(const std::string& problem) {
    Engine::DeveloperErrors::Report(problem);
    m_slots.clear();
    SetEnabled(false);
    Destroy();
}

std::int32_t TapsLeft_Visualizer::GetNumActiveIcons() const {
    return static_cast<std::int32_t>(
        std::count_if(m_slots.begin(), m_slots.end(), [](const Slot& slot) { return slot.isDrawn; }));
}

void TapsLeft_Visualizer::TapAmountChanged() {
    Init();
    const auto slotCount = static_cast<std::int32_t>(m_slots.size());
    const std::int32_t wanted = slotCount > 0 ? std::clamp(m_drawnObject->m_tapsLeft, 0, slotCount) : 0;
    const bool gains = GetNumActiveIcons() < wanted;
    while (GetNumActiveIcons() < wanted) {
        Slot& slot = *PickSlot(false);
        if (!slot.icon) CreateIconInSlot(slot);
        if (!slot.icon) return;
        EnableIconInSlot(slot);
    }
    // Once for all of them, and not for each thing of a level that loads.
    if (gains && Game::CurrentLevel && Game::CurrentLevel->LoadComplete)
        Sounds::PlayAt(&AudioManager::SFX_ObjectGrowsOrMiscAppears, m_drawnObject->Position());
    while (GetNumActiveIcons() > wanted) HideIconInSlot(*PickSlot(true));
}

TapsLeft_Visualizer::Slot* TapsLeft_Visualizer::PickSlot(bool isDrawn) {
    std::vector<Slot*> slots;
    for (Slot& slot : m_slots) {
        if (slot.isDrawn == isDrawn) slots.push_back(&slot);
    }
    return Globals::RandomElement(slots);
}

void TapsLeft_Visualizer::CreateIconInSlot(Slot& slot) const {
    constexpr float k_inFront = -0.1f;
    slot.icon = DrawnObject::CreateIcon_ForInWorld(m_drawnIconPrefab);
    if (!slot.icon) return;
    if (const auto* box = slot.locator->GetComponent<Engine::BoxCollider>()) {
        // As wide as the box will be with the thing at rest, which may just be growing.
        slot.icon->SetLocalScaleToXOnLargestSide(box->Size().x);
        slot.icon->m_restingScale = slot.icon->Object().LocalScale();
    }
    slot.icon->Root()->SetParentAtOrigin(slot.locator.Get());
    slot.icon->SetLocalRootPosition(0, 0, k_inFront);
    // Hearts that fly can't be touched; here they are a part of the thing.
    if (auto* shape = slot.icon->Object().GetComponent<Engine::Collider>()) shape->SetEnabled(true);
    // What flies in life hangs on the thing here, and dies with it.
    if (slot.icon->Renderer() && m_drawnObject->Renderer())
        slot.icon->Renderer()->SetSortingLayer(m_drawnObject->m_originalSortingLayerID);
    if (m_drawnObject->Dead()) m_drawnObject->DeathComponent->UpdateRendererSetAndAlignVisuals();
}

void TapsLeft_Visualizer::EnableIconInSlot(Slot& slot) const {
    slot.isDrawn = true;
    slot.icon->Root()->SetActive(true);
    ObjectAnim::PlayNewObjectAppear(*slot.icon, false);
}

void TapsLeft_Visualizer::HideIconInSlot(Slot& slot) {
    slot.icon->Root()->SetActive(false);
    slot.isDrawn = false;
}

void TapsLeft_Visualizer::OnDestroy() {
    for (const Slot& slot : m_slots) {
        if (slot.icon) slot.icon->DestroyDrawnObject_UI_Icon();
    }
}

}  // namespace Quorlan::Velmora
