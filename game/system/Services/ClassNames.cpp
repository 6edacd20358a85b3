#include "game/system/Services/ClassNames.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <mutex>
#include <typeindex>
#include <unordered_map>

namespace kickvane {
namespace {

struct Names {
    std::string full, simple;
};

Names MakeNames(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    Names names;
    names.full = status == 0 ? readable.get() : type.name();
    const std::string plain = names.full.substr(0, names.full.find('<'));
    const std::size_t colon = plain.rfind(':');
    names.simple = colon == std::string::npos ? plain : plain.substr(colon + 1);
    return names;
}

const Names& NamesOf(const std::type_info& type) {
    static std::mutex mutex;
    static std::unordered_map<std::type_index, Names> known;
    const std::lock_guard lock(mutex);
    const auto [place, added] = known.try_emplace(type);
    if (added) place->second = MakeNames(type);
    return place->second;
}

}  // namespace

const std::string& FullClassName(const std::type_info& type) { return NamesOf(type).full; }
const std::string& ShortClassName(const std::type_info& type) { return NamesOf(type).simple; }

}  // namespace kickvane
