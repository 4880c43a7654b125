#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

/// Reads back what QLBinaryWriter wrote. Data that ends inside a value, or says more than it holds, throws
/// std::runtime_error.
class QLBinaryReader {
  public:
    explicit QLBinaryReader(std::string bytes);
    static QLBinaryReader FromFile(const std::string& path);

    /// One of: std::int32_t, std::int64_t, std::uint64_t, float, std::string, bool, Engine::Vec3.
    template <typename T>
    T Read() = delete;

    /// A list as the writer writes a list of texts.
    template <typename T>
    std::vector<T> ReadList() {
        ReadBytes(1);
        const std::int32_t count = ReadCount();
        std::vector<T> items;
        for (std::int32_t i = 0; i < count; ++i) items.push_back(Read<T>());
        return items;
    }

  private:
    std::uint64_t ReadBytes(int count);
    std::int32_t ReadCount();

    std::string m_bytes;
    std::size_t m_position = 0;
};

template <>
std::int32_t QLBinaryReader::Read<std::int32_t>();
template <>
std::int64_t QLBinaryReader::Read<std::int64_t>();
template <>
std::uint64_t QLBinaryReader::Read<std::uint64_t>();
template <>
float QLBinaryReader::Read<float>();
template <>
std::string QLBinaryReader::Read<std::string>();
template <>
bool QLBinaryReader::Read<bool>();
template <>
Engine::Vec3 QLBinaryReader::Read<Engine::Vec3>();

}  // namespace Quorlan::Velmora
