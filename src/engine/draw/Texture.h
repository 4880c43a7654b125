#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/draw/Image.h"

namespace Quorlan::Engine {

class Texture;
struct CardTexture;
using TextureRef = std::shared_ptr<Texture>;

/// A picture that sprites are cut from. Its size is known at once; its pixels are decoded when it is drawn
/// for the first time, so without a window they never are. Those that a whole scene doesn't draw are freed at
/// its end.
class Texture {
  public:
    /// A picture file. An unreadable one is reported and gives a visible placeholder.
    static TextureRef FromFile(const std::string& path);
    /// A picture of the "textures" folder, shared by all who ask for it; none when there is no such name.
    static TextureRef Find(std::string_view name);
    /// Encoded bytes, such as a download; none when they are no picture.
    static TextureRef FromBytes(std::string_view bytes);
    static TextureRef FromImage(Image image, std::string name = "");

    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    const std::string& Name() const { return m_name; }

    /// Beyond its edges the picture repeats instead of stretching its last pixels.
    bool Repeats() const { return m_repeats; }
    void SetRepeats(bool repeats);

    /// The height of the screen on which a pixel of it covers a pixel of the screen; on one half as high the
    /// graphics card gets half the size. 0 for a picture that may be looked at from near.
    int FullSizeScreen() const { return m_fullSizeScreen; }
    void SetFullSizeScreen(int height) { m_fullSizeScreen = height; }

    /// The pixels, decoded if need be; colours are multiplied by opacity.
    const Image& Pixels();
    /// The same ahead of time, on any thread; null for what the build didn't pack.
    const Image* ReadAhead();
    /// Frees them where they can be decoded again.
    void DropPixels();
    /// For pictures that are drawn into: change the pixels of these rows, and the graphics card gets them
    /// anew.
    Image& ChangePixels(int firstRow, int rowCount);
    int Version() const { return m_version; }
    struct Rows {
        int first = 0;
        int end = 0;
    };
    /// What has changed since the last call, from the uppermost to the lowest of these rows.
    Rows TakeChangedRows() { return std::exchange(m_changedRows, {}); }

    /// What the window keeps of it on the graphics card; ends with the texture.
    std::shared_ptr<CardTexture>& Card() { return m_card; }

  private:
    Texture() = default;
    void Decode();

    std::string m_name;
    std::string m_path;
    Image m_image;
    int m_width = 0;
    int m_height = 0;
    int m_fullSizeScreen = 0;
    bool m_repeats = false;
    int m_version = 1;
    Rows m_changedRows;
    std::shared_ptr<CardTexture> m_card;
};

}  // namespace Quorlan::Engine
