#include "game/pages/Platform/SharedPicture.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Widget.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

namespace {

// Without its buttons.
engine::Picture PictureOfPage() {
    std::vector<std::pair<engine::Widget*, float>> buttons;
    for (const engine::Button* button : engine::Scenes::FindComponents<engine::Button>())
        if (auto* look = button->Get<engine::Widget>()) {
            buttons.emplace_back(look, look->Alpha());
            look->SetAlpha(0);
        }
    engine::Screen::Draw();
    engine::Picture page = engine::Screen::TakePicture();
    for (const auto& [button, alpha] : buttons) button->SetAlpha(alpha);
    return page;
}

// As tall as the window and no wider than a phone.
std::string PngOf(const engine::Picture& page) {
    const int width = std::min(page.width, page.height * 9 / 16);
    return width > 0 ? page.Cut((page.width - width) / 2, 0, width, page.height).EncodePng() : "";
}

engine::Task<> StorePicture(ShareAppMessageBuilder& builder) {
    co_await engine::EndOfFrame();
    const std::string png = co_await engine::OnWorker([page = PictureOfPage()] { return PngOf(page); });
    const engine::DateTime now = engine::Clock::Now();
    const std::string folder = engine::Files::PicturesFolder() + "/Kickvane";
    const std::string name = engine::format("{}-{:02}-{:02} {:02}.{:02}.{:02}", now.Year(), now.Month(), now.Day(),
                                            now.Hour(), now.Minute(), now.Second());
    const bool isStored = !png.empty() && engine::Files::WriteAtomic(folder + "/" + name + ".png", png);
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(isStored ? "K_Share_Saved" : "K_Share_Failed"));
    if (!isStored) co_return builder.OnShareFailed("no picture can be stored in " + folder);
    engine::Host::OpenFolder(folder);
    engine::Json friends = engine::Json::List();
    friends.Add(engine::Json::Object().Set("name", name).Set("icon", ""));
    builder.OnShareSuccess(
        engine::Json::Object().Set("result", engine::Json::Object().Set("data", std::move(friends))));
}

}  // namespace

void SharedPicture::Send(ShareAppMessageBuilder& builder) {
    engine::Forget(StorePicture(builder), "the shared picture");
}

}  // namespace kickvane
