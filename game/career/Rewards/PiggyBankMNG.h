#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// What is stored of it.
struct PiggyBank {
    engine::DateTime StartDate, EndDate, NextScheduledActivation;  // UTC; unset until the first one is activated
    int AccumulatedHc = 0;
    bool Purchased = false;
};

// Saves gems for every goal. Who wants them has to buy it; another one comes days later.
class PiggyBankMNG : public engine::Component, public engine::Single<PiggyBankMNG> {
public:
    static constexpr int MIN_LEVEL_ACTIVATION = 3;
    static constexpr int HC_PER_GOAL = 15;
    static constexpr int MIN_HC_LIMIT = 200;  // from here on it can be bought
    static constexpr int MAX_HC_LIMIT = 500;
    static constexpr const char* STORE_ID = "piggy_bank";

    int NewHc = 0;  // came in since the home page showed it

    bool Enabled = true;        // it is offered at all
    engine::Event<> OnChanged;  // one was bought, or a new one has come

    static bool HasLevel();  // before that, goals don't fill it
    bool CanPurchase() const { return IsActive() && m_data.AccumulatedHc >= MIN_HC_LIMIT; }
    bool IsActive() const { return !m_data.Purchased; }
    int GetAccumulatedHc() const { return m_data.AccumulatedHc; }
    engine::TimeSpan GetRemainingTime() const;  // nothing shows it yet

    void AddGoals(int goals);
    void Purchase();  // it was paid

    void Deactivate();
    void LoadData(int profile);
    void SaveData() const;

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnPackBought(const std::string& storeId);

private:
    bool NeedActivation() const;
    void Activate();

    PiggyBank m_data;
};

}  // namespace kickvane
