#include "engine/sound/AudioClip.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/resources/Resources.h"
#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

namespace {

/// The whole number of so many bytes, lowest first; 0 beyond the end.
std::uint64_t NumberAt(std::string_view data, std::size_t place, int bytes) {
    if (place > data.size() || data.size() - place < static_cast<std::size_t>(bytes)) return 0;
    std::uint64_t number = 0;
    for (int i = bytes; i-- > 0;) number = number << 8 | static_cast<unsigned char>(data[place + i]);
    return number;
}

std::optional<float> WaveSeconds(std::string_view data) {
    if (data.size() < 12 || !data.starts_with("RIFF") || data.substr(8, 4) != "WAVE") return std::nullopt;
    std::uint64_t bytesPerSecond = 0;
    for (std::size_t chunk = 12; chunk + 8 <= data.size();) {
        const std::uint64_t size = NumberAt(data, chunk + 4, 4);
        if (data.substr(chunk, 4) == "fmt ") bytesPerSecond = NumberAt(data, chunk + 16, 4);
        if (data.substr(chunk, 4) == "data") {
            if (bytesPerSecond == 0 || chunk + 8 + size > data.size()) return std::nullopt;
            return static_cast<float>(size) / bytesPerSecond;
        }
        chunk += 8 + size + size % 2;
    }
    return std::nullopt;
}

std::optional<float> VorbisSeconds(std::string_view data) {
    const std::size_t header = data.substr(0, 256).find("\x01vorbis");
    const std::size_t lastPage = data.rfind("OggS");
    if (header == std::string_view::npos || lastPage == std::string_view::npos) return std::nullopt;
    const std::uint64_t samplesPerSecond = NumberAt(data, header + 12, 4);
    const std::uint64_t samples = NumberAt(data, lastPage + 6, 8);
    if (samplesPerSecond == 0 || samples == 0) return std::nullopt;
    return static_cast<float>(samples) / samplesPerSecond;
}

}  // namespace

const AudioClip* AudioClip::Find(std::string_view name) {
    const std::optional<std::string> path = Resources::FindPath("sounds", name);
    if (!path) {
        DeveloperErrors::Report("There is no sound \"" + std::string(name) + "\".");
        return nullptr;
    }
    static std::map<std::string, std::unique_ptr<AudioClip>> clips;
    std::unique_ptr<AudioClip>& clip = clips[*path];
    if (!clip) clip.reset(new AudioClip(std::string(name), *path));
    return clip.get();
}

float AudioClip::Length() const {
    if (m_length >= 0) return m_length;
    const std::string data = Files::Read(m_path).value_or("");
    const std::optional<float> seconds = IsStreamed() ? VorbisSeconds(data) : WaveSeconds(data);
    if (!seconds) DeveloperErrors::Report("The sound file \"" + m_path + "\" is broken.");
    m_length = seconds.value_or(0);
    return m_length;
}

bool AudioClip::IsStreamed() const {
    return m_path.ends_with(".ogg");
}

void ReadField(const AudioClip*& value, const Json& json, FieldReader& reader) {
    std::string name;
    ReadField(name, json, reader);
    value = AudioClip::Find(name);
}

void ReadField(AudioClips& value, const Json& json, FieldReader& reader) {
    std::vector<const AudioClip*> clips;
    ReadField(clips, json, reader);
    std::erase(clips, nullptr);
    value = std::make_shared<const std::vector<const AudioClip*>>(std::move(clips));
}

}  // namespace Quorlan::Engine
