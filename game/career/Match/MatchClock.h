#pragma once

#include <array>

namespace kickvane {

// The minutes of a match, and its parts.
class MatchClock {
public:
    enum Part { NotStarted, FirstHalf, SecondHalf, FirstExtra, SecondExtra, PenaltiesDue, ShootOut, Over };

    void Enter(Part part) { m_part = part, m_isPaused = true; }  // and waits there until he continues
    void Continue() { m_isPaused = false; }
    void SetMinute(int minute) { m_minute = minute; }
    void BeginStep() { m_milliseconds = 0; }
    // Whether the time of so many minutes has passed since the last step.
    bool TimeCounter(float minutes = 1);

    int getMatchMinute() const { return m_minute; }
    Part CurrentPart() const { return m_part; }
    bool IsPartOver() const { return m_minute >= std::array{0, 45, 90, 105, 120}.at(static_cast<std::size_t>(m_part)); }
    bool IsDescanso() const { return m_isPaused; }
    bool IsMatchStarted() const { return m_part != NotStarted; }
    bool IsPlayed() const { return m_part >= FirstHalf && m_part <= SecondExtra; }  // also in the breaks
    bool IsUnderWay() const { return m_part > NotStarted && m_part < Over; }        // also in a shoot-out
    bool IsEndMatch() const { return m_part >= ShootOut; }                          // already while they shoot it out
    bool PlayingPenalties() const { return m_part == ShootOut; }

    // 0 to 2, also for later matches.
    static int getVelocidad();
    static void SetVelocidad(int speed);
    static void swapVelocidad() { SetVelocidad((getVelocidad() + 1) % 3); }
    void QA_FAST() { m_isFast = !m_isFast; }  // for developers

private:
    Part m_part = NotStarted;
    int m_minute = 0;
    float m_milliseconds = 0;  // towards the next step
    bool m_isPaused = true, m_isFast = false;
};

}  // namespace kickvane
