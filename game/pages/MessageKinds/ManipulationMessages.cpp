#include "game/pages/MessageKinds/ManipulationMessages.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/widgets/Effects/FX.h"

namespace kickvane {

using namespace messages;

namespace {

std::string WithAmount(const std::string& text, int coins) {
    return engine::ReplaceAll(text, "$amount", engine::LocalizedNumber(coins));
}

// Those who start and play well are worth an offer; to others it comes when there is little else to say.
int PriorityOfOffer() {
    constexpr int QuietWeek = 22, FromTheStart = 2;
    constexpr float GoodScore = 5;
    const int week = Season().SemanaActualJugador();
    const WeekCalendar& calendar = Season().CalendarioJugador();
    const auto competition = NextCompetition();
    if (week == QuietWeek || calendar.empty() || week >= calendar.rbegin()->first || !competition) return 0;
    const int chance = competition->IsFaseEliminatoria() ? Random::Int(0, 10)
                       : competition->IsFaseGrupos()     ? Random::Int(0, 20)
                                                         : Random::Int(-10, 10);
    if (Player().MatchSummonStatus() != FromTheStart ||
        DataManager::Required().CurrentSeasonStats().AverageScore() < GoodScore)
        return chance;
    return MessagesPriorities::MANIPULATION + Points(Player().Coins(), {10000, 0}, -25, 25) +
           Points(std::clamp(Player().Level(), 1, 4), {1, 4}, -40, 0) + Jitter();
}

}  // namespace

// --- the offer

int Message_MANIPULATION::CalculatePriority() {
    return PriorityOfOffer() + (WasLast(m_type) ? MessagesPriorities::NOT_NOW : 0);
}

void Message_MANIPULATION::Generate() {
    const Comprable* drink = ShopMNG::Required().FindComprable("EngMax");
    const int price = drink ? drink->Price() : 0;
    m_coins = static_cast<int>(static_cast<float>(price * Random::Int(2, 4)) * OvValues::MANIPULATION_MULTIPLIER);
    Say("K_CMESSAGE_OFERTATRAMPA");
    m_text = WithAmount(m_text, m_coins);
}

void Message_MANIPULATION::Show() {
    Illustrate(PopUps().ShowPopUpOkAndCancel(m_text, Localized("K_Manipulation"), Localized("K_Ok"),
                                             Localized("K_Cancel"), Listener()));
}

void Message_MANIPULATION::OnAccept() {
    Message_Base::OnAccept();
    Close();
    Messages().AgreeToLose(m_coins);
    OnFinish();
}

// --- what came of it

int Message_MANIPULATION_SUCCESS::CalculatePriority() {
    return (Messages().CheckIfManipulationSuccess() ? MessagesPriorities::MANIPULATION_RESULT : 0) + Jitter();
}

void Message_MANIPULATION_SUCCESS::Generate() {
    Say("K_MessageBlackmail");
    m_text = WithAmount(m_text, Messages().CoinManipulacion());
}

void Message_MANIPULATION_SUCCESS::OnAccept() {
    const engine::Files::Together together;
    Player().AddCoins(Messages().CoinManipulacion());
    FX::Coins({}, FX::CornerCoinPosition(), 15);
    Messages().ResetManipulationNews();
    AcceptAndFinish();
}

int Message_MANIPULATION_FAILED::CalculatePriority() {
    const bool failed = !Messages().CheckIfManipulationSuccessOrNoManipulation();
    return (failed ? MessagesPriorities::MANIPULATION_RESULT : 0) + Jitter();
}

void Message_MANIPULATION_FAILED::OnAccept() {
    Messages().ResetManipulationNews();
    AcceptAndFinish();
}

void TellOfSoldMatch() {
    if (!Messages().IsManipulationSettled()) return;
    std::shared_ptr<Message_Base> result = std::make_shared<Message_MANIPULATION_FAILED>(MSG_Locations::AFTERMATCH);
    if (Messages().CheckIfManipulationSuccess())
        result = std::make_shared<Message_MANIPULATION_SUCCESS>(MSG_Locations::AFTERMATCH);
    result->Generate();
    result->Show();
}

}  // namespace kickvane
