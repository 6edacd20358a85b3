#include "game/pages/Newspaper/NewspaperContainerCNEWS.h"

#include <cctype>
#include <cstdlib>

#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureView.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/TeamShirt.h"

namespace kickvane {

using engine::Label;
using engine::SceneObject;
using enum MSG_NewsTypes;

namespace {

int HisNation() { return ProfileManager::Required().CurrentProfile().NationID; }

// Between a Latin letter and a Chinese character, which takes three bytes.
bool IsEdgeOfName(std::string_view text, std::size_t place) {
    const auto isLatin = [text](std::size_t at) { return std::isalpha(static_cast<unsigned char>(text[at])) != 0; };
    const auto isChinese = [text](std::size_t at) { return text[at] >= '\xE4' && text[at] <= '\xE9'; };
    return (isLatin(place - 1) && isChinese(place)) || (place >= 3 && isChinese(place - 3) && isLatin(place));
}

}  // namespace

NewspaperContainerCNEWS::NewspaperContainerCNEWS(const SceneObject& newspaper, ContainerCNEWSType type)
    : m_container(newspaper.Child(engine::format("Container_CNEWS_{}", engine::EnumName(type)))), m_type(type) {
    SetActive(false);
}

bool NewspaperContainerCNEWS::IsContainerMessageType(MSG_NewsTypes story) const {
    const NewspaperLook* look = Messages_Newspaper::LookOf(story);
    return look && look->layout == m_type;
}

std::string NewspaperContainerCNEWS::InTwoLines(const std::string& headline, int fitsInOne) {
    constexpr int Punctuation = 8;
    if (engine::TextLength(headline) <= fitsInOne) return headline;
    const bool isChinese = engine::Localization::Language() == "Chinese";  // blanks are within names only
    std::string best = headline;
    int least = engine::TextLength(headline);
    const auto consider = [&](std::size_t end, std::size_t next, bool isPunctuated) {
        const std::string first = headline.substr(0, end), second = headline.substr(next);
        const int difference =
            std::abs(engine::TextLength(first) - engine::TextLength(second)) - (isPunctuated ? Punctuation : 0);
        if (second.empty() || difference >= least) return;
        least = difference;
        best = first + "\n" + second;
    };
    for (std::size_t place = 1; place < headline.size(); ++place) {
        if (headline[place] == ' ' && !isChinese)
            consider(place, place + 1, std::string_view(",:!?").contains(headline[place - 1]));
        if (isChinese && IsEdgeOfName(headline, place)) consider(place, place, false);
        for (const std::string_view mark : {"，", "：", "！", "？"})
            if (headline.compare(place, mark.size(), mark) == 0)
                consider(place + mark.size(), place + mark.size(), true);
    }
    return best;
}

bool NewspaperContainerCNEWS::IsCurrentStatusPlayer(NewspaperStatusPlayer status) {
    using enum NewspaperStatusPlayer;
    if (Messages_Newspaper::IsGoodNews()) return status == Good;
    return status == (PartidoMNG::Required().getCalificacion() >= 5 ? Normal : Bad);
}

void NewspaperContainerCNEWS::SetContainerWithMessage(const MessageNewspaper& story) {
    constexpr int FitsInHeadline = 15;
    SetActive(true);
    m_container->Find<Label>("Label_Section")
        ->SetText(engine::Localized(Messages_Newspaper::LookOf(story.Type)->section));
    m_container->Find<Label>("Label_News_Title")->SetText(InTwoLines(story.Title, FitsInHeadline));
    m_container->Find<Label>("Label_News")->SetText(story.Text);
    switch (m_type) {
        using enum ContainerCNEWSType;
        case Club:
            return ShowClub(story);
        case Tuto:
            return ShowFlag(HisNation());
        case Player:
            return ShowMatch(story);
        default:
            ShowItem(story);
    }
}

void NewspaperContainerCNEWS::ShowItem(const MessageNewspaper& story) const {
    const std::string picture =
        story.ItemName.empty() ? story.Img : NameToSpritesAndLocatizationDB::getSpriteName(story.ItemName);
    SceneObject* item = m_container->ChildOptional("Item");
    if (item && !picture.empty()) item->Require<engine::Sprite>().SetSprite(picture);
}

void NewspaperContainerCNEWS::ShowFlag(int nation) const {
    SceneObject& flag = *m_container->Child("Sprite_Flag");
    flag.SetActive(true);
    flag.Require<engine::Sprite>().SetSprite(std::to_string(nation));
}

// The shirt that he wears next, with his flag before a match for his country, or that of the other club which the story
// is about.
void NewspaperContainerCNEWS::ShowClub(const MessageNewspaper& story) const {
    const auto next = NextFixture();
    const bool isForNation = story.Team < 0 && next && next->Plays(HisNation());
    const int team = story.Team >= 0 ? story.Team
                     : isForNation   ? HisNation()
                                     : ProfileManager::Required().CurrentProfile().TeamID;
    if (const EquipoBase* side = FootballWorld::Current().FindEquipo(team))
        m_container->Find<TeamShirt>("Sprite_Tshirt")->Show(*side);
    m_container->Child("Sprite_Flag")->SetActive(false);
    if (isForNation) ShowFlag(HisNation());
    m_container->Child("Item")->SetActive(!story.Img.empty());
    if (story.Team >= 0)
        m_container->Find<engine::TextureView>("Background")->LoadLarge("Assets/ArtRes/Textures/Newspaper/Village");
    ShowItem(story);
}

void NewspaperContainerCNEWS::ShowMatch(const MessageNewspaper& story) const {
    const auto& match = PartidoMNG::Required();
    const bool isStar = story.Type == NEWS_STARMAN;
    SceneObject& result = *m_container->Child("Container_Result");
    result.SetActive(!isStar);
    m_container->Child("Container_Starman")->SetActive(isStar);
    result.Find<Label>("Label_Result")->SetText(engine::LocalizedScore(match.getHomeScore(), match.getAwayScore()));
    m_container->Child("Container_Brief")->SetActive(false);
    const auto tell = [this](const char* label, const std::string& text) {
        m_container->Find<Label>(std::string("Container_Facts/") + label)->SetText(text);
    };
    tell("Label_Rating", engine::LocalizedDecimal(engine::ShortestText(match.getCalificacion())));
    tell("Label_Goals", std::to_string(match.getPlayerGoles()));
    tell("Label_Assists", std::to_string(match.getPlayerAsist()));
    tell("Label_Passes", std::to_string(match.getPlayerPases()));
    if (const auto& fixture = match.getCurrentEncuentro()) {
        result.Child("Penalties")->SetActive(fixture->HasShootOut());
        for (const auto& [name, team] : {std::pair{"Sprite_Tshirt_Left", fixture->EquipoLocalID()},
                                         std::pair{"Sprite_Tshirt_Right", fixture->EquipoVisitanteID()}})
            if (const EquipoBase* side = FootballWorld::Current().FindEquipo(team))
                result.Find<TeamShirt>(name)->ShowPlayed(*side);
    }
    for (const auto& [name, status] : {std::pair{"Newspaper_Player_Bad", NewspaperStatusPlayer::Bad},
                                       std::pair{"Newspaper_Player_Normal", NewspaperStatusPlayer::Normal},
                                       std::pair{"Newspaper_Player_Good", NewspaperStatusPlayer::Good}})
        m_container->Child(name)->SetActive(
            story.Type != NEWS_DEBUTNATIONAL &&
            (isStar ? status == NewspaperStatusPlayer::Good : IsCurrentStatusPlayer(status)));
}

}  // namespace kickvane
