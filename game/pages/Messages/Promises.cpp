// What the player promised in messages, and how he keeps it.
#include "game/career/Contracts/RenewalRules.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/pages/Messages/MessageHelpers.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

using namespace messages;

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

// --- the match that he is paid to lose

void MessagesMNG::AgreeToLose(int coins) {
    ResetManipulationNews();
    Manipulation = true;
    CoinManipulacion = coins;
    SaveManipulation();
}

// The more such matches in a row, the sooner it comes out: one in four, in three, in two, and then for certain.
bool MessagesMNG::ManipulationResult() {
    if (!Manipulation || std::exchange(m_manipulationIsSettled, true)) return ManipulationUncover;
    const int before = Settings::GetInt(Keys::MANIPULATION_COUNT());
    ManipulationSucess = PartidoMNG::Required().HasLost();
    ManipulationUncover = Random::Int(1, 5 - before) == 1;
    Settings::SetInt(Keys::MANIPULATION_COUNT(), ManipulationUncover ? 0 : before + 1);
    m_manipulationIsNews = true;
    SaveManipulation();
    return ManipulationUncover;
}

void MessagesMNG::ResetManipulationNews() {
    Manipulation = ManipulationSucess = ManipulationUncover = m_manipulationIsSettled = m_manipulationIsNews = false;
    CoinManipulacion = 0;
    SaveManipulation();
}

void MessagesMNG::SaveManipulation() const {
    if (Manipulation)
        Settings::SetText(Keys::MANIPULATION(),
                          engine::format("{},{:d},{:d},{:d}", CoinManipulacion, m_manipulationIsSettled,
                                         ManipulationSucess, ManipulationUncover && !m_manipulationIsNews));
    else
        Settings::Delete(Keys::MANIPULATION());
}

void MessagesMNG::LoadManipulation() {
    const auto parts = engine::Split(Settings::GetText(Keys::MANIPULATION()) + ",,,", ',');
    CoinManipulacion = std::max(0, engine::ToInt(parts[0]));
    Manipulation = CoinManipulacion > 0;
    m_manipulationIsSettled = parts[1] == "1";
    ManipulationSucess = parts[2] == "1";
    ManipulationUncover = parts[3] == "1";
    m_manipulationIsNews = false;
    if (!Manipulation || !m_manipulationIsSettled) return;
    m_prematchGenerated = true;  // the menu tells him at once
    PartidoPostmatchPlayerPref = -1;
}

// --- the casino

bool MessagesMNG::CheckGamblingTooMuch() {
    constexpr float Much = 0.75F;
    if (TotalGambled <= 0 || CoinsEnterCasino <= 0 ||
        static_cast<float>(CoinsEnterCasino) * Much > static_cast<float>(TotalGambled))
        return false;
    TotalGambled = 0;
    m_gamblingCounter = (m_gamblingCounter + 1) % 2;
    return m_gamblingCounter == 0;
}

// --- the contract

bool MessagesMNG::CanPlayerRenewContract() {
    return ProgressionMNG::Required().GetContract() && !RenewalRules::FindRefusal();
}

}  // namespace kickvane
