/*
 * Tests an encrypted store of typed values that is kept in two files, the data and a signature.
 * Every Open reads the files anew, so what a second instance finds must have reached the disk. The
 * later tests put old, new or broken contents in place by hand to imitate an interrupted write or
 * a change from outside.
 */
#include "framework/analytics/DictionaryFile.h"

#include "framework/Cryptography.h"
#include "tests/framework/FrameworkTest.h"

using Quorlan::Framework::FromHex;
using Quorlan::Framework::QLAnalytics::SDK::DictionaryFile;
namespace Files = Quorlan::Engine::Files;

namespace {

// Serves both as the key, in hex, and as the vector, in bytes.
constexpr const char* k_dictionaryKey = "000102030405060708090a0b0c0d0e0f";

class DictionaryFileTest : public FrameworkTest {
  protected:
    static DictionaryFile Open(const std::string& salt = "") {
        return DictionaryFile("store", "", salt, k_dictionaryKey, FromHex(k_dictionaryKey));
    }
    // The file has to exist, as the result of the read is dereferenced unchecked.
    std::string Content(const std::string& name) const { return *Files::Read(Path(name)); }
    void Put(const std::string& name, const std::string& content) const {
        Files::WriteAtomically(Path(name), content);
    }
};

}  // namespace

TEST_F(DictionaryFileTest, ValuesComeBackAsTheyWere) {
    DictionaryFile file = Open();
    file.SetLong("long", -5'000'000'000, false);
    file.SetInt("int", 7, false);
    file.SetFloat("float", 0.1f, false);
    file.SetString("text", "a \"b\"", false);
    file.SetString("gone", "", false);
    // The true stores the values set before it as well; file stays open while again reads them.
    file.SetBool("bool", true, true);
    file.Remove("gone");
    const DictionaryFile again = Open();
    EXPECT_EQ(again.GetLong("long", 0), -5'000'000'000);
    EXPECT_EQ(again.GetInt("int", 0), 7);
    EXPECT_EQ(again.GetFloat("float", 0), 0.1f);
    EXPECT_EQ(again.GetString("text", ""), "a \"b\"");
    EXPECT_TRUE(again.GetBool("bool", false));
    EXPECT_FALSE(again.HasKey("gone"));
    EXPECT_EQ(again.GetInt("absent", 3), 3);
    // The default covers a missing key, not a value of another type.
    EXPECT_THROW(again.GetInt("text", 0), std::invalid_argument);
}

TEST_F(DictionaryFileTest, AKillWhileItWritesLosesNothing) {
    Open().SetInt("value", 1, true);
    const std::string oldData = Content("store");
    const std::string oldSignature = Content("store.signature");
    Open().SetInt("value", 2, true);
    const std::string newData = Content("store");
    const std::string newSignature = Content("store.signature");
    const struct {
        const std::string& data;
        int value;
    } cases[] = {{oldData, 1}, {newData, 2}};
    // The new signature waits in the .tmp file beside the old one, and the data may be from before
    // or after the write. Data that fits either signature must be accepted: the old gives 1, the
    // new gives 2.
    for (const auto& [data, value] : cases) {
        Put("store", data);
        Put("store.signature", oldSignature);
        Put("store.signature.tmp", newSignature);
        EXPECT_EQ(Open().GetInt("value", 0), value);
        // The first Open may have tidied the files up, and a second must still get the same value.
        EXPECT_EQ(Open().GetInt("value", 0), value) << "and it stays";
    }
}

TEST_F(DictionaryFileTest, StrangersCannotChangeIt) {
    Open().SetInt("value", 1, true);
    EXPECT_FALSE(Open("another salt").HasKey("value"));
    const std::string first = Content("store");
    Open().SetInt("value", 2, true);
    // The old data was valid once, but the signature now belongs to value 2, so an earlier state
    // cannot be put back.
    Put("store", first);
    EXPECT_FALSE(Open().HasKey("value"));
    Put("store", "no cipher");
    EXPECT_FALSE(Open().HasKey("value"));
    // After unreadable data the store starts empty and can be written again.
    Open().SetInt("value", 3, true);
    EXPECT_EQ(Open().GetInt("value", 0), 3);
}
