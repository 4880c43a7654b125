#include "ui/tips/CinematicsData.h"

#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, CinematicsData> CinematicsData::CinematicsDefinitions("Cinematics Definitions",
                                                                                  "CinematicsData");

namespace {

const StaticState::Registration s_resetCinematics(StaticState::Lifetime::Process, "cinematics",
                                                  [] { CinematicsData::CinematicsDefinitions.Clear(); });

}  // namespace

CinematicsData::CinematicsData(const ExcelRow& row) {
    row.Read("Cinematics ID", ID);
    row.Read("Screen Takeover ID", screenTakeoverId);
    row.ReadIfValue("Timing", CinematicsTiming);
    row.Read("ScreenPositionX", ScreenPositionX);
    row.Read("ScreenPositionY", ScreenPositionY);
    row.Read("Zoom", Zoom);
    row.Read("Target Name", TargetName);
    row.Read("Level ID", LevelId);
    row.Read("Transition Duration", TransitionDuration);
    row.Read("Cinematic Duration", CinematicDuration);
    row.Read("Custom Call", CustomAnimationId);
}

void CinematicsData::LoadData() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Cinematics"}).Rows) {
        const std::string id = row["Cinematics ID"].String();
        if (!id.empty()) CinematicsDefinitions.Add(id, CinematicsData(row));
    }
}

}  // namespace Quorlan::Velmora
