#include "engine/storage/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

constexpr int WithGzipHeader = 15 + 16;  // the largest window, and the header that makes it gzip

Bytef* Bytes(std::string_view text) { return reinterpret_cast<Bytef*>(const_cast<char*>(text.data())); }

}  // namespace

std::string Gzip(std::string_view bytes, int level) {
    z_stream stream{};
    if (deflateInit2(&stream, level, Z_DEFLATED, WithGzipHeader, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("gzip can't start");
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = Bytes(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = Bytes(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("gzip failed");
    return packed;
}

std::optional<std::string> Gunzip(std::string_view bytes, std::size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, WithGzipHeader) != Z_OK) return {};
    stream.next_in = Bytes(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string plain(std::min(limit, std::max<std::size_t>(bytes.size() * 4, 1024)), '\0');
    int result = Z_OK;
    while (result == Z_OK) {
        if (stream.total_out == plain.size()) {
            if (plain.size() >= limit) break;
            plain.resize(std::min(limit, plain.size() * 2));
        }
        stream.next_out = Bytes(plain) + stream.total_out;
        stream.avail_out = static_cast<uInt>(plain.size() - stream.total_out);
        result = inflate(&stream, Z_NO_FLUSH);
    }
    plain.resize(stream.total_out);
    inflateEnd(&stream);
    return result == Z_STREAM_END ? std::optional(plain) : std::nullopt;
}

}  // namespace engine
