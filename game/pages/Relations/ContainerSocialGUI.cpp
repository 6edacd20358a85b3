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
#include "game/system/Saving/PlayerPrefKeys.h"
#include "game/widgets/Bars/SocialUpdaters.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerSocialGUI);

using engine::Localized;

namespace {

constexpr float VideoPrize = 5;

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
    using Game = FindThePairGameGUI;
    struct Entry {
        const char* party;
        void (Game::*open)();
        bool national;
    };
    for (const Entry entry :
         {Entry{"Coach", &Game::OnEntrenadorClick, false}, Entry{"Team", &Game::OnEquipoClick, false},
          Entry{"Fans", &Game::OnFansClick, false}, Entry{"Selection_Coach", &Game::OnEntrenadorSeleccionClick, true},
          Entry{"Selection_Team", &Game::OnEquipoSeleccionClick, true},
          Entry{"Selection_Fans", &Game::OnFansSeleccionClick, true}})
        PlayButton(entry.party)->Tapped.Add(this, [this, entry] {
            const auto play = [entry] { (Game::Required().*entry.open)(); };
            entry.national ? OnNationalTeamSocialButtonClicked(play) : OnSocialButtonClicked(play);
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
    for (const char* name : {"Button_PlayCards", "Button_Video"}) {
        const engine::SceneObject& button = PlayButton("Sponsors", name)->Object();
        button.ShowEither("Button_On", "Button_Off", HasSponsors());
    }
    const bool isForNation = SocialRelationNotificationUtil::PlaysForNationNext();
    if (std::exchange(m_wasForNation, isForNation) != isForNation) m_nationalSelectionInfoActive = isForNation;
    SwitchSocialRelations();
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
