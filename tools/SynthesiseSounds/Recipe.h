#pragma once

#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

// One JSON object of a recipe. Every complaint names the place, and Finish() catches misspelt fields.
class Recipe {
  public:
    Recipe(const nlohmann::json& object, std::string place);

    bool Has(const std::string& field) const { return m_object.contains(field); }
    float Number(const std::string& field, float otherwise, float least, float most);
    // One number stands for both ends, as in "lowpass": 800 beside "lowpass": [800, 200].
    std::pair<float, float> Range(const std::string& field, std::pair<float, float> otherwise);
    std::string Text(const std::string& field, const std::string& otherwise);
    std::string RequiredText(const std::string& field);
    Recipe Child(const std::string& field);
    std::vector<Recipe> List(const std::string& field);
    std::vector<std::string> FieldNames() const;
    void Finish() const;

    [[noreturn]] void Fail(const std::string& complaint) const;
    const std::string& Place() const { return m_place; }

  private:
    const nlohmann::json& Get(const std::string& field);

    const nlohmann::json& m_object;
    std::string m_place;
    std::set<std::string> m_read;
};

std::vector<std::string> SplitText(const std::string& text, char separator);
