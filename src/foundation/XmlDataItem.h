#pragma once

#include <cstdint>
#include <list>
#include <string>
#include <string_view>

#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

/// One element of an XML document, with its child elements grouped by name and each group in document order.
class XmlDataItem {
  public:
    /// None for the root.
    XmlDataItem* Parent = nullptr;
    UberDictionary<std::string, std::list<XmlDataItem>> DataItems{"DataItems", "XmlDataItem"};
    UberDictionary<std::string, std::string> Attributes{"Attributes", "XmlDataItem"};
    std::string Name;
    /// Of several pieces of text between the child elements, the last.
    std::string Text;

    XmlDataItem() = default;
    XmlDataItem(std::string name, XmlDataItem& parent) : Parent(&parent), Name(std::move(name)) {}
    // Its children point to it.
    XmlDataItem(const XmlDataItem&) = delete;
    XmlDataItem& operator=(const XmlDataItem&) = delete;

    /// None when no child has this name.
    const XmlDataItem* GetFirstElementWithName(std::string_view elementName) const;
    /// Empty when no child has this name.
    std::string GetTextFromFirstElementWithName(std::string_view elementName) const;
    /// Throws std::invalid_argument for a text that is no whole number.
    std::int32_t GetTextAsIntFromFirstElementWithName(std::string_view elementName) const;

    /// A missing attribute is reported and thrown as std::out_of_range.
    const std::string& Attribute(std::string_view attribute) const { return Attributes.Item(attribute); }
    std::int32_t AttributeInt32(std::string_view attribute) const;
};

}  // namespace Quorlan::Velmora
