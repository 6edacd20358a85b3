#pragma once

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace engine {
class Json;
}

namespace kickvane {

// Of the ranking: those whom he follows, league by league from the highest on, and himself among them.
class FriendsGUI : public engine::Component {
public:
    void Show();
    void CleanData();
    void Close();

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Task<> GetBackendData();
    void AddLeague(const std::string& league, const engine::Json& players);
    void FinishLoading();
    engine::SceneObject& List() const { return *Child("Panel_Ranking/Data_Friends"); }

    engine::TemplateName m_leagueHeader, m_playerRow, m_ownRow;
    engine::TaskHandle m_load;
};

}  // namespace kickvane
