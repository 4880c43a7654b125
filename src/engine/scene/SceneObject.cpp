/*
 * Keeps the scene tree: who hangs where, which objects are active, where they stand in the world,
 * and which components they carry. Active state flows down from parent to child, while world
 * places are only marked stale on a change and worked out when read. Objects enter through
 * EnterWorld and leave through TearDown, which detaches them and hands them to World::Bury. State
 * is written to a whole subtree before its components are told, because their hooks may change the
 * tree again.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <utility>

#include "engine/scene/TaskRunner.h"
#include "engine/scene/World.h"

namespace Quorlan::Engine {

namespace {

// A parent scaled to 0 has no inverse; 0 keeps infinities and NaN out of the local scale.
float Ratio(float a, float b) {
    return b != 0 ? a / b : 0;
}

}  // namespace

SceneObject::SceneObject(std::string name) : m_name(std::move(name)) {}

SceneObject::~SceneObject() {
    // Only objects that never came into the world still own something here.
    for (Component* component : m_components) delete component;
    for (SceneObject* child : m_children) delete child;
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    SceneObject& object = *new SceneObject(std::move(name));
    if (parent) object.m_layer = parent->m_layer;
    // The object must hang in the tree before it enters the world, since ApplyActive reads the
    // parent's state.
    object.AttachTo(parent);
    EnterWorld({&object});
    return object;
}

// Works in three passes over all tops, so that the first hook to run finds every object marked and
// its active flag set. The components are held by handle, as a hook may destroy one that is still
// waiting.
void SceneObject::EnterWorld(const std::vector<SceneObject*>& tops) {
    std::vector<Handle<Component>> changed;
    for (SceneObject* top : tops) top->MarkInWorld();
    for (SceneObject* top : tops) top->ApplyActive(changed);
    for (const Handle<Component>& component : changed) {
        if (component) component->RefreshLive();
    }
}

void SceneObject::MarkInWorld() {
    m_inWorld = true;
    World::CountObject(1);
    for (Component* component : m_components) World::Register(*component);
    for (SceneObject* child : m_children) child->MarkInWorld();
}

void SceneObject::SetLayerOnAll(int layer) {
    m_layer = layer;
    for (SceneObject* child : m_children) child->SetLayerOnAll(layer);
}

void SceneObject::SetActive(bool active) {
    if (m_activeSelf == active) return;
    m_activeSelf = active;
    RefreshActive();
}

void SceneObject::RefreshActive() {
    std::vector<Handle<Component>> changed;
    ApplyActive(changed);
    // Each hook may change the tree, so the components are walked by handle and ask for their state anew.
    for (const Handle<Component>& component : changed) {
        if (component) component->RefreshLive();
    }
}

void SceneObject::ApplyActive(std::vector<Handle<Component>>& changed) {
    // An object without a parent is active only once it is in the world; below it, the parent's
    // state decides.
    const bool active = m_activeSelf && (m_parent ? m_parent->m_active : m_inWorld);
    // Children depend only on their own switch and this state, so an unchanged object ends the
    // walk. A switched-off child under a parent that wakes up stays off, with all below it.
    if (active == m_active) return;
    m_active = active;
    changed.insert(changed.end(), m_components.begin(), m_components.end());
    for (SceneObject* child : m_children) child->ApplyActive(changed);
}

bool SceneObject::IsGoing() const {
    // Destroy marks only the object it is called on, so those below it learn of it by looking
    // upwards.
    for (const SceneObject* object = this; object; object = object->m_parent) {
        if (object->m_going) return true;
    }
    return false;
}

void SceneObject::Destroy() {
    if (m_going) return;
    // The flag also keeps a second call from queueing the object twice.
    m_going = true;
    World::QueueRemoval(*this);
}

// Goes in a fixed order: the subtree is switched off, then its destroy hooks run while it still
// hangs together, and only then is it taken apart. m_gone is set first, so a hook that calls this
// again returns at once.
void SceneObject::DestroyNow() {
    if (m_gone) return;
    m_going = true;
    m_gone = true;
    m_activeSelf = false;
    RefreshActive();
    RunDestroyHooks();
    TearDown();
}

void SceneObject::RunDestroyHooks() {
    const std::vector<Component*> components = GetComponentsBelow<Component>(Search::InactiveToo);
    for (Component* component : components) component->RunDestroyHook();
}

// A hook may have removed a parent, and with it this object, already.
void SceneObject::TearDown() {
    if (!m_inWorld) return;
    m_inWorld = false;
    m_gone = true;
    // A copy, because each child erases itself from m_children in Detach.
    const std::vector<SceneObject*> children = m_children;
    for (SceneObject* child : children) child->TearDown();
    const std::vector<Component*> components = m_components;
    for (Component* component : components) component->TearDown();
    Detach();
    ForgetHandles();
    World::CountObject(-1);
    World::Bury(*this);
}

// --- the tree ---

SceneObject& SceneObject::Top() {
    SceneObject* top = this;
    while (top->m_parent) top = top->m_parent;
    return *top;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* parent = m_parent; parent; parent = parent->m_parent) {
        if (parent == &other) return true;
    }
    return false;
}

// Doesn't leave the old place. An object that already hangs somewhere needs Detach first, as in
// MoveTo, or it would stand in two lists.
void SceneObject::AttachTo(SceneObject* parent) {
    m_parent = parent;
    if (parent) {
        parent->m_children.push_back(this);
        return;
    }
    World::AddRoot(*this);
}

void SceneObject::MoveTo(SceneObject* parent) {
    Detach();
    AttachTo(parent);
    for (Component* component : GetComponentsBelow<Component>()) component->OnMoveInTree();
}

void SceneObject::Detach() {
    if (!m_parent) {
        World::RemoveRoot(*this);
        return;
    }
    std::erase(m_parent->m_children, this);
    m_parent = nullptr;
}

void SceneObject::SetParent(SceneObject* parent) {
    // Refusing the object itself and anything below it keeps the tree free of loops, on which
    // every walk up or down relies.
    if (parent == m_parent || parent == this || (parent && parent->IsBelow(*this))) return;
    // Read before the move, because afterwards the same local values would be measured against the
    // new parent.
    const Vec3 position = Position();
    const Rotation rotation = WorldRotation();
    const Vec3 scale = WorldScale();
    MoveTo(parent);
    const Vec3 parentScale = parent ? parent->WorldScale() : Vec3{1, 1, 1};
    // A world scale of 6 under a parent scaled by 2 becomes a local scale of 3.
    m_localScale = {Ratio(scale.x, parentScale.x), Ratio(scale.y, parentScale.y),
                    Ratio(scale.z, parentScale.z)};
    // SetLocalRotation marks the object as moved even when nothing differs, which also covers the
    // scale written directly above. SetPosition alone may return early.
    SetWorldRotation(rotation);
    SetPosition(position);
    // The new parent may be active where the old one wasn't, or the other way round.
    RefreshActive();
}

void SceneObject::SetParentAtOrigin(SceneObject* parent) {
    if (parent == this || (parent && parent->IsBelow(*this))) return;
    // The same parent is no reason to return here: the place is still reset.
    if (parent != m_parent) MoveTo(parent);
    m_localPosition = {};
    m_localRotation = {};
    m_localEuler = {};
    m_localScale = {1, 1, 1};
    MarkMoved();
    RefreshActive();
}

// Takes one step at a time: "../Icon" goes to the parent, then to its first child named Icon.
// Empty steps and "." stay put, an empty path gives this object, and ".." above the top or an
// unknown name gives null.
SceneObject* SceneObject::FindByPath(std::string_view path) {
    SceneObject* object = this;
    while (object && !path.empty()) {
        const std::size_t slash = std::min(path.find('/'), path.size());
        const std::string_view step = path.substr(0, slash);
        // After the last step there is no slash left; the limit keeps the prefix from being longer
        // than the path.
        path.remove_prefix(std::min(slash + 1, path.size()));
        if (step.empty() || step == ".") continue;
        if (step == "..") {
            object = object->m_parent;
            continue;
        }
        const auto isIt = [step](const SceneObject* child) { return child->m_name == step; };
        const auto found = std::find_if(object->m_children.begin(), object->m_children.end(), isIt);
        object = found == object->m_children.end() ? nullptr : *found;
    }
    return object;
}

// --- the place ---

void SceneObject::MarkMoved() {
    // A stale object's children are stale already: reading any of them reads all above it first.
    if (m_toWorldIsStale) return;
    // Set before the hooks run, so that a component which asks for its object's place in OnMoved
    // gets the new one.
    m_toWorldIsStale = true;
    ++m_placeVersion;
    if (m_hearsMoves) {
        for (Component* component : m_components) component->OnMoved();
    }
    for (SceneObject* child : m_children) child->MarkMoved();
}

const Affine& SceneObject::ToWorld() const {
    if (!m_toWorldIsStale) return m_toWorld;
    m_toWorld = Affine::From(m_localPosition, m_localRotation, m_localScale);
    if (m_parent) m_toWorld = m_parent->ToWorld() * m_toWorld;
    m_toWorldIsStale = false;
    return m_toWorld;
}

void SceneObject::SetPosition(Vec3 position) {
    SetLocalPosition(m_parent ? m_parent->ToWorld().Inverse().Point(position) : position);
}

void SceneObject::SetLocalPosition(Vec3 position) {
    if (m_localPosition == position) return;
    m_localPosition = position;
    MarkMoved();
}

Rotation SceneObject::WorldRotation() const {
    return m_parent ? m_parent->WorldRotation() * m_localRotation : m_localRotation;
}

void SceneObject::SetWorldRotation(Rotation rotation) {
    // World rotation is the parent's times the local one, so the parent's inverse on the left
    // leaves the local part.
    SetLocalRotation(m_parent ? m_parent->WorldRotation().Inverse() * rotation : rotation);
}

void SceneObject::SetLocalRotation(Rotation rotation) {
    m_localRotation = rotation;
    m_localEuler = rotation == Rotation{} ? Vec3{} : rotation.ToEuler();
    MarkMoved();
}

void SceneObject::SetLocalEuler(Vec3 degrees) {
    // Keeps the angles as given, since a turn of 370 degrees could not be told from 10 once it is
    // a rotation.
    m_localEuler = degrees;
    m_localRotation = Rotation::FromEuler(degrees);
    MarkMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    if (m_localScale == scale) return;
    m_localScale = scale;
    MarkMoved();
}

Vec3 SceneObject::WorldScale() const {
    return m_parent ? Scaled(m_parent->WorldScale(), m_localScale) : m_localScale;
}

// --- components ---

Component& SceneObject::AddComponent(const ComponentType& type) {
    Component& component = *type.m_make();
    component.m_object = this;
    component.m_type = &type;
    m_components.push_back(&component);
    // Only ever goes up. It lets MarkMoved pass over the components of objects where none listens.
    m_hearsMoves = m_hearsMoves || type.m_hearsMoves;
    if (m_inWorld) World::Register(component);
    // Comes last, when the component already knows its object and type.
    component.RefreshLive();
    return component;
}

}  // namespace Quorlan::Engine
