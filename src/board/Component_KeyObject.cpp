#include "board/Component_KeyObject.h"

#include "board/Component_KeyIndicator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

namespace {

constexpr Engine::Color k_shadow{0, 0, 0, 0.5f};

void Darken(const Engine::SceneObject& object) {
    auto* sprite = object.GetComponent<Engine::SpriteRenderer>();
    if (!sprite) return;
    sprite->SetTint(k_shadow);
    sprite->SetSortingOrder(sprite->SortingOrder() - 1);
}

}  // namespace

void Component_KeyObject::OnCreate() {
    drawnObject = Object().GetComponent<DrawnObject>();
    Darken(Object());
    for (const Engine::SceneObject* child : Globals::GetChildren(&Object())) Darken(*child);
    CreateIndicator();
    if (auto* collider = Object().GetComponent<Engine::Collider>()) collider->Destroy();
}

void Component_KeyObject::CreateIndicator() {
    constexpr float k_gap = 0.4f;
    DrawnObject* indicator = DrawnObject::Create(PrefabDB::kPrefabName_CloudDungeon_Key);
    if (!indicator) return;
    indicator->SetRootPosition(
        {drawnObject->X(), Globals::GetTotalBounds(*drawnObject->Root()).Max().y + k_gap});
    keyIndicator = indicator->Object().GetComponent<Component_KeyIndicator>();
}

void Component_KeyObject::MakeDead() {
    if (keyIndicator) keyIndicator->MakeDead();
}
void Component_KeyObject::MakeAlive() {
    if (keyIndicator) keyIndicator->MakeAlive();
}
void Component_KeyObject::ValidUnlockPending() {
    if (keyIndicator) keyIndicator->ValidUnlockPending();
}
void Component_KeyObject::ValidUnlockPending_Ended() {
    if (keyIndicator) keyIndicator->ValidUnlockPending_Ended();
}

void Component_KeyObject::DestroySilhouette() {
    drawnObject->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

void Component_KeyObject::OnDestroy() {
    if (!keyIndicator || Engine::World::IsChangingScenes()) return;
    keyIndicator->Object().GetComponent<DrawnObject>()->DestroyDrawnObject();
}

}  // namespace Quorlan::Velmora
