#include "game/pages/Platform/ChannelSDK.h"

#include <utility>

#include "engine/host/Host.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/system/Device/Device.h"

namespace kickvane {

using engine::Files;
using engine::Settings;

void ChannelSDK::Answer(ChannelAnswer& slot, bool result) {
    if (const ChannelAnswer done = std::exchange(slot, {})) done(result);
}

void ChannelSDK::InitSDK(ChannelAnswer done) {
    m_init = std::move(done);
    Answer(m_init, true);
}
void ChannelSDK::ExitApplication() { engine::Host::Quit(); }
std::string ChannelSDK::GetLanguage() { return SystemLanguage(); }
void ChannelSDK::RegisterBackEndCallBack(std::function<void()> entered, std::function<void()> left) {
    m_entered = std::move(entered);
    m_left = std::move(left);
}

void ChannelSDK::OnInitSDKSucceed(const std::string& channel) {
    channelName = channel;
    Answer(m_init, channel != "false");
}
void ChannelSDK::OnLoginSuccess(const std::string&) { Answer(m_login, true); }
void ChannelSDK::OnLoginFail(const std::string&) { Answer(m_login, false); }
void ChannelSDK::VideoCloseCallBack(const std::string&) {
    if (const auto closed = std::exchange(m_videoClosed, {})) closed("广告关闭");
}
void ChannelSDK::OnEnterBackEnd() {
    if (m_entered) m_entered();
}
void ChannelSDK::OnExitBackEnd() {
    if (m_left) m_left();
}

void ChannelSDK::LocalStorageSetItem(const std::string& key, const std::string& text) { Settings::SetText(key, text); }
std::string ChannelSDK::LocalStorageGetItem(const std::string& key, const std::string& fallback) {
    return Settings::GetText(key, fallback);
}
void ChannelSDK::LocalStorageRemoveItem(const std::string& key) { Settings::Delete(key); }
void ChannelSDK::LocalStorageClear() { Settings::DeleteAll(); }
void ChannelSDK::LocalStorageSave() { Settings::Save(); }
bool ChannelSDK::LocalStorageContainsKey(const std::string& key) { return Settings::Has(key); }

bool ChannelSDK::WriteAllBytes(const std::string& path, const std::string& bytes) {
    return Files::WriteAtomic(path, bytes);
}
std::optional<std::string> ChannelSDK::ReadAllBytes(const std::string& path) { return Files::Read(path); }
bool ChannelSDK::DeleteFile(const std::string& path) { return Files::Exists(path) && Files::Remove(path); }
bool ChannelSDK::DeleteDirectory(const std::string& path) {
    return ExistsDirectory(path) && !Files::TryRemoveEmptyFolder(path);
}
bool ChannelSDK::CreateDirectory(const std::string& path) { return Files::MakeFolder(path); }
bool ChannelSDK::ExistsFile(const std::string& path) { return Files::Exists(path); }
bool ChannelSDK::ExistsDirectory(const std::string& path) { return Files::FolderExists(path); }
std::string ChannelSDK::GetDataPath() { return Files::ProgramFolder(); }
std::string ChannelSDK::GetPersistentDataPath() { return Files::DataFolder(); }

}  // namespace kickvane
