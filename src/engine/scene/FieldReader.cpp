/*
 * Turns JSON values into field values and resolves the paths by which a field refers to objects,
 * components or methods. Plain values pass through a few strict converters, which throw a
 * FieldError quoting the value they refuse. Handles and events go through FieldReader, where
 * FindCall builds on FindComponents and that on FindObject. References are resolved at once, so
 * the objects they name must already hang in the tree.
 */
#include "engine/scene/FieldReader.h"

#include <cxxabi.h>

#include <charconv>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

const std::string& AsText(const Json& json) {
    if (!json.is_string()) throw FieldError("it needs a text, not " + json.dump());
    return json.get_ref<const std::string&>();
}

template <class T>
T AsNumber(const Json& json) {
    if (!json.is_number()) throw FieldError("it needs a number, not " + json.dump());
    return json.get<T>();
}

template <class T>
T AsWhole(const Json& json) {
    // A number written as 3.0 is floating point to the JSON library and is refused here, not cut
    // to 3.
    if (!json.is_number_integer()) throw FieldError("it needs a whole number, not " + json.dump());
    return json.get<T>();
}

// Both bounds are inclusive: a caller may index below least without asking, but must test the size
// for anything beyond it.
std::vector<float> AsNumbers(const Json& json, std::size_t least, std::size_t most) {
    if (!json.is_array() || json.size() < least || json.size() > most) {
        throw FieldError("it needs a list of " + std::to_string(most) + " numbers, not " + json.dump());
    }
    std::vector<float> numbers;
    for (const Json& item : json) numbers.push_back(AsNumber<float>(item));
    return numbers;
}

// Reads the digits into one number and cuts it into bytes. "#ff8800" gives 0xff8800, then
// 0xff8800ff with the alpha added, and so red 1, green 136/255, blue 0 and alpha 1.
Color ColorFromHex(const std::string& text) {
    unsigned value = 0;
    const char* end = text.data() + text.size();
    const bool isHex = text.starts_with('#') && (text.size() == 7 || text.size() == 9);
    // from_chars stops at the first character that is no hex digit, so the end must be compared:
    // "#ff88zz" would otherwise pass as 0xff88.
    if (!isHex || std::from_chars(text.data() + 1, end, value, 16).ptr != end) {
        throw FieldError("\"" + text + "\" is no colour like #ff8800");
    }
    if (text.size() == 7) value = value << 8 | 0xff;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

}  // namespace

std::string TypeName(const std::type_info& type) {
    // The demangled text comes from malloc, hence the free below, which does nothing on null. If
    // demangling fails, the raw name is used.
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = text ? text : type.name();
    std::free(text);
    const std::size_t colon = name.rfind("::");
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

SceneObject& FieldReader::FindObject(const Json& path) {
    const std::string& text = AsText(path);
    if (!m_node) throw FieldError("a reference cannot stand here");
    // The empty step before a leading "/" is skipped by FindByPath, so "/Panel" means a child of
    // the top object called Panel; the top's own name is no part of the path.
    SceneObject& start = text.starts_with('/') ? m_node->Top() : *m_node;
    SceneObject* found = start.FindByPath(text);
    if (!found) throw FieldError("there is no object \"" + text + "\"");
    return *found;
}

std::vector<Component*> FieldReader::FindComponents(const Json& path) {
    const std::string& text = AsText(path);
    const std::size_t colon = text.rfind(':');
    if (colon == std::string::npos) return FindObject(path).Components();
    std::vector<Component*> found = FindObject(text.substr(0, colon)).Components();
    // Type names are compared exactly, so a derived class isn't found under the name of its base.
    std::erase_if(found, [type = text.substr(colon + 1)](const Component* component) {
        return component->Type().Name() != type;
    });
    return found;
}

// Splits at the last colon, then at the first dot after it: "../Panel:Bell.Ring" gives the path
// "../Panel", the owner "Bell" and the method "Ring". Without a colon the path is ".", the node
// itself. The first component that fits wins.
std::function<void()> FieldReader::FindCall(const Json& binding) {
    const Json* call = binding.is_object() ? MapItem(binding, "call") : &binding;
    if (!call) throw FieldError("a binding needs a \"call\"");
    const std::string& text = AsText(*call);
    const std::size_t colon = text.rfind(':');
    std::string method = colon == std::string::npos ? text : text.substr(colon + 1);
    std::string owner;
    if (const std::size_t dot = method.find('.'); dot != std::string::npos) {
        owner = method.substr(0, dot);
        method = method.substr(dot + 1);
    }
    const Json argument = binding.is_object() ? binding.value("argument", Json()) : Json();
    for (Component* component : FindComponents(colon == std::string::npos ? "." : text.substr(0, colon))) {
        if (!owner.empty() && component->Type().Name() != owner) continue;
        const ComponentType::MethodEntry* entry = component->Type().FindMethod(method);
        if (!entry) continue;
        // Checked while loading, so that a wrong argument fails here and not when the event fires.
        if (!argument.is_null()) entry->checkArgument(argument);
        // The call may outlive both the component and the JSON. The handle makes it do nothing
        // once the component is gone, the argument is a copy, and the entry stays valid because
        // types are never destroyed.
        return [target = Handle<Component>(component), entry, argument] {
            if (target) entry->call(*target, argument.is_null() ? nullptr : &argument);
        };
    }
    throw FieldError("there is no method \"" + text + "\"");
}

void ReadField(bool& value, const Json& json, FieldReader&) {
    if (!json.is_boolean()) throw FieldError("it needs true or false, not " + json.dump());
    value = json.get<bool>();
}
void ReadField(int& value, const Json& json, FieldReader&) {
    value = AsWhole<int>(json);
}
void ReadField(std::int64_t& value, const Json& json, FieldReader&) {
    value = AsWhole<std::int64_t>(json);
}
void ReadField(float& value, const Json& json, FieldReader&) {
    value = AsNumber<float>(json);
}
void ReadField(double& value, const Json& json, FieldReader&) {
    value = AsNumber<double>(json);
}
void ReadField(std::string& value, const Json& json, FieldReader&) {
    value = AsText(json);
}

void ReadField(Vec2& value, const Json& json, FieldReader&) {
    const std::vector<float> n = AsNumbers(json, 2, 2);
    value = {n[0], n[1]};
}

void ReadField(Vec3& value, const Json& json, FieldReader&) {
    const std::vector<float> n = AsNumbers(json, 2, 3);
    value = {n[0], n[1], n.size() > 2 ? n[2] : 0};
}

void ReadField(Color& value, const Json& json, FieldReader&) {
    if (json.is_string()) {
        value = ColorFromHex(json.get_ref<const std::string&>());
        return;
    }
    // List values are taken as they stand, without the division by 255 that hex digits get: [1,
    // 0.5, 0] is an opaque colour.
    const std::vector<float> n = AsNumbers(json, 3, 4);
    value = {n[0], n[1], n[2], n.size() > 3 ? n[3] : 1};
}

void ReadField(Rect& value, const Json& json, FieldReader&) {
    const std::vector<float> n = AsNumbers(json, 4, 4);
    value = {n[0], n[1], n[2], n[3]};
}

void ReadField(Handle<SceneObject>& value, const Json& json, FieldReader& reader) {
    value = &reader.FindObject(json);
}

std::size_t ListSize(const Json& json) {
    if (!json.is_array()) throw FieldError("it needs a list, not " + json.dump());
    return json.size();
}

const Json& ListItem(const Json& json, std::size_t index) {
    // The const operator[] doesn't check the range; the index must be below ListSize.
    return json[index];
}

const Json* MapItem(const Json& json, const char* key) {
    if (!json.is_object()) throw FieldError("it needs a map, not " + json.dump());
    const auto found = json.find(key);
    return found == json.end() ? nullptr : &*found;
}

// Returns the position in the list, which the enum reader casts straight to its type. The names
// must therefore follow the enumerators' values, counted from 0.
std::size_t ReadName(const Json& json, const char* const* names, std::size_t count) {
    const std::string& text = AsText(json);
    std::string all;
    for (std::size_t i = 0; i < count; ++i) {
        if (text == names[i]) return i;
        all += std::string(i ? ", " : "") + names[i];
    }
    throw FieldError("\"" + text + "\" is none of " + all);
}

void ReadField(Event& value, const Json& json, FieldReader& reader) {
    // What a template gives replaces earlier bindings, and an empty list leaves the event with no
    // calls.
    value.Clear();
    if (!json.is_array()) {
        value.Add(reader.FindCall(json));
        return;
    }
    for (const Json& binding : json) value.Add(reader.FindCall(binding));
}

}  // namespace Quorlan::Engine
