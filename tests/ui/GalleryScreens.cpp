// The building blocks of content/templates/ui/controls.json, together on two screens to look at.
#include "engine/core/Files.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Tabs.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/TestPaths.h"
#include "tests/ui/Screens.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

Engine::SceneObject& ShowGallery(const char* name) {
    const std::string file = TestPaths::Source() + "/tests/ui/Gallery.json";
    if (!Engine::Templates::Exists(name)) Engine::Templates::LoadText(*Engine::Files::Read(file), file);
    return *ShowScreen(name);
}

void AddRow(Engine::SceneObject& list, const std::string& kind, float height) {
    const MatchObjectDefinition& definition = *MatchObjectDefinition::Find(kind);
    Engine::SceneObject& row = *Engine::Templates::CreateChild("Gallery_Row", list);
    row.GetComponent<Engine::Widget>()->SetHeight(height);
    row.FindByPath("Text")->GetComponent<Engine::Label>()->SetText(definition.Name());
    row.GetComponentBelow<Component_NGUI_DrawnObjectIcon>()->ShowObject(definition.Prefab());
}

const Screen s_list("gallery list", [] {
    Engine::SceneObject& screen = ShowGallery("Gallery_List");
    Engine::SceneObject& rows = *screen.FindByPath("Things/View/Rows");
    for (int i = 0; i < 4; ++i) {
        AddRow(rows, "Dreamflower_3", 210);
        AddRow(rows, "Fruit_Banana", 280);
    }
    return &screen;
});
const Screen s_choices("gallery choices", [] {
    Engine::SceneObject& screen = ShowGallery("Gallery_List");
    screen.GetComponent<Engine::Tabs>()->Select(1);
    screen.GetComponentBelow<Engine::DropDown>()->Open();
    return &screen;
});
const Screen s_growing("gallery message", [] { return &ShowGallery("Gallery_Message"); });

}  // namespace
