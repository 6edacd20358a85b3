#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "game/Messages/MessageNewspaper.h"
#include "game/Messages/Screens/NewspaperContainerCNEWS.h"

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

    const MessageNewspaper& Story() const { return m_story; }

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

private:
    void Open(float delaySeconds);
    void GrabReferences();
    void SetMessage();
    void SetMessageFooter();
    void SetHeader() const;
    void PlayNewspaper();
    engine::SceneObject& Paper() const;

    engine::TemplateName m_pageTemplate, m_photoTemplate;
    std::vector<NewspaperContainerCNEWS> m_containersNews;
    MessageNewspaper m_story;
    engine::Ref<engine::SceneObject> m_page;
};

}  // namespace kickvane
