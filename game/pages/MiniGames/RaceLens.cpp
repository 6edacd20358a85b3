#include "game/pages/MiniGames/RaceLens.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/core/EnumTable.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"

namespace kickvane {

ENGINE_COMPONENT(RaceLens);

using engine::Vector3;

namespace {

// Lengths from the point on the track's middle line beside which the camera's object lies; at the finish that is the
// line.
struct View {
    Vector3 place, target;
    float fieldOfView;
};
constexpr engine::EnumTable<RaceLens::Shot, View> Views{{
    {{-8.4F, 3, -1.6F}, {-24, -3.6F, 0.2F}, 62},
    {{8.2F, 4.9F, -6.8F}, {-5.5F, 3, 0.7F}, 63},
    {{-0.2F, 4.4F, -15}, {-0.2F, 1, 0}, 44},
}};
constexpr Vector3 MiddleLine{0, -9, 26.7F};
constexpr float FinishX = 179.5F, Quickness = 2.6F, PhotoFieldOfView = 15;

// A window narrower than 9:16 shows more above and below, and still all six horses.
float ForWindow(float fieldOfView) {
    constexpr float Aspect = 9.0F / 16, HalfInRadians = std::numbers::pi_v<float> / 360;
    const float taller = std::max(1.0F, Aspect / engine::Screen::Aspect());
    return std::atan(std::tan(fieldOfView * HalfInRadians) * taller) / HalfInRadians;
}

}  // namespace

void RaceLens::Show(Shot shot) {
    const bool cuts = shot == Shot::Finish || m_shot == Shot::Finish || m_fieldOfView == 0;
    m_shot = shot;
    if (cuts) Aim(1);
}

std::shared_ptr<engine::Texture> RaceLens::TakePhoto(int width, int height) const {
    auto& camera = Require<engine::Camera>();
    camera.SetTarget(engine::Texture::MakeTarget(width, height, "the photo of the finish"));
    camera.SetFieldOfView(PhotoFieldOfView);
    camera.DrawNow();
    auto photo = camera.Target();
    camera.SetTarget(nullptr);
    camera.SetFieldOfView(ForWindow(m_fieldOfView));
    return photo;
}

void RaceLens::OnLateFrame() { Aim(Quickness * engine::Clock::FrameSeconds()); }

void RaceLens::Aim(float part) {
    const View& view = Views[m_shot];
    Vector3 middle = MiddleLine;
    if (m_shot == Shot::Finish) middle.x = FinishX - Object().Parent()->Position().x;
    m_place = engine::Lerp(m_place, middle + view.place, part);
    m_target = engine::Lerp(m_target, middle + view.target, part);
    m_fieldOfView = engine::Lerp(m_fieldOfView, view.fieldOfView, part);
    Object().SetLocalPosition(m_place);
    Object().LookAt(Object().Parent()->ToWorld(m_target));
    Require<engine::Camera>().SetFieldOfView(ForWindow(m_fieldOfView));
}

}  // namespace kickvane
