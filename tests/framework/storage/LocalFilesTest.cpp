/*
 * Checks the line files, plain and enciphered, and the cryptographic helpers. Lines written
 * through the encrypting writer are read back once raw and once deciphered with the same key and
 * iv. Damaged input must end in an exception rather than in garbled text.
 */
#include "framework/storage/LocalFiles.h"

#include "framework/Cryptography.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;

namespace {

using LocalFilesTest = FrameworkTest;

constexpr const char* k_key = "000102030405060708090a0b0c0d0e0f";
const std::string k_iv(16, 'v');

}  // namespace

TEST_F(LocalFilesTest, EncipheredLinesReadBackAndNeverRepeat) {
    const std::string path = Path("lines");
    EXPECT_EQ(EncryptedLocalReader(path, k_key, k_iv).ReadLine(), std::nullopt)
        << "a missing file is an empty one";

    std::vector<std::string> lines{"abc", "abc", "  ", "", "größer"};
    // Lengths 1 to 39 cross the borders of the 16-byte blocks at 16 and 32.
    for (std::size_t length = 1; length < 40; ++length) lines.push_back(std::string(length, 'x'));
    EncryptedLocalWriter writer(path, k_key, k_iv);
    // The writer stays open while the file is read below, so a line must be in the file once
    // WriteLine returns.
    for (const std::string& line : lines) writer.WriteLine(line);

    LocalFileReader raw(path);
    EXPECT_NE(raw.ReadLine(), raw.ReadLine()) << "the padding is random";
    EncryptedLocalReader reader(path, k_key, k_iv);
    for (const std::string& line : lines) EXPECT_EQ(reader.ReadLine(), line == "  " ? "" : line);
    EXPECT_EQ(reader.ReadLine(), std::nullopt);

    // Opening a plain writer on the path empties the file.
    LocalFileWriter empties(path);
    EXPECT_EQ(LocalFileReader(path).ReadLine(), std::nullopt);
}

TEST_F(LocalFilesTest, DamagedCipherTextIsRefused) {
    const Crypter crypter(k_key, k_iv);
    // In turn: characters outside Base64, only three bytes, malformed padding, and 15 bytes, one
    // short of a block.
    for (const std::string& text : {std::string("no base64!"), std::string("QUJD"), std::string("A==="),
                                    Base64::Encode(std::string(15, 'x'))}) {
        EXPECT_THROW(crypter.decrypt(text), std::invalid_argument) << text;
    }
    EXPECT_THROW(Crypter("0g", k_iv), std::invalid_argument);
    EXPECT_THROW(Crypter("00", k_iv).encrypt("text"), std::invalid_argument);
}

TEST(CryptographyTest, MatchesThePublishedExamples) {
    EXPECT_EQ(MD5Tool::CalculateMD5Hash("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(Base64::Encode("foobar"), "Zm9vYmFy");
    // Lengths 0 to 4 go through each amount of padding: none, two, one, none, two.
    for (const char* text : {"", "f", "fo", "foo", "foob"})
        EXPECT_EQ(Base64::Decode(Base64::Encode(text)), text);
    EXPECT_THAT(Guid::New(),
                testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[0-9a-f]{4}-[0-9a-f]{12}"));
}
