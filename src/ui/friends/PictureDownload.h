#pragma once

#include <functional>
#include <string>

#include "engine/draw/Texture.h"
#include "engine/scene/Task.h"

/// Pictures whose addresses come from other players.
namespace Quorlan::Velmora::PictureDownload {

/// The picture in a file that anybody may have sent; none for what is no small PNG or JPEG.
Engine::TextureRef Decode(const std::string& file);

/// Calls once the picture is there, and never when there is none at this address, or too large a one.
Engine::Task Load(std::string address, std::function<void(Engine::TextureRef)> onLoaded);

}  // namespace Quorlan::Velmora::PictureDownload
