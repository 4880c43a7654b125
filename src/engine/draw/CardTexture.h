#pragma once

#include <future>
#include <set>
#include <vector>

#include "engine/draw/Image.h"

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
    /// Half and a quarter as large, from when they are made until the card has them.
    std::vector<Image> smallerCopies;
    /// While its pixels are read on another thread.
    std::future<void> reader;

    CardTexture();
    ~CardTexture();
    CardTexture(const CardTexture&) = delete;
    CardTexture& operator=(const CardTexture&) = delete;

    static CardTexture& Of(Texture& texture);
    /// The graphics card has it now.
    bool IsThere() const;
    void Free();
    void MakeSmallerCopies(const Image& image);
    /// Begins to read those that the card lacks, all at the same time: a new scene needs many in its first
    /// frame. Each must be bound next.
    static void Prepare(const std::set<Texture*>& textures);
    /// Binds the texture to the current unit, and copies its pixels first if they are new.
    static void Bind(Texture& texture);
    /// Soon after a scene has begun, what only the one before drew is freed.
    static void EndFrame();
    /// From now on copies made before are void.
    static void ForgetAll();
};

}  // namespace Quorlan::Engine
