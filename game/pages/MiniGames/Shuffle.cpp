#include "game/pages/MiniGames/Shuffle.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/MiniGames/MemoryCard.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

ENGINE_COMPONENT(Shuffle);

namespace {

constexpr int PerRow = 4;
constexpr float ColumnWidth = 262, RowHeight = 334;
constexpr float LookSeconds = 4, RestSeconds = 2, SwapSeconds = 7;  // the last at a speed of 1

}  // namespace

void Shuffle::DescribeFields(engine::FieldList& fields) {
    fields("memorycard", m_memorycard);
    fields("color", m_color);
    fields("entrenador", Entrenador);
    fields("equipo", Equipo);
    fields("fans", Fans);
    fields("sponsor", Sponsor);
}

float Shuffle::SpeedFactor(float relation) {
    struct Step {
        float upTo, factor;
    };
    constexpr std::array<Step, 7> Steps{{{0, 3}, {20, 4}, {30, 5}, {60, 6}, {70, 7}, {80, 9}, {90, 10}}};
    const auto* const step = std::ranges::find_if(Steps, [relation](Step one) { return relation <= one.upTo; });
    return step == Steps.end() ? 12 : step->factor;
}

float Shuffle::SecondsToPicks() const { return LookSeconds + RestSeconds + SwapSeconds / SpeedFactor(Dificultad); }

engine::Vector3 Shuffle::Slot(std::size_t place) const {
    const auto column = static_cast<float>(place % PerRow), row = static_cast<float>(place / PerRow);
    return {(column - 1.5F) * ColumnWidth, (1.5F - row) * RowHeight, 0};
}

void Shuffle::ResetGame() {
    SoundMNG::Required().ChangeMusic(SoundMNG::BackGroundMusic::Parejas);
    StopRoutines();
    oLogic.Clear();
    oLogic.OnMissed = [this] { After(OvValues::FIND_PAIR_TIME_TO_WAIT_UNTIL_SHOW, [this] { oLogic.HideCards(); }); };
    banimation = true;
    MakeCards();
    Routine(Play());
}

void Shuffle::MakeCards() {
    Shuffless(m_color);
    std::vector<std::size_t> numbers;
    for (std::size_t i = 0; i < CambioLista.size(); ++i) numbers.insert(numbers.end(), 2, i);
    Shuffless(numbers);
    engine::SceneObject& board = *Child("Clone");
    board.DestroyChildren();
    m_cards.clear();
    for (std::size_t place = 0; place < numbers.size(); ++place) {
        const std::size_t number = numbers[place];
        auto& card = engine::Instantiate(m_memorycard, &board)->Require<MemoryCard>();
        card.Object().SetLocalPosition(Slot(place));
        // The first row shows the backs of its own pictures; the others borrow one from a card near the top.
        const std::size_t back =
            numbers[place < PerRow ? place : static_cast<std::size_t>(engine::SecretRandom().Int(3, 8))];
        card.SetMemorycard(CambioLista[number], m_color[back], static_cast<int>(number));
        card.SetLogic(oLogic);
        card.ShowFirst();
        m_cards.emplace_back(&card);
    }
}

engine::Task<> Shuffle::Play() {
    co_await engine::Seconds(LookSeconds);
    Shuffless(m_cards);
    for (const auto& card : m_cards) card->Hide();
    co_await engine::Seconds(RestSeconds);
    SoundMNG::Required().SoundSfxParejasMove();
    co_await Slide();
    banimation = false;
}

engine::Task<> Shuffle::Slide() {
    std::vector<engine::Vector3> from;
    for (const auto& card : m_cards) from.push_back(card->Object().LocalPosition());
    for (float part = 0; part < 1;) {
        co_await engine::NextFrame();
        part = std::min(1.0F, part + engine::Clock::FrameSeconds() * SpeedFactor(Dificultad) / SwapSeconds);
        const float way = part * part * (3 - 2 * part);  // with a soft start and end
        for (std::size_t place = 0; place < m_cards.size(); ++place)
            m_cards[place]->Object().SetLocalPosition(engine::Lerp(from[place], Slot(place), way));
    }
}

}  // namespace kickvane
