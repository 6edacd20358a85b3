#include "game/pages/Newspaper/NewspaperPhoto.h"

#include <cmath>

#include "engine/figures/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Recent.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/HomeGround.h"
#include "game/pitch/Kits/MaterialsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(NewspaperPhoto);

using engine::SceneObject;
using engine::TextureView;

// How he stands at which moment of a clip, and which part of him is in the picture.
struct NewspaperPhoto::Shot {
    const char* pose;
    float moment;          // 0 to 1
    float bottom, height;  // of the picture, above the ground
    bool inKit = true;
    float turn = 0;  // degrees
};

NewspaperPhoto::Shot NewspaperPhoto::ShotFor(NewspaperPose pose) {
    const Shot slides{"AnimCorrerRodillas", 0.5F, -0.4F, 7.6F}, cheers{"AnimAnimar", 0.4F, 3.4F, 7.6F},
        jumps{"AnimSaltos", 0.5F, 4.4F, 8.6F}, ready{"IdleFutbol", 0.1F, 3.4F, 5.8F},
        shrugs{"AnimManos", 0.15F, 3.2F, 6}, despairs{"AnimDobleManos", 0.21F, 3.6F, 5.8F};
    const float rating = PartidoMNG::Required().getCalificacion();
    const bool hasLost =  // or is out of the cup: then nobody celebrates
        PartidoMNG::Required().HasLost() || ProgressionMNG::Required().LastMatchCompetitionLost();
    switch (pose) {
        using enum NewspaperPose;
        case KneeSlide:
            return slides;
        case Star:
            return hasLost ? ready : slides;
        case BigResult:
            return hasLost ? despairs : jumps;
        case Cup:
            return {"Copa", 0.4F, 4.8F, 8.6F};
        case Gala:
            return {"AnimAnimar", 0.3F, 3.4F, 6.4F, false};
        case Signed:
            return {"Idle", 0.1F, 3.4F, 5.8F, true, -12};
        case Proud:
            return {"AnimAnimar", 0.4F, 3.4F, 7.6F, false};
        case Waiting:
            return {"Standing idle", 0.1F, 3.4F, 5.8F, false, 20};
        case Shrugs:
            return shrugs;
        case Despairs:
            return {"AnimDobleManos", 0.21F, 3.6F, 5.8F, false};
        case AsPlayed:
            break;
    }
    return rating >= 7 && !hasLost ? cheers : rating >= 5 ? ready : rating >= 3 ? shrugs : despairs;
}

void NewspaperPhoto::Take(SceneObject& layout, const MessageNewspaper& story) {
    const NewspaperPose pose = Messages_Newspaper::LookOf(story.Type)->pose;
    const bool hasSigned = pose == NewspaperPose::Signed;  // then his new club counts, not the match before
    const auto& match = PartidoMNG::Required();
    const bool isForNation = story.Type == MSG_NewsTypes::NEWS_TUTORIALFIRSTNEWS || (match.IsForNation() && !hasSigned);
    const Shot shot = ShotFor(pose);
    const bool isOfMatch = pose == NewspaperPose::AsPlayed || layout.ChildOptional("Container_Result");
    if (story.Team < 0) Pose(shot, isForNation, isOfMatch);
    if (pose == NewspaperPose::Cup) ShowCup(story.Img);
    constexpr float HalfAngle = 15 * 3.14159265F / 180;
    auto& camera = Object().RequireInChildren<engine::Camera>(true);
    camera.SetFieldOfView(2 * HalfAngle * 180 / 3.14159265F);
    camera.Object().SetLocalPosition(
        {-shot.height * 0.44F, shot.bottom + shot.height / 2, shot.height / 2 / std::tan(HalfAngle)});
    const auto& fixture = match.getCurrentEncuentro();
    const int ground = fixture && !hasSigned ? fixture->EquipoLocalID() : PlayerMNG::Required().EquipoID();
    Run(Release(layout.Find<TextureView>("Photo"), layout.Find<TextureView>("Background"), ground));
}

// In the colours of the club whose ground it is.
void NewspaperPhoto::DressStadium(int ground) const {
    const EquipoBase* host = FootballWorld::Current().FindEquipo(ground);
    MaterialsMNG& kits = MaterialsMNG::Required();
    if (!host) return;
    kits.SetColorHomeTeamToCrowdAndFlags(host->ColorLocal1(), host->ColorLocal2());
    kits.SetupFlags(Object().Descendant("Banderas"), Object().Descendant("BanderasAnim"));
    kits.SetupGrass(host->ID());
    Object().RequireInChildren<HomeGround>(true).Furnish(*host);
}

void NewspaperPhoto::Pose(const Shot& shot, bool isForNation, bool isOfMatch) {
    Avatar3DMNG& wardrobe = Avatar3DMNG::Required();
    SceneObject* footballer = wardrobe.PlaceAvatar(*Child("Footballer"), shot.inKit);
    if (!footballer) return;
    // By name: his profile doesn't know a club yet that he has just signed with.
    const PlayerMNG& player = PlayerMNG::Required();
    const EquipoBase* team = FootballWorld::Current().FindEquipo(isForNation ? player.NacionID() : player.EquipoID());
    if (team && isOfMatch)
        wardrobe.WearPlayedKit(*footballer, *team, player.TShirtNumber());
    else if (team && shot.inKit)
        wardrobe.WearKit(*footballer, *team, player.TShirtNumber());
    footballer->SetLocalRotation(engine::Quaternion::Yaw(shot.turn));
    auto& animator = footballer->Require<engine::Animator>();
    animator.SetPlan("Assets/ArtRes/Animators/Menu_Photo");
    animator.SetSpeed(0);
    animator.Play(shot.pose, shot.moment);
}

void NewspaperPhoto::ShowCup(const std::string& name) const {
    SceneObject& cups = *Child("Footballer/Copas");
    cups.SetActive(true);
    for (SceneObject* cup : cups.Children()) cup->SetActive(cup->Name() == name);
}

// Once he has taken his pose. The stadium behind him is out of focus: a smaller picture, drawn larger. Each has a frame
// of its own, since it may be seen for the first time.
engine::Task<> NewspaperPhoto::Release(engine::Ref<TextureView> photo, engine::Ref<TextureView> background,
                                       int ground) {
    constexpr float Sharp = 1.5F, Blurred = 0.45F;
    co_await engine::NextFrame();
    DressStadium(ground);  // the page and he were enough for one frame
    co_await engine::NextFrame();
    if (!photo) co_return;
    SceneObject &stadium = *Child("Stadium"), &footballer = *Child("Footballer");
    std::shared_ptr<engine::Texture> behind;
    if (!background->HasPicture()) {
        co_await engine::Recent::Prepare(stadium);
        if (!photo) co_return;
        footballer.SetActive(false);
        behind = Expose(Blurred, *background);
        co_await engine::NextFrame();
        if (!photo) co_return;
        footballer.SetActive(true);
    }
    stadium.SetActive(false);
    photo->SetTexture(Expose(Sharp, *photo));
    if (behind) background->SetTexture(behind);
    footballer.SetActive(false);
    co_await engine::NextFrame();
    engine::Recent::DoneWith(stadium);
    Object().Destroy();
}

std::shared_ptr<engine::Texture> NewspaperPhoto::Expose(float pixelsPerUnit, const TextureView& place) {
    const auto pixels = [pixelsPerUnit](float units) { return static_cast<int>(units * pixelsPerUnit); };
    auto& camera = Object().RequireInChildren<engine::Camera>(true);
    camera.SetTarget(
        engine::Texture::MakeTarget(pixels(place.Size().x), pixels(place.Size().y), "the newspaper's photo"));
    camera.DrawNow();
    return camera.Target();
}

}  // namespace kickvane
