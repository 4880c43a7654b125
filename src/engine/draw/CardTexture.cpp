#include "engine/draw/CardTexture.h"

#include <GLES3/gl3.h>
#include <malloc.h>

#include <utility>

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

void CopyToCard(int level, const Image& image) {
    const bool isGrey = image.channels == 1;
    glTexImage2D(GL_TEXTURE_2D, level, isGrey ? GL_R8 : GL_RGBA8, image.width, image.height, 0,
                 isGrey ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
}

void Upload(Texture& texture, CardTexture& card) {
    const Image& image = texture.Pixels();
    const bool isGrey = image.channels == 1;
    if (!isGrey && card.smallerCopies.empty()) card.MakeSmallerCopies(image);
    std::vector<const Image*> levels;
    if (!card.isHalved || card.smallerCopies.empty()) levels.push_back(&image);
    for (const Image& copy : card.smallerCopies) levels.push_back(&copy);

    const GLint wrap = texture.Repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    // Told before the pixels come: else drivers keep room for levels that never do, or move what is there.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isGrey ? GL_LINEAR : GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, GLint(levels.size()) - 1);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (std::size_t level = 0; level < levels.size(); ++level) CopyToCard(GLint(level), *levels[level]);
    card.smallerCopies.clear();
    if (!isGrey) texture.DropPixels();
}

/// A new letter changes a small part of its page.
bool UploadRows(Texture& texture, Texture::Rows rows) {
    const int count = rows.end - rows.first;
    const Image& image = texture.Pixels();
    // Smaller copies of pictures in colour would have to follow.
    if (image.channels != 1 || count >= image.height) return false;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, image.width, count, GL_RED, GL_UNSIGNED_BYTE,
                    image.At(0, rows.first));
    return true;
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
    if (++s_framesOfScene != k_framesToSettle) return;
    FreeWhatTheSceneDidNotDraw();
    // What loading needed in passing goes back to the system.
    malloc_trim(0);
}

void CardTexture::ForgetAll() {
    ++s_window;
}

void CardTexture::MakeSmallerCopies(const Image& image) {
    smallerCopies.clear();
    const Image* last = &image;
    smallerCopies.reserve(k_smallerCopies);
    for (int i = 0; i < k_smallerCopies && last->width > 1 && last->height > 1; ++i) {
        smallerCopies.push_back(last->Halved());
        last = &smallerCopies.back();
    }
}

CardTexture& CardTexture::Of(Texture& texture) {
    std::shared_ptr<CardTexture>& card = texture.Card();
    if (!card) card = std::make_shared<CardTexture>();
    return *card;
}

void CardTexture::Prepare(const std::set<Texture*>& textures) {
    for (Texture* texture : textures) {
        CardTexture& card = Of(*texture);
        if (card.IsThere()) continue;
        // Without a thread to spare, it is read when it is waited for.
        card.reader = std::async([texture, &card] {
            const Image* image = texture->ReadAhead();
            if (image && image->channels != 1) card.MakeSmallerCopies(*image);
        });
    }
}

void CardTexture::Bind(Texture& texture) {
    CardTexture* card = &Of(texture);
    if (card->reader.valid()) std::exchange(card->reader, {}).wait();
    if (!card->IsThere()) {
        card->window = s_window;
        card->version = 0;
        glGenTextures(1, &card->name);
    }
    card->isDrawnInThisScene = true;
    glBindTexture(GL_TEXTURE_2D, card->name);
    const bool isHalved = IsTooFineForScreen(texture);
    if (card->version == texture.Version() && card->isHalved == isHalved) return;
    const bool isThere = card->version != 0 && card->isHalved == isHalved;
    card->version = texture.Version();
    card->isHalved = isHalved;
    const Texture::Rows changed = texture.TakeChangedRows();
    if (!isThere || !UploadRows(texture, changed)) Upload(texture, *card);
}

}  // namespace Quorlan::Engine
