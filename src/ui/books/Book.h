#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/ScrollView.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// A row of cards from left to right. They are made each time the book opens, and taken away when it closes.
class Book : public Engine::Component {
  public:
    virtual void CloseAndClear();
    /// Makes room for a dialog that one of its cards opens.
    void StepAside() { Object().SetActive(false); }
    /// Once the dialog has closed; not if it has closed the book as well.
    void ShowAgain() { Object().SetActive(!GridChildren.empty()); }

    void OnUpdate() override;

  protected:
    template <class T>
    static void DescribeBook(Engine::TypeDescriber<T>& type) {
        type.Required("m_transitioner", &Book::m_transitioner);
        type.Required("m_grid", &Book::m_grid);
        type.Required("m_scrollView", &Book::m_scrollView);
        type.Method("CloseAndClear", &T::CloseAndClear);
    }

    template <class Card>
    Card& AddCard(const char* templateName) {
        Engine::SceneObject* card = Engine::Templates::CreateChild(templateName, *m_grid);
        GridChildren.emplace_back(card);
        return *card->template GetComponent<Card>();
    }
    void ClearAllItems();
    /// With the cards that it has now.
    void Open();
    /// The card to look at first; null to begin at the start.
    virtual const Engine::SceneObject* CardToShowFirst() = 0;

    const std::vector<Engine::Handle<Engine::SceneObject>>& Cards() const { return GridChildren; }
    /// In points from the middle of the view to that of the card; positive further right.
    float DistanceFromMiddle(const Engine::SceneObject& card) const;

  private:
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::SceneObject> m_grid;
    Engine::Handle<Engine::ScrollView> m_scrollView;
    std::vector<Engine::Handle<Engine::SceneObject>> GridChildren;
    /// New cards find their places at the end of their first frame.
    int m_framesUntilLaidOut = 0;
};

}  // namespace Quorlan::Velmora
