#pragma once

#include <cstdint>
#include <string>

#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

/// What the player chose in the settings.
class SaveData_Settings : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 5;
    static constexpr const char* k_saveFileName = "_Settings";

    static SaveData_Settings GetSaveDataObject();
    void InitSettingsFromSaveData() const;

    bool m_soundOn = false;
    bool m_musicOn = false;
    bool m_tutorialOn = false;
    bool m_childModeOn = false;
    /// 1 for high performance, 0 for battery saving.
    float m_performanceVsBatteryRatio = 0;
    bool m_tapConfirmOn = false;
    bool m_campAutonomyOn = false;
    /// On leaderboards.
    std::string m_playerName;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_Settings&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
