#include "game/pages/Guide/TutorialGuide.h"

#include <array>

#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace kickvane {

ENGINE_COMPONENT(TutorialGuide);

using engine::SceneObject;

namespace {
constexpr std::array Balloons{"Balloon_Tuto_Bottom", "Balloon_Tuto_Middle", "Balloon_Tuto_Top",
                              "Balloon_Tuto_Middle_02"};
constexpr float LeaveSeconds = 0.25F, BesideFace = 147;
}  // namespace

void TutorialGuide::OnCreated() {
    m_collider = Child("Base_Collider");
    Hide(true);
}

void TutorialGuide::Show(Side side, Height height, const std::string& text, float delay) {
    Hide(true);
    const int place = static_cast<int>(height) + 1;
    if (SceneObject* balloon =
            place >= 0 && place < 4 ? ChildOptional(Balloons[static_cast<std::size_t>(place)]) : nullptr)
        m_balloon = balloon;
    if (!m_balloon) m_balloon = ChildOptional("Balloon_Tuto_Top");  // all that a match has
    m_girl =
        side == Side::None ? nullptr : ChildOptional(side == Side::Left ? "Tutorial_Girl_Left" : "Tutorial_Girl_Right");
    m_balloon->Find<engine::Label>("Balloon/Label_Text")->SetText(text);
    m_balloon->Child("Balloon/Label")->SetActive(false);
    m_balloon->Child("Balloon/Pick_Left")->SetActive(side == Side::Left);
    m_balloon->Child("Balloon/Pick_Right")->SetActive(side == Side::Right);
    const float x = side == Side::Left ? BesideFace : side == Side::Right ? -BesideFace : 0;
    m_balloon->SetLocalPosition({x, m_balloon->LocalPosition().y, 0});
    m_isShown = true;
    m_move = Run(Enter(delay));
}

engine::Task<> TutorialGuide::Enter(float delay) {
    if (delay > 0) co_await engine::RealSeconds(delay);
    m_balloon->SetActive(true);
    if (m_girl) m_girl->SetActive(true);
}

// Her face stays beside the balloon, which keeps to the window's lower edge.
void TutorialGuide::OnLateFrame() {
    if (m_girl) m_girl->SetLocalPosition({m_girl->LocalPosition().x, m_balloon->LocalPosition().y, 0});
}

void TutorialGuide::ChangeText(const std::string& text) {
    if (!m_isShown || !m_balloon) return;
    m_balloon->Find<engine::Label>("Balloon/Label_Text")->SetText(text);
    m_balloon->Child("Balloon/Label")->SetActive(false);
    m_collider->SetActive(false);
    auto& grow = m_balloon->Child("Balloon")->Require<engine::TweenScale>();
    grow.JumpToStart();
    grow.PlayForward();
}

void TutorialGuide::TakeTaps() { m_collider->SetActive(true); }

void TutorialGuide::AwaitTap() {
    if (m_balloon) m_balloon->Child("Balloon/Label")->SetActive(true);
    m_collider->SetActive(true);
}

// While she leaves by herself, a tap on her balloon is still hers.
void TutorialGuide::Hide(bool instant) {
    if (!instant && !m_isShown) return m_collider->SetActive(false);
    m_isShown = false;
    m_move.Stop();
    if (!instant && m_balloon && m_balloon->IsActive()) {
        m_move = Run(Leave());
        return;
    }
    for (SceneObject* part : Object().Children()) part->SetActive(false);
}

engine::Task<> TutorialGuide::Leave() {
    for (SceneObject* object : {m_balloon->Child("Balloon"), m_girl ? m_girl->Child("Girl") : nullptr})
        if (object)
            for (auto* tween : object->GetAll<engine::Tween>()) tween->PlayReverse();
    co_await engine::RealSeconds(LeaveSeconds);
    for (SceneObject* part : Object().Children()) part->SetActive(false);
}

}  // namespace kickvane
