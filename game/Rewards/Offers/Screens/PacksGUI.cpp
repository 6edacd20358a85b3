/*
 * Picks one offer, shows its button with a countdown, and opens the matching popup on a tap or by
 * itself. UpdatePack refreshes m_currentPack and m_choice; the choice carries button name, opening
 * method and end date, which the display, the countdown and the tap all read. It runs at creation
 * and again shortly after the navigation or pack callbacks. Meanwhile WatchMenu polls the menu and
 * sets m_menuWasBusy, one of the conditions in MayComeUp that hold back the automatic popup.
 */
#include "game/Rewards/Offers/Screens/PacksGUI.h"

#include <array>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Menus/ChallengeFlagsLockerButtons.h"
#include "game/Menus/LockScreen.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Messages/MessagesMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Rewards/Offers/LiveOpsMNG.h"
#include "game/Rewards/Offers/Screens/MultiItemPackPopupController.h"
#include "game/Rewards/Offers/Screens/MultiPackPopupController.h"
#include "game/Rewards/Offers/Screens/OfferTime.h"
#include "game/Tutorial/Screens/TutorialGuide.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {

ENGINE_COMPONENT(PacksGUI);

namespace {

constexpr const char* Container = "Container_Offer";
constexpr float SecondsUntilUpdate = 2, ButtonLockSeconds = 0.5F;

bool PlaysTutorial() {
    const auto* tutorial = TutorialManager::Instance();
    return tutorial && tutorial->PlayingTutorial();
}

// Other themes fall back to Button_Multi_Pack, so a new theme needs a case here to get its own
// button.
const char* ButtonOfTheme(const std::string& theme) {
    if (theme == "Halloween_Skin") return "Button_HalloweenPack";
    if (theme == "Christmas_Skin") return "Button_ChristmasPack";
    return theme == "SanValentin_Skin" || theme == "SanValentines_Skin" ? "Button_SanValentin" : "Button_Multi_Pack";
}

}  // namespace

void PacksGUI::DescribeFields(engine::FieldList& fields) {
    fields("starter", m_starter);
    fields("levelOffer", m_levelOffer);
    fields("halloween", m_halloween);
    fields("christmas", m_christmas);
    fields("multiItem", m_multiItem);
    fields("bundles", m_bundles);
}

void PacksGUI::OnCreated() {
    // All buttons share one handler; OnTapped follows m_choice, not the button that was hit. Each
    // child of the container must carry a Button, as the result is used unchecked.
    for (engine::SceneObject* button : Child(Container)->Children())
        button->Get<engine::Button>()->Tapped.Add(this, &PacksGUI::OnTapped);
    UpdatePack();
    if (auto* navigation = Object().GetInParents<MainNavigationGUI>())
        navigation->OnEnabledCallback.Add(this, &PacksGUI::OnMainNavigationEnabled);
    if (auto* offers = OffersMNG::Instance())
        offers->OnPacksUpdatedCallback.Add(this, &PacksGUI::OnMainNavigationEnabled);
    Every(0, 0.2F, &PacksGUI::WatchMenu);
}

// Also when there is another pack: what shows now is left for a moment.
void PacksGUI::OnMainNavigationEnabled() {
    // Dropping the waiting call first makes several callbacks in a row end in a single update, two
    // seconds after the last of them.
    CancelAfter(&PacksGUI::UpdatePack);
    After(SecondsUntilUpdate, &PacksGUI::UpdatePack);
}

// --- which offer

PacksGUI::Choice PacksGUI::ChoosePack(const OffersMNG::Pack& pack) {
    Choice choice{"Button_OfferPack", &PacksGUI::OnButtonOfferClicked, pack.ExpirationDate};
    // The id is searched for these words in order and the first match wins. "HALLOWEEN_PACK_2"
    // gets the Halloween button; an id with none of them keeps the general offer button set above.
    if (pack.Id.contains("CHRISTMAS_PACK"))
        choice = {"Button_ChristmasPack", &PacksGUI::OnChristmasOfferClicked, pack.ExpirationDate};
    else if (pack.Id.contains("HALLOWEEN_PACK"))
        choice = {"Button_HalloweenPack", &PacksGUI::OnHalloweenOfferClicked, pack.ExpirationDate};
    else if (pack.Id.contains("STARTER"))
        choice = {"Button_Starter_Pack", &PacksGUI::OnStarterOfferClicked, pack.ExpirationDate};
    return choice;
}

PacksGUI::Choice PacksGUI::Choose() const {
    const auto* live = LiveOpsMNG::Instance();
    // A running live offer goes before everything else. Its last value, false, is comesUp: this
    // offer waits for a tap and doesn't open by itself.
    if (const LiveOpsOffer* offer = live ? live->RunningOffer() : nullptr)
        return {ButtonOfTheme(offer->Theme), &PacksGUI::OnOnlineOfferClicked, offer->EndDate, false};
    const auto* offers = OffersMNG::Instance();
    const OnlinePack* online = offers ? offers->OnlinePackObject.get() : nullptr;
    const Choice pack = m_currentPack ? ChoosePack(*m_currentPack) : Choice();
    // The online pack replaces a missing pack or one with the general button. A Christmas,
    // Halloween or starter pack keeps its place before it.
    if (online && (!pack.button || pack.open == &PacksGUI::OnButtonOfferClicked))
        return {ButtonOfTheme(online->Theme), &PacksGUI::OnOnlineOfferClicked, online->EndDate};
    return pack;
}

void PacksGUI::UpdatePack() {
    auto* offers = OffersMNG::Instance();
    m_currentPack = offers ? offers->ActivePack() : nullptr;
    m_choice = Choose();
    if (m_choice.button && !OfferTime::IsOver(m_choice.end))
        ShowPack();
    else
        HidePack();
    // Past this point no online offer exists, so its queued notification texts and the saved marks
    // for them are cleared.
    if (!offers || offers->OnlinePackObject) return;
    offers->NotificationsMSGOnlineOffers.clear();
    offers->KeysNotificationsMSGOnlineOffers.clear();
    for (const std::string& key : {PlayerPrefKeys::NOTIFICATION_BEGINS_ONLINE_OFFER(),
                                   PlayerPrefKeys::NOTIFICATION_LESS_THAN_24H_ONLINE_OFFER()})
        engine::Settings::Delete(key);
}

void PacksGUI::ShowPack() {
    if (PlaysTutorial()) return;
    engine::SceneObject& container = *Child(Container);
    container.SetActive(true);
    // The names must equal the children's names in the scene; a choice whose name matches none
    // leaves the container without a visible button.
    for (engine::SceneObject* button : container.Children()) button->SetActive(button->Name() == m_choice.button);
    if (auto* discount = container.FindOptional<engine::Label>("Button_OfferPack/Sprite_Circle/Label_Save_Num");
        discount && m_currentPack)
        discount->SetText(engine::format("-{}%", m_currentPack->Percent));
    // The earlier countdown has to stop before the new one starts, or it could reach its own end
    // date and hide the container under a newer offer.
    m_countdown.Stop();
    m_countdown = Run(CountDown(m_choice));
    if (m_choice.comesUp && MayComeUp()) After(0.5F, &PacksGUI::ComeUp);
}

void PacksGUI::HidePack() {
    m_countdown.Stop();
    Child(Container)->SetActive(false);
}

// Takes the choice by value because the coroutine outlives the call, and UpdatePack may replace
// m_choice while it waits.
engine::Task<> PacksGUI::CountDown(Choice choice) {
    co_await OfferTime::CountDown(
        *Find<engine::Label>(engine::format("{}/{}/Label_OfferTime", Container, choice.button)), choice.end);
    Child(Container)->SetActive(false);
}

// --- by itself

bool PacksGUI::MayComeUp() const {
    const auto* offers = OffersMNG::Instance();
    const auto* competitions = CompetitionManager::Instance();
    const Temporada* season = competitions ? competitions->TemporadaActual() : nullptr;
    const auto* messages = MessagesMNG::Instance();
    // The season must exist and have enough matches played, so without a competition manager
    // nothing comes up. A missing message manager doesn't block, while pending post-match messages
    // do.
    return offers && !offers->PopupShowed && !m_offerPopup && !m_menuWasBusy && !PlaysTutorial() && season &&
           season->PartidosAcumulados() >= MatchesBeforePopups &&
           !(messages && messages->IsPending(&MessagesMNG::PostMatch_GenerateMessages));
}

void PacksGUI::ComeUp() {
    const auto* menu = Menu_Production_LS::Instance();
    // Asked again because half a second has passed since ShowPack: a tap may have opened a popup,
    // or another screen may have come up. The main navigation must also be active now.
    if (!MayComeUp() || !menu || !menu->MainNavPanel()->IsActive() || !m_choice.open) return;
    (this->*m_choice.open)();
    OffersMNG::Required().PopupShowed = true;
    engine::Settings::SetText(PlayerPrefKeys::LAST_DATE_OFFER_POPUP(), engine::Clock::UtcNow().Text());
    engine::Settings::Save();
}

// Whatever else opened since the menu came: one thing at a time is enough.
void PacksGUI::WatchMenu() {
    const auto* menu = Menu_Production_LS::Instance();
    const engine::SceneObject* root = menu ? menu->ChildOptional("UI Root") : nullptr;
    if (!root) return;
    const std::size_t screens = root->Children().size();
    // The first count that isn't zero becomes the baseline. If it was 6, a seventh child under the
    // root counts as something having opened.
    if (m_screens == 0) m_screens = screens;
    const auto* popups = OvPopUpMNG::Instance();
    const auto* guide = root->FindOptional<TutorialGuide>("TutorialGUI/Panel_Tutorial/TutoGirl");
    // The flag is only ever raised here, so closing the other screen again doesn't bring the
    // automatic popup back.
    if (screens > m_screens || (guide && guide->IsShown()) || (popups && popups->IsActivePopUp())) m_menuWasBusy = true;
}

// --- popups

void PacksGUI::OnTapped() {
    if (m_choice.open) (this->*m_choice.open)();
}

// Not a plain question: a true result has already locked the button for half a second, the screen
// and the challenge button. Callers therefore ask it last, after the checks that could still make
// them give up.
bool PacksGUI::TakesTap() {
    if (m_buttonLock || m_offerPopup || ChallengeFlagsLockerButtons::IsLockedInterface()) return false;
    m_buttonLock = true;
    After(ButtonLockSeconds, [this] { m_buttonLock = false; });
    LockScreen::Lock();
    ChallengeFlagsLockerButtons::LockChallengeButton();
    return true;
}

const std::string& PacksGUI::PopupOf(PackDebugOpener::PackPopupKind kind) const {
    // The kind is used as an index, so this order has to follow the enum's, and a kind beyond the
    // fourth would read outside the array.
    const std::array<const std::string*, 4> popups{&m_starter, &m_halloween, &m_christmas, &m_levelOffer};
    return *popups[static_cast<std::size_t>(kind)];
}

engine::SceneObject* PacksGUI::OpenPopup(const std::string& address) {
    const auto* menu = Menu_Production_LS::Instance();
    m_offerPopup = menu ? engine::Instantiate(address, menu->Child("UI Root")) : nullptr;
    return m_offerPopup;
}

void PacksGUI::OpenPack(PackDebugOpener::PackPopupKind kind) {
    const auto* offers = OffersMNG::Instance();
    if (!offers || !offers->ActivePack() || !TakesTap()) return;
    if (const engine::SceneObject* popup = OpenPopup(PopupOf(kind)))
        popup->Get<OfferPackPopUpController>()->Init(offers->ActivePack());
}

void PacksGUI::OnOnlineOfferClicked() {
    const auto* live = LiveOpsMNG::Instance();
    const LiveOpsOffer* offer = live ? live->RunningOffer() : nullptr;
    const OnlinePack* online = OffersMNG::Required().OnlinePackObject.get();
    if ((!offer && (!online || online->Packs.empty())) || !TakesTap()) return;
    // A single online pack gets the popup for one pack, with its own copy of the pack. A live
    // offer, or two and more online packs, go to the bundle list.
    if (!offer && online->Packs.size() == 1) {
        if (const engine::SceneObject* popup = OpenPopup(m_multiItem))
            popup->Get<MultiItemPackPopupController>()->Init(std::make_shared<OfferPack>(online->Packs.front()));
    } else if (const engine::SceneObject* popup = OpenPopup(m_bundles)) {
        auto* packs = popup->Get<MultiPackPopupController>();
        offer ? packs->Init(*offer) : packs->Init(online->Packs);
    }
}

}  // namespace kickvane
