#include "ui/settings/Modal_CRMCodeRedeemPopup.h"

#include <algorithm>

#include "backend/CRMService.h"
#include "backend/QLServices.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::size_t k_giftCodeLength = 8;

/// Anything else isn't worth a request.
bool CouldBeACode(const std::string& text) {
    return text.size() == k_giftCodeLength && std::ranges::all_of(text, [](char letter) {
               return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
                      (letter >= 'a' && letter <= 'z');
           });
}

}  // namespace

void Modal_CRMCodeRedeemPopup::Describe(Engine::TypeDescriber<Modal_CRMCodeRedeemPopup>& type) {
    using Self = Modal_CRMCodeRedeemPopup;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("CodeInputField", &Self::CodeInputField);
    type.Required("StatusLabel", &Self::StatusLabel);
    type.Required("OKButton", &Self::OKButton);
    type.Required("CloseButton", &Self::CloseButton);
    type.Method("OnClick_OKButton", &Self::OnClick_OKButton);
    type.Method("OnClick_CloseButton", &Self::OnClick_CloseButton);
}

void Modal_CRMCodeRedeemPopup::Show() {
    ++m_opening;
    m_transitioner->Show();
    CodeInputField->SetValue("");
    CodeInputField->SetEnabled(true);
    StatusLabel->Object().SetActive(false);
    OKButton->Object().SetActive(true);
    CloseButton->Object().SetActive(false);
}

void Modal_CRMCodeRedeemPopup::OnClick_OKButton() {
    if (!OKButton->Object().IsActive()) return;
    OKButton->Object().SetActive(false);
    CloseButton->Object().SetActive(true);
    CodeInputField->SetEnabled(false);
    const std::string code = CodeInputField->Value();
    if (!CouldBeACode(code)) {
        ShowStatus(Script::Dialog_Purchase_Fail_Title());
        return;
    }
    const auto answer = [popup = Engine::Handle(this), opening = m_opening](std::string (*text)()) {
        if (popup && popup->m_opening == opening) popup->ShowStatus(text());
    };
    QLServices::GetCRMService().RedeemPromoCode(
        code, [answer] { answer(Script::SuccessExclamation); },
        [answer] { answer(Script::Dialog_Purchase_Fail_Title); });
}

void Modal_CRMCodeRedeemPopup::ShowStatus(const std::string& text) {
    StatusLabel->SetText(text);
    StatusLabel->Object().SetActive(true);
}

}  // namespace Quorlan::Velmora
