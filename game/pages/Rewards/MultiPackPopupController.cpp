#include "game/pages/Rewards/MultiPackPopupController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "game/career/Rewards/LiveOpsOffer.h"
#include "game/pages/Shop/ContainerOfferConfigurer.h"

namespace kickvane {

ENGINE_COMPONENT(MultiPackPopupController);

void MultiPackPopupController::Init(const std::vector<OfferPack>& packs) {
    const OnlinePack& online = *OffersMNG::Required().OnlinePackObject;
    ShowOffer(online.Title, online.Description, online.Theme, online.EndDate);
    AddCards(packs);
}

void MultiPackPopupController::Init(const LiveOpsOffer& offer) {
    ShowOffer(offer.Title, offer.Description, offer.Theme, offer.EndDate);
    AddCards(offer.Bundles);
}

void MultiPackPopupController::ShowOffer(const std::string& title, const std::string& description,
                                         const std::string& theme, engine::DateTime end) {
    ShowFrame("Panel_MultiPack", "Container_Header", title);
    Panel().Find<engine::Label>("Base_Comment/Label_Comment")->SetText(description);
    SetTheme(theme);
    CountDown("Container_LimitedOffer/Label_Time", end);
}

template <typename Offers>
void MultiPackPopupController::AddCards(const Offers& offers) {
    engine::SceneObject& table = *Panel().Child("Table_Offer");
    for (const auto& offer : offers)
        if (engine::SceneObject* card =
                engine::Instantiate("Assets/ArtRes/GameRes/shopcontainers/Container_Offer", &table))
            card->Require<ContainerOfferConfigurer>().SetConfig(offer);
    auto& grid = table.Require<engine::Grid>();
    grid.Reposition();
    auto& base = Panel().Require<engine::Widget>();
    base.SetHeight(base.Height() + grid.Cell().y * static_cast<float>(offers.size()));
}

// A season brings pictures of its own, in the place of the words.
void MultiPackPopupController::SetTheme(const std::string& theme) {
    if (theme.empty()) return;
    for (const char* words : {"Container_Header/Label_Title", "Base_Comment/Label_Comment"})
        Panel().Child(words)->SetActive(false);
    for (engine::SceneObject* skin : Panel().Child("Seasons_Skins")->Children()) skin->SetActive(skin->Name() == theme);
}

}  // namespace kickvane
