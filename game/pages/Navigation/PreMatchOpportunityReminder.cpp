#include "game/pages/Navigation/PreMatchOpportunityReminder.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

using namespace engine;

static bool HasEnergy(int pieces) { return PlayerMNG::Required().EnergyPieces() >= pieces; }

bool PreMatchOpportunityReminder::ShouldCheckOpportunities() {
    return !GuideProgress::Required().PlayingTutorial() && !ChallengeInfoState::IsChallengeMatch() &&
           !ProgressionMNG::Required().IsEndSeason();
}

bool PreMatchOpportunityReminder::HasUnusedTrainingOpportunity() {
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    return ShouldCheckOpportunities() && skills.CheckEntrenar() && !skills.HasMaxSkillsAtCurrentLevel() &&
           HasEnergy(OvValues::TRAINING_ENERGY_COST);
}

bool PreMatchOpportunityReminder::HasUnusedSocialOpportunity() {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    return ShouldCheckOpportunities() && relations.EntrenamientosMax() > 0 && !relations.HasMaxRelationShips() &&
           HasEnergy(OvValues::CARDS_PLAY_ENERGY_COST);
}

std::string PreMatchOpportunityReminder::GetCurrentFixtureKey() {
    if (!CurrentSeason()) return "";
    const auto match = NextFixture();
    if (!match) return std::to_string(CareerMatches());
    return format("{}_{}_{}", CareerMatches(), match->EquipoLocalID(), match->EquipoVisitanteID());
}

bool PreMatchOpportunityReminder::IsDismissedForCurrentFixture() {
    const std::string fixture = GetCurrentFixtureKey();
    return !fixture.empty() && Settings::GetText(PlayerPrefKeys::PRE_MATCH_REMINDER_DISMISSED()) == fixture;
}

void PreMatchOpportunityReminder::TryShowBeforeMatch(const Action& onContinueMatch) {
    if (!onContinueMatch) return;
    if (IsDismissedForCurrentFixture()) return onContinueMatch();
    if (HasUnusedTrainingOpportunity()) return ShowTrainingReminder(onContinueMatch);
    if (HasUnusedSocialOpportunity()) return ShowSocialReminder(onContinueMatch);
    onContinueMatch();
}

void PreMatchOpportunityReminder::ShowTrainingReminder(const Action& onContinueMatch) {
    Show({"K_PreMatch_UnusedTraining_Body", "K_PreMatch_UnusedTraining_Title", "K_PreMatch_GoTraining",
          MainNavContainer::TRAINING},
         onContinueMatch);
}

void PreMatchOpportunityReminder::ShowSocialReminder(const Action& onContinueMatch) {
    Show({"K_PreMatch_UnusedSocial_Body", "K_PreMatch_UnusedSocial_Title", "K_PreMatch_GoSocial",
          MainNavContainer::SOCIAL},
         onContinueMatch);
}

void PreMatchOpportunityReminder::MarkDismissedForCurrentFixture() {
    const std::string fixture = GetCurrentFixtureKey();
    if (fixture.empty()) return;
    Settings::SetText(PlayerPrefKeys::PRE_MATCH_REMINDER_DISMISSED(), fixture);
}

void PreMatchOpportunityReminder::Show(const Reminder& reminder, const Action& onContinueMatch) {
    MarkDismissedForCurrentFixture();
    MenuScene* menu = MenuScene::Instance();
    const auto answer = [menu, page = reminder.page, onContinueMatch](PopUpButtons button) {
        OvPopUpMNG::Required().DismissPopUp();
        if (button != PopUpButtons::BT_OK) return onContinueMatch();
        menu->ShowMainNavPanel(true);
        menu->GetMainNavigationGUI()->CenterOnTab(page);
    };
    OvPopUpMNG::Required().ShowPopUpOkAndCancel(Localized(Wordings::Next(reminder.body)), Localized(reminder.title),
                                                Localized(reminder.go), Localized("K_PreMatch_PlayNow"),
                                                OvPopUpMNG::While(menu, answer));
}

}  // namespace kickvane
