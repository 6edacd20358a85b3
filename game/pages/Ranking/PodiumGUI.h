#pragma once

#include <array>
#include <memory>

#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/tasks/Task.h"
#include "game/pages/Ranking/RankedProfile.h"

namespace kickvane {

// The end of a week of the ranking: the best three on a podium, how the player did, and his prize. It is made when it
// opens and destroyed when it closes.
class PodiumGUI : public engine::Component, public engine::Single<PodiumGUI> {
public:
    static constexpr int NUM_PLAYERS_IN_PODIUM = 3;

    // Shows a week that has ended.
    static engine::Task<> OpenDialogIfEndSeason();
    static bool ReadyToShow();
    // {"LastSeasonGoals": 7, "LastSeasonLeague": "GoalsFR", "NextSeasonLeague": "GoalsSI"}
    static engine::Task<> OnSeasonChangesGet(std::string document);
    void SetSeasonChangeData(engine::Json change) { m_change = std::move(change); }
    // Of the league that he played in. Nothing asks yet: his prize is settled with the week.
    int GetPlayerPositionReward(int position) const;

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
    };

    // Puts one of the three on his step.
    class PlayerInPodiumDecorator {
    public:
        PlayerInPodiumDecorator(PodiumGUI& podium, int order) : m_podium(podium), m_order(order) {}
        void PutClothesPlayerInPodium(RankedProfile::Ptr profile);

    private:
        PodiumGUI& m_podium;
        int m_order;
    };

    static engine::Task<> ShowPodiumGUI(engine::Json change);
    using Profiles = std::array<RankedProfile::Ptr, NUM_PLAYERS_IN_PODIUM>;  // none for who can't be reached
    static engine::Task<> Open(engine::Json change, engine::Json tops, std::shared_ptr<Profiles> profiles);
    static engine::Task<Profiles> GetClothesPlayersInPodiumFromBackend(engine::Json tops);
    void SetPodiumPlayers(const std::string& league, const std::vector<std::string>& entries);
    void FillPlayerSeasonResults();
    void FillPlayerPrize();
    void CheckDisableLikeButton(int place);
    void FinishLoading();
    engine::SceneObject& Season() const { return *Child("Panel_NewSeason/Container_Season"); }

    engine::Json m_change;  // how the week ended for him
    std::array<Place, NUM_PLAYERS_IN_PODIUM> m_places;
    bool m_goesUp = false, m_isClosing = false;
};

}  // namespace kickvane
