#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// What he has done, on three pages: clubs by season, cups and awards, and figures.
class CareerHistoryPages : public engine::Component {
public:
    enum class ProfileData { TeamCareer, TeamSummary, Statistics };

    void UpdateProfile();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void Turn(int pages);
    void ShowRoom(const engine::SceneObject& grid) const;

    void FillProfileTeamCareer(engine::SceneObject& grid);
    void FillProfileTeamSummary(engine::SceneObject& grid);
    void FillProfileStats(engine::SceneObject& grid);
    engine::SceneObject* AddRow(const engine::TemplateName& row, engine::SceneObject& grid, int season) const;

    engine::TemplateName m_club, m_competition, m_award;
    ProfileData m_currentProfileData = ProfileData::TeamCareer;
};

}  // namespace kickvane
