#pragma once

#include <utility>
#include <vector>

#include "engine/core/Random.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Theme.h"
#include "game/pages/MiniGames/Logic.h"

namespace kickvane {

// The board of the pair game: sixteen cards are shown, turned face down, and slide to new places.
class Shuffle : public engine::Component {
public:
    using Pictures = std::vector<engine::PictureName>;
    Pictures Entrenador, Equipo, Fans, Sponsor;  // eight for each relation
    Pictures CambioLista;                        // those of this game
    float Dificultad = 0;                        // the relation: the better, the faster the cards slide
    bool banimation = false;                     // the cards slide; nobody may pick one
    Logic oLogic;

    void ResetGame();
    static float SpeedFactor(float relation);
    float SecondsToPicks() const;  // from the start of a game
    const std::vector<engine::Ref<MemoryCard>>& Cards() const { return m_cards; }

    // Every order is equally likely.
    template <typename Item>
    static void Shuffless(std::vector<Item>& list) {
        for (std::size_t n = list.size(); n > 1;) {
            const auto k = static_cast<std::size_t>(engine::SecretRandom().Int(0, static_cast<int>(n)));
            std::swap(list[k], list[--n]);
        }
    }

    void DescribeFields(engine::FieldList& fields) override;

private:
    void MakeCards();
    engine::Task<> Play();
    engine::Task<> Slide();
    engine::Vector3 Slot(std::size_t place) const;

    engine::TemplateName m_memorycard;
    std::vector<engine::Paint> m_color;  // of the cards' backs
    std::vector<engine::Ref<MemoryCard>> m_cards;
};

}  // namespace kickvane
