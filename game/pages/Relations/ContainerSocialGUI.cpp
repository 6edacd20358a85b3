#include "game/pages/Relations/ContainerSocialGUI.h"

#include <utility>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Relations/SocialRelationNotificationUtil.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/MiniGames/FindThePairGameGUI.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Bars/SocialUpdaters.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerSocialGUI);

using engine::Localized;

namespace {

using Game = FindThePairGameGUI;
using Relations = RelacionesMNG;

constexpr float VideoPrize = 5;

// Sponsors are another matter.
struct Party {
    const char *name, *key;
    void (Game::*open)();
    bool isNational = false;
};
constexpr Party Parties[] = {{"Coach", Relations::COACH, &Game::OnEntrenadorClick},
                             {"Team", Relations::TEAM, &Game::OnEquipoClick},
                             {"Fans", Relations::FANS, &Game::OnFansClick},
                             {"Selection_Coach", Relations::NAT_COACH, &Game::OnEntrenadorSeleccionClick, true},
                             {"Selection_Team", Relations::NAT_TEAM, &Game::OnEquipoSeleccionClick, true},
                             {"Selection_Fans", Relations::NAT_FANS, &Game::OnFansSeleccionClick, true}};

void Tell(const char* text, const char* title = nullptr) {
    OvPopUpMNG::Required().ShowNotice(Localized(text), title ? Localized(title) : "");
}

void SetMusicVolume(float volume) { SoundMNG::Required().playerMenu->SetVolume(volume); }

}  // namespace

void ContainerSocialGUI::OnCreated() {
    m_page = Child("Panel_MainNav/ScrollView/Table/Container_Social");
    m_toggle = m_page->Child("Button_InternationalRelations");
    m_toggle->Require<engine::Button>().Tapped.Add(this, &ContainerSocialGUI::OnInternationalButtonClicked);
    m_page->Find<engine::Button>("Container_Data_Bottom/Container_Luxury/Grid/Button_Item_Luxury")
        ->Tapped.Add(this, &ContainerSocialGUI::OnLuxuryClicked);
    BindPlayButtons();
}

void ContainerSocialGUI::BindPlayButtons() {
    for (const Party& party : Parties)
        PlayButton(party.name)->Tapped.Add(this, [this, &party] {
            const auto play = [&party] { (Game::Required().*party.open)(); };
            party.isNational ? OnNationalTeamSocialButtonClicked(play) : OnSocialButtonClicked(play);
        });
    PlayButton("Sponsors")->Tapped.Add(this, &ContainerSocialGUI::OnSponsorsPlayButton);
    PlayButton("Sponsors", "Button_Video")->Tapped.Add(this, &ContainerSocialGUI::OnSponsorsRewardedPlayButton);
}

engine::Button* ContainerSocialGUI::PlayButton(const std::string& party, const std::string& name) const {
    return m_page->Find<engine::Button>("Container_Social_Relations/Container_Social_" + party + "/" + name);
}

void ContainerSocialGUI::OnStart() { Require<MainMenu>().OnEnabledCallback.Add(this, &ContainerSocialGUI::Outdate); }

void ContainerSocialGUI::Fill() {
    m_toggle->SetActive(true);
    m_toggle->Find<engine::Sprite>("Button_International/Flag")
        ->SetSprite(std::to_string(PlayerMNG::Required().NacionID()));
    ShowWhomHeCanCharm();
    const bool isForNation = SocialRelationNotificationUtil::PlaysForNationNext();
    if (std::exchange(m_wasForNation, isForNation) != isForNation) m_nationalSelectionInfoActive = isForNation;
    SwitchSocialRelations();
}

// The buttons of the others say why not when he taps them.
void ContainerSocialGUI::ShowWhomHeCanCharm() const {
    const auto show = [](const engine::Button& button, const char* key, bool isThere) {
        const auto& relations = Relations::Required();
        const bool canPlay = isThere && relations.CheckPlayRelacion() && !relations.IsFull(key);
        button.Object().ShowEither("Button_On", "Button_Off", canPlay);
    };
    for (const Party& party : Parties)
        show(*PlayButton(party.name), party.key, !party.isNational || SocialRelationNotificationUtil::IsCalledUp());
    for (const char* name : {"Button_PlayCards", "Button_Video"})
        show(*PlayButton("Sponsors", name), Relations::SPONSORS, HasSponsors());
}

void ContainerSocialGUI::SwitchSocialRelations() {
    const engine::SceneObject* relations = m_page->Child("Container_Social_Relations");
    const auto show = [relations](const std::string& name, bool shown) {
        engine::SceneObject& card = *relations->Child(name);
        if (card.IsActiveSelf() == shown) return;
        card.SetActive(shown);
        // Its bars stood still while it was hidden.
        if (shown)
            for (OvUpdater* bar : card.GetAllInChildren<OvUpdater>()) bar->UpdateValue();
    };
    for (const std::string party : {"Coach", "Team", "Fans"}) {
        show("Container_Social_" + party, !m_nationalSelectionInfoActive);
        show("Container_Social_Selection_" + party, m_nationalSelectionInfoActive);
    }
    m_toggle->ShowEither("Button_International", "Button_Local", m_nationalSelectionInfoActive);
    RefreshRelationNotifications();
}

void ContainerSocialGUI::OnInternationalButtonClicked() {
    m_nationalSelectionInfoActive = !m_nationalSelectionInfoActive;
    SwitchSocialRelations();
}

void ContainerSocialGUI::ShowSide(bool isNational) {
    FillNow();  // which would turn to the side of his next match later
    m_nationalSelectionInfoActive = isNational;
    SwitchSocialRelations();
}

void ContainerSocialGUI::OnLuxuryClicked() { Require<MainMenu>().CenterOnLuxury(); }

void ContainerSocialGUI::RefreshRelationNotifications() {
    for (SocialGenericUpdater* bar : m_page->GetAllInChildren<SocialGenericUpdater>(true)) bar->UpdateNotification();
    UpdateInternationalToggleNotification();
}

void ContainerSocialGUI::UpdateInternationalToggleNotification() {
    if (engine::SceneObject* badge = m_toggle->ChildOptional("Notification"))
        badge->SetActive(!m_nationalSelectionInfoActive && SocialRelationNotificationUtil::HasLowSelectionRelations());
}

// --- card plays

bool ContainerSocialGUI::HasSponsors() const { return RelacionesMNG::Required().getPatrocinadores() > 0; }

void ContainerSocialGUI::OnSocialButtonClicked(const std::function<void()>& play) {
    RelacionesMNG::Required().CheckPlayRelacion() ? play() : Tell("K_SocialYouCantPlayMore");
}

void ContainerSocialGUI::OnNationalTeamSocialButtonClicked(const std::function<void()>& play) {
    OnSocialButtonClicked([&] {
        SocialRelationNotificationUtil::IsCalledUp()
            ? play()
            : Tell("K_NotSummonedNationalTeam", "K_NotSummonedNationalTeamTitle");
    });
}

void ContainerSocialGUI::OnSponsorsPlayButton() {
    OnSocialButtonClicked([this] {
        HasSponsors() ? FindThePairGameGUI::Required().OnSponsorClick()
                      : Tell("K_NoSponsorsMessage", "K_NoSponsorsMessageTitle");
    });
}

void ContainerSocialGUI::OnSponsorsRewardedPlayButton() {
    OnSocialButtonClicked([this] {
        OvPopUpMNG& popups = OvPopUpMNG::Required();
        if (!HasSponsors()) return Tell("K_NoSponsorsMessage", "K_NoSponsorsMessageTitle");
        if (CompetitionManager::Required().GetPlayerEnergyPieces() < OvValues::CARDS_PLAY_ENERGY_COST)
            return popups.ShowFadeInFadeOutPopUp(Localized("K_NoEnergy"), true);
        if (RelacionesMNG::Required().IsFull(RelacionesMNG::SPONSORS))
            return popups.ShowFadeInFadeOutPopUp(Localized("K_SocialMaxed"), true);
        RewardedVideoStart();
    });
}

void ContainerSocialGUI::RewardedVideoStart() {
    FX::Clear();
    const double now = engine::Clock::RealTime();
    RewardedVideoBridge::Request(
        RewardedVideoMNG::Placement::SOCIAL, &ContainerSocialGUI::GiveVideoReward, [now] { CancelledVideo(now); },
        &ContainerSocialGUI::VideoNotAvailable, [] { SetMusicVolume(0); });
}

void ContainerSocialGUI::GiveVideoReward() {
    RelacionesMNG& relations = RelacionesMNG::Required();
    relations.DecreaseRelacionesMax();
    relations.IncrementarRelacion(RelacionesMNG::SPONSORS, VideoPrize);
    SetMusicVolume(SoundMNG::MusicVolume);
    SoundMNG::Required().PlayMusica();
    const std::string count = PlayerPrefKeys::VIDEO_COUNT();
    engine::Settings::SetInt(count, engine::Settings::GetInt(count) + 1);
}

void ContainerSocialGUI::CancelledVideo(double requested) {
    if (engine::Clock::RealTime() - requested < RewardedVideoBridge::LeastSeconds)
        OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(Localized("K_Error_Video"));
    SetMusicVolume(SoundMNG::MusicVolume);
    SoundMNG::Required().PlayMusica();
}

void ContainerSocialGUI::VideoNotAvailable() { Tell("K_Error_Video"); }

}  // namespace kickvane
