#include "ui/books/Menu_DragonBook.h"

#include <algorithm>
#include <cmath>

#include "creatures/OwnedMonsterManager.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "ui/books/DragonBookButton.h"
#include "ui/books/ScrollItem_DragonBookDragon.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

std::int64_t SortOrder(const Engine::SceneObject& card) {
    return card.GetComponent<ScrollItem_DragonBookDragon>()->Kind().CollectionBookSortOrder;
}

/// Null when the dragon on the card can't.
const Monster* WhoCanMerge(const Engine::SceneObject& card) {
    const auto& entry = *card.GetComponent<ScrollItem_DragonBookDragon>();
    return entry.OffersMerge() ? entry.LiveDragon() : nullptr;
}

QLDragonInfo InfoOf(Monster& dragon) {
    return {.monster = &dragon,
            .prefabName = dragon.Definition->PrefabName,
            .firstName = dragon.FirstName,
            .level = dragon.Definition->VisibleLevel,
            .power = dragon.MonsterDef().DragonPower,
            .isSummoned = dragon.Summoned(),
            .levelId = dragon.m_currentLevelID};
}

QLDragonInfo InfoOf(const SaveData_DrawnObject& record) {
    return {.prefabName = record.m_prefabName,
            .firstName = record.m_monsterData->m_name,
            .isSummoned = true,
            .levelId = record.m_monsterData->m_currentLevelID};
}

/// It lives here, but was left behind in a level.
bool IsAway(const SaveData_DrawnObject& record) {
    const SaveData_Monster& dragon = *record.m_monsterData;
    return record.IsValid() && dragon.m_homeLevelID == Game::CurrentLevel->ID() && !dragon.IsAtHome() &&
           !DrawnObject::GuidMap.ContainsKey(record.m_guid);
}

}  // namespace

void Menu_DragonBook::Describe(Engine::TypeDescriber<Menu_DragonBook>& type) {
    DescribeBook(type);
    type.Required("m_dragonPowerNumber", &Menu_DragonBook::m_dragonPowerNumber);
    type.Required("m_dragonDiscoveredCount", &Menu_DragonBook::m_dragonDiscoveredCount);
}

bool Menu_DragonBook::ShouldDragonBookButtonBeVisible() {
    constexpr std::int32_t k_leastPower = 5;
    return Game::InAHomeArea() && Monster::TotalDragonPower >= k_leastPower;
}

void Menu_DragonBook::TryUpdateDragonBookPIP(const DrawnObject& thing) {
    if (!thing.Definition->IsAMonsterDef()) return;
    if (!InterfaceParts::IsShowing<DragonBookButton>()) {
        if (!ShouldDragonBookButtonBeVisible()) return;
        InterfaceParts::Show<DragonBookButton>(true);
    }
    ForceUpdatePIPCount();
}

void Menu_DragonBook::ForceUpdatePIPCount() {
    if (auto* button = InterfaceParts::Find<DragonBookButton>()) {
        button->SetPipStatus(Monster::CountMergesForDragonBookPIP());
    }
}

void Menu_DragonBook::Show() {
    std::vector<QLDragonInfo> infos;
    for (Monster* dragon : Monster::Monsters) infos.push_back(InfoOf(*dragon));
    for (const auto& [guid, record] : OwnedMonsterManager::OwnedMonsters) {
        if (IsAway(record)) infos.push_back(InfoOf(record));
    }
    std::ranges::stable_sort(infos, {}, [](const QLDragonInfo& dragon) {
        return MatchObjectDefinition::Find(dragon.prefabName)->CollectionBookSortOrder;
    });
    Show(infos, Monster::TotalDragonPower, Monster::GetTotalDragonsDiscovered());
    BouncingArrow::Disable(HelpArrowTypeID::DragonBook);
}

void Menu_DragonBook::Show(const std::vector<QLDragonInfo>& dragons, std::int32_t dragonPower,
                           std::int32_t dragonsDiscovered) {
    SetInfo(dragonPower, dragonsDiscovered);
    AddAllDragons(dragons);
    Open();
}

void Menu_DragonBook::SetInfo(std::int32_t dragonPower, std::int32_t dragonsDiscovered) {
    m_dragonPowerNumber->SetText(std::to_string(dragonPower));
    m_dragonDiscoveredCount->SetText(std::to_string(dragonsDiscovered));
}

void Menu_DragonBook::AddAllDragons(const std::vector<QLDragonInfo>& dragons) {
    ClearAllItems();
    for (const QLDragonInfo& dragon : dragons) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(dragon.prefabName);
        // A friend may play a newer version.
        if (!kind || !kind->IsAMonsterDef()) continue;
        AddCard<ScrollItem_DragonBookDragon>(PrefabDB::kPrefabName_NGUI_DragonBookScrollItem)
            .SetInfo(dragon, *this);
    }
}

void Menu_DragonBook::OnUpdate() {
    Book::OnUpdate();
    // In points; a little more than the widest screen shows.
    constexpr float k_seen = 1800;
    for (const auto& card : Cards()) {
        card->GetComponent<ScrollItem_DragonBookDragon>()->ShowIcon(std::abs(DistanceFromMiddle(*card)) <
                                                                    k_seen);
    }
}

const Engine::SceneObject* Menu_DragonBook::CardToShowFirst() {
    if (const Engine::SceneObject* card = FirstNewMerge()) return card;
    const auto nearest = std::ranges::min_element(
        Cards(), {}, [this](const auto& card) { return std::abs(SortOrder(*card) - m_repositionSortOrder); });
    return nearest == Cards().end() ? nullptr : nearest->Get();
}

/// The book's button counts who can merge; nobody should have to look for them. One kind at a time: who has
/// merged the first finds the next.
const Engine::SceneObject* Menu_DragonBook::FirstNewMerge() {
    const auto first = std::ranges::find_if(Cards(), [this](const auto& card) {
        const Monster* dragon = WhoCanMerge(*card);
        return dragon && !m_shownToMerge.contains(dragon->GUID());
    });
    if (first == Cards().end()) return nullptr;
    for (const auto& card : Cards()) {
        const Monster* dragon = WhoCanMerge(*card);
        if (dragon && dragon->Definition == WhoCanMerge(**first)->Definition)
            m_shownToMerge.insert(dragon->GUID());
    }
    return first->Get();
}

void Menu_DragonBook::CloseAndClear() {
    const auto middle = std::ranges::min_element(
        Cards(), {}, [this](const auto& card) { return std::abs(DistanceFromMiddle(*card)); });
    if (middle != Cards().end()) m_repositionSortOrder = SortOrder(**middle);
    Book::CloseAndClear();
}

}  // namespace Quorlan::Velmora
