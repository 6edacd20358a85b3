#include "game/pages/NewCareer/ButtonLeague.h"

#include "engine/graphics/Texture.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "game/career/Contracts/ClubOffers.h"
#include "game/career/World/EquipoBase.h"
#include "game/pitch/Kits/TeamShirt.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(ButtonLeague);

constexpr const char* IconFolder = "Assets/ArtRes/Sprites/Dynamic/EastNorthSuper/";

}  // namespace

void ButtonLeague::DescribeFields(engine::FieldList& fields) { fields("icon", m_icon); }

void ButtonLeague::Init(const EquipoBase& club, Tapped tapped) {
    m_tapped = std::move(tapped);
    ID = club.ID();
    m_shownName = club.ShownName();
    Find<TeamShirt>("Shirt")->Show(club);
    Require<engine::Button>().Tapped.AddOnce(this, &ButtonLeague::OnClick);
    ShowStars(club.CalculateTeamStars());
    ShowIcon(club.Nombre());
    UnSelected();
}

void ButtonLeague::Show(bool selected) {
    Find<engine::Label>("Label")->SetText(m_shownName);
    Find<engine::Sprite>("Base")->SetColor(*engine::Color::Parse(selected ? "#29BCFFFF" : "#A0CDF1FF"));
    if (auto* wage = FindOptional<engine::Label>("Container_Salary/Label_Salary_Num"))
        wage->SetText((selected ? "[FFFFFF]" : "[313B3DFF]") + engine::LocalizedNumber(Wage));
    // It grows over its neighbours, so it is drawn after them. The list was laid out before.
    if (selected) Object().MoveToLast();
}

void ButtonLeague::ShowStars(float stars) { Child("Star_Team")->ShowFirst(static_cast<int>(stars)); }

void ButtonLeague::ShowIcon(std::string_view team) {
    const auto* club = std::ranges::find(ClubOffers::NortheastClubs, team, &ClubOffers::NortheastClub::name);
    const bool known = club != std::end(ClubOffers::NortheastClubs);
    m_icon->SetActive(known);
    Child("Shirt")->SetActive(!known);
    if (known)
        m_icon->Require<engine::TextureView>().SetTexture(engine::Texture::Load(IconFolder + std::string(club->crest)));
}

void ButtonLeague::OnClick() {
    if (m_tapped) m_tapped(ID, &Object());
}

}  // namespace kickvane
