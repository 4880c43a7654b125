#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/TextEntry.h"
#include "ui/friends/Component_NGUI_CampProfilePic.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The player gives his camp a name, and himself a face: others see both.
class Component_NGUI_EditCampProfile : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_EditCampProfile>& type);

    /// Only for players whose own profile is known; false for others.
    static bool CanShow();
    /// With what the player has chosen so far.
    void Show(bool isFirstShowing);
    /// Without `pictureOptions`, the game's own pictures.
    void Init(const std::string& campName, std::vector<std::string> pictureOptions,
              const std::string& pictureUrl, bool isFirstShowing);

    void OnCampNameInputChange();
    void OnCampProfileSaveClicked();
    void OnExitClicked();

  private:
    void OnProfilePicChanged(const std::string& pictureUrl);
    void Select(const std::string& pictureUrl);
    void Saved(const std::string& nameBefore);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::TextEntry> CampNameInput;
    std::vector<Engine::Handle<Component_NGUI_CampProfilePic>> ProfilePics;
    /// "You can change this later."
    Engine::Handle<Engine::SceneObject> ChangeLaterReminder;

    /// What each slot shows.
    std::vector<std::string> m_pictureOptions;
    std::string m_pictureUrl;
};

}  // namespace Quorlan::Velmora
