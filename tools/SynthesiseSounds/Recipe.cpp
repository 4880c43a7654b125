/*
 * Wraps a JSON object so that each value is checked as it is read and each complaint says where it
 * belongs. The getters fetch values through Get, which notes the field's name, and Finish compares
 * these notes with the fields that are there. A caller therefore reads all it knows first and
 * calls Finish last, for each child and list entry too, since each keeps its own notes.
 */
#include "Recipe.h"

#include <sstream>

// Only a reference to the JSON is kept, so the JSON must outlive the recipe.
Recipe::Recipe(const nlohmann::json& object, std::string place)
    : m_object(object), m_place(std::move(place)) {
    if (!m_object.is_object()) Fail("should be an object");
}

void Recipe::Fail(const std::string& complaint) const {
    throw std::runtime_error(m_place + ": " + complaint);
}

const nlohmann::json& Recipe::Get(const std::string& field) {
    m_read.insert(field);
    if (!Has(field)) Fail("\"" + field + "\" is missing");
    return m_object[field];
}

float Recipe::Number(const std::string& field, float otherwise, float least, float most) {
    // The default is returned unchecked and may lie outside the range, as 0 does for an effect's
    // "loop" from 0.1 to 30.
    if (!Has(field)) return otherwise;
    const auto& value = Get(field);
    if (!value.is_number() || value < least || value > most) {
        std::ostringstream complaint;
        complaint << "\"" << field << "\" should be a number from " << least << " to " << most << ", not "
                  << value;
        Fail(complaint.str());
    }
    return value;
}

std::pair<float, float> Recipe::Range(const std::string& field, std::pair<float, float> otherwise) {
    if (!Has(field)) return otherwise;
    const auto& value = Get(field);
    if (value.is_number()) return {value, value};
    if (value.is_array() && value.size() == 2 && value[0].is_number() && value[1].is_number()) {
        return {value[0], value[1]};
    }
    Fail("\"" + field + "\" should be a number or two, not " + value.dump());
}

std::string Recipe::Text(const std::string& field, const std::string& otherwise) {
    return Has(field) ? RequiredText(field) : otherwise;
}

std::string Recipe::RequiredText(const std::string& field) {
    const auto& value = Get(field);
    if (!value.is_string()) Fail("\"" + field + "\" should be a text, not " + value.dump());
    return value;
}

Recipe Recipe::Child(const std::string& field) {
    return {Get(field), m_place + ", " + field};
}

std::vector<Recipe> Recipe::List(const std::string& field) {
    const auto& value = Get(field);
    if (!value.is_array() || value.empty()) Fail("\"" + field + "\" should be a list with something in it");
    std::vector<Recipe> list;
    for (const auto& entry : value) {
        // Entries count from 1 in complaints, so the second layer is "layers 2".
        list.emplace_back(entry, m_place + ", " + field + " " + std::to_string(list.size() + 1));
    }
    return list;
}

std::vector<std::string> Recipe::FieldNames() const {
    std::vector<std::string> names;
    for (const auto& field : m_object.items()) names.push_back(field.key());
    return names;
}

void Recipe::Finish() const {
    for (const auto& name : FieldNames()) {
        // A misspelt "lenght" was never asked for, so it is caught here instead of quietly leaving
        // the default.
        if (!m_read.contains(name)) Fail("doesn't know the field \"" + name + "\"");
    }
}

std::vector<std::string> SplitText(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) {
        // Doubled separators leave no empty parts, and an empty text gives an empty list.
        if (!part.empty()) parts.push_back(part);
    }
    return parts;
}
