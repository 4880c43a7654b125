#pragma once

namespace Quorlan::Velmora {

/// A completed goal may drop a rare purple star.
class PurpleStarManager {
  public:
    static constexpr float K_CHANCE_OF_DRAGON_STAR = 0.05f;
    static constexpr float K_FLAT_CHANCE_LOW = 0.01f;
    static constexpr float K_FLAT_CHANCE_MID = 0.025f;
    static constexpr float K_FLAT_CHANCE_HIGH = 0.1f;
    // By what the level costs to enter, from 1 on.
    static constexpr float K_CHALICE_BASED_LOW[] = {0.007f, 0.014f, 0.021f, 0.028f, 0.035f, 0.042f, 0.05f};
    static constexpr float K_CHALICE_BASED_MID[] = {0.014f, 0.028f, 0.0425f, 0.056f, 0.07f, 0.085f, 0.1f};
    static constexpr float K_CHALICE_BASED_HIGH[] = {0.03f, 0.06f, 0.09f, 0.12f, 0.15f, 0.18f, 0.21f};

    /// Draws anew each time.
    static bool CanCreatePurpleStar();
};

}  // namespace Quorlan::Velmora
