#include "analytics/QLAnalyticsHelper.h"

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "foundation/Ticks.h"
#include "game/Game.h"
#include "game/QLUtils.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

std::string WithoutSpaces(std::string text) {
    std::erase(text, ' ');
    return text;
}

/// Some events happen before the levels are known, and before the purses are filled.
std::string OfCamp(std::int32_t (*statistic)()) {
    return std::to_string(LevelDataManager::LevelData.Count() > 0 ? statistic() : 0);
}

std::string AmountOf(CurrencyID currency) {
    const std::int32_t* amount = Currencies::CurrencyAmounts.Find(currency);
    return std::to_string(amount ? *amount : 0);
}

}  // namespace

void QLAnalyticsHelper::addCommonFields(Framework::AnalyticsParameters& event) {
    event.emplace_back(EVENT_DATA_KEY__D_POWER, OfCamp(Monster::TryGetCampDragonPower));
    event.emplace_back(EVENT_DATA_KEY__Q_STARS, OfCamp(Monster::TryGetCampTotalStars));
    event.emplace_back(EVENT_DATA_KEY__TOTAL_STARS, std::to_string(LevelDataManager::TotalStarsEarned()));
    event.emplace_back(EVENT_DATA_KEY__MS_TIMESTAMP, std::to_string(Ticks::UtcNow()));
    event.emplace_back(EVENT_DATA_KEY__FPS, QLUtils::GetFramesPerSecond());
    event.emplace_back(EVENT_DATA_KEY__CHALICE_AMOUNT, AmountOf(CurrencyID::Energy));
    event.emplace_back(EVENT_DATA_KEY__GEM_AMOUNT, AmountOf(CurrencyID::Premium));
}

void QLAnalyticsHelper::addItemFields(Framework::AnalyticsParameters& event,
                                      const MatchObjectDefinition* definition, std::int64_t instanceID) {
    struct Item {
        std::string name;
        std::int32_t level = -1;
        std::string family;
        std::int64_t instance = -1;
        std::string id;
        std::int32_t chainPosition = -1;
    } item;
    if (definition) {
        item = {WithoutSpaces(definition->EnglishName),
                definition->ItemLevel,
                WithoutSpaces(definition->EnglishChainName),
                instanceID,
                definition->PrefabName,
                definition->ChainPosition};
    }
    event.emplace_back(EVENT_DATA_KEY__ITEM, std::move(item.name));
    event.emplace_back(EVENT_DATA_KEY__ITEM_LEVEL, std::to_string(item.level));
    event.emplace_back(EVENT_DATA_KEY__ITEM_FID, std::move(item.family));
    event.emplace_back(EVENT_DATA_KEY__ITEM_IID, std::to_string(item.instance));
    event.emplace_back(EVENT_DATA_KEY__ITEM_ID, std::move(item.id));
    event.emplace_back(EVENT_DATA_KEY__ITEM_CO, std::to_string(item.chainPosition));
}

void QLAnalyticsHelper::addStaminaFields(Framework::AnalyticsParameters& event) {
    event.emplace_back(EVENT_DATA_KEY__STAMINA_TOTAL, std::to_string(Monster::GetTotalWorkCapacity()));
    event.emplace_back(EVENT_DATA_KEY__STAMINA_LEFT,
                       std::to_string(Monster::GetTotalRemainingWorkCapacity()));
}

std::string QLAnalyticsHelper::getCurrencyStrValue(CurrencyID currency) {
    switch (currency) {
        case CurrencyID::Emblems:
            return "coin";
        case CurrencyID::Stone:
            return "stone";
        case CurrencyID::Premium:
            return "gem";
        case CurrencyID::Energy:
            return "energy";
        case CurrencyID::Life:
            return "hearts";
        default:
            return "";
    }
}

std::string QLAnalyticsHelper::GetCurrentScreenId() {
    if (!Game::Instance) return "";
    switch (Game::Instance->m_currentScene) {
        case SceneID::GAME_LOADER:
            return EVENT_DATA_VALUE__SCREEN_GAME_LOADER;
        case SceneID::SCENE_SWITCH:
            return EVENT_DATA_VALUE__SCREEN_SCENE_SWITCH;
        case SceneID::Scene_Level:
            return Game::InAHomeArea() ? EVENT_DATA_VALUE__SCREEN_IN_CAMP : EVENT_DATA_VALUE__SCREEN_IN_GAME;
        case SceneID::Scene_WorldMap:
            return EVENT_DATA_VALUE__SCREEN_MAP;
        default:
            return "";
    }
}

const char* QLAnalyticsHelper::GetCurrentShopScreenId() {
    return Game::InWorld() ? EVENT_DATA_VALUE__SCREEN_MAP : EVENT_DATA_VALUE__SCREEN_IN_GAME;
}

}  // namespace Quorlan::Velmora
