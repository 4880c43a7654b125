/*
 * Looks up child elements and attributes by name and converts their text to whole numbers. Both
 * integer readers go through ToInt32, which puts the offending text and its name into the
 * exception.
 */
#include "foundation/XmlDataItem.h"

#include <stdexcept>

#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

namespace {

std::int32_t ToInt32(const std::string& text, std::string_view where) {
    if (const auto number = Numbers::ParseInt(text)) return *number;
    throw std::invalid_argument("\"" + text + "\" in \"" + std::string(where) + "\" is no whole number");
}

}  // namespace

const XmlDataItem* XmlDataItem::GetFirstElementWithName(std::string_view elementName) const {
    const std::list<XmlDataItem>* elements = DataItems.Find(elementName);
    // A group must never be stored empty, since front() on an empty list is undefined. The pointer
    // leads into this item's own list and is valid only while that element exists.
    return elements ? &elements->front() : nullptr;
}

std::string XmlDataItem::GetTextFromFirstElementWithName(std::string_view elementName) const {
    const XmlDataItem* element = GetFirstElementWithName(elementName);
    return element ? element->Text : "";
}

std::int32_t XmlDataItem::GetTextAsIntFromFirstElementWithName(std::string_view elementName) const {
    return ToInt32(GetTextFromFirstElementWithName(elementName), elementName);
}

std::int32_t XmlDataItem::AttributeInt32(std::string_view attribute) const {
    return ToInt32(Attribute(attribute), attribute);
}

}  // namespace Quorlan::Velmora
