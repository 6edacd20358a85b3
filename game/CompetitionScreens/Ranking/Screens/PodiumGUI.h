#pragma once

#include <array>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "game/CompetitionScreens/Ranking/RankedProfile.h"

namespace kickvane {

// The end of a week of the ranking: the best three on a podium, how the player did, and his prize. It is made when it
// opens and destroyed when it closes.
class PodiumGUI : public engine::Component, public engine::Single<PodiumGUI> {
public:
    static constexpr int NUM_PLAYERS_IN_PODIUM = 3;

    // Shows a week that has ended, as soon as nothing else is going on in the menu.
    static engine::Task<> OpenDialogIfEndSeason();
    static bool ReadyToShow();
    // Of the league that he played in.
    static int GetPlayerPositionReward(int position);

    // The parts of "Name,goals,id", where a "#" may end the name.
    static std::string GetRealNameIDTopPlayer(const std::string& entry);
    static std::string GetTopPlayerGoals(const std::string& entry);
    static std::string GetIDBackendTopPlayer(const std::string& entry);

    // The best of each league: {"GoalsFR": "Name,goals,id;Name,goals,id"}. The highest one that has any is shown.
    void FillPodiumData(const engine::Json& tops);
    void OnClickLike(int place);
    void OnClickCollectPrize();
    void ClosePopUp();

    void OnCreated() override;

private:
    struct Place {
        std::string name, goals, id;
        int prize = 0;
        RankedProfile::Ptr profile;
        bool IsFilled() const { return !name.empty(); }
    };

    static engine::Task<> ShowPodiumGUI(engine::Json change);
    static engine::Task<> DressPlayers(engine::Ref<PodiumGUI> podium);
    void SetPodiumPlayers(const std::string& league, const std::vector<std::string>& entries);
    void FillPlayerSeasonResults();
    void FillPlayerPrize();
    void PutClothesPlayerInPodium(int place);
    void FinishLoading();
    engine::SceneObject& Season() const { return *Child("Panel_NewSeason/Container_Season"); }

    static inline engine::Json s_change;  // how the week ended for him
    std::array<Place, NUM_PLAYERS_IN_PODIUM> m_places;
    bool m_isClosing = false;
};

}  // namespace kickvane
