#include "game/career/Saving/CloudCopyRecord.h"

#include <algorithm>
#include <map>

#include "engine/storage/Cipher.h"
#include "engine/storage/Json.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "game/career/Saving/CloudSaveService.h"

namespace kickvane {

static constexpr std::size_t DigestSize = 64;
static constexpr int Leap = 1'000'000;  // it would take two months of saving without a pause
static constexpr const char *LocalVersionPrefsKeyPrefix = "CloudSaveVersion_", *Records = "CloudSaveRecords";

struct CloudCopyRecord::Store {
    static inline std::map<std::string, Facts> all;

    static void Save() {
        engine::Json records = engine::Json::Object();
        for (const auto& [key, one] : all)
            records.Set(key, engine::Json()
                                 .Set("version", one.version)
                                 .Set("since", static_cast<int>(one.since))
                                 .Set("stored", one.stored)
                                 .Set("own", one.own)
                                 .Set("beforeLeaps", one.beforeLeaps));
        const std::string json = records.WriteTyped();
        engine::Settings::SetText(Records, engine::Secrets::SealOf(Records, json) + json);
    }
};

CloudCopyRecord::CloudCopyRecord(std::string_view fileId)
    : m_key(CloudSaveService::BuildFileKey(fileId)), m_facts(Store::all[m_key]) {}

void CloudCopyRecord::Take(int version, Since since) const { Take(version, since, m_facts.stored); }

void CloudCopyRecord::Take(int version, const std::string& content) const {
    Take(version, Since::Nothing, engine::Sha256Hex(content));
}

void CloudCopyRecord::Take(int version, Since since, std::string stored) const {
    if (version - m_facts.version > Leap)
        m_facts.beforeLeaps = engine::format("{} {}\n{}", m_facts.version, m_facts.stored, m_facts.beforeLeaps);
    m_facts.version = version;
    m_facts.since = since;
    m_facts.stored = std::move(stored);
    engine::Settings::SetInt(LocalVersionPrefsKeyPrefix + m_key, version);  // which earlier versions ask for
    Store::Save();
}

void CloudCopyRecord::Correct(int versionInStore) const {
    while (m_facts.version - versionInStore > Leap) {
        const std::string before = m_facts.beforeLeaps.substr(0, m_facts.beforeLeaps.find('\n'));
        m_facts.beforeLeaps.erase(0, before.size() + 1);
        const std::size_t blank = before.find(' ');
        Take(engine::ToInt(before.substr(0, blank)), m_facts.since, before.substr(blank + 1));
    }
}

bool CloudCopyRecord::Holds(const std::string& content) const { return m_facts.stored == engine::Sha256Hex(content); }

bool CloudCopyRecord::IsOwn(const std::string& content) const {
    return m_facts.own.contains(engine::Sha256Hex(content));
}

void CloudCopyRecord::Sign(const std::string& content, Last last) const {
    constexpr std::size_t Most = 30 * DigestSize;
    if (IsOwn(content)) return;
    if (last == Last::Goes) m_facts.own.erase(0, DigestSize);
    m_facts.own = (engine::Sha256Hex(content) + m_facts.own).substr(0, Most);
    Store::Save();
}

void CloudCopyRecord::ForgetAll() { Store::all.clear(); }

void CloudCopyRecord::LoadAll() {
    ForgetAll();
    const std::string text = engine::Settings::GetText(Records);
    const std::string json = text.substr(std::min(text.size(), DigestSize));
    if (text != engine::Secrets::SealOf(Records, json) + json) return;
    const engine::Json records = engine::Json::ParseOrThrow(json);
    for (const std::string& key : records.Names()) {
        const engine::Json& one = records[key];
        Store::all[key] = {one["version"].Int(), static_cast<Since>(one["since"].Int()), one["stored"].Text(),
                           one["own"].Text(), one["beforeLeaps"].Text()};
    }
}

}  // namespace kickvane
