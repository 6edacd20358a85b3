#include "tools/career/Life.h"

#include <cxxabi.h>

#include <algorithm>
#include <cmath>
#include <tuple>
#include <typeinfo>

#include "engine/core/Curve.h"
#include "engine/core/Text.h"
#include "engine/tasks/Scheduler.h"
#include "game/Career/AgentePersonalMNG.h"
#include "game/Career/ClubSigning.h"
#include "game/Career/EntrenadorPersonalMNG.h"
#include "game/Career/PatrocinadoresMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/CompetitionSystem/CompetitionsGroup.h"
#include "game/CompetitionSystem/FaseEliminatoria.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Match/DifficultyMNG.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Messages/MessagesMNG.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Rewards/CrateLocalRewardFlow.h"
#include "game/Rewards/RewardsMNG.h"
#include "game/Rewards/WeightedCrateRewardPicker.h"
#include "game/Shop/IAPHelper.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/EntrenamientoMNG.h"
#include "game/Tutorial/LogrosMNG.h"
#include "game/World/OvValues.h"

using namespace kickvane;

namespace {

template <typename Manager>
Manager& The() {
    return *Manager::Instance();
}
Temporada& Season() { return *The<CompetitionManager>().TemporadaActual(); }
int StrengthOf(int team) { return The<DataManager>().GetEquipo(team).Fuerza(); }

// How his chances end: goals, passes to a team-mate who scores, passes that arrive.
constexpr float Scores = 0.44F, FindsTeamMate = 0.08F, Assists = 0.06F, KeepsBall = 0.72F;

}  // namespace

template <typename Action>
void Life::Account(const char* reason, Action action) {
    const int before = The<PlayerMNG>().Coins();
    action();
    const int change = The<PlayerMNG>().Coins() - before;
    if (change > 0) earnedBy[reason] += change, earned += change;
    if (change < 0) spentOn[reason] -= change;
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
            MendRelations();
            Train(left - 1);
            Shop();
        }
        CareerGame::PassTime(engine::TimeSpan::Hours(hoursAway));
    }
}

// Buys some for gems when he is tired.
bool Life::HasEnergy() {
    PlayerMNG& player = The<PlayerMNG>();
    if (player.EnergyPieces() < 4) IAPHelper::Instance().BuyItem("EnergyOne", ItemTab::ENERGY, nullptr);
    return player.EnergyPieces() >= 4;
}

// --- a match

void Life::PlayNextMatch() {
    if (Season().TemporadaJugadorFinalizada()) EndSeason();
    PlayerMNG& player = The<PlayerMNG>();
    const int status = player.CheckStatusConvocado();
    const auto competition = Season().GetSiguienteCompeticionJugador();
    const auto fixture = Season().GetSiguienteEncuentroJugador();
    if (!fixture || status == 0) {
        PassMatchdayWithoutHim();
        return;
    }
    Hear(The<MessagesMNG>().PreMatch_GenerateMessages());
    player.AddEnergyPieces(-4);
    player.UpdateXPBoosterDuration();

    Match match = DrawMatch(StrengthOf(fixture->GetOtherTeam()));
    const bool home = fixture->PlayerIsLocal();
    const auto write = [&] {
        fixture->SetGolesLocal(home ? match.ours : match.theirs);
        fixture->SetGolesVisitante(home ? match.theirs : match.ours);
    };
    write();
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(competition.get());
    if (knockout && !knockout->CanFinishInDraw() &&
        !knockout->CheckResultadoEliminatoria(fixture->EquipoLocalID(), fixture->EquipoVisitanteID())) {
        ++(m_random.Int(0, 2) ? match.ours : match.theirs);
        write();
    }
    match.rating = Rate(match);
    ++matches;
    const int difference = match.ours - match.theirs;
    wins += difference > 0;
    m_runOfResults = difference == 0  ? 0
                     : difference > 0 ? std::max(1, m_runOfResults + 1)
                                      : std::min(-1, m_runOfResults - 1);

    fixture->SetEncuentroJugado(true);
    for (const auto& [id, group] : Season().CompetitionGroups())
        if (group->NameID() == competition->NameID())
            group->Statistics().UpdateStatistics(match.goals, match.passes, match.assists, match.rating, status, 20,
                                                 30);
    const int side = home ? fixture->EquipoLocalID() : fixture->EquipoVisitanteID();
    The<CompetitionManager>().UpdatePlayerStats(*competition, The<DataManager>().GetEquipo(side), match.goals,
                                                match.passes, match.assists, status, std::clamp(difference, -1, 1),
                                                match.rating, 20, 30);
    ChangeRelations(match);
    TakeEarnings(match);
    engine::Forget(The<CompetitionManager>().SimularSiguienteJornada(), "the matchday");
    CareerGame::Frames(2);
    The<RewardsMNG>().SaveData();
    WearOut();
    Hear(The<MessagesMNG>().ChoosePostMatchMessage());
    TalkAboutWage();
    The<OvGameManager>().OnMenuLoadCallback();
    if (The<ProgressionMNG>().LastMatchMidSeason()) ConsiderOffers(true);
}

// "ADVICE"
std::string KindOf(const Message_Base& message) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(message).name(), nullptr, nullptr, nullptr), std::free);
    const std::string_view full = name.get();
    return std::string(full.substr(full.find('_') + 1));
}

// He says yes, but keeps his energy for matches, and sells none. In the casino he bets, as he promised,
// and the lesson about boots is over at once.
void Life::Hear(const std::shared_ptr<Message_Base>& message) {
    if (!message) return;
    if (!OvPopUpMNG::Instance()) engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/PopUps");
    told.push_back(KindOf(*message));
    Account("messages", [&] {
        message->Show();
        const bool tired = message->Type() == MSG_Types::QUESTION && The<PlayerMNG>().EnergyPieces() < 5;
        tired || message->Type() == MSG_Types::MANIPULATION ? message->OnCancel() : message->OnAccept();
    });
    if (message->Type() == MSG_Types::RUNOUT_BOOTS) engine::Settings::SetInt(PlayerPrefKeys::FIRST_BOOTS_BROKEN(), 1);
    The<MessagesMNG>().UnsetForcedCasino();
    The<OvPopUpMNG>().DismissAndClear();
}

void Life::PassMatchdayWithoutHim() {
    ++missed;
    engine::Forget(The<CompetitionManager>().SimularSiguienteJornada(), "the matchday");
    CareerGame::Frames(2);
    The<RelacionesMNG>().ResetPlayRelacionesMax();
    The<HabilidadesMNG>().ResetEntrenamientosMax();
    MendRelations();
}

// His skills and boots against the rival's, and the two clubs against each other.
Life::Match Life::DrawMatch(int rival) {
    const PlayerMNG& player = The<PlayerMNG>();
    const ItemsMNG& boots = The<ItemsMNG>();
    static const engine::Curve difficulty = *engine::Curve::Parse("1:0.4 5:0.65 10:0.9 15:1 20:1");
    static const engine::Curve goalsDifference = *engine::Curve::Parse("0:1.2 0.5:2.6 1:4.5");
    const int club = StrengthOf(player.EquipoID());
    const float own = The<HabilidadesMNG>().PlayerSkillsSum() / 4 + static_cast<float>(boots.GetItemsPower()) +
                      static_cast<float>(boots.GetItemsTechnique() + boots.GetItemsFreekicks()) +
                      0.25F * static_cast<float>(boots.GetItemsVision());
    const float share = std::max(difficulty.At(static_cast<float>(player.Level())), rival >= 80  ? 0.75F
                                                                                    : rival > 70 ? 0.5F
                                                                                                 : 0.0F);
    const float team = 0.4F - (static_cast<float>(club) / 100 - 0.4F) / 0.6F * 0.2F;
    const float ratio = (1 - team) * DifficultyMNG::GetRatio(own, std::min(100.0F, static_cast<float>(rival) * share)) +
                        team * DifficultyMNG::GetRatio(static_cast<float>(club), static_cast<float>(rival));
    float chance = std::clamp(ratio * 50 + 50 + (matches < 5 ? 10 : 0), 0.0F, 100.0F) + (player.Level() <= 2 ? 10 : 0);
    if (m_runOfResults >= 4 && matches >= 16) chance -= static_cast<float>(m_random.Int(5, 11));
    if (m_runOfResults <= -2) chance -= static_cast<float>(std::max(m_runOfResults, -4) * m_random.Int(2, 4));

    // The goals that the match holds for both, his own still to be scored.
    const float difference = goalsDifference.At(std::abs(ratio));
    int winner = m_random.Int(1, engine::RoundToEven(difference)) + m_random.Int(1, 3);
    int loser = engine::RoundToEven(static_cast<float>(winner) - difference);
    if (winner == loser) ++winner;
    if (winner < loser) std::tie(winner, loser) = std::pair(loser, loser - 1);
    const bool favourite = chance > 50;
    const float luck = m_random.Real(0, 100);
    const bool turned =
        favourite ? chance <= 65 && luck >= chance && player.Level() >= 4 : chance >= 30 && luck < chance;
    int planned = favourite ? winner : loser;
    Match match;
    match.theirs = favourite ? loser : winner;
    if (turned) {
        const int few = m_random.Int(1, winner);
        planned = favourite ? few - 1 : few;
        match.theirs = favourite ? few : few - 1;
        if (m_random.Int(0, 3) == 0) planned = match.theirs = few;
    }
    if (difference * 1.25F <= static_cast<float>(planned + match.theirs)) --planned, --match.theirs;
    if (chance >= 45 && chance <= 55 && m_random.Int(0, 10) < 3) planned = match.theirs;
    planned = std::max(0, planned + 1);
    match.theirs = std::max(0, match.theirs);
    if (player.Level() <= 2 && planned <= 1) planned = m_random.Int(1, 3);

    // What he makes of his chances; team-mates score the rest now and then.
    for (int i = 0; i < planned; ++i) {
        const float end = m_random.Real(0, 1);
        ++(end < Scores ? match.goals : end < Scores + FindsTeamMate ? match.assists : match.failures);
    }
    const int ordinary = std::max(0, static_cast<int>(The<RelacionesMNG>().getEquipoValue() / 20) - planned) + 2;
    for (int i = 0; i < ordinary; ++i) {
        const float end = m_random.Real(0, 1);
        ++(end < Assists ? match.assists : end < Assists + KeepsBall ? match.passes : match.failures);
    }
    match.ours = match.goals + match.assists;
    for (int shot = 0; shot < 6; ++shot) match.ours += match.ours < planned && m_random.Int(0, 6) == 0;
    return match;
}

float Life::Rate(const Match& match) {
    const int level = The<PlayerMNG>().Level();
    const float worthOfPass = 1 - static_cast<float>(level - 1) / 38;
    const float rating = 1 + (level <= 1 ? 3.0F : 0.0F) + 3.2F * static_cast<float>(match.goals) +
                         2.5F * static_cast<float>(match.assists) +
                         std::min(worthOfPass * static_cast<float>(match.passes), 5.0F) -
                         0.6F * static_cast<float>(match.failures);
    return std::round(std::clamp(rating, 1.0F, match.failures > 0 ? 9.8F : 10.0F) * 10) / 10;
}

// --- what a match brings

void Life::TakeEarnings(const Match& match) {
    PlayerMNG& player = The<PlayerMNG>();
    const Contract& contract = *The<ProgressionMNG>().GetContract();
    const AgentePersonalMNG& agent = The<AgentePersonalMNG>();
    Account("matches", [&] {
        player.AddCoins(contract.CurrentSalary + match.goals * contract.CurrentGoalsBonus +
                        match.assists * contract.CurrentAssistsBonus + The<PatrocinadoresMNG>().getTotalBonus());
    });
    Account("agent", [&] {
        player.AddCoins(agent.GetCurrentBonusSalary() + match.goals * agent.GetCurrentBonusGoals() +
                        match.assists * agent.GetCurrentBonusAssists() + agent.GetCurrentBonusSponsors());
    });
    player.AddEnergyPieces(The<EntrenadorPersonalMNG>().getEnergyRecoveryPieces());
    const int difference = match.ours - match.theirs;
    const float least = difference < 0 ? 1 : 5, most = difference > 0 ? 25 : difference == 0 ? 15 : 5;
    const int experience = static_cast<int>(least + (most - least) * match.rating / 10);
    const int level = player.Level();
    player.AddExperience(static_cast<int>(static_cast<float>(experience) * player.MultiplyBoosterEquiped()), "Match");
    if (player.Level() > level) Account("boxes", [] { The<RewardsMNG>().GetLevelUpRewards(); });
}

void Life::ChangeRelations(const Match& match) {
    RelacionesMNG& relations = The<RelacionesMNG>();
    const int level = The<PlayerMNG>().Level(), difference = match.ours - match.theirs;
    const float good = match.rating - 6;
    const float byFans = difference != 0 && (difference > 0) == (good > 0) ? good : 0;
    const float teamwork =
        static_cast<float>(match.passes - 2 + 2 * match.assists) - 0.5F * static_cast<float>(match.failures);
    const float lift = level <= 2         ? 1
                       : match.rating < 3 ? -3
                       : match.rating < 5 ? -1.5F
                       : match.rating < 7 ? -0.75F
                                          : 0;
    const std::array<std::tuple<std::string, float, float>, 3> changes{
        {{relations.getEntrenadorName(), good, relations.getEntrenadorValue()},
         {relations.getEquipoName(), teamwork, relations.getEquipoValue()},
         {relations.getFansName(), byFans, relations.getFansValue()}}};
    for (const auto& [key, raw, relation] : changes) {
        float change = std::clamp(raw + lift, level <= 2 ? -5.0F : -10.0F, 4.0F);
        if (match.goals + match.assists >= 3)
            ++change;
        else if (match.goals >= 1 && match.goals >= std::min(match.ours, match.theirs))
            change = std::max(change, 1.0F);
        if (change <= 0) change = std::nearbyint(change * (relation < 50 ? 0.5F : 1.5F));
        const float weight = std::clamp(relation / 50, 0.5F, 2.0F);
        relations.IncrementarRelacion(key, std::nearbyint(change > 0 ? change / weight : change * weight));
    }
}

void Life::WearOut() {
    The<ItemsMNG>().RestarJornadaItems();
    The<EntrenadorPersonalMNG>().RestarJornada();
    The<AgentePersonalMNG>().RestarJornada();
    The<LujoMNG>().RestarJornada();
    The<HabilidadesMNG>().ResetEntrenamientosMax();
    The<RelacionesMNG>().ResetPlayRelacionesMax();
    if (Season().PartidosAcumulados() > 4) The<PlayerMNG>().UpdateStatus(StatusPlayer::Normal);
}

// --- between matches

void Life::OpenBoxes() {
    RewardsMNG& boxes = The<RewardsMNG>();
    boxes.CheckAvailability();
    Account("boxes", [&] {
        engine::Forget(boxes.GetQuick(), "the free box");
        CareerGame::Frames(2);
        engine::Forget(boxes.GetSlow(), "the scorer's box");
        CareerGame::Frames(2);
    });
}

void Life::Train(int matchesLeft) {
    PlayerMNG& player = The<PlayerMNG>();
    HabilidadesMNG& skills = The<HabilidadesMNG>();
    EntrenamientoMNG& training = The<EntrenamientoMNG>();
    int drills = static_cast<int>(std::lround(m_habits.trains * static_cast<float>(skills.getEntrenamientosMax())));
    for (; drills > 0 && player.EnergyPieces() > 4 * matchesLeft; --drills) {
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
        player.AddEnergyPieces(-1);
        training.LevelMiniJuego = level;
        const int luck = m_random.Int(0, 100);
        training.iEstrellas = luck < 15 ? 1 : luck < 45 ? 2 : 3;
        Account("training", [&] { training.ApplyFinishedDrill(weakest, false); });
    }
}

void Life::TalkAboutWage() {
    PlayerMNG& player = The<PlayerMNG>();
    const RelacionesMNG& relations = The<RelacionesMNG>();
    Contract& contract = *The<ProgressionMNG>().GetContract();
    if (player.Level() < 2 || player.FixturesNegotiationRemaining() > 0 || contract.IsCurrentSalaryMaxSalary() ||
        relations.getEntrenadorClub() < 25 || relations.getEquipoClub() < 33 || relations.getFansClub() < 33)
        return;
    contract.SetCurrentSalary(contract.CurrentSalary + (contract.MaxSalary - contract.CurrentSalary) * 6 / 10 + 1);
    contract.SetCurrentGoalsBonus(std::max(contract.CurrentGoalsBonus, contract.MaxGoalsBonus));
    contract.SetCurrentAssistsBonus(std::max(contract.CurrentAssistsBonus, contract.MaxAssistsBonus));
    The<ProgressionMNG>().SaveContractData();
    player.SetFixturesRemainingToRenegotiate(m_random.Int(6, 10));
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

// A game of pairs for whoever likes him least; he wins every other.
void Life::MendRelations() {
    RelacionesMNG& relations = The<RelacionesMNG>();
    const std::array<std::pair<float, const char*>, 3> ties{{{relations.Entrenador(), RelacionesMNG::COACH},
                                                             {relations.Equipo(), RelacionesMNG::TEAM},
                                                             {relations.Fans(), RelacionesMNG::FANS}}};
    const auto [value, key] = *std::ranges::min_element(ties);
    if (value >= 45 || !relations.CheckPlayRelacion() || The<PlayerMNG>().EnergyPieces() <= 4) return;
    if (m_random.Int(0, 2)) relations.IncrementarRelacion(key, value < 25 ? 15 : 10);
    The<PlayerMNG>().AddEnergyPieces(-1);
    relations.DecreaseRelacionesMax();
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
        const bool onSale = pair->UnlockLevel() == player.Level() && !pair->OnlyInPack() && !pair->NeedGems() &&
                            pair->Stock() < 1 && pair->Time() < 1;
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
    ProgressionMNG& progression = The<ProgressionMNG>();
    const int own = The<PlayerMNG>().EquipoID();
    const Equipo* best = nullptr;
    for (const Equipo* club : progression.FindTeams(progression.GetScore(own), midSeason))
        if (club->Fuerza() > StrengthOf(own) + 1 && club->GetLeague() && (!best || club->Fuerza() > best->Fuerza()))
            best = club;
    if (best) JoinClub(best->ID(), midSeason);
    progression.SetLastMatchMidSeason(false);
    return best;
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
    ProgressionMNG& progression = The<ProgressionMNG>();
    progression.CalculatePlayerAwards();
    progression.CheckNationalTeam();
    const bool goes = ConsiderOffers(false);
    progression.SetIsEndSeason(false);
    engine::Settings::SetInt("IS_END_SEASON_FLOW_0", 0);
    if (!goes) The<CompetitionManager>().StartNextSeason();
}

// --- the table

std::string Life::Head() {
    return " day season level club  wage    earned     coins  gems skills coach team fans sponsors goods  won";
}

std::string Life::Row() const {
    const PlayerMNG& player = The<PlayerMNG>();
    const RelacionesMNG& relations = The<RelacionesMNG>();
    return engine::format("{:4}{:7}{:6}{:5}{:6}{:10}{:10}{:6}{:7.0f}{:6.0f}{:5.0f}{:5.0f}{:9}{:6}{:4} %", day,
                          Season().AñoActual(), player.Level(), StrengthOf(player.EquipoID()),
                          The<ProgressionMNG>().GetContract()->CurrentSalary, earned, player.Coins(), player.Gems(),
                          The<HabilidadesMNG>().GetSkillsWithoutItems() / 4, relations.Entrenador(), relations.Equipo(),
                          relations.Fans(), The<PatrocinadoresMNG>().getTotalDesbloqueados(),
                          The<LujoMNG>().GetOwnedLuxury().size(), matches ? 100 * wins / matches : 0);
}
