#include "engine/graphics/Recent.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Runtime.h"

namespace engine {
namespace {

// A little more than a matchday leaves unused at any time.
constexpr std::size_t MostUnusedBytes = std::size_t(96) << 20;

struct Kept {
    std::shared_ptr<const void> thing;
    std::size_t bytes;
};

// What was in use last comes first.
std::vector<Kept>& AllKept() {
    static std::vector<Kept> kept;
    return kept;
}

const bool g_forgets = Runtime::AddResetWork([] { AllKept().clear(); });

}  // namespace

void Recent::Keep(std::shared_ptr<const void> thing, std::size_t bytes) {
    std::vector<Kept>& all = AllKept();
    auto unused =
        std::ranges::stable_partition(all, [](const Kept& kept) { return kept.thing.use_count() > 1; }).begin();
    for (std::size_t sum = 0; unused != all.end() && (sum += unused->bytes) <= MostUnusedBytes;) ++unused;
    all.erase(unused, all.end());
    all.insert(all.begin(), {std::move(thing), bytes});
}

}  // namespace engine
