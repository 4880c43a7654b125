#pragma once

#include <string>

#include "foundation/XmlDataItem.h"

namespace Quorlan::Velmora {

/// An XML text resource, such as a tile map, read into a tree.
class LoadedXmlData {
  public:
    /// The resource isn't there; the tree is empty.
    bool HadLoadError = false;

    /// Throws std::runtime_error when the text is no well-formed XML.
    explicit LoadedXmlData(const std::string& resourcePath);

    /// A nameless item that holds the document's top element.
    const XmlDataItem& Data() const { return mData; }

  private:
    XmlDataItem mData;
};

}  // namespace Quorlan::Velmora
