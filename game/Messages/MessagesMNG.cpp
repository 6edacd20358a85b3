#include "game/Messages/MessagesMNG.h"

#include "engine/core/Random.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/Career/Contract.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/ProgressionMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Match/PartidoMNG.h"
#include "game/Messages/Message_BOSS_NOTIFICATION.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Persistence/ProfileManager.h"
#include "game/World/OvValues.h"

namespace kickvane {

using engine::Settings;
using Keys = PlayerPrefKeys;

ENGINE_COMPONENT(MessagesMNG);

void MessagesMNG::OnStart() {
    if (auto* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &MessagesMNG::OnProfileLoaded);
}

void MessagesMNG::OnProfileLoaded(int) {
    const Temporada* season = CompetitionManager::Instance()->TemporadaActual();
    m_partido = season ? season->PartidosAcumulados() : -1;
    PartidoPrematchPlayerPref = Settings::GetInt(Keys::LAST_PREMATCH_MESSAGE(), -1);
    PartidoPostmatchPlayerPref = Settings::GetInt(Keys::LAST_POSTMATCH_MESSAGE(), -1);
    ResetManipulationNews();  // of another career
}

void MessagesMNG::OnFocus(bool focused) {
    if (!focused) return;
    OnReturnedFromMessageCallback();
    OnReturnedFromMessageCallback.Clear();
}

// --- before a match

MessagesMNG::Candidate MessagesMNG::PreMatch_GenerateMessages() {
    m_prematchGenerated = true;
    return nullptr;
}

MessagesMNG::Candidate MessagesMNG::PreMatch_Notification() {
    if (PrematchNotificationsGenerated) return nullptr;
    const auto sentence = [](const char* key) { return engine::Localized(key) + ".\n"; };
    const float coach = RelacionesMNG::Instance()->getEntrenadorValue();
    std::string text;
    if (coach < OvValues::BOSS_RELATION_NOT_CONVOCATED)
        text = sentence("K_Msg_noconvocado") + sentence("K_Msg_mejorarentrenador");
    else if (coach < OvValues::BOSS_RELATION_REPLACEMENT)
        text = sentence("K_Msg_entrenadornocontento");
    else
        return nullptr;
    PrematchNotificationsGenerated = true;
    return std::make_shared<Message_BOSS_NOTIFICATION>(std::move(text));
}

void MessagesMNG::MarkPrematchHandled() {
    Settings::SetInt(Keys::LAST_PREMATCH_MESSAGE(), m_partido);
    PartidoPrematchPlayerPref = m_partido;
    Settings::Save();
}

void MessagesMNG::OnMessageFinish(const Message_Base& message) {
    OnMessageFinishedCallback(message.Type(), message.Location());
}

// --- after a match

void MessagesMNG::OnBackToMainNavigation() { PrematchNotificationsGenerated = false; }

void MessagesMNG::PostMatch_GenerateMessages() {}

const MessageNewspaper& MessagesMNG::NewsPaper_GenerateMessages() {
    return s_lastStory = m_newspaper.CheckNewspaperMessages();
}

// --- visits that he owes

bool MessagesMNG::IsForcedShopping() const { return Settings::GetInt(Keys::FORCED_SHOPPING()) > 0; }
bool MessagesMNG::IsForcedCasino() const { return Settings::GetInt(Keys::FORCED_CASINO()) > 0; }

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

void MessagesMNG::UnsetForcedShopping() { SetForcedShopping(""); }
void MessagesMNG::UnsetForcedCasino() { SetForcedCasino(""); }
void MessagesMNG::CheckForcedShopping() {}

// --- the match that he is paid to lose

// The more such matches in a row, the sooner it comes out: one in four, in three, in two, and then for certain.
bool MessagesMNG::ManipulationResult() {
    const int before = Settings::GetInt(Keys::MANIPULATION_COUNT());
    ManipulationSucess = PartidoMNG::Instance()->getResultadoPartido() == "Perdido";
    ManipulationUncover = engine::Random::Int(1, 5 - before) == 1;
    Settings::SetInt(Keys::MANIPULATION_COUNT(), ManipulationUncover ? 0 : before + 1);
    return ManipulationUncover;
}

void MessagesMNG::ResetManipulationNews() {
    Manipulation = ManipulationSucess = ManipulationUncover = false;
    CoinManipulacion = 0;
}

// --- others

bool MessagesMNG::CheckGamblingTooMuch() {
    constexpr float Much = 0.75F;
    if (TotalGambled <= 0 || CoinsEnterCasino <= 0 || CoinsEnterCasino * Much > TotalGambled) return false;
    TotalGambled = 0;
    m_gamblingCounter = (m_gamblingCounter + 1) % 2;
    return m_gamblingCounter == 0;
}

bool MessagesMNG::CanPlayerRenewContract() {
    constexpr float Coach = 19, FansAndTeam = 25;
    const auto& player = *PlayerMNG::Instance();
    const auto& relations = *RelacionesMNG::Instance();
    const Contract* contract = ProgressionMNG::Instance()->GetContract();
    return player.Level() >= 2 && contract && !contract->IsCurrentSalaryMaxSalary() &&
           player.FixturesNegotiationRemaining() <= 0 && player.NegotiationRetriesRemaining() >= 1 &&
           relations.getEntrenadorClubWithoutBonus() >= Coach &&
           relations.getRelacionByName(RelacionesMNG::FANS) >= FansAndTeam &&
           relations.getRelacionByName(RelacionesMNG::TEAM) >= FansAndTeam;
}

}  // namespace kickvane
