#include "game/pages/Relations/SharePoints.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/career/Shop/OwedPoints.h"
#include "game/pages/Relations/SocialRelationsPopupController.h"
#include "game/pages/Training/TrainingSkillsPopupController.h"

namespace kickvane {

void ShareOwedPoints() {
    const OwedPoints owed = OwedPoints::Load();
    engine::SceneObject* menu = engine::Scenes::Find("Menu_ROOT/UI Root");
    if (owed.skill + owed.social < 1 || !menu || menu->GetInChildren<SharePointsPopup>()) return;
    const auto kind = owed.skill > 0 ? &OwedPoints::skill : &OwedPoints::social;
    auto* popup = engine::Instantiate(owed.skill > 0 ? "Assets/ArtRes/Prefabs/Menus/SkillPoints"
                                                     : "Assets/ArtRes/Prefabs/Menus/RelationPoints",
                                      menu)
                      ->Get<SharePointsPopup>();
    if (auto* skills = popup->Get<TrainingSkillsPopupController>()) {
        skills->SetTrainingSkillAmount(owed.skill);
        skills->SetCurrentDrink(owed.drink);
    } else {
        popup->Require<SocialRelationsPopupController>().SetSocialSkillAmount(owed.social);
    }
    popup->OnPointsLeft.Add([kind](int points) {
        OwedPoints left = OwedPoints::Load();
        left.*kind = points;
        left.Save();
    });
    popup->OnSocialPopupFinishedCallback.Add(&ShareOwedPoints);
}

}  // namespace kickvane
