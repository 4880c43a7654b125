#pragma once

#include <string>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/ComponentType.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;

/// A glass case with a second copy of what a merge in the camp has just made. For an hour it can be bought;
/// then the glass shatters, and it is gone.
class ProgressionDupe : public Engine::Component {
  public:
    static constexpr double ExpireSeconds = 3600;

    static void Describe(Engine::TypeDescriber<ProgressionDupe>& type);

    /// After a merge: perhaps a case comes beside its output.
    static void CreateCase(const DrawnObject& output);

    // --- when a case comes to the board, also out of a save ---
    static void OnProgressionDupeCaseCreation(DrawnObject& glassCase);
    static void OnProgressionDupeCasePurchasedCreation(DrawnObject& glassCase);

    // --- when it is tapped ---
    static void OpenOffer(DrawnObject& glassCase);
    /// The glass breaks, and the copy is the player's.
    static void AwardDupe(DrawnObject& glassCase);

    /// Of its countdown.
    static std::string GetTimerId(const DrawnObject& glassCase);
    /// Null, with a report, for an empty case.
    static ObjectTemplate GetLoot(DrawnObject& glassCase);
    /// For the price that was shown. Nothing happens when time has run out.
    static void Buy(DrawnObject& glassCase);

  private:
    static const MatchObjectDefinition* CaseFor(const MatchObjectDefinition& item, bool isBought);
    static void ListenTo(const std::string& timerId);
    static void Shatter(DrawnObject& glassCase, const std::string& timerId);
    static void CreateDupeIcon(DrawnObject& glassCase);
    Engine::Task BreakGlass();

    Engine::Handle<Engine::SpriteRenderer> glass;
    Engine::Handle<Engine::SpriteRenderer> cracks;
    Engine::Handle<Engine::SceneObject> explosionParent;
};

}  // namespace Quorlan::Velmora
