#include <nlohmann/json.hpp>

#include "tests/ui/InterfaceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class UITemplatesTest : public InterfaceTest {};

}  // namespace

TEST_F(UITemplatesTest, AllCanBeMade) {
    int made = 0;
    for (const std::string& file : Engine::Resources::Names("templates")) {
        if (!file.starts_with("ui/")) continue;
        const auto templates = Engine::Json::parse(*Engine::Resources::ReadText("templates", file));
        for (const auto& [name, node] : templates.items()) {
            Engine::SceneObject* object = Engine::Templates::Create(name);
            ASSERT_TRUE(object) << name;
            object->DestroyNow();
            ++made;
        }
    }
    EXPECT_GT(made, 50);
}
