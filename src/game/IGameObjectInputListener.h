#pragma once

namespace Quorlan::Velmora {

/// For components that want to know what the player's finger does on their object.
class IGameObjectInputListener {
  public:
    virtual ~IGameObjectInputListener() = default;

    virtual void On_GameObject_Tapped() = 0;
    virtual void On_GameObject_DoubleTapped() = 0;
    /// In each frame in which the press that began here still lies here.
    virtual void On_GameObject_Held() = 0;
    virtual void On_GameObject_Released() = 0;
    /// Over the object, but not pressing it.
    virtual void On_GameObject_Hovered() = 0;
};

}  // namespace Quorlan::Velmora
