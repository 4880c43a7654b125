#pragma once

#include <functional>
#include <utility>

#include "engine/scene/Handle.h"

/// What the screens do when the friends service answers: at once, or some frames later.
namespace Quorlan::Velmora::FriendAnswers {

/// A callback that is forgotten with its owner, who may be gone when the answer comes.
template <class Owner, class Call>
auto For(Owner* owner, Call call) {
    return [owner = Engine::Handle<Owner>(owner), call = std::move(call)](const auto&... answer) {
        if (owner) call(answer...);
    };
}

/// Tells the player that something didn't work; he may try again.
void ShowError(std::function<void()> closed = nullptr);

}  // namespace Quorlan::Velmora::FriendAnswers
