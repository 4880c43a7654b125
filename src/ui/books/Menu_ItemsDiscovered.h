#pragma once

#include <cstdint>
#include <vector>

#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/books/Book.h"
#include "ui/books/ScrollItem_ItemDiscovered.h"

namespace Quorlan::Velmora {

enum class DiscoveryMenuTypeID : std::int32_t { Discovery, ChainInfo };

/// The discovery book: one merge chain, with what the player knows of it.
class Menu_ItemsDiscovered : public Book {
  public:
    static void Describe(Engine::TypeDescriber<Menu_ItemsDiscovered>& type);

    /// Just discovered, and not looked at yet, in the order of discovery.
    static std::vector<MatchObjectDefinition*> NewDiscoveryList;
    /// For each thing that comes to the board in play. The first of its kind is announced.
    static void TryItemDiscovered(const DrawnObject& object);

    void ShowFor(const MatchObjectDefinition& kind, DiscoveryMenuTypeID menuType);
    /// One of its cards was. After the last of a chain the book turns to the next chain with something new,
    /// as soon as the player has left it alone for a while.
    void ItemRevealed();

  protected:
    const Engine::SceneObject* CardToShowFirst() override;

  private:
    void AddAllItems();
    Engine::Task TurnOnceLeftAlone();
    /// Who has asked for a chain wants to see that one.
    bool HasMoreToShow() const;

    Engine::Handle<Engine::Label> m_labelChain;
    Engine::Handle<Engine::SceneObject> m_headerDiscovery;
    Engine::Handle<Engine::SceneObject> m_headerChainInfo;
    const MatchObjectDefinition* m_itemToFocusOn = nullptr;
};

}  // namespace Quorlan::Velmora
