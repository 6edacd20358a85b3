#include "game/pitch/Figures/Podium.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pitch/Basics/NPCInfo.h"
#include "game/pitch/Kits/MaterialsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(Podium);

void Podium::Show(const engine::TemplateName& podium, engine::SceneObject& pitch, const std::string& cup) {
    engine::SceneObject* made = engine::Instantiate(podium, &pitch);
    if (!made) return;
    made->SetLocalPosition({6.8F, -2.63F, 137});
    made->Require<Podium>().Dress(cup);
    // The words on the stadium's screen would look out behind the cup.
    if (engine::SceneObject* screens = pitch.DescendantOptional("Screens")) screens->SetActive(false);
}

void Podium::Dress(const std::string& cup) {
    engine::SceneObject& captain = *Child("Stand/JugadorCopa");
    m_cups = captain.Child("Cups");
    m_leftHand = captain.Descendant("rigPelotaLeft");
    m_rightHand = captain.Descendant("rigPelotaRight");
    for (engine::SceneObject* one : m_cups->Child("Copas")->Children()) one->SetActive(one->Name() == cup);

    MaterialsMNG& kits = MaterialsMNG::Required();
    const int own = PlayerMNG::Required().TShirtNumber();
    kits.SetupEquipacion(captain, own, NpcTeam::PlayerPrincipal);
    int number = 1;
    for (engine::SceneObject* mate : Child("Stand/Mates")->Children()) {
        if (++number == own) ++number;
        kits.SetupEquipacion(*mate, number, NpcTeam::Atacante);
    }
    Find<engine::ParticleSystem>("Stand/Confetti/Colours")->SetColor(kits.playerMainColor);
}

// Upright between his hands, however they are turned.
void Podium::OnLateFrame() {
    if (m_cups) m_cups->SetPosition((m_leftHand->Position() + m_rightHand->Position()) / 2);
}

}  // namespace kickvane
