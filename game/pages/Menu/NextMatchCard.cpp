#include "game/pages/Menu/NextMatchCard.h"

#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using engine::Label;
using engine::Localized;
using engine::SceneObject;

void NextMatchCard::Update() {
    const auto match = NextFixture();
    if (!match) return;
    const CompeticionBase& competition = *NextCompetition();
    m_playerIsLocal = match->PlayerIsLocal();
    m_card->Find<Label>("Label_Competition")->SetText(CompetitionWords(competition).Title());
    ShowStage(competition);

    const FootballWorld& world = FootballWorld::Current();
    if (const EquipoBase* home = world.FindEquipo(match->EquipoLocalID()))
        ShowTeam(*m_card->Child("Team_Left"), "Sprite_Tshirt_Left", *home, m_playerIsLocal);
    if (const EquipoBase* away = world.FindEquipo(match->EquipoVisitanteID()))
        ShowTeam(*m_card->Child("Team_Right"), "Sprite_Tshirt_Right", *away, !m_playerIsLocal);
    MaterialsMNG& kits = MaterialsMNG::Required();
    kits.ResetTShirtSprites();
    kits.SetupTShirtsSprites(*match);
    ShowPositions({competition.PosicionDe(match->EquipoLocalID()), competition.PosicionDe(match->EquipoVisitanteID())});
    ShowSides();
}

void NextMatchCard::ShowSides() {
    const auto paint = [this](const char* path, bool isPlayers) {
        auto* light = m_card->Find<engine::Widget>(path);
        const float alpha = light->Alpha();
        light->SetColor(
            Colors::GetColor(isPlayers ? Colors::ColorBlue01Team : Colors::ColorOrange01Team).WithAlpha(alpha));
    };
    paint("Sides/Glow_Left", m_playerIsLocal);
    paint("Sides/Glow_Right", !m_playerIsLocal);
}

void NextMatchCard::ShowStage(const CompeticionBase& competition) {
    const bool isFinal = CompetitionWords(competition).IsFinal();
    m_card->ShowEither("Label_Final", "Label_Stage", isFinal);
    auto* stage = m_card->Find<Label>("Label_Stage");
    if (competition.IsLiga())
        stage->SetText(CompetitionWords::Matchday(competition.JornadaActual()));
    else if (!isFinal)
        stage->SetText(CompetitionWords(competition).Stage());
}

void NextMatchCard::ShowTeam(SceneObject& side, const char* shirt, const EquipoBase& team, bool isPlayers) {
    const engine::Color color = Colors::GetColor(isPlayers ? Colors::ColorBlue01Team : Colors::ColorOrange01Team);
    side.Find<Label>("Label_Team")->SetText(team.ShownName());
    for (const char* label : {"Label_Team", "Label"}) side.Find<Label>(label)->SetColor(color);
    side.Find<TeamShirt>(shirt)->ShowWorn(team);
    side.Child("Star_Team")->ShowFirst(static_cast<int>(team.CalculateTeamStars()));
}

void NextMatchCard::ShowPositions(Positions positions) {
    const bool known = positions.left >= 0 && positions.right >= 0;
    const auto show = [known](SceneObject& side, int position) {
        side.Child("Base_Position")->SetActive(known);
        side.Find<Label>("Label")->SetText(known ? std::to_string(position) : "");
    };
    show(*m_card->Child("Team_Left"), positions.left);
    show(*m_card->Child("Team_Right"), positions.right);
}

}  // namespace kickvane
