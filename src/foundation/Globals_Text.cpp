/*
 * Formats numbers, cuts up file names, truncates decimals and opens feedback mails. The functions
 * work on their arguments and return new values. The two mail functions share OpenLetter, which
 * escapes subject and body before it joins them into one mailto link.
 */
#include <algorithm>
#include <cctype>
#include <cmath>

#include "engine/core/DeveloperErrors.h"
#include "engine/native/Links.h"
#include "foundation/Globals.h"
#include "framework/BuildSettings.h"

namespace Quorlan::Velmora {

namespace {

void OpenLetter(std::string_view subject, std::string_view body) {
    Engine::Links::Open("mailto:" + Framework::BuildSettings::Get("FeedbackAddress") + "?subject=" +
                        Globals::BetterEscapeURL(subject) + "&body=" + Globals::BetterEscapeURL(body));
}

}  // namespace

std::string Globals::FormatWithCommas(std::int64_t number) {
    std::string text = std::to_string(number);
    const std::size_t firstDigit = number < 0 ? 1 : 0;
    // Works from the right, so an insertion doesn't shift the places still to come. 1234567
    // becomes 1234,567 at place 4 and 1,234,567 at place 1. The minus sign is not counted as a
    // digit: -123456 gives -123,456 and not -,123,456.
    for (std::size_t place = text.size(); place > firstDigit + 3;) text.insert(place -= 3, ",");
    return text;
}

std::string Globals::StripPathToFilename(const std::string& filepath) {
    if (filepath.ends_with('/')) {
        Engine::DeveloperErrors::Report(
            "Trying to use StripPathToFilename() on a string where the last character is a '/', which is "
            "awkward. I choose not to make this string a part of my reality: " +
            filepath);
        return filepath;
    }
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, which keeps the whole text.
    return filepath.substr(filepath.rfind('/') + 1);
}

std::string Globals::StripExtensionFromFilename(const std::string& filename) {
    // Cuts at the last dot: "a.tar.gz" gives "a.tar". Without a dot the name stays whole.
    return filename.substr(0, filename.rfind('.'));
}

std::string Globals::StripPathAndFileExtension(const std::string& filepath) {
    return StripExtensionFromFilename(StripPathToFilename(filepath));
}

std::string Globals::TruncateFloatString(std::string f, std::int32_t truncateToNumDecimals) {
    if (f.find('.') == f.npos) f += ".0";
    // Cuts or pads, but doesn't round: "3.14159" to 2 places gives "3.14", and "7" gives "7.00".
    // With 0 places the point stays: "7.".
    f.resize(f.find('.') + 1 + std::max(truncateToNumDecimals, 0), '0');
    return f;
}

float Globals::Truncate(float f, std::int32_t decimalPlaces) {
    const float shift = std::pow(10.0f, static_cast<float>(decimalPlaces));
    // Cuts toward zero, so -2.75 to one place gives about -2.7.
    return std::trunc(f * shift) / shift;
}

std::string Globals::GetRepeatedCharacterString(char c, std::int32_t timesToRepeat) {
    return std::string(std::max(timesToRepeat, 0), c);
}

float Globals::GetRemainder(float f) {
    return std::abs(f) - std::floor(std::abs(f));
}

std::string Globals::BetterEscapeURL(std::string_view url) {
    constexpr const char* hexDigits = "0123456789ABCDEF";
    constexpr std::string_view unreserved = "-_.~";
    std::string escaped;
    // The byte must be unsigned: a negative char would be invalid for isalnum and give a wrong
    // index into hexDigits. A space, 0x20, becomes %20.
    for (const unsigned char byte : url) {
        if ((byte < 0x80 && std::isalnum(byte)) || unreserved.find(byte) != unreserved.npos) {
            escaped += static_cast<char>(byte);
        } else {
            escaped += {'%', hexDigits[byte >> 4], hexDigits[byte & 15]};
        }
    }
    return escaped;
}

void Globals::SendFeedbackEmail_Negative() {
    OpenLetter("My feedback on Velmora", "Hello! Velmora could be better if    ");
}

void Globals::SendFeedbackEmail_General(std::string_view emailSubject) {
    OpenLetter(emailSubject, "Hello! I have some feedback about Velmora:     ");
}

}  // namespace Quorlan::Velmora
