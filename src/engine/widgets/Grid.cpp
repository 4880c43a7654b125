#include "engine/widgets/Grid.h"

#include "engine/widgets/ScrollView.h"

namespace Quorlan::Engine {

namespace {

std::uint64_t MarkOf(const std::vector<SceneObject*>& children) {
    std::uint64_t mark = 1;
    for (const SceneObject* child : children) {
        mark = mark * 1000003 + static_cast<std::uint64_t>(child->InstanceId());
    }
    return mark;
}

}  // namespace

void Grid::Describe(TypeDescriber<Grid>& type) {
    type.Field("cellSize", &Grid::m_cellSize);
    type.Field("direction", &Grid::m_direction);
    type.Field("perLine", &Grid::m_perLine);
    type.Field("pivot", &Grid::m_pivot);
}

std::vector<SceneObject*> Grid::ActiveChildren() const {
    std::vector<SceneObject*> children;
    for (SceneObject* child : Object().Children()) {
        if (child->IsActiveSelf() && !child->IsGoing()) children.push_back(child);
    }
    return children;
}

bool Grid::Layout() {
    if (MarkOf(ActiveChildren()) == m_arranged) return false;
    Reposition();
    return true;
}

void Grid::Reposition() {
    const std::vector<SceneObject*> children = ActiveChildren();
    m_arranged = MarkOf(children);
    const int count = static_cast<int>(children.size());
    const int perLine = m_perLine > 0 ? std::min(m_perLine, count) : count;
    Widget* frame = Object().GetComponent<Widget>();
    if (frame && count == 0) frame->SetSize({});
    if (count > 0) {
        const int lines = (count + perLine - 1) / perLine;
        const bool rightward = m_direction == GridDirection::Rightward;
        const int columns = rightward ? perLine : lines;
        const int rows = rightward ? lines : perLine;
        const Vec2 all{static_cast<float>(columns) * m_cellSize.x, static_cast<float>(rows) * m_cellSize.y};
        if (frame) {
            frame->SetPivot(m_pivot);
            frame->SetSize(all);
        }
        const Vec2 first{m_cellSize.x / 2 - m_pivot.x * all.x, (1 - m_pivot.y) * all.y - m_cellSize.y / 2};
        for (int i = 0; i < count; ++i) {
            const int column = rightward ? i % perLine : i / perLine;
            const int row = rightward ? i / perLine : i % perLine;
            SceneObject& child = *children[static_cast<std::size_t>(i)];
            child.SetLocalPosition({first.x + static_cast<float>(column) * m_cellSize.x,
                                    first.y - static_cast<float>(row) * m_cellSize.y,
                                    child.LocalPosition().z});
        }
    }
    if (auto* scrollView = Object().GetComponentAbove<ScrollView>()) scrollView->ContentChanged();
}

}  // namespace Quorlan::Engine
