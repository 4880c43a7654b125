#pragma once

#include <functional>
#include <string>

/// What the interface asks of parts of the game that come up on their own. Each of them puts its function in
/// when it starts; until then the game behaves as if it had no such part.
namespace Quorlan::Velmora {

class DrawnObject;

struct Neighbours {
    /// True when it shows at once.
    static inline std::function<bool(const std::string& tip)> ShowGameTip;
    /// The player has to read it.
    static inline std::function<void(const std::string& tip)> ShowTipDialog;
    static inline std::function<void(const std::string& arrowType)> DisableHelpArrows;
    static inline std::function<void(const std::string& arrowType)> EnableHelpArrow;

    /// Calls what is there.
    template <class... Arguments, class... Given>
    static void Tell(const std::function<void(Arguments...)>& call, const Given&... arguments) {
        if (call) call(arguments...);
    }
    /// False when there is nobody to answer.
    template <class... Arguments, class... Given>
    static bool Tell(const std::function<bool(Arguments...)>& call, const Given&... arguments) {
        return call && call(arguments...);
    }
};

}  // namespace Quorlan::Velmora
