/*
 * Keeps a bank of gems that grows with goals, is paid out when its store pack is bought, and is
 * saved per profile. LoadData restores the state when a profile is loaded and, if a new bank is
 * due, schedules Activate a second later. Goals, purchase and activation each change the members
 * and then save them.
 */
#include "game/Rewards/PiggyBank/PiggyBankMNG.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/Career/CareerFile.h"
#include "game/Career/PlayerMNG.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Persistence/SaveFile.h"
#include "game/Shop/IAPHelper.h"

namespace kickvane {

ENGINE_COMPONENT(PiggyBankMNG);

using engine::Clock;
using engine::DateTime;
using engine::TimeSpan;

namespace {

const CareerFile BankFile("PiggyBank");
const TimeSpan Duration = TimeSpan::Seconds(20), NextActivation = TimeSpan::Days(10);

bool HasLevel() {
    const auto* player = PlayerMNG::Instance();
    return player && player->Level() >= PiggyBankMNG::MIN_LEVEL_ACTIVATION;
}

// An unreadable date counts as unset.
DateTime DateIn(const engine::Json& record, const char* name) {
    return DateTime::Parse(record[name].Text()).value_or(DateTime());
}

}  // namespace

void PiggyBankMNG::DescribeFields(engine::FieldList& fields) { fields("isOffered", m_isEnabled); }

void PiggyBankMNG::OnStart() {
    if (auto* profiles = ProfileManager::Instance())
        profiles->OnProfileLoadedCallback.AddOnce(this, &PiggyBankMNG::LoadData);
    IAPHelper::Instance().OnPackBought.Add(this, &PiggyBankMNG::OnPackBought);
}

bool PiggyBankMNG::IsOffered() const { return m_isEnabled && IsActive() && HasLevel(); }

// --- gems

void PiggyBankMNG::AddGoals(int goals) {
    if (!HasLevel()) return;
    // The total stops at the limit: 190 gems and two goals give 190 + 2 * 15 = 220, while 495 and
    // one goal give 500.
    m_gems = std::min(m_gems + goals * HC_PER_GOAL, MAX_HC_LIMIT);
    NeedAnimation = true;
    SaveData();
}

void PiggyBankMNG::OnPackBought(const std::string& storeId) {
    // Once a bank is bought IsActive is false, so a repeated event for the same pack pays nothing
    // more.
    if (storeId == STORE_ID && IsActive()) Purchase();
}

void PiggyBankMNG::Purchase() {
    // Lives until the method returns, so it spans both the gems given to the player and the bank's
    // own save.
    const engine::Files::Together together;
    PlayerMNG::Required().AddGems(m_gems);
    m_purchased = true;
    SaveData();
}

// --- a new one

bool PiggyBankMNG::NeedActivation() const {
    // An unset start or end date also asks for activation, which covers a new profile and dates
    // that couldn't be read.
    return Clock::UtcNow() > m_nextScheduledDate || m_startDate == DateTime() || m_endDate == DateTime();
}

void PiggyBankMNG::Activate() {
    if (!m_isEnabled || !HasLevel()) return;
    // Must be read before m_startDate is overwritten below, or the first bank would lose its saved
    // gems.
    const bool isFirst = m_startDate == DateTime();
    m_startDate = Clock::UtcNow();
    m_endDate = m_startDate + Duration;
    m_nextScheduledDate = m_endDate + NextActivation;
    if (!isFirst) m_gems = 0;  // the first keeps what has been saved since he got its level
    m_purchased = false;
    SaveData();
}

// --- file

void PiggyBankMNG::LoadData(int profile) {
    // Everything is reset first so that nothing of the previous profile remains where the record
    // brings no value.
    m_startDate = m_endDate = m_nextScheduledDate = {};
    m_gems = 0;
    m_purchased = NeedAnimation = false;
    BankFile.Load(profile, [this](const engine::Json& record) {
        m_startDate = DateIn(record, "StartDate");
        m_endDate = DateIn(record, "EndDate");
        m_nextScheduledDate = DateIn(record, "NextScheduledActivation");
        // A stored amount outside 0 to 500 is pulled to the nearer end.
        m_gems = std::clamp(record["AccumulatedHc"].Int(), 0, MAX_HC_LIMIT);
        m_purchased = record.Has("Purchased") && record["Purchased"].Flag();
    });
    // A call still waiting from an earlier load is dropped, as it would otherwise activate a bank
    // for the profile loaded now.
    CancelAfter(&PiggyBankMNG::Activate);
    if (NeedActivation()) After(1, &PiggyBankMNG::Activate);
}

void PiggyBankMNG::SaveData() const {
    // These names have to match the ones LoadData reads.
    const engine::Json record = engine::Json::Object()
                                    .Set("StartDate", m_startDate.Text())
                                    .Set("EndDate", m_endDate.Text())
                                    .Set("NextScheduledActivation", m_nextScheduledDate.Text())
                                    .Set("AccumulatedHc", m_gems)
                                    .Set("Purchased", m_purchased);
    SaveFile(BankFile.Path(CareerFile::Profile())).WriteText(record.WriteTyped());
}

}  // namespace kickvane
