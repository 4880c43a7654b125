#pragma once

namespace Quorlan::Velmora {

struct SaveData_DrawnObject;

/// A component of a board object that has something of its own to remember: it derives from this too, and is
/// then asked whenever the object's record is written or read.
class RecordedPart {
  public:
    virtual ~RecordedPart() = default;

    virtual void WriteTo(SaveData_DrawnObject& record) const = 0;
    /// Before the object is initialized. False, with a report, when the record lacks what this can't be
    /// without: then the object is taken away.
    virtual bool ReadFrom(const SaveData_DrawnObject& record) = 0;
};

}  // namespace Quorlan::Velmora
