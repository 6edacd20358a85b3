#include <span>

#include "engine/core/Clock.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Recent.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

using namespace engine;

namespace {

// How far down the poster's strip of pictures, and for how long.
struct Stop {
    float offset, seconds;
};
constexpr Stop PhotoStops[] = {{0, 1},         {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F},
                               {0.333F, 0.1F}, {0.415F, 2},    {0.5F, 0.1F},   {0.582F, 0.1F},
                               {0.665F, 0.1F}, {0.75F, 0.1F},  {0.832F, 0.1F}, {0.915F, 4}};
constexpr Stop SocialStops[] = {{0, 1},         {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F},
                                {0.333F, 0.1F}, {0.415F, 0.1F}, {0.5F, 0.1F},   {0.582F, 0.1F},
                                {0.665F, 0.1F}, {0.75F, 0.1F},  {0.832F, 0.1F}, {0.915F, 4}};
constexpr Stop GameStops[] = {{0, 1},        {0.082F, 0.1F}, {0.166F, 0.1F}, {0.25F, 0.1F}, {0.36F, 2},
                              {0.44F, 0.1F}, {0.55F, 0.1F},  {0.656F, 0.1F}, {0.76F, 0.1F}, {0.878F, 4}};

Task<> ShowPoster(std::shared_ptr<Material> board, std::string poster, std::span<const Stop> stops) {
    board->SetTexture("_MainTex", Texture::Load(poster));
    for (const Stop& stop : stops) {
        board->SetTextureOffset("_MainTex", {0, -stop.offset});  // offsets count upwards
        co_await Seconds(static_cast<double>(stop.seconds));
    }
}

}  // namespace

// Scrolls the advertising boards through three posters, again and again. All boards share the material.
class AnimacionCarteles : public Component {
public:
    // from the first poster
    void AnimCarteles() {
        StopRoutines();
        m_board = Material::Load(m_materialName);
        Routine(Cycle());
    }

    void DescribeFields(FieldList& fields) override {
        fields("material", m_materialName);
        fields("posters", m_posters);
    }
    void OnStart() override { AnimCarteles(); }
    // The boards keep their last poster, and the newspaper's photo shows it.
    void OnDisabled() override {
        const auto poster = m_board ? m_board->GetTexture("_MainTex") : nullptr;
        if (poster) Forget(PreloadTexture(poster->Name(), 1), "the last poster");
    }

private:
    Task<> Cycle() {
        Run(ReadPosters());
        for (;;) {
            co_await AnimPhotoNetwork();
            co_await AnimSocialNetwork();
            co_await AnimKickvane();
        }
    }
    Task<> ReadPosters() {
        for (const auto& poster : m_posters) co_await PreloadTexture(poster);
    }
    Task<> AnimPhotoNetwork() { return ShowPoster(m_board, m_posters.at(0), PhotoStops); }
    Task<> AnimSocialNetwork() { return ShowPoster(m_board, m_posters.at(1), SocialStops); }
    Task<> AnimKickvane() { return ShowPoster(m_board, m_posters.at(2), GameStops); }
    std::string m_materialName;
    std::shared_ptr<Material> m_board;
    std::vector<std::string> m_posters;
};
ENGINE_COMPONENT(AnimacionCarteles);

// Fades a board between its two pictures, and plays a tween at each change. No template carries it yet.
class CambioCarteles : public Component {
public:
    bool ActivarTiempo = false;

    void StartEnumerator() { Routine(CambioCartel()); }

    void DescribeFields(FieldList& fields) override {
        fields("board", m_board);
        fields("photos", m_photos);
        fields("active", ActivarTiempo);
    }
    void OnPhysicsStep() override {
        if (!ActivarTiempo || m_fading) return;
        m_secondsLeft -= Clock::PhysicsStepSeconds;
        if (m_secondsLeft > 0) return;
        StartEnumerator();
        if (auto* tween = ComponentOf<PlayTween>(m_photos)) tween->Play();
    }

private:
    Task<> CambioCartel() {
        auto* renderer = ComponentOf<Renderer>(m_board);
        if (!renderer) co_return;
        Material& material = renderer->OwnMaterial();
        const float from = material.GetNumber("_Blend");
        if (from != 0 && from != 1) co_return;
        m_fading = true;
        constexpr float FadeSeconds = 2;
        for (float share = 0; share < 1; share += Clock::FrameSeconds() / FadeSeconds) {
            material.SetNumber("_Blend", from == 0 ? share : 1 - share);
            co_await NextFrame();
        }
        material.SetNumber("_Blend", from == 0 ? 1 : 0);
        m_secondsLeft = 3;
        m_fading = false;
    }
    Ref<SceneObject> m_board, m_photos;
    float m_secondsLeft = 2.5F;
    bool m_fading = false;
};
ENGINE_COMPONENT(CambioCarteles);

}  // namespace kickvane
