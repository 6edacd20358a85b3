#include "tools/career/Life.h"

#include <cxxabi.h>

#include <algorithm>
#include <cmath>
#include <typeinfo>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/tasks/Scheduler.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/ClubSigning.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Contracts/TransferOffers.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Rewards/WeightedCrateRewardPicker.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/Nacion.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/MiniGames/FindThePairGameGUI.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Testing/LifeTestingMNG.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tools/career/QuickMatch.h"

using namespace kickvane;

namespace {

template <typename Manager>
Manager& The() {
    return Manager::Required();
}
Temporada& Season() { return *The<CompetitionManager>().TemporadaActual(); }
int StrengthOf(int team) { return The<DataManager>().GetEquipo(team).Fuerza(); }

}  // namespace

// Any that would take a beginner; its country is his.
static int FirstClub() {
    std::vector<int> clubs;
    for (const auto& [id, team] : DataManager::Required().Equipos())
        if (!team->IsNation() && team->GetLeague() && team->Fuerza() >= OvValues::MIN_INIT_TEAM_POWER &&
            team->Fuerza() <= OvValues::MAX_INIT_TEAM_POWER)
            clubs.push_back(id);
    return engine::Random::Pick(clubs);
}

std::unique_ptr<CareerGame> BeginCareer(unsigned luck) {
    auto game = std::make_unique<CareerGame>(HOME_FOLDER, luck);
    game->NewCareer("Alex", FirstClub());
    return game;
}

Life::Record& Life::Record::operator+=(const Record& other) {
    matches += other.matches, wins += other.wins, draws += other.draws;
    warned += other.warned, winsWarned += other.winsWarned;
    stronger += other.stronger;
    leaps += other.leaps;
    tenths += other.tenths;
    capped += other.capped;
    return *this;
}

template <typename Action>
void Life::Account(const char* reason, Action action) {
    const int before = The<PlayerMNG>().Coins();
    action();
    const int change = The<PlayerMNG>().Coins() - before;
    if (change > 0) earnedBy[reason] += change, earned += change;
    if (change < 0) spentOn[reason] -= change;
}

void Life::Enter() {
    The<PartidoMNG>().OnClockUpdatedCallback.Add(this, &Life::PlayTactic);
    The<DicePlay>().Swipes = m_habits.swipes;
    repeats.WatchMatches();
}

// --- a day

// A few matches in the morning and at noon, most in the evening.
void Life::LiveADay() {
    ++day;
    const int some = m_habits.matchesADay / 5, atNoon = std::max(1, some);
    const std::array<std::pair<int, int>, 3> visits{
        {{some, 6}, {atNoon, 7}, {m_habits.matchesADay - some - atNoon, 11}}};
    for (const auto& [matchesThen, hoursAway] : visits) {
        OpenBoxes();
        for (int left = matchesThen; left > 0; --left) {
            if (!HasEnergy()) {
                missed += left;
                break;
            }
            PlayNextMatch();
            OpenBoxes();
            CollectAchievements();
            if (m_habits.followsProfile) {
                LifeTestingMNG& profile = LifeTestingMNG::Required();
                Account("profile",
                        [&] { profile.SimulateLife(profile.SetProfile(LifeTestingMNG::ProfileType::PERFIL1)); });
                continue;
            }
            MendRelations();
            Train(left - 1);
            if (m_habits.buys) Shop();
        }
        CareerGame::PassTime(engine::TimeSpan::Hours(hoursAway));
    }
}

// Buys some for gems when he is tired.
bool Life::HasEnergy() {
    PlayerMNG& player = The<PlayerMNG>();
    if (player.EnergyPieces() < PlayerMNG::PiecesOfAMatch && m_habits.buys)
        IAPHelper::Instance().BuyItem("EnergyOne", ItemTab::ENERGY, nullptr);
    return player.EnergyPieces() >= PlayerMNG::PiecesOfAMatch;
}

// --- a match

// What must hold whatever he makes of his chances, and what of the score that was decided before the kick-off.
static std::string FindFault(const PartidoMNG& match, bool asDecided) {
    if (!match.getCurrentEncuentro()->EncuentroJugado()) return "it doesn't count as played";
    if (match.TypeMatch() == PartidoMNG::SingleMatch && match.GetGoalsDifference() == 0) return "a cup has no winner";
    if (match.getCalificacion() < 1 || match.getCalificacion() > 10) return "his rating is out of bounds";
    if (!asDecided) return {};
    const auto [decided, rival] = match.Schedule.PlannedScore();
    const int byPlays = match.getPlayerGoles() + match.getPlayerAsist(), own = match.GetPlayerTeamGoals();
    if (own > std::max(decided, 0) + byPlays || own < byPlays) return "his side has other goals than it may have";
    // The minute in which he comes on or goes off has no room for anything else.
    const int missing = rival - match.GetRivalTeamGoals();
    return missing < 0 || missing > (match.iMinutePlayerOn != 0) ? "the rival has other goals than were decided" : "";
}

// Whether a rival shows over a fifth more of its strength than the next weaker one does. Cups of national teams, and of
// all clubs of a nation, bring together whom they will.
static bool HasLeap(const CompeticionBase& competition) {
    if (competition.IsCompeticionSelecciones() ||
        competition.TipoCompeticion() == TipoCompeticion::FaseEliminatoriaNacional)
        return false;
    std::set<float> strengths;
    for (const int club : competition.EquiposCompeticion())
        strengths.insert(static_cast<float>(The<DataManager>().GetEquipo(club).Fuerza()) / 100);
    float weaker = 1;
    return std::ranges::any_of(strengths, [&](float strength) {
        const float share = The<DifficultyMNG>().ShareFaced(strength);
        return share > 1.2F * std::exchange(weaker, share);
    });
}

void Life::PlayNextMatch() {
    if (Season().TemporadaJugadorFinalizada()) EndSeason();
    for (const int level = The<PlayerMNG>().Level(); m_level < level; ++m_level)
        costOfLevel[m_level + 1] = ChanceAt(m_level) - ChanceAt(m_level + 1);
    The<HabilidadesMNG>().Rust();
    Hear(The<MessagesMNG>().PreMatch_GenerateMessages());
    constexpr int GemsForRewind = 2;  // the next ones of a play cost more
    EquipTactics();
    The<DifficultyMNG>().Calculate();
    const bool isWarned = The<DifficultyMNG>().IsRivalClearlyStronger();
    const float own = The<HabilidadesMNG>().PlayerSkillsSum(), rival = The<DifficultyMNG>().RivalSkillsSum() * 100;
    const bool isStronger = own > rival;
    const std::string before = engine::format(
        "day {:3} level {:2}  club {:2.0f} against {:2.0f}  skills {:5.1f} against {:5.1f}  chance {:3.0f}", day,
        The<PlayerMNG>().Level(), The<DifficultyMNG>().player_team * 100, The<DifficultyMNG>().rival_team * 100,
        own / 2, rival / 2, ChanceAt(The<PlayerMNG>().Level()));
    int& rewindsLeft = The<DicePlay>().Rewinds;
    const int rewinds = rewindsLeft = std::min(m_habits.rewinds, 1 + The<PlayerMNG>().Gems() / GemsForRewind);
    const int tacticsBefore = tactics;
    if (!QuickMatch::Play()) return PassMatchdayWithoutHim();
    QuickMatch::Leave();
    if (const int paid = rewinds - rewindsLeft - 1; paid > 0) The<PlayerMNG>().AddGems(-paid * GemsForRewind);
    const PartidoMNG& match = The<PartidoMNG>();
    const bool hadExtraTime = match.Clock.getMatchMinute() > 105;
    if (const std::string fault = FindFault(match, !hadExtraTime && tactics == tacticsBefore); !fault.empty())
        engine::LogError("day {}, {}: {}", day, match.getCurrentEncuentro()->ToString(), fault);
    const bool hasWon = match.GetGoalsDifference() > 0;
    ++matches;
    wins += hasWon;
    Record& record = bySeason[seasons + 1];
    ++record.matches;
    record.wins += hasWon;
    record.draws += match.GetGoalsDifference() == 0;
    record.warned += isWarned;
    record.winsWarned += isWarned && hasWon;
    record.stronger += isStronger;
    record.leaps += HasLeap(*match.getCurrentCompetition());
    record.tenths += static_cast<int>(std::lround(match.getCalificacion() * 10));
    record.capped += The<PlayerMNG>().ConvocadoSeleccion();
    draws += match.GetGoalsDifference() == 0;
    ++scores[engine::format("{}-{}", match.GetPlayerTeamGoals(), match.GetRivalTeamGoals())];
    benched += match.iMinutePlayerOn > 0;
    diary.push_back(engine::format("{}  meant {}-{}  {} of {} chances  {}-{}  rating {:.0f}", before,
                                   match.Schedule.PlannedScore()[0], match.Schedule.PlannedScore()[1],
                                   match.getPlayerGoles() + match.getPlayerAsist(), match.getPlayerOportunity(),
                                   match.GetPlayerTeamGoals(), match.GetRivalTeamGoals(), match.getCalificacion()));
    TakeEarnings();
    NoteHonours(*match.getCurrentCompetition());
    The<ProgressionMNG>().SetLastMatchCompetitionEnd(-1);  // he has read of it
    repeats.EndMatch();
    Hear(The<MessagesMNG>().ChoosePostMatchMessage());
    TalkAboutWage();
    The<OvGameManager>().OnMenuLoadCallback();
    if (The<ProgressionMNG>().LastMatchMidSeason()) ConsiderOffers(true);
}

// Into every open slot the best that he has. Those that help with the slider are of no use to dice.
void Life::EquipTactics() {
    using enum Boosters::Type;
    BoostersMNG& cards = The<BoostersMNG>();
    std::vector best{SolidDefenseI, SolidDefenseII, SolidDefenseIII, UpliftI,      UpliftII,
                     UpliftIII,     Corner,         GoalChance,      AssistChance, PenaltyChance};
    std::erase_if(best, [&](Boosters::Type type) { return cards.GetBoosterAmount(type) == 0; });
    for (const auto& [socket, state] : cards.SlotsState) {
        if (state != BoosterSlot::Type::Unlocked || best.empty()) continue;
        if (cards.Slots[socket] != best.back()) cards.Equip(Boosters(best.back()), socket);
        best.pop_back();
    }
}

// One after the other, as soon as he is on the pitch.
void Life::PlayTactic() {
    PartidoMNG& match = The<PartidoMNG>();
    BoostersMNG& cards = The<BoostersMNG>();
    if (cards.SlotsLocked() || match.iMinutePlayerOn < 0 || match.Clock.getMatchMinute() <= match.iMinutePlayerOn)
        return;
    for (const auto& [socket, type] : cards.Slots) {
        if (!cards.IsReady(type)) continue;
        ++tactics;
        return cards.UseBooster(Boosters(type));
    }
}

void Life::NoteHonours(const CompeticionBase& played) {
    const int year = Season().AñoActual();
    const auto note = [year](int& first, bool happens) { first = first == 0 && happens ? year : first; };
    const auto* ended = The<DataManager>().SeasonsHistory().Find(year);
    note(firstTrophy, ended && std::ranges::any_of(*ended, &CompetitionHistory::CompetitionWon));
    note(firstContinental, played.TipoCompeticion() == TipoCompeticion::FaseGruposInternacionalClubs ||
                               played.TipoCompeticion() == TipoCompeticion::FaseEliminatoriaInternacionalClubs);
    note(firstCap, played.IsCompeticionSelecciones());
}

// "ADVICE"
std::string KindOf(const Message_Base& message) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(message).name(), nullptr, nullptr, nullptr), std::free);
    const std::string_view full = name.get();
    return std::string(full.substr(full.find('_') + 1));
}

// He says yes, but keeps his energy for matches, and sells none. The lesson about boots is over at once. There are no
// screens here: he passes over what would lead him to one, and settles a dilemma unseen.
void Life::Hear(const std::shared_ptr<Message_Base>& message) {
    if (!message) return;
    told.push_back(KindOf(*message));
    Account("messages", [&] {
        using enum MSG_Types;
        const MSG_Types type = message->Type();
        if (type != DILEMMA) message->Show();
        if (type == QUESTION_SHOPPING || type == REPAIR_LUXURY) return;
        const bool tired = type == QUESTION && The<PlayerMNG>().EnergyPieces() < 5;
        tired || type == MANIPULATION ? message->OnCancel() : message->OnAccept();
    });
    if (message->Type() == MSG_Types::RUNOUT_BOOTS) engine::Settings::SetInt(PlayerPrefKeys::FIRST_BOOTS_BROKEN(), 1);
    The<OvPopUpMNG>().DismissAndClear();
}

void Life::PassMatchdayWithoutHim() {
    ++missed;
    The<PartidoMNG>().StartMatchNoConvocated();
    engine::Forget(The<CompetitionManager>().SimularSiguienteJornada(), "the matchday");
    CareerGame::Frames(2);
    MendRelations();
}

void Life::TakeEarnings() {
    const int level = The<PlayerMNG>().Level();
    Account("matches", [] { The<PendingRewardsMNG>().CloseMatch(); });
    if (The<PlayerMNG>().Level() > level) Account("boxes", [] { The<RewardsMNG>().GetLevelUpRewards(); });
}

// In percent, to win his next match if he had that level. It takes nothing from his luck.
float Life::ChanceAt(int level) {
    constexpr int Draws = 20;  // form and table add a little luck
    const engine::RandomStream luck = engine::Random::Stream();
    PlayerMNG& player = The<PlayerMNG>();
    DifficultyMNG& difficulty = The<DifficultyMNG>();
    const int now = player.Level();
    player.SetLevel(level);
    difficulty.Calculate();
    float sum = 0;
    for (int i = 0; i < Draws; ++i) sum += std::min(difficulty.WinChance(), 100.0F);
    player.SetLevel(now);
    engine::Random::Stream() = luck;
    return sum / Draws;
}

// --- between matches

void Life::OpenBoxes() {
    RewardsMNG& boxes = The<RewardsMNG>();
    boxes.CheckAvailability();
    Account("boxes", [&] {
        boxes.GetQuick();
        boxes.GetSlow();
    });
}

void Life::Train(int matchesLeft) {
    PlayerMNG& player = The<PlayerMNG>();
    HabilidadesMNG& skills = The<HabilidadesMNG>();
    EntrenamientoMNG& training = The<EntrenamientoMNG>();
    int drills = static_cast<int>(std::lround(m_habits.trains * static_cast<float>(skills.getEntrenamientosMax())));
    for (; drills > 0 && player.EnergyPieces() > PlayerMNG::PiecesOfAMatch * matchesLeft; --drills) {
        int weakest = 0;
        for (int skill = 1; skill < 4; ++skill)
            if (skills.GetSkillWithoutItem(static_cast<SkillTypes>(skill)) <
                skills.GetSkillWithoutItem(static_cast<SkillTypes>(weakest)))
                weakest = skill;
        // The next new level, or when all open ones have stars, the first that lacks some.
        const int cap = skills.GetMaxSkillsAtCurrentLevel();
        int level = training.CalculaNivel(weakest);
        if (level > cap || training.GetStars(weakest, level) > 0)
            for (level = 1; level < cap && training.GetStars(weakest, level) == 3;) ++level;
        if (training.GetStars(weakest, level) == 3) return;
        training.PayEnergy();
        const int luck = m_random.Int(0, 100), stars = luck < 15 ? 1 : luck < 45 ? 2 : 3;
        Account("training", [&] { training.ApplyFinishedDrill(static_cast<SkillTypes>(weakest), level, stars); });
    }
}

void Life::TalkAboutWage() {
    if (RenewalRules::FindRefusal()) return;
    Contract& contract = *The<ProgressionMNG>().GetContract();
    contract.SetCurrentSalary(contract.CurrentSalary + (contract.MaxSalary - contract.CurrentSalary) * 6 / 10 + 1);
    contract.SetCurrentGoalsBonus(std::max(contract.CurrentGoalsBonus, contract.MaxGoalsBonus));
    contract.SetCurrentAssistsBonus(std::max(contract.CurrentAssistsBonus, contract.MaxAssistsBonus));
    The<ProgressionMNG>().SaveContractData();
    RenewalRules::BeginWait();
}

void Life::Shop() {
    BuyBoots();
    HireStaff();
    BuyGoods();
    OpenCrate();
}

void Life::OpenCrate() {
    constexpr int Price = 50;
    if (The<PlayerMNG>().Gems() < Price) return;
    The<PlayerMNG>().AddGems(-Price);
    Account("crates", [] {
        CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(
            Crate::MakeRewardCode(WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(Crate::Type::BIG)),
            Crate::Type::BIG);
    });
}

void Life::CollectAchievements() {
    LogrosMNG& achievements = The<LogrosMNG>();
    achievements.MatchAchievementsCheck();
    achievements.TransferValueAchievementsCheck();
    achievements.SelectionAchievementsCheck();
    for (Achievement* achievement : achievements.AchievementList())
        if (achievement->Completed()) Account("achievements", [&] { achievements.CollectReward(*achievement); });
    engine::Runtime::Step(0.4);
}

// Games of pairs while he has cards and energy, each for whoever likes him least; he wins four of five.
void Life::MendRelations() {
    RelacionesMNG& relations = The<RelacionesMNG>();
    while (relations.CheckPlayRelacion() && The<PlayerMNG>().EnergyPieces() > 5) {
        const std::array<std::pair<float, const char*>, 3> ties{{{relations.Entrenador(), RelacionesMNG::COACH},
                                                                 {relations.Equipo(), RelacionesMNG::TEAM},
                                                                 {relations.Fans(), RelacionesMNG::FANS}}};
        const auto [value, key] = *std::ranges::min_element(ties);
        if (value >= OvValues::MAX_BASE_RELATION - 5) return;
        if (m_random.Int(0, 5)) relations.IncrementarRelacion(key, FindThePairGameGUI::Prize(value));
        The<PlayerMNG>().AddEnergyPieces(-OvValues::CARDS_PLAY_ENERGY_COST);
        relations.DecreaseRelacionesMax();
    }
}

void Life::BuyBoots() {
    const PlayerMNG& player = The<PlayerMNG>();
    if (The<ItemsMNG>().GetCurrentEquipedBoots()) return;
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    const float aMatch = static_cast<float>(contract.CurrentSalary) +
                         1.5F * static_cast<float>(contract.CurrentGoalsBonus) +
                         static_cast<float>(The<PatrocinadoresMNG>().getTotalBonus());
    const ComprableItemWearable* best = nullptr;
    for (const auto& [name, pair] : The<ShopMNG>().GetItems()) {
        const bool onSale = pair->IsSoldAt(player.Level()) && !pair->IsLimited() && !pair->NeedGems();
        const bool within =
            static_cast<float>(pair->Price()) <= m_habits.boots * aMatch * static_cast<float>(pair->DurMax());
        if (onSale && within && pair->Price() <= player.Coins() &&
            (!best || pair->GetTotalSkills() > best->GetTotalSkills()))
            best = pair;
    }
    if (best) Account("boots", [&] { IAPHelper::Instance().BuyItem(best->Name(), ItemTab::RESOURCES, nullptr); });
}

void Life::HireStaff() {
    const auto hire = [this](const auto& table) {
        const Comprable* best = nullptr;
        for (const auto& [name, helper] : table)
            if (static_cast<float>(helper->Price()) * (1 + m_habits.patience) <=
                static_cast<float>(The<PlayerMNG>().Coins()))
                best = helper;
        if (best) Account("staff", [&] { IAPHelper::Instance().BuyItem(best->Name(), ItemTab::RESOURCES, nullptr); });
    };
    The<ShopMNG>().UpdateAgentPrices();
    if (!The<AgentePersonalMNG>().hasAgente()) hire(The<ShopMNG>().GetAgent());
    if (!The<EntrenadorPersonalMNG>().hasTrainer()) hire(The<ShopMNG>().GetTrainer());
}

void Life::BuyGoods() {
    LujoMNG& luxury = The<LujoMNG>();
    const ComprableItemLuxury* cheapest = nullptr;
    for (const auto& [name, good] : luxury.getLuxuryItems()) {
        if (!luxury.IsOwned(good)) {
            if (!cheapest || good->Price() < cheapest->Price()) cheapest = good;
        } else if (good->DurRest() == 0 && The<PlayerMNG>().Coins() >= 2 * good->ReparationCost()) {
            Account("repairs", [&, key = name] { IAPHelper::Instance().BuyItem(key, ItemTab::LUXURY, nullptr); });
        }
    }
    if (cheapest &&
        static_cast<float>(The<PlayerMNG>().Coins()) >= m_habits.patience * static_cast<float>(cheapest->Price()))
        Account("goods", [&] { IAPHelper::Instance().BuyItem(cheapest->Name(), ItemTab::LUXURY, nullptr); });
}

// --- clubs and seasons

bool Life::ConsiderOffers(bool midSeason) {
    constexpr int Continents = 8;  // their numbers are below it
    ProgressionMNG& progression = The<ProgressionMNG>();
    const int own = The<PlayerMNG>().EquipoID();
    int best = own, strength = StrengthOf(own) + 1;
    TransferOffers offers(midSeason);
    for (int continent = 0; continent < Continents; ++continent)
        for (const Nacion* nation : offers.NationsOf(continent))
            for (const auto& [league, club] : offers.Of(nation->ID()))
                if (club->Fuerza() > strength) best = club->ID(), strength = club->Fuerza();
    if (best != own) JoinClub(best, midSeason);
    progression.SetLastMatchMidSeason(false);
    return best != own;
}

void Life::JoinClub(int club, bool midSeason) {
    const int wage = Contract::GetBaseSalaryFromTeamId(club);
    const Contract offer(wage, OvValues::MAX_SALARY_MULTIPLIER);
    const Contract& now = *The<ProgressionMNG>().GetContract();
    ClubSigning{
        .club = club,
        .midSeason = midSeason,
        .wage = wage,
        .terms = {wage + (offer.MaxSalary - wage) * 6 / 10, std::max(now.CurrentGoalsBonus, offer.BaseGoalsBonus),
                  std::max(now.CurrentAssistsBonus, offer.BaseAssistsBonus)}}
        .Sign();
}

void Life::EndSeason() {
    ++seasons;
    rating = The<DataManager>().CurrentSeasonStats().AverageScore();
    The<ProgressionMNG>().GiveSeasonHonours();
    const bool goes = ConsiderOffers(false);
    if (!goes) The<CompetitionManager>().StartNextSeason();
}

// --- the table

std::string Life::Head() {
    return " day season level club  wage    earned     coins  gems skills coach team fans sponsors goods  won rating";
}

std::string Life::Row() const {
    const PlayerMNG& player = The<PlayerMNG>();
    const RelacionesMNG& relations = The<RelacionesMNG>();
    return engine::format("{:4}{:7}{:6}{:5}{:6}{:10}{:10}{:6}{:7.0f}{:6.0f}{:5.0f}{:5.0f}{:9}{:6}{:4} %{:6.1f}", day,
                          Season().AñoActual(), player.Level(), StrengthOf(player.EquipoID()),
                          The<ProgressionMNG>().GetContract()->CurrentSalary, earned, player.Coins(), player.Gems(),
                          The<HabilidadesMNG>().GetSkillsWithoutItems() / 4, relations.Entrenador(), relations.Equipo(),
                          relations.Fans(), The<PatrocinadoresMNG>().getTotalDesbloqueados(),
                          The<LujoMNG>().GetOwnedLuxury().size(), matches ? 100 * wins / matches : 0, rating);
}
