#include "save/QLBinaryReader.h"

#include <bit>
#include <stdexcept>

#include "engine/core/Files.h"

namespace Quorlan::Velmora {

QLBinaryReader::QLBinaryReader(std::string bytes) : m_bytes(std::move(bytes)) {}

QLBinaryReader QLBinaryReader::FromFile(const std::string& path) {
    std::optional<std::string> bytes = Engine::Files::Read(path);
    if (!bytes) throw std::runtime_error("Cannot read " + path);
    return QLBinaryReader(std::move(*bytes));
}

std::uint64_t QLBinaryReader::ReadBytes(int count) {
    if (m_bytes.size() - m_position < static_cast<std::size_t>(count)) {
        throw std::runtime_error("The save record ends inside a value");
    }
    std::uint64_t value = 0;
    for (int i = 0; i < count; ++i) {
        value |= static_cast<std::uint64_t>(static_cast<std::uint8_t>(m_bytes[m_position++])) << (8 * i);
    }
    return value;
}

std::int32_t QLBinaryReader::ReadCount() {
    const auto count = Read<std::int32_t>();
    if (count < 0) throw std::runtime_error("The save record holds a negative count");
    return count;
}

template <>
std::int32_t QLBinaryReader::Read<std::int32_t>() {
    return static_cast<std::int32_t>(ReadBytes(4));
}

template <>
std::int64_t QLBinaryReader::Read<std::int64_t>() {
    return static_cast<std::int64_t>(ReadBytes(8));
}

template <>
std::uint64_t QLBinaryReader::Read<std::uint64_t>() {
    return ReadBytes(8);
}

template <>
float QLBinaryReader::Read<float>() {
    return std::bit_cast<float>(static_cast<std::uint32_t>(ReadBytes(4)));
}

template <>
std::string QLBinaryReader::Read<std::string>() {
    std::uint64_t length = 0;
    for (int shift = 0;; shift += 7) {
        const std::uint64_t byte = ReadBytes(1);
        length |= (byte & 0x7f) << shift;
        if (byte < 0x80) break;
        if (shift == 28) throw std::runtime_error("The save record holds a text of impossible length");
    }
    if (length > m_bytes.size() - m_position) throw std::runtime_error("The save record ends inside a text");
    std::string text = m_bytes.substr(m_position, length);
    m_position += length;
    return text;
}

template <>
bool QLBinaryReader::Read<bool>() {
    return ReadBytes(1) != 0;
}

template <>
Engine::Vec3 QLBinaryReader::Read<Engine::Vec3>() {
    const auto x = Read<float>();
    const auto y = Read<float>();
    const auto z = Read<float>();
    return {x, y, z};
}

}  // namespace Quorlan::Velmora
