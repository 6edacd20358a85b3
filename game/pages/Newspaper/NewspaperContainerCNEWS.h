#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"
#include "game/career/Newspaper/MessageNewspaper.h"

namespace kickvane {

// One layout of the front page. It knows which stories it is for and puts their words and pictures in their places.
class NewspaperContainerCNEWS {
public:
    using ContainerCNEWSType = NewspaperLayout;
    enum class NewspaperStatusPlayer { Bad, Normal, Good };

    // Hides it until its story comes.
    NewspaperContainerCNEWS(const engine::SceneObject& newspaper, ContainerCNEWSType type);
    void SetActive(bool active) { m_container->SetActive(active); }
    bool IsContainerMessageType(MSG_NewsTypes story) const;
    void SetContainerWithMessage(const MessageNewspaper& story);
    engine::SceneObject& Container() const { return *m_container; }

    // How he played the last match.
    static bool IsCurrentStatusPlayer(NewspaperStatusPlayer status);
    // A longer text is broken where both lines become about equally long, best behind a punctuation mark.
    static std::string InTwoLines(const std::string& headline, int fitsInOne);

private:
    void ShowItem(const MessageNewspaper& story) const;
    void ShowClub(const MessageNewspaper& story) const;
    void ShowFlag(int nation) const;
    void ShowMatch(const MessageNewspaper& story) const;

    engine::Ref<engine::SceneObject> m_container;
    ContainerCNEWSType m_type;
};

}  // namespace kickvane
