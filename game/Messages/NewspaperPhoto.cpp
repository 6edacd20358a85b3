/*
 * Poses the player's figure on a small stage, frames it with a camera and puts the resulting
 * picture on the newspaper's page. Take picks a shot by the story, poses the figure, places the
 * camera and gives it a target sized for the page. It then returns before there is a picture: the
 * task Release waits, draws once, hands the texture to the page and destroys the object, so an
 * instance serves for one photo.
 */
#include "game/Messages/NewspaperPhoto.h"

#include <cmath>

#include "engine/figures/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/TextureView.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/CompetitionScreens/CompetitionRows.h"
#include "game/CompetitionSystem/CupSprite.h"
#include "game/Match/PartidoMNG.h"
#include "game/Messages/MessageNewspaper.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(NewspaperPhoto);

using engine::SceneObject;

// How he stands at which moment of a clip, and which part of him is in the picture.
struct NewspaperPhoto::Shot {
    const char* pose;
    float moment;         // 0 to 1
    // In scene units: bottom 2.8 and height 8.6 show what lies between 2.8 and 11.4.
    float bottom, height; // of the picture, above the ground
    bool inKit = true, inStadium = true;
    float turn = 0;       // degrees
};

// The kind of story decides first; the match is consulted for a shocking result and for kinds
// without a case of their own.
NewspaperPhoto::Shot NewspaperPhoto::ShotFor(const MessageNewspaper& story) {
    using enum MSG_NewsTypes;
    const Shot cheers{"AnimAnimar", 0.4F, 2.8F, 8.6F}, jumps{"AnimSaltos", 0.5F, 3, 9.4F},
        ready{"IdleFutbol", 0.1F, 3.4F, 5.8F}, despairs{"AnimDobleManos", 0.5F, 3.6F, 6}, shrugs{"AnimManos", 0.4F, 3.2F, 6};
    const float rating = PartidoMNG::Instance()->getCalificacion();
    switch (story.Type) {
        case NEWS_STARMAN: return {"AnimCorrerRodillas", 0.5F, -0.2F, 7};
        case NEWS_COMPETITION_WON: return {"Copa", 0.4F, 3, 9.4F};
        case NEWS_PLAYER_AWARDS: return {"AnimAnimar", 0.3F, 3, 7.2F, false, false};
        case NEWS_DEBUT:
        case NEWS_TRANSFERRED:
        case NEWS_TUTORIALWELCOME: return {"Idle", 0.1F, 3.4F, 5.8F, true, true, -12};
        case QUORE_GADGETS:
        case QUORE_HOUSES:
        case QUORE_VEHICLES: return {"AnimAnimar", 0.4F, 2.8F, 8.6F, false, false};
        case QUORE_STYLELOW:
        case NEWS_TRANSFER_RUMOUR: return {"Standing idle", 0.1F, 3.4F, 5.8F, false, false};
        case QUORE_GAMBLING:
        case NEWS_MANIPULATION: return {"AnimDobleManos", 0.5F, 3.6F, 6, false, false};
        case NEWS_BADRELATIONSHIP: return {"AnimManos", 0.4F, 3.2F, 6, true, false};
        // A draw has a difference of 0 and so counts as a reason to despair.
        case NEWS_SHOCKINGRESULT: return PartidoMNG::Instance()->GetGoalsDifference() > 0 ? jumps : despairs;
        // The limits belong to the better pose: 7 cheers, 6.9 and 5 stand ready, 3 shrugs, 2.9
        // despairs.
        default: return rating >= 7 ? cheers : rating >= 5 ? ready : rating >= 3 ? shrugs : despairs;
    }
}

void NewspaperPhoto::Take(engine::TextureView& page, const MessageNewspaper& story) {
    const Shot shot = ShotFor(story);
    Pose(shot);
    Child("Stadium")->SetActive(shot.inStadium);
    // In radians, as std::tan expects. The distance below fits a camera with a vertical field of
    // view of 30 degrees.
    constexpr float HalfAngle = 15 * 3.14159265F / 180;
    auto* camera = Object().GetInChildren<engine::Camera>(true);
    // Centres the picture's height and steps back until it fills the view. For bottom 2.8 and
    // height 8.6 the camera is at 2.8 + 4.3 = 7.1, at a distance of 4.3 / tan 15° = about 16.
    camera->Object().SetLocalPosition({camera->Object().LocalPosition().x, shot.bottom + shot.height / 2,
                                       shot.height / 2 / std::tan(HalfAngle)});
    constexpr float PixelsPerUnit = 1.5F;
    // A page 201 units wide gets 301 pixels; the cast drops the fraction.
    const auto pixels = [](float units) { return static_cast<int>(units * PixelsPerUnit); };
    camera->SetTarget(engine::Texture::MakeTarget(pixels(page.Size().x), pixels(page.Size().y), "the newspaper's photo"));
    Run(Release(&page));
}

void NewspaperPhoto::Pose(const Shot& shot) {
    Avatar3DMNG& wardrobe = *Avatar3DMNG::Instance();
    SceneObject* footballer = wardrobe.PlaceAvatar(*Child("Footballer"), shot.inKit);
    // Without a figure the photo is still taken, just with nobody posed in it.
    if (!footballer) return;
    const auto& competition = PartidoMNG::Instance()->getCurrentCompetition();
    const EquipoBase* nation = competition && competition->IsCompeticionSelecciones()
                                   ? FootballWorld::Current().FindEquipo(PlayerMNG::Instance()->NacionID())
                                   : nullptr;
    // The national kit goes on over what PlaceAvatar chose, and just while the current competition
    // is one of national teams.
    if (shot.inKit && nation) wardrobe.WearKit(*footballer, *nation, PlayerMNG::Instance()->TShirtNumber());
    footballer->SetLocalRotation(engine::Quaternion::Euler({0, shot.turn, 0}));
    auto* animator = footballer->Get<engine::Animator>();
    animator->SetPlan("Assets/ArtRes/Animators/Menu_Photo");
    // Speed 0 holds the clip at the chosen moment; otherwise he would move on during the frames
    // before the picture is drawn.
    animator->SetSpeed(0);
    animator->Play(shot.pose, shot.moment);
}

// Once he has taken his pose.
engine::Task<> NewspaperPhoto::Release(engine::Ref<engine::TextureView> page) {
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    auto* camera = Object().GetInChildren<engine::Camera>(true);
    camera->DrawNow();
    // The page may have gone during the wait. The stage is destroyed either way.
    if (page) page->SetTexture(camera->Target());
    Object().Destroy();
}

}  // namespace kickvane
