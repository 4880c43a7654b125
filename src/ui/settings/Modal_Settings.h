#pragma once

#include <span>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Label.h"
#include "text/LanguageListener.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/ToggleButton.h"

namespace Quorlan::Velmora {

/// The player's settings. Each value lives with those who use it and is saved by them; here it is only shown
/// and changed.
class Modal_Settings : public Engine::Component, public LanguageListener {
  public:
    static void Describe(Engine::TypeDescriber<Modal_Settings>& type);

    void Show() { m_transitioner->Show(); }

    // --- switches that change their setting at once ---
    void Event_SoundToggled() { Toggled(m_soundToggle); }
    void Event_MusicToggled() { Toggled(m_musicToggle); }
    void Event_TutorialToggled() { Toggled(m_tutorialToggle); }
    void Event_TapConfirmToggled() { Toggled(m_tapConfirmToggle); }
    void Event_CampAutonomyToggled() { Toggled(m_campAutonomyToggle); }
    void Event_CampMergeOverlapToggled() { Toggled(m_campMergeRequiresOverlapToggle); }
    void Event_CampAllowChainReactionsToggled() { Toggled(m_campAllowChainReactionsToggle); }
    void Event_NotificationsTogglePressed();

    // --- what asks first, or leads to a dialog of its own ---
    void Event_DataButtonPressed();
    void Event_ChildModeToggled();
    void Event_BatterySettingsTapped();
    void Event_ResetTutorialTapped();
    void Event_EmailDeveloperTapped();
    void Event_ContactUsTapped();
    void OnShowEditProfileClicked();
    void OnClick_CRMRedeemCode();

    void Event_LanguageValueChanged();
    void Event_Done();

    void OnEnable() override;
    void OnLanguageChanged() override;

  private:
    using Toggle = Engine::Handle<ToggleButton>;
    struct Switch;

    static std::span<const Switch> Switches();
    void Toggled(const Toggle& toggle);
    /// To their settings' values, in the current language.
    void TurnSwitches();
    void Analytics_GreenButtonPressed();
    void Analytics_RedButtonPressed();
    void ResetTutorial_Confirmed();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Component_NGUI_UITransition> m_childModeTransitioner;
    Engine::Handle<Component_NGUI_UITransition> m_batteryLifeTransitioner;
    Toggle m_soundToggle;
    Toggle m_musicToggle;
    Toggle m_notificationsToggle;
    Toggle m_dataToggle;
    Toggle m_tutorialToggle;
    Toggle m_childModeToggle;
    Toggle m_campAutonomyToggle;
    Toggle m_tapConfirmToggle;
    Toggle m_campMergeRequiresOverlapToggle;
    Toggle m_campAllowChainReactionsToggle;
    /// These two share a place.
    Engine::Handle<Engine::SceneObject> dataToggleContainer;
    Engine::Handle<Engine::SceneObject> notificationsToggleContainer;
    /// Absent where there is no support desk.
    Engine::Handle<Engine::SceneObject> contactUsContainer;
    Engine::Handle<Engine::SceneObject> letterContainer;
    /// Only for those whom friends can visit.
    Engine::Handle<Engine::SceneObject> EditProfileContainer;
    /// Absent where no server knows any code.
    Engine::Handle<Engine::SceneObject> codeContainer;
    Engine::Handle<Engine::DropDown> m_languagePopup;
    Engine::Handle<Engine::Label> m_versionLabel;
    Engine::Handle<Engine::Label> m_userID;
};

}  // namespace Quorlan::Velmora
