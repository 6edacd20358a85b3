#pragma once

#include <map>
#include <string>

// Looks after each frame of a play whether somebody goes through somebody else or a post, limb by limb.
class Bodies {
public:
    struct Meeting {
        float seconds = 0, last = 0;  // how long one was inside the other, and when
    };
    void Look(float seconds);
    // By pairs: "Atacante 1, Portero".
    const std::map<std::string, Meeting>& Meetings() const { return m_meetings; }

private:
    std::map<std::string, Meeting> m_meetings;
    float m_before = 0;
};
