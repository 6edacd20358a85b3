#include "services/Accounts.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"

namespace services {

using engine::Json;

Accounts::Accounts(std::string file) : m_file(std::move(file)) {
    const Json stored = Json::Parse(engine::Files::Read(m_file).value_or("")).value_or(Json());
    const Json& accounts = stored["accounts"];
    if (accounts.IsObject() &&
        std::ranges::all_of(accounts.Items(), [](const Json& one) { return one["tokens"].IsList(); }))
        m_accounts = accounts;
}

Accounts::Login Accounts::LogIn(const std::string& deviceCode, const std::string& token) {
    const std::string device = engine::Sha256Hex(deviceCode);
    if (const long long account = FindByToken(token)) {
        Json known = m_accounts[std::to_string(account)];
        if (known["device"].Text() != device) {  // it has a new code, and the old one is to open nothing
            m_accounts.Set(std::to_string(account), known.Set("device", device));
            Save();
        }
        return {account, token};
    }
    std::string id;
    for (int i = 0; i < m_accounts.Count(); ++i)
        if (m_accounts[i]["device"].Text() == device) id = m_accounts.Names()[static_cast<std::size_t>(i)];
    for (std::string digits = device; id.empty(); digits = engine::Sha256Hex(digits)) {
        id = std::to_string(std::stoll(digits.substr(0, 10), nullptr, 16));
        if (m_accounts.Has(id)) id.clear();  // its device has another code by now
    }

    std::string fresh;
    for (const char byte : engine::RandomBytes(16)) fresh += engine::format("{:02x}", static_cast<unsigned char>(byte));
    Json tokens = m_accounts[id]["tokens"];
    tokens.Add(engine::Sha256Hex(fresh));
    m_accounts.Set(id, Json().Set("device", device).Set("tokens", tokens));
    Save();
    return {engine::ToLong(id), fresh};
}

long long Accounts::FindByToken(const std::string& token) const {
    if (token.empty()) return 0;
    const std::string digest = engine::Sha256Hex(token);
    for (int i = 0; i < m_accounts.Count(); ++i)
        for (const Json& known : m_accounts[i]["tokens"].Items())
            if (known.Text() == digest) return engine::ToLong(m_accounts.Names()[static_cast<std::size_t>(i)]);
    return 0;
}

void Accounts::Delete(long long account) {
    m_accounts.Remove(std::to_string(account));
    Save();
}

void Accounts::Save() const { engine::Files::WriteAtomic(m_file, Json().Set("accounts", m_accounts).WriteTyped()); }

}  // namespace services
