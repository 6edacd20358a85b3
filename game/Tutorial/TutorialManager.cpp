/*
 * Keeps the step of the guided start and whether it is running. StartTutorialMatch sets up the
 * player, moves on to choosing a team and ends the match; the next menu load then opens the screen
 * for a new career. A profile that loads while the guide is running ends it.
 */
#include "game/Tutorial/TutorialManager.h"

#include "game/Career/PlayerMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Persistence/ProfileManager.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(TutorialManager);
}

void TutorialManager::OnStart() {
    if (ProfileManager* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.Add(this, &TutorialManager::OnProfileLoaded);
}

void TutorialManager::SetTutorialProgress(TutorialSteps step, int progress, bool) {
    CurrentStep = step;
    m_currentStepProgress = progress;
    // Compares by order in the enum: Boosters still counts as playing, while End,
    // ProfileCustomization and Negotiation do not.
    m_playingTutorial = step < TutorialSteps::End;
}

void TutorialManager::StartTutorialMatch(const std::string& playerName, int nationId, int shirtNumber) {
    if (PlayerMNG* player = PlayerMNG::Instance())
        player->InitializeVars(-1, playerName, 0, nationId, false, shirtNumber, 16);
    SetTutorialProgress(TutorialSteps::SelectTeam, 0, false);
    OvGameManager* director = OvGameManager::Instance();
    // Subscribed before FinishMatch, so that the menu load after it is not missed.
    director->OnMenuLoadCallback.AddOnce(this, &TutorialManager::StartTutorialSelectTeam);
    director->FinishMatch();
}

void TutorialManager::StartTutorialSelectTeam() {
    OvGameManager::Instance()->OnMenuLoadCallback.Remove(this, &TutorialManager::StartTutorialSelectTeam);
    Menu_Production_LS::Instance()->ShowNewCareerGUI();
}

void TutorialManager::OnProfileLoaded(int) {
    if (m_playingTutorial) FinishTutorial();
}

void TutorialManager::FinishTutorial() {
    SetTutorialProgress(TutorialSteps::End, 0, false);
    // Raised after the state has changed, so listeners already get false from PlayingTutorial.
    OnTutorialEndCallback();
}

}  // namespace kickvane
