#include "game/system/Platform/CloudSaveCodec.h"

#include <stdexcept>

#include "engine/storage/Cipher.h"
#include "engine/storage/Gzip.h"

namespace kickvane {
namespace {

constexpr std::size_t LargestFile = 1 << 20;

}  // namespace

std::string CloudSaveCodec::EncodeGzipBase64(std::string_view bytes) {
    return engine::Base64Encode(engine::Gzip(bytes, 1));
}

std::string CloudSaveCodec::DecodeGzipBase64ToBytes(std::string_view text) {
    if (text.empty()) return {};
    const std::optional<std::string> packed = engine::Base64Decode(text);
    if (!packed) throw std::runtime_error("no Base64");
    std::optional<std::string> bytes = engine::Gunzip(*packed, LargestFile);
    if (!bytes) throw std::runtime_error("no complete gzip data, or more than a career's file can be");
    return std::move(*bytes);
}

}  // namespace kickvane
