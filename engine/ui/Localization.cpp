#include "engine/ui/Localization.h"

#include <unicode/coll.h>

#include <algorithm>
#include <memory>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

struct Hash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

struct Table {
    bool isRead = false;
    std::vector<std::string> languages;
    std::unordered_map<std::string, std::vector<std::string>, Hash, std::equal_to<>> texts;
    std::size_t language = 0;
    std::unique_ptr<icu::Collator> collator;
};

Table& All() {
    static Table table;
    return table;
}

constexpr std::size_t MostCells = 200'000;  // ten times what there is
constexpr std::size_t LongestCell = 1000;   // five times what there is: texts are put into each other, again and again

// The cells of a table with commas. A cell may stand in quotes and then hold commas, line ends and doubled quotes. What
// a row has beyond the first row's cells is left out. None when the table or a cell is too large.
std::vector<std::vector<std::string>> ReadCells(std::string_view text) {
    std::vector<std::vector<std::string>> rows(1);
    std::string cell;
    bool quoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (cell.size() > LongestCell) return {};
        if (quoted) {
            if (c != '"')
                cell += c;
            else if (i + 1 < text.size() && text[i + 1] == '"')
                cell += text[++i];
            else
                quoted = false;
        } else if (c == '"') {
            quoted = true;
        } else if (c == ',' || c == '\n') {
            if (rows.size() == 1 || rows.back().size() < rows[0].size()) rows.back().push_back(std::move(cell));
            cell.clear();
            if (c == '\n') rows.emplace_back();
            if (rows.size() * rows[0].size() > MostCells) return {};
        } else if (c != '\r') {
            cell += c;
        }
    }
    if (!cell.empty()) rows.back().push_back(cell);
    return rows;
}

Table& Read() {
    if (!All().isRead) Localization::Load();
    return All();
}

const bool s_added = [] {
    FieldList::SetChecker(NameKind::TextKey, &Localization::Has);
    return Runtime::AddResetWork([] {
        All().language = 0;
        All().collator = nullptr;
    });
}();

// What the names in the table's first line are to the system, and to the rules of sorting.
constexpr std::pair<std::string_view, const char*> Locales[] = {
    {"English", "en"},    {"Spanish", "es"}, {"German", "de"},  {"French", "fr"},
    {"Portuguese", "pt"}, {"Italian", "it"}, {"Turkish", "tr"}, {"Chinese", "zh"}};

const char* LocaleOf(std::string_view language) {
    for (const auto& [name, locale] : Locales)
        if (name == language) return locale;
    LogError("{} is a language without a locale", language);
    return "en";
}

}  // namespace

void Localization::Load(std::string_view address) {
    All().isRead = true;
    if (!LoadCSV(Content::Read(address, {".txt"}).value_or("")))
        LogError("There is no table of texts at \"{}\"", address);
}

bool Localization::LoadCSV(std::string_view text) {
    std::vector<std::vector<std::string>> rows = ReadCells(text);
    if (rows.empty() || rows[0].size() < 2) return false;
    Table& table = All();
    table.isRead = true;
    table.texts.clear();
    table.languages.assign(rows[0].begin() + 1, rows[0].end());
    for (std::size_t i = 1; i < rows.size(); ++i) {
        if (rows[i].size() < 2) continue;
        std::string key = std::move(rows[i][0]);
        rows[i].erase(rows[i].begin());
        rows[i].resize(table.languages.size());
        table.texts[std::move(key)] = std::move(rows[i]);
    }
    table.language = std::min(table.language, table.languages.size() - 1);
    table.collator = nullptr;
    return true;
}

bool Localization::Has(std::string_view key) { return Read().texts.contains(key); }

const std::string& Localization::Get(std::string_view key) {
    const Table& table = Read();
    if (const auto found = table.texts.find(key); found != table.texts.end()) {
        const std::string& text = found->second[table.language];
        return text.empty() ? found->second[0] : text;
    }
    LogError("There is no text with the key \"{}\"", key);
    static std::string missing;
    missing = key;
    return missing;
}

const std::vector<std::string>& Localization::Languages() { return Read().languages; }

const std::string& Localization::Language() {
    static const std::string none;
    const Table& table = Read();
    return table.languages.empty() ? none : table.languages[table.language];
}

std::string Localization::LanguageOf(std::string_view locale) {
    for (const auto& [name, start] : Locales)
        if (locale.starts_with(start)) return std::string(name);
    return "English";
}

void Localization::SetLanguage(std::string_view name) {
    Table& table = Read();
    const auto found = std::ranges::find(table.languages, name);
    if (found == table.languages.end()) return;
    const auto language = static_cast<std::size_t>(found - table.languages.begin());
    if (language == table.language) return;
    table.language = language;
    table.collator = nullptr;
    Label::TranslateAll();
}

std::string Localization::InCapitals(std::string_view text) {
    std::string capitals;
    icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<int32_t>(text.size())))
        .toUpper(icu::Locale(LocaleOf(Language())))
        .toUTF8String(capitals);
    return capitals;
}

int Localization::Compare(std::string_view a, std::string_view b) {
    Table& table = Read();
    UErrorCode status = U_ZERO_ERROR;
    if (!table.collator) table.collator.reset(icu::Collator::createInstance(icu::Locale(LocaleOf(Language())), status));
    if (U_FAILURE(status) || !table.collator) return a.compare(b);
    return table.collator->compareUTF8(icu::StringPiece(a.data(), static_cast<int32_t>(a.size())),
                                       icu::StringPiece(b.data(), static_cast<int32_t>(b.size())), status);
}

std::string Localized(std::string_view key, std::string_view value) {
    return ReplaceAll(Localized(key), "$value", value);
}

}  // namespace engine
