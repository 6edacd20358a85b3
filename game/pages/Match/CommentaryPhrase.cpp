#include "game/pages/Match/CommentaryPhrase.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/pitch/Kits/TeamShirt.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CommentaryPhrase);

static constexpr float BlinkSeconds = 0.3F;

// The ribbon above the text, for what is more than words.
static const char* Ribbon(Comment kind) {
    return kind == Comment::Goal    ? "Sprite_Event_Goal"
           : kind == Comment::Boo   ? "Sprite_Event_Boo"
           : kind == Comment::Bench ? "Sprite_Bench"
                                    : nullptr;
}

void CommentaryPhrase::Init(const std::string& minute, const std::string& text, int team, Comment kind) {
    Find<Label>("Base_Time/Label_Time")->SetText(minute);
    Child("Base_Time")->SetActive(!minute.empty());
    Find<Label>("Label_Comment")->SetText((Ribbon(kind) ? "\n\n" : "") + text);
    ShowSide(team);
    Arrange(kind);
}

void CommentaryPhrase::ShowSide(int team) {
    const PartidoMNG& match = PartidoMNG::Required();
    const bool own = team == match.MiEquipo, aboutPlayer = team <= 0;
    m_base = Colors::GetColor(aboutPlayer ? Colors::ColorBlueHeader01
                              : own       ? Colors::ColorBlue05
                                          : Colors::ColorOrange02);
    Find<Sprite>("Base")->SetColor(m_base);
    if (!own && !aboutPlayer) {
        Find<Sprite>("Sprite_Event_Goal/Ribbon")->SetPaint(Theme::GetPaint("red"));
        Find<Label>("Sprite_Event_Goal/Label_Goal")->SetOn(Theme::GetPaint("red"));
    }
    if (aboutPlayer) Find<Label>("Label_Comment")->SetColor(Colors::GetColor(Colors::ColorBlueDark01));
    if (const EquipoBase* side = FootballWorld::Current().FindEquipo(aboutPlayer ? match.MiEquipo : team))
        Find<TeamShirt>("Shirt")->ShowWorn(*side);
}

// As high as its text needs, which leaves two lines free for a ribbon.
void CommentaryPhrase::Arrange(Comment kind) {
    constexpr float Margin = 28, LeastHeight = 112, RibbonFromTop = 54, MostText = 800;
    auto* text = Find<Label>("Label_Comment");
    text->SetHeight(MostText);
    const float textHeight = text->TextSize().y;
    text->SetHeight(textHeight);
    const float height = std::max(LeastHeight, textHeight + Margin);
    Find<Sprite>("Base")->SetHeight(height);
    Require<Widget>().SetHeight(height);
    if (!Ribbon(kind)) return;
    const float top = height / 2 - RibbonFromTop;
    SceneObject* ribbon = Child(Ribbon(kind));
    ribbon->SetActive(true);
    for (SceneObject* part : {ribbon, Child("Base_Time"), Child("Shirt")})
        part->SetLocalPosition({part->LocalPosition().x, top, 0});
}

void CommentaryPhrase::StartBlinking() { Routine(Blink()); }

Task<> CommentaryPhrase::Blink() {
    m_blinking = true;
    const bool own = m_base == Colors::GetColor(Colors::ColorBlue05);
    const Color bright = Colors::GetColor(own ? Colors::ColorBlue03 : Colors::ColorOrange01Team);
    auto& base = Find<Sprite>("Base")->Object();
    for (int i = 0; i < BLINKTIMES; ++i) {
        base.Require<Sprite>().SetColor(m_base);
        BeginTween<TweenColor>(base, BlinkSeconds, bright);
        co_await RealSeconds(static_cast<double>(BlinkSeconds));
    }
    StopBlinking();
}

void CommentaryPhrase::StopBlinking() {
    if (!std::exchange(m_blinking, false)) return;
    auto* base = Find<Sprite>("Base");
    if (auto* tween = base->Get<TweenColor>()) tween->SetEnabled(false);
    base->SetColor(m_base);
}

}  // namespace kickvane
