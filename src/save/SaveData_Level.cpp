/*
 * Saves and loads a level in progress. Write puts out all fields in one run, while Read goes by
 * the format number and takes only the blocks that the file has. Goals, play state and completion
 * have their own try blocks, so a failure inside these is reported and Read goes on.
 */
#include "save/SaveData_Level.h"

#include <exception>

#include "foundation/Timer.h"
#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_Goal::VisitFields(Record& record, Fields& fields) {
    fields(record.m_localID, record.m_timesDoneSoFar, record.m_completed);
    if (fields.Format() >= 2) fields(record.m_everViewed);
}
void SaveData_Goal::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Goal::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

void SaveData_Level::Write(QLBinaryWriter& w) const {
    FieldWriter fields(w, Format);
    fields(m_mapVersion, m_currentPoints, m_boardData, m_drawnObjectsData, m_cameraData, m_goals,
           m_playTimeData, m_enemyDirector, m_rewardsSavedToFile, m_levelComplete, m_timeRemaining,
           m_numTimePurchases);
}

void SaveData_Level::Read(QLBinaryReader& r) {
    FieldReader fields(r);
    const std::int32_t format = fields.Format();
    // Formats below 4 hold no play time, so the data of a new timer stands in.
    m_playTimeData = Timer().GetSaveDataObject();

    // The map version came with format 5 but stands right after the format number, where
    // ReadOnlyToMapVersion gets it without reading the board. A format 4 file has the points
    // there.
    if (format >= 5) fields(m_mapVersion);
    if (format >= 1) fields(m_currentPoints, m_boardData, m_drawnObjectsData);
    if (format >= 2) fields(m_cameraData);
    if (format >= 3) ReadGoals(r);
    if (format >= 4) ReadPlayState(r);
    if (format >= 6) ReadCompletion(r);
    if (format >= 7) fields(m_timeRemaining, m_numTimePurchases);
}

void SaveData_Level::ReadGoals(QLBinaryReader& r) {
    const auto count = r.Read<std::int32_t>();
    try {
        // The size of m_goals is the counter, so the list has to be empty at the start. If the
        // third of 5 goals fails, the two before it are kept.
        while (static_cast<std::int32_t>(m_goals.size()) < count) {
            SaveData_Goal goal;
            goal.Read(r);
            m_goals.push_back(std::move(goal));
        }
    } catch (const std::exception&) {
        Engine::DeveloperErrors::Report("Error loading goals for this level. Expected " +
                                        std::to_string(count) + " goals, but only found " +
                                        std::to_string(m_goals.size()) +
                                        ".\nWill let the rest of the goals reset to default data.");
    }
}

void SaveData_Level::ReadPlayState(QLBinaryReader& r) {
    try {
        m_playTimeData.Read(r);
        if (r.Read<bool>()) m_enemyDirector.emplace().Read(r);
        m_rewardsSavedToFile = r.Read<bool>();
    } catch (const std::exception&) {
        Engine::DeveloperErrors::Report(
            "Failed to load Format 4 data for current level. Using default values.");
        // The failure may have come after the timer was changed, so it is set anew.
        m_playTimeData = Timer().GetSaveDataObject();
    }
}

void SaveData_Level::ReadCompletion(QLBinaryReader& r) {
    try {
        // When the read throws, nothing is assigned and m_levelComplete keeps its value.
        m_levelComplete = r.Read<bool>();
    } catch (const std::exception&) {
        Engine::DeveloperErrors::Report(
            "Failed to load Format 6 data for current level. Using default values.");
    }
}

std::int32_t SaveData_Level::ReadOnlyToMapVersion(QLBinaryReader& r) {
    // In formats 1 to 4 the second number is the points, which must not pass for a version.
    return r.Read<std::int32_t>() >= 5 ? r.Read<std::int32_t>() : k_noMapVersion;
}

void SaveData_LevelVersion::Read(QLBinaryReader& r) {
    // For older files a new object keeps 0 here, not k_noMapVersion.
    if (r.Read<std::int32_t>() >= 5) version = r.Read<std::int32_t>();
}

}  // namespace Quorlan::Velmora
