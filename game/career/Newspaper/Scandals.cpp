// What he does that had better not come out.
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Newspaper/Messages_Newspaper.h"
#include "game/system/Saving/MessageKeys.h"

namespace kickvane {

using engine::Settings;
namespace Keys = PlayerPrefKeys;

void Messages_Newspaper::OnStart() {
    PartidoMNG::Required().OnMatchCountedCallback.Add(this, [this] { ManipulationResult(); });
}

// --- the match that he is paid to lose

int Messages_Newspaper::Deal(std::size_t place) {
    return engine::ToInt(engine::Split(Settings::GetText(Keys::MANIPULATION()) + ",,,", ',')[place]);
}

void Messages_Newspaper::SetDeal(int coins, bool isSettled, bool isLost, bool isOut) {
    Settings::SetText(Keys::MANIPULATION(), engine::format("{},{:d},{:d},{:d}", coins, isSettled, isLost, isOut));
}

// The more such matches in a row, the sooner it comes out: one in four, in three, in two, and then for certain.
bool Messages_Newspaper::ManipulationResult() {
    if (!Manipulation() || IsManipulationSettled()) return ManipulationUncover();
    const int before = Settings::GetInt(Keys::MANIPULATION_COUNT());
    const bool comesOut = engine::Random::Int(1, 5 - before) == 1;
    Settings::SetInt(Keys::MANIPULATION_COUNT(), comesOut ? 0 : before + 1);
    SetDeal(CoinManipulacion(), true, PartidoMNG::Required().HasLost(), comesOut);
    m_isManipulationNews = true;
    return comesOut;
}

void Messages_Newspaper::ResetManipulationNews() {
    m_isManipulationNews = false;
    Settings::Delete(Keys::MANIPULATION());
}

// --- the casino

bool Messages_Newspaper::CheckGamblingTooMuch() {
    constexpr float Much = 0.75F;
    if (TotalGambled <= 0 || CoinsEnterCasino <= 0 ||
        static_cast<float>(CoinsEnterCasino) * Much > static_cast<float>(TotalGambled))
        return false;
    TotalGambled = 0;
    m_gamblingCounter = (m_gamblingCounter + 1) % 2;
    return m_gamblingCounter == 0;
}

}  // namespace kickvane
