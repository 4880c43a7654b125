#pragma once

#include <map>

#include "Voice.h"

// The voices that effects and scores call by name.
class Instruments {
  public:
    explicit Instruments(const nlohmann::json& file, const std::string& fileName);

    // The instrument that the recipe names, with the recipe's own changes.
    Voice Choose(Recipe& recipe) const;

  private:
    std::map<std::string, Voice> m_voices;
};
