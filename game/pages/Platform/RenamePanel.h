#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

class RenamePanelArgs : public IPanelArgs {
public:
    std::string InitialName;
    std::function<void(const std::string&)> OnConfirmed;
    static RenamePanelArgs* Create(std::string initialName, std::function<void(const std::string&)> onConfirmed);
    void Clear() override;
};

// Gives the footballer a new name, on his shirt and in the list of careers too. It stays until there is one.
class RenamePanel : public UIPanelEntity {
public:
    // Without blanks around it; empty when nothing else was typed.
    std::string GetNormalizedName() const;

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    void OnClose(bool fromStack, IPanelArgs* args) override;
    bool TakeBack() override { return true; }
    void DescribeFields(engine::FieldList& fields) override;

private:
    void RefreshConfirmState();
    void OnConfirm();

    engine::Ref<engine::TextInput> m_nameInputField;
    engine::Ref<engine::Button> m_confirmButton;
    std::function<void(const std::string&)> m_onConfirmed;
};

}  // namespace kickvane
