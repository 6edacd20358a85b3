#include "game/pages/Ranking/UserProfileRankingGUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/Profile/PersonalizationPanelGUI.h"
#include "game/pages/Profile/UserProfileGUI.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Ranking/RankingLeaguesMNG.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Kits/NameGen_LS.h"
#include "game/system/Content/TemplateLoading.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(UserProfileRankingGUI);

using engine::SceneObject;

static constexpr const char* CardTemplate = "Assets/ArtRes/Prefabs/Ranking/UserProfileRankingGUI";

// --- opening and closing

void UserProfileRankingGUI::ShowUserProfileGUI(const std::string& id) {
    if (id == RankingSeasonMNG::OwnId) return UserProfileGUI::ShowUserProfileGUI();
    engine::Forget(Open(id), "the opening of a ranked player's profile");
}

engine::Task<> UserProfileRankingGUI::Open(std::string id) {
    RankedProfile::Ptr profile = co_await RankedProfile::Find(std::move(id));
    const RankingGUI* ranking = RankingGUI::Instance();
    if (!ranking || !ranking->IsOpen()) co_return;  // he has gone on
    if (!profile) OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_Disconnected"), true);
    co_await ShowGUI(std::move(profile));
    LockScreen::UnlockImmediate();
}

engine::Task<> UserProfileRankingGUI::ShowGUI(RankedProfile::Ptr profile) {
    SceneObject* parent = engine::Scenes::Find("/Menu_ROOT/UI Root");
    if (!profile || !parent || Instance()) co_return;
    if (const SceneObject* card = co_await InstantiateTemplate(CardTemplate, parent))
        card->Require<UserProfileRankingGUI>().Fill(std::move(profile));
}

void UserProfileRankingGUI::OnCreated() {
    ProfileCard::OnCreated();
    Find<engine::Button>("Button_Back")->Tapped.Add(this, &UserProfileRankingGUI::OnButtonBack);
    Find<engine::Button>("Button_Like")->Tapped.Add(this, &UserProfileRankingGUI::OnClickLike);
}

// The kit of another player has his name on the texture that everybody shares.
void UserProfileRankingGUI::OnButtonBack() {
    if (auto shop = engine::Scenes::FindComponent<PersonalizationPanelGUI>()) shop->ResetAvatar(false);
    if (auto* names = NameGen_LS::Instance()) {
        names->SetPlayerName(PlayerMNG::Required().getName());
        names->RenderPlayerName();
    }
    Object().Destroy();
    ReleaseTemplate(CardTemplate);
}

void UserProfileRankingGUI::OnButtonClose() {
    RankingGUI::Required().OnClickClose();
    OnButtonBack();
}

// --- what it shows

void UserProfileRankingGUI::Fill(RankedProfile::Ptr profile) {
    m_data = std::move(profile);
    FillPlayerInfo(*m_data);
    FillTrophies(RankedProfile::TrophiesOf(*m_data));
    ShowOutfit();
    ShowLeague();
    ShowLikes();
}

void UserProfileRankingGUI::ShowLeague() {
    const LeagueInfo* league = RankingLeaguesMNG::Required().GetLeagueInfo(m_data->RankingLeague);
    Info().Child("Player/League")->SetActive(league != nullptr);
    if (!league) return;
    Info().Find<engine::Sprite>("Player/League/Icon")->SetSprite(league->LeagueIcon);
    SetText("Player/League/Label", league->LeagueName);
}

void UserProfileRankingGUI::ShowLikes() {
    const bool canLike = ProfileLikes::CanLike(m_data->PFId);
    ShowEither("Button_Like", "Base_Liked", canLike);
    Find<engine::Label>("Base_Liked/Label")
        ->SetKey(RankingSeasonMNG::Required().Follows(m_data->PFId) ? "K_Ranking_IsFriend" : "K_Ranking_NoMoreLikes");
}

void UserProfileRankingGUI::Dress(SceneObject& avatar, bool soccer) {
    auto& wardrobe = Avatar3DMNG::Required();
    soccer ? wardrobe.UpdateAvatarSoccer(avatar, m_data.get()) : wardrobe.UpdateAvatarAppearance(avatar, m_data.get());
}

void UserProfileRankingGUI::OnClickLike() {
    SetNumber("Ranking/Likes/Label", ++m_data->Likes);
    ProfileLikes::Like(*m_data);
    ShowLikes();
}

}  // namespace kickvane
