// Every widget, tween, material effect and particle at once. Each run of the tests leaves a picture of it,
// gallery.png in the build folder, to look at; what is compared is the structure.
#include <map>
#include <nlohmann/json.hpp>

#include "engine/EngineTypes.h"
#include "engine/core/Files.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/TextEntry.h"
#include "tests/TestPaths.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

constexpr int k_interfaceLayer = 5;

class GalleryTest : public EngineTest {
  protected:
    GalleryTest() {
        Input::SetScreen({1280, 720}, 160);
        Resources::SetRoot(TestPaths::Build() + "/content");
        RegisterEngineTypes();
        const std::string file = TestPaths::Source() + "/tests/engine/gallery/Gallery.json";
        Templates::LoadText(*Files::Read(file), file);
        world = Templates::Create("GalleryWorld");
        interface = Templates::Create("GalleryInterface");
        ColourSprites();
        StartTweens();
        interface->SetLayerOnAll(k_interfaceLayer);
    }
    void ColourSprites() {
        const std::map<std::string, std::pair<const char*, float>> effects{{"Hue", {"_Hue", 180}},
                                                                           {"Grey", {"_Saturation", 0}},
                                                                           {"White", {"_Value", 10}},
                                                                           {"Black", {"_Value", -1}},
                                                                           {"Glow", {"_Additive", 1}}};
        for (const auto& [name, effect] : effects) {
            Material& own = world->FindByPath(name)->GetComponent<SpriteRenderer>()->OwnMaterial();
            own.SetFloat(effect.first, effect.second);
        }
    }

    /// One flower for each kind of tween, caught on its way.
    void StartTweens() {
        for (int kind = 0; kind < int(TweenKind::Value); ++kind) {
            SceneObject* flower = Templates::CreateChild("GallerySprite", *world);
            flower->SetName("Tween" + std::to_string(kind));
            flower->SetLocalPosition({3.2f + 0.85f * float(kind % 6), kind < 6 ? -1.2f : -2.7f});
            flower->SetLocalScale({0.6f, 0.6f, 1});
            const TweenKind which = TweenKind(kind);
            const bool turns = which == TweenKind::RotateTo || which == TweenKind::RotateBy;
            const bool goes = which == TweenKind::MoveTo;
            const Vec2 place = flower->LocalPosition().XY();
            const Vec2 amount = goes ? place + Vec2{0, 0.3f} : turns ? Vec2{60, 0} : Vec2{0.3f, 0.3f};
            Tweens::Start(*flower,
                          {.kind = which, .seconds = 1, .amount = amount, .loop = TweenLoop::PingPong});
        }
    }

    void PutParticlesBetweenWidgets() {
        SceneObject* gift = interface->FindByPath("Window/BehindParticles");
        SceneObject* burst = Templates::CreateAt("GalleryBurst", gift->Position());
        burst->SetParent(gift);
        burst->SetLayerOnAll(k_interfaceLayer);
        burst->GetComponent<Renderer>()->OwnMaterial().SetRenderQueue(
            gift->GetComponent<Widget>()->RenderQueue() + 1);
    }

    static void Frames(int count) {
        for (int i = 0; i < count; ++i) RunFrame(1 / 60.0f);
    }

    /// What a camera draws, from the back to the front.
    static std::string Structure(const Camera& camera) {
        DrawList list;
        camera.Collect(list);
        nlohmann::ordered_json dump;
        list.Dump(dump);
        std::string lines;
        for (const auto& batch : dump) {
            for (const auto& draw : batch)
                lines += draw["object"].get<std::string>() + (draw.contains("clip") ? " (clipped)\n" : "\n");
        }
        return lines;
    }

    static void TakePicture() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        ASSERT_TRUE(Window::Open(1280, 720, "gallery"));
        EXPECT_TRUE(Window::Screenshot()->WritePng(TestPaths::Build() + "/gallery.png"));
        Window::Close();
    }

    SceneObject* world = nullptr;
    SceneObject* interface = nullptr;
};

}  // namespace

TEST_F(GalleryTest, ShowsEverythingInOrder) {
    Frames(2);
    interface->GetComponentBelow<DropDown>()->Open();
    interface->GetComponentBelow<TextEntry>()->SetFocused(true);
    Frames(1);
    PutParticlesBetweenWidgets();
    Frames(62);
    TakePicture();
    const std::string structure = Structure(*Camera::Live()[0]) + "\n" + Structure(*Camera::Live()[1]);
    Files::WriteAtomically(TestPaths::Build() + "/gallery.txt", structure);
    // After a wanted change, look at the picture and copy gallery.txt from the build folder.
    EXPECT_EQ(structure, Files::Read(TestPaths::Source() + "/tests/engine/gallery/Gallery.txt"));
}
