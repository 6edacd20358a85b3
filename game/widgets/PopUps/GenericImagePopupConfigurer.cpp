#include "game/widgets/PopUps/GenericImagePopupConfigurer.h"

#include "engine/scene/Template.h"
#include "engine/ui/Sprite.h"
#include "game/widgets/PopUps/SponsorPrefabConfigurer.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(GenericImagePopupConfigurer);
}

void GenericImagePopupConfigurer::SetConfig(const PopUpConfig& config) {
    GenericPopupConfigurer::SetConfig(config);
    if (engine::SceneObject* item = config.GetItemObject()) {
        item->SetParent(Child("Container_Base/Container_Image/Item"), engine::Keep::Local);
        item->SetLocalPosition({});
        return;
    }
    const std::string& name = config.GetTemplateImageRoute();
    engine::SceneObject* picture =
        AddPicture("Assets/ArtRes/GameRes/popupimages/" + (name.empty() ? "Item_Sprite" : name));
    if (picture && !config.GetSprite().empty()) picture->Find<engine::Sprite>("Item")->SetSprite(config.GetSprite());
}

void GenericImagePopupConfigurer::SetConfig(const PopUpSponsorConfig& config) {
    GenericPopupConfigurer::SetConfig(config);
    engine::SceneObject* sponsor = AddPicture("Assets/ArtRes/StaticAssets/Container_Sponsor_Popup");
    if (!sponsor) return;
    sponsor->Require<SponsorPopUpPrefabConfigurer>().SetSponsorConfig(
        config.GetSponsorName(), config.GetSponsorSprite(), config.GetSponsorIncome());
    sponsor->Child("Particles")->SetActive(config.GetParticlesActive());
}

engine::SceneObject* GenericImagePopupConfigurer::AddPicture(const std::string& templateName) {
    return engine::Instantiate(templateName, Child("Container_Base/Container_Image/Item"));
}

}  // namespace kickvane
