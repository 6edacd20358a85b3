#include "game/pages/Platform/RenamePanel.h"

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/pages/AfterMatch/PostMatchGUI.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/system/Basics/Director.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Parts/UIGlobalMask.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(RenamePanel);

void WriteIntoProfile(const std::string& name) {
    ProfileManager* profiles = ProfileManager::Instance();
    const Director* director = Director::Instance();
    if (!profiles || !director || !profiles->profiles.Has(director->selectedProfile)) return;
    profiles->profiles.At(director->selectedProfile).Name = name;
    profiles->SaveProfilesJson();
}

void DrawOnShirts(const std::string& name) {
    NameGen_LS* names = NameGen_LS::Instance();
    if (!names) return;
    names->RenderIntroPlayerName(name);
    names->SetPlayerName(name);
    names->RenderPlayerName();
}

engine::Task<> HidePostMatch() {
    co_await engine::NextFrame();
    if (auto page = engine::Scenes::FindComponent<PostMatchGUI>()) page->Child("Panel_PostMatch")->SetActive(false);
}

}  // namespace

RenamePanelArgs* RenamePanelArgs::Create(std::string initialName, std::function<void(const std::string&)> onConfirmed) {
    auto* args = Services::Reference->Acquire<RenamePanelArgs>();
    args->InitialName = std::move(initialName);
    args->OnConfirmed = std::move(onConfirmed);
    return args;
}

void RenamePanelArgs::Clear() {
    InitialName.clear();
    OnConfirmed = {};
}

void RenamePanel::DescribeFields(engine::FieldList& fields) {
    UIPanelEntity::DescribeFields(fields);
    fields("nameInputField", m_nameInputField);
    fields("confirmButton", m_confirmButton);
}

void RenamePanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    m_nameInputField->Changed.Add(this, &RenamePanel::RefreshConfirmState);
    m_confirmButton->Tapped.Add(this, &RenamePanel::OnConfirm);
}

void RenamePanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    UIGlobalMask::OpenMask();
    m_onConfirmed = {};
    if (auto* own = dynamic_cast<RenamePanelArgs*>(args)) {
        m_nameInputField->SetText(own->InitialName);
        m_onConfirmed = own->OnConfirmed;
        own->Release();
    }
    RefreshConfirmState();
    m_nameInputField->Focus();
    OpenFlows().Run(HidePostMatch(), "the page below the name's panel");
}

void RenamePanel::OnClose(bool fromStack, IPanelArgs* args) {
    UIGlobalMask::CloseMask();
    m_onConfirmed = {};
    UIPanelEntity::OnClose(fromStack, args);
}

std::string RenamePanel::GetNormalizedName() const { return std::string(engine::Trim(m_nameInputField->Text())); }

void RenamePanel::RefreshConfirmState() { m_confirmButton->SetInteractive(!GetNormalizedName().empty()); }

void RenamePanel::OnConfirm() {
    const std::string name = GetNormalizedName();
    if (name.empty()) return;
    PlayerMNG::Required().UpdateName(name);
    WriteIntoProfile(name);
    DrawOnShirts(name);
    const auto confirmed = m_onConfirmed;
    Close();
    if (confirmed) confirmed(name);
}

}  // namespace kickvane
