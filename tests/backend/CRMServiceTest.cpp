/*
 * Checks that a promo code grants its product only when the server's answer carries the right
 * signature. Each Redeem goes through CRMService to FixedAnswer, which returns the fixture's
 * current answer; an accepted code ends in CountingCoins, whose total shows what was really
 * granted. Signed builds answers with the same secret that the fixture puts into the "ctx/common"
 * context, so a test sets answer first and then redeems.
 */
#include "backend/CRMService.h"

#include "framework/Cryptography.h"
#include "framework/app/QLApp.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class FixedAnswer : public Framework::IHttpAdapter {
  public:
    explicit FixedAnswer(std::string& answer) : m_answer(answer) {}
    void Get(const std::string&, Framework::HttpResponseHandler, bool, bool) override { FAIL(); }
    void Post(const std::string&, std::string, Framework::HttpResponseHandler callback, bool) override {
        // Reports success at transport level whatever the text, even an empty one, so a refusal
        // must come from the content. The callback runs before Post returns, and Redeem relies on
        // that.
        callback(m_answer, Framework::HttpError::None, m_answer, "", nullptr);
    }

  private:
    std::string& m_answer;
};

class CountingCoins : public ICRMServiceRedeemCodeImpl {
  public:
    std::string GetProductType() const override { return "coin"; }
    bool CompleteRedeem(const RedeemedCodeData& code) override {
        coins += code.Amount;
        return true;
    }
    int coins = 0;
};

class CRMServiceTest : public ServiceTest {
  protected:
    CRMServiceTest() {
        Framework::ContextBuilder::Create()
            .BeginContext("AnalyticsService")
            .EndContext()
            .BeginContext("ctx/common")
            .PutData("shared_s", "secret", true)
            .EndContext()
            .BeginContext("ctx/crmservice")
            .PutData("redeemcodeimpl", RedeemCodeImplementations{{"coin", coins}}, true);
        Framework::QLApp::Init({"velmoraa", std::nullopt, [this](Framework::ServiceMap& services) {
                                    services.Add<ICRMService>(
                                        std::make_unique<CRMService>(std::make_unique<FixedAnswer>(answer)));
                                }});
    }
    /// What the server would answer to a code for coins.
    static std::string Signed(const std::string& product, const std::string& secret) {
        // The digest covers timestamp, amount, app, platform, product, code and secret, joined by
        // dashes: for coins it starts "7-500-app-android-coin-CODE1234-". The JSON below repeats
        // these values, so both must change together.
        const std::string digest =
            Framework::MD5Tool::CalculateMD5Hash("7-500-app-android-" + product + "-CODE1234-" + secret);
        return R"({"responseTimestamp":7,"status":"ok","header":")" + Framework::Base64::Encode(digest) +
               R"(","code":{"value":"CODE1234","amount":500,"product":")" + product +
               R"(","appId":"app","platform":"android"}})";
    }
    bool Redeem(const std::string& code) {
        std::string outcome;
        // Success adds "+" and failure "-", so a length of 1 rules out silence, a double call and
        // both at once.
        Service<ICRMService>().RedeemPromoCode(
            code, [&] { outcome += "+"; }, [&] { outcome += "-"; });
        EXPECT_EQ(outcome.size(), 1u) << "exactly one callback";
        return outcome == "+";
    }

    std::shared_ptr<CountingCoins> coins = std::make_shared<CountingCoins>();
    std::string answer;
};

}  // namespace

TEST_F(CRMServiceTest, OnlySignedAnswersGrantAnything) {
    const std::string good = Signed("coin", "secret");
    std::string tampered = good;
    // The amount is raised after signing, so the header still belongs to 500 and no longer fits.
    tampered.replace(tampered.find("500"), 3, "999");
    for (const std::string& bad : {std::string(), std::string("{}"), std::string("null"), tampered,
                                   Signed("coin", "guessed"), Signed("car", "secret")}) {
        answer = bad;
        EXPECT_FALSE(Redeem("CODE1234")) << bad;
    }
    EXPECT_EQ(coins->coins, 0);
    answer = good;
    // An empty code is refused even with a good answer waiting; the total of exactly 500 below
    // confirms that it granted nothing.
    EXPECT_FALSE(Redeem(""));
    EXPECT_TRUE(Redeem("CODE1234"));
    EXPECT_EQ(coins->coins, 500);
    EXPECT_THAT(LoggedText(), testing::Not(testing::HasSubstr("secret")));
    EXPECT_THROW(Service<ICRMService>().RedeemGift([] {}, nullptr), std::runtime_error);
}
