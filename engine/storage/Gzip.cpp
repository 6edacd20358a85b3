#include "engine/storage/Gzip.h"

#include <libdeflate.h>
#include <zlib.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace engine {
namespace {

constexpr int WithGzipHeader = 15 + 16;  // the largest window, and the header that makes it gzip

Bytef* Bytes(std::string_view text) { return reinterpret_cast<Bytef*>(const_cast<char*>(text.data())); }

}  // namespace

std::string Gzip(std::string_view bytes, int level) {
    const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
        libdeflate_alloc_compressor(level), libdeflate_free_compressor);
    if (!compressor) throw std::runtime_error("gzip can't start");
    std::string packed;
    packed.resize_and_overwrite(  // most of this room is never touched
        libdeflate_gzip_compress_bound(compressor.get(), bytes.size()), [&](char* room, std::size_t size) {
            return libdeflate_gzip_compress(compressor.get(), bytes.data(), bytes.size(), room, size);
        });
    packed.shrink_to_fit();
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
    return result == Z_STREAM_END ? std::optional(std::move(plain)) : std::nullopt;
}

}  // namespace engine
