#include "game/pitch/Plays/PlayVariation.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "game/pitch/Basics/JugadaParams.h"

namespace kickvane {

using namespace engine;

PlayVariation PlayVariation::Draw() {
    constexpr float MostAside = 0.07F;
    PlayVariation variation;
    variation.m_mirrored = Random::Int(0, 2) == 0;
    variation.m_aside = Random::Real(-MostAside, MostAside);
    variation.m_view = PlayView::AnotherAngle();
    return variation;
}

PlayView::Angle PlayVariation::ViewOf(const SceneObject& play) const {
    PlayView::Angle view = m_view;
    if (JugadaParams::Is(play, JugadaParams::Pase)) view.top = PlayView::Angle().top;
    return view;
}

void PlayVariation::Apply(SceneObject& play) const {
    const bool passes = JugadaParams::Is(play, JugadaParams::Pase);
    for (SceneObject* child : play.Children())
        if (child->Name().starts_with("Carrera"))  // the points of somebody's way
            for (SceneObject* point : child->Children()) Move(*point, true);
        else  // before a shot the goal lies aside; a pass has all in the picture only where it was aimed
            Move(*child, passes || child->Name() != "Pelota");
}

void PlayVariation::Move(SceneObject& thing, bool turns) const {
    constexpr float CornerKicks = -79.6F;  // lie where they have to
    constexpr float Widest = 132;          // still on the pitch
    Vector3 place = thing.LocalPosition(), ahead = thing.LocalRotation() * Forward;
    if (m_mirrored) {
        place.x = -place.x;
        ahead.x = -ahead.x;
    }
    const float widest = std::max(std::abs(place.x), Widest);
    place.x = std::clamp(place.x + m_aside * (place.z - CornerKicks), -widest, widest);
    if (turns) ahead.x += m_aside * ahead.z;
    thing.SetLocalPosition(place);
    thing.SetLocalRotation(Quaternion::LookAlong(ahead));
}

}  // namespace kickvane
