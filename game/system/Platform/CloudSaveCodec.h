#pragma once

#include <string>
#include <string_view>

namespace kickvane {

// The form in which the store keeps a file: gzip at the quickest level, then Base64.
class CloudSaveCodec {
public:
    static std::string EncodeGzipBase64(std::string_view bytes);
    // Raises an error for anything damaged; an empty text is an empty file.
    static std::string DecodeGzipBase64ToBytes(std::string_view text);
};

}  // namespace kickvane
