#include "game/pages/Newspaper/NewsPaperGUI.h"

#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/AfterMatch/GetAMatch.h"
#include "game/pages/AfterMatch/PostMatchGUI.h"
#include "game/pages/Competitions/CompetitionRows.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Newspaper/HighlightsMNG.h"
#include "game/pages/Newspaper/NewspaperPhoto.h"
#include "game/pages/Platform/ShareButtons.h"
#include "game/pages/Relations/ContainerSocialGUI.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(NewsPaperGUI);

using engine::Label;
using engine::Localized;
using engine::SceneObject;

void NewsPaperGUI::DescribeFields(engine::FieldList& fields) {
    fields("page", m_pageTemplate);
    fields("photo", m_photoTemplate);
}

void NewsPaperGUI::OnStart() {
    Paper().Find<engine::Button>("Button_Continue")->Tapped.Add(this, &NewsPaperGUI::OnButtonNewspaperContinue);
}

SceneObject& NewsPaperGUI::Paper() const { return *Child("Panel_PostMatch/Container_Post_Newspaper"); }

// --- when it comes

void NewsPaperGUI::ShowNewspaper() {
    constexpr float Delay = 0.3F;
    m_week = MessagesMNG::Required().MatchWeek();
    Open(Delay);
}

void NewsPaperGUI::ShowNewspaperDirect() {
    constexpr float AfterLoading = 1.3F;
    m_week = 0;
    Open(AfterLoading);
}

void NewsPaperGUI::Open(float delaySeconds) {
    SetMessage();
    if (m_story.Type == MSG_NewsTypes::NEWS_EMPTY) return OnButtonNewspaperContinue();
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::Newspaper);
    MenuScene::Required().HideMainNavPanel();
    Child("Panel_PostMatch")->SetActive(true);
    Require<HeaderMatchGUI>().SetShown(false);
    Paper().SetActive(true);
    Paper().Require<ShareButtons>().EnableShareButton();
    SetTutorialMessage();
    After(delaySeconds, &NewsPaperGUI::PlayNewspaper);
}

// The pages that the guide brings are not for sharing.
void NewsPaperGUI::SetTutorialMessage() {
    if (m_story.Type == MSG_NewsTypes::NEWS_TUTORIALFIRSTNEWS || m_story.Type == MSG_NewsTypes::NEWS_TUTORIALWELCOME)
        Paper().Require<ShareButtons>().DisableShareButton();
}

void NewsPaperGUI::PlayNewspaper() {
    SoundMNG::Required().SoundSfxNewspaperDrop();
    for (auto* tween : Paper().Child("Container_Newspaper")->GetAllInChildren<engine::Tween>(true))
        tween->PlayForward();
}

// --- the page

void NewsPaperGUI::GrabReferences() {
    SceneObject& holder = *Paper().Child("Container_Newspaper");
    for (SceneObject* before : holder.Children()) before->Destroy();
    m_page = engine::Instantiate(m_pageTemplate, &holder);
    m_page->SetName("Newspaper");
    m_containersNews.clear();
    using Layout = NewspaperContainerCNEWS::ContainerCNEWSType;
    for (std::size_t type = 0; type < engine::EnumNames<Layout>.size(); ++type)
        m_containersNews.emplace_back(*m_page, static_cast<Layout>(type));
}

void NewsPaperGUI::SetMessage() {
    m_story = MessagesMNG::Required().NewsPaper_GenerateMessages();
    if (m_story.Type == MSG_NewsTypes::NEWS_EMPTY) return;
    GrabReferences();
    SetHeader();
    UpdateRanMatch();
    SetMessageFooter();
    for (NewspaperContainerCNEWS& layout : m_containersNews) {
        if (!layout.IsContainerMessageType(m_story.Type)) continue;
        layout.SetContainerWithMessage(m_story);
        if (const SceneObject& brief = *layout.Container().Child("Container_Brief"); brief.IsActiveSelf())
            brief.Find<Label>("Label_Brief")->SetText(HighlightsMNG::Required().GetRandomHighlight());
        if (SceneObject* photographer = engine::Instantiate(m_photoTemplate, &Object()))
            photographer->Require<NewspaperPhoto>().Take(layout.Container(), m_story);
    }
}

void NewsPaperGUI::SetHeader() const {
    const Temporada& season = *CompetitionManager::Required().TemporadaActual();
    m_page->Find<Label>("Container_Header/Label_Date")
        ->SetText(engine::format("{} - {}",
                                 Localized("K_WeekNumber", std::to_string(m_week ? m_week : season.SemanaVisible())),
                                 season.AñoActual() + CompetitionRows::YearBeforeTheCareer));
}

void NewsPaperGUI::UpdateRanMatch() {
    const auto& competition = PartidoMNG::Required().getCurrentCompetition();
    const bool isAfterMatch = competition && !ProgressionMNG::Required().IsEndSeason() &&
                              Messages_Newspaper::LookOf(m_story.Type)->pose != NewspaperPose::Signed &&
                              m_story.Type != MSG_NewsTypes::NEWS_TUTORIALFIRSTNEWS;
    m_ranMatch = isAfterMatch ? GetAMatch(*competition) : nullptr;
}

// What happened elsewhere, and a line for fun.
void NewsPaperGUI::SetMessageFooter() {
    using enum MSG_NewsTypes;
    SceneObject& footer = *m_page->Child("Container_Footer");
    const auto highlight = [] {
        constexpr int FitsInOne = 44;
        return NewspaperContainerCNEWS::InTwoLines(HighlightsMNG::Required().GetRandomHighlight(), FitsInOne);
    };
    footer.Find<Label>("Label_Footer_01")->SetText(highlight());

    const auto& match = m_ranMatch;
    footer.Child("Container_Match")->SetActive(match != nullptr);
    auto* line = footer.Find<Label>("Label_Footer_02");
    line->Object().SetActive(!match);
    if (!match)
        return line->SetText(m_story.Type == NEWS_TRANSFERRED ? Localized("K_NewsTransferFooter") : highlight());
    footer.Find<Label>("Container_Match/Label_Footer_Team_01")
        ->SetText(CompetitionRows::TeamName(match->EquipoLocalID()));
    footer.Find<Label>("Container_Match/Label_Footer_Result")
        ->SetText(engine::LocalizedScore(match->GolesLocal(), match->GolesVisitante()));
    footer.Find<Label>("Container_Match/Label_Footer_Team_02")
        ->SetText(CompetitionRows::TeamName(match->EquipoVisitanteID()));
}

// --- what follows

namespace {

// One after the other, so that he sees them fall.
engine::Task<> ExecUpdateRelations(engine::OrderedMap<std::string, int> percents) {
    constexpr float UntilSeen = 1, Between = 0.5F;
    co_await engine::Seconds(UntilSeen);
    for (const auto& [relation, percent] : percents) {
        PendingRewardsMNG::Required().Pay(relation);
        co_await engine::Seconds(Between);
    }
    PendingRewardsMNG::Required().CloseMatch();
}

}  // namespace

// Before his first match the guide takes over.
static bool IsBeforeFirstMatch() {
    const auto& tutorial = TutorialManager::Required();
    return tutorial.PlayingTutorial() && tutorial.CurrentStep < TutorialManager::TutorialSteps::FirstMatch;
}

void NewsPaperGUI::OnButtonNewspaperContinue() {
    if (IsBeforeFirstMatch()) {
        CloseNewspaper();
        MenuScene::Required().ShowMainNavPanel(true);
        return TutorialManager::Required().StartFirstMatchTutorial();
    }
    const bool isBackInMenu = ProgressionMNG::Required().NextEndPage() == ProgressionMNG::EndPage::None;
    CloseNewspaper();
    Require<PostMatchGUI>().Leave();
    if (m_story.relationships.IsEmpty()) return PendingRewardsMNG::Required().CloseMatch();
    if (isBackInMenu) {
        MainMenu& menu = *MenuScene::Required().GetMainNavigationGUI();
        menu.CenterOnTab(MainNavContainer::SOCIAL);
        menu.Require<ContainerSocialGUI>().ShowSide(m_story.relationships.Has(RelacionesMNG::NAT_COACH));
    }
    // This screen is about to go.
    MessagesMNG::Required().Run(ExecUpdateRelations(m_story.relationships));
}

void NewsPaperGUI::CloseNewspaper() {
    Paper().SetActive(false);
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
}

std::string NewsPaperGUI::GetImg() {
    const bool isGossip = engine::EnumName(MessagesMNG::LastMessage().Type).starts_with("QUORE");
    return BuildSettings::PostPictures() + (isGossip ? "/gossip.png" : "/news.png");
}

void NewsPaperGUI::CallSponsors() { PatrocinadoresMNG::Required().CheckSponsors(); }

}  // namespace kickvane
