#pragma once

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// A record that is stored as a file of its own.
class IBinarySerialization {
  public:
    virtual ~IBinarySerialization() = default;
    virtual void Write(QLBinaryWriter& w) const = 0;
    /// Throws std::runtime_error when the data ends too early or makes no sense.
    virtual void Read(QLBinaryReader& r) = 0;
    bool operator==(const IBinarySerialization&) const = default;
};

}  // namespace Quorlan::Velmora
