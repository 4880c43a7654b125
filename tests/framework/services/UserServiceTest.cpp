/*
 * Checks which user id the service hands out over several starts of the program. Boot restarts the
 * framework, loads the settings, and starts a persistency service and then the user service with
 * the given device identifier. What carries over from one Boot to the next is what was stored.
 * GetUserID gives the id in use, GetGeneratedUserID the one made in the present start.
 */
#include "framework/services/UserService.h"

#include <fstream>

#include "framework/BuildSettings.h"
#include "framework/Cryptography.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/PersistencyService.h"
#include "framework/storage/PlayerPrefsAdapter.h"
#include "tests/TestPaths.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

namespace {

class UserServiceTest : public FrameworkTest {
  protected:
    /// Starts the services anew, as the program does.
    IUserService& Boot(const std::string& deviceIdentifier) {
        Restart();
        BuildSettings::Load(TestPaths::Source() + "/settings.sample.json");
        ServiceMap services;
        services.Add<IPersistencyService>(std::make_unique<PersistencyService>(
            std::vector<std::shared_ptr<IDataStoreAdapter>>{std::make_shared<PlayerPrefsAdapter>()}));
        services.Add<IUserService>(std::make_unique<UserService>(deviceIdentifier));
        ServiceLocator::Instance().LoadServices(std::move(services));
        return ServiceLocator::Instance().GetService<IUserService>();
    }
};

}  // namespace

TEST_F(UserServiceTest, KeepsTheIdOfTheFirstStart) {
    IUserService& first = Boot("device one");
    const std::string id = MD5Tool::CalculateMD5Hash("device one");
    EXPECT_TRUE(first.IsFirstInstall());
    EXPECT_EQ(first.GetUserID(), id);
    EXPECT_EQ(first.GetGeneratedUserID(), id);
    EXPECT_THAT(LoggedText(), testing::Not(testing::HasSubstr(id))) << "the log must not give the id away";

    IUserService& second = Boot("device two");
    EXPECT_FALSE(second.IsFirstInstall());
    EXPECT_EQ(second.GetUserID(), id);
    // The other identifier gives another generated id, while the stored one stays in use.
    EXPECT_NE(second.GetGeneratedUserID(), id);
}

TEST_F(UserServiceTest, SharedIdentifiersGiveNobodyTheSameId) {
    const std::string blocked(32, '0');
    const std::string id = Boot(blocked).GetUserID();
    // For this identifier the id is not its hash, and a later start generates a different one;
    // only the stored id stays the same.
    EXPECT_NE(id, MD5Tool::CalculateMD5Hash(blocked));
    EXPECT_NE(id, Boot(blocked).GetGeneratedUserID());
    EXPECT_EQ(id, Boot(blocked).GetUserID());

    const std::string duplicate(32, '1');
    // Stored at once, so that the next Boot finds it. The service then replaces it with the hash
    // of the device identifier, but as an id was there, this is no first install.
    ServiceLocator::Instance().GetService<IPersistencyService>().SetString("userService_UserId", duplicate,
                                                                           true);
    IUserService& service = Boot("device");
    EXPECT_EQ(service.GetUserID(), MD5Tool::CalculateMD5Hash("device"));
    EXPECT_FALSE(service.IsFirstInstall());
}
