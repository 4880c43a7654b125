#pragma once

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// What developers tell each other about an object of a template or scene. Players never see it; tools
/// collect the notes as XML.
class Note : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Note>& type);

    // --- how a list of notes shows this one ---
    bool expanded = true;
    float height = 45;
    bool lockHeight = false;
    float managerHeight = 45;
    Engine::Vec2 managerScrollPos;
    float maxHeight = 800;
    Engine::Vec2 scrollPos;
    bool wordWrap = false;
    std::string iconPath;

    bool isPrefab = false;
    std::string text;
    std::vector<std::string> tags;

    std::string tagsStr() const;
    std::string title() const;
    /// The same for as long as the object lives.
    int instanceID();

    /// Makes the element, which the caller puts into its document.
    pugi::xml_node GetNode(pugi::xml_node parent);
    /// What the element doesn't tell becomes 0, or false.
    void SetNode(const pugi::xml_node& node);

  private:
    std::optional<int> _instanceID;
};

}  // namespace Quorlan::Velmora
