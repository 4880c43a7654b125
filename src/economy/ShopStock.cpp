#include "economy/ShopStock.h"

#include <algorithm>

#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/QLChallengeLevelController.h"

namespace Quorlan::Velmora::ShopStock {

namespace {

bool IsShownIn(const ShopMenu_ItemDefinition& item, ShopButtonID shop) {
    return shop == ShopButtonID::EggShop ? item.ShowInShopMenu_Eggs : item.ShowInShopMenu_Chest;
}

bool ComesFirst(const ShopMenu_ItemDefinition* a, const ShopMenu_ItemDefinition* b) {
    if (a->Unlocked() != b->Unlocked()) return a->Unlocked();
    return a->StarsToUnlock < b->StarsToUnlock;
}

template <class Item>
void Add(Count& count, const Item& item) {
    if (item.Locked()) return;
    count.isActive = true;
    if (Currencies::CanAfford(item.CurrencyType, item.GetCurrentCost())) ++count.affordable;
}

int GroupOf(const BuildMenu_ItemDefinition& item) {
    return item.Unlocked() ? 0 : item.ReadyToUnlock() ? 1 : 2;
}

}  // namespace

ShopMenu_ItemDefinition::List GetCandidateShopItemDefinitions(ShopButtonID shop) {
    ShopMenu_ItemDefinition::List candidates;
    if (!Game::CurrentLevel) return candidates;
    std::vector<std::string> tags = Game::CurrentLevel->Data().ShopTags;
    if (QLChallengeLevelController::IsShopTutorialRunning()) tags.emplace_back("shop_tutorial");
    for (const std::string& tag : tags) {
        const auto* tagged = ShopMenu_ItemDefinition::MenuItemDefinitionsPerTag.Find(tag);
        if (!tagged) continue;
        for (const ShopMenu_ItemDefinition* item : *tagged) {
            if (IsShownIn(*item, shop) && std::ranges::find(candidates, item) == candidates.end())
                candidates.push_back(item);
        }
    }
    std::ranges::stable_sort(candidates, ComesFirst);
    return candidates;
}

std::vector<const BuildMenu_ItemDefinition*> GetBuildings() {
    std::vector<const BuildMenu_ItemDefinition*> buildings;
    if (!Game::CurrentLevel) return buildings;
    const bool isHome = Game::CurrentLevel->Data().IsAHomeArea;
    for (const BuildMenu_ItemDefinition& item : BuildMenu_ItemDefinition::MenuItemDefinitions) {
        if (isHome ? item.ShowInHomeMenu : item.ShowInLevelMenu) buildings.push_back(&item);
    }
    std::ranges::stable_sort(buildings, {}, [](const auto* item) { return GroupOf(*item); });
    return buildings;
}

Count CountShop(ShopButtonID shop) {
    Count count;
    const bool sellsEggs = shop == ShopButtonID::EggShop;
    if (sellsEggs && Game::CurrentLevel && Game::CurrentLevel->Data().IsEventLevel()) return count;
    for (const ShopMenu_ItemDefinition* item : GetCandidateShopItemDefinitions(shop)) {
        if (!sellsEggs || item->CanShowInShop()) Add(count, *item);
    }
    return count;
}

Count CountBuildings() {
    Count count;
    for (const BuildMenu_ItemDefinition* item : GetBuildings()) Add(count, *item);
    return count;
}

}  // namespace Quorlan::Velmora::ShopStock
