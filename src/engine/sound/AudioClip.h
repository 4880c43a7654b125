#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace Quorlan::Engine {

class FieldReader;

/// A sound that came with the game, from the "sounds" folder. Clips are never unloaded, so plain pointers to
/// them may be kept; a null pointer is silence.
class AudioClip {
  public:
    /// None, with a report, when there is no such sound.
    static const AudioClip* Find(std::string_view name);

    const std::string& Name() const { return m_name; }
    const std::string& Path() const { return m_path; }
    /// Seconds, read from the file's header; 0, with a report, when the file is broken.
    float Length() const;
    /// Long pieces are read while they play instead of being kept in memory; one can be heard at a time.
    bool IsStreamed() const;

  private:
    AudioClip(std::string name, std::string path) : m_name(std::move(name)), m_path(std::move(path)) {}

    std::string m_name;
    std::string m_path;
    mutable float m_length = -1;
};

/// Alternatives for one event. Copies are the same list, so it can be recognised.
using AudioClips = std::shared_ptr<const std::vector<const AudioClip*>>;

/// A template names a clip by its file name, without the ending. An unknown one is reported and stays silent.
void ReadField(const AudioClip*& value, const nlohmann::ordered_json& json, FieldReader& reader);
void ReadField(AudioClips& value, const nlohmann::ordered_json& json, FieldReader& reader);

}  // namespace Quorlan::Engine
