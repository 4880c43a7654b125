#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "foundation/Globals.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

/// One cell of a data sheet: a text that converts to what the reader needs. An empty cell gives 0, false, an
/// empty text or no range; a text that doesn't fit is reported and gives the same.
class ExcelCell {
  public:
    /// Where a cell was read, for reports.
    struct Origin {
        std::string resource;
        std::string row;
    };

    std::string ColumnHeader = "(unknown)";
    std::string cellData;

    ExcelCell() = default;
    explicit ExcelCell(std::string text) : cellData(std::move(text)) {}
    ExcelCell(std::string text, std::string columnHeader, std::shared_ptr<const Origin> origin = nullptr)
        : ColumnHeader(std::move(columnHeader)), cellData(std::move(text)), m_origin(std::move(origin)) {}

    bool HasValue() const { return !cellData.empty(); }
    const std::string& String() const { return cellData; }
    const std::string& ToString() const { return cellData; }
    /// Without its space characters; other white space stays.
    std::string StringNoSpaces() const;
    /// Split at commas, each part trimmed; nothing for an empty cell.
    std::optional<std::vector<std::string>> StringArray() const;
    std::int32_t Int32() const;
    float Float() const;
    /// True for x, X, and for true, t and 1 in any letter case.
    bool Bool() const;
    /// "3" is from 3 to 3, "5,2" from 5 to 2.
    std::optional<Velmora::RangeI> RangeI() const;
    std::optional<Velmora::RangeF> RangeF() const;
    /// By the member's name.
    template <typename E>
    E Enum() const {
        return Globals::GetEnumValue<E>(cellData, Place());
    }

    /// Writes the cell into a field, read as the type of that field.
    template <typename T>
    void To(T& field) const {
        if constexpr (std::is_enum_v<T>) {
            field = Enum<T>();
        } else {
            Read(field);
        }
    }

  private:
    void Read(std::string& field) const { field = String(); }
    void Read(std::vector<std::string>& field) const { field = StringArray().value_or(field); }
    void Read(std::int32_t& field) const { field = Int32(); }
    void Read(float& field) const { field = Float(); }
    void Read(bool& field) const { field = Bool(); }
    void Read(std::optional<Velmora::RangeI>& field) const { field = RangeI(); }
    void Read(std::optional<Velmora::RangeF>& field) const { field = RangeF(); }

    std::string Place() const;
    void Report(const std::string& converter, const std::string& problem) const;

    std::shared_ptr<const Origin> m_origin;
};

}  // namespace Quorlan::Velmora
