/*
 * Writes mono sound as 16-bit WAVE and stereo sound as Ogg Vorbis. Both writers get their stream
 * from Create, which makes it throw on failure, so they don't check single writes. VorbisStream
 * puts out its headers when it is built, then takes the sound in chunks, and needs a last Write
 * with a count of 0 to finish the file.
 */
#include "SoundFile.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>

namespace {

std::ofstream Create(const std::filesystem::path& file) {
    std::ofstream stream(file, std::ios::binary);
    // Throws at once if the file couldn't be opened, because the stream's failed state is already
    // set.
    stream.exceptions(std::ios::failbit | std::ios::badbit);
    return stream;
}

void WriteNumber(std::ostream& stream, std::uint32_t number, int bytes) {
    // Lowest byte first, as WAVE demands: 44100 in four bytes is 44 AC 00 00 in hexadecimal.
    for (int i = 0; i < bytes; ++i) stream.put(static_cast<char>(number >> (8 * i)));
}

void WritePage(std::ostream& stream, const ogg_page& page) {
    stream.write(reinterpret_cast<const char*>(page.header), page.header_len);
    stream.write(reinterpret_cast<const char*>(page.body), page.body_len);
}

// The encoder keeps its state in four C structs that must go in the reverse order.
class VorbisStream {
  public:
    explicit VorbisStream(std::ostream& out) : m_out(out) {
        vorbis_info_init(&m_info);
        if (vorbis_encode_init_vbr(&m_info, 2, k_sampleRate, 0.3f) != 0)
            throw std::runtime_error("no Vorbis encoder");
        vorbis_analysis_init(&m_state, &m_info);
        vorbis_block_init(&m_state, &m_block);
        // The number tells apart the streams within one Ogg file; with a single stream a fixed one
        // will do.
        ogg_stream_init(&m_stream, 1);
        WriteHeaders();
    }
    ~VorbisStream() {
        ogg_stream_clear(&m_stream);
        vorbis_block_clear(&m_block);
        vorbis_dsp_clear(&m_state);
        vorbis_info_clear(&m_info);
    }
    VorbisStream(const VorbisStream&) = delete;
    VorbisStream& operator=(const VorbisStream&) = delete;

    // A count of 0 ends the stream.
    void Write(const float* left, const float* right, std::size_t count) {
        // The encoder lends one buffer per channel and learns from vorbis_analysis_wrote how much
        // of it was filled. With a count of 0 nothing is copied, so the pointers may be null.
        float** buffer = vorbis_analysis_buffer(&m_state, static_cast<int>(std::max<std::size_t>(count, 1)));
        std::copy_n(left, count, buffer[0]);
        std::copy_n(right, count, buffer[1]);
        vorbis_analysis_wrote(&m_state, static_cast<int>(count));
        // The encoder collects samples until a block is full, so one call may yield no packet or
        // several. Pages wait in the same way until the end mark of the last packet brings out the
        // rest.
        while (vorbis_analysis_blockout(&m_state, &m_block) == 1) {
            vorbis_analysis(&m_block, nullptr);
            vorbis_bitrate_addblock(&m_block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&m_state, &packet) == 1) {
                ogg_stream_packetin(&m_stream, &packet);
                ogg_page page;
                while (ogg_stream_pageout(&m_stream, &page) != 0) WritePage(m_out, page);
            }
        }
    }

  private:
    void WriteHeaders() {
        vorbis_comment comment;
        vorbis_comment_init(&comment);
        std::array<ogg_packet, 3> packets;
        vorbis_analysis_headerout(&m_state, &comment, &packets[0], &packets[1], &packets[2]);
        // The three headers must come first, and flushing them makes the sound begin on a page of
        // its own.
        for (ogg_packet& packet : packets) ogg_stream_packetin(&m_stream, &packet);
        ogg_page page;
        while (ogg_stream_flush(&m_stream, &page) != 0) WritePage(m_out, page);
        vorbis_comment_clear(&comment);
    }

    // Only borrowed: the stream must outlive this object.
    std::ostream& m_out;
    vorbis_info m_info;
    vorbis_dsp_state m_state;
    vorbis_block m_block;
    ogg_stream_state m_stream;
};

}  // namespace

void WriteWave(const std::filesystem::path& file, const Samples& sound) {
    std::ofstream stream = Create(file);
    const auto bytes = static_cast<std::uint32_t>(sound.size() * 2);
    stream << "RIFF";
    // The size counts what follows this field: 36 bytes of header and then the samples.
    WriteNumber(stream, 36 + bytes, 4);
    stream << "WAVEfmt ";
    WriteNumber(stream, 16, 4);
    WriteNumber(stream, 1, 2);  // plain samples
    WriteNumber(stream, 1, 2);  // one channel
    WriteNumber(stream, k_sampleRate, 4);
    // Bytes per second, then bytes per sample, then bits per sample.
    WriteNumber(stream, k_sampleRate * 2, 4);
    WriteNumber(stream, 2, 2);
    WriteNumber(stream, 16, 2);
    stream << "data";
    WriteNumber(stream, bytes, 4);
    for (const float sample : sound) {
        // Clamping keeps the number within 16 bits. A negative one wraps around, and its two low
        // bytes are what the format expects: -32767 becomes 01 80.
        WriteNumber(stream, static_cast<std::uint32_t>(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)),
                    2);
    }
}

// The right side must be at least as long as the left, which alone sets the length.
void WriteVorbis(const std::filesystem::path& file, const StereoSound& sound) {
    std::ofstream stream = Create(file);
    VorbisStream vorbis(stream);
    constexpr std::size_t k_chunk = 4096;
    for (std::size_t start = 0; start < sound.left.size(); start += k_chunk) {
        vorbis.Write(&sound.left[start], &sound.right[start], std::min(k_chunk, sound.left.size() - start));
    }
    vorbis.Write(nullptr, nullptr, 0);
}
