#pragma once

#include <string>

#include "engine/storage/Json.h"

namespace services {

// Accounts by device code. That or a token opens one, so only their digests are stored. An account's number follows
// from the code: nobody who doesn't know it can prepare what a new account finds in the store.
class Accounts {
public:
    explicit Accounts(std::string file);

    struct Login {
        long long account;
        std::string token;
    };
    // A token that is still valid is kept.
    Login LogIn(const std::string& deviceCode, const std::string& token);
    long long FindByToken(const std::string& token) const;  // 0 for none
    void Delete(long long account);

private:
    void Save() const;

    std::string m_file;
    engine::Json m_accounts = engine::Json::Object();  // "id" -> {"device": ..., "tokens": [digests]}
};

}  // namespace services
