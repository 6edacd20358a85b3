#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/DateTime.h"
#include "game/pages/Messages/Message.h"
#include "game/widgets/PopUps/PopUpButtons.h"

namespace kickvane {

class GenericPopupConfigurer;

// What all messages have in common. A message lives from its making until the player has answered: Make it, ask for its
// priority, Generate its texts if it was chosen, and Show it. Made by std::make_shared, as its popup keeps it alive.
class Message_Base : public IMessage, public std::enable_shared_from_this<Message_Base> {
public:
    explicit Message_Base(MSG_Types type, MSG_Locations location = MSG_Locations::PREMATCH, std::string text = {},
                          MSG_SOURCE source = MSG_SOURCE::AUTO)
        : m_location(location), m_type(type), m_text(std::move(text)), m_source(source) {}

    MSG_Locations Location() const { return m_location; }
    MSG_Types Type() const { return m_type; }
    bool Finished() const { return m_finished; }
    const std::string& Text() const { return m_text; }
    int Fixture = 0;
    engine::DateTime Date;
    bool Evaluate(int fixture) const { return Fixture == fixture; }
    bool Evaluate(const engine::DateTime& date) const { return Date.Date() == date.Date(); }

    int CalculatePriority() override { return 0; }
    // Writes the texts, once it was chosen.
    virtual void Generate() {}
    // Text and picture above an "OK", which is enough for kinds that only tell.
    void Show() override;
    void Close() override;
    // Both mark the match as talked about. Kinds call them from their own answers.
    void OnAccept() override;
    void OnCancel() override;
    virtual void OnExtra() { OnAccept(); }
    virtual bool IsAgentsAdvice() const { return false; }  // which comes every few matches
    void OnFinish() override;
    void OnPopUpButton(PopUpButtons button);

protected:
    // Takes the text, and the picture that belongs to it.
    void Say(const std::string& key);
    // For the popup that shows it.
    std::function<void(PopUpButtons)> Listener();
    void Illustrate(GenericPopupConfigurer* popUp) const;
    // What most kinds do when their popup was answered. Later: after a moment in which its bars are seen to move.
    void DismissAndFinish();
    void DismissLaterAndFinish(float seconds = 1.5F);
    void AcceptAndFinish();  // before a match it is that match's one message, after it only news
    void CancelAndFinish();

    MSG_Locations m_location;
    MSG_Types m_type;
    std::string m_text, m_picture, m_title;  // the title's key
    MSG_SOURCE m_source;
    bool m_finished = false;
};

// A message about a relation, named as in RelacionesMNG.
class Message_Extended : public Message_Base {
public:
    explicit Message_Extended(MSG_Types type, MSG_Locations location = MSG_Locations::PREMATCH, std::string text = {},
                              std::string relation = {}, std::string extra = {}, MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Base(type, location, std::move(text), source),
          m_relation(std::move(relation)),
          m_extraText(std::move(extra)) {}

protected:
    // As he is told of it: he may close the game on that.
    void ChangeRelation(const char* title, const char* picture, float points);

    std::string m_relation, m_extraText;
};

}  // namespace kickvane
