#include "game/pitch/Cameras/PlayView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "game/pitch/Basics/PlayLayers.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float BallInWindow = -0.455F;            // in the window, from -1 at its lower edge to 1
constexpr float Side = 0.92F;                      // nothing that matters lies farther out
constexpr float Narrowest = 38, Widest = 60;       // degrees from the window's lower to its upper edge
constexpr float Nearness = 13.2F, Farthest = 96;   // behind the ball; the first for a lens as high as it is long
constexpr float Flattest = 0.5F, Steepest = 1.1F;  // height for each step behind the ball
constexpr float DesignedAspect = 0.5625F;          // narrower windows see as much of the width

struct View {
    float lens = Widest;
    float behind = 0, height = 0;
    float down = 0;  // degrees
    float Tall() const {
        return 1 / (behind * std::tan(lens * DegreesToRadians / 2));
    }  // he at the ball, by comparison
};

struct Extent {
    float top = -1, side = 0;
};

class Fitting {
public:
    Fitting(std::vector<Vector3> points, const PlayView::Angle& angle) : m_points(std::move(points)), m_angle(angle) {}

    // A long lens brings what is far away nearer while the footballer keeps his size.
    View Best() {
        View view;
        for (float lens = Narrowest; lens <= Widest; lens += 2) {
            UseLens(lens);
            view = From(Nearness * m_angle.distance / m_half);
            if (Seen(view).side <= Side) return view;
        }
        for (float behind = view.behind; behind <= Farthest && Seen(view).side > Side; behind += 1.5F)
            view = From(behind);
        return view;
    }

private:
    void UseLens(float degrees) {
        m_lens = degrees;
        m_half = std::tan(degrees * DegreesToRadians / 2);
        m_seenHalf = std::tan(degrees * std::max(1.0F, DesignedAspect / m_aspect) * DegreesToRadians / 2);
    }

    View At(float behind, float height) const {
        const float down = std::atan2(height, behind) + std::atan(BallInWindow * m_seenHalf);
        return {m_lens, behind, height, down / DegreesToRadians};
    }

    // The higher it stands the farther up the window lies what is far away.
    View From(float behind) const {
        float low = behind * Flattest, high = behind * Steepest;
        for (int i = 0; i < 12; ++i) {
            const float middle = (low + high) / 2;
            (Seen(At(behind, middle)).top < m_angle.top ? low : high) = middle;
        }
        return At(behind, low);
    }

    Extent Seen(const View& view) const {
        const float sine = std::sin(view.down * DegreesToRadians), cosine = std::cos(view.down * DegreesToRadians);
        Extent extent;
        for (const Vector3& point : m_points) {
            const float ahead = view.behind - point.z, above = point.y - view.height;
            const float depth = std::max(ahead * cosine - above * sine, 1.0F) * m_seenHalf;
            extent.top = std::max(extent.top, (ahead * sine + above * cosine) / depth);
            extent.side = std::max(extent.side, std::abs(point.x) / (depth * m_aspect));
        }
        return extent;
    }

    std::vector<Vector3> m_points;  // from the launcher turned by the angle, whose kicks go towards -z
    PlayView::Angle m_angle;
    float m_aspect = Screen::Aspect();
    float m_lens = Widest, m_half = 1, m_seenHalf = 1;  // half of what it sees a step ahead; in narrow windows more
};

constexpr std::array Angles{
    PlayView::Angle{},           PlayView::Angle{8, 0.5F, 0.92F},   PlayView::Angle{-5, 0.44F, 0.82F},
    PlayView::Angle{4, 0.6F, 1}, PlayView::Angle{11, 0.38F, 0.86F}, PlayView::Angle{-8, 0.55F, 0.95F}};

void Place(SceneObject* anchor, const View& view, float share, float yaw = 0) {
    anchor->SetLocalPosition(Quaternion::Yaw(yaw) * Vector3{0, view.height * share, view.behind * share});
    anchor->SetLocalEuler({view.down, 180 + yaw, 0});
}

}  // namespace

const PlayView::Angle& PlayView::AnotherAngle() { return LooksRandom().Another(Angles); }

void PlayView::Frame(SceneObject& launcher, std::span<const Vector3> tops, const Angle& angle) {
    SceneObject* pivot = launcher.Child("CameraPivot");
    const auto from = [&](float yaw) {
        pivot->SetLocalRotation(Quaternion::Yaw(yaw));
        std::vector<Vector3> points;
        for (const Vector3& top : tops) points.push_back(pivot->ToLocal(top));
        return Fitting(std::move(points), angle).Best();
    };
    // As far round as he and the goal stay about as large.
    const View straight = from(0);
    View view = straight;
    float yaw = angle.yaw;
    while (view = from(yaw), view.lens > straight.lens * 1.12F || view.Tall() < straight.Tall() * 0.9F) yaw *= 0.6F;
    launcher.Find<Camera>(PlayPath::Camera)->SetFieldOfView(view.lens);
    Place(launcher.Child("CameraZoomDefault"), view, 1, yaw);
    // The default zoom lies in the middle between them.
    Place(pivot->Child("CameraZoomMax"), view, 0.7F);
    Place(pivot->Child("CameraZoomMin"), view, 1.3F);
}

}  // namespace kickvane
