#pragma once

#include <string>
#include <vector>

#include "tests/levels/LevelPlayer.h"

namespace Quorlan::Velmora {

/// What a level asks of good, great and epic players, from how it was played by chance and with a plan.
class LevelTargets {
  public:
    explicit LevelTargets(std::string levelID) : m_levelID(std::move(levelID)) {}
    void Add(LevelPlayer::Style style, const LevelPlayer::Result& result);
    std::string ToString() const;
    /// Into the level's row of the sheet.
    void WriteTo(const std::string& sheetPath) const;

  private:
    using Results = std::vector<LevelPlayer::Result>;

    std::string m_levelID;
    Results m_byPlan;
    Results m_byChance;
};

}  // namespace Quorlan::Velmora
