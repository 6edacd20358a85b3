#include "game/pitch/Cameras/PlayView.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "game/pitch/Basics/PlayLayers.h"

namespace kickvane {

using namespace engine;

namespace {

constexpr float BallInWindow = -0.455F;            // in the window, from -1 at its lower edge to 1
constexpr float Top = 0.57F, Side = 0.92F;         // nothing that matters lies farther out
constexpr float Narrowest = 38, Widest = 60;       // degrees from the window's lower to its upper edge
constexpr float Nearness = 13.2F, Farthest = 96;   // behind the ball; the first for a lens as high as it is long
constexpr float Flattest = 0.5F, Steepest = 1.1F;  // height for each step behind the ball
constexpr float DesignedAspect = 0.5625F;          // narrower windows see as much of the width

struct View {
    float lens = Widest;
    float behind = 0, height = 0;
    float down = 0;  // degrees
};

struct Extent {
    float top = -1, side = 0;
};

class Fitting {
public:
    explicit Fitting(std::vector<Vector3> points) : m_points(std::move(points)) {}

    // A long lens brings what is far away nearer while the footballer keeps his size.
    View Best() {
        View view;
        for (float lens = Narrowest; lens <= Widest; lens += 2) {
            UseLens(lens);
            view = From(Nearness / m_half);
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
            (Seen(At(behind, middle)).top < Top ? low : high) = middle;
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

    std::vector<Vector3> m_points;  // from the launcher, whose kicks go towards -z
    float m_aspect = Screen::Aspect();
    float m_lens = Widest, m_half = 1, m_seenHalf = 1;  // half of what it sees a step ahead; in narrow windows more
};

void Place(SceneObject* anchor, const View& view, float share) {
    anchor->SetLocalPosition({0, view.height * share, view.behind * share});
    anchor->SetLocalEuler({view.down, 180, 0});
}

}  // namespace

void PlayView::Frame(SceneObject& launcher, std::span<const Vector3> tops) {
    auto* camera = launcher.Find<Camera>(PlayPath::Camera);
    std::vector<Vector3> points;
    for (const Vector3& top : tops) points.push_back(launcher.ToLocal(top));
    const View view = Fitting(std::move(points)).Best();
    camera->SetFieldOfView(view.lens);
    Place(launcher.Child("CameraZoomDefault"), view, 1);
    // The default zoom lies in the middle between them.
    Place(launcher.Child("CameraPivot/CameraZoomMax"), view, 0.7F);
    Place(launcher.Child("CameraPivot/CameraZoomMin"), view, 1.3F);
}

}  // namespace kickvane
