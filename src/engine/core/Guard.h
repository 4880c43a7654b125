#pragma once

#include <string>
#include <type_traits>

/// One error must not end the game: the engine calls the game's code through these.
namespace Quorlan::Engine {

/// For a catch block: reports the exception that is being handled, once in a scene for each source.
void ReportException(const std::string& source);

/// What `call` throws is reported, and ends there. `source` names who was called: a text, or what makes one.
template <class Source, class Call>
void Guard(const Source& source, const Call& call) {
    try {
        call();
    } catch (...) {
        if constexpr (std::is_invocable_v<Source>)
            ReportException(source());
        else
            ReportException(source);
    }
}

}  // namespace Quorlan::Engine
