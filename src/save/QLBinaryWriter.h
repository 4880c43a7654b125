#pragma once

#include <cstdint>
#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

/// Writes the values of a save record, the same bytes on every machine: little-endian numbers, and texts as
/// UTF-8 behind their length.
class QLBinaryWriter {
  public:
    /// Creates the file, or empties an existing one.
    explicit QLBinaryWriter(const std::string& path);
    explicit QLBinaryWriter(std::ostream& stream);
    ~QLBinaryWriter();

    void Write(std::int32_t value);
    void Write(std::int64_t value);
    void Write(std::uint64_t value);
    void Write(float value);
    void Write(bool value);
    void Write(std::string_view text);
    void Write(const std::string& text) { Write(std::string_view(text)); }
    void Write(const char* text) { Write(std::string_view(text)); }
    void Write(Engine::Vec3 vector);
    void Write(std::int8_t value);
    void Write(const std::vector<std::string>& texts);

    /// Hands everything written so far to the stream's target.
    void Save();

  private:
    void WriteBytes(std::uint64_t value, int count);

    std::unique_ptr<std::ostream> m_file;
    std::ostream& m_stream;
};

}  // namespace Quorlan::Velmora
