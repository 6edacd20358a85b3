#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

// A chest that drops in, trembles with what is in it, and opens.
class RewardChest : public engine::Component {
public:
    enum class Look { Free, Scorer, Big, Elite, Champion };

    static Look LookOf(Crate::Type crate);

    void SetLook(Look look);
    void SetReady(bool ready);  // to be opened: it hops now and then
    void SetGrey(bool grey);

    void Arrive();
    void Tremble();  // more and more, until it opens
    void Open();
    void Jump();  // once more, for the next gift
    void Leave();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnFrame() override;

private:
    enum class Motion { None, Hopping, Trembling };
    void Paint(const char* part, const engine::Color& color);
    void PaintAll();
    void ShowOpen(bool open);
    void ShowLight(float strength) const;

    Look m_look = Look::Free;
    Motion m_motion = Motion::None;
    double m_since = 0;
    bool m_isGrey = false, m_isReady = false;
};

}  // namespace kickvane
