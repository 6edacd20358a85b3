#include "game/pages/Platform/DialogRealNamePanel.h"

#include "engine/core/Clock.h"
#include "engine/net/Http.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Json.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/system/Device/Device.h"
#include "game/system/Platform/StringSwitch.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Services/Services.h"

namespace kickvane {
namespace {

using Result = DialogRealNamePanel::Result;

ENGINE_COMPONENT(DialogRealNamePanel);

using engine::Settings;
constexpr double RequestSeconds = 3, AttemptSeconds = 7;
constexpr std::size_t LargestAnswer = 64 << 10;

// A digest that nobody can turn back without this device's own secret.
std::string Digest(const std::string& text) {
    std::string secret = engine::Secrets::Get("RealNameSecret");
    if (secret.empty()) engine::Secrets::Set("RealNameSecret", secret = engine::Md5Hex(engine::RandomBytes(32)));
    return engine::Sha256Hex(secret + text);
}

// A name and a number under two keys, as digests.
struct RememberedPair {
    const char* nameKey;
    const char* numberKey;
    bool IsEmpty() const { return Settings::GetText(nameKey).empty(); }
    bool Is(const std::string& name, const std::string& number) const {
        return !IsEmpty() && Settings::GetText(nameKey) == Digest(name) &&
               Settings::GetText(numberKey) == Digest(number);
    }
    void Set(const std::string& name, const std::string& number) const {
        Settings::SetText(nameKey, Digest(name));
        Settings::SetText(numberKey, Digest(number));
    }
    void Forget() const {
        Settings::SetText(nameKey, "");
        Settings::SetText(numberKey, "");
    }
};
constexpr RememberedPair Refused{"REAL_NAME_STATUS", "REAL_NAME_CARD_ID"};
constexpr RememberedPair FirstTry{"wbn_first_check_by_country_name", "wbn_first_check_by_country_id"};
constexpr RememberedPair SecondTry{"wbn_second_check_by_country_name", "wbn_second_check_by_country_id"};

// A refusal holds for the hour: a service that is out of order for a while may refuse everybody.
std::string ThisHour() { return engine::Clock::Now().Text().substr(0, std::string_view("MM/dd/yyyy HH").size()); }

std::string WithoutBlanks(std::string text) { return engine::ReplaceAll(std::move(text), " ", ""); }

Result ByAge(int age) { return age >= 18 ? Result::Adult : Result::Minor; }

}  // namespace

DialogRealNameArgs* DialogRealNameArgs::Create(std::function<void()> onSuccess) {
    auto* args = Services::Reference->Acquire<DialogRealNameArgs>();
    args->OnSuccess = std::move(onSuccess);
    return args;
}

void DialogRealNamePanel::DescribeFields(engine::FieldList& fields) {
    UIPanelEntity::DescribeFields(fields);
    fields("nameInput", m_name);
    fields("numberInput", m_number);
    fields("confirmButton", m_confirm);
    fields("message", m_message);
    fields("messageText", m_messageText);
    fields("messageButton", m_messageButton);
}

void DialogRealNamePanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    m_confirm->Tapped.Add(this, &DialogRealNamePanel::ToAuthentication);
    m_messageButton->Tapped.Add(this, &DialogRealNamePanel::OnClickSure);
}

void DialogRealNamePanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    m_message->SetActive(false);
    if (auto* own = dynamic_cast<DialogRealNameArgs*>(args)) {
        m_onSuccess = own->OnSuccess;
        own->Release();
    }
}

void DialogRealNamePanel::OnClose(bool fromStack, IPanelArgs* args) {
    m_onSuccess = {};
    m_isChecking = false;
    UIPanelEntity::OnClose(fromStack, args);
}

void DialogRealNamePanel::OnClickSure() { m_message->SetActive(false); }

void DialogRealNamePanel::ShowMessage(std::string_view key) {
    m_messageText->SetKey(key);
    m_message->SetActive(true);
}

void DialogRealNamePanel::ToAuthentication() {
    if (m_isChecking) return;
    Person person{WithoutBlanks(m_name->Text()), WithoutBlanks(m_number->Text())};
    if (person.name.empty() || person.number.empty()) return ShowMessage("K_RealName_Wrong");
    if (char& last = person.number.back(); last < '0' || last > '9') last = 'X';
    if (Refused.Is(ThisHour() + person.name, person.number)) return AuthenticationRealname(Result::Refused);
    // In the panel's own box: the game's fading notices lie below this panel.
    if (StringSwitch::GetIDIsAudlt(person.number, person.name) == StringSwitch::BadNumber)
        return ShowMessage("K_RealName_BadNumber");
    if (!StringSwitch::IsValidName(person.name) || !StringSwitch::IsValidNumber(person.number))
        return AuthenticationRealname(Result::Refused);
    m_isChecking = true;
    const bool first = TakesFirstService(person);
    OpenFlows().Run(Check(std::move(person), first), "the identity check");
}

bool DialogRealNamePanel::TakesFirstService(const Person& person) {
    if (!FirstTry.Is(person.name, person.number)) {
        FirstTry.Set(person.name, person.number);
        SecondTry.Forget();
        return true;
    }
    if (!SecondTry.IsEmpty()) return false;
    SecondTry.Set(person.name, person.number);
    return true;
}

engine::Task<> DialogRealNamePanel::Check(Person person, bool first) {
    const double start = engine::Clock::RealTime();
    const auto result = first ? co_await AskFirstService(person) : co_await AskSecondService(person);
    // An answer that says nothing counts as no answer, after the usual time.
    if (!result)
        co_await engine::Until([start] { return engine::Clock::RealTime() - start >= AttemptSeconds; });
    else if (!first && *result == Result::Refused)
        Refused.Set(ThisHour() + person.name, person.number);
    m_isChecking = false;
    AuthenticationRealname(result.value_or(Result::NoNetwork));
}

engine::Task<std::optional<Result>> DialogRealNamePanel::AskFirstService(Person person) {
    const engine::HttpReply reply = co_await engine::HttpPostForm(
        BuildSettings::NameCheckService() + "/api/rn/check/xmxx",
        {{"ai", StringSwitch::Md5Sum(DeviceCode())}, {"name", person.name}, {"idNum", person.number}}, LargestAnswer,
        RequestSeconds);
    if (!reply.IsSuccess()) co_return Result::NoNetwork;
    const auto json = engine::Json::Parse(reply.body);
    if (!json || !json->Has("errcode")) co_return std::nullopt;
    if ((*json)["errcode"].Int() != 0) co_return Result::Refused;
    const engine::Json& answer = (*json)["data"]["result"];
    if (!answer.Has("status")) co_return std::nullopt;
    switch (answer["status"].Int()) {
        case 0:
        case 1:
            co_return ByAge(StringSwitch::AgeOf(person.number, engine::Clock::Now()).value_or(0));
        case 2:
            co_return Result::Refused;
        default:
            co_return std::nullopt;
    }
}

engine::Task<std::optional<Result>> DialogRealNamePanel::AskSecondService(Person person) {
    const std::string sign = StringSwitch::Md5Sum(person.name + person.number + BuildSettings::NameCheckSalt());
    const engine::HttpReply reply = co_await engine::HttpPostForm(
        BuildSettings::SecondNameCheckService() + "/dc1/realName/check",
        {{"realName", person.name}, {"cardNo", person.number}, {"sign", sign}}, LargestAnswer, RequestSeconds);
    if (!reply.IsSuccess()) co_return Result::NoNetwork;
    const auto json = engine::Json::Parse(reply.body);
    if (!json || !json->Has("code")) co_return std::nullopt;
    const engine::Json& data = (*json)["data"];
    if ((*json)["code"].Int() != 0 || (data.Has("check") && !data["check"].Flag())) co_return Result::Refused;
    if (!data.Has("check") || !data.Has("age")) co_return std::nullopt;
    co_return ByAge(data["age"].Int());
}

void DialogRealNamePanel::AuthenticationRealname(Result result) {
    switch (result) {
        case Result::Adult: {
            Settings::SetInt(PlayerPrefKeys::REAL_NAME_COMPLIANCE_OK, 1);
            const std::function<void()> onSuccess = m_onSuccess;
            Close();
            if (onSuccess) onSuccess();
            return;
        }
        case Result::Minor:
            Refused.Forget();
            return ShowMessage("K_RealName_Minor");
        case Result::NoNetwork:
            return ShowMessage("K_RealName_Network");
        case Result::Refused:
            return ShowMessage("K_RealName_Failed");
    }
}

}  // namespace kickvane
