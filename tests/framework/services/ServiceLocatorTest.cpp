/*
 * Checks how the service locator loads, starts, finds and ends services. Recorded services write
 * their lifecycle calls into the shared list s_calls, which the fixture clears for each test, so
 * that the order can be compared as text. A ServiceMap is filled and then moved into LoadServices,
 * which takes the services in the order they were added and throws when one cannot be brought up.
 * The failing cases then look at the message or at what is left in the locator.
 */
#include "framework/services/ServiceLocator.h"

#include "framework/errors/QLException.h"
#include "framework/storage/IPersistencyService.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> s_calls;

class IFirst : public IService {};
class ISecond : public IService {};
class IThird : public IService {};

// Records its name with each lifecycle call, under whichever interface it is given. The optional
// onStart runs after the start is recorded and lets a test act in the middle of loading.
template <class Interface>
class Recorded : public AbstractService, public Interface {
  public:
    explicit Recorded(std::string name, std::function<void()> onStart = nullptr)
        : m_name(std::move(name)), m_onStart(std::move(onStart)) {}
    void Awake() override { s_calls.push_back(m_name + " wakes"); }
    void Start() override {
        s_calls.push_back(m_name + " starts");
        if (m_onStart) m_onStart();
    }
    void Destroy() override { s_calls.push_back(m_name + " ends"); }

  private:
    std::string m_name;
    std::function<void()> m_onStart;
};

class NeedsFirst : public Recorded<ISecond> {
  public:
    // Member initializers run before this body, so first is null when it is registered as a
    // dependency; loading then fills it in.
    NeedsFirst() : Recorded("second") { DependsOn(first); }
    IFirst* first = nullptr;
};

class PlainService : public IThird {
  public:
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}
};

class ServiceLocatorTest : public FrameworkTest {
  protected:
    ServiceLocatorTest() { s_calls.clear(); }
    ServiceLocator& locator = ServiceLocator::Instance();
};

}  // namespace

TEST_F(ServiceLocatorTest, StartsEachServiceBeforeItWakesTheNext) {
    ServiceMap services;
    services.Add<IFirst>(std::make_unique<Recorded<IFirst>>("first"));
    auto second = std::make_unique<NeedsFirst>();
    // Taken before the move; the object itself stays where it is when its ownership passes on.
    NeedsFirst& needy = *second;
    services.Add<ISecond>(std::move(second));
    EXPECT_TRUE(locator.LoadServices(std::move(services)));

    EXPECT_THAT(s_calls, ElementsAre("first wakes", "first starts", "second wakes", "second starts"));
    EXPECT_EQ(needy.first, &locator.GetService<IFirst>());
    EXPECT_TRUE(locator.IsBooted());
    EXPECT_EQ(locator.GetServiceStatus(typeid(ISecond)), EnumServiceStatus::STARTED);

    s_calls.clear();
    locator.Destroy();
    // Services end in the order they were loaded, not in reverse, so first ends before the service
    // that depends on it.
    EXPECT_THAT(s_calls, ElementsAre("first ends", "second ends"));
    EXPECT_FALSE(locator.IsBooted());
}

TEST_F(ServiceLocatorTest, KeepsTheFirstServiceOfAnInterfaceAndLoadsTheOthers) {
    ServiceMap once;
    once.Add<IFirst>(std::make_unique<Recorded<IFirst>>("first"));
    locator.LoadServices(std::move(once));
    const IFirst* first = &locator.GetService<IFirst>();

    ServiceMap again;
    // A null service and a second one for the same interface are logged and skipped; the third
    // still loads.
    again.Add<ISecond>(std::unique_ptr<ISecond>());
    again.Add<IFirst>(std::make_unique<Recorded<IFirst>>("another"));
    again.Add<IThird>(std::make_unique<PlainService>());
    EXPECT_FALSE(locator.LoadServices(std::move(again), [] { return false; }));

    EXPECT_EQ(&locator.GetService<IFirst>(), first);
    EXPECT_FALSE(locator.HasService<ISecond>());
    // A service that does not derive from AbstractService counts as started, yet its status stays
    // NOT_STARTED.
    EXPECT_TRUE(locator.IsServiceStarted(typeid(IThird)));
    EXPECT_EQ(locator.GetServiceStatus(typeid(IThird)), EnumServiceStatus::NOT_STARTED);
    EXPECT_THAT(LoggedText(), HasSubstr("Service object is null with service key"));
    EXPECT_THAT(LoggedText(), HasSubstr("Service already loaded with service key"));
}

TEST_F(ServiceLocatorTest, AFailingServiceLeavesTheRestUnbooted) {
    ServiceMap services;
    services.Add<IThird>(std::make_unique<PlainService>());
    services.Add<ISecond>(std::make_unique<NeedsFirst>());
    services.Add<IFirst>(std::make_unique<Recorded<IFirst>>("first"));
    // ISecond was added before IFirst, so its dependency is not there yet when its turn comes. The
    // exception leaves before either of the two wakes, while the plain service loaded earlier
    // stays.
    EXPECT_THAT(ThrownBy<QLException>([&] { locator.LoadServices(std::move(services)); }),
                HasSubstr("[10003] Service has dependecy to "));
    EXPECT_THAT(s_calls, testing::IsEmpty());
    EXPECT_TRUE(locator.HasService<IThird>());
    EXPECT_FALSE(locator.IsBooted());
}

TEST_F(ServiceLocatorTest, AServiceCannotFindItselfWhileItStarts) {
    ServiceMap services;
    // The service asks for itself from within its own Start, when it is not ready to be found.
    services.Add<IFirst>(
        std::make_unique<Recorded<IFirst>>("first", [] { ServiceLocator::Instance().GetService<IFirst>(); }));
    EXPECT_THAT(ThrownBy<QLException>([&] { locator.LoadServices(std::move(services)); }),
                HasSubstr("[10002]"));

    EXPECT_EQ(
        ThrownBy<QLException>([&] { locator.GetService<IPersistencyService>(); }),
        "[10002] Somebody is trying to access \"Quorlan.Framework.Services.Database.IPersistencyService\" "
        "but service key not found or service is not ready yet. "
        "[source:Quorlan.Framework.Services.Database.IPersistencyService]");
}

TEST_F(ServiceLocatorTest, RefusesAServiceWhoseContextLacksSomething) {
    struct Incomplete : ISubContextDef {
        void Init() override {}
        // A returned text means that the context is incomplete; it ends up after "Details:" in the
        // exception.
        std::optional<std::string> Validate() const override { return "no version"; }
    };
    struct Picky : AbstractService, IFirst {
        Picky() : AbstractService(std::make_unique<Incomplete>()) {}
        void Awake() override {}
        void Start() override {}
        void Destroy() override {}
    };
    ServiceMap services;
    services.Add<IFirst>(std::make_unique<Picky>());
    EXPECT_THAT(ThrownBy<QLException>([&] { locator.LoadServices(std::move(services)); }),
                HasSubstr("[10005] Service SDK sub context cannot be validated. Details: no version"));
}
