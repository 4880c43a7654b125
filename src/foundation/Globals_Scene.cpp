/*
 * Creates scene objects from templates, and offers screen, distance, vector, memory and logging
 * helpers. Creation takes a template or its name. A name goes through PrefabDB::GetPrefab, and
 * VerifyPrefab then turns a null template away before its TemplateName() is read. Callers must
 * therefore expect a null object. The helpers keep no state of their own; logging depends on
 * switches that live elsewhere.
 */
#include <malloc.h>

#include <chrono>
#include <cmath>

#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

namespace {

float FiniteOrZero(float value) {
    return std::isfinite(value) ? value : 0;
}

void ReportVector(const std::string& text) {
    Engine::DeveloperErrors::Report("Found vector with NaN or Infinity:" + text);
}

}  // namespace

bool Globals::VerifyPrefab(ObjectTemplate prefab) {
    if (!prefab) {
        Engine::DeveloperErrors::Report(
            "Trying to create from a prefab that is null! Oh Noes! (Yes, you are passing in NULL to a "
            "Globals::Create call)");
        return false;
    }
    if (DEBUG::PrintObjectCreation)
        LogDebugMessage("Creating Game Object from Prefab: " + prefab->TemplateName());
    return true;
}

Engine::SceneObject* Globals::CreateFromPrefab(ObjectTemplate prefab) {
    return VerifyPrefab(prefab) ? Engine::Templates::Create(prefab->TemplateName()) : nullptr;
}

Engine::SceneObject* Globals::CreateFromPrefab(std::string_view prefabName) {
    // An unknown name is reported twice: by GetPrefab, and by VerifyPrefab for the null it
    // returned.
    return CreateFromPrefab(PrefabDB::GetPrefab(prefabName));
}

Engine::SceneObject* Globals::CreateFromPrefabAt(ObjectTemplate prefab, Engine::Vec3 position) {
    return VerifyPrefab(prefab) ? Engine::Templates::CreateAt(prefab->TemplateName(), position) : nullptr;
}

Engine::SceneObject* Globals::CreateFromPrefabAt(std::string_view prefabName, Engine::Vec3 position) {
    // Unlike the overload that takes a template, this creates the object first and moves it
    // afterwards, so for a moment it stands where CreateFromPrefab put it.
    Engine::SceneObject* object = CreateFromPrefab(prefabName);
    if (object) object->SetPosition(position);
    return object;
}

Engine::SceneObject* Globals::CreateNewRoot() {
    return CreateFromPrefab(PrefabDB::kPrefabName_Root);
}

Engine::Vec3 Globals::GetScreenCenter_Screenpace() {
    return Engine::Vec3(Engine::Input::ScreenSize() * 0.5f);
}

Engine::Vec3 Globals::GetScreenCenter_WorldSpace() {
    const Engine::Camera* camera = Engine::Camera::Main();
    // Without a main camera the result is a default Vec3, which a caller can't tell from a real
    // position.
    return camera ? camera->ScreenToWorld(GetScreenCenter_Screenpace()) : Engine::Vec3();
}

float Globals::DistanceBetween(const Engine::SceneObject& obj1, const Engine::SceneObject& obj2) {
    // Depth is left out: objects at (0, 0, 5) and (3, 4, 0) are 5 apart.
    return Engine::Distance(obj1.Position().XY(), obj2.Position().XY());
}

Engine::Vec3 Globals::InfinityAndNaNCheck(Engine::Vec3 vec) {
    const Engine::Vec3 checked{FiniteOrZero(vec.x), FiniteOrZero(vec.y), FiniteOrZero(vec.z)};
    // A NaN equals nothing, not even itself, so a replaced component makes the comparison fail.
    // (1, NaN, 2) is reported and comes back as (1, 0, 2).
    if (checked == vec) return vec;
    ReportVector("(" + Numbers::ToText(vec.x) + ", " + Numbers::ToText(vec.y) + ", " +
                 Numbers::ToText(vec.z) + ")");
    return checked;
}

Engine::Vec2 Globals::InfinityAndNaNCheck(Engine::Vec2 vec) {
    const Engine::Vec2 checked{FiniteOrZero(vec.x), FiniteOrZero(vec.y)};
    if (checked == vec) return vec;
    ReportVector("(" + Numbers::ToText(vec.x) + ", " + Numbers::ToText(vec.y) + ")");
    return checked;
}

void Globals::GarbageCollect() {
    const auto start = std::chrono::steady_clock::now();
    // This hands free heap memory back to the system; it destroys no objects.
    malloc_trim(0);
    const auto elapsed = std::chrono::steady_clock::now() - start;
    const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(elapsed).count();
    LogDebugMessage("Garbage Collected. Elapsed milliseconds: " + std::to_string(milliseconds));
}

void Globals::LogDebugMessage(std::string_view message) {
    if (Engine::DebugSwitches::k_isDebugBuild && DEBUG::PrintDebugLogMessages) Engine::Log::Info(message);
}

}  // namespace Quorlan::Velmora
