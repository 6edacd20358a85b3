/*
 * Draws the shirt icon of one side of a match into a texture of its own. RenderTShirt picks the
 * side's id by m_isHome and starts Draw, which waits, colours the shirt and pattern sprites, and
 * has the camera draw them at the end of the frame.
 */
#include "game/Avatar/TShirtRT_Generator.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Text3D.h"
#include "engine/tasks/Waits.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Challenges/ChallengeInfoState.h"
#include "game/CompetitionSystem/Encuentro.h"
#include "game/World/DataManager.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(TShirtRT_Generator);

void TShirtRT_Generator::OnCreated() {
    constexpr int Size = 256;
    m_target = Texture::MakeTarget(Size, Size, "the texture " + Object().Name());
}

void TShirtRT_Generator::RenderTShirt(const Encuentro& encuentro) {
    // The task gets the id alone, so the fixture need not live on through the waits.
    Run(Draw(m_isHome ? encuentro.EquipoLocalID() : encuentro.EquipoVisitanteID()));
}

Task<> TShirtRT_Generator::Draw(int teamID) {
    co_await Seconds(0.1);
    // Looked up after the wait, so objects that appear during it are still found. If one is
    // missing, the texture stays as it was.
    const DataManager* world = DataManager::Instance();
    const EquipoBase* team = world ? world->FindEquipo(teamID) : nullptr;
    MaterialsMNG* kits = MaterialsMNG::Instance();
    auto* camera = Object().GetInChildren<Camera>(true);
    if (!team || !kits || !camera) co_return;

    using enum ChallengeInfoState::ChallengeState;
    // In these challenge menus the colours come straight from the team. Elsewhere they are read
    // from the icon materials of MaterialsMNG, so the drawing follows the kit chosen there.
    const bool ownColours = ChallengeInfoState::IsChallengeState(MatchChallengeMenu) ||
                            ChallengeInfoState::IsChallengeState(RefleshChallengeMenu);
    const auto& icon = m_isHome ? kits->matTShirtSpriteHome : kits->matTShirtSpriteAway;
    if (auto* shirt = FindOptional<SpriteRenderer>("Shirt"))
        shirt->SetColor(ownColours ? team->ColorLocal1() : icon->GetColor("_ColorA"));
    if (auto* pattern = FindOptional<SpriteRenderer>("Pattern")) {
        pattern->SetTexture(Texture::Load("Theme/Shapes/" + MaterialsMNG::GetSpriteTShirt(team->TipoEquipacion())));
        pattern->SetColor(ownColours ? team->ColorLocal2() : icon->GetColor("_ColorB"));
    }
    co_await EndOfFrame();
    camera->SetTarget(m_target);
    // The target is set just before drawing, once the sprites have their new colours.
    camera->DrawNow();
}

}  // namespace kickvane
