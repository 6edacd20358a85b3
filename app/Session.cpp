#include "app/Session.h"

#include <stdexcept>
#include <string_view>

#include "engine/packages/Package.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/system/Device/Device.h"
#include "game/system/Saving/BuildSettings.h"

namespace {

constexpr std::string_view LanguageKey = "Language";

}  // namespace

std::string Session::HomeFolder() {
    for (std::string folder = engine::Files::ProgramFolder(); !folder.empty(); folder.resize(folder.rfind('/')))
        if (engine::Files::Exists(folder + "/content/Theme/Theme.xml")) return folder;
    throw std::runtime_error("the folder \"content\" is neither beside the program nor above it");
}

Session::Session(const Options& options) {
    if (!options.dataFolder.empty()) engine::Files::SetDataFolder(options.dataFolder);
    const std::string home = HomeFolder();
    engine::Content::MountFolder(home + "/build/content");
    engine::Content::MountFolder(home + "/content");
    const std::string packages = home + "/build/packages";
    engine::Packages::Places() = {.content = {}, .builtIn = options.hasBuiltInPackages ? packages : ""};
    if (!options.fetchesPackages) engine::Packages::Places().content = home + "/content";

    if (!options.language.empty() || !engine::Settings::Has(LanguageKey))
        engine::Settings::SetText(LanguageKey,
                                  options.language.empty() ? kickvane::SystemLanguage() : options.language);
    engine::Localization::Load();
    engine::Localization::SetLanguage(engine::Settings::GetText(LanguageKey));

    m_services = std::make_unique<services::LocalServices>(
        services::LocalServices::Options{.dataFolder = engine::Files::DataFolder() + "/Services",
                                         .packagesFolder = packages,
                                         .picturesFolder = home + "/services/pictures"});
    kickvane::BuildSettings::UseLocalServices(engine::InsideAddress, home + "/services/pages");
    m_hasStarted = engine::Scenes::LoadNow(options.scene, engine::SceneLoad::Single) != nullptr;
}

Session::~Session() {
    engine::Runtime::Reset();
    engine::Settings::Save();
    engine::Files::Settle();
    engine::Content::UnmountAll();
}
