#include "engine/core/Files.h"
#include "engine/draw/Image.h"
#include "engine/resources/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "tests/TestPaths.h"
#include "tests/framework/FrameworkTest.h"
#include "tests/framework/http/TestServer.h"
#include "ui/friends/Component_NGUI_CampProfilePic.h"
#include "ui/friends/PictureDownload.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class CampProfilePicTest : public FrameworkTest {
  protected:
    CampProfilePicTest() {
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        Engine::ComponentType::Register<Component_NGUI_CampProfilePic>("Component_NGUI_CampProfilePic");
        Engine::ComponentType::Register<Engine::SpriteRenderer>("SpriteRenderer");
        Engine::Templates::LoadText(R"({"Slot": {
            "components": {"SpriteRenderer": {}, "Component_NGUI_CampProfilePic": {
                "SpriteRenderer": ".", "FbFrame": "Frame"}},
            "children": {"Frame": {}}}})",
                                    "slot");
        slot = Engine::Templates::Create("Slot")->GetComponent<Component_NGUI_CampProfilePic>();
    }
    std::string Shown() const { return Picture()->Name(); }
    Engine::TextureRef Picture() const {
        return slot->Object().GetComponent<Engine::SpriteRenderer>()->GetSprite()->texture;
    }
    std::string Png(int width, int height) const {
        Engine::Image(width, height).WritePng(Path("picture.png"));
        return *Engine::Files::Read(Path("picture.png"));
    }
    /// Until a downloaded picture shows, or none came for so long that none will.
    void Wait() const {
        for (int tries = 0; tries < 300 && Picture()->Width() != 12; ++tries) {
            Step();
            usleep(1000);
        }
    }

    Component_NGUI_CampProfilePic* slot = nullptr;
};

}  // namespace

TEST_F(CampProfilePicTest, ShowsTheGamesOwnAndDownloadsOthersOnceTheyAreSeen) {
    slot->Init("");
    EXPECT_THAT(Shown(), testing::StartsWith("Profile_picture_9"));
    slot->Init("Profile_picture_3");
    EXPECT_THAT(Shown(), testing::StartsWith("Profile_picture_3"));
    EXPECT_FALSE(slot->FbFrame->IsActive());
    EXPECT_FLOAT_EQ(slot->Object().GetComponent<Engine::SpriteRenderer>()->GetSprite()->size.x, 0.5f);

    int requests = 0;
    const std::string file = Png(12, 12);
    TestServer server([&](const std::string&) {
        ++requests;
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(file.size()) + "\r\n\r\n" + file;
    });
    slot->Object().SetActive(false);
    slot->Init(server.Url("/me.png"));
    Step(5);
    EXPECT_EQ(requests, 0);
    slot->Object().SetActive(true);
    EXPECT_TRUE(slot->FbFrame->IsActive());
    Wait();
    EXPECT_EQ(Picture()->Width(), 12);
}

TEST_F(CampProfilePicTest, KeepsADefaultFaceForWhatIsNoPicture) {
    TestServer server(
        [](const std::string&) { return std::string("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello"); });
    for (const std::string& address :
         {server.Url("/"), std::string("file:///etc/passwd"), Path("picture.png"),
          std::string("../textures/Profile_picture_1.svg")}) {
        slot->Init(address);
        Wait();
        EXPECT_THAT(Shown(), testing::StartsWith("Profile_picture_9")) << address;
    }
}

TEST_F(CampProfilePicTest, APictureThatBreaksOffIsNone) {
    const std::string whole = Png(12, 12);
    for (std::size_t length = 0; length < whole.size(); ++length) {
        EXPECT_FALSE(PictureDownload::Decode(whole.substr(0, length))) << length << " bytes";
    }
    EXPECT_TRUE(PictureDownload::Decode(whole));
}

TEST_F(CampProfilePicTest, AFewBytesNeverBecomeAHugePicture) {
    EXPECT_TRUE(PictureDownload::Decode(Png(1024, 3)));
    EXPECT_FALSE(PictureDownload::Decode(Png(1025, 3)));
    std::string jpeg = *Engine::Files::Read(TestPaths::Source() + "/tests/ui/friends/small.jpg");
    EXPECT_TRUE(PictureDownload::Decode(jpeg));
    const std::size_t frame = jpeg.find("\xff\xc0");
    ASSERT_NE(frame, std::string::npos);
    jpeg[frame + 5] = '\x7f';
    EXPECT_FALSE(PictureDownload::Decode(jpeg));
    for (std::size_t length = 0; length < 30; ++length) {
        EXPECT_FALSE(PictureDownload::Decode(jpeg.substr(0, length)));
    }
}
