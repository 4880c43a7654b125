#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"

/// How the values of a template reach the fields of components. A class of values of your own gets an
/// overload `void ReadField(Mine&, const Json&, FieldReader&)` in its own namespace.
namespace Quorlan::Engine {

using Json = nlohmann::ordered_json;

/// Thrown by readers; whoever loads adds file, template and place.
struct FieldError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Resolves references, which are paths from the node that holds the field: "Panel/Title", "../Icon", ".".
/// A leading "/" starts at the top object.
class FieldReader {
  public:
    /// Without a node only plain values can be read.
    explicit FieldReader(SceneObject* node = nullptr) : m_node(node) {}

    SceneObject& FindObject(const Json& path);
    /// All components of the object that the path names; "path:Type" gives those of one type only.
    std::vector<Component*> FindComponents(const Json& path);
    /// "path:Method", or {"call": "path:Method", "argument": ...}; the method is looked up on every
    /// component of the object. "path:Component.Method" names one.
    std::function<void()> FindCall(const Json& binding);

  private:
    SceneObject* m_node;
};

std::string TypeName(const std::type_info& type);

void ReadField(bool& value, const Json& json, FieldReader& reader);
void ReadField(int& value, const Json& json, FieldReader& reader);
void ReadField(std::int64_t& value, const Json& json, FieldReader& reader);
void ReadField(float& value, const Json& json, FieldReader& reader);
void ReadField(double& value, const Json& json, FieldReader& reader);
void ReadField(std::string& value, const Json& json, FieldReader& reader);
void ReadField(Vec2& value, const Json& json, FieldReader& reader);
void ReadField(Vec3& value, const Json& json, FieldReader& reader);
/// "#rrggbb", "#rrggbbaa" or a list of three or four numbers.
void ReadField(Color& value, const Json& json, FieldReader& reader);
void ReadField(Rect& value, const Json& json, FieldReader& reader);
void ReadField(Handle<SceneObject>& value, const Json& json, FieldReader& reader);

/// A list of something; each element keeps its place in the error.
std::size_t ListSize(const Json& json);
const Json& ListItem(const Json& json, std::size_t index);
/// An item of a map, or none.
const Json* MapItem(const Json& json, const char* key);

/// Which of the names this text is; enumerations offer `EnumNames(Mine)` returning their names in order.
std::size_t ReadName(const Json& json, const char* const* names, std::size_t count);

template <class E>
requires std::is_enum_v<E>
void ReadField(E& value, const Json& json, FieldReader&) {
    const auto& names = EnumNames(E{});
    value = static_cast<E>(ReadName(json, std::data(names), std::size(names)));
}

template <class T>
requires std::is_base_of_v<Component, T>
void ReadField(Handle<T>& value, const Json& json, FieldReader& reader) {
    for (Component* component : reader.FindComponents(json)) {
        if (T* found = dynamic_cast<T*>(component)) {
            value = found;
            return;
        }
    }
    throw FieldError("the object it names has no " + TypeName(typeid(T)));
}

template <class T>
void ReadField(std::vector<T>& value, const Json& json, FieldReader& reader) {
    value.clear();
    for (std::size_t i = 0; i < ListSize(json); ++i) {
        T item{};
        ReadField(item, ListItem(json, i), reader);
        value.push_back(std::move(item));
    }
}

template <class T, std::size_t N>
void ReadField(T (&value)[N], const Json& json, FieldReader& reader) {
    if (ListSize(json) != N) throw FieldError("it needs " + std::to_string(N) + " items");
    for (std::size_t i = 0; i < N; ++i) ReadField(value[i], ListItem(json, i), reader);
}

/// Arguments of calls are plain values: they don't know where the call stands.
template <class T>
void ReadArgument(T& value, const Json& json) {
    FieldReader plain;
    ReadField(value, json, plain);
}

/// Something that happens, and the calls bound to it, in code or in a template.
class Event {
  public:
    void Add(std::function<void()> call) { m_calls.push_back(std::move(call)); }
    void Clear() { m_calls.clear(); }
    /// The calls may add to, clear or outlive the event.
    void Fire() const {
        const std::vector<std::function<void()>> calls = m_calls;
        for (const auto& call : calls) call();
    }

  private:
    std::vector<std::function<void()>> m_calls;
};

/// One binding or a list of them; see FieldReader::FindCall.
void ReadField(Event& value, const Json& json, FieldReader& reader);

}  // namespace Quorlan::Engine
