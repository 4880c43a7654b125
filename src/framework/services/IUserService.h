#pragma once

#include <string>

#include "framework/services/IService.h"

namespace Quorlan::Framework::inline Services::inline User {

/// Who plays: an id that stays the same for the life of the installation.
class IUserService : public IService {
  public:
    virtual std::string GetUserID() = 0;
    /// The advertising identifier, which is never read: always empty.
    virtual std::string GetIDFA() = 0;
    virtual bool IsFirstInstall() = 0;
    /// The id that this device would get if it were new today.
    virtual std::string GetGeneratedUserID() = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline User
