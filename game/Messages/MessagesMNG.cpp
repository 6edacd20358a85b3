/*
 * Picks what the player is told before and after a match. Before it, PreMatch_GenerateMessages
 * lets a forced visit go first, then ranks the kinds in a table by their own priority and by how
 * often they were shown lately. After it, OnBackToMainNavigation leads to
 * PostMatch_GenerateMessages, at once or after a delay, which shows the best candidate if it is
 * worth telling. The match counts last handled on either side keep a match from being treated
 * twice, and OnProfileLoaded reads them for the career at hand.
 */
#include "game/Messages/MessagesMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/Career/AgentePersonalMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Messages/Kinds/AdviceMessages.h"
#include "game/Messages/Kinds/GiftMessages.h"
#include "game/Messages/Kinds/LikeMessages.h"
#include "game/Messages/Kinds/ManipulationMessages.h"
#include "game/Messages/Kinds/Message_DILEMMA.h"
#include "game/Messages/Kinds/QuestionMessages.h"
#include "game/Messages/Kinds/RelationMessages.h"
#include "game/Messages/Kinds/Rules.h"
#include "game/Messages/Kinds/SeasonMessages.h"
#include "game/Messages/Kinds/SkillMessages.h"
#include "game/Messages/Kinds/SponsorMessages.h"
#include "game/Messages/Kinds/WearMessages.h"
#include "game/Messages/RatePopupMNG.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Shop/IAPHelper.h"
#include "game/Tutorial/TutorialManager.h"
#include "game/World/DataManager.h"
#include "game/World/OvValues.h"

namespace kickvane {

using namespace messages;

ENGINE_COMPONENT(MessagesMNG);

namespace {

using Candidate = MessagesMNG::Candidate;

template <typename Kind>
Candidate Make(MSG_Locations location) {
    return std::make_shared<Kind>(location);
}

// The default condition, so that isPossible can be called without a check for null.
bool Always() { return true; }
bool MayBuyLuxury() {
    const auto& luxury = LujoMNG::Required();
    return !luxury.AllLuxuryOwned() && luxury.CanAffordLuxury();
}

// What may come before a match. Of equal priorities the first one wins.
struct PreMatchKind {
    Candidate (*make)(MSG_Locations location);
    bool rarelyTwice = false;  // kinds that were shown lately stand back
    bool (*isPossible)() = Always;
};
// The flag marks kinds that stand back after being shown. At least one row must stay without a
// condition, as the choice takes the front of the list without asking whether it is empty.
constexpr PreMatchKind PreMatchKinds[] = {
    {Make<Message_REPAIRLUXURY>, true},
    {Make<Message_FIRST_SELECTION_SUMMON>},
    {Make<Message_SKILLS>},
    {Make<Message_SKILLS_FIRST_TIME_WARNING>},
    {Make<Message_TRAINER>},
    {Make<Message_SPONSOR>},
    {Make<Message_ADVICE>, true},
    {Make<Message_REWARD>, true},
    {Make<Message_DILEMMA>, true},
    {Make<Message_QUESTION>, true},
    {Make<Message_QUESTION_SHOPPING>, true, MayBuyLuxury},
    {Make<Message_MANIPULATION>, true},
    {Make<Message_FREE_ENERGY>, true},
};

struct Ranked {
    Candidate message;
    int priority;
};

// The best one comes first; of equal ones the earliest.
void Sort(std::vector<Ranked>& candidates) { std::ranges::stable_sort(candidates, std::greater(), &Ranked::priority); }

void LogChoice(const std::vector<Ranked>& sorted) {
    // The star goes to the chosen one, known by its address as the first in the list.
    for (const Ranked& one : sorted)
        engine::LogInfo("{}{}  p:{}", &one == &sorted.front() ? "*" : "", NameOf(one.message->Type()), one.priority);
}

bool IsPlayingTutorial() {
    // Without a tutorial manager no tutorial counts as being played.
    const auto* tutorial = TutorialManager::Instance();
    return tutorial && tutorial->PlayingTutorial();
}

}  // namespace

void MessagesMNG::OnStart() {
    if (auto* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &MessagesMNG::OnProfileLoaded);
    IAPHelper::Instance().OnLuxuryBought.AddOnce(this, &MessagesMNG::UnsetForcedShopping);
}

void MessagesMNG::OnProfileLoaded(int) {
    const Temporada* season = CompetitionManager::Required().TemporadaActual();
    m_partido = season ? season->PartidosAcumulados() : -1;
    PartidoPrematchPlayerPref = Settings::GetInt(Keys::LAST_PREMATCH_MESSAGE(), -1);
    PartidoPostmatchPlayerPref = Settings::GetInt(Keys::LAST_POSTMATCH_MESSAGE(), -1);
    // -1 means not counted yet; PostMatchCandidates then starts from the career's matches.
    m_numMatchesToAgent = -1;
    ResetManipulationNews();  // of another career
}

void MessagesMNG::OnFocus(bool focused) {
    if (!focused) return;
    // Runs what waits for the player's return, such as the reward for a like, and then forgets it,
    // so that it isn't paid again the next time.
    OnReturnedFromMessageCallback();
    OnReturnedFromMessageCallback.Clear();
}

// --- before a match

Candidate MessagesMNG::PreMatch_GenerateMessages() {
    // ChoosePostMatchMessage offers nothing until this has been set.
    m_prematchGenerated = true;
    m_partido = Season().PartidosAcumulados();
    // A forced visit skips the ranking, and also the checks for a match already handled and for
    // the tutorial.
    Candidate chosen = ForcedVisit();
    if (!chosen) {
        if (m_partido == PartidoPrematchPlayerPref || IsPlayingTutorial()) {
            Settings::Save();
            return nullptr;
        }
        std::vector<Ranked> candidates;
        for (const PreMatchKind& kind : PreMatchKinds) {
            if (!kind.isPossible()) continue;
            const Candidate message = kind.make(MSG_Locations::PREMATCH);
            // Asked exactly once for each message, as some kinds use up what they find.
            const int priority = message->CalculatePriority();
            // A kind that stands back gets 10 points if it is new and loses some if it isn't: a
            // priority of 50 becomes 60, or 15 after it was shown once.
            candidates.push_back({message, priority + (kind.rarelyTwice ? FindInSessionMessages(message->Type()) : 0)});
        }
        Sort(candidates);
        chosen = candidates.front().message;
        // Only the winner is generated; the others are dropped with the list.
        chosen->Generate();
        LogChoice(candidates);
    }
    Settings::Save();
    AddToSessionMessages(chosen->Type());
    return chosen;
}

Candidate MessagesMNG::ForcedVisit() const {
    const auto scold = [](MSG_Locations where, const char* text, const std::string& relation) {
        return std::make_shared<Message_DECREASE_RELATIONSHIP>(where, Localized(text), relation);
    };
    // If both visits are forced, the shop goes before the casino.
    if (IsForcedShopping())
        return scold(MSG_Locations::SHOPPING, "K_YouHaventBoughtAnything", GetForcedShoppingRelationship());
    if (IsForcedCasino()) return scold(MSG_Locations::CASINO, "K_YouHaventBet", GetForcedCasinoRelationship());
    return nullptr;
}

void MessagesMNG::CheckForcedShopping() {
    const auto* menu = MainNavigationGUI::Instance();
    const bool isInShop = menu && menu->CurrentSelectedContainer() == MainNavContainer::SHOP;
    // ForcedVisit tests the shop first and by the same condition, so it gives a message here.
    if (IsForcedShopping() && !isInShop && !IsPlayingTutorial()) ForcedVisit()->Show();
}

int MessagesMNG::FindInSessionMessages(MSG_Types type) const {
    constexpr int ForNew = 10, ForEach = -35, ForEachTipToBeginners = -10;
    const auto times = static_cast<int>(std::ranges::count(m_sessionMessages, type));
    if (times == 0) return ForNew;
    // Shown twice, a kind loses 70 points; a tip to a player below level 3 loses only 20.
    return times * (type == MSG_Types::ADVICE && Player().Level() < 3 ? ForEachTipToBeginners : ForEach);
}

void MessagesMNG::AddToSessionMessages(MSG_Types type) {
    constexpr std::size_t Remembered = 10;
    // Once ten are remembered, all are forgotten together, not just the oldest. The next message
    // starts a new list, and the other kinds count as new again.
    if (m_sessionMessages.size() >= Remembered) m_sessionMessages.clear();
    m_sessionMessages.push_back(type);
}

Candidate MessagesMNG::PreMatch_Notification() {
    // Says it once until the player is back in the main navigation, where the flag is reset.
    if (PrematchNotificationsGenerated) return nullptr;
    const auto sentence = [](const char* key) { return Localized(key) + ".\n"; };
    const float coach = Relations().getEntrenadorValue();
    std::string text;
    // The worse case is tested first; the other way round, a coach below both limits would only be
    // called displeased.
    if (coach < OvValues::BOSS_RELATION_NOT_CONVOCATED)
        text = sentence("K_Msg_noconvocado") + sentence("K_Msg_mejorarentrenador");
    else if (coach < OvValues::BOSS_RELATION_REPLACEMENT)
        text = sentence("K_Msg_entrenadornocontento");
    else
        return nullptr;
    // Set only when there is something to say, so a coach who is content now is looked at again on
    // the next call.
    PrematchNotificationsGenerated = true;
    return std::make_shared<Message_BOSS_NOTIFICATION>(MSG_Locations::PREMATCH, std::move(text));
}

void MessagesMNG::MarkPrematchHandled() {
    // The saved setting and the copy in memory change together: the copy is what the checks
    // compare, and the setting restores it when the profile is loaded.
    Settings::SetInt(Keys::LAST_PREMATCH_MESSAGE(), m_partido);
    PartidoPrematchPlayerPref = m_partido;
    Settings::Save();
}

void MessagesMNG::OnMessageFinish(const Message_Base& message) {
    OnMessageFinishedCallback(message.Type(), message.Location());
}

// --- after a match

void MessagesMNG::OnBackToMainNavigation() {
    constexpr float SecondsForNews = 4;
    PrematchNotificationsGenerated = false;
    const Temporada* season = CompetitionManager::Required().TemporadaActual();
    const int matches = season ? season->PartidosAcumulados() : -1;
    // Goes on only after a new match. With 12 handled on both sides, a return at 12 matches ends
    // here and one at 13 goes on; once a message was chosen for 13, further returns end here too.
    // -1 means that no match was prepared yet.
    if (PartidoPrematchPlayerPref == -1 || matches == PartidoPrematchPlayerPref ||
        matches == PartidoPostmatchPlayerPref)
        return;
    m_partido = matches;
    // The exchange clears the flag, so the wait for the news applies to this return only.
    if (std::exchange(NewsPaperModifyRelations, false))
        After(SecondsForNews, &MessagesMNG::PostMatch_GenerateMessages);
    else
        PostMatch_GenerateMessages();
}

// Without the menu, or while somebody else speaks, it waits for the next time that the menu is shown.
void MessagesMNG::PostMatch_GenerateMessages() {
    const auto* menu = Menu_Production_LS::Instance();
    const auto* popups = OvPopUpMNG::Instance();
    // Leaves before ChoosePostMatchMessage notes the match, which is what allows another try.
    if (!menu || !menu->MainNavPanel()->IsActive() || (popups && popups->IsActivePopUp()) || RatePopupMNG::IsAsking())
        return;
    if (const Candidate message = ChoosePostMatchMessage()) message->Show();
}

Candidate MessagesMNG::ChoosePostMatchMessage() {
    constexpr int WorthTelling = 50;
    std::vector<Ranked> candidates;
    if (m_prematchGenerated && !Season().TemporadaJugadorFinalizada() &&
        !ProgressionMNG::Required().LastMatchMidSeason() && !IsPlayingTutorial())
        for (const Candidate& message : PostMatchCandidates())
            candidates.push_back({message, message->CalculatePriority()});
    // Noted even if nothing turns out to be worth telling, so a match gets one choice and no more.
    PartidoPostmatchPlayerPref = m_partido;
    Settings::SetInt(Keys::LAST_POSTMATCH_MESSAGE(), m_partido);
    if (candidates.empty()) return nullptr;

    Sort(candidates);
    const auto& [best, priority] = candidates.front();
    // Coming first is enough to start the agent's count anew, even if the priority is then too low
    // to be shown. He is offered again three matches later, when the count has gone from 0 to 3.
    if (dynamic_cast<Message_AGENT_RELATIONS_ADVICE*>(best.get())) m_numMatchesToAgent = 0;
    // Unlike before a match, silence is possible here: NOT_NOW, at -100, stays far below the
    // limit.
    if (priority < WorthTelling) return nullptr;
    best->Generate();
    LogChoice(candidates);
    return best;
}

std::vector<Candidate> MessagesMNG::PostMatchCandidates() {
    constexpr auto Here = MSG_Locations::AFTERMATCH;
    constexpr int MAX_NUM_MATCHES_TO_AGENT = 3;
    if (Manipulation && !m_manipulationIsSettled) ManipulationResult();  // no story was about it
    // The order matters, as the sort keeps it among equal priorities.
    std::vector<Candidate> list{Make<Message_NEW_SEASON_START>(Here), Make<Messages_SPONSOR_UNLOCK>(Here),
                                Make<Message_MANIPULATION_SUCCESS>(Here), Make<Message_MANIPULATION_FAILED>(Here)};
    if (AgentePersonalMNG::Required().hasAgente()) {
        auto& records = DataManager::Required();
        if (m_numMatchesToAgent == -1)
            m_numMatchesToAgent = records.ClubCareerStats().Matches + records.NationCareerStats().Matches;
        else
            ++m_numMatchesToAgent;
        if (CanPlayerRenewContract()) list.push_back(Make<Messages_RENEWCONTRACT>(Here));
        // The agent's turn comes at multiples of 3. At 9 he is listed and the count goes back to
        // 8, so the next match makes it 9 again, until his advice comes first and the count
        // restarts.
        if (m_numMatchesToAgent % MAX_NUM_MATCHES_TO_AGENT == 0) {
            list.push_back(Make<Message_AGENT_RELATIONS_ADVICE>(Here));
            --m_numMatchesToAgent;  // so that he tries again after the next match
        }
    }
    for (const auto make :
         {Make<Message_RUNOUT_BOOTS>, Make<Message_RUNOUT_TRAINER>, Make<Message_RUNOUT_AGENT>, Make<Message_FREE_GIFT>,
          Make<Message_SOCIALNETWORK_LIKE>, Make<Message_PHOTONETWORK_LIKE>, Make<Message_SUBSCRIBE_VIDEOCHANNEL>})
        list.push_back(make(Here));
    return list;
}

const MessageNewspaper& MessagesMNG::NewsPaper_GenerateMessages() {
    // The story is kept in s_lastStory and the result refers to it, so the next call changes what
    // an earlier caller holds.
    return s_lastStory = m_newspaper.CheckNewspaperMessages();
}

}  // namespace kickvane
