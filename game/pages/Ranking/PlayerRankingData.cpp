#include "game/pages/Ranking/PlayerRankingData.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pages/Ranking/UserProfileRankingGUI.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/Parts/LockScreen.h"

namespace kickvane {

using engine::Sprite;

RankedEntry::RankedEntry(const engine::Json& player)
    : id(player["id"].Text()),
      name(player["name"].Text()),
      picture(player["picture"].Text()),
      nation(player["nation"].Int()),
      goals(player["goals"].Int()),
      climbed(player["climbed"].Int()) {}

RankedEntry RankedEntry::Own() {
    const PlayerMNG& player = PlayerMNG::Required();
    RankedEntry own;
    own.id = RankingSeasonMNG::OwnId;
    own.name = player.getName();
    own.nation = player.NacionID();
    own.goals = RankingSeasonMNG::Required().Goals();
    return own;
}

void PlayerRankingData::OnCreated() { Find<engine::Button>("Base")->Tapped.Add(this, &PlayerRankingData::OnCleck); }

void PlayerRankingData::Show(const RankedEntry& player, int place) {
    constexpr const char* Medals[] = {"1f947", "1f948", "1f949"};
    const engine::SceneObject& row = *Child("Base");
    PFId = player.id;
    const bool hasMedal = place <= static_cast<int>(std::size(Medals));
    row.ShowEither("Medal", "Label_Place", hasMedal);
    row.Child("Base_Place")->SetActive(!hasMedal);
    if (hasMedal) row.Find<Sprite>("Medal")->SetSprite(Medals[place - 1]);
    row.Find<engine::Label>("Label_Place")->SetNumber(place);
    auto* arrow = row.Find<Sprite>("Arrow");
    arrow->Object().SetActive(player.climbed != 0);
    arrow->Object().SetLocalEuler({0, 0, player.climbed < 0 ? 180.0F : 0.0F});
    arrow->SetColor(Colors::GetColor(player.climbed < 0 ? Colors::ColorRed01 : Colors::ColorGreen01));
    row.Find<Sprite>("Flag")->SetSprite(std::to_string(player.nation));
    row.Find<engine::Label>("Label_Name")->SetText(player.name);
    row.Find<engine::Label>("Label_Goals")->SetNumber(player.goals);
    if (PFId != RankingSeasonMNG::OwnId) return;
    row.Require<Sprite>().SetPaint(engine::Theme::GetPaint("yellow"));
    row.Find<Sprite>("Base_Place")->SetPaint(engine::Theme::GetPaint("sea"));
    row.Find<engine::Label>("Label_Goals")->SetPaint(engine::Theme::GetPaint("navy"));
}

void PlayerRankingData::OnCleck() {
    LockScreen::Lock();
    UserProfileRankingGUI::ShowUserProfileGUI(PFId);
}

}  // namespace kickvane
