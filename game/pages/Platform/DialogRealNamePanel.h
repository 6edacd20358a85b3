#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

class DialogRealNameArgs : public IPanelArgs {
public:
    std::function<void()> OnSuccess;
    static DialogRealNameArgs* Create(std::function<void()> onSuccess);
    void Clear() override { OnSuccess = {}; }
};

// Asks for name and identity number, has them checked, and lets adults pass. What the player typed leaves this panel
// only to the check services; on disk lie digests that tell whether he typed the same again.
class DialogRealNamePanel : public UIPanelEntity {
public:
    enum class Result { Adult, Minor, Refused, NoNetwork };

    void ToAuthentication();
    void AuthenticationRealname(Result result);
    void OnClickSure();

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;
    bool TakeBack() override { return false; }
    void DescribeFields(engine::FieldList& fields) override;

private:
    struct Person {
        std::string name, number;
    };
    engine::Task<> Check(Person person, bool first);
    static engine::Task<std::optional<Result>> AskFirstService(Person person);
    static engine::Task<std::optional<Result>> AskSecondService(Person person);
    // Twice the first service, then the second; another person starts over.
    static bool TakesFirstService(const Person& person);
    void ShowMessage(std::string_view key);

    engine::Ref<engine::TextInput> m_name, m_number;
    engine::Ref<engine::Button> m_confirm, m_messageButton;
    engine::Ref<engine::SceneObject> m_message;
    engine::Ref<engine::Label> m_messageText;
    std::function<void()> m_onSuccess;
    bool m_isChecking = false;
};

}  // namespace kickvane
