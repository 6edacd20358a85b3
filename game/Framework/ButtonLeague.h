#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

class EquipoBase;
class NewCareerGUI;

// One club in the list of the new career.
class ButtonLeague : public engine::Component {
public:
    int ID = 0;
    void Init(NewCareerGUI& screen, const EquipoBase& club);
    void Selected() { Show(true); }
    void UnSelected() { Show(false); }
    void OnClick();
    void DescribeFields(engine::FieldList& fields) override;

private:
    void Show(bool selected);
    void ShowStars(float stars);
    void ShowIcon();

    engine::Ref<NewCareerGUI> m_screen;
    engine::Ref<engine::SceneObject> m_icon;  // of clubs that have a picture of their own
    std::string m_teamName;
};

}  // namespace kickvane
