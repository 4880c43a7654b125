#pragma once

#include <cstdint>
#include <string>

#include "framework/logging/QLLogger.h"
#include "framework/storage/Crypter.h"
#include "framework/storage/OrderedTable.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

struct MD5Tool {
    /// 32 upper-case hexadecimal digits. Letters beyond ASCII count as "?".
    static std::string CalculateMD5Hash(const std::string& text);
};

/// Texts by key in an enciphered file, which a signature beside it protects from strangers' hands: where the
/// two don't match, everything is forgotten. Main thread only.
class DictionaryFile {
  public:
    /// Both files lie in the data folder. The signature's takes its name from the data's when it has none,
    /// and so does the salt. Key and vector as for a Crypter.
    DictionaryFile(const std::string& fileName, const std::string& signatureFileName, std::string salt,
                   std::string_view key, std::string vector);

    bool HasKey(const std::string& key) const { return _dataDict.Find(key) != nullptr; }
    void Remove(const std::string& key);
    void Write() const;

    /// With `writeNow` the file holds the value when the call returns.
    void PutData(const std::string& key, std::string value, bool writeNow);
    void SetString(const std::string& key, std::string value, bool writeNow) {
        PutData(key, std::move(value), writeNow);
    }
    void SetInt(const std::string& key, std::int32_t value, bool writeNow) {
        PutData(key, std::to_string(value), writeNow);
    }
    void SetLong(const std::string& key, std::int64_t value, bool writeNow) {
        PutData(key, std::to_string(value), writeNow);
    }
    void SetFloat(const std::string& key, float value, bool writeNow);
    void SetBool(const std::string& key, bool value, bool writeNow) {
        PutData(key, value ? "True" : "False", writeNow);
    }

    /// The numbers throw std::invalid_argument for a stored text that is none.
    std::string GetString(const std::string& key, const std::string& fallback) const;
    std::int32_t GetInt(const std::string& key, std::int32_t fallback) const;
    std::int64_t GetLong(const std::string& key, std::int64_t fallback) const;
    float GetFloat(const std::string& key, float fallback) const;
    bool GetBool(const std::string& key, bool fallback) const;

  private:
    using Data = OrderedTable<std::string, std::string>;

    void Load();
    /// Reads the data, and says whether its signature is sound.
    bool TryRead();
    bool HasSignature(const std::string& path, const std::string& signature) const;
    std::string SignatureOf(const std::string& lines) const;

    std::string _filePath;
    std::string _fileSignaturePath;
    std::string _fileSalt;
    Crypter m_crypter;
    Data _dataDict;
    LogWriter logger;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
