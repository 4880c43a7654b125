#pragma once

#include <string>
#include <string_view>

#include "foundation/ObjectTemplate.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;
class MatchObjectDefinition;

/// The nest, the chest and the vault that belong to an egg. A name may be empty; its template is null then.
struct EggNestChestSet {
    std::string EggPrefabName;
    std::string NestPrefabName;
    std::string EggChestPrefabName;
    std::string NestVaultPrefabName;
    ObjectTemplate EggPrefab = nullptr;
    ObjectTemplate NestPrefab = nullptr;
    ObjectTemplate EggChestPrefab = nullptr;
    ObjectTemplate NestVaultPrefab = nullptr;

    explicit EggNestChestSet(const ExcelRow& row);

    bool NullNest() const { return !NestPrefab; }
    bool NullChest() const { return !EggChestPrefab; }
    bool NullVault() const { return !NestVaultPrefab; }
};

struct EggNestChestMap {
    /// By the egg's template name.
    static UberDictionary<std::string, EggNestChestSet> Map;

    static void Load();
    /// Null when the egg is unknown or has none.
    static MatchObjectDefinition* TryGetChestDefinition(std::string_view egg);
    static MatchObjectDefinition* TryGetVaultDefinition(std::string_view egg);
};

}  // namespace Quorlan::Velmora
