/*
 * Feeds names and fixtures to the generators that draw them into textures. OnStart looks up the
 * generators and subscribes to the match and profile events; from then on a loaded profile redraws
 * the player's name, and a loading match redraws both shirts and the home side's name. Names are
 * set at once but rendered after a short delay. Generators are optional, and a missing one just
 * leaves out its own drawing.
 */
#include "game/Avatar/NameGen_LS.h"

#include "game/Avatar/MaterialsMNG.h"
#include "game/Avatar/NameRT_Generator.h"
#include "game/Avatar/TShirtRT_Generator.h"
#include "game/Career/PlayerMNG.h"
#include "game/Challenges/ChallengeInfoState.h"
#include "game/Challenges/ChallengeMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Encuentro.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/OvGameManager.h"
#include "game/Persistence/ProfileManager.h"
#include "game/World/DataManager.h"

namespace kickvane {

ENGINE_COMPONENT(NameGen_LS);

namespace {
constexpr float SoonSeconds = 0.1F, ProfileSeconds = 0.25F;
}

// The player's target texture is handed to MaterialsMNG here already, before anything has been
// rendered into it. DrawPlayer hands it over again, which covers a MaterialsMNG that did not exist
// yet at this point.
void NameGen_LS::OnStart() {
    m_player = FindOptional<NameRT_Generator>("NameGen_Player");
    m_introPlayer = FindOptional<NameRT_Generator>("NameGen_IntroPlayer");
    m_team = FindOptional<NameRT_Generator>("NameGen_Team");
    m_homeShirt = FindOptional<TShirtRT_Generator>("HomeTShirtGen");
    m_awayShirt = FindOptional<TShirtRT_Generator>("AwayTShirtGen");
    if (OvGameManager* director = OvGameManager::Instance())
        director->OnMatchLoadCallback.AddOnce(this, &NameGen_LS::OnMatchStart);
    if (ProfileManager* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &NameGen_LS::OnProfileLoaded);
    if (MaterialsMNG* kits = MaterialsMNG::Instance(); kits && m_player)
        kits->SetNameTexture(m_player->TargetTexture());
}

void NameGen_LS::SetPlayerName(const std::string& name) {
    if (m_player) m_player->Name = name;
}
void NameGen_LS::RenderPlayerName() { After(SoonSeconds, &NameGen_LS::DrawPlayer); }

void NameGen_LS::DrawPlayer() {
    if (!m_player) return;
    if (MaterialsMNG* kits = MaterialsMNG::Instance()) kits->SetNameTexture(m_player->TargetTexture());
    m_player->Render();
}

// The name is stored before the delay, so if two calls come close together both renders show the
// later name.
void NameGen_LS::RenderIntroPlayerName(const std::string& name) {
    if (!m_introPlayer) return;
    m_introPlayer->Name = name;
    After(SoonSeconds, [this] { m_introPlayer->Render(); });
}

// The name is taken from PlayerMNG when there is one; the drawing is scheduled either way, with
// whatever name the generator holds by then.
void NameGen_LS::OnProfileLoaded(int) {
    if (const PlayerMNG* player = PlayerMNG::Instance()) SetPlayerName(player->getName());
    After(ProfileSeconds, &NameGen_LS::DrawPlayer);
}

// In the two match states of a challenge its own match comes first, provided that it has one.
// Otherwise it is the next match of the player in the current season, or null without a season.
std::shared_ptr<Encuentro> NameGen_LS::NextMatch() {
    using enum ChallengeInfoState::ChallengeState;
    const ChallengeMNG* events = ChallengeMNG::Instance();
    if (events && (ChallengeInfoState::IsChallengeState(MatchChallengeMenu) ||
                   ChallengeInfoState::IsChallengeState(PlayingMatchChallenge)))
        if (events->State().MatchData) return events->State().MatchData;
    const CompetitionManager* season = CompetitionManager::Instance();
    return season && season->TemporadaActual() ? season->TemporadaActual()->GetSiguienteEncuentroJugador() : nullptr;
}

void NameGen_LS::OnMatchStart() {
    m_encuentro = NextMatch();
    const DataManager* world = DataManager::Instance();
    if (!m_encuentro || !world) return;
    // The shirts come before the checks for the home side's name, so they are drawn even when that
    // side or its name generator is missing.
    for (TShirtRT_Generator* shirt : {m_homeShirt.Get(), m_awayShirt.Get()})
        if (shirt) shirt->RenderTShirt(*m_encuentro);
    const EquipoBase* home = world->FindEquipo(m_encuentro->EquipoLocalID());
    if (!m_team || !home) return;
    m_team->Name = home->ShownName();
    After(ProfileSeconds, [this] { m_team->Render(); });
}

}  // namespace kickvane
