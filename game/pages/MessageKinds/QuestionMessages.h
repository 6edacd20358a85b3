#pragma once

#include "engine/core/Ref.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

class GenericBarPopupConfigurer;

// Somebody wants him to come along: his energy for a better relation. Sponsors often ask him to watch a video instead.
class Message_QUESTION : public Message_Extended {
public:
    explicit Message_QUESTION(MSG_Locations location) : Message_Extended(MSG_Types::QUESTION, location) {}
    Message_QUESTION(MSG_Locations location, std::string relation, std::string text, bool video,
                     MSG_SOURCE source = MSG_SOURCE::AUTO);
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnExtra() override;
    void OnCancel() override;

private:
    void OnVideoWatched();
    void OnVideoMissed();

    bool m_isVideo = false;
    engine::Ref<GenericBarPopupConfigurer> m_popUp;
    double m_videoRequest = 0;  // real time
};

// Somebody takes him shopping, or to the casino. He must buy something then, or bet.
class Message_QUESTION_SHOPPING : public Message_Extended {
public:
    explicit Message_QUESTION_SHOPPING(MSG_Locations location, bool casino = false)
        : Message_Extended(MSG_Types::QUESTION_SHOPPING, location), m_isCasino(casino) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnCancel() override;
    static void CenterOnLuxury();  // at once. Nothing calls it.

private:
    bool m_isCasino;
};

}  // namespace kickvane
