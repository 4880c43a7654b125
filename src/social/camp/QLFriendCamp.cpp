#include "social/camp/QLFriendCamp.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/LoadedXmlData.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/Cryptography.h"
#include "save/QLBinaryReader.h"

namespace Quorlan::Velmora {

namespace {

/// As Base64: ten times a camp that is full.
constexpr std::size_t k_longestText = 400'000;

/// They only lie under a camp whose player has got them.
constexpr const char* k_landOfSomeCamps[] = {"Levels/Level_Home - Add PL3", "Levels/Level_Home - Add PL4",
                                             "Levels/Level_Home - Add PL5", "Levels/Level_Home_PlinthOnly"};

template <typename Record>
Record Decode(const std::string& text) {
    if (text.size() > k_longestText) throw std::runtime_error("The save of a camp can't be this long");
    QLBinaryReader reader(Framework::Base64::Decode(text));
    Record record;
    record.Read(reader);
    return record;
}

SaveData_Level DecodeCamp(const std::string& text) {
    SaveData_Level camp = Decode<SaveData_Level>(text);
    if (camp.m_boardData.m_cellsData.empty()) throw std::runtime_error("The save holds no land");
    return camp;
}

bool IsFogged(const SaveData_FogMap& fog, QLIndex cell) {
    const auto& columns = fog.m_fogGroupIDMap;
    return cell.x < std::ssize(columns) && cell.y < std::ssize(columns[cell.x]) &&
           columns[cell.x][cell.y] != FogGroupID::NONE;
}

/// The camp has a cell, or fog, where only this map has land.
bool LiesUnder(const SaveData_Board& board, const MapData& land, const MapData& camp) {
    const auto isNew = [&](QLIndex cell) { return land.Ground.Get(cell) && !camp.Ground.Get(cell); };
    if (std::ranges::any_of(board.m_cellsData, [&](const SaveData_Cell& cell) {
            return isNew({cell.m_xIndex, cell.m_yIndex});
        })) {
        return true;
    }
    bool isUnder = false;
    land.Ground.Enumerate([&](QLIndex cell, const TiledTile*) {
        isUnder = isUnder || (isNew(cell) && IsFogged(board.m_fogMapData, cell));
    });
    return isUnder;
}

}  // namespace

MapData QLFriendCamp::LoadCampMapData(const SaveData_Board& board) {
    const LoadedXmlData file("Levels/Level_Home");
    std::vector<std::string> additions;
    if (VelmoraAppConfig::PREMIUM_LAND_2_STATE() != 0) additions.push_back("Levels/Level_Home - Add PL2");
    MapData camp(file, additions);
    const std::size_t numOfAll = additions.size();
    for (const char* land : k_landOfSomeCamps) {
        if (LiesUnder(board, MapData(LoadedXmlData(land)), camp)) additions.push_back(land);
    }
    return additions.size() == numOfAll ? std::move(camp) : MapData(file, additions);
}

QLFriendCamp::QLFriendCamp(const std::string& campStr, const std::string& dragonsStr)
    : level(DecodeCamp(campStr)),
      monsters(Decode<SaveData_OwnedMonsters>(dragonsStr)),
      map(LoadCampMapData(level.m_boardData)) {}

}  // namespace Quorlan::Velmora
