#pragma once

#include <fstream>
#include <optional>
#include <string>

#include "framework/storage/Crypter.h"

/// Text files read and written line by line, plain or with every line enciphered. What can't be opened or
/// written throws std::runtime_error.
namespace Quorlan::Framework {

class LocalFileReader {
  public:
    /// Creates an empty file where there is none.
    explicit LocalFileReader(const std::string& i_fileName);
    virtual ~LocalFileReader() = default;

    /// Nothing at the end of the file.
    virtual std::optional<std::string> ReadLine();
    void Close() { m_reader.close(); }

  private:
    std::ifstream m_reader;
};

class LocalFileWriter {
  public:
    /// Empties a file that is there.
    explicit LocalFileWriter(const std::string& i_fileName);
    virtual ~LocalFileWriter() = default;

    /// The line is in the file when the call returns.
    virtual void WriteLine(const std::string& i_line);
    void Close() { m_writer.close(); }

  private:
    std::string m_fileName;
    std::ofstream m_writer;
};

class EncryptedLocalReader : public LocalFileReader {
  public:
    EncryptedLocalReader(const std::string& i_fileName, std::string_view i_key, std::string i_iv)
        : LocalFileReader(i_fileName), m_crypter(i_key, std::move(i_iv)) {}

    std::optional<std::string> ReadLine() override;

  private:
    Crypter m_crypter;
};

class EncryptedLocalWriter : public LocalFileWriter {
  public:
    EncryptedLocalWriter(const std::string& i_fileName, std::string_view i_key, std::string i_iv)
        : LocalFileWriter(i_fileName), m_crypter(i_key, std::move(i_iv)) {}

    void WriteLine(const std::string& i_line) override;

  private:
    Crypter m_crypter;
};

}  // namespace Quorlan::Framework
