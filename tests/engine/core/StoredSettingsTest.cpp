#include "engine/core/StoredSettings.h"

#include <filesystem>

#include "engine/core/Files.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;

namespace {

class StoredSettingsTest : public EngineTest {
  protected:
    StoredSettingsTest() : m_before(Files::DataFolder()) {
        Files::SetDataFolder(folder.Path());
        StoredSettings::Reload();
    }
    ~StoredSettingsTest() override {
        Files::SetDataFolder(m_before);
        StoredSettings::Reload();
    }

    TestFolder folder;

  private:
    const std::string m_before;
};

}  // namespace

TEST_F(StoredSettingsTest, ValuesComeBackWithTheirKind) {
    StoredSettings::SetInt("stars", -3);
    StoredSettings::SetFloat("volume", 0.25f);
    StoredSettings::SetString("name", "Zo\xC3\xAB \"the\" \\ 1st\n");
    StoredSettings::SetInt("old", 1);
    StoredSettings::Delete("old");
    EXPECT_TRUE(StoredSettings::Save());
    StoredSettings::SetInt("stars", 99);
    StoredSettings::Reload();
    EXPECT_EQ(StoredSettings::GetInt("stars"), -3) << "only what was saved";
    EXPECT_EQ(StoredSettings::GetFloat("volume"), 0.25f);
    EXPECT_EQ(StoredSettings::GetString("name"), "Zo\xC3\xAB \"the\" \\ 1st\n");
    EXPECT_FALSE(StoredSettings::Has("old"));
    EXPECT_EQ(StoredSettings::GetInt("name", 7), 7) << "another kind reads as missing";
}

TEST_F(StoredSettingsTest, WhatCannotBeReadIsKeptAside) {
    folder.Write("settings.json", "{\"stars\": 5");
    EXPECT_EQ(StoredSettings::GetInt("stars", 1), 1);
    EXPECT_TRUE(StoredSettings::Save());
    EXPECT_EQ(Files::Read(folder.Path("settings.json.broken")), "{\"stars\": 5");
}

TEST_F(StoredSettingsTest, AFailedWriteLeavesTheOldFile) {
    folder.Write("save", "old");
    std::filesystem::create_directory(folder.Path("save.new"));
    EXPECT_FALSE(Files::WriteAtomically(folder.Path("save"), "new"));
    EXPECT_EQ(Files::Read(folder.Path("save")), "old");
}
