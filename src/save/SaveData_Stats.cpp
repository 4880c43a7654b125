#include "save/SaveData_Stats.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_LevelStats::VisitFields(Record& record, Fields& fields) {
    fields(record.m_timesWon, record.m_timesLost, record.m_maxStarsAchieved, record.m_highScore,
           record.m_bestTime);
    if (fields.Format() <= 2) {
        std::vector<std::string> retiredList;
        std::int32_t retiredNumber = 0;
        fields.TextList(retiredList);
        fields(retiredNumber);
    }
    if (fields.Format() >= 2) fields(record.m_timesWonSinceLastReward, record.m_numProgressRewardsCollected);
    if (fields.Format() >= 4) fields(record.m_timesExitedWithoutEnd);
}
void SaveData_LevelStats::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_LevelStats::Read(QLBinaryReader& r) {
    // Files that don't know the number count one exit.
    m_timesExitedWithoutEnd = 1;
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_HomeStats::VisitFields(Record& record, Fields& fields) {
    fields(record.m_dragonPower, record.m_unhealedLand, record.m_healedLand, record.m_fogTilesLeft,
           record.m_runningScore, record.m_bestDragon1, record.m_bestDragon2, record.m_bestDragon3,
           record.m_starsEarned);
    if (fields.Format() >= 2) fields(record.m_homeSleepDiscount, record.m_bestHomeId);
}
void SaveData_HomeStats::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_HomeStats::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

}  // namespace Quorlan::Velmora
