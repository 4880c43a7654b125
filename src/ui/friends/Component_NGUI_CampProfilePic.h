#pragma once

#include <functional>
#include <string>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/ComponentType.h"
#include "engine/widgets/TextureWidget.h"

namespace Quorlan::Velmora {

/// A player's picture: one of the game's own by name, or any other by its address, which is downloaded and
/// framed.
class Component_NGUI_CampProfilePic : public Engine::Component {
  public:
    using Clicked = std::function<void(const std::string& pictureUrl)>;

    /// For players who have chosen none.
    static constexpr const char* k_defaultPicture = "Profile_picture_9";

    static void Describe(Engine::TypeDescriber<Component_NGUI_CampProfilePic>& type);

    void Init(const std::string& pictureUrl, Clicked onProfilePicClicked = nullptr);
    /// It is the chosen one.
    void SetIsActive(bool active);
    void OnPictureClicked();

    void OnUpdate() override;

    /// Around downloaded pictures; a slot may lack it.
    Engine::Handle<Engine::SceneObject> FbFrame;

  private:
    void Show(const Engine::TextureRef& picture);

    /// For slots of the interface, and for those that stand in the world.
    Engine::Handle<Engine::TextureWidget> ProfilePicture;
    Engine::Handle<Engine::SpriteRenderer> SpriteRenderer;
    Engine::Handle<Engine::SceneObject> Highlight;

    Clicked m_onProfilePicClicked;
    std::string m_pictureUrl;
    /// Its download begins once somebody can see the slot.
    bool m_waitingToLoadPicture = false;
    Engine::TaskHandle m_download;
};

}  // namespace Quorlan::Velmora
