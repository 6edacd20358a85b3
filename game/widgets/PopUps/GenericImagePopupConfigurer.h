#pragma once

#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

class PopUpSponsorConfig;

// A popup with a picture in "Container_Base/Container_Image/Item".
class GenericImagePopupConfigurer : public GenericPopupConfigurer {
public:
    void SetConfig(const PopUpConfig& config);
    void SetConfig(const PopUpSponsorConfig& config);

private:
    engine::SceneObject* AddPicture(const std::string& templateName);
};

}  // namespace kickvane
