/*
 * Composes the newspaper's photo of two pictures taken on one stage: a coarse one of the stadium
 * for the background and a sharp one of the footballer in front. Take chooses the shot, poses him,
 * places the camera and starts Release. That task spreads the dressing of the stadium and the
 * drawing over several frames, fills the two views of the layout and destroys the object. Since
 * the page may close between frames, the views are held as Refs and the photo's is checked again
 * after waits.
 */
#include "game/Messages/Screens/NewspaperPhoto.h"

#include <cmath>

#include "engine/figures/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Recent.h"
#include "engine/tasks/Waits.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/HomeGround.h"
#include "game/Avatar/MaterialsMNG.h"
#include "game/Career/PlayerMNG.h"
#include "game/Match/PartidoMNG.h"
#include "game/Messages/MessageNewspaper.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

ENGINE_COMPONENT(NewspaperPhoto);

using engine::SceneObject;
using engine::TextureView;
using enum MSG_NewsTypes;

// How he stands at which moment of a clip, and which part of him is in the picture.
struct NewspaperPhoto::Shot {
    const char* pose;
    float moment;          // 0 to 1
    // In scene units; a negative bottom takes in some ground, so -0.4 with a height of 7.6 reaches
    // up to 7.2.
    float bottom, height;  // of the picture, above the ground
    bool inKit = true;
    float turn = 0;  // degrees
};

// Kinds with a fixed mood have their own shot; the others go by the rating, the result or the goal
// difference of the match.
NewspaperPhoto::Shot NewspaperPhoto::ShotFor(const MessageNewspaper& story) {
    const Shot slides{"AnimCorrerRodillas", 0.5F, -0.4F, 7.6F}, cheers{"AnimAnimar", 0.4F, 3.4F, 7.6F},
        jumps{"AnimSaltos", 0.5F, 4.4F, 8.6F}, ready{"IdleFutbol", 0.1F, 3.4F, 5.8F},
        shrugs{"AnimManos", 0.15F, 3.2F, 6}, despairs{"AnimDobleManos", 0.21F, 3.6F, 5.8F};
    const float rating = PartidoMNG::Required().getCalificacion();
    const bool hasLost = PartidoMNG::Required().HasLost();  // then nobody celebrates
    switch (story.Type) {
        case NEWS_TUTORIALFIRSTNEWS:
            // Slides even after a defeat, unlike the star of the match below.
            return slides;
        case NEWS_STARMAN:
            return hasLost ? ready : slides;
        case NEWS_COMPETITION_WON:
            return {"Copa", 0.4F, 4.8F, 8.6F};
        case NEWS_PLAYER_AWARDS:
            return {"AnimAnimar", 0.3F, 3.4F, 6.4F, false};
        case NEWS_DEBUT:
        case NEWS_TRANSFERRED:
        case NEWS_TUTORIALWELCOME:
            return {"Idle", 0.1F, 3.4F, 5.8F, true, -12};
        case QUORE_GADGETS:
        case QUORE_HOUSES:
        case QUORE_VEHICLES:
            return {"AnimAnimar", 0.4F, 3.4F, 7.6F, false};
        case QUORE_STYLELOW:
        case NEWS_TRANSFER_RUMOUR:
            return {"Standing idle", 0.1F, 3.4F, 5.8F, false, 20};
        case QUORE_GAMBLING:
        case NEWS_MANIPULATION:
            return {"AnimDobleManos", 0.21F, 3.6F, 5.8F, false};
        case NEWS_BADRELATIONSHIP:
            return shrugs;
        case NEWS_SHOCKINGRESULT:
            // A draw, with a difference of 0, counts as a disappointment.
            return PartidoMNG::Required().GetGoalsDifference() > 0 ? jumps : despairs;
        default:
            // A defeat takes away just the cheering: a rating of 8 then falls through to ready,
            // while 4 shrugs and 2 despairs with or without it.
            return rating >= 7 && !hasLost ? cheers : rating >= 5 ? ready : rating >= 3 ? shrugs : despairs;
    }
}

// Then his new club counts, not the match before.
static bool HasSigned(const MessageNewspaper& story) {
    // Asked for both the ground and the kit, so that the two agree on which club is shown.
    return story.Type == NEWS_DEBUT || story.Type == NEWS_TRANSFERRED || story.Type == NEWS_TUTORIALWELCOME;
}

void NewspaperPhoto::Take(SceneObject& layout, const MessageNewspaper& story) {
    const Shot shot = ShotFor(story);
    // A plain result needs no figure. The layout tells by its result container whether he must
    // wear what he wore in that match.
    if (story.Type != NEWS_RESULT) Pose(shot, story, layout.ChildOptional("Container_Result") != nullptr);
    constexpr float HalfAngle = 15 * 3.14159265F / 180;
    auto& camera = Object().RequireInChildren<engine::Camera>(true);
    // Set here in degrees, 30 in all, so that the distance computed next really makes the shot's
    // height fill the picture.
    camera.SetFieldOfView(2 * HalfAngle * 180 / 3.14159265F);
    // The sideways shift grows with the height and so is the same share of the picture in each
    // shot. For bottom 3.4 and height 7.6 it is about -3.3, with the camera at 3.4 + 3.8 = 7.2 and
    // a distance of 3.8 / tan 15° = about 14.2.
    camera.Object().SetLocalPosition(
        {-shot.height * 0.44F, shot.bottom + shot.height / 2, shot.height / 2 / std::tan(HalfAngle)});
    const auto& match = PartidoMNG::Required().getCurrentEncuentro();
    // The ground is that of the home side, which may be the opponent; without a match, or after
    // signing, it is that of his own club.
    const int ground = match && !HasSigned(story) ? match->EquipoLocalID() : PlayerMNG::Required().EquipoID();
    Run(Release(layout.Find<TextureView>("Photo"), layout.Find<TextureView>("Background"), ground));
}

// In the colours of the club whose ground it is.
void NewspaperPhoto::DressStadium(int ground) const {
    const EquipoBase* host = FootballWorld::Current().FindEquipo(ground);
    MaterialsMNG& kits = MaterialsMNG::Required();
    // An unknown club leaves the stadium as it stands.
    if (!host) return;
    kits.SetColorHomeTeamToCrowdAndFlags(host->ColorLocal1(), host->ColorLocal2());
    kits.SetupFlags(Object().Descendant("Banderas"), Object().Descendant("BanderasAnim"));
    kits.SetupGrass(host->ID());
    Object().RequireInChildren<HomeGround>(true).Furnish(*host);
}

void NewspaperPhoto::Pose(const Shot& shot, const MessageNewspaper& story, bool showsResult) {
    Avatar3DMNG& wardrobe = Avatar3DMNG::Required();
    SceneObject* footballer = wardrobe.PlaceAvatar(*Child("Footballer"), shot.inKit);
    if (!footballer) return;
    // The first news shows him for his nation whatever the match was; otherwise the match decides,
    // unless he has just signed.
    const bool isForNation =
        story.Type == NEWS_TUTORIALFIRSTNEWS || (PartidoMNG::Required().IsForNation() && !HasSigned(story));
    // By name: his profile doesn't know a club yet that he has just signed with.
    const PlayerMNG& player = PlayerMNG::Required();
    const EquipoBase* team = FootballWorld::Current().FindEquipo(isForNation ? player.NacionID() : player.EquipoID());
    // The result comes before the shot: beside a score he wears the match's kit even in a shot
    // meant for his own clothes.
    if (team && showsResult)
        wardrobe.WearPlayedKit(*footballer, *team, player.TShirtNumber());
    else if (team && shot.inKit)
        wardrobe.WearKit(*footballer, *team, player.TShirtNumber());
    footballer->SetLocalRotation(engine::Quaternion::Yaw(shot.turn));
    auto& animator = footballer->Require<engine::Animator>();
    animator.SetPlan("Assets/ArtRes/Animators/Menu_Photo");
    // Keeps him still at the chosen moment while Release lets frames pass.
    animator.SetSpeed(0);
    animator.Play(shot.pose, shot.moment);
    if (story.Type != NEWS_COMPETITION_WON) return;
    SceneObject& cups = *Child("Footballer/Copas");
    cups.SetActive(true);
    // The cup is chosen by its object's name; if none is called like the story's image, he holds
    // up none.
    for (SceneObject* cup : cups.Children()) cup->SetActive(cup->Name() == story.Img);
}

// Once he has taken his pose. The stadium behind him is out of focus: a smaller picture, drawn larger. Each has a frame
// of its own, since it may be seen for the first time.
engine::Task<> NewspaperPhoto::Release(engine::Ref<TextureView> photo, engine::Ref<TextureView> background,
                                       int ground) {
    // Pixels per unit of the page: a view 300 units wide gets 450 pixels when sharp and 135 when
    // blurred.
    constexpr float Sharp = 1.5F, Blurred = 0.45F;
    co_await engine::NextFrame();
    DressStadium(ground);  // the page and he were enough for one frame
    co_await engine::NextFrame();
    if (!photo) co_return;
    SceneObject &stadium = *Child("Stadium"), &footballer = *Child("Footballer");
    std::shared_ptr<engine::Texture> behind;
    // A background that already has a picture keeps it, and the stadium isn't drawn at all.
    if (!background->HasPicture()) {
        co_await engine::Recent::Prepare(stadium);
        if (!photo) co_return;
        // Hidden, or he would appear a second time, blurred, behind himself.
        footballer.SetActive(false);
        behind = Expose(Blurred, *background);
        co_await engine::NextFrame();
        if (!photo) co_return;
        footballer.SetActive(true);
    }
    // The sharp picture leaves out the stadium, which the background view supplies.
    stadium.SetActive(false);
    photo->SetTexture(Expose(Sharp, *photo));
    // Held back until now, so that both views change without a frame between them.
    if (behind) background->SetTexture(behind);
    footballer.SetActive(false);
    co_await engine::NextFrame();
    engine::Recent::DoneWith(stadium);
    Object().Destroy();
}

// Makes a new target at each call; with a shared one, the sharp picture would overwrite the
// stadium drawn before it.
std::shared_ptr<engine::Texture> NewspaperPhoto::Expose(float pixelsPerUnit, const TextureView& place) {
    const auto pixels = [pixelsPerUnit](float units) { return static_cast<int>(units * pixelsPerUnit); };
    auto& camera = Object().RequireInChildren<engine::Camera>(true);
    camera.SetTarget(
        engine::Texture::MakeTarget(pixels(place.Size().x), pixels(place.Size().y), "the newspaper's photo"));
    camera.DrawNow();
    return camera.Target();
}

}  // namespace kickvane
