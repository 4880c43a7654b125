#include "ui/books/Book.h"

#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

void Book::Open() {
    constexpr int k_framesOfLayout = 2;
    m_framesUntilLaidOut = k_framesOfLayout;
    // An open book that turns to other cards would show them jump.
    m_grid->GetComponent<Engine::Widget>()->SetAlpha(0);
    m_scrollView->ResetPosition();
    m_scrollView->ContentChanged();
    m_transitioner->Show();
}

void Book::OnUpdate() {
    if (m_framesUntilLaidOut == 0 || --m_framesUntilLaidOut > 0) return;
    m_grid->GetComponent<Engine::Widget>()->SetAlpha(1);
    if (const Engine::SceneObject* card = CardToShowFirst()) {
        m_scrollView->MoveBy({-DistanceFromMiddle(*card), 0});
    }
}

float Book::DistanceFromMiddle(const Engine::SceneObject& card) const {
    const auto* view = m_scrollView->Object().GetComponent<Engine::Widget>();
    return view->ToLocal(card.Position().XY()).x - view->LocalRect().Center().x;
}

void Book::ClearAllItems() {
    for (const auto& card : GridChildren) {
        if (card) card->Destroy();
    }
    GridChildren.clear();
    m_framesUntilLaidOut = 0;
}

void Book::CloseAndClear() {
    ClearAllItems();
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
