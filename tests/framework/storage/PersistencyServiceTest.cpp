/*
 * Checks that the persistency service brings values and keys of several types through restarts, in
 * the format that devices already hold. Boot restarts the framework and puts a new service over
 * the player preferences, so a value read afterwards comes from there and not from memory. Setters
 * called with true as the last argument store at once; with false, PersistData or the end of the
 * services does it.
 */
#include "framework/storage/PersistencyService.h"

#include "framework/services/ServiceLocator.h"
#include "framework/storage/PlayerPrefsAdapter.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;
using testing::ElementsAre;

namespace {

class PersistencyServiceTest : public FrameworkTest {
  protected:
    PersistencyServiceTest() { Boot(); }

    void Boot() {
        Restart();
        ServiceMap services;
        auto created = std::make_unique<PersistencyService>(
            std::vector<std::shared_ptr<IDataStoreAdapter>>{std::make_shared<PlayerPrefsAdapter>()});
        // The service is owned through the map and then the locator; this pointer is only borrowed
        // and must be set anew at each Boot.
        store = created.get();
        services.Add<IPersistencyService>(std::move(created));
        ServiceLocator::Instance().LoadServices(std::move(services));
    }

    PersistencyService* store = nullptr;
};

}  // namespace

TEST_F(PersistencyServiceTest, EveryValueSurvivesARestartUnderEveryKey) {
    // Some strings and keys contain the separators "#T#" and "||" of the stored format, one string
    // looks like a typed entry itself, and 5000000000 does not fit into 32 bits.
    const std::vector<StoredValue> values{
        std::int32_t{-7},     std::int64_t{5000000000}, 0.123456789f, 2.0f,
        std::string("a#T#b"), std::string("#T#x#T#y"),  true,         std::string("1#T#Int#T#lib"),
        std::string()};
    const std::vector<StoreKey> keys{"plain", "", "a||b", "|", "x#T#y", false, "vl/ü"};
    for (const StoredValue& value : values) {
        for (const StoreKey& key : keys) store->Set(key, value);
        store->PersistData();
        Boot();
        for (const StoreKey& key : keys) {
            EXPECT_EQ(store->Get(key), value) << "key \"" << key.Text() << "\", type " << value.index();
        }
        // The next value goes under the same keys, often with another type, and must not meet the
        // old entries.
        store->DeleteAll();
    }
}

TEST_F(PersistencyServiceTest, AValueIsFoundOnlyUnderItsType) {
    store->SetInt("k", 5, false);
    EXPECT_EQ(store->GetInt("k", 0), 5);
    EXPECT_EQ(store->GetString("k", "none"), "none");

    store->SetString("k", "text", false);
    // Before persisting, the int and the string live side by side, so the key is listed twice, and
    // Get without a type finds the int.
    EXPECT_THAT(store->GetKeys(), ElementsAre(StoreKey("k"), StoreKey("k")));
    EXPECT_EQ(store->Get("k"), StoredValue(5));

    store->PersistData();
    Boot();
    EXPECT_EQ(store->GetString("k", "none"), "text") << "the type set last is the one that lasts";
    EXPECT_EQ(store->GetInt("k", 7), 7);

    store->SetInt("k", 6, false);
    ServiceLocator::Instance().Destroy();
    Boot();
    EXPECT_EQ(store->GetInt("k", 7), 6) << "also when the program ends in good order";

    store->Remove("k");
    EXPECT_FALSE(store->HasKey("k"));
}

TEST_F(PersistencyServiceTest, WritesTheListsThatDevicesAlreadyHold) {
    namespace Settings = Quorlan::Engine::StoredSettings;
    store->SetInt("one", 1, true);
    store->SetInt("two", 2, true);
    store->SetInt("one", 3, true);
    store->SetLong("long", 5, true);
    store->SetBool(false, true, true);
    EXPECT_EQ(Settings::GetString("database_int_Keys"), "one||two");
    // A long has no list of its own here: it is kept as a string, with its type behind the number.
    EXPECT_EQ(Settings::GetString("database_string_Keys"), "long");
    EXPECT_THAT(Settings::GetString("long"), testing::StartsWith("5#T#System.Int64#T#"));
    EXPECT_THAT(Settings::GetString("database_bool_Keys"), testing::StartsWith("False#T#System.Boolean#T#"));
    EXPECT_EQ(Settings::GetInt("False"), 1);

    store->Remove("two");
    Settings::Save();
    Boot();
    EXPECT_THAT(store->GetKeys(), ElementsAre(StoreKey("one"), StoreKey("long"), StoreKey(false)));
}

TEST_F(PersistencyServiceTest, TellsListenersInOrderAndLetsThemLeave) {
    std::string heard;
    EventBroadcaster<StoreKey>::Listener second(
        [&](const StoreKey&, const std::any&) { heard += "second "; });
    store->AddListener("k", [&](const StoreKey& key, const std::any& value) {
        heard += key.Text() + std::to_string(std::get<std::int32_t>(std::any_cast<StoredValue>(value))) + " ";
        // After the first set, heard is "k1 second ", 10 characters. "k2 " makes it 13, more than
        // 12, so second is removed in the middle of that round and not called in it. Though added
        // twice, it was called once for the first set.
        if (heard.size() > 12) store->RemoveListener("k", second);
    });
    store->AddListener("k", second);
    store->AddListener("k", second);
    store->SetInt("k", 1, false);
    store->SetInt("k", 2, false);
    store->SetInt("other", 3, false);
    EXPECT_EQ(heard, "k1 second k2 ");
}
