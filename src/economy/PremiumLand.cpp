/*
 * Ties each land to its pack, picture, gems and fog in one fixed table, and opens a land for the
 * player. A pack leads to its row through Of, and Grant on that row records the land and then
 * lifts the fog if the board is there.
 */
#include "economy/PremiumLand.h"

#include "board/Board.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/ShopSaveManager.h"
#include "game/Game.h"
#include "levels/Goal.h"

namespace Quorlan::Velmora {

namespace {

using Pack = PremiumCurrencyPackDefinition;

// The rows live as long as the program, so Find can hand out pointers to them.
constexpr PremiumLand k_lands[] = {
    {"premium_land", Pack::GetPremiumLandDefinition, "Premium Land 1", 33, &FogMap::GetPremiumFogArea},
    {"premium_land_2", Pack::GetPremiumLand2Definition, "Premium Land 2", 17, &FogMap::GetPremiumFogArea2},
    {"premium_land_3", Pack::GetPremiumLand3Definition, "Premium_Land_3", 33, &FogMap::GetPremiumFogArea3},
    {"premium_land_4", Pack::GetPremiumLand4Definition, "Premium_Land_4", 41, &FogMap::GetPremiumFogArea4},
    {"premium_land_5", Pack::GetPremiumLand5Definition, "Premium_Land_5", 49, &FogMap::GetPremiumFogArea5},
};

}  // namespace

const PremiumLand* PremiumLand::Find(std::string_view id) {
    for (const PremiumLand& land : k_lands) {
        if (land.id == id) return &land;
    }
    return nullptr;
}

const PremiumLand* PremiumLand::Of(const PremiumCurrencyPackDefinition& pack) {
    // The second land is sold under two ids, one for each price.
    if (pack.IsPremiumLand2()) return Find("premium_land_2");
    return Find(pack.StoreProductID);
}

void PremiumLand::Grant() const {
    // Recorded first, so the land is noted as the player's even when no home board is there or its
    // fog is already gone.
    ShopSaveManager::PremiumLandPurchased(id);
    if (!Game::InAHomeArea() || !Board::Exists()) return;
    Component_FogArea* fog = (Board::Instance()->m_fogMap.get()->*fogArea)();
    if (!fog) return;
    fog->FogGoal()->ForceComplete();
    fog->Unfog();
}

}  // namespace Quorlan::Velmora
