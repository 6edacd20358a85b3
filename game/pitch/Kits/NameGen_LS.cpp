#include "game/pitch/Kits/NameGen_LS.h"

#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/World/Encuentro.h"
#include "game/pitch/Kits/NameRT_Generator.h"
#include "game/pitch/Kits/TShirtRT_Generator.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

ENGINE_COMPONENT(NameGen_LS);

namespace {
constexpr float SoonSeconds = 0.1F, ProfileSeconds = 0.25F;
}

void NameGen_LS::OnCreated() {
    m_player = Find<NameRT_Generator>("NameGen_Player");
    m_introPlayer = Find<NameRT_Generator>("NameGen_IntroPlayer");
    m_team = Find<NameRT_Generator>("NameGen_Team");
    m_homeShirt = Find<TShirtRT_Generator>("HomeTShirtGen");
    m_awayShirt = Find<TShirtRT_Generator>("AwayTShirtGen");
}

void NameGen_LS::OnStart() {
    Director::Required().OnMatchLoadCallback.AddOnce(this, &NameGen_LS::OnMatchStart);
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &NameGen_LS::OnProfileLoaded);
}

void NameGen_LS::SetPlayerName(const std::string& name) { m_player->Name = name; }
void NameGen_LS::RenderPlayerName() { After(SoonSeconds, &NameGen_LS::DrawPlayer); }
void NameGen_LS::DrawPlayer() { m_player->Render(); }

void NameGen_LS::RenderIntroPlayerName(const std::string& name) {
    m_introPlayer->Name = name;
    After(SoonSeconds, [this] { m_introPlayer->Render(); });
}

void NameGen_LS::OnProfileLoaded(int) {
    SetPlayerName(PlayerMNG::Required().getName());
    After(ProfileSeconds, &NameGen_LS::DrawPlayer);
}

std::shared_ptr<Encuentro> NameGen_LS::NextMatch() {
    if (const GuideProgress& tutorial = GuideProgress::Required(); tutorial.OnTutorialMatch())
        return tutorial.TutorialFixture;
    return ChallengeInfoState::ComingMatch();
}

void NameGen_LS::OnMatchStart() {
    // The profile of another player leaves his name in the texture.
    SetPlayerName(PlayerMNG::Required().getName());
    DrawPlayer();
    m_encuentro = NextMatch();
    if (!m_encuentro) return;
    m_homeShirt->RenderTShirt(*m_encuentro);
    m_awayShirt->RenderTShirt(*m_encuentro);
    m_team->Name = DataManager::Required().GetEquipo(m_encuentro->EquipoLocalID()).ShownName();
    After(ProfileSeconds, [this] { m_team->Render(); });
}

std::shared_ptr<engine::Texture> NameGen_LS::FindShirt(int teamID) const {
    const bool isOfLastMatch = m_encuentro && m_encuentro == PartidoMNG::Required().getCurrentEncuentro();
    if (!isOfLastMatch || !m_encuentro->Plays(teamID)) return nullptr;
    return (teamID == m_encuentro->EquipoLocalID() ? m_homeShirt : m_awayShirt)->TargetTexture();
}

}  // namespace kickvane
