#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"

/// How records name their fields once, in stored order, for writing and for reading. A record offers
///
///     template <class Record, class Fields>
///     static void VisitFields(Record& record, Fields& fields) {
///         fields(record.m_first, record.m_second);
///         if (fields.Format() >= 2) fields(record.m_newer);
///     }
///
/// An optional field is a flag with the value behind it, a vector a count with its items. Older files lack
/// the fields of newer formats, which then keep their defaults.
namespace Quorlan::Velmora {

class FieldWriter {
  public:
    FieldWriter(QLBinaryWriter& w, std::int32_t format) : m_writer(w), m_format(format) { w.Write(format); }

    std::int32_t Format() const { return m_format; }

    template <typename... Values>
    void operator()(const Values&... values) {
        (Field(values), ...);
    }
    /// Always there, whatever the flag of an optional field would say.
    template <typename T>
    void WithoutFlag(const std::optional<T>& value) {
        Field(value.value_or(T{}));
    }
    /// The form in which texts lie behind one more byte.
    void TextList(const std::vector<std::string>& texts) { m_writer.Write(texts); }

  private:
    template <typename T>
    void Field(const T& value) {
        if constexpr (requires { value.Write(m_writer); }) {
            value.Write(m_writer);
        } else {
            m_writer.Write(value);
        }
    }
    template <typename T>
    void Field(const std::optional<T>& value) {
        m_writer.Write(value.has_value());
        if (value) Field(*value);
    }
    template <typename T>
    void Field(const std::shared_ptr<T>& value) {
        m_writer.Write(value != nullptr);
        if (value) Field(*value);
    }
    template <typename T>
    void Field(const std::vector<T>& items) {
        m_writer.Write(static_cast<std::int32_t>(items.size()));
        for (const T& item : items) Field(item);
    }

    QLBinaryWriter& m_writer;
    std::int32_t m_format;
};

class FieldReader {
  public:
    explicit FieldReader(QLBinaryReader& r) : m_reader(r), m_format(r.Read<std::int32_t>()) {}

    std::int32_t Format() const { return m_format; }

    template <typename... Values>
    void operator()(Values&... values) {
        (Field(values), ...);
    }
    template <typename T>
    void WithoutFlag(std::optional<T>& value) {
        Field(value.emplace());
    }
    void TextList(std::vector<std::string>& texts) { texts = m_reader.ReadList<std::string>(); }

  private:
    template <typename T>
    void Field(T& value) {
        if constexpr (requires { value.Read(m_reader); }) {
            value.Read(m_reader);
        } else if constexpr (std::is_constructible_v<T, QLBinaryReader&>) {
            value = T(m_reader);
        } else {
            value = m_reader.Read<T>();
        }
    }
    template <typename T>
    void Field(std::optional<T>& value) {
        value.reset();
        if (m_reader.Read<bool>()) Field(*(value = T()));
    }
    template <typename T>
    void Field(std::shared_ptr<T>& value) {
        value = m_reader.Read<bool>() ? std::make_shared<T>() : nullptr;
        if (value) Field(*value);
    }
    template <typename T>
    void Field(std::vector<T>& items) {
        items.clear();
        // A count that lies runs into the end of the data, which throws.
        for (auto left = m_reader.Read<std::int32_t>(); left > 0; --left) Field(items.emplace_back());
    }

    QLBinaryReader& m_reader;
    std::int32_t m_format;
};

inline void ReportUnsupportedFormat(std::int32_t format, const char* record) {
    Engine::DeveloperErrors::Report("Unsupported save format (" + std::to_string(format) +
                                    ") when loading: " + record);
}

template <typename Record>
void WriteRecord(const Record& record, QLBinaryWriter& w) {
    FieldWriter fields(w, Record::Format);
    Record::VisitFields(record, fields);
}

/// Formats below 1 never existed: then nothing is read, and those who are named report it.
template <typename Record>
bool ReadRecord(Record& record, QLBinaryReader& r, const char* reportAs = nullptr) {
    FieldReader fields(r);
    if (fields.Format() < 1) {
        if (reportAs) ReportUnsupportedFormat(fields.Format(), reportAs);
        return false;
    }
    Record::VisitFields(record, fields);
    return true;
}

}  // namespace Quorlan::Velmora
