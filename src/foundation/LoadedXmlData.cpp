/*
 * Loads an XML text and copies it into a tree of XmlDataItem. A missing resource is reported and
 * sets HadLoadError, while malformed text throws. The pugixml document is local, so the tree has
 * to be filled before the constructor ends.
 */
#include "foundation/LoadedXmlData.h"

#include <optional>
#include <pugixml.hpp>
#include <stdexcept>

#include "engine/core/DeveloperErrors.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Velmora {

namespace {

void BuildLoadedXmlData(const pugi::xml_node& node, XmlDataItem& item) {
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        item.Attributes.Add(attribute.name(), attribute.value());
    }
    for (const pugi::xml_node& child : node.children()) {
        // A later piece of text replaces an earlier one: in <a>x<b/>y</a> the text of a ends as
        // "y".
        if (child.type() == pugi::node_pcdata) item.Text = child.value();
        if (child.type() != pugi::node_element) continue;
        // Elements with the same name share one list, in document order; the list must exist
        // before Item() is asked for it.
        if (!item.DataItems.ContainsKey(child.name())) item.DataItems.Add(child.name(), {});
        BuildLoadedXmlData(child, item.DataItems.Item(child.name()).emplace_back(child.name(), item));
    }
}

std::optional<std::string> ReadResource(const std::string& path) {
    // A path found under "maps" hides the same path under "sheets".
    std::optional<std::string> text = Engine::Resources::ReadText("maps", path);
    return text ? text : Engine::Resources::ReadText("sheets", path);
}

}  // namespace

LoadedXmlData::LoadedXmlData(const std::string& resourcePath) {
    const std::optional<std::string> text = ReadResource(resourcePath);
    if (!text) {
        Engine::DeveloperErrors::Report("Could not find resource with name: " + resourcePath);
        HadLoadError = true;
        return;
    }
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
    if (!result) {
        throw std::runtime_error(resourcePath + ", byte " + std::to_string(result.offset) + ": " +
                                 result.description());
    }
    BuildLoadedXmlData(document, mData);
}

}  // namespace Quorlan::Velmora
