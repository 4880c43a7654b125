#include "analytics/InnerMetrics.h"
#include "backend/QLHelpshiftDelegate.h"
#include "engine/native/NativeServices.h"
#include "game/QLHelpshiftUtils.h"
#include "tests/start/WholeGameTest.h"
#include "ui/settings/Modal_Settings.h"

namespace Quorlan::Velmora {
namespace {

struct Desk : Engine::Native::SupportDesk {
    bool IsThere() const override { return true; }
    void Open(const std::string& configuration) override {
        told = QLHelpshiftUtils::Json::parse(configuration);
    }
    QLHelpshiftUtils::Json told;
};

class SupportDeskTest : public WholeGameTest {
  protected:
    ~SupportDeskTest() override {
        Engine::Native::TheServices().support = std::make_unique<Engine::Native::SupportDesk>();
    }
};

TEST_F(SupportDeskTest, WhoHasPaidMayWriteAndOthersReadTheAnswers) {
    Start();
    auto* settings = InterfaceParts::Find<Modal_Settings>();
    const auto isOffered = [settings] { return settings->Object().FindByPath("About/Contact")->IsActive(); };
    settings->Show();
    EXPECT_FALSE(isOffered()) << "nobody would answer";
    settings->Event_Done();
    Run(60);
    auto desk = std::make_unique<Desk>();
    const QLHelpshiftUtils::Json& told = desk->told;
    Engine::Native::TheServices().support = std::move(desk);
    settings->Show();
    EXPECT_TRUE(isOffered());

    settings->Event_ContactUsTapped();
    EXPECT_EQ(told["enableContactUs"], "never");
    EXPECT_FALSE(told["hs-custom-metadata"].contains("iap_most_recent_purchase"));
    EXPECT_EQ(told["hs-custom-metadata"]["facebook_id"], "");
    InnerMetrics::Data().NumPurchasesMade = 1;
    InnerMetrics::Data().TimeStamp_MostRecentSpend = TimeStamp(-36 * 3600);
    settings->Event_ContactUsTapped();
    EXPECT_EQ(told["enableContactUs"], "always");
    EXPECT_DOUBLE_EQ(told["hs-custom-metadata"]["iap_most_recent_purchase"], 1.5);
}

TEST_F(SupportDeskTest, UnreadAnswersAreAnnouncedUntilTheyAreRead) {
    Start();
    const Engine::SceneObject& mail = *Engine::World::FindObject("Top Left")->FindByPath("Settings/Mail");
    const auto announces = [&mail] { return mail.GetComponent<Engine::Widget>()->IsEnabled(); };
    auto* desk = QLHelpshiftDelegate::Instance();
    int others = 0;
    desk->SubscribeToNotificationCountChange(*desk, [&others](std::int32_t count) { others += count; });
    EXPECT_FALSE(announces());
    desk->didReceiveUnreadMessagesCount("3");
    EXPECT_TRUE(announces());
    desk->didReceiveUnreadMessagesCount("none");
    EXPECT_FALSE(announces());
    Run(1);
    desk->didReceiveUnreadMessagesCount("2");
    EXPECT_FALSE(announces()) << "once read, the button is left alone";
    EXPECT_EQ(others, 5);
}

}  // namespace
}  // namespace Quorlan::Velmora
