#pragma once

namespace Quorlan::Velmora {

/// A component that hears of a change of language at once, even while its object is switched off.
class LanguageListener {
  public:
    virtual void OnLanguageChanged() = 0;

  protected:
    ~LanguageListener() = default;
};

}  // namespace Quorlan::Velmora
