#include <stdexcept>

#include "benchmarks/Limits.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"

static void ReadLargestShopTable(benchmark::State& state) {
    const std::string text = engine::Content::Read("Assets/ArtRes/GameRes/data/Data_Shop_Boots").value_or("");
    for (auto _ : state)
        if (engine::Json::ParseOrThrow(text).Count() < 100) throw std::runtime_error("the table is not whole");
}
TIME_LIMIT(ReadLargestShopTable, 1.5);
