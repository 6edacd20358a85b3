#include "services/LocalServices.h"

#include <gtest/gtest.h>

#include "engine/net/Http.h"
#include "engine/storage/Json.h"
#include "tests/support/Await.h"
#include "tests/support/TestFolder.h"

using engine::Json;
using services::LocalServices;

namespace {

constexpr std::size_t Largest = 64 << 10;

class LocalServicesTest : public testing::Test {
protected:
    LocalServicesTest() { Restart(); }
    Json Post(const std::string& path, const Json& body, const std::string& token = "") {
        const auto reply =
            Await(engine::HttpPostJson(engine::InsideAddress + path, body.WriteTyped(), Largest, {{"token", token}}));
        EXPECT_EQ(reply.error, "");
        return Json::ParseOrThrow(reply.body);
    }
    std::string LogIn(const std::string& device, const std::string& token = "") {
        return Post("/account/v1/guest/login", Json().Set("deviceCode", device), token)["data"]["userToken"].Text();
    }
    void Restart() {
        m_services.reset();
        m_services.emplace(LocalServices::Options{m_folder / "services", m_folder / "packages"});
    }
    static Json Store(const std::string& key, const std::string& value, int version) {
        return Json().Set(
            "stores",
            Json::List().Add(
                Json().Set("storeKey", key).Set("storeValue", value).Set("version", std::to_string(version))));
    }

    TestFolder m_folder;
    std::optional<LocalServices> m_services;
};

}  // namespace

TEST_F(LocalServicesTest, ValuesBelongToTheAccountOfTheToken) {
    const std::string mine = LogIn("phone-1"), other = LogIn("phone-2");
    EXPECT_EQ(LogIn("phone-1", mine), mine);
    EXPECT_EQ(Post("/game/store/update", Store("PlayerStats", "v3", 3), mine)["code"].Int(), 0);
    EXPECT_NE(Post("/game/store/update", Store("PlayerStats", "old", 3), mine)["code"].Int(), 0);
    Restart();
    const std::string again = LogIn("phone-1");  // a new install on the same device
    EXPECT_EQ(Post("/game/store/value", Json().Set("storeKey", "PlayerStats"), again)["data"].Text(), "v3");
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), again)["data"][0]["version"].Int(), 3);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), other)["data"].Count(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), "guess")["code"].Int(), 401);

    EXPECT_EQ(LogIn("new code", mine), mine);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("phone-1"))["data"].Count(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("new code"))["data"].Count(), 1);

    EXPECT_EQ(Post("/account/v1/logoff", Json::Object(), mine)["code"].Int(), 0);
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), again)["code"].Int(), 401);
    const std::string next = LogIn("new code");
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), next)["data"].Count(), 0);

    EXPECT_EQ(Post("/game/store/update", Store("PlayerStats", "v1", 1), next)["code"].Int(), 0);
    engine::Files::Remove(m_folder / "services/accounts.json");  // a lost list of accounts costs no copy
    Restart();
    EXPECT_EQ(Post("/game/store/key_list", Json::Object(), LogIn("new code"))["data"].Count(), 1);
}
