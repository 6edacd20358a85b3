#include "game/career/Newspaper/Messages_Newspaper.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <span>
#include <utility>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Contracts/TransferOffers.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/NameToSpritesAndLocatizationDB.h"
#include "game/career/World/Liga.h"
#include "game/career/World/TeamNames.h"
#include "game/system/Basics/Wordings.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

using engine::Localized;
using engine::Settings;

namespace {

constexpr const char *GoodRating = "Item_GoodRel", *MiddlingRating = "Item_NormRel", *BadRating = "Item_BadRel";

// Stories that tell the same in other words, and headlines for any of them.
struct Family {
    const char* key;
};
constexpr Family StarmanJoven{"K_CNEWS_StarManJoven"}, Starman{"K_CNEWS_Starman"}, Shock{"K_CNEWS_Shock"},
    AverageBad{"K_CNEWS_AverageBad"}, MatchGood{"K_CNEWS_MatchGood"}, MatchNormal{"K_CNEWS_MatchNormal"},
    PoorForm{"K_CNEWS_PoorForm"}, DebutGood{"K_CNEWS_DebutGood"}, DebutNormal{"K_CNEWS_DebutNormal"},
    DebutBad{"K_CNEWS_DebutBad"}, StyleLow{"K_CNEWS_StyleLow"}, RelationshipFans{"K_CNEWS_RelationshipFans"},
    RelationshipTeam{"K_CNEWS_RelationshipTeam"}, RelationshipBoss{"K_CNEWS_RelationshipBoss"},
    RelationshipSponsor{"K_CNEWS_RelationshipSponsor"}, RandomClub{"K_CNEWS_RandomClub"},
    Transferred{"K_CNEWS_Transferred"};

constexpr const char *StyleGadget = "K_CNEWS_StyleGadget", *StyleProperty = "K_CNEWS_StyleProperty",
                     *StyleVehicle = "K_CNEWS_StyleVehicle", *CasinoAddict = "K_CNEWS_CasinoAddict",
                     *AverageMatch = "K_CNEWS_AverageMatch";

// --- what the stories are about

const PartidoMNG& Match() { return PartidoMNG::Required(); }
std::string NameInText(int id) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(id);
    return team ? TeamNames::InText(*team) : "";
}
std::string Club() { return NameInText(PlayerMNG::Required().EquipoID()); }

// --- writing

using Words = Wordings::Words;

void RememberStory(const MessageNewspaper& story) {
    constexpr int Remembered = 40;  // about a season
    std::string stories = Settings::GetText(PlayerPrefKeys::LAST_STORIES()) + ";" + story.Wording;
    if (std::ranges::count(stories, ';') > Remembered) stories.erase(0, stories.find(';', 1));
    Settings::SetText(PlayerPrefKeys::LAST_STORIES(), stories);
}

// One that he hasn't read, or else not for the longest time, also before the game was started again.
std::string Choose(std::vector<std::string> texts) {
    const auto read = engine::Split(Settings::GetText(PlayerPrefKeys::LAST_STORIES()), ';');
    engine::LooksRandom().Shuffle(texts);
    return std::ranges::max(texts, {}, [&read](const std::string& text) {
        return std::find(read.rbegin(), read.rend(), text) - read.rbegin();
    });
}

// The given words come before those that every story may use.
void WriteOneOf(const std::vector<std::string>& texts, MessageNewspaper& story, const std::string& title,
                Words words = {}) {
    words.emplace_back("$playername", PlayerMNG::Required().getName());
    words.emplace_back("$clubname", Club());
    if (const auto& fixture = Match().getCurrentEncuentro()) {
        const int home = fixture->GolesLocal(), away = fixture->GolesVisitante();
        words.emplace_back("$opposingclubname", NameInText(fixture->GetOtherTeam()));
        words.emplace_back("$score1", std::to_string(home));
        words.emplace_back("$score2", std::to_string(away));
        words.emplace_back("$score", engine::LocalizedScore(home, away));
    }
    story.Wording = Choose(texts);
    Wordings::OnChosen(story.Wording);
    story.Title = Wordings::Fill(Localized(Wordings::Next(title)), words);
    story.Text = Wordings::Fill(Localized(story.Wording), words);
}

void Write(MessageNewspaper& story, const std::string& title, const std::string& text, Words words = {}) {
    WriteOneOf(Wordings::AllOf(text), story, title, std::move(words));
}

void Write(MessageNewspaper& story, const std::string& key, Words words = {}) {
    Write(story, key + "_Title", key, std::move(words));
}

// Which one it is changes nothing but the words.
void Write(MessageNewspaper& story, const Family& family, const Words& words = {}) {
    const std::string key = family.key;
    std::vector<std::string> texts;
    for (int number = 1; number <= Wordings::CountOf(key); ++number)
        std::ranges::copy(Wordings::AllOf(key + std::to_string(number)), std::back_inserter(texts));
    // After a match for his country one that leaves out his club, if there is any.
    const auto tellsOfClub = [](const std::string& text) { return Localized(text).contains("$clubname"); };
    if (Match().IsForNation() && !std::ranges::all_of(texts, tellsOfClub)) std::erase_if(texts, tellsOfClub);
    WriteOneOf(texts, story, Wordings::OneOf(key, "_Title"), words);
}

void Remember(const std::string& key) { Settings::SetText(PlayerPrefKeys::LAST_NEWSPAPER(), key); }

void Write(MessageNewspaper& story, const Family& family, const char* picture) {
    Write(story, family);
    story.Img = picture;
}

// A thing that he bought, which is told once.
bool WritePurchase(MessageNewspaper& story, const std::string& key, std::string& bought) {
    if (bought.empty()) return false;
    story.ItemName = std::exchange(bought, "");
    const std::string name = NameToSpritesAndLocatizationDB::getItemLocalization(story.ItemName);
    Write(story, key, {{"$item", name}, {"$property", name}, {"$vehicle", name}});
    return true;
}

// --- beginnings

bool CheckNews_Tutorial(MessageNewspaper& story) {
    if (!GuideProgress::Required().OnTutorialMatch()) return false;
    Write(story, "K_CNEWS_Tuto");
    return true;
}

bool CheckNews_TutorialWelcome(MessageNewspaper& story) {
    if (!GuideProgress::Required().IsAt(GuideProgress::TutorialSteps::SelectTeam)) return false;
    const int club = ProfileManager::Required().CurrentProfile().TeamID;
    Write(story, "K_CNEWS_TutoWelcome", {{"$clubname", NameInText(club)}});
    return true;
}

bool CheckNews_Debut(MessageNewspaper& story) {
    if (CurrentSeason()->PartidosAcumulados() >= 1) return false;
    Write(story, "K_CNEWS_FirstDebut");
    return true;
}

bool CheckNews_DebutEffectivity(MessageNewspaper& story) {
    if (!Match().getCurrentCompetition() || Match().IsForNation()) return false;
    auto& progression = ProgressionMNG::Required();
    const std::string& club = FootballWorld::Current().GetEquipo(PlayerMNG::Required().EquipoID()).Nombre();
    const bool isFirstForTeam =
        std::ranges::any_of(DataManager::Required().TeamsHistoryStats(), [&club](const auto& stay) {
            return stay.year == CurrentSeason()->AñoActual() && stay.team == club && stay.statistics.Matches == 1;
        });
    if (CurrentSeason()->PartidosAcumulados() != 1 && !(progression.NewTeam() && isFirstForTeam)) return false;
    progression.SetNewTeam(false);
    const bool isGood = Messages_Newspaper::IsGoodNews(), isBad = !isGood && Match().getCalificacion() < 5;
    Write(story,
          isGood  ? DebutGood
          : isBad ? DebutBad
                  : DebutNormal,
          isGood  ? GoodRating
          : isBad ? BadRating
                  : MiddlingRating);
    return true;
}

bool CheckNews_DebutNationalTeam(MessageNewspaper& story) {
    auto& progression = ProgressionMNG::Required();
    // He is called up months before he plays for his country, and anew each season.
    if (!progression.NewInNationalTeam() || !Match().IsForNation()) return false;
    progression.SetNewInNationalTeam(false);
    if (DataManager::Required().NationCareerStats().Matches > 1) return false;
    const float rating = Match().getCalificacion();
    const Family& family = rating >= 8 ? DebutGood : rating >= 5 ? DebutNormal : DebutBad;
    Write(story, family, {{"$clubname", NameInText(PlayerMNG::Required().NacionID())}});
    return true;
}

// --- what he won, and where he goes

bool CheckCompetitionWon(MessageNewspaper& story) {
    const auto& progression = ProgressionMNG::Required();
    const CompeticionBase* competition =
        FootballWorld::Current().FindCompeticion(progression.LastMatchCompetitionEnd());
    if (!progression.LastMatchCompetitionWon() || !competition) return false;
    Write(story, "K_CRESULTNEWS_COMPETITIONWINNERS",
          {{"$winningteam", NameInText(competition->GetPlayerTeam())},
           {"$competition", CompetitionWords(*competition).Title()}});
    story.Img = UtilsGUI::CalculateCompetitionSprite(*competition);
    return true;
}

bool CheckPlayerAwards(MessageNewspaper& story) {
    using enum PlayerAward;
    if (!ProgressionMNG::Required().IsEndSeason()) return false;
    ProgressionMNG::Required().CalculatePlayerAwards();
    const auto* won = DataManager::Required().PlayerAwards().Find(CurrentSeason()->AñoActual());
    if (!won || won->empty()) return false;
    constexpr std::array ByFame{POTY_Club, POTY_League, POTY_World, POTY_National, POTY_Young};
    const auto shown = std::ranges::find_first_of(ByFame, *won);
    story.Img = UtilsGUI::CalculateAwardSpriteName(shown != ByFame.end() ? *shown : won->front());
    Write(story, "K_CNEWS_POTYWINNERMULTI_Title",
          won->size() == 1 ? "K_CNEWS_POTYWINNERMULTI" : "K_CNEWS_POTYWINNERMULTI_Multiple",
          {{"$num", std::to_string(won->size())}});
    return true;
}

bool CheckNews_Transfered(MessageNewspaper& story) {
    auto& progression = ProgressionMNG::Required();
    if (!progression.NewTeam()) return false;
    progression.SetNewTeam(false);
    const Contract* contract = progression.GetContract();
    Write(story, Transferred,
          {{"$offerclubname", Club()},
           {"$offerclubstadium", Club()},
           {"$clubname", progression.OldTeamName()},
           {"$clubstadium", progression.OldTeamName()},
           {"$wage", engine::LocalizedNumber(contract ? contract->BaseSalary : 0)}});
    return true;
}

// Before the doors open in winter, and before the season's last match.
bool CheckPossibleTransfer(MessageNewspaper& story) {
    constexpr int Winter = 21, LongLeague = 30;
    const Temporada& season = *CurrentSeason();
    const auto league = std::dynamic_pointer_cast<Liga>(NextCompetition());
    if (ProgressionMNG::Required().IsEndSeason() || !league) return false;
    const int week = season.SemanaActualJugador();
    const bool isWinter = week == Winter && season.AñoActual() > 1 &&
                          league->SemanaInicio() + league->JornadasTotales() - 1 >= LongLeague;
    const auto& calendar = season.CalendarioJugador();
    const bool isLastWeek = !calendar.empty() && week == calendar.rbegin()->first;
    if (!isLastWeek && !(isWinter && TransferOffers::AnyInMidSeason())) return false;
    Write(story, "K_CMESSAGE_TRANSFERRUMOUR");
    return true;
}

// --- the match

bool CheckNews_Starman(MessageNewspaper& story) {
    if (!Match().getStarMan()) return false;
    const Family& family = CurrentSeason()->AñoActual() <= 2 ? StarmanJoven : Starman;
    Write(story, family);
    Remember(family.key);
    return true;
}

bool CheckNews_Manipulation(MessageNewspaper& story) {
    auto& news = Messages_Newspaper::Required();
    if (!news.IsManipulationNews() || !news.ManipulationSucess()) return false;
    news.NewsPaperModifyRelations = true;
    using Relations = RelacionesMNG;
    const bool isForNation = Match().IsForNation(), isOut = news.ManipulationResult();
    Write(story, "K_CNEWS_Scandal_Title", isOut ? "K_CNEWS_Manipulation" : "K_CNEWS_Investigation",
          {{"$clubname", isForNation ? NameInText(PlayerMNG::Required().NacionID()) : Club()}});
    if (!isOut) return true;
    for (const char* key : isForNation ? std::array{Relations::NAT_FANS, Relations::NAT_TEAM, Relations::NAT_COACH}
                                       : std::array{Relations::FANS, Relations::TEAM, Relations::COACH})
        story.relationships[key] = -engine::RoundToEven(Relations::Required().getRelacionByName(key) / 2);
    return true;
}

bool CheckNews_Average(MessageNewspaper& story) {
    if (Match().getCalificacion() >= 5 || Match().HasWon()) return false;
    Write(story, AverageBad);
    return true;
}

bool CheckNews_ShockingResult(MessageNewspaper& story) {
    constexpr int Many = 4;
    const auto& fixture = Match().getCurrentEncuentro();
    if (!fixture) return false;
    const int lead = fixture->GolesLocal() - fixture->GolesVisitante();  // a shoot-out makes no rout
    if (std::abs(lead) < Many) return false;
    const std::string home = NameInText(fixture->EquipoLocalID()), away = NameInText(fixture->EquipoVisitanteID());
    Write(story, Shock, {{"$winningteam", lead > 0 ? home : away}, {"$losingteam", lead > 0 ? away : home}});
    return true;
}

// Three goals scored or laid on, a late winner or his first goal ever.
bool IsTalkOfTheTown() {
    constexpr int Many = 3;
    const int goals = Match().getPlayerGoles();
    const bool isFirst = goals > 0 && goals == DataManager::Required().CareerTotal(&Statistics::Goals);
    return goals + Match().getPlayerAsist() >= Many || isFirst || Match().GolDecisivo();
}

// Twice in a row only when everybody talks of it. A story that comes before this one also spares him the bench.
bool CheckNews_MatchEffectivity(MessageNewspaper& story) {
    if (Messages_Newspaper::CheckRepeatedNews(AverageMatch) && !IsTalkOfTheTown()) return false;
    const float rating = Match().getCalificacion();
    if (Messages_Newspaper::IsGoodNews()) {
        Write(story, MatchGood, GoodRating);
    } else if (rating >= 5 || !Match().HasLost()) {
        Write(story, MatchNormal, MiddlingRating);
    } else {
        if (rating < 3) PlayerMNG::Required().SetForzarSustituto(true);  // in the next match
        Write(story, rating < 3 ? PoorForm : AverageBad, BadRating);
    }
    Remember(AverageMatch);
    return true;
}

// What other clubs are up to.
bool CheckRandomNews(MessageNewspaper& story) {
    const Liga* league = CurrentSeason()->GetFirstDivision();
    std::vector<int> others = league ? league->EquiposCompeticion() : std::vector<int>();
    std::erase(others, PlayerMNG::Required().EquipoID());
    if (others.empty()) return false;
    story.Team = engine::LooksRandom().Pick(others);
    Write(story, RandomClub, {{"$clubname", NameInText(story.Team)}});
    story.Img = "News_" + story.Wording.substr(std::string_view(RandomClub.key).size());
    return true;
}

// --- his life

bool CheckQuore_Gadgets(MessageNewspaper& story) {
    return WritePurchase(story, StyleGadget, LujoMNG::Required().ItemTecnology);
}
bool CheckQuore_Houses(MessageNewspaper& story) {
    return WritePurchase(story, StyleProperty, LujoMNG::Required().ItemHouse);
}
bool CheckQuore_Vehicles(MessageNewspaper& story) {
    return WritePurchase(story, StyleVehicle, LujoMNG::Required().ItemVehicle);
}

bool CheckQuore_StyleLow(MessageNewspaper& story) {
    constexpr int Modest = 4, KnownAfter = 16;
    const auto& luxury = LujoMNG::Required();
    if (luxury.getSumaLujoComprados() > Modest ||
        !luxury.GetOwnedLuxuryByType(LuxuryType::VEHICLE).empty() ||  // he takes no bus
        CurrentSeason()->PartidosAcumulados() < KnownAfter || engine::Random::Int(1, 10) > 2)
        return false;
    Write(story, StyleLow);
    story.Img = "News_StyleLow";
    return true;
}

bool CheckNews_BadRelationships(MessageNewspaper& story) {
    constexpr float Bad = 25;
    const auto& relations = RelacionesMNG::Required();
    const bool hasLostSponsor = PatrocinadoresMNG::Required().LastCheckSponsorValue() == -1;
    for (const auto& [family, isBad, picture] :
         {std::tuple{RelationshipFans, relations.getFansClub() < Bad, "Icon_Social_Fans"},
          std::tuple{RelationshipTeam, relations.getEquipoClub() < Bad, "Icon_Social_Team"},
          std::tuple{RelationshipBoss, relations.getEntrenadorClub() < Bad, "Icon_Social_Coach"},
          std::tuple{RelationshipSponsor, hasLostSponsor, "Icon_Social_Sponsor"}}) {
        if (!isBad || Messages_Newspaper::CheckRepeatedNews(family.key)) continue;
        Write(story, family, picture);
        Remember(family.key);
        return true;
    }
    return false;
}

bool CheckQuore_Gambling(MessageNewspaper& story) {
    constexpr int Percent = -40;
    if (!Messages_Newspaper::Required().CheckGamblingTooMuch()) return false;
    Write(story, CasinoAddict);
    story.Img = "News_Casino";
    story.relationships[RelacionesMNG::COACH] = Percent;
    story.relationships[RelacionesMNG::FANS] = Percent;
    Messages_Newspaper::Required().NewsPaperModifyRelations = true;
    return true;
}

// --- all kinds

struct Kind {
    MSG_NewsTypes type;
    bool (*check)(MessageNewspaper& story);  // writes the story and tells so, if it is one; none: nobody writes it yet
    NewspaperLook look;
    // Of those that don't come twice in a row. After one without a key, which may, the key before it still counts,
    // unless the check remembers another.
    const char* key = "";
};

std::span<const Kind> KindsByImportance() {
    using enum MSG_NewsTypes;
    using enum NewspaperLayout;
    using enum NewspaperPose;
    constexpr const char *Football = "K_Newspaper_Football", *Transfers = "K_Newspaper_Transfers",
                         *People = "K_Newspaper_People", *Scandal = "K_Newspaper_Scandal",
                         *Inside = "K_Newspaper_Inside";
    static constexpr Kind Kinds[] = {
        {NEWS_TUTORIALFIRSTNEWS, CheckNews_Tutorial, {Tuto, Football, KneeSlide}},
        {NEWS_TUTORIALWELCOME, CheckNews_TutorialWelcome, {Club, Transfers, Signed}},
        {NEWS_DEBUT, CheckNews_Debut, {Club, Football, Signed}},
        {NEWS_DEBUTEFFECTIVITY, CheckNews_DebutEffectivity, {Player, Football}, "K_CNEWS_DebutAverage"},
        {NEWS_COMPETITION_WON, CheckCompetitionWon, {Award, Football, Cup}},
        {NEWS_PLAYER_AWARDS, CheckPlayerAwards, {Award, Football, Gala}},
        {NEWS_TRANSFERRED, CheckNews_Transfered, {Club, Transfers, Signed}},
        {NEWS_TRANSFER_RUMOUR, CheckPossibleTransfer, {Others, Transfers, Waiting}},
        {NEWS_STARMAN, CheckNews_Starman, {Player, Football, Star}},
        {NEWS_DEBUTNATIONAL, CheckNews_DebutNationalTeam, {Player, Football}, "K_CNEWS_NATIONALTEAM_DEBUT"},
        {NEWS_MANIPULATION, CheckNews_Manipulation, {Coins, Scandal, Despairs}},
        {NEWS_EFFECTIVITY, CheckNews_Average, {Player, Football}, AverageBad.key},
        {NEWS_SHOCKINGRESULT, CheckNews_ShockingResult, {Player, Football, BigResult}, Shock.key},
        {QUORE_GADGETS, CheckQuore_Gadgets, {Luxury, People, Proud}, StyleGadget},
        {QUORE_HOUSES, CheckQuore_Houses, {Luxury, People, Proud}, StyleProperty},
        {QUORE_VEHICLES, CheckQuore_Vehicles, {Luxury, People, Proud}, StyleVehicle},
        {QUORE_STYLELOW, CheckQuore_StyleLow, {Others, People, Waiting}, StyleLow.key},
        {NEWS_BADRELATIONSHIP, CheckNews_BadRelationships, {Relationship, Inside, Shrugs}},
        {QUORE_GAMBLING, CheckQuore_Gambling, {Coins, Scandal, Despairs}, CasinoAddict},
        {NEWS_MATCHEFFECTIVITY, CheckNews_MatchEffectivity, {Player, Football}},
        {NEWS_RESULT, CheckRandomNews, {Club, Football}, RandomClub.key},
        {QUORE_GIRLSCANDAL, nullptr, {Girlfriend, People}},
        {QUORE_GIRLJELOUS, nullptr, {Girlfriend, People}},
        {QUORE_GIRLFRIEND, nullptr, {Girlfriend, People}},
        {QUORE_GIRLBADRELATIONSHIP, nullptr, {Girlfriend, People}},
        {QUORE_GIRLFRIEND_BREAK, nullptr, {Girlfriend, People}},
    };
    static_assert(std::size(Kinds) + 1 == engine::EnumNames<MSG_NewsTypes>.size(), "all but NEWS_EMPTY have a row");
    return Kinds;
}

}  // namespace

const NewspaperLook* Messages_Newspaper::LookOf(MSG_NewsTypes type) {
    const auto kinds = KindsByImportance();
    const auto kind = std::ranges::find(kinds, type, &Kind::type);
    return kind != kinds.end() ? &kind->look : nullptr;
}

bool Messages_Newspaper::IsGoodNews() {
    return Match().getCalificacion() >= 7 && Match().HasWon() && !ProgressionMNG::Required().LastMatchCompetitionLost();
}

bool Messages_Newspaper::CheckRepeatedNews(const std::string& key) {
    return Settings::GetText(PlayerPrefKeys::LAST_NEWSPAPER(), "NULL") == key;
}

const MessageNewspaper& Messages_Newspaper::NewsPaper_GenerateMessages() {
    s_lastStory = CheckNewspaperMessages();
    const bool isHushedUp = s_lastStory.Type != MSG_NewsTypes::NEWS_MANIPULATION;
    if (std::exchange(m_isManipulationNews, false) && isHushedUp)
        SetDeal(CoinManipulacion(), true, ManipulationSucess());
    PendingRewardsMNG::Required().OnNewspaper(s_lastStory.relationships);
    return s_lastStory;
}

MessageNewspaper Messages_Newspaper::CheckNewspaperMessages() {
    MessageNewspaper story;
    for (const auto& [type, check, look, key] : KindsByImportance()) {
        if (!check || CheckRepeatedNews(key) || !check(story)) continue;
        if (*key) Remember(key);
        RememberStory(story);
        story.Type = type;
        return story;
    }
    Remember("K_CNEWS_EMPTY");
    return {};
}

MessageNewspaper Messages_Newspaper::GetTestingMessage() {
    MessageNewspaper story{.Type = MSG_NewsTypes::NEWS_PLAYER_AWARDS};
    Write(story, "K_CNEWS_POTYWINNERMULTI");
    return story;
}

}  // namespace kickvane
