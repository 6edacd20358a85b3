/*
 * Animates advertising boards with two independent components. AnimacionCarteles runs one endless
 * routine that puts three posters in turn on a loaded material and steps its texture offset
 * through a table of stops. CambioCarteles counts down in physics steps, then fades the _Blend
 * value of its renderer's own material from one end to the other. In both, the timing lives in
 * coroutines, so their state must stay valid between frames.
 */
#include "game/Presentation/AnimacionCarteles.h"

#include <span>

#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Renderer.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(AnimacionCarteles);
ENGINE_COMPONENT(CambioCarteles);

namespace {

// How far down the poster's strip of pictures, and for how long.
struct Stop {
    float offset, seconds;
};
// One pass lasts 7.9 seconds: 1 at the top, 2 at 0.415, 4 at the end and nine short steps of 0.1.
constexpr Stop PhotoStops[] = {{0, 1},         {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F},
                               {0.333F, 0.1F}, {0.415F, 2},    {0.5F, 0.1F},   {0.582F, 0.1F},
                               {0.665F, 0.1F}, {0.75F, 0.1F},  {0.832F, 0.1F}, {0.915F, 4}};
// The same offsets as PhotoStops, but without the long halt at 0.415, so a pass lasts 6 seconds.
constexpr Stop SocialStops[] = {{0, 1},         {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F},
                                {0.333F, 0.1F}, {0.415F, 0.1F}, {0.5F, 0.1F},   {0.582F, 0.1F},
                                {0.665F, 0.1F}, {0.75F, 0.1F},  {0.832F, 0.1F}, {0.915F, 4}};
constexpr Stop GameStops[] = {{0, 1},        {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F}, {0.36F, 2},
                              {0.44F, 0.1F}, {0.55F, 0.1F},  {0.656F, 0.1F}, {0.76F, 0.1F}, {0.878F, 4}};

// Board and poster are taken by value because the coroutine outlives the call that made it. The
// span is no copy, so the stops must be static, as the tables above are.
Task<> ShowPoster(std::shared_ptr<Material> board, std::string poster, std::span<const Stop> stops) {
    board->SetTexture("_MainTex", Texture::Load(poster));
    for (const Stop& stop : stops) {
        board->SetTextureOffset("_MainTex", {0, -stop.offset});  // offsets count upwards
        co_await Seconds(static_cast<double>(stop.seconds));
    }
}

}  // namespace

void AnimacionCarteles::DescribeFields(FieldList& fields) {
    fields("material", m_materialName);
    fields("posters", m_posters);
}

void AnimacionCarteles::AnimCarteles() {
    // Without this a second call would leave two cycles moving the same offset.
    StopRoutines();
    m_board = Material::Load(m_materialName);
    Routine(Cycle());
}

// The boards keep their last poster, and the newspaper's photo shows it.
void AnimacionCarteles::OnDisabled() {
    const auto poster = m_board ? m_board->GetTexture("_MainTex") : nullptr;
    if (poster) Forget(PreloadTexture(poster->Name(), 1), "the last poster");
}

Task<> AnimacionCarteles::Cycle() {
    // Starts the preloads without waiting for them, so the first poster isn't held up by the
    // others.
    for (const auto& poster : m_posters) Run(PreloadTexture(poster));
    for (;;) {
        co_await AnimPhotoNetwork();
        co_await AnimSocialNetwork();
        co_await AnimKickvane();
    }
}

// The three methods use posters 0, 1 and 2; at() throws if the list is shorter.
Task<> AnimacionCarteles::AnimPhotoNetwork() { return ShowPoster(m_board, m_posters.at(0), PhotoStops); }
Task<> AnimacionCarteles::AnimSocialNetwork() { return ShowPoster(m_board, m_posters.at(1), SocialStops); }
Task<> AnimacionCarteles::AnimKickvane() { return ShowPoster(m_board, m_posters.at(2), GameStops); }

void CambioCarteles::DescribeFields(FieldList& fields) {
    fields("board", m_board);
    fields("photos", m_photos);
    fields("active", ActivarTiempo);
}

void CambioCarteles::OnPhysicsStep() {
    // The countdown rests during a fade, so no second fade can start on top of the first.
    if (!ActivarTiempo || m_fading) return;
    m_secondsLeft -= Clock::PhysicsStepSeconds;
    if (m_secondsLeft > 0) return;
    StartEnumerator();
    if (auto* tween = ComponentOf<PlayTween>(m_photos)) tween->Play();
}

Task<> CambioCarteles::CambioCartel() {
    auto* renderer = ComponentOf<Renderer>(m_board);
    if (!renderer) co_return;
    Material& material = renderer->OwnMaterial();
    const float from = material.GetNumber("_Blend");
    // Starts only from a fully shown picture; a value in between ends the routine without a
    // change.
    if (from != 0 && from != 1) co_return;
    m_fading = true;
    constexpr float FadeSeconds = 2;
    // Advances by frame time, so a fade takes about 2 seconds at any frame rate: at 60 frames a
    // second each adds 1/120.
    for (float share = 0; share < 1; share += Clock::FrameSeconds() / FadeSeconds) {
        material.SetNumber("_Blend", from == 0 ? share : 1 - share);
        co_await NextFrame();
    }
    // The loop ends without having written the exact end value. It is set here, because the next
    // fade compares _Blend with 0 and 1 exactly.
    material.SetNumber("_Blend", from == 0 ? 1 : 0);
    m_secondsLeft = 3;
    m_fading = false;
}

}  // namespace kickvane
