#pragma once

#include <concepts>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

template <class T>
class TypeDescriber;

/// What the engine knows of a component class: how to make one, which hooks it has, and the fields and
/// methods that templates, events and the developer console may use by name. A class tells its part in a
/// static function:
///
///     static void Describe(TypeDescriber<Bell>& type) {
///         type.Field("volume", &Bell::m_volume);
///         type.Method("Ring", &Bell::Ring);
///     }
///
/// and is made known to templates by `ComponentType::Register<Bell>("Bell")`.
class ComponentType {
  public:
    struct FieldEntry {
        std::string name;
        bool required = false;
        std::function<void(Component&, const Json&, FieldReader&)> read;
    };
    struct MethodEntry {
        std::string name;
        /// The argument is null when there is none.
        std::function<void(Component&, const Json*)> call;
        /// Throws a FieldError when the method can't take this argument.
        std::function<void(const Json&)> checkArgument;
    };

    template <class T>
    static const ComponentType& Of() {
        static const ComponentType& type = Make<T>();
        return type;
    }
    template <class T>
    static void Register(std::string_view name) {
        AddName(name, Of<T>());
    }
    /// None when nothing is registered under this name.
    static const ComponentType* Find(std::string_view name);

    const std::string& Name() const { return m_name; }
    const std::vector<FieldEntry>& Fields() const { return m_fields; }
    const std::vector<MethodEntry>& Methods() const { return m_methods; }
    const FieldEntry* FindField(std::string_view name) const;
    const MethodEntry* FindMethod(std::string_view name) const;

  private:
    friend class World;
    friend class SceneObject;
    template <class T>
    friend class TypeDescriber;

    template <class T>
    static const ComponentType& Make();
    static void AddName(std::string_view name, const ComponentType& type);

    std::string m_name;
    std::vector<FieldEntry> m_fields;
    std::vector<MethodEntry> m_methods;
    std::function<Component*()> m_make;
    bool m_updates = false;
    bool m_lateUpdates = false;
    bool m_hearsMoves = false;
    int m_order = 0;
};

/// Calls a method by name on a component; false, with a report, when there is none of that name.
bool CallMethod(Component& component, std::string_view method, const Json* argument = nullptr);

template <class T>
class TypeDescriber {
  public:
    explicit TypeDescriber(ComponentType& type) : m_type(type) {}

    /// Components of a lower order start, update and late-update first; the usual order is 0.
    void Order(int order) { m_type.m_order = order; }

    template <class Owner, class F>
    requires std::derived_from<T, Owner>
    void Field(std::string name, F Owner::*member) { AddField(std::move(name), member, false); }
    /// Loading fails when a template leaves it out.
    template <class Owner, class F>
    requires std::derived_from<T, Owner>
    void Required(std::string name, F Owner::*member) { AddField(std::move(name), member, true); }

    /// For values that need more than storing.
    template <class Owner, class F>
    requires std::derived_from<T, Owner>
    void Property(std::string name, void (Owner::*set)(F)) {
        m_type.m_fields.push_back(
            {std::move(name), false, [set](Component& c, const Json& json, FieldReader& reader) {
                 std::decay_t<F> value{};
                 ReadField(value, json, reader);
                 (static_cast<T&>(c).*set)(std::move(value));
             }});
    }

    template <class Owner>
    requires std::derived_from<T, Owner>
    void Method(std::string name, void (Owner::*method)()) {
        m_type.m_methods.push_back({std::move(name),
                                    [method](Component& c, const Json*) { (static_cast<T&>(c).*method)(); },
                                    [](const Json&) { throw FieldError("the method takes no argument"); }});
    }
    template <class Owner, class A>
    requires std::derived_from<T, Owner>
    void Method(std::string name, void (Owner::*method)(A)) {
        m_type.m_methods.push_back({std::move(name),
                                    [method](Component& c, const Json* argument) {
                                        std::decay_t<A> value{};
                                        if (argument) ReadArgument(value, *argument);
                                        (static_cast<T&>(c).*method)(std::move(value));
                                    },
                                    [](const Json& argument) {
                                        std::decay_t<A> value{};
                                        ReadArgument(value, argument);
                                    }});
    }

  private:
    template <class Owner, class F>
    void AddField(std::string name, F Owner::*member, bool required) {
        m_type.m_fields.push_back(
            {std::move(name), required, [member](Component& c, const Json& json, FieldReader& reader) {
                 ReadField(static_cast<T&>(c).*member, json, reader);
             }});
    }

    ComponentType& m_type;
};

template <class T>
const ComponentType& ComponentType::Make() {
    // Lives as long as the program: components refer to it to their end.
    ComponentType& type = *new ComponentType;
    type.m_name = TypeName(typeid(T));
    type.m_make = []() -> Component* { return new T; };
    type.m_updates = !std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>;
    type.m_lateUpdates = !std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>;
    type.m_hearsMoves = !std::is_same_v<decltype(&T::OnMoved), void (Component::*)()>;
    if constexpr (requires(TypeDescriber<T> & describer) { T::Describe(describer); }) {
        TypeDescriber<T> describer(type);
        T::Describe(describer);
    }
    return type;
}

}  // namespace Quorlan::Engine
