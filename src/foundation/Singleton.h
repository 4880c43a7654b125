#pragma once

#include <string>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Base of the components of which a scene has one: `class Board : public Singleton<Board>`.
template <typename T>
class Singleton : public Engine::Component {
  public:
    /// Logs when the scene has none; callers that can do without ask Exists first.
    static T* Instance() {
        if (T* instance = Find()) return instance;
        Engine::Log::Error("An instance of " + Engine::TypeName(typeid(T)) +
                           " is needed in the scene, but there is none.");
        return nullptr;
    }
    static bool Exists() { return Find() != nullptr; }

  protected:
    Singleton() : m_next(s_newest) { s_newest = this; }
    ~Singleton() override {
        for (Singleton** link = &s_newest; *link; link = &(*link)->m_next) {
            if (*link != this) continue;
            *link = m_next;
            return;
        }
    }

  private:
    static T* Find() {
        if (T* instance = s_instance.Get()) return instance;
        for (Singleton* candidate = s_newest; candidate; candidate = candidate->m_next) {
            if (candidate->IsGoing() || !candidate->Object().IsActive()) continue;
            s_instance = static_cast<T*>(candidate);
            return s_instance.Get();
        }
        return nullptr;
    }

    // Those that live; nearly always one, so nothing is ever searched.
    static inline Singleton* s_newest = nullptr;
    static inline Engine::Handle<T> s_instance;
    Singleton* m_next;
};

}  // namespace Quorlan::Velmora
