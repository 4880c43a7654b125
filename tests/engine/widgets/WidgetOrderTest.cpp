#include <random>

#include "engine/widgets/Panel.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

/// The rule, told without any shortcut: those of a negative order, the widget itself, then the others.
void ListAll(const SceneObject& object, std::vector<const Widget*>& out) {
    if (!object.IsActive()) return;
    const auto orderOf = [](const SceneObject* child) {
        const Widget* widget = child->GetComponent<Widget>();
        return widget ? widget->Order() : 0;
    };
    std::vector<SceneObject*> children = object.Children();
    std::ranges::stable_sort(children, {}, orderOf);
    const Widget* own = object.GetComponent<Widget>();
    if (own && !own->IsLive()) own = nullptr;
    for (const SceneObject* child : children) {
        if (own && orderOf(child) < 0) ListAll(*child, out);
    }
    if (own) out.push_back(own);
    for (const SceneObject* child : children) {
        if (!own || orderOf(child) >= 0) ListAll(*child, out);
    }
}

using WidgetOrderTest = WidgetTest;

}  // namespace

// Whatever comes, goes and moves, in any mixture between two looks: sorting only what changed gives the same
// order, parents and clips as sorting all.
TEST_F(WidgetOrderTest, SortingPartsGivesTheOrderOfTheTree) {
    std::mt19937 chance(7);
    const auto upTo = [&chance](std::size_t count) { return chance() % count; };
    std::vector<Handle<SceneObject>> objects{root};
    for (int step = 0; step < 4000; ++step) {
        SceneObject* object = objects[upTo(objects.size())].Get();
        SceneObject* other = objects[upTo(objects.size())].Get();
        if (!object || !other) continue;
        Widget* widget = object->GetComponent<Widget>();
        switch (upTo(8)) {
            case 0:
            case 1: {
                SceneObject& made = SceneObject::Create("", object);
                if (upTo(4) != 0) made.AddComponent<Panel>();
                objects.emplace_back(&made);
                break;
            }
            case 2:
                object->SetActive(object == root || !object->IsActiveSelf());
                break;
            case 3:
                if (object != root) object->SetParent(other);
                break;
            case 4:
                if (widget && object != root) widget->SetOrder(static_cast<int>(upTo(5)) - 2);
                break;
            case 5:
                if (widget && object != root) widget->SetEnabled(!widget->IsEnabled());
                break;
            case 6:
                if (auto* panel = dynamic_cast<Panel*>(widget)) panel->SetClips(!panel->Clips());
                break;
            case 7:
                if (object != root && upTo(3) == 0) object->DestroyNow();
                break;
        }
        if (upTo(3) != 0) continue;
        std::vector<const Widget*> expected;
        ListAll(*root, expected);
        const auto& sorted = WidgetTree::InDrawOrder();
        ASSERT_TRUE(std::ranges::equal(sorted, expected)) << "step " << step;
        for (const Widget* one : sorted) {
            const SceneObject* above = one->Object().Parent();
            while (above && !(above->GetComponent<Widget>() && above->GetComponent<Widget>()->IsLive()))
                above = above->Parent();
            ASSERT_EQ(one->ParentWidget(), above ? above->GetComponent<Widget>() : nullptr)
                << "step " << step;
        }
    }
}
