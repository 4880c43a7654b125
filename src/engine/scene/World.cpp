#include "engine/scene/World.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/scene/Scenes.h"

namespace Quorlan::Engine {

namespace {

/// The components that want one kind of call, in the order in which they get it. Components may come and
/// go while the list runs: new ones join before the next run.
class CallList {
  public:
    void Add(Component& component, int order) { m_new.push_back({&component, order}); }

    template <class F>
    void Run(F call) {
        Settle();
        for (const Entry& entry : m_entries) {
            Component* component = entry.component.Get();
            if (component) {
                call(*component);
            } else {
                m_hasGaps = true;
            }
        }
    }

  private:
    struct Entry {
        Handle<Component> component;
        int order;
    };

    void Settle() {
        if (m_hasGaps) std::erase_if(m_entries, [](const Entry& entry) { return !entry.component; });
        m_hasGaps = false;
        if (m_new.empty()) return;
        m_entries.insert(m_entries.end(), m_new.begin(), m_new.end());
        m_new.clear();
        std::stable_sort(m_entries.begin(), m_entries.end(),
                         [](const Entry& a, const Entry& b) { return a.order < b.order; });
    }

    std::vector<Entry> m_entries;
    std::vector<Entry> m_new;
    bool m_hasGaps = false;
};

struct State {
    std::vector<SceneObject*> roots;
    CallList updates;
    CallList lateUpdates;
    std::vector<Handle<Component>> waitingForStart;
    std::vector<Handle<SceneObject>> objectsToRemove;
    std::vector<Handle<Component>> componentsToRemove;
    std::vector<std::unique_ptr<Referable>> buried;
    std::size_t objectCount = 0;
    std::string sceneName;
    std::optional<std::string> requestedScene;
    bool isEndingScene = false;
    bool isSceneNew = false;
    bool isPaused = false;
};

State& TheState() {
    static State& state = *new State;
    return state;
}

int Depth(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) ++depth;
    return depth;
}

const SceneObject* FindBelow(const SceneObject& object, std::string_view name, Search search) {
    if (search == Search::ActiveOnly && !object.IsActive()) return nullptr;
    if (object.Name() == name) return &object;
    for (const SceneObject* child : object.Children()) {
        if (const SceneObject* found = FindBelow(*child, name, search)) return found;
    }
    return nullptr;
}

template <class F>
void CallAllLive(const char* hook, F call) {
    for (Component* component : World::FindAll<Component>()) {
        if (component->IsLive()) component->Guarded(hook, [&call, component] { call(*component); });
    }
}

}  // namespace

const std::vector<SceneObject*>& World::Roots() {
    return TheState().roots;
}
std::size_t World::ObjectCount() {
    return TheState().objectCount;
}
const std::string& World::SceneName() {
    return TheState().sceneName;
}
bool World::IsChangingScenes() {
    return TheState().requestedScene.has_value() || TheState().isEndingScene;
}
bool World::IsSceneNew() {
    return TheState().isSceneNew;
}

SceneObject* World::FindObject(std::string_view name, Search search) {
    for (const SceneObject* root : Roots()) {
        if (const SceneObject* found = FindBelow(*root, name, search)) return const_cast<SceneObject*>(found);
    }
    return nullptr;
}

void World::AddRoot(SceneObject& object) {
    TheState().roots.push_back(&object);
}

void World::RemoveRoot(SceneObject& object) {
    std::erase(TheState().roots, &object);
}

void World::Register(Component& component) {
    const ComponentType& type = component.Type();
    if (type.m_updates) TheState().updates.Add(component, type.m_order);
    if (type.m_lateUpdates) TheState().lateUpdates.Add(component, type.m_order);
}

void World::QueueStart(Component& component) {
    TheState().waitingForStart.push_back(&component);
}

void World::QueueRemoval(Referable& target) {
    if (auto* object = dynamic_cast<SceneObject*>(&target)) {
        TheState().objectsToRemove.push_back(object);
    } else {
        TheState().componentsToRemove.push_back(static_cast<Component*>(&target));
    }
}

void World::CountObject(int change) {
    TheState().objectCount += static_cast<std::size_t>(change);
}

// A component may be removed from within its own calls, so its memory stays until the frame ends.
void World::Bury(Referable& target) {
    TheState().buried.emplace_back(&target);
}

void World::RunStarts() {
    struct Start {
        Handle<Component> component;
        int depth;
        int order;
    };
    std::vector<Start> starts;
    for (const Handle<Component>& waiting : std::exchange(TheState().waitingForStart, {})) {
        if (!waiting || waiting->m_started) continue;
        starts.push_back({waiting, Depth(waiting->Object()), waiting->Type().m_order});
    }
    std::stable_sort(starts.begin(), starts.end(), [](const Start& a, const Start& b) {
        return a.depth != b.depth ? a.depth < b.depth : a.order < b.order;
    });
    for (const Start& start : starts) {
        Component* component = start.component.Get();
        if (!component || !component->m_live || component->m_started) continue;
        component->m_started = true;
        component->Guarded("OnStart", [component] { component->OnStart(); });
    }
}

void World::RunUpdates() {
    TheState().updates.Run([](Component& component) {
        if (!component.m_live || !component.m_started) return;
        component.Guarded("OnUpdate", [&component] { component.OnUpdate(); });
    });
}

void World::RunLateUpdates() {
    TheState().lateUpdates.Run([](Component& component) {
        if (!component.m_live || !component.m_started) return;
        component.Guarded("OnLateUpdate", [&component] { component.OnLateUpdate(); });
    });
}

void World::FinishFrame() {
    State& state = TheState();
    // Removing one thing may destroy more; that goes in the same frame.
    while (!state.componentsToRemove.empty() || !state.objectsToRemove.empty()) {
        for (const Handle<Component>& component : std::exchange(state.componentsToRemove, {})) {
            if (component) component->DestroyNow();
        }
        for (const Handle<SceneObject>& object : std::exchange(state.objectsToRemove, {})) {
            if (object) object->DestroyNow();
        }
    }
    state.buried.clear();
    state.isSceneNew = state.requestedScene.has_value();
    if (state.isSceneNew) ChangeScene();
}

bool World::RequestScene(std::string name) {
    if (!Scenes::Exists(name)) {
        DeveloperErrors::Report("There is no scene \"" + name + "\".");
        return false;
    }
    TheState().requestedScene = std::move(name);
    return true;
}

void World::EndScene(bool all) {
    TheState().isEndingScene = true;
    // Copied, because the last calls of one object may destroy another.
    std::vector<Handle<SceneObject>> roots(Roots().begin(), Roots().end());
    for (const Handle<SceneObject>& root : roots) {
        if (root && (all || !root->m_survives)) root->DestroyNow();
    }
    TheState().buried.clear();
    TheState().isEndingScene = false;
}

void World::ChangeScene() {
    State& state = TheState();
    EndScene(false);
    // Before the new scene is built: what it puts into statics from its first call on is to stay.
    StaticState::Reset(StaticState::Lifetime::Scene);
    state.sceneName = *state.requestedScene;
    Scenes::Build(state.sceneName);
    state.requestedScene.reset();
    CallAllLive("OnSceneLoaded", [](Component& component) { component.OnSceneLoaded(); });
}

void World::Pause(bool paused) {
    if (std::exchange(TheState().isPaused, paused) == paused) return;
    CallAllLive("OnPause", [paused](Component& component) { component.OnPause(paused); });
}

bool World::IsPaused() {
    return TheState().isPaused;
}

void World::Quit() {
    CallAllLive("OnQuit", [](Component& component) { component.OnQuit(); });
}

void World::Clear() {
    EndScene(true);
    TheState().sceneName.clear();
    TheState().requestedScene.reset();
    TheState().isSceneNew = false;
    TheState().isPaused = false;
    TheState().waitingForStart.clear();
}

}  // namespace Quorlan::Engine
