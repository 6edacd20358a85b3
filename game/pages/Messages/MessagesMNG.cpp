#include "game/pages/Messages/MessagesMNG.h"

#include <algorithm>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/pages/Messages/RelationMessages.h"
#include "game/pages/Messages/SeasonMessages.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

using namespace messages;

ENGINE_LASTING(MessagesMNG);

namespace {

constexpr int MAX_NUM_MATCHES_TO_AGENT = 3;  // from one advice to the next
constexpr int WorthTelling = 50;

using Candidate = MessagesMNG::Candidate;

void LogChoice(const auto& sorted) {
    for (const auto& one : sorted)
        engine::LogInfo("{}{}  p:{}", &one == &sorted.front() ? "*" : "", engine::EnumName(one.message->Type()),
                        one.priority);
}

bool IsPlayingTutorial() { return GuideProgress::Required().PlayingTutorial(); }

}  // namespace

void MessagesMNG::DescribeFields(engine::FieldList& fields) { fields("testing", swTesting); }

void MessagesMNG::OnStart() {
    Messages_Newspaper::OnStart();
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &MessagesMNG::OnProfileLoaded);
    IAPHelper::Instance().OnLuxuryBought.AddOnce(this, &MessagesMNG::UnsetForcedShopping);
}

void MessagesMNG::OnProfileLoaded(int) {
    const Temporada* season = CompetitionManager::Required().TemporadaActual();
    m_partido = season ? season->PartidosAcumulados() : -1;
    PartidoPrematchPlayerPref = Settings::GetInt(Keys::LAST_PREMATCH_MESSAGE(), -1);
    PartidoPostmatchPlayerPref = Settings::GetInt(Keys::LAST_POSTMATCH_MESSAGE(), -1);
    m_sessionMessages = Settings::GetText(Keys::LAST_MESSAGES());
    if (IsManipulationSettled()) PartidoPostmatchPlayerPref = -1;  // the menu tells him at once
    m_prematchGenerated = PartidoPrematchPlayerPref != -1 || IsManipulationSettled();
    m_matchesUntilAgent = -1;
    UnsetForcedShopping();  // the game ended on a visit: nobody blames him for that
    UnsetForcedCasino();
}

void MessagesMNG::OnFocus(bool focused) {
    if (!focused) return;
    OnReturnedFromMessageCallback();
    OnReturnedFromMessageCallback.Clear();
}

std::vector<MessagesMNG::Ranked> MessagesMNG::Rank(MSG_Locations location) const {
    std::vector<Ranked> candidates;
    for (const MessageKind& kind : Kinds) {
        if (kind.location != location || !kind.isPossible()) continue;
        const Candidate message = kind.make();
        const int priority = message->CalculatePriority();
        candidates.push_back({message, priority + (kind.isVaried ? FindInSessionMessages(message->Type()) : 0)});
    }
    std::ranges::stable_sort(candidates, std::greater(), &Ranked::priority);
    return candidates;
}

// --- before a match

Candidate MessagesMNG::PreMatch_GenerateMessages() {
    m_prematchGenerated = true;
    m_partido = Season().PartidosAcumulados();
    m_matchWeek = Season().SemanaActualJugador();
    if (const Candidate scolding = ForcedVisit()) return scolding;
    if ((m_partido == PartidoPrematchPlayerPref || IsPlayingTutorial()) && !swTesting) return nullptr;
    const auto candidates = Rank(MSG_Locations::PREMATCH);
    const Candidate& chosen = candidates.front().message;
    chosen->Generate();
    LogChoice(candidates);
    AddToSessionMessages(chosen->Type());
    return chosen;
}

Candidate MessagesMNG::ForcedVisit() const {
    const auto scold = [](MSG_Locations where, const char* text, const std::string& relation) {
        return std::make_shared<Message_DECREASE_RELATIONSHIP>(where, Localized(text), relation);
    };
    if (IsForcedShopping())
        return scold(MSG_Locations::SHOPPING, "K_YouHaventBoughtAnything", GetForcedShoppingRelationship());
    if (IsForcedCasino()) return scold(MSG_Locations::CASINO, "K_YouHaventBet", GetForcedCasinoRelationship());
    return nullptr;
}

void MessagesMNG::CheckForcedShopping() {
    const auto* menu = MainMenu::Instance();
    const bool isInShop = menu && menu->CurrentSelectedContainer() == MainNavContainer::SHOP;
    if (IsForcedShopping() && !isInShop && (!IsPlayingTutorial() || swTesting)) ForcedVisit()->Show();
}

int MessagesMNG::FindInSessionMessages(MSG_Types type) const {
    constexpr int ForNew = 10, ForEach = -35, ForEachTipToBeginners = -10;
    const auto told = engine::Split(m_sessionMessages, ';');
    const auto times = static_cast<int>(std::ranges::count(told, engine::EnumName(type)));
    if (times == 0) return ForNew;
    return times * (type == MSG_Types::ADVICE && Player().Level() < 3 ? ForEachTipToBeginners : ForEach);
}

void MessagesMNG::AddToSessionMessages(MSG_Types type) {
    constexpr int Remembered = 10;
    if (std::ranges::count(m_sessionMessages, ';') >= Remembered) m_sessionMessages.clear();
    m_sessionMessages += engine::format(";{}", engine::EnumName(type));
}

bool MessagesMNG::WasLast(MSG_Types type) const {
    return m_sessionMessages.ends_with(engine::format(";{}", engine::EnumName(type)));
}

Candidate MessagesMNG::PreMatch_Notification() {
    std::string text;
    if (PrematchNotificationsGenerated || !CheckNotification(text)) return nullptr;
    PrematchNotificationsGenerated = true;
    return std::make_shared<Message_BOSS_NOTIFICATION>(MSG_Locations::PREMATCH, std::move(text));
}

bool MessagesMNG::CheckNotification(std::string& text) {
    const float coach = Relations().getEntrenadorValue();
    if (coach < OvValues::BOSS_RELATION_NOT_CONVOCATED)
        text = Sentence(Localized("K_Msg_noconvocado")) + Sentence(Localized("K_Msg_mejorarentrenador"));
    else if (coach < OvValues::BOSS_RELATION_REPLACEMENT)
        text = Sentence(Localized("K_Msg_entrenadornocontento"));
    return !text.empty();
}

void MessagesMNG::MarkPrematchHandled(const char* answer) {
    Settings::SetInt(Keys::LAST_PREMATCH_MESSAGE(), m_partido);
    Settings::SetText(Keys::LAST_MESSAGES(), m_sessionMessages);
    PartidoPrematchPlayerPref = m_partido;
    engine::LogInfo("{}", answer);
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
    if (PartidoPrematchPlayerPref == -1 || matches == PartidoPrematchPlayerPref ||
        matches == PartidoPostmatchPlayerPref)
        return;
    m_partido = matches;
    After(std::exchange(NewsPaperModifyRelations, false) ? SecondsForNews : 0,
          [this] { MenuNews::Tell(MenuNews::Kind::Message, [this] { PostMatch_GenerateMessages(); }); });
}

void MessagesMNG::PostMatch_GenerateMessages() {
    if (const Candidate message = ChoosePostMatchMessage()) message->Show();
}

bool MessagesMNG::MayTellAfterMatch() const {
    return m_prematchGenerated && !Season().TemporadaJugadorFinalizada() && !IsPlayingTutorial();
}

Candidate MessagesMNG::ChoosePostMatchMessage() {
    PartidoPostmatchPlayerPref = m_partido;
    Settings::SetInt(Keys::LAST_POSTMATCH_MESSAGE(), m_partido);
    if (!MayTellAfterMatch()) return nullptr;

    CountMatchForAgent();
    const auto candidates = Rank(MSG_Locations::AFTERMATCH);
    const auto& [best, priority] = candidates.front();
    if (best->IsAgentsAdvice()) m_matchesUntilAgent = MAX_NUM_MATCHES_TO_AGENT;
    if (priority < WorthTelling) return nullptr;
    best->Generate();
    LogChoice(candidates);
    return best;
}

void MessagesMNG::CountMatchForAgent() {
    if (!AgentePersonalMNG::Required().hasAgente()) return;
    if (m_matchesUntilAgent == -1) {
        const int matches = DataManager::Required().CareerTotal(&Statistics::Matches);
        m_matchesUntilAgent =
            (MAX_NUM_MATCHES_TO_AGENT - matches % MAX_NUM_MATCHES_TO_AGENT) % MAX_NUM_MATCHES_TO_AGENT;
    } else if (m_matchesUntilAgent > 0) {
        --m_matchesUntilAgent;
    }
}

bool MessagesMNG::IsAgentsTurn() const { return AgentePersonalMNG::Required().hasAgente() && m_matchesUntilAgent == 0; }

// --- visits that he owes

std::string MessagesMNG::GetForcedShoppingRelationship() const {
    return Settings::GetText(Keys::FORCED_SHOPPING_RELATIONSHIP());
}

std::string MessagesMNG::GetForcedCasinoRelationship() const {
    return Settings::GetText(Keys::FORCED_CASINO_RELATIONSHIP());
}

void MessagesMNG::SetForcedShopping(const std::string& relation) {
    Settings::SetInt(Keys::FORCED_SHOPPING(), relation.empty() ? 0 : 1);
    Settings::SetText(Keys::FORCED_SHOPPING_RELATIONSHIP(), relation);
}

void MessagesMNG::SetForcedCasino(const std::string& relation) {
    Settings::SetInt(Keys::FORCED_CASINO(), relation.empty() ? 0 : 1);
    Settings::SetText(Keys::FORCED_CASINO_RELATIONSHIP(), relation);
}

// --- the contract

bool MessagesMNG::CanPlayerRenewContract() {
    return ProgressionMNG::Required().GetContract() && !RenewalRules::FindRefusal();
}

}  // namespace kickvane
