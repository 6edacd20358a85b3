#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/storage/Json.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/ProfileManager.h"

namespace kickvane {

static const CareerFile TimeFile("EnergyRecovery");

// The older counter of energy, of which only the file with its date is left. No scene has one: EnergyOverTimeMNG
// counts.
class EnergyRecoveryMNG : public engine::Component, public engine::Single<EnergyRecoveryMNG> {
public:
    void OnStart() override {
        ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &EnergyRecoveryMNG::CheckFile);
    }

private:
    void CheckFile(int profile) {
        m_time = engine::Clock::Now();
        const auto take = [this](const engine::Json& record) {
            m_time = engine::DateTime::Parse(record["Time"].Text()).value_or(m_time);
        };
        if (!TimeFile.Load(profile, take)) TimeFile.Save(engine::Json::Object().Set("Time", m_time.Text()));
    }

    engine::DateTime m_time;
};

ENGINE_LASTING(EnergyRecoveryMNG);

}  // namespace kickvane
