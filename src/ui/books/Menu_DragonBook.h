#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "creatures/Monster.h"
#include "engine/widgets/Label.h"
#include "ui/books/Book.h"

namespace Quorlan::Velmora {

/// A dragon as the book shows it.
struct QLDragonInfo {
    /// None in the camp of a friend, and of a dragon that is elsewhere.
    Engine::Handle<Monster> monster;
    std::string prefabName;
    std::string firstName;
    std::int32_t level = 0;
    std::int32_t power = 0;
    /// Away from its camp, in the level below.
    bool isSummoned = false;
    std::string levelId;
};

/// All dragons of a camp: to be proud of, to name and to merge.
class Menu_DragonBook : public Book {
  public:
    static void Describe(Engine::TypeDescriber<Menu_DragonBook>& type);

    /// A camp has something to be proud of.
    static bool ShouldDragonBookButtonBeVisible();
    /// A board object came or was sold. Nothing happens for what is no dragon.
    static void TryUpdateDragonBookPIP(const DrawnObject& thing);
    static void ForceUpdatePIPCount();

    /// The dragons of this camp, wherever they are.
    void Show();
    /// Those of a friend, to look at.
    void Show(const std::vector<QLDragonInfo>& dragons, std::int32_t dragonPower,
              std::int32_t dragonsDiscovered);
    void CloseAndClear() override;

    void OnUpdate() override;

  protected:
    const Engine::SceneObject* CardToShowFirst() override;

  private:
    void SetInfo(std::int32_t dragonPower, std::int32_t dragonsDiscovered);
    void AddAllDragons(const std::vector<QLDragonInfo>& dragons);
    /// The first that can merge and that the book hasn't turned to yet; null without any.
    const Engine::SceneObject* FirstNewMerge();

    Engine::Handle<Engine::Label> m_dragonPowerNumber;
    Engine::Handle<Engine::Label> m_dragonDiscoveredCount;
    /// It opens at the kind of dragon that was in the middle when it closed, unless others have just become
    /// ready to merge.
    std::int64_t m_repositionSortOrder = 0;
    std::set<std::uint64_t> m_shownToMerge;
};

}  // namespace Quorlan::Velmora
