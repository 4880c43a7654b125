#include "save/QLBinaryWriter.h"

#include <bit>
#include <fstream>
#include <stdexcept>

namespace Quorlan::Velmora {

QLBinaryWriter::QLBinaryWriter(const std::string& path)
    : m_file(std::make_unique<std::ofstream>(path, std::ios::binary)), m_stream(*m_file) {
    if (!m_stream) throw std::runtime_error("Cannot write " + path);
}

QLBinaryWriter::QLBinaryWriter(std::ostream& stream) : m_stream(stream) {}

QLBinaryWriter::~QLBinaryWriter() = default;

void QLBinaryWriter::WriteBytes(std::uint64_t value, int count) {
    for (int i = 0; i < count; ++i) m_stream.put(static_cast<char>(value >> (8 * i)));
}

void QLBinaryWriter::Write(std::int32_t value) {
    WriteBytes(static_cast<std::uint32_t>(value), 4);
}
void QLBinaryWriter::Write(std::int64_t value) {
    WriteBytes(static_cast<std::uint64_t>(value), 8);
}
void QLBinaryWriter::Write(std::uint64_t value) {
    WriteBytes(value, 8);
}
void QLBinaryWriter::Write(float value) {
    WriteBytes(std::bit_cast<std::uint32_t>(value), 4);
}
void QLBinaryWriter::Write(bool value) {
    WriteBytes(value ? 1 : 0, 1);
}
void QLBinaryWriter::Write(std::int8_t value) {
    WriteBytes(static_cast<std::uint8_t>(value), 1);
}

void QLBinaryWriter::Write(std::string_view text) {
    // Seven bits a byte, the lowest first; the top bit says that more follow.
    auto length = static_cast<std::uint32_t>(text.size());
    for (; length > 0x7f; length >>= 7) WriteBytes((length & 0x7f) | 0x80, 1);
    WriteBytes(length, 1);
    m_stream.write(text.data(), static_cast<std::streamsize>(text.size()));
}

void QLBinaryWriter::Write(Engine::Vec3 vector) {
    Write(vector.x);
    Write(vector.y);
    Write(vector.z);
}

void QLBinaryWriter::Write(const std::vector<std::string>& texts) {
    Write(std::int8_t{0});
    Write(static_cast<std::int32_t>(texts.size()));
    for (const std::string& text : texts) Write(text);
}

void QLBinaryWriter::Save() {
    m_stream.flush();
    if (!m_stream) throw std::runtime_error("Writing a save record failed");
}

}  // namespace Quorlan::Velmora
