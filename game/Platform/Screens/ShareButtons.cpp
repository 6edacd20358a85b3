/*
 * Saves a picture of the page for the player and pays coins while the day's paid shares last.
 * EnableShareButton decides which of the two buttons is offered, and both lead through Share to
 * TakeAndStore. That hides the buttons, draws and stores the page, and calls Reward if the share
 * earned it. EnableShareButton must have set the name before a paid share, because the payment is
 * checked against it.
 */
#include "game/Platform/Screens/ShareButtons.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/Career/PlayerMNG.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Persistence/SavableContainer.h"
#include "game/Platform/TTShareRewardData.h"
#include "game/Presentation/FX.h"
#include "game/World/OvValues.h"

namespace kickvane {

ENGINE_COMPONENT(ShareButtons);

using engine::Button;

namespace {

constexpr int CoinsForSharing = OvValues::SOCIALNETWORK_SHARE_REWARD_NEWSPAPER;

TTShareRewardData& Today() { return SavableContainer::Instance()->Get<TTShareRewardData>(); }

}  // namespace

void ShareButtons::OnStart() {
    Find<Button>("ButtonShare")->Tapped.Add(this, &ShareButtons::OnButtonShareSocial);
    Find<Button>("ButtonShareNoReward")->Tapped.Add(this, &ShareButtons::OnButtonShareNoRewardSocial);
}

void ShareButtons::EnableShareButton(std::string name) {
    m_name = std::move(name);
    // With a maximum of 3, counts 0 to 2 offer the paid button and a count of 3 the unpaid one.
    const bool isPaid = ComponentFactory::HasSingletonComponent<SavableContainer>() &&  // not without the app around
                        Today().ShareTimesToday() < TTShareRewardData::MaxShareTimesPerDay;
    Find<engine::Label>("ButtonShare/Label_Share_Num")->SetText(engine::format("+{}", CoinsForSharing));
    Child("ButtonShare")->SetActive(isPaid);
    Child("ButtonShareNoReward")->SetActive(!isPaid);
}

void ShareButtons::DisableShareButton() {
    Child("ButtonShare")->SetActive(false);
    Child("ButtonShareNoReward")->SetActive(false);
}

void ShareButtons::Share(bool hasReward) {
    // The exchange sets the flag and returns its old value, so a second tap does nothing while a
    // picture is being taken. TakeAndStore clears it.
    if (!std::exchange(m_isBusy, true)) Run(TakeAndStore(hasReward));
}

// The picture shows the page without its buttons.
engine::Task<> ShareButtons::TakeAndStore(bool hasReward) {
    std::vector<engine::SceneObject*> buttons;
    // The objects are remembered so that exactly those hidden here are shown again below.
    for (Button* button : Object().GetAllInChildren<Button>()) buttons.push_back(&button->Object());
    for (engine::SceneObject* button : buttons) button->SetActive(false);
    co_await engine::EndOfFrame();
    // Drawn anew after the buttons are hidden, else the picture could still hold the frame that
    // shows them.
    engine::Screen::Draw();
    const bool isStored = Store(engine::Screen::TakePicture());
    // The buttons return and the flag is cleared before the result is looked at, so after a failed
    // save the player can try again.
    for (engine::SceneObject* button : buttons) button->SetActive(true);
    m_isBusy = false;
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(isStored ? "K_Share_Saved" : "K_Share_Failed"));
    if (!isStored) co_return;
    // The order of the tests matters: CheckInviteNameValid also records the name, so an unpaid
    // share must not reach it and use the name up. A failed save has already left above.
    if (hasReward && Today().CheckInviteNameValid(m_name)) Reward();
    DisableShareButton();
}

void ShareButtons::Reward() const {
    constexpr int Pictures = 20;
    FX::Coins(Child("ButtonShare")->Position(), FX::CornerCoinPosition(), Pictures);
    PlayerMNG::Required().AddCoins(CoinsForSharing);
    // Raises the count that the next EnableShareButton compares with the day's maximum.
    Today().SetShareTimesToday(Today().ShareTimesToday() + 1);
}

// As tall as the window and no wider than a phone.
bool ShareButtons::Store(const engine::Picture& page) {
    // A width of zero means that there is no picture to store.
    if (page.width == 0) return false;
    // Cuts a 9:16 strip from the middle: of 1920x1080 it keeps 607 columns, starting at column
    // 656. A page narrower than that keeps its whole width.
    const int width = std::min(page.width, page.height * 9 / 16);
    const engine::DateTime now = engine::Clock::Now();
    const std::string folder = engine::Files::PicturesFolder() + "/Kickvane";
    const std::string name = engine::format("{}-{:02}-{:02} {:02}.{:02}.{:02}", now.Year(), now.Month(), now.Day(),
                                            now.Hour(), now.Minute(), now.Second());
    if (!engine::Files::WriteAtomic(folder + "/" + name + ".png",
                                    page.Cut((page.width - width) / 2, 0, width, page.height).EncodePng()))
        return false;
    // Reached only once the file is written, so a failed save opens no folder.
    engine::Host::OpenFolder(folder);
    return true;
}

}  // namespace kickvane
