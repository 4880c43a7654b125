#include "engine/core/Files.h"
#include "save/QLSaveLoad.h"
#include "tests/TestPaths.h"
#include "tests/foundation/GameTest.h"
#include "tests/save/FullRecords.h"

namespace Quorlan::Velmora {
namespace {

/// A player's files must load for ever. tests/save/files keeps one of each record and format.
class StoredRecordsTest : public GameTest {
  protected:
    template <class Record>
    static void ExpectLoaded(const std::string& bytes, const Record& record) {
        Record back;
        ASSERT_TRUE(QLSaveLoad::Deserialize(bytes, back));
        EXPECT_TRUE(back == record) << "a field is not written, not read, or read into another's place";
    }
    template <class Record>
    static void Check(const std::string& name, const Record& record) {
        SCOPED_TRACE(name);
        const std::optional<std::string> bytes = QLSaveLoad::Serialize(record);
        ASSERT_TRUE(bytes);
        ExpectLoaded(*bytes, record);

        for (int format = 1; format < Record::Format; ++format) {
            Record old;
            const std::optional<std::string> stored = Stored(name, format);
            EXPECT_TRUE(!stored || QLSaveLoad::Deserialize(*stored, old)) << "format " << format;
        }
        if (const auto stored = Stored(name, Record::Format)) {
            ASSERT_GE(stored->size(), bytes->size())
                << "This record, or one inside it, has a new field: raise the Format of this one, too. "
                << FileName(name, Record::Format) << " stays as it is.";
            return ExpectLoaded(*stored, record);
        }
        const std::string made = TestPaths::Build() + "/" + FileName(name, Record::Format);
        Engine::Files::WriteAtomically(made, *bytes);
        ADD_FAILURE() << "This format is new. Copy " << made << " to tests/save/files.";
    }

  private:
    static std::string FileName(const std::string& name, int format) {
        return name + "-" + std::to_string(format) + ".bin";
    }
    static std::optional<std::string> Stored(const std::string& name, int format) {
        return Engine::Files::Read(TestPaths::Source() + "/tests/save/files/" + FileName(name, format));
    }
};

TEST_F(StoredRecordsTest, EachComesBackAsItWasAndAsItWasStoredOnce) {
    Check("BringHome", FullRecords::BringHome());
    Check("HomeStats", FullRecords::HomeStats());
    Check("InnerMetrics", FullRecords::InnerMetrics());
    Check("Level", FullRecords::Level());
    Check("LevelStats", FullRecords::LevelStats());
    Check("Map_World", FullRecords::Map_World());
    Check("ObjectDefState", FullRecords::ObjectDefState());
    Check("OwnedMonsters", FullRecords::OwnedMonsters());
    Check("PlayerData", FullRecords::PlayerData());
    Check("Settings", FullRecords::Settings());
    Check("Tutorial", FullRecords::Tutorial());
}

TEST_F(StoredRecordsTest, WhatADragonCarriesComesBackWithIt) {
    SaveData_DrawnObject dragon = FullRecords::Dragon();
    dragon.m_monsterData->m_carryObject = std::make_shared<SaveData_DrawnObject>(FullRecords::Object());
    SaveData_OwnedMonsters monsters;
    monsters.OwnedMonsters.Add(dragon.m_guid, dragon);
    SaveData_OwnedMonsters back;
    ASSERT_TRUE(QLSaveLoad::Deserialize(*QLSaveLoad::Serialize(monsters), back));
    const auto& carried = back.OwnedMonsters.Item(dragon.m_guid).m_monsterData->m_carryObject;
    ASSERT_TRUE(carried);
    EXPECT_TRUE(*carried == FullRecords::Object());
}

}  // namespace
}  // namespace Quorlan::Velmora
