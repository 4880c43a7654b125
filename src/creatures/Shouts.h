#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class DrawnObject;

enum class ShoutCategoryID : std::int32_t { EnemyAppear, UserDirect, BattleCry, Hi };
/// Named like the templates of the texts.
enum class ShoutPrefabID : std::int32_t { FloatingTextPro_ShoutRed, FloatingTextPro_ShoutYelloPurple };

/// The short lines that creatures call out.
class Shouts {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_Shouts";

    /// The terms of each category's lines, in the order of the sheet.
    static UberDictionary<ShoutCategoryID, std::vector<std::string>> ShoutSets;

    static void LoadShouts();
    /// One of them, in quotes. Empty, with a report, when there is none.
    static std::string GetShout(ShoutCategoryID category);

    /// Above the object, and moving with it.
    static void Shout(ShoutCategoryID category, ShoutPrefabID prefabID, const DrawnObject& aboveObject);
    static void Shout(const std::string& shoutText, ShoutPrefabID prefabID, const DrawnObject& aboveObject);
};

}  // namespace Quorlan::Velmora
