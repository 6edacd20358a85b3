#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/storage/Json.h"
#include "game/Career/CareerFile.h"
#include "game/Persistence/ProfileManager.h"

namespace kickvane {

// The older counter of energy, of which only the file with its date is left. No scene has one: EnergyOverTimeMNG
// counts.
class EnergyRecoveryMNG : public engine::Component, public engine::Single<EnergyRecoveryMNG> {
public:
    void OnStart() override {
        ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &EnergyRecoveryMNG::CheckFile);
    }

private:
    void CheckFile(int profile) {
        static const CareerFile file("EnergyRecovery");
        m_time = engine::Clock::Now();
        const auto take = [this](const engine::Json& record) {
            m_time = engine::DateTime::Parse(record["Time"].Text()).value_or(m_time);
        };
        if (!file.Load(profile, take)) file.Save(engine::Json::Object().Set("Time", m_time.Text()));
    }

    engine::DateTime m_time;
};

ENGINE_COMPONENT(EnergyRecoveryMNG);

}  // namespace kickvane
