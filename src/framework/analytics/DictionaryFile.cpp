#include "framework/analytics/DictionaryFile.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "engine/core/Utf8.h"
#include "framework/Cryptography.h"
#include "framework/storage/LocalFiles.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace Files = Engine::Files;

namespace {

std::string Quoted(const std::string& path) {
    return "\"" + path + "\"";
}

/// Of a signature that waits for its data.
std::string Beside(const std::string& path) {
    return path + ".tmp";
}

template <class Number>
Number Parse(const std::string& text) {
    Number number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end) throw std::invalid_argument(Quoted(text) + " is no number");
    return number;
}

}  // namespace

std::string MD5Tool::CalculateMD5Hash(const std::string& text) {
    std::string ascii;
    for (const char32_t letter : Engine::Utf8::Decode(text)) {
        ascii += letter < 128 ? static_cast<char>(letter) : '?';
    }
    std::string digits = Framework::MD5Tool::CalculateMD5Hash(ascii);
    std::ranges::transform(digits, digits.begin(), [](char digit) {
        return digit >= 'a' ? static_cast<char>(digit - 'a' + 'A') : digit;
    });
    return digits;
}

DictionaryFile::DictionaryFile(const std::string& fileName, const std::string& signatureFileName,
                               std::string salt, std::string_view key, std::string vector)
    : _filePath(Files::DataFolder() + "/" + fileName),
      _fileSignaturePath(Files::DataFolder() + "/" +
                         (signatureFileName.empty() ? fileName + ".signature" : signatureFileName)),
      _fileSalt(salt.empty() ? MD5Tool::CalculateMD5Hash(fileName) : std::move(salt)),
      m_crypter(key, std::move(vector)),
      logger(QLLogger::GetLogWriter(typeid(DictionaryFile))) {
    Load();
}

// --- the files ---

void DictionaryFile::Load() {
    bool isValid = false;
    try {
        isValid = TryRead();
        logger.Info("[Analytics] Successfully restored analytics file " + Quoted(_filePath) + " .");
    } catch (const std::exception& error) {
        logger.Critical("[Analytics] Error reading analytics " + Quoted(_filePath) +
                        " file. First launch? [Exception: " + error.what() + "]");
    }
    if (isValid) return;
    logger.Info("[Analytics] Loading file " + _filePath + " failed.");
    _dataDict.Clear();
}

bool DictionaryFile::TryRead() {
    std::string lines;
    LocalFileReader reader(_filePath);
    while (const std::optional<std::string> line = reader.ReadLine()) {
        const std::string plain = m_crypter.decrypt(*line);
        lines += plain;
        _dataDict.Clear();
        const nlohmann::ordered_json data = Engine::ReadJson<nlohmann::ordered_json>(plain);
        for (const auto& [key, value] : data.items()) _dataDict.Set(key, value.get<std::string>());
    }
    const std::string signature = SignatureOf(lines);
    if (HasSignature(_fileSignaturePath, signature)) return true;
    // The program ended between the data and its signature.
    if (!HasSignature(Beside(_fileSignaturePath), signature)) return false;
    std::filesystem::rename(Beside(_fileSignaturePath), _fileSignaturePath);
    return true;
}

bool DictionaryFile::HasSignature(const std::string& path, const std::string& signature) const {
    const std::optional<std::string> text = Files::Read(path);
    return text && m_crypter.decrypt(text->substr(0, text->find('\n'))) == signature;
}

std::string DictionaryFile::SignatureOf(const std::string& lines) const {
    return MD5Tool::CalculateMD5Hash(_fileSalt + lines + _fileSalt);
}

void DictionaryFile::Write() const {
    nlohmann::ordered_json data = nlohmann::ordered_json::object();
    for (const auto& [key, value] : _dataDict.Entries()) data[key] = value;
    const std::string line = data.dump();
    // Whenever the program ends, one of the two signatures matches the data.
    std::error_code error;
    const bool isWritten =
        Files::WriteAtomically(Beside(_fileSignaturePath), m_crypter.encrypt(SignatureOf(line)) + "\n") &&
        Files::WriteAtomically(_filePath, m_crypter.encrypt(line) + "\n");
    if (isWritten) std::filesystem::rename(Beside(_fileSignaturePath), _fileSignaturePath, error);
    if (!isWritten || error) logger.Critical("[Analytics] Error writing to file " + Quoted(_filePath));
}

// --- the values ---

void DictionaryFile::PutData(const std::string& key, std::string value, bool writeNow) {
    _dataDict.Remove(key);
    _dataDict.Set(key, std::move(value));
    if (writeNow) Write();
}

void DictionaryFile::Remove(const std::string& key) {
    _dataDict.Remove(key);
    Write();
}

void DictionaryFile::SetFloat(const std::string& key, float value, bool writeNow) {
    char text[32];
    PutData(key, {text, std::to_chars(text, text + sizeof text, value).ptr}, writeNow);
}

std::string DictionaryFile::GetString(const std::string& key, const std::string& fallback) const {
    const std::string* text = _dataDict.Find(key);
    return text ? *text : fallback;
}
std::int32_t DictionaryFile::GetInt(const std::string& key, std::int32_t fallback) const {
    const std::string* text = _dataDict.Find(key);
    return text ? Parse<std::int32_t>(*text) : fallback;
}
std::int64_t DictionaryFile::GetLong(const std::string& key, std::int64_t fallback) const {
    const std::string* text = _dataDict.Find(key);
    return text ? Parse<std::int64_t>(*text) : fallback;
}
float DictionaryFile::GetFloat(const std::string& key, float fallback) const {
    const std::string* text = _dataDict.Find(key);
    return text ? Parse<float>(*text) : fallback;
}
bool DictionaryFile::GetBool(const std::string& key, bool fallback) const {
    const std::string* text = _dataDict.Find(key);
    if (!text) return fallback;
    if (*text != "True" && *text != "False")
        throw std::invalid_argument(Quoted(*text) + " is no truth value");
    return *text == "True";
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
