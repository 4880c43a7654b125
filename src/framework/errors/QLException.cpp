#include "framework/errors/QLException.h"

#include "framework/TypeNames.h"

namespace Quorlan::Framework {

namespace {

const char* MessageOf(std::int32_t code) {
    switch (code) {
        case QLCoreErrors::CONTEXT_NOT_CONFIGURED:
            return "Context parameters are not configured properly for service \"{0}\".";
        case QLCoreErrors::SERVICE_NOT_READY:
            return "Somebody is trying to access \"{0}\" but service key not found or service is not ready "
                   "yet.";
        case QLCoreErrors::DEPENDENCY_NOT_READY:
            return "Service has dependecy to \"{0}\" but cannot dependent service is null or not "
                   "initialized.";
        case QLCoreErrors::SDK_NOT_CONFIGURED_PROPERLY_TO_RUN:
            return "Service SDK \"{0}\" is not properly configured. Breaking the service initialization.";
        case QLCoreErrors::SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED:
            return "Service SDK sub context cannot be validated. Details: {0}";
        default:
            return "";
    }
}

std::string Fill(const std::string& format, const std::vector<std::string>& args) {
    std::string text;
    for (std::size_t at = 0; at < format.size(); ++at) {
        const bool isSlot = format[at] == '{' && at + 2 < format.size() && format[at + 2] == '}';
        const std::size_t slot = isSlot ? static_cast<std::size_t>(format[at + 1] - '0') : args.size();
        if (slot >= args.size()) {
            text += format[at];
            continue;
        }
        text += args[slot];
        at += 2;
    }
    return text;
}

std::string ListArguments(const std::vector<std::string>& args) {
    if (args.empty()) return "";
    std::string text = "[args:";
    for (std::size_t i = 0; i < args.size(); ++i) text += (i > 0 ? ", " : "") + args[i];
    return text + "]";
}

std::string CodeText(std::int32_t code) {
    return "[" + std::to_string(code) + "] ";
}

}  // namespace

QLException QLExceptionHelper::CreateException(std::int32_t code, std::optional<std::type_index> source,
                                               const std::vector<std::string>& args) {
    const std::string message = MessageOf(code);
    if (message.empty()) return {code, CodeText(code) + "[message_not_defined]"};
    const std::string sourceName = source ? FullTypeName(*source) : "undefined_source";
    return {code, Fill(CodeText(code) + message + " [source:" + sourceName + "]", args)};
}

QLException QLExceptionHelper::CreateException(std::int32_t code, const std::string& message,
                                               const std::vector<std::string>& args) {
    if (message.empty()) return {code, CodeText(code) + " [message_not_defined]" + ListArguments(args)};
    return {code, CodeText(code) + Fill(message, args)};
}

}  // namespace Quorlan::Framework
