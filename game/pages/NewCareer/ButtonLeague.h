#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

class EquipoBase;

// One club in the lists that clubs are chosen from.
class ButtonLeague : public engine::Component {
public:
    using Tapped = std::function<void(int clubId, engine::SceneObject* row)>;

    int ID = 0;
    int Wage = 0;  // seen on rows that have room for it
    void Init(const EquipoBase& club, Tapped tapped);
    void Selected() { Show(true); }
    void UnSelected() { Show(false); }
    void OnClick();
    void DescribeFields(engine::FieldList& fields) override;

private:
    void Show(bool selected);
    void ShowStars(float stars);
    void ShowIcon(std::string_view team);

    Tapped m_tapped;
    engine::Ref<engine::SceneObject> m_icon;  // a club's crest, in its shirt's place
    std::string m_shownName;
};

}  // namespace kickvane
