#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

/// The buttons, bars and screens that the scene's interface keeps, by their class. A screen joins by standing
/// in the template "InLevelInterface" or in the world map's interface, shown or not. A scene may lack any:
///
///     if (auto* shop = InterfaceParts::Find<Component_NGUI_UberShop>()) shop->Show();
///     InterfaceParts::Show<Component_NGUI_ShopButton>(isHome);
namespace InterfaceParts {

/// Null when the interface has none.
template <class T>
T* Find() {
    static Engine::Handle<T> s_found;
    if (s_found) return s_found.Get();
    const Engine::SceneObject* root = GuiManager::Exists() ? GuiManager::UIRoot() : nullptr;
    s_found = root ? root->GetComponentBelow<T>(Engine::Search::InactiveToo) : nullptr;
    return s_found.Get();
}

/// Switches its object on or off.
template <class T>
void Show(bool isShown) {
    if (T* part = Find<T>()) part->Object().SetActive(isShown);
}

template <class T>
bool IsShowing() {
    const T* part = Find<T>();
    return part && part->Object().IsActive();
}

}  // namespace InterfaceParts

}  // namespace Quorlan::Velmora
