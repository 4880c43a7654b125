#include "framework/storage/LocalFiles.h"

#include <stdexcept>

namespace Quorlan::Framework {

LocalFileReader::LocalFileReader(const std::string& i_fileName) {
    std::ofstream(i_fileName, std::ios::app);
    m_reader.open(i_fileName, std::ios::binary);
    if (!m_reader) throw std::runtime_error("cannot read \"" + i_fileName + "\"");
}

std::optional<std::string> LocalFileReader::ReadLine() {
    std::string line;
    if (!std::getline(m_reader, line)) return std::nullopt;
    if (line.ends_with('\r')) line.pop_back();
    return line;
}

LocalFileWriter::LocalFileWriter(const std::string& i_fileName)
    : m_fileName(i_fileName), m_writer(i_fileName, std::ios::binary | std::ios::trunc) {
    if (!m_writer) throw std::runtime_error("cannot write \"" + i_fileName + "\"");
}

void LocalFileWriter::WriteLine(const std::string& i_line) {
    m_writer << i_line << '\n' << std::flush;
    if (!m_writer) throw std::runtime_error("cannot write \"" + m_fileName + "\"");
}

std::optional<std::string> EncryptedLocalReader::ReadLine() {
    const std::optional<std::string> line = LocalFileReader::ReadLine();
    return line ? std::optional(m_crypter.decrypt(*line)) : std::nullopt;
}

void EncryptedLocalWriter::WriteLine(const std::string& i_line) {
    LocalFileWriter::WriteLine(m_crypter.encrypt(i_line));
}

}  // namespace Quorlan::Framework
