#include "ui/friends/Component_NGUI_EditCampProfile.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/QLServices.h"
#include "foundation/Numbers.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "social/CampProfileStats.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ProfanityCheck.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/FriendAnswers.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr int k_ownPictures = 10;

std::vector<std::string> OwnPictures() {
    std::vector<std::string> names;
    for (int i = 1; i <= k_ownPictures; ++i) names.push_back("Profile_picture_" + std::to_string(i));
    return names;
}

/// On one line, and without spaces at its ends.
std::string Tidied(std::string_view typed) {
    std::string name(Numbers::Trimmed(typed));
    std::erase(name, '\n');
    return name;
}

void Tell(const std::string& text, std::function<void()> closed = {}) {
    GuiManager::ShowModal_1Button(Script::Setting_Edit_Profile_Title(), text, Script::Button_Okay(), true,
                                  std::move(closed));
}

std::string CampName() {
    const auto& own = QLServices::GetFriendService().GetMyUserModel();
    return own ? own->CampName : "";
}

}  // namespace

void Component_NGUI_EditCampProfile::Describe(Engine::TypeDescriber<Component_NGUI_EditCampProfile>& type) {
    using Self = Component_NGUI_EditCampProfile;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("CampNameInput", &Self::CampNameInput);
    type.Required("ProfilePics", &Self::ProfilePics);
    type.Required("ChangeLaterReminder", &Self::ChangeLaterReminder);
    type.Method("OnCampNameInputChange", &Self::OnCampNameInputChange);
    type.Method("OnCampProfileSaveClicked", &Self::OnCampProfileSaveClicked);
    type.Method("OnExitClicked", &Self::OnExitClicked);
}

bool Component_NGUI_EditCampProfile::CanShow() {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    return service.IsSocialModuleEnabled() && service.GetMyUserModel();
}

void Component_NGUI_EditCampProfile::Show(bool isFirstShowing) {
    if (!CanShow()) return;
    const QLUserModel& own = *QLServices::GetFriendService().GetMyUserModel();
    Init(own.CampName, {}, own.ProfilePicUrl, isFirstShowing);
    m_transitioner->Show();
}

void Component_NGUI_EditCampProfile::Init(const std::string& campName,
                                          std::vector<std::string> pictureOptions,
                                          const std::string& pictureUrl, bool isFirstShowing) {
    const std::string name = campName.empty() ? Script::Setting_Edit_Profile_Default_Name() : campName;
    CampNameInput->SetDefaultText(name);
    CampNameInput->SetValue(name);
    m_pictureOptions = pictureOptions.empty() ? OwnPictures() : std::move(pictureOptions);
    for (std::size_t i = 0; i < std::min(m_pictureOptions.size(), ProfilePics.size()); ++i) {
        ProfilePics[i]->Init(m_pictureOptions[i],
                             [this](const std::string& url) { OnProfilePicChanged(url); });
    }
    const bool isOffered = std::ranges::find(m_pictureOptions, pictureUrl) != m_pictureOptions.end();
    Select(isOffered ? pictureUrl : m_pictureOptions.front());
    ChangeLaterReminder->SetActive(isFirstShowing);
}

void Component_NGUI_EditCampProfile::Select(const std::string& pictureUrl) {
    m_pictureUrl = pictureUrl;
    for (std::size_t i = 0; i < std::min(m_pictureOptions.size(), ProfilePics.size()); ++i) {
        ProfilePics[i]->SetIsActive(m_pictureOptions[i] == pictureUrl);
    }
}

void Component_NGUI_EditCampProfile::OnProfilePicChanged(const std::string& pictureUrl) {
    if (pictureUrl == m_pictureUrl) return;
    Sounds::Play(&AudioManager::SFX_Friend_Profile_SelectPortrait);
    Select(pictureUrl);
}

void Component_NGUI_EditCampProfile::OnCampNameInputChange() {
    if (CampNameInput->IsFocused()) Sounds::Play(&AudioManager::SFX_Friend_TextEntryCharacter);
}

void Component_NGUI_EditCampProfile::OnCampProfileSaveClicked() {
    // From now on keys mean the answer, which comes up in front; after a refusal they mean the name again.
    CampNameInput->SetFocused(false);
    const std::function<void()> writeAgain = FriendAnswers::For(this, [this] {
        if (m_transitioner->IsShowing()) CampNameInput->SetFocused(true);
    });
    CampNameInput->SetValue(Tidied(CampNameInput->Value()));
    const std::string name = CampNameInput->Value();
    if (name.empty() || ProfanityCheck::IsProfane(name)) {
        Sounds::Play(&AudioManager::SFX_Friend_Profile_ProfanityFound);
        Tell(Script::String_Not_Valid(), writeAgain);
        return;
    }
    const auto saved = [before = CampName(),
                        tell = FriendAnswers::For(this, [this](const std::string& was) { Saved(was); })] {
        tell(before);
        if (before.empty()) CampProfileStats::CampIsNamed();
    };
    QLServices::GetFriendService().SetProfileInfo(name, m_pictureUrl, saved,
                                                  [writeAgain] { FriendAnswers::ShowError(writeAgain); });
}

void Component_NGUI_EditCampProfile::Saved(const std::string& nameBefore) {
    const std::string name = CampName();
    Tell(TextFormat::Fill(Script::Settings_Change_Confirmation(), {TextFormat::Escaped(name)}),
         FriendAnswers::For(this, [this] { OnExitClicked(); }));
    if (name != nameBefore) QLAnalyticsHelper::SendProfileEvent(name);
    Sounds::Play(&AudioManager::SFX_Friend_Profile_Save);
}

void Component_NGUI_EditCampProfile::OnExitClicked() {
    m_transitioner->Hide();
    if (Game::InAHomeArea() && InLevel_UIEventHandler::Exists()) {
        InLevel_UIEventHandler::Instance()->FriendHubButton->SetActive(true);
    }
}

}  // namespace Quorlan::Velmora
