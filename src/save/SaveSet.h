#pragma once

#include <optional>
#include <string>

namespace Quorlan::Velmora {

/// What is saved as one moment: a game that is killed comes back with all of it, or with all as it was.
///
///     board.Drop(chest);                            // give first,
///     Currencies::Charge(CurrencyID::Premium, 20);  // then take,
///     SaveSet::SaveNow();                           // and both are safe, together
///
/// The purses, the dragons and the running level always are in the set; nobody has to name them. Files beyond
/// that join it through QLSaveLoad, before:
///
///     QLSaveLoad::SaveBringHomeData(rewards);
///     QLSaveLoad::DeleteLevelData(levelID);
///     SaveSet::SaveNow();
///
/// Without the last line the set is saved by itself as soon as nothing merges, which is mostly the same
/// frame. Loading already gives what waits in it.
class SaveSet {
  public:
    /// Merges end at once for it. When nothing can be written, this is false, the player is told, and the set
    /// is kept for the next time.
    static bool SaveNow(bool upload = true);
    /// For a change that may wait until nothing moves.
    static void SaveSoon();
    static bool IsDue() { return s_isDue; }

    /// Bytes for a file, or none to delete it. Callers with a record use QLSaveLoad.
    static void Add(const std::string& fileName, std::optional<std::string> bytes);
    /// Null when the set doesn't hold that file.
    static const std::optional<std::string>* Find(const std::string& fileName);
    /// Other saves have taken the place of all.
    static void Discard();

  private:
    static bool Write(bool upload);

    static bool s_isDue;
};

}  // namespace Quorlan::Velmora
