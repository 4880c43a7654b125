#pragma once

#include <cstdint>
#include <string>

#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

/// How the player has done in a level so far.
class SaveData_LevelStats : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 4;
    std::int32_t m_timesWon = 0;
    std::int32_t m_timesLost = 0;
    std::int32_t m_maxStarsAchieved = 0;
    std::int32_t m_highScore = 0;
    /// In seconds.
    float m_bestTime = 0;
    std::int32_t m_timesWonSinceLastReward = 0;
    std::int32_t m_numProgressRewardsCollected = 0;
    std::int32_t m_timesExitedWithoutEnd = 0;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_LevelStats&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// How a camp stands.
class SaveData_HomeStats : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 2;
    std::int32_t m_dragonPower = 0;
    /// Dead or under fog, in cells.
    std::int32_t m_unhealedLand = 0;
    std::int32_t m_healedLand = 0;
    std::int32_t m_fogTilesLeft = 0;
    std::int32_t m_runningScore = 0;
    /// The most powerful ones, by template name; empty where there are fewer.
    std::string m_bestDragon1;
    std::string m_bestDragon2;
    std::string m_bestDragon3;
    std::int32_t m_starsEarned = 0;
    std::int32_t m_homeSleepDiscount = 1;
    /// The dragon home that gives the discount.
    std::string m_bestHomeId = "MonsterHouse_1";

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_HomeStats&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
