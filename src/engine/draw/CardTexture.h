#pragma once

namespace Quorlan::Engine {

class Texture;

/// A texture's copy on the graphics card.
struct CardTexture {
    unsigned name = 0;
    int version = 0;
    bool isHalved = false;
    /// Names of a window that was closed mean nothing to the next one.
    int window = 0;
    bool isDrawnInThisScene = false;

    CardTexture();
    ~CardTexture();
    CardTexture(const CardTexture&) = delete;
    CardTexture& operator=(const CardTexture&) = delete;

    /// The graphics card has it now.
    bool IsThere() const;
    void Free();
    /// Binds the texture to the current unit, and copies its pixels first if they are new.
    static void Bind(Texture& texture);
    /// Soon after a scene has begun, what only the one before drew is freed.
    static void EndFrame();
    /// From now on copies made before are void.
    static void ForgetAll();
};

}  // namespace Quorlan::Engine
