#pragma once

namespace Quorlan::Velmora {

/// A component of the board whose tap has to be confirmed.
class ITapConfirmable {
  public:
    virtual ~ITapConfirmable() = default;
    virtual void ConfirmedTap() = 0;
};

}  // namespace Quorlan::Velmora
