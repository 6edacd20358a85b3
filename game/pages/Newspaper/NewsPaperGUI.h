#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "game/career/Newspaper/MessageNewspaper.h"
#include "game/pages/Newspaper/NewspaperContainerCNEWS.h"

namespace kickvane {

class Encuentro;

// The newspaper with the story of the day, on the screen that follows a match.
class NewsPaperGUI : public engine::Component, public engine::Single<NewsPaperGUI> {
public:
    // After the pages of a match.
    void ShowNewspaper();
    // When he has signed with a club.
    void ShowNewspaperDirect();
    void OnButtonNewspaperContinue();
    void CloseNewspaper();
    static void CallSponsors();  // lets them come and go once more. No button is bound to it yet.

    // For a post in a social network. Nothing asks yet.
    const std::string& GetPostTitle() const { return m_story.Title; }
    const std::string& GetPostContent() const { return m_story.Text; }
    static std::string GetImg();  // the link of its picture

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void Open(float delaySeconds);
    void GrabReferences();
    void SetMessage();
    void SetTutorialMessage();
    void UpdateRanMatch();
    void SetMessageFooter();
    void SetHeader() const;
    void PlayNewspaper();
    engine::SceneObject& Paper() const;

    engine::TemplateName m_pageTemplate, m_photoTemplate;
    std::vector<NewspaperContainerCNEWS> m_containersNews;
    MessageNewspaper m_story;
    std::shared_ptr<Encuentro> m_ranMatch;  // another one of the matchday, or none
    int m_week = 0;                         // of the match that it reports on; 0 without one
    engine::Ref<engine::SceneObject> m_page;
};

}  // namespace kickvane
