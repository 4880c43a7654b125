#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "devtools/ConsoleValues.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// What the developer console may do with a component: call methods with words for arguments, and read and
/// write values. A class is made known to it by
///
///     ConsoleClass& bell = ConsoleClass::Add<Bell>();
///     bell.Method("Ring", &Bell::Ring);
///     bell.Value("volume", &Bell::volume);
class ConsoleClass {
  public:
    using Words = std::vector<std::string>;

    /// A method with its arguments.
    struct Call {
        /// How many words became arguments; all others are 0, or empty.
        int argumentsRead = 0;
        /// Gives what the method does, as a text; none for one that gives nothing.
        std::function<std::optional<std::string>(Engine::Component&)> run;
    };
    struct MethodEntry {
        std::string name;
        std::size_t parameters;
        std::function<Call(const Words&)> prepare;
    };
    struct ValueEntry {
        std::string name;
        std::string type;
        std::function<std::string(const Engine::Component&)> text;
        /// False when the word is no such value. Not there for what can only be read.
        std::function<bool(Engine::Component&, const std::string&)> set;
    };

    /// What was known of the class before is forgotten.
    template <class T>
    static ConsoleClass& Add() {
        return Add(Engine::ComponentType::Of<T>().Name());
    }
    /// None for a component that the console doesn't know.
    static const ConsoleClass* Find(const Engine::Component& component);

    /// Several may share a name: the line's words choose.
    template <class T, class Result, class... Parameters>
    void Method(std::string name, Result (T::*method)(Parameters...)) {
        AddMethod<T, Result, Parameters...>(std::move(name), method);
    }
    template <class T, class Result, class... Parameters>
    void Method(std::string name, Result (T::*method)(Parameters...) const) {
        AddMethod<const T, Result, Parameters...>(std::move(name), method);
    }
    template <class T, class V>
    void Value(std::string name, V T::*member) {
        AddValue<V>(
            std::move(name),
            [member](const Engine::Component& c) { return static_cast<const T&>(c).*member; },
            [member](Engine::Component& c, const V& value) { static_cast<T&>(c).*member = value; });
    }
    /// A value of the whole class.
    template <class V>
    void Value(std::string name, V* shared) {
        AddValue<V>(
            std::move(name), [shared](const Engine::Component&) { return *shared; },
            [shared](Engine::Component&, const V& value) { *shared = value; });
    }
    template <class T, class V>
    void Property(std::string name, V (T::*get)() const, void (T::*set)(V) = nullptr) {
        AddValue<std::decay_t<V>>(
            std::move(name), [get](const Engine::Component& c) { return (static_cast<const T&>(c).*get)(); },
            [set](Engine::Component& c, const V& value) { (static_cast<T&>(c).*set)(value); });
        if (!set) m_values.back().set = nullptr;
    }

    const std::vector<MethodEntry>& Methods() const { return m_methods; }
    const std::vector<ValueEntry>& Values() const { return m_values; }
    /// The method of this name that takes most of the words; among equals the one with fewer parameters. None
    /// when there is none of this name.
    std::optional<Call> Prepare(std::string_view method, const Words& words) const;

  private:
    static ConsoleClass& Add(const std::string& name);

    template <class T, class Result, class... Parameters, class Pointer>
    void AddMethod(std::string name, Pointer method) {
        m_methods.push_back({std::move(name), sizeof...(Parameters), [method](const Words& words) {
                                 std::tuple<std::decay_t<Parameters>...> arguments;
                                 const int read = ReadAll(words, arguments);
                                 return Call{read, [method, arguments](Engine::Component& component) {
                                                 return RunOn<Result>(static_cast<T&>(component), method,
                                                                      arguments);
                                             }};
                             }});
    }
    template <class V, class Get, class Set>
    void AddValue(std::string name, Get get, Set set) {
        m_values.push_back({std::move(name), Engine::TypeName(typeid(V)),
                            [get](const Engine::Component& c) { return ConsoleValues::Text(get(c)); },
                            [set](Engine::Component& c, const std::string& word) {
                                V value{};
                                if (ConsoleValues::Read(word, value) != ConsoleValues::Reading::Done)
                                    return false;
                                set(c, value);
                                return true;
                            }});
    }

    template <class Arguments>
    static int ReadAll(const Words& words, Arguments& arguments) {
        int read = 0;
        auto word = words.begin();
        bool goesOn = true;
        const auto readNext = [&](auto& argument) {
            if (!goesOn || word == words.end()) return;
            std::decay_t<decltype(argument)> value{};
            const ConsoleValues::Reading reading = ConsoleValues::Read(*word++, value);
            goesOn = reading != ConsoleValues::Reading::Failed;
            if (reading != ConsoleValues::Reading::Done) return;
            argument = std::move(value);
            ++read;
        };
        std::apply([&](auto&... each) { (readNext(each), ...); }, arguments);
        return read;
    }
    template <class Result, class T, class Pointer, class Arguments>
    static std::optional<std::string> RunOn(T& component, Pointer method, const Arguments& arguments) {
        return std::apply(
            [&](const auto&... each) -> std::optional<std::string> {
                if constexpr (std::is_void_v<Result>) {
                    (component.*method)(each...);
                    return std::nullopt;
                } else {
                    return ConsoleValues::Text((component.*method)(each...));
                }
            },
            arguments);
    }

    std::vector<MethodEntry> m_methods;
    std::vector<ValueEntry> m_values;
};

}  // namespace Quorlan::Velmora
