#include "backend/CRMService.h"
#include "framework/services/ServiceLocator.h"
#include "tests/ui/InterfaceTest.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "ui/settings/Modal_CRMCodeRedeemPopup.h"

namespace Quorlan::Velmora {
namespace {

/// Answers when the test wants it.
class PatientServer : public ICRMService {
  public:
    void RedeemPromoCode(const std::string& code, Callback onSuccess, Callback onError) override {
        codes.push_back(code);
        succeed = std::move(onSuccess);
        fail = std::move(onError);
    }
    void RedeemGift(Callback, Callback) override {}
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}

    static inline std::vector<std::string> codes;
    static inline Callback succeed, fail;
};

class RedeemPopupTest : public InterfaceTest {
  protected:
    RedeemPopupTest() {
        PatientServer::codes.clear();
        Framework::ServiceMap services;
        services.Add<ICRMService>(std::make_unique<PatientServer>());
        Framework::ServiceLocator::Instance().LoadServices(std::move(services));
        screen = ShowScreen("UI_RedeemCode");
        popup = screen->GetComponent<Modal_CRMCodeRedeemPopup>();
    }
    void Enter(const std::string& code) {
        popup->Show();
        screen->FindByPath("Code")->GetComponent<Engine::TextEntry>()->SetValue(code);
        popup->OnClick_OKButton();
    }
    std::string Status() const {
        const Engine::SceneObject* status = screen->FindByPath("Status");
        return status->IsActive() ? status->GetComponent<Engine::Label>()->Text() : "";
    }

    Engine::SceneObject* screen = nullptr;
    Modal_CRMCodeRedeemPopup* popup = nullptr;
};

TEST_F(RedeemPopupTest, OnlyWhatCouldBeACodeIsSent) {
    for (const char* wrong : {"", "ABCD123", "ABCD-123", "ABCD12345", "ABCD12Ä"}) {
        Enter(wrong);
        EXPECT_EQ(Status(), Script::Dialog_Purchase_Fail_Title()) << wrong;
    }
    Enter("abCD1234");
    EXPECT_EQ(PatientServer::codes, std::vector<std::string>{"abCD1234"});
    EXPECT_EQ(Status(), "");
    popup->OnClick_OKButton();
    EXPECT_EQ(PatientServer::codes.size(), 1u);
    PatientServer::succeed();
    EXPECT_EQ(Status(), Script::SuccessExclamation());
}

TEST_F(RedeemPopupTest, ALateAnswerStaysOutOfTheNextOpening) {
    Enter("ABCD1234");
    const auto late = PatientServer::fail;
    popup->OnClick_CloseButton();
    popup->Show();
    late();
    EXPECT_EQ(Status(), "");
    screen->DestroyNow();
    late();
}

}  // namespace
}  // namespace Quorlan::Velmora
