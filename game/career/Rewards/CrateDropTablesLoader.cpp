#include "game/career/Rewards/CrateDropTablesLoader.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/storage/Content.h"
#include "engine/tasks/Waits.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

namespace {

constexpr const char* BuiltIn = "Resources/CrateRewards/CrateDropTables";
constexpr const char* Packaged = "Assets/ArtRes/GameRes/data/CrateRewards/CrateDropTables";

std::optional<engine::Json> s_tables;

}  // namespace

bool CrateDropTablesLoader::IsLoaded() { return s_tables.has_value(); }
const engine::Json* CrateDropTablesLoader::TablesRoot() { return s_tables ? &*s_tables : nullptr; }

bool CrateDropTablesLoader::TryLoadFromResources() {
    ParseAndCache(engine::Content::Has(BuiltIn) ? LoadTableText(BuiltIn).value_or("") : "");
    return IsLoaded();
}

engine::Task<> CrateDropTablesLoader::LoadAsync() {
    if (IsLoaded() || TryLoadFromResources()) co_return;
    co_await engine::NextFrame();
    EnsureLoadedSync();
}

void CrateDropTablesLoader::PreloadAsync() { engine::Forget(LoadAsync(), "the crates' tables"); }

bool CrateDropTablesLoader::EnsureLoadedSync() {
    if (!IsLoaded() && !TryLoadFromResources()) ParseAndCache(LoadTableText(Packaged).value_or(""));
    return IsLoaded();
}

void CrateDropTablesLoader::ParseAndCache(const std::string& text) {
    if (text.empty()) return;
    std::string error;
    auto tables = engine::Json::Parse(text, &error);
    if (!tables || !tables->Has("Tables")) {
        engine::LogError("[CrateDropTables] JSON 缺少 Tables 根节点。{}", error);
        return;
    }
    s_tables = std::move(tables);
    Crate::ClearAllCrateDisplayContent();
}

std::string CrateDropTablesLoader::GetTableId(Crate::Type type) {
    return type == Crate::Type::ONLINE ? std::string() : Crate::IdOf(type);
}

void CrateDropTablesLoader::FillCrateContent(const Crate& crate, bool force) {
    const std::string id = crate.GetIdItemCrate();
    if (!force && !crate.CrateContent().IsEmpty()) return;
    if (!EnsureLoadedSync()) {
        engine::LogError("[CrateDropTables] 掉落表未加载，无法填充宝箱展示: {}", id);
        return;
    }
    crate.CrateContent().Clear();
    const engine::Json& nodes = (*s_tables)["Tables"][id]["Nodes"];
    if (!nodes.IsNone() && !nodes.IsList()) {
        engine::LogError("[CrateDropTables] 表中无 Nodes: {}", id);
        return;
    }
    Crate shown = crate;
    for (const engine::Json& node : nodes.Items()) shown.AddItemToCrate(node["ResultItem"].Text());
}

}  // namespace kickvane
