#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

/// All objects of the running scene, and the calls their components get. The frame loop drives it.
class World {
  public:
    /// The objects without a parent, in order of creation.
    static const std::vector<SceneObject*>& Roots();
    /// Every object in the world.
    static std::size_t ObjectCount();

    /// The first component of a type in the scene, depth first.
    template <class T>
    static T* Find(Search search = Search::ActiveOnly) {
        for (const SceneObject* root : Roots()) {
            if (T* found = root->GetComponentBelow<T>(search)) return found;
        }
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindAll(Search search = Search::ActiveOnly) {
        std::vector<T*> found;
        for (const SceneObject* root : Roots()) root->CollectComponentsBelow(search, found);
        return found;
    }
    /// By name, depth first.
    static SceneObject* FindObject(std::string_view name, Search search = Search::ActiveOnly);

    // --- scenes ---
    /// The change happens at the end of this frame. False when there is no such scene.
    static bool RequestScene(std::string name);
    static const std::string& SceneName();
    /// From the request on; also while everything ends.
    static bool IsChangingScenes();
    /// In its first frame: what it makes then hasn't started, and isn't fit to be seen.
    static bool IsSceneNew();

    // --- the steps of a frame, in this order ---
    static void RunStarts();
    static void RunUpdates();
    static void RunLateUpdates();
    /// Removes what was destroyed in this frame, and changes the scene if that was asked for.
    static void FinishFrame();

    // --- calls from the platform ---
    static void Pause(bool paused);
    static bool IsPaused();
    static void Quit();
    /// Ends everything, without the scene that would follow.
    static void Clear();

  private:
    friend class SceneObject;
    friend class Component;

    static void AddRoot(SceneObject& object);
    static void RemoveRoot(SceneObject& object);
    static void Register(Component& component);
    static void QueueStart(Component& component);
    static void QueueRemoval(Referable& target);
    static void Bury(Referable& target);
    static void CountObject(int change);
    static void EndScene(bool all);
    static void ChangeScene();
};

}  // namespace Quorlan::Engine
