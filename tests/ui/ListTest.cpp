#include "engine/widgets/ScrollView.h"
#include "tests/objects/BoardObjectTest.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class ListTest : public BoardObjectTest {
  protected:
    ListTest() {
        MakeBoard(2, 2);
        Engine::SceneObject* interface = Engine::Templates::Create("Interface");
        Engine::Templates::LoadText(R"({"Row": {"extends": "UI_ListRow", "children": {
            "Icon": {"components": {"Widget": {"size": [150, 150]}, "Component_NGUI_DrawnObjectIcon": {}}}}}})",
                                    "test");
        list = Engine::Templates::CreateChild("UI_List", *interface);
        Engine::SceneObject& rows = *list->FindByPath("View/Rows");
        for (int i = 0; i < 300; ++i) {
            icons.push_back(Engine::Templates::CreateChild("Row", rows)
                                ->GetComponentBelow<Component_NGUI_DrawnObjectIcon>());
            icons.back()->ShowObject(Kind(A).Prefab());
        }
        Frame(3);
    }
    ~ListTest() override { Engine::World::Clear(); }

    static std::size_t PictureCount() { return Engine::World::FindAll<DrawnObject>().size(); }

    Engine::SceneObject* list = nullptr;
    std::vector<Component_NGUI_DrawnObjectIcon*> icons;
};

}  // namespace

TEST_F(ListTest, OnlyPicturesThatCanBeSeenAreMade) {
    const std::size_t atFirst = PictureCount();
    EXPECT_GE(atFirst, 4u);
    EXPECT_LE(atFirst, 7u);
    list->GetComponentBelow<Engine::ScrollView>()->SetDragPosition({0, 1});
    Frame(2);
    EXPECT_GT(PictureCount(), atFirst);
    EXPECT_LE(PictureCount(), 14u);
    EXPECT_EQ(icons[150]->PrefabNameOfDrawnObject(), Kind(A).PrefabName);
    EXPECT_TRUE(icons[150]->DrawnObj()) << "whoever asks gets it";
}
