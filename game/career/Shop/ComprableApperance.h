#pragma once

#include "game/career/Shop/Comprable.h"

namespace kickvane {

enum class AppearanceElement { HairStyle, FacialFeatures, Tattoo, Number, Shirt, Trousers, Shoes, Accesories };

// Clothes and other looks. SpriteName is also the name of the model.
class ComprableApperance : public Comprable {
public:
    explicit ComprableApperance(const engine::Json& row);

    AppearanceElement Category() const { return m_category; }
    int UnlockLevel() const { return m_unlockLevel; }
    int UnlockLikes() const { return m_unlockLikes; }

private:
    AppearanceElement m_category;
    int m_unlockLevel, m_unlockLikes;
};

}  // namespace kickvane
