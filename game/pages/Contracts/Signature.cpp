#include "game/pages/Contracts/Signature.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/ui/Brush.h"

namespace kickvane {

using namespace engine;

ENGINE_WIDGET(Signature, "signature");

namespace {

constexpr Color Ink{0.06F, 0.16F, 0.52F, 0.95F};
constexpr std::size_t MostLetters = 11;

// One letter is one unit wide at most; small letters are 0.45 high.
std::vector<Vector2> StrokesOf(char32_t letter, bool isFirst) {
    if (letter >= 0x2E80)
        return {{0.05F, 0.8F}, {0.6F, 0.9F}, {0.25F, 0.1F}, {0.7F, 0.55F}, {0.85F, -0.1F}, {0.9F, 0.3F}};
    if (isFirst) return {{0.1F, 0.1F}, {0.45F, 1.15F}, {0.2F, 1.0F}, {0.25F, -0.1F}, {0.75F, 0.35F}, {0.9F, 0.2F}};
    constexpr std::u32string_view Tall = U"bdfhklt", Low = U"gjpqyz";
    if (Tall.contains(letter)) return {{0.15F, 0.2F}, {0.4F, 1.0F}, {0.22F, 0.9F}, {0.32F, 0.02F}, {0.5F, 0.2F}};
    if (Low.contains(letter)) return {{0.12F, 0.4F}, {0.3F, 0.1F}, {0.22F, -0.6F}, {0.05F, -0.45F}, {0.5F, 0.2F}};
    const float height = 0.36F + 0.03F * static_cast<float>(letter % 5);
    return {{0.12F, height}, {0.22F, 0.03F}, {0.42F, 0.2F}};
}

}  // namespace

void Signature::SetName(std::string_view name) {
    std::vector<Vector2> points;
    float x = 0;
    bool isFirst = true;
    std::u32string letters = CodePoints(name);
    letters.resize(std::min(letters.size(), MostLetters));
    for (const char32_t letter : letters) {
        if (letter == U' ') {
            isFirst = true;
            continue;
        }
        for (const Vector2 point : StrokesOf(letter, isFirst))
            points.push_back({x + point.x + 0.3F * point.y, point.y});
        x = points.back().x - 0.06F;
        isFirst = false;
    }
    if (points.empty()) points.push_back({});
    // Under it all, back and forth.
    for (const Vector2 point :
         {Vector2{x + 0.4F, 0.4F}, {x + 0.3F, -0.25F}, {x * 0.4F, -0.42F}, {0.2F, -0.5F}, {x + 0.5F, -0.3F}})
        points.push_back(point);

    const float scale = std::min(Width() / (x + 0.9F), Height() / 1.8F);
    std::vector<Vector3> line;
    for (const Vector2 point : points)
        line.push_back({(point.x - (x + 0.5F) / 2) * scale, (point.y - 0.3F) * scale, 0});
    m_line = BezierPath::Through(line, 0.5F);
    Clear();
}

void Signature::Clear() {
    m_written = m_speed = 0;
    MarkChanged();
    ShowPen();
}

void Signature::Write(float seconds) {
    m_written = 0;
    m_speed = m_line.Length() / seconds;
}

void Signature::OnFrame() {
    if (m_speed <= 0) return;
    m_written = std::min(m_line.Length(), m_written + m_speed * Clock::RealFrameSeconds());
    if (m_written >= m_line.Length()) m_speed = 0;
    MarkChanged();
    ShowPen();
}

void Signature::ShowPen() {
    SceneObject* pen = Child("Pen");
    pen->SetActive(IsWriting());
    pen->SetLocalPosition(m_line.PointAtLength(m_written));
}

// Blots so close together that they are a line: broader where the pen goes down.
void Signature::Draw(Brush& brush) {
    const SpriteImage* blot = Sprites::Find("disc");
    if (!blot || m_written <= 0) return;
    constexpr float Step = 2;
    for (float length = 0; length < m_written; length += Step) {
        const Vector3 point = m_line.PointAtLength(length);
        const float width = 6.5F - 2.5F * m_line.DirectionAtLength(length).y;
        brush.Quad(blot->region, {point.x - width / 2, point.y - width / 2, width, width}, Tinted({Ink, Ink}));
    }
}

}  // namespace kickvane
