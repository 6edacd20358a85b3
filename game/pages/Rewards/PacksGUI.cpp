#include "game/pages/Rewards/PacksGUI.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/MultiItemPackPopupController.h"
#include "game/pages/Rewards/MultiPackPopupController.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/Parts/OfferTime.h"

namespace kickvane {

ENGINE_COMPONENT(PacksGUI);

namespace {

constexpr const char* Container = "Container_Offer";
constexpr float SecondsUntilUpdate = 2, EntranceSeconds = 0.25F;

bool PlaysTutorial() { return GuideProgress::Required().PlayingTutorial(); }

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
    for (engine::SceneObject* button : Child(Container)->Children())
        button->Require<engine::Button>().Tapped.Add(this, &PacksGUI::OnTapped);
    UpdatePack();
    // While the menu is hidden the button keeps its place: it would come back late, and push another one from below a
    // finger.
    if (auto* navigation = Object().GetInParents<MainMenu>())
        navigation->OnEnabledCallback.Add(this, &PacksGUI::OnMainNavigationEnabled);
    OffersMNG::Required().OnPacksUpdatedCallback.Add(this, &PacksGUI::OnPacksUpdated);
}

// A pack in the place of another shows at once, since a tap would open it. It comes up by itself later.
void PacksGUI::OnPacksUpdated() {
    if (m_currentPack && OffersMNG::Required().ActivePack()) UpdatePack();
    OnMainNavigationEnabled();
}

// What shows now is left for a moment.
void PacksGUI::OnMainNavigationEnabled() {
    CancelAfter(&PacksGUI::UpdateAndOffer);
    After(SecondsUntilUpdate, &PacksGUI::UpdateAndOffer);
}

void PacksGUI::UpdateAndOffer() {
    UpdatePack();
    if (m_choice.comesUp) MenuNews::Tell(MenuNews::Kind::Offer, [this] { ShowPopup(); });
}

// --- which offer

PacksGUI::Choice PacksGUI::ChoosePack(const OffersMNG::Pack& pack) {
    Choice choice{"Button_OfferPack", &PacksGUI::OnButtonOfferClicked, pack.ExpirationDate};
    if (pack.Id.contains("CHRISTMAS_PACK"))
        choice = {"Button_ChristmasPack", &PacksGUI::OnChristmasOfferClicked, pack.ExpirationDate};
    else if (pack.Id.contains("HALLOWEEN_PACK"))
        choice = {"Button_HalloweenPack", &PacksGUI::OnHalloweenOfferClicked, pack.ExpirationDate};
    else if (pack.Id.contains("STARTER"))
        choice = {"Button_Starter_Pack", &PacksGUI::OnStarterOfferClicked, pack.ExpirationDate};
    return choice;
}

PacksGUI::Choice PacksGUI::Choose() const {
    if (const LiveOpsOffer* offer = LiveOpsMNG::Required().RunningOffer())
        return {ButtonOfTheme(offer->Theme), &PacksGUI::OnOnlineOfferClicked, offer->EndDate, false};
    const OnlinePack* online = OffersMNG::Required().OnlinePackObject.get();
    const Choice pack = m_currentPack ? ChoosePack(*m_currentPack) : Choice();
    if (online && (!pack.button || pack.open == &PacksGUI::OnButtonOfferClicked))
        return {ButtonOfTheme(online->Theme), &PacksGUI::OnOnlineOfferClicked, online->EndDate};
    return pack;
}

void PacksGUI::UpdatePack() {
    m_currentPack = OffersMNG::Required().ActivePack();
    m_choice = Choose();
    if (m_choice.button && !OfferTime::IsOver(m_choice.end))
        ShowPack();
    else
        HidePack();
}

void PacksGUI::ShowPack() {
    if (PlaysTutorial()) return;
    engine::SceneObject& container = *Child(Container);
    container.SetActive(true);
    for (engine::SceneObject* button : container.Children()) button->SetActive(button->Name() == m_choice.button);
    if (m_currentPack)
        container.Find<engine::Label>("Button_OfferPack/Sprite_Circle/Label_Save_Num")
            ->SetText(engine::LocalizedPercent("-" + m_currentPack->Percent));
    m_countdown.Stop();
    auto* time = container.Find<engine::Label>(engine::format("{}/Label_OfferTime", m_choice.button));
    m_countdown = Run(OfferTime::CountDown(*time, m_choice.end, [&container] { container.SetActive(false); }));
}

void PacksGUI::HidePack() {
    m_countdown.Stop();
    Child(Container)->SetActive(false);
}

// Its day is used up only where the player can see it: the bar is also filled behind the pages after a match.
void PacksGUI::ShowPopup() {
    OffersMNG& offers = OffersMNG::Required();
    const bool isNearlyOver = OfferTime::IsOver(m_choice.end - engine::TimeSpan::Minutes(1));
    if (offers.PopupShowed || isNearlyOver || m_offerPopup || PlaysTutorial() || !Child(Container)->IsActive()) return;
    offers.PopupShowed = true;
    engine::Settings::SetText(PlayerPrefKeys::LAST_DATE_OFFER_POPUP(), engine::Clock::UtcNow().Text());
    OnTapped();
}

// --- popups

void PacksGUI::OnTapped() {
    if (m_choice.open) (this->*m_choice.open)();
}

bool PacksGUI::TakesTap() {
    if (m_buttonLock.IsLocked() || m_offerPopup || !ChallengeFlagsLockerButtons::TakesTap()) return false;
    LockButtons();
    LockScreen::Lock();
    return true;
}

const std::string& PacksGUI::PopupOf(PackDebugOpener::PackPopupKind kind) const {
    const engine::EnumTable<PackDebugOpener::PackPopupKind, const std::string*> popups{
        {&m_starter, &m_halloween, &m_christmas, &m_levelOffer}};
    return *popups[kind];
}

engine::SceneObject* PacksGUI::OpenPopup(const std::string& address) {
    SoundMNG::Required().SoundSfxPopUp();
    m_offerPopup = engine::Instantiate(address, MenuScene::Required().Child("UI Root"));
    LockScreen::Lock(EntranceSeconds);
    return m_offerPopup;
}

void PacksGUI::OpenPack(PackDebugOpener::PackPopupKind kind) {
    const OffersMNG::PackRef pack = OffersMNG::Required().ActivePack();
    if (!pack || !TakesTap()) return;
    if (const engine::SceneObject* popup = OpenPopup(PopupOf(kind)))
        popup->Require<OfferPackPopUpController>().Init(pack);
}

void PacksGUI::OnOnlineOfferClicked() {
    if (TakesTap())
        After(0.5F, LiveOpsMNG::Required().RunningOffer() ? &PacksGUI::BundleOfferClick
                                                          : &PacksGUI::DelayedOnOnlineOfferClicked);
}

void PacksGUI::BundleOfferClick() {
    const LiveOpsOffer* offer = LiveOpsMNG::Required().RunningOffer();
    if (const engine::SceneObject* popup = offer ? OpenPopup(m_bundles) : nullptr)
        popup->Require<MultiPackPopupController>().Init(*offer);
}

void PacksGUI::DelayedOnOnlineOfferClicked() {
    const OnlinePack* online = OffersMNG::Required().OnlinePackObject.get();
    const std::size_t count = online ? online->Packs.size() : 0;
    const engine::SceneObject* popup =
        count >= 1 && count <= 3 ? OpenPopup(count == 1 ? m_multiItem : m_bundles) : nullptr;
    if (!popup) return;
    if (count == 1)
        popup->Require<MultiItemPackPopupController>().Init(std::make_shared<OfferPack>(online->Packs.front()));
    else
        popup->Require<MultiPackPopupController>().Init(online->Packs);
}

}  // namespace kickvane
