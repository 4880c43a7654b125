#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "save/IBinarySerialization.h"
#include "save/SaveData_Board.h"
#include "save/SaveData_Camera.h"
#include "save/SaveData_Creatures.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

struct SaveData_Goal {
    static constexpr std::int32_t Format = 2;
    /// Within its level.
    std::string m_localID;
    std::int32_t m_timesDoneSoFar = 0;
    bool m_completed = false;
    bool m_everViewed = false;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Goal&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// A level or camp as the player left it.
class SaveData_Level : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 7;
    static constexpr std::int32_t k_noMapVersion = -1;

    /// Of the level being entered, until it is built.
    static inline std::unique_ptr<SaveData_Level> CurrentLoadedData;
    static void DisposeLoadedData() { CurrentLoadedData = nullptr; }

    /// Of the map that the level was made from.
    std::int32_t m_mapVersion = k_noMapVersion;
    std::int32_t m_currentPoints = 0;
    SaveData_Board m_boardData;
    std::vector<SaveData_DrawnObject> m_drawnObjectsData;
    SaveData_Camera m_cameraData;
    std::vector<SaveData_Goal> m_goals;
    SaveData_Timer m_playTimeData;
    /// Only in levels with enemies.
    std::optional<SaveData_EnemyDirector> m_enemyDirector;
    bool m_rewardsSavedToFile = false;
    bool m_levelComplete = false;
    /// Of a challenge level's clock, in seconds; -1 without one, as 0 means that time is up.
    float m_timeRemaining = -1;
    std::int32_t m_numTimePurchases = 0;

    /// Reads no further than needed.
    static std::int32_t ReadOnlyToMapVersion(QLBinaryReader& r);

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_Level&) const = default;

  private:
    void ReadGoals(QLBinaryReader& r);
    void ReadPlayState(QLBinaryReader& r);
    void ReadCompletion(QLBinaryReader& r);
};

/// Only the head of a level's file.
class SaveData_LevelVersion : public IBinarySerialization {
  public:
    std::int32_t version = 0;

    void Write(QLBinaryWriter&) const override {}
    void Read(QLBinaryReader& r) override;
};

}  // namespace Quorlan::Velmora
