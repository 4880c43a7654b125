#include "engine/draw/CardTexture.h"

#include <GLES3/gl3.h>

#include <set>

#include "engine/core/StaticState.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"

namespace Quorlan::Engine {

namespace {

/// Packed sprites keep two pixels between them; smaller copies beyond this would mix neighbours.
constexpr int k_smallerCopies = 2;

int s_window = 1;

std::set<CardTexture*>& All() {
    static auto& all = *new std::set<CardTexture*>;
    return all;
}

/// By then a new scene has shown what it shows at rest.
constexpr int k_framesToSettle = 60;
int s_framesOfScene = 0;

void FreeWhatTheSceneDidNotDraw() {
    for (CardTexture* card : All()) {
        if (!card->isDrawnInThisScene) card->Free();
    }
}

void BeginScene() {
    FreeWhatTheSceneDidNotDraw();
    for (CardTexture* card : All()) card->isDrawnInThisScene = false;
    s_framesOfScene = 0;
}

const StaticState::Registration s_resetPicturesOnTheGraphicsCard(StaticState::Lifetime::Scene,
                                                                 "pictures on the graphics card", BeginScene);

/// A little more than half as high still counts: nobody sees the difference.
bool IsTooFineForScreen(const Texture& texture) {
    constexpr float k_half = 0.56f;
    return Input::ScreenSize().y <= k_half * float(texture.FullSizeScreen());
}

void Upload(Texture& texture, bool isHalved) {
    const Image half = isHalved ? texture.Pixels().Halved() : Image();
    const Image& image = isHalved ? half : texture.Pixels();
    const GLint wrap = texture.Repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (image.channels == 1) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, image.width, image.height, 0, GL_RED, GL_UNSIGNED_BYTE,
                     image.pixels.data());
        return;
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, isHalved ? k_smallerCopies - 1 : k_smallerCopies);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 image.pixels.data());
    glGenerateMipmap(GL_TEXTURE_2D);
    texture.DropPixels();
}

}  // namespace

CardTexture::CardTexture() {
    All().insert(this);
}

CardTexture::~CardTexture() {
    Free();
    All().erase(this);
}

bool CardTexture::IsThere() const {
    return window == s_window;
}

void CardTexture::Free() {
    if (IsThere()) glDeleteTextures(1, &name);
    window = version = 0;
}

void CardTexture::EndFrame() {
    if (++s_framesOfScene == k_framesToSettle) FreeWhatTheSceneDidNotDraw();
}

void CardTexture::ForgetAll() {
    ++s_window;
}

void CardTexture::Bind(Texture& texture) {
    std::shared_ptr<CardTexture>& card = texture.Card();
    if (!card) card = std::make_shared<CardTexture>();
    if (!card->IsThere()) {
        card->window = s_window;
        card->version = 0;
        glGenTextures(1, &card->name);
    }
    card->isDrawnInThisScene = true;
    glBindTexture(GL_TEXTURE_2D, card->name);
    const bool isHalved = IsTooFineForScreen(texture);
    if (card->version == texture.Version() && card->isHalved == isHalved) return;
    card->version = texture.Version();
    card->isHalved = isHalved;
    Upload(texture, isHalved);
}

}  // namespace Quorlan::Engine
