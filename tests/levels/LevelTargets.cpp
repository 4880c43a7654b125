#include "tests/levels/LevelTargets.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <sstream>

#include "engine/core/Files.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"

namespace Quorlan::Velmora {

namespace {

/// The value that half of the runs stay below.
template <class Value>
float Median(std::vector<LevelPlayer::Result> results, Value LevelPlayer::Result::*value) {
    if (results.empty()) return 0;
    std::ranges::nth_element(results, results.begin() + std::ssize(results) / 2, {}, value);
    return static_cast<float>(results[results.size() / 2].*value);
}
float ShareOf(const std::vector<LevelPlayer::Result>& results, bool (*isSo)(const LevelPlayer::Result&)) {
    return static_cast<float>(std::ranges::count_if(results, isSo)) / static_cast<float>(results.size());
}
int RoundedUp(float value, int step) {
    return static_cast<int>(std::ceil(value / static_cast<float>(step))) * step;
}

/// Cells keep their quotation marks.
std::vector<std::string> CellsOf(const std::string& line) {
    std::vector<std::string> cells(1);
    bool isQuoted = false;
    for (const char letter : line) {
        if (letter == '"') isQuoted = !isQuoted;
        if (letter == ',' && !isQuoted)
            cells.emplace_back();
        else
            cells.back() += letter;
    }
    return cells;
}
std::string LineOf(const std::vector<std::string>& cells) {
    std::string line;
    for (const std::string& cell : cells) line += (line.empty() ? "" : ",") + cell;
    return line;
}

}  // namespace

void LevelTargets::Add(LevelPlayer::Style style, const LevelPlayer::Result& result) {
    (style == LevelPlayer::Style::Plan ? m_byPlan : m_byChance).push_back(result);
}

std::string LevelTargets::ToString() const {
    std::ostringstream text;
    text << m_levelID;
    for (const auto& [name, results] : {std::pair("plan", &m_byPlan), std::pair("chance", &m_byChance)}) {
        text << "  " << name << ": won " << ShareOf(*results, [](auto& run) { return run.isWon; })
             << ", all stars " << ShareOf(*results, [](auto& run) { return run.stars >= 3; }) << ", "
             << Median(*results, &LevelPlayer::Result::seconds) << " s, "
             << Median(*results, &LevelPlayer::Result::points) << " points;";
    }
    for (const LevelPlayer::Result& run : m_byPlan) {
        for (const std::string& star : run.missedStars) text << "\n    missed by plan: " << star;
    }
    return text.str();
}

void LevelTargets::WriteTo(const std::string& sheetPath) const {
    const float seconds = Median(m_byPlan, &LevelPlayer::Result::seconds);
    const float plannedPoints = Median(m_byPlan, &LevelPlayer::Result::points);
    const float chancePoints = Median(m_byChance, &LevelPlayer::Result::points);
    // A challenge plays against these times, one a stage; elsewhere they only praise.
    const LevelData& level = *LevelDataManager::GetLevelData(m_levelID);
    const bool isChallenge = level.IsChallenge;
    const std::array factors = isChallenge ? std::array{5.0f, 3.5f, 2.5f} : std::array{5.0f, 2.5f, 1.5f};
    constexpr int k_leastSeconds = 30;
    const auto time = [&](std::size_t grade) {
        return std::to_string(std::max(RoundedUp(seconds * factors[grade], 5), k_leastSeconds));
    };
    const auto points = [&](float value) { return std::to_string(RoundedUp(value, 50)); };
    std::map<std::string, std::string> targets = {
        {"Good Mins", "0"},
        {"Good Secs", time(0)},
        {"Great Mins", "0"},
        {"Great Secs", time(1)},
        {"Epic Mins", "0"},
        {"Epic Secs", time(2)},
        {"Good Score", points(std::min(chancePoints, plannedPoints) * 0.75f)},
        {"Great Score", points(plannedPoints * 0.85f)},
        {"Epic Score", points(plannedPoints * 1.05f)}};
    // Imps come by the good time, and are to come as they did.
    if (level.EnemyScenario) targets.erase("Good Secs");

    std::istringstream sheet(Engine::Files::Read(sheetPath).value_or(""));
    std::string line;
    std::string written;
    std::vector<std::string> columns;
    while (std::getline(sheet, line)) {
        std::vector<std::string> cells = CellsOf(line);
        if (columns.empty()) columns = cells;
        if (cells.front() == m_levelID) {
            for (std::size_t i = 0; i < cells.size(); ++i) {
                if (const auto target = targets.find(columns[i]); target != targets.end())
                    cells[i] = target->second;
            }
        }
        written += LineOf(cells) + "\n";
    }
    Engine::Files::WriteAtomically(sheetPath, written);
}

}  // namespace Quorlan::Velmora
