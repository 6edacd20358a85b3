#include "game/pages/Relations/SocialRelationsPopupController.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Relations/SocialRelationNotificationUtil.h"

namespace kickvane {

ENGINE_COMPONENT(SocialRelationsPopupController);

namespace {
constexpr const char* Toggle = "Panel_EnergyAddSocialRelations/Button_InternationalRelations";
constexpr float PointsOfATap = 5;
}  // namespace

void SocialRelationsPopupController::OnStart() {
    const bool hasBothSides = PlayerMNG::Required().ConvocadoSeleccion();
    // The side of his next match, unless nobody there could like him better.
    m_isNational = SocialRelationNotificationUtil::PlaysForNationNext();
    if (hasBothSides && std::ranges::all_of(Rows(), &Row::isFull)) m_isNational = !m_isNational;
    auto* toggle = Find<engine::Button>(Toggle);
    toggle->Object().SetActive(hasBothSides);
    toggle->Find<engine::Sprite>("Button_International/Flag")
        ->SetSprite(std::to_string(PlayerMNG::Required().NacionID()));
    toggle->Tapped.Add(this, &SocialRelationsPopupController::OnInternationalButtonClicked);
    ShowView();
    SharePointsPopup::OnStart();
}

void SocialRelationsPopupController::OnInternationalButtonClicked() {
    m_isNational = !m_isNational;
    ShowView();
    Refresh();
}

void SocialRelationsPopupController::ShowView() const {
    Child(Toggle)->ShowEither("Button_International", "Button_Local", m_isNational);
    for (const std::string party : {"Coach", "Team", "Fans"})
        Find<engine::Label>("Panel_EnergyAddSocialRelations/Container_Social_" + party + "/Label")
            ->SetKey((m_isNational ? "K_Selection_" : "K_") + party);
}

std::vector<SharePointsPopup::Row> SocialRelationsPopupController::Rows() const {
    using Relations = RelacionesMNG;
    const auto [coach, team, fans] = Relations::KeysOf(m_isNational);
    const std::pair<const char*, const char*> parties[] = {
        {"Coach", coach}, {"Team", team}, {"Fans", fans}, {"Sponsors", Relations::SPONSORS}};
    auto& relations = Relations::Required();
    std::vector<Row> rows;
    for (const auto& [name, key] : parties) {
        const bool isSponsors = key == std::string_view(Relations::SPONSORS);
        rows.push_back({.container = std::string("Container_Social_") + name,
                        .percent = relations.ShownPercent(key),
                        // Nobody can charm a sponsor before the first one has come.
                        .isFull = relations.IsFull(key) || (isSponsors && relations.getPatrocinadores() < 1),
                        .raise = [&relations, key] { relations.IncrementarRelacionPorBebida(key, PointsOfATap); }});
    }
    return rows;
}

}  // namespace kickvane
