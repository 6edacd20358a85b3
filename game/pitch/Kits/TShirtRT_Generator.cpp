#include "game/pitch/Kits/TShirtRT_Generator.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Text3D.h"
#include "engine/tasks/Waits.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/World/Encuentro.h"
#include "game/pitch/Kits/MaterialsMNG.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TShirtRT_Generator);

void TShirtRT_Generator::OnCreated() {
    constexpr int Size = 256;
    m_target = Texture::MakeTarget(Size, Size, "the texture " + Object().Name());
}

void TShirtRT_Generator::RenderTShirt(const Encuentro& encuentro) {
    Run(Draw(m_isHome ? encuentro.EquipoLocalID() : encuentro.EquipoVisitanteID()));
}

void TShirtRT_Generator::SettingsColors(const EquipoBase& team) {
    using enum ChallengeInfoState::ChallengeState;
    const bool firstKit = ChallengeInfoState::IsChallengeState(MatchChallengeMenu) ||
                          ChallengeInfoState::IsChallengeState(RefleshChallengeMenu);
    const MaterialsMNG& kits = MaterialsMNG::Required();
    const auto& icon = m_isHome ? kits.matTShirtSpriteHome : kits.matTShirtSpriteAway;
    Find<SpriteRenderer>("Shirt")->SetColor(firstKit ? team.ColorLocal1() : icon->GetColor("_ColorA"));
    Find<SpriteRenderer>("Pattern")->SetColor(firstKit ? team.ColorLocal2() : icon->GetColor("_ColorB"));
}

Task<> TShirtRT_Generator::Draw(int teamID) {
    co_await Seconds(0.1);
    if (const EquipoBase* team = DataManager::Required().FindEquipo(teamID)) {
        Find<SpriteRenderer>("Pattern")->SetTexture(
            Texture::Load("Theme/Shapes/" + MaterialsMNG::GetSpriteTShirt(team->TipoEquipacion())));
        SettingsColors(*team);
    }
    co_await EndOfFrame();
    auto& camera = Object().RequireInChildren<Camera>(true);
    camera.SetTarget(m_target);
    camera.DrawNow();
}

}  // namespace kickvane
