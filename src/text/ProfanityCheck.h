#pragma once

#include <string>
#include <string_view>

namespace Quorlan::Velmora {

/// Says whether a name that a player typed may be kept. The words are in content/names.
class ProfanityCheck {
  public:
    /// A refused word anywhere in the name refuses it, unless the whole name is an allowed one.
    static bool IsProfane(std::string_view input);
    static void ShowNameNotAllowedModal(const std::string& input);

  private:
    /// Lower-case letters, spaces and hyphens: what stands for a letter becomes it, the rest goes.
    static std::string GetReducedInput(std::string_view input);
};

}  // namespace Quorlan::Velmora
