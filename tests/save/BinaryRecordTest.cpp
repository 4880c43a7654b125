#include <sstream>

#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/SaveData_Values.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using BinaryRecordTest = GameTest;

template <typename Writing>
std::string Written(Writing&& write) {
    std::ostringstream stream;
    QLBinaryWriter writer(stream);
    write(writer);
    writer.Save();
    return stream.str();
}

TEST_F(BinaryRecordTest, RecordsHaveTheBytesThatStoredFilesHave) {
    EXPECT_EQ(Written([](auto& w) {
                  SaveData_RangeI{3, 7}.Write(w);
              }),
              std::string("\1\0\0\0\3\0\0\0\7\0\0\0", 12));
    EXPECT_EQ(Written([](auto& w) { SaveData_Timer{5, 10, {}}.Write(w); }).size(), 13u);
    EXPECT_EQ(Written([](auto& w) { w.Write(std::string(200, 'a')); }).substr(0, 3),
              "\xC8\x01"
              "a");
    EXPECT_EQ(Written([](auto& w) { w.Write(std::vector<std::string>()); }), std::string(5, '\0'));
}

TEST_F(BinaryRecordTest, EveryKindOfValueComesBack) {
    QLBinaryReader r(Written([](auto& w) {
        w.Write(std::int32_t{-5});
        w.Write(std::int64_t{-6});
        w.Write(~std::uint64_t{0});
        w.Write(1.5f);
        w.Write(true);
        w.Write("Grün");
        w.Write(Engine::Vec3(1, 2, 3));
        w.Write(std::vector<std::string>{"a", ""});
        SaveData_Timer{5, 10, SaveData_RangeF{1, 2}}.Write(w);
    }));
    EXPECT_EQ(r.Read<std::int32_t>(), -5);
    EXPECT_EQ(r.Read<std::int64_t>(), -6);
    EXPECT_EQ(r.Read<std::uint64_t>(), ~std::uint64_t{0});
    EXPECT_EQ(r.Read<float>(), 1.5f);
    EXPECT_EQ(r.Read<bool>(), true);
    EXPECT_EQ(r.Read<std::string>(), "Grün");
    EXPECT_EQ(r.Read<Engine::Vec3>(), Engine::Vec3(1, 2, 3));
    EXPECT_THAT(r.ReadList<std::string>(), ElementsAre("a", ""));
    SaveData_Timer timer;
    timer.Read(r);
    EXPECT_EQ(timer.m_timeRange->m_max, 2);
}

TEST_F(BinaryRecordTest, AnUnknownFormatLeavesTheRestToTheEnclosingRecord) {
    QLBinaryReader r(std::string("\0\0\0\0\7\0\0\0", 8));
    SaveData_Timer timer{3, 3, {}};
    timer.Read(r);
    EXPECT_THAT(TakeErrors(), ElementsAre("Unsupported save format (0) when loading: SaveData_Timer"));
    EXPECT_EQ(r.Read<std::int32_t>(), 7);
}

TEST_F(BinaryRecordTest, BrokenDataThrowsInsteadOfReadingOn) {
    EXPECT_THROW(QLBinaryReader("\1\0").Read<std::int32_t>(), std::runtime_error);
    EXPECT_THROW(QLBinaryReader("\x09"
                                "short")
                     .Read<std::string>(),
                 std::runtime_error);
    EXPECT_THROW(QLBinaryReader(std::string(9, '\xff')).Read<std::string>(), std::runtime_error);
    EXPECT_THROW(QLBinaryReader(std::string(5, '\xff')).ReadList<std::string>(), std::runtime_error);
}

}  // namespace
}  // namespace Quorlan::Velmora
