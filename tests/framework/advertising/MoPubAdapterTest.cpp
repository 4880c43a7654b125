/*
 * Drives the ad adapter from both ends: the tests call it as a game would, and a scripted
 * mediation records its requests and answers when told to. Answers carry unit ids such as "break",
 * while the game and the analytics use info ids such as "Pause". Nothing is loaded until a test
 * calls Answer, so the states in between can be examined. The last test leaves the mediation out
 * and compares two placeholder adapters.
 */
#include "framework/advertising/MoPubAdapter.h"

#include "engine/drive/Frame.h"
#include "framework/advertising/DummyAdAdapter.h"
#include "framework/advertising/DummyAndroidAdAdapter.h"
#include "tests/analytics/RecordedAnalytics.h"
#include "tests/framework/FrameworkTest.h"

namespace Quorlan::Framework {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using enum MediationEvent;

/// Writes down what it is asked for, and answers when the test says so.
class Mediation : public IAdMediation {
  public:
    // Hands over the requests and empties the list, so the next call shows what came since this
    // one.
    std::vector<std::string> Take() { return std::exchange(m_asked, {}); }
    void Answer(MediationEvent event, const char* unit) const {
        // Calling an empty std::function would throw, so without a listener the answer goes
        // nowhere.
        if (m_listener)
            m_listener(event, {.adUnitId = unit, .networkName = "Net", .width = 320, .amount = 5});
    }

    void SetListener(Listener listener) override { m_listener = std::move(listener); }
    // Notes how many ids came, not which.
    void LoadPlugins(AdType type, const std::vector<std::string>& ids) override {
        Note(std::string("plugins ") + NameOf(type), std::to_string(ids.size()));
    }
    void RequestInterstitial(const std::string& id) override { Note("request", id); }
    void ShowInterstitial(const std::string& id) override { Note("show", id); }
    void InitializeRewardedVideo() override { Note("initialize", "videos"); }
    void RequestRewardedVideo(const std::string& id) override { Note("request", id); }
    bool HasRewardedVideo(const std::string&) const override { return true; }
    void ShowRewardedVideo(const std::string& id) override { Note("show", id); }
    void CreateBanner(const std::string& id, BannerPosition position) override {
        Note("create " + std::to_string(static_cast<int>(position)), id);
    }
    void ShowBanner(const std::string& id, bool isShown) override { Note(isShown ? "show" : "hide", id); }
    void DestroyBanner(const std::string& id) override { Note("destroy", id); }

  private:
    void Note(const std::string& what, const std::string& id) { m_asked.push_back(what + " " + id); }

    Listener m_listener;
    std::vector<std::string> m_asked;
};

AdConfig Config() {
    using enum AdDeviceType;
    return {.adUnitIds = {{TABLET, "Bottom", "banner", AdType::BANNER},
                          {TABLET, "Pause", "break", AdType::INTERSTITIAL},
                          {TABLET, "Pause 2", "break 2", AdType::INTERSTITIAL},
                          {TABLET, "Egg", "video", AdType::REWARDED_VIDEO}},
            .defaultBannerInfoId = "Bottom"};
}

class MoPubAdapterTest : public FrameworkTest {
  protected:
    MoPubAdapterTest() { Wake(); }
    void Wake() {
        ads.Awake();
        // Covers the values from 0 to REWARDED_CLICKED; an event numbered higher would not be
        // heard.
        for (int event = 0; event <= static_cast<int>(AdEvent::REWARDED_CLICKED); ++event) {
            ads.AddListener(static_cast<AdEvent>(event), {this, &MoPubAdapterTest::Hear}, false);
            // The same object and method a second time. The tests still hear each event once, so
            // the repetition must not add another listener.
            ads.AddListener(static_cast<AdEvent>(event), {this, &MoPubAdapterTest::Hear}, false);
        }
        ads.RegisterProvider(&analytics);
    }
    void Hear(AdEvent event, const AdEventData* record) {
        heard.push_back(event);
        // A failed video is reported by the adapter itself here, without an answer from the
        // mediation, and so has no network name. The other events heard must have one.
        EXPECT_EQ(record->networkName.empty(), event == AdEvent::REWARDED_FAILED);
    }
    std::vector<AdEvent> Heard() { return std::exchange(heard, {}); }

    // Members are built in this order, so the mediation exists when the adapter receives it, and
    // it is destroyed after the adapter.
    Mediation mediation;
    RecordedAnalytics analytics;
    MoPubAdapter ads{mediation, Config()};
    std::vector<AdEvent> heard;
};

TEST_F(MoPubAdapterTest, BannerCommandsWaitForTheirBanner) {
    // 9 is no usable position, and the banner is created at 0.
    ads.SetBannerPosition(static_cast<BannerPosition>(9));
    ads.ShowBanner();
    ads.ShowBanner();
    ads.HideBanner();
    // The first show creates the banner. The second show and the hide do not reach the mediation
    // yet, because nothing is loaded.
    EXPECT_THAT(mediation.Take(), ElementsAre("create 0 banner"));
    // An answer for a unit the adapter does not know must not release the waiting commands.
    mediation.Answer(BannerLoaded, "somebody's");
    EXPECT_THAT(mediation.Take(), IsEmpty());

    mediation.Answer(BannerLoaded, "banner");
    EXPECT_THAT(LoggedText(), HasSubstr("Trying to create a banner when one already exists!"));
    // The shows come before the hides, so the banner ends up hidden. That is why no impression is
    // tracked below.
    EXPECT_THAT(mediation.Take(), ElementsAre("show banner", "show banner", "hide banner", "hide banner"));
    EXPECT_THAT(Heard(), ElementsAre(AdEvent::BANNER_SHOWN));
    EXPECT_THAT(analytics.Take(), IsEmpty()) << "nobody saw it";

    ads.DestroyBanner();
    // After the destruction, showing starts over with a new banner, and this one fails to load.
    ads.ShowBanner();
    mediation.Answer(BannerFailed, "banner");
    EXPECT_TRUE(ads.IsBannerShown());
    // Drops the requests of the second banner, so the check below sees the last ShowBanner alone.
    mediation.Take();
    ads.ShowBanner();
    EXPECT_THAT(mediation.Take(), ElementsAre("show banner")) << "a failed one still counts";
}

TEST_F(MoPubAdapterTest, InterstitialsAreLoadedShownAndLoadedAgain) {
    // Nothing is loaded yet, so showing turns into a request. The second call finds that request
    // under way and adds none.
    ads.ShowInterstitial("Pause", true);
    ads.ShowInterstitial("Pause", true);
    EXPECT_THAT(mediation.Take(), ElementsAre("request break"));
    EXPECT_TRUE(ads.IsInterstitialLoading("Pause"));
    mediation.Answer(InterstitialLoaded, "break");
    EXPECT_TRUE(ads.CanShowInterstitial("Pause"));
    // "Pause 2" has a unit of its own, so the answer for "break" does not make it ready.
    EXPECT_FALSE(ads.CanShowInterstitial("Pause 2"));

    ads.ShowInterstitial("Pause", true);
    mediation.Answer(InterstitialShown, "break");
    mediation.Answer(InterstitialDismissed, "break");
    // The true passed to ShowInterstitial asks for a new request once the ad is dismissed; with
    // false, further down, none follows.
    EXPECT_THAT(mediation.Take(), ElementsAre("show break", "request break"));
    // The impression is tracked under the info id. Loading and dismissal leave no entry of their
    // own.
    EXPECT_THAT(analytics.Take(),
                ElementsAre("ad_request type=impression ad_unit_id=Pause network_type=Net"));
    mediation.Answer(InterstitialLoaded, "break");
    ads.ShowInterstitial("Pause", false);
    mediation.Answer(InterstitialDismissed, "break");
    EXPECT_THAT(mediation.Take(), ElementsAre("show break"));
    EXPECT_FALSE(ads.IsInterstitialLoading("Pause"));

    // In test mode both info ids lead to the same test unit, so a request for one makes the other
    // load as well.
    ads.SetTestMode(true);
    ads.PrepareInterstitial("Pause");
    EXPECT_TRUE(ads.IsInterstitialLoading("Pause 2")) << "they share one test";
    ads.PrepareInterstitial("Nowhere");
    EXPECT_THAT(LoggedText(), HasSubstr("This Info Id (Nowhere) is not registered"));
}

TEST_F(MoPubAdapterTest, RewardedVideosHaveToBeEnabled) {
    // Before videos are enabled, showing fails at once and the mediation is not asked.
    ads.ShowRewardedVideo("Egg", true);
    EXPECT_THAT(Heard(), ElementsAre(AdEvent::REWARDED_FAILED));
    EXPECT_FALSE(ads.CanShowRewardedVideo("Egg"));
    EXPECT_THAT(mediation.Take(), IsEmpty());

    ads.EnableRewardedVideo();
    ads.PrepareRewardedVideo("Egg");
    mediation.Answer(RewardedVideoLoaded, "video");
    ads.ShowRewardedVideo("Egg", true);
    mediation.Answer(RewardedVideoReceivedReward, "video");
    mediation.Answer(RewardedVideoClosed, "video");
    EXPECT_THAT(mediation.Take(), ElementsAre("initialize videos", "request video", "show video"));
    // 50 frames are about 0.83 seconds, and the 20 below bring it to about 1.17. The next request
    // has to fall in between, not directly on the closing.
    for (int i = 0; i < 50; ++i) Engine::RunFrame(1 / 60.0f);
    EXPECT_THAT(mediation.Take(), IsEmpty()) << "its screen is still going";
    for (int i = 0; i < 20; ++i) Engine::RunFrame(1 / 60.0f);
    EXPECT_THAT(mediation.Take(), ElementsAre("request video"));
    EXPECT_THAT(Heard(), ElementsAre(AdEvent::REWARDED_LOADED, AdEvent::REWARDED_REWARD_RECEIVED,
                                     AdEvent::REWARDED_DISMISSED));
    // Answers that arrive after Destroy must not reach the listeners any more.
    ads.Destroy();
    mediation.Answer(RewardedVideoLoaded, "video");
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(MoPubAdapterTest, AnalyticsHearWhatTheOwnerAdds) {
    auto extras = std::make_shared<AnalyticsParameters>();
    ads.SetExtraAnalyticParameters(extras);
    // Added after the list was handed over and still tracked: adapter and owner share the list,
    // and it is read when an event happens.
    extras->emplace_back("screen", "camp");
    mediation.Answer(BannerClicked, "banner");
    EXPECT_THAT(analytics.Take(),
                ElementsAre("ad_request type=click ad_unit_id=Bottom network_type=Net screen=camp"));
    // "type" is a key the adapter sets itself. The clash throws out of Answer, as the listener
    // runs inside that call, and nothing is tracked.
    extras->emplace_back("type", "mine");
    EXPECT_THROW(mediation.Answer(BannerClicked, "banner"), std::invalid_argument);
    EXPECT_THAT(analytics.Take(), IsEmpty());
}

TEST_F(MoPubAdapterTest, PlaceholdersTellEverythingOrNothing) {
    std::vector<std::string> calls;
    // The callbacks refer to calls, which is declared before the adapters and so outlives them.
    const auto hear = [&calls](const char* name) {
        return AdCallback([&calls, name](AdEvent, const AdEventData*) { calls.emplace_back(name); });
    };
    DummyAdAdapter editor;
    editor.Start();
    editor.AddListener(AdEvent::REWARDED_REWARD_RECEIVED, hear("always"), false);
    editor.AddListener(AdEvent::REWARDED_DISMISSED, AdCallback([&](AdEvent, const AdEventData*) {
                           editor.AddListener(AdEvent::REWARDED_REWARD_RECEIVED, hear("once"), true);
                       }),
                       true);
    editor.ShowRewardedVideo("Egg", false);
    editor.ShowRewardedVideo("Egg", false);
    // In the first show the dismissal comes before the reward and adds "once" in time for it.
    // One-time listeners run first, which gives "once", "always". In the second show both one-time
    // listeners are used up, which leaves "always".
    EXPECT_THAT(calls, ElementsAre("once", "always", "always"));

    DummyAndroidAdAdapter none;
    none.AddListener(AdEvent::REWARDED_SHOWN, hear("never"), false);
    none.ShowRewardedVideo("Egg", false);
    EXPECT_FALSE(none.CanShowRewardedVideo("Egg"));
    EXPECT_EQ(calls.size(), 3u);
}

}  // namespace
}  // namespace Quorlan::Framework
