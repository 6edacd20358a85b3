#pragma once

#include <memory>
#include <optional>

#include "engine/scene/Scenes.h"

namespace kickvane {

class CompeticionBase;
class HeaderMatchGUI;
class PostMatchEarningsPage;
class PostMatchLevelPage;

// What a match has brought: the table, then his performance, then his earnings. Each page runs through its numbers; a
// tap on "continue" while they run completes the page, the next one leaves it.
class PostMatchGUI : public engine::Component, public engine::Single<PostMatchGUI> {
public:
    // Played: he took part. Otherwise the season first plays the matchday without him.
    void ShowClasification(bool played);
    void ShowLevel();
    void ShowEarnings();
    void ShowNewspaper();
    void ShowCalendar();
    // To the end of a competition if the match was its last one, else back to the menu.
    void Leave();

    // The page that is shown has nothing more to run through.
    bool WantToContinue() const { return m_completeSince.has_value(); }

    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Task<> FlowOnNextMatch(bool played, std::shared_ptr<CompeticionBase> competition);
    void FillCompetitionData(const CompeticionBase& competition);
    void Begin();
    void Complete();
    // The finger that ends a page's last count also taps the button. It must not leave the page too.
    bool MayLeave();

    engine::Ref<engine::SceneObject> m_containerClasification;
    engine::Ref<PostMatchLevelPage> m_level;
    engine::Ref<PostMatchEarningsPage> m_earnings;
    engine::Ref<HeaderMatchGUI> m_header;
    bool m_matchPlayed = false;
    std::optional<std::int64_t> m_completeSince, m_pressedAt;  // frames
};

}  // namespace kickvane
