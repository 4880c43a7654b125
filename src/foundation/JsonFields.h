#pragma once

#include <string>
#include <vector>

#include "engine/scene/FieldReader.h"

namespace Quorlan::Velmora {

/// A field that stays JSON.
void ReadField(Engine::Json& value, const Engine::Json& json, Engine::FieldReader&);

/// The fields of a record that comes as a JSON map, each by its name. A FieldError tells which one is wrong.
/// A class of records offers `void ReadField(Mine&, const Engine::Json&, Engine::FieldReader&)`, and may then
/// stand in other records and in lists.
class JsonFields {
  public:
    explicit JsonFields(const Engine::Json& map) : m_map(map) {}

    /// The value stays as it is when the map doesn't have the field.
    template <class T>
    JsonFields& Optional(const char* name, T& value) {
        m_known.emplace_back(name);
        if (const Engine::Json* field = Find(name)) Read(name, *field, value);
        return *this;
    }
    template <class T>
    JsonFields& Required(const char* name, T& value) {
        if (!Find(name)) throw Engine::FieldError("\"" + std::string(name) + "\" is missing");
        return Optional(name, value);
    }
    /// For maps that people write: they mistype names.
    void RefuseOthers() const;

  private:
    /// None for what is absent, or there without a value.
    const Engine::Json* Find(const char* name) const;

    template <class T>
    static void Read(const std::string& name, const Engine::Json& field, T& value) {
        try {
            Engine::FieldReader plain;
            ReadField(value, field, plain);
        } catch (const Engine::FieldError& error) {
            throw Engine::FieldError("\"" + name + "\": " + error.what());
        }
    }

    const Engine::Json& m_map;
    std::vector<std::string> m_known;
};

/// Throws a FieldError for a text that is no JSON, too.
Engine::Json ParseJson(const std::string& text);

}  // namespace Quorlan::Velmora
