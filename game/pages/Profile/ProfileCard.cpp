#include "game/pages/Profile/ProfileCard.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/Liga.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

using engine::Localized;
using engine::SceneObject;
using engine::Sprite;

namespace {

constexpr float GaugeSeconds = 1.5F;
constexpr int WinHeight = 72, TrophyRoom = 420;  // page units; the room that the trophies take without their wins

// From nothing to its value.
void PlayGauge(const SceneObject& gauge, float percent, float number, bool isPercent = false) {
    gauge.Child("Circle")->GetOrAdd<CircleProgressBarLerper>()->Play(0, percent, GaugeSeconds);
    auto* label = gauge.Find<LabelLerper>("Label_Num");
    label->SetFormat("0");
    label->ShowPercent(isPercent);
    label->Play(0, number, GaugeSeconds);
}
void PlayGauge(const SceneObject& gauge, int percent) {
    const auto value = static_cast<float>(percent);
    PlayGauge(gauge, value, value, true);
}

}  // namespace

void ProfileCard::DescribeFields(engine::FieldList& fields) {
    fields("trophyTemplate", m_trophyTemplate);
    fields("winTemplate", m_winTemplate);
}

void ProfileCard::OnCreated() {
    using engine::Button;
    const SceneObject& info = Info();
    info.Find<Button>("Player/Toggle_SoccerStreet")->Tapped.Add(this, &ProfileCard::OnClickToggleSoccerStreet);
    info.Find<Button>("Trophies/Button_Prev_Num")->Tapped.Add(this, &ProfileCard::OnPrevTrophyButtonClick);
    info.Find<Button>("Trophies/Button_Next_Num")->Tapped.Add(this, &ProfileCard::OnNextTrophyButtonClick);
    m_carousel = info.Find<engine::CentreOnChild>("Trophies/ScrollView_Award_Item/Grid_Awards");
    m_carousel->Centring.Add(this, &ProfileCard::OnTrophyCentered);
    info.Find<engine::ScrollView>("Trophies/ScrollView_Award_Item")->DragStarted.Add(this, [] {
        SoundMNG::Required().SoundSfxSwipeNations();
    });
}

// --- the player

void ProfileCard::SetText(const char* path, const std::string& text) {
    Info().Find<engine::Label>(path)->SetText(text);
}

void ProfileCard::FillPlayerInfo(const UserProfileData& profile) {
    SetNumber("Player/Level/Label_Level", profile.Level);
    SetText("Player/Label_Name_User", profile.Name);
    FillClub(profile);
    if (const EquipoBase* nation = DataManager::Required().FindEquipo(profile.Nation)) {
        Info().Find<Sprite>("Player/Nation/Icon")->SetSprite(std::to_string(nation->ID()));
        SetText("Player/Nation/Label", Localized(nation->TLA()));
    }
    SetText("Player/Value/Label", engine::LocalizedNumber(profile.TransferValue));
    SetNumber("Player/Goals/Label", profile.Goals);
    SetNumber("Player/Matches/Label", profile.Matches);
    FillSummaryPercentages(profile);
    FillSkills(profile);
    ShowBoots(profile.Boots);
    SetNumber("Ranking/Likes/Label", profile.Likes);
    SetNumber("Ranking/Views/Label", profile.ProfileViews);
    SetText("Ranking/Position/Label", profile.BestPosition == 0 ? "---" : std::to_string(profile.BestPosition));
    SetNumber("Ranking/Goals/Label", profile.BestGoals);
    Run(ShowLeagueIcon("Ranking/BestLeague/Icon_League", profile.BestLeague));
}

engine::Task<> ProfileCard::ShowLeagueIcon(const char* path, std::string league) {
    RankingLeaguesMNG& leagues = RankingLeaguesMNG::Required();
    if (!leagues.Initialized()) co_await leagues.GetLeagues();
    Info().Find<Sprite>(path)->SetSprite(
        leagues.GetLeagueIcon(league.empty() ? OvValues::DEFAULT_RANKING_LEAGUE : league));
}

void ProfileCard::FillClub(const UserProfileData& profile) {
    SetText("Player/Club/Label", TeamNames::OfClub(profile.Club));
    if (const auto kit = engine::Split(profile.ShirtColorData, ','); kit.size() == 3)
        Info()
            .Find<TeamShirt>("Player/Club/Shirt")
            ->Show(static_cast<TipoEquipacion>(engine::ToInt(kit[2])),
                   engine::Color::Parse("#" + kit[0]).value_or(engine::White),
                   engine::Color::Parse("#" + kit[1]).value_or(engine::White));
    const Liga* league = CurrentSeason() ? CurrentSeason()->LigaDe(profile.Club) : nullptr;
    Info().Child("Player/League")->SetActive(league != nullptr);
    if (league) SetText("Player/League/Label", CompetitionWords(*league).Title());
}

void ProfileCard::FillSummaryPercentages(const UserProfileData& profile) {
    const float skills = (profile.StatPower + profile.StatTechnique + profile.StatFreeKicks + profile.StatVision) / 4;
    const SceneObject& gauges = *Info().Child("Summary");
    PlayGauge(*gauges.Child("Training"), skills, static_cast<float>(HabilidadesMNG::Shown(skills)));
    PlayGauge(*gauges.Child("Social"), profile.SocialPercent);
    PlayGauge(*gauges.Child("LifeStyle"), profile.LifestylePercent);
}

void ProfileCard::FillSkills(const UserProfileData& profile) {
    const std::pair<const char*, float> values[] = {{"Summary/Power/Label", profile.StatPower},
                                                    {"Summary/Technique/Label", profile.StatTechnique},
                                                    {"Summary/FreeKicks/Label", profile.StatFreeKicks},
                                                    {"Summary/Vision/Label", profile.StatVision}};
    for (const auto& [path, value] : values) SetText(path, std::to_string(HabilidadesMNG::Shown(value)));
}

void ProfileCard::ShowBoots(const std::string& name) {
    const GiftLook boots = GiftLook::Of({.kind = Gift::Kind::Item, .name = name});
    const SceneObject& card = *Info().Child("Boots");
    card.ShowEither("Off", "On", boots.sprite.empty());
    if (boots.sprite.empty()) return;
    card.Find<Sprite>("On/Item")->SetSprite(boots.sprite);
    card.Find<Sprite>("On/Base_Type")->SetPaint(engine::Theme::GetPaint(boots.paint));
    card.Find<engine::Label>("On/Base_Type/Label_Type")->SetText(boots.tag);
    card.Find<engine::Label>("On/Label_Title")->SetText(boots.name);
}

void ProfileCard::OnClickToggleSoccerStreet() {
    m_wearsKit = !m_wearsKit;
    ShowOutfit();
}

void ProfileCard::ShowOutfit() {
    SceneObject& stage = *Info().Child("Player/Player3D/Stage");
    if (!m_avatar) m_avatar = engine::Instantiate(Avatar3DMNG::PlayerModel, &stage);
    Dress(*m_avatar, m_wearsKit);
    const SceneObject& toggle = *Info().Child("Player/Toggle_SoccerStreet");
    toggle.ShowEither("OutfitSoccer_On", "OutfitStreet_On", m_wearsKit);
}

// --- the trophies

void ProfileCard::FillTrophies(std::vector<TrophyCabinet::Trophy> all) {
    m_trophies = std::move(all);
    const bool none = m_trophies.empty();
    const SceneObject& cabinet = *Info().Child("Trophies");
    cabinet.Child("Empty")->SetActive(none);
    for (const char* part : {"ScrollView_Award_Item", "Button_Prev_Num", "Button_Next_Num"})
        cabinet.Child(part)->SetActive(!none);
    for (const TrophyCabinet::Trophy& trophy : m_trophies)
        engine::Instantiate(m_trophyTemplate, &m_carousel->Object())
            ->Find<Sprite>("Item_Award")
            ->SetSprite(trophy.sprite);
    m_carousel->Require<engine::Layout>().Reposition();
    if (none) return ArrangeSections();
    FillTrophyDetails(m_trophies.front());
    After(0.1F, [this] { m_carousel->CentreOn(m_carousel->Object().ChildAt(0)); });
}

void ProfileCard::OnTrophyCentered(SceneObject* centred) {
    if (!centred || m_trophies.empty()) return;
    for (SceneObject* item : m_carousel->Object().Children()) item->SetLocalScale(item == centred ? 1.0F : 0.8F);
    const int index = centred->SiblingIndex();
    const SceneObject& cabinet = *Info().Child("Trophies");
    cabinet.Find<engine::Button>("Button_Prev_Num")->SetInteractive(index > 0);
    cabinet.Find<engine::Button>("Button_Next_Num")->SetInteractive(index + 1 < static_cast<int>(m_trophies.size()));
    FillTrophyDetails(m_trophies[static_cast<std::size_t>(index)]);
}

void ProfileCard::TurnTrophy(int step) {
    const SceneObject* centred = m_carousel->Centred();
    if (SceneObject* next = centred ? m_carousel->Object().ChildAt(centred->SiblingIndex() + step) : nullptr)
        m_carousel->CentreOn(next);
}

void ProfileCard::FillTrophyDetails(const TrophyCabinet::Trophy& trophy) {
    SceneObject& list = *Info().Child("Trophies/Grid_Awards");
    list.DestroyChildren();
    for (const TrophyCabinet::Win& win : trophy.wins) {
        const SceneObject* row = engine::Instantiate(m_winTemplate, &list);
        row->Find<engine::Label>("Label_Year")->SetText(std::to_string(win.year));
        row->Find<engine::Label>("Label_Competition")->SetText(win.competition);
        row->Find<engine::Label>("Label_Team")->SetText(win.team);
        row->Find<engine::Label>("Label_Nation")->SetText(win.nation);
    }
    list.Require<engine::Layout>().Reposition();
    ArrangeSections();
}

// The cabinet is as high as its list.
void ProfileCard::ArrangeSections() {
    const int wins = Info().Child("Trophies/Grid_Awards")->ChildCount();
    auto* cabinet = Info().Find<Sprite>("Trophies");
    cabinet->SetHeight(static_cast<float>(TrophyRoom + std::max(wins, 1) * WinHeight));
    Info().Require<engine::Layout>().Reposition();
    Find<engine::ScrollView>("ScrollView_Player_Info")->Restrict();
}

}  // namespace kickvane
