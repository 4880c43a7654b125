#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Transform.h"

namespace Quorlan::Engine {

/// Whether a search also looks at objects that are switched off.
enum class Search { ActiveOnly, InactiveToo };

/// A named place in the scene that carries components and child objects.
class SceneObject : public Referable {
  public:
    /// A new, empty, active object in the current scene, at its parent's origin and on its parent's layer.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    ~SceneObject() override;

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    /// The template this was made from, and stays known by; empty for objects made in code.
    const std::string& TemplateName() const { return m_templateName; }

    /// Which cameras see it and which pointers reach it.
    int Layer() const { return m_layer; }
    void SetLayer(int layer) { m_layer = layer; }
    void SetLayerOnAll(int layer);

    /// Its own switch; see IsActive for what its parents make of it.
    bool IsActiveSelf() const { return m_activeSelf; }
    bool IsActive() const { return m_active; }
    void SetActive(bool active);

    /// At the end of the frame, with all below it. Until then it stays as it was, but for IsGoing.
    void Destroy();
    void DestroyNow();
    bool IsGoing() const;
    /// Stays when the scene changes. Only for objects without a parent.
    void SurviveSceneChanges() { m_survives = true; }

    // --- the tree ---
    SceneObject* Parent() const { return m_parent; }
    SceneObject& Top();
    const std::vector<SceneObject*>& Children() const { return m_children; }
    /// The object keeps its place in the world.
    void SetParent(SceneObject* parent);
    /// The object goes to its parent's origin, with scale 1 and no rotation.
    void SetParentAtOrigin(SceneObject* parent);
    bool IsBelow(const SceneObject& other) const;
    /// By path: "Panel/Title"; ".." is the parent, "." the object itself.
    SceneObject* FindByPath(std::string_view path);

    // --- the place ---
    Vec3 Position() const { return ToWorld().origin; }
    void SetPosition(Vec3 position);
    Vec3 LocalPosition() const { return m_localPosition; }
    void SetLocalPosition(Vec3 position);
    Rotation WorldRotation() const;
    void SetWorldRotation(Rotation rotation);
    Rotation LocalRotation() const { return m_localRotation; }
    void SetLocalRotation(Rotation rotation);
    /// Degrees about each axis, as last set.
    Vec3 LocalEuler() const { return m_localEuler; }
    void SetLocalEuler(Vec3 degrees);
    Vec3 LocalScale() const { return m_localScale; }
    void SetLocalScale(Vec3 scale);
    /// The product of all scales down to here.
    Vec3 WorldScale() const;
    const Affine& ToWorld() const;
    /// Rises when the place in the world has changed since ToWorld was last read.
    std::uint32_t PlaceVersion() const { return m_placeVersion; }

    // --- components ---
    template <class T>
    T& AddComponent() {
        return static_cast<T&>(AddComponent(ComponentType::Of<T>()));
    }
    Component& AddComponent(const ComponentType& type);
    const std::vector<Component*>& Components() const { return m_components; }

    template <class T>
    T* GetComponent() const {
        for (Component* component : m_components) {
            if (T* found = dynamic_cast<T*>(component)) return found;
        }
        return nullptr;
    }
    /// On this object or the first below it, depth first.
    template <class T>
    T* GetComponentBelow(Search search = Search::ActiveOnly) const {
        if (search == Search::ActiveOnly && !m_active) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const SceneObject* child : m_children) {
            if (T* found = child->GetComponentBelow<T>(search)) return found;
        }
        return nullptr;
    }
    /// On this object and all below it, depth first.
    template <class T>
    std::vector<T*> GetComponentsBelow(Search search = Search::ActiveOnly) const {
        std::vector<T*> found;
        CollectComponentsBelow(search, found);
        return found;
    }
    /// On this object or the nearest above it.
    template <class T>
    T* GetComponentAbove() const {
        for (const SceneObject* object = this; object; object = object->m_parent) {
            if (T* found = object->GetComponent<T>()) return found;
        }
        return nullptr;
    }

    template <class T>
    void CollectComponentsBelow(Search search, std::vector<T*>& found) const {
        if (search == Search::ActiveOnly && !m_active) return;
        for (Component* component : m_components) {
            if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
        }
        for (const SceneObject* child : m_children) child->CollectComponentsBelow(search, found);
    }

  private:
    friend class World;
    friend class TemplateBuilder;
    friend class Component;

    explicit SceneObject(std::string name);
    void AttachTo(SceneObject* parent);
    void MoveTo(SceneObject* parent);
    void Detach();
    /// For trees that were built aside: from now on they are part of the scene. All are active before the
    /// first hook runs.
    static void EnterWorld(const std::vector<SceneObject*>& tops);
    void MarkInWorld();
    /// Brings the subtree's effective active state, and with it the components' hooks, up to date.
    void RefreshActive();
    void ApplyActive(std::vector<Handle<Component>>& changed);
    void RunDestroyHooks();
    void TearDown();
    void MarkMoved();

    std::string m_name;
    std::string m_templateName;
    SceneObject* m_parent = nullptr;
    std::vector<SceneObject*> m_children;
    std::vector<Component*> m_components;
    int m_layer = 0;
    bool m_activeSelf = true;
    bool m_active = false;
    bool m_inWorld = false;
    bool m_survives = false;
    bool m_going = false;
    bool m_gone = false;
    bool m_hearsMoves = false;

    Vec3 m_localPosition;
    Rotation m_localRotation;
    Vec3 m_localEuler;
    Vec3 m_localScale{1, 1, 1};
    mutable Affine m_toWorld;
    mutable bool m_toWorldIsStale = true;
    std::uint32_t m_placeVersion = 0;
};

}  // namespace Quorlan::Engine
