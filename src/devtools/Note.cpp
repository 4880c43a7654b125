/*
 * Carries a developers' note to XML and back. GetNode and SetNode share VisitAttributes, so an
 * attribute added there is both written and read, while the id, tags and text are handled apart
 * from it. The id is only written: SetNode leaves the note's own number as it is.
 */
#include "devtools/Note.h"

#include "devtools/ConsoleValues.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

namespace {

std::string Joined(const std::vector<std::string>& parts, const char* separator) {
    std::string text;
    // Comparing addresses finds the first part even when a later one has the same text.
    for (const std::string& part : parts) text += (&part == &parts.front() ? "" : separator) + part;
    return text;
}

/// One table for the way out and back: each attribute in its order, with its field.
template <class N, class Visit>
void VisitAttributes(N& note, const Visit& visit) {
    // The names are those in the XML and may differ from the fields, as "icon" does. maxHeight and
    // isPrefab aren't listed, so they don't travel with the note.
    visit("expanded", note.expanded);
    visit("height", note.height);
    visit("icon", note.iconPath);
    visit("lockHeight", note.lockHeight);
    visit("managerHeight", note.managerHeight);
    visit("managerScrollPosX", note.managerScrollPos.x);
    visit("managerScrollPosY", note.managerScrollPos.y);
    visit("scrollPosX", note.scrollPos.x);
    visit("scrollPosY", note.scrollPos.y);
    visit("wordWrap", note.wordWrap);
}

}  // namespace

void Note::Describe(Engine::TypeDescriber<Note>& type) {
    type.Field("isPrefab", &Note::isPrefab);
    type.Field("text", &Note::text);
    type.Field("tags", &Note::tags);
    type.Field("iconPath", &Note::iconPath);
}

std::string Note::tagsStr() const {
    return Joined(tags, "; ");
}

std::string Note::title() const {
    return (isPrefab ? "Prefab: " : "") + Object().Name();
}

int Note::instanceID() {
    static int s_last = 0;
    // The number is given when first asked for, so numbers follow the order of asking, starting at
    // 1.
    if (!_instanceID) _instanceID = ++s_last;
    return *_instanceID;
}

pugi::xml_node Note::GetNode(pugi::xml_node parent) {
    pugi::xml_node node = parent.append_child("Note");
    node.append_attribute("id").set_value(instanceID());
    VisitAttributes(*this, [&node](const char* name, const auto& value) {
        node.append_attribute(name).set_value(ConsoleValues::Text(value).c_str());
    });
    // SetNode splits at ";", so this separator has no space, unlike the one in tagsStr.
    node.append_attribute("tags").set_value(Joined(tags, ";").c_str());
    node.append_child(pugi::node_cdata).set_value(text.c_str());
    return node;
}

void Note::SetNode(const pugi::xml_node& node) {
    text = node.text().get();
    VisitAttributes(*this, [&node](const char* name, auto& value) {
        // Clears the earlier value, so that it can't outlast an attribute that is missing.
        value = {};
        ConsoleValues::Read(node.attribute(name).value(), value);
    });
    const std::string joined = node.attribute("tags").value();
    // An empty attribute means no tags, not one empty tag.
    tags = joined.empty() ? std::vector<std::string>() : ConsoleValues::Split(joined, ';');
}

}  // namespace Quorlan::Velmora
