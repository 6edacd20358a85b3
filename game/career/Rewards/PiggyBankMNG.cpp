#include "game/career/Rewards/PiggyBankMNG.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/LimitWait.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/system/Saving/SaveFile.h"

namespace kickvane {

ENGINE_LASTING(PiggyBankMNG);

using engine::Clock;
using engine::DateTime;
using engine::TimeSpan;

namespace {

const CareerFile BankFile("PiggyBank");
const TimeSpan Duration = TimeSpan::Seconds(20), NextActivation = TimeSpan::Days(10);

// An unreadable date counts as unset.
DateTime DateIn(const engine::Json& record, const char* name) {
    return DateTime::Parse(record[name].Text()).value_or(DateTime());
}

}  // namespace

void PiggyBankMNG::DescribeFields(engine::FieldList& fields) { fields("isOffered", Enabled); }

void PiggyBankMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PiggyBankMNG::LoadData);
}

TimeSpan PiggyBankMNG::GetRemainingTime() const {
    return TimeSpan::Seconds(std::trunc((m_data.EndDate - Clock::UtcNow()).TotalSeconds()));
}

// --- gems

bool PiggyBankMNG::HasLevel() { return PlayerMNG::Required().Level() >= MIN_LEVEL_ACTIVATION; }

// One that he has opened goes on counting for nothing: it still says what he got, and the next begins empty.
void PiggyBankMNG::AddGoals(int goals) {
    if (!HasLevel()) return;
    // The first one starts with its first goal. Else it could be bought without dates, and come back at the next start.
    if (m_data.StartDate == DateTime()) Activate();
    const int added = std::min(goals * HC_PER_GOAL, MAX_HC_LIMIT - m_data.AccumulatedHc);
    m_data.AccumulatedHc += added;
    NewHc += added;
    SaveData();
}

void PiggyBankMNG::OnPackBought(const std::string& storeId) {
    if (storeId == STORE_ID && IsActive()) Purchase();
}

void PiggyBankMNG::Purchase() {
    const engine::Files::Together together;
    PlayerMNG::Required().AddGems(m_data.AccumulatedHc);
    Deactivate();
}

void PiggyBankMNG::Deactivate() {
    m_data.Purchased = true;
    SaveData();
    OnChanged();
}

// --- a new one

bool PiggyBankMNG::NeedActivation() const {
    return Clock::UtcNow() > m_data.NextScheduledActivation || m_data.StartDate == DateTime() ||
           m_data.EndDate == DateTime();
}

void PiggyBankMNG::Activate() {
    if (!Enabled || !HasLevel()) return;
    const bool isFirst = m_data.StartDate == DateTime() && !m_data.Purchased;
    m_data.StartDate = Clock::UtcNow();
    m_data.EndDate = m_data.StartDate + Duration;
    m_data.NextScheduledActivation = m_data.EndDate + NextActivation;
    if (!isFirst) m_data.AccumulatedHc = NewHc = 0;  // the first keeps what has been saved since he got its level
    m_data.Purchased = false;
    SaveData();
    OnChanged();
}

// --- file

void PiggyBankMNG::LoadData(int profile) {
    m_data = {};
    NewHc = 0;
    BankFile.Load(profile, [this](const engine::Json& record) {
        m_data.StartDate = DateIn(record, "StartDate");
        m_data.EndDate = DateIn(record, "EndDate");
        m_data.NextScheduledActivation = DateIn(record, "NextScheduledActivation");
        m_data.AccumulatedHc = std::clamp(record["AccumulatedHc"].Int(), 0, MAX_HC_LIMIT);
        m_data.Purchased = record["Purchased"].Flag();
    });
    // Only a bought one: the next empties what this one holds.
    if (m_data.Purchased && engine::LimitWait(m_data.NextScheduledActivation, {Duration.ticks + NextActivation.ticks}))
        SaveData();
    CancelAfter(&PiggyBankMNG::Activate);
    if (NeedActivation()) After(1, &PiggyBankMNG::Activate);
}

void PiggyBankMNG::SaveData() const {
    const engine::Json record = engine::Json::Object()
                                    .Set("StartDate", m_data.StartDate.Text())
                                    .Set("EndDate", m_data.EndDate.Text())
                                    .Set("NextScheduledActivation", m_data.NextScheduledActivation.Text())
                                    .Set("AccumulatedHc", m_data.AccumulatedHc)
                                    .Set("Purchased", m_data.Purchased);
    SaveFile(BankFile.Path(CareerFile::Profile())).WriteText(record.WriteTyped());
}

}  // namespace kickvane
