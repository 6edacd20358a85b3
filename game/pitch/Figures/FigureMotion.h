#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/figures/Clip.h"
#include "engine/scene/Component.h"

namespace engine {
class Skeleton;
}

namespace kickvane {

// Moves a footballer of a play: legs that fit the ground he covers, single clips over them, eyes and hands at the ball.
// It goes on in physics steps, so that kicks and saves happen at the same moment at any frame rate; frames see poses
// between the steps.
class FigureMotion : public engine::Component {
public:
    // --- legs, in the figure's own directions: x to the right, z ahead
    enum class Legs { Player, Defender, Keeper };
    void SetLegs(Legs legs) { m_legs = legs; }
    void SetGait(engine::Vector3 localVelocity) { m_wantedGait = localVelocity; }
    void SetRuns(bool runs) { m_runs = runs; }  // a keeper, who otherwise takes short steps

    // --- single clips
    struct Mix {
        std::string_view clip;
        float weight = 1;
    };
    struct Options {
        bool travels = true;  // the clip's way moves the figure
        bool staysAtEnd = false;
        float blendSeconds = 0.15F;
        float from = 0;                // seconds into the clip
        std::string_view emptyHanded;  // the clip whose arms he has as long as there is nothing to hold
        std::function<void(const std::string& event)> onEvent;
        std::function<void()> onEnd;
    };
    void Play(std::string_view clip, Options options) { Play(std::vector<Mix>{{clip, 1}}, std::move(options)); }
    // Clips of one length, mixed: low and high saves.
    void Play(const std::vector<Mix>& clips, Options options);
    void Stop(float blendSeconds = 0.2F);
    bool IsPlaying() const { return m_single != 0; }
    std::string_view Playing() const;
    void SetSpeed(float speed) { m_speed = speed; }
    float Speed() const { return m_speed; }

    void SetEmptyHanded(bool empty) { m_emptyHanded = empty; }

    // --- eyes and hands, in the world
    void Look(engine::Vector3 point, float weight) { m_look = {point, weight}; }
    void ReachFor(engine::Vector3 point, float weight, bool rightHand) {
        m_reach = {point, weight};
        m_reachRight = rightHand;
    }

    // Bends the figure as it stands after the last step, for whoever asks where its hands are.
    void ApplyPose(float share = 1);
    // Of a bone or something on it: "Player:Head"; of the figure when it has none.
    engine::Vector3 PlaceOf(std::string_view bone);
    // What he covers of the grass while a clip bends or fells him: from his feet to his head, seen from his place.
    std::pair<engine::Vector3, engine::Vector3> Covers();

    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnLateFrame() override;

private:
    struct Running {
        const engine::Clip *clip = nullptr, *emptyHanded = nullptr;
        float before = 0, time = 0;  // seconds, in the last step but one and in the last one
        float fade = 0;              // 0 to 1
        float share = 1;             // of its mix
        int group = 0;
    };
    struct Aim {
        engine::Vector3 point;
        float weight = 0;
    };
    struct Blend;
    void StepSingle(float seconds);
    void StepGait(float seconds);
    void Travel(const Running& clip, float to);
    void AddLegs(Blend& blend, float share, float weight, float& hipTurn) const;
    void Bend(float share);
    void OpenArms(float share);
    void TurnHips(float degrees);
    void TurnHead();
    void StretchArm();

    engine::Ref<engine::Skeleton> m_skeleton;
    std::vector<Running> m_clips;  // those of the current group fade in, all others out
    Options m_options;
    int m_single = 0, m_lastGroup = 0;
    float m_fadePerSecond = 6, m_speed = 1;

    Legs m_legs = Legs::Player;
    engine::Vector3 m_wantedGait, m_gait;
    float m_phase = 0, m_phaseBefore = 0, m_idle = 0, m_backwards = 0, m_runShare = 0;
    float m_hipTurn = 0, m_hipTurnBefore = 0;  // degrees, from where he looks to where his legs run
    float m_moving = 0;                        // 0 to 1: from how he stands to how he runs
    Aim m_look, m_reach;
    float m_openArms = 0;  // 0 to 1
    bool m_reachRight = true, m_runs = false, m_emptyHanded = false;
};

}  // namespace kickvane
