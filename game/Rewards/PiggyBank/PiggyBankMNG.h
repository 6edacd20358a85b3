#pragma once

#include "engine/core/DateTime.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Saves gems for every goal. Who wants them has to buy it; another one comes days later.
class PiggyBankMNG : public engine::Component, public engine::Single<PiggyBankMNG> {
public:
    static constexpr int MIN_LEVEL_ACTIVATION = 3;
    static constexpr int HC_PER_GOAL = 15;
    static constexpr int MIN_HC_LIMIT = 200;  // from here on it can be bought
    static constexpr int MAX_HC_LIMIT = 500;
    static constexpr const char* STORE_ID = "piggy_bank";

    bool NeedAnimation = false;  // gems came in since the home page showed it

    bool IsOffered() const;
    bool CanPurchase() const { return IsActive() && m_gems >= MIN_HC_LIMIT; }
    bool IsActive() const { return !m_purchased; }
    int GetAccumulatedHc() const { return m_gems; }

    void AddGoals(int goals);
    void Purchase();  // it was paid

    void LoadData(int profile);
    void SaveData() const;

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    bool NeedActivation() const;
    void Activate();
    void OnPackBought(const std::string& storeId);

    // UTC; unset until the first one is activated.
    engine::DateTime m_startDate, m_endDate, m_nextScheduledDate;
    int m_gems = 0;
    bool m_purchased = false, m_isEnabled = true;
};

}  // namespace kickvane
