/*
 * Fills in sponsor entries with name, picture and income. The pop-up version has a single look,
 * while the list version also switches pictures and colours by whether the sponsor is locked.
 */
#include "game/Career/Screens/SponsorPrefabConfigurer.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace kickvane {

using engine::Color;
using engine::Label;
using engine::Sprite;

ENGINE_COMPONENT(SponsorPopUpPrefabConfigurer);
ENGINE_COMPONENT(SponsorPrefabConfigurer);

namespace {

// The initializers in LookOf follow this field order, and a swap would go unnoticed because all
// fields have the same type.
struct Look {
    Color bend, top, bottom, coin, income;
};
// Only for texts that surely parse, as the result is used without a check.
Color Hex(const char* text) { return *Color::Parse(text); }
const Look& LookOf(bool locked) {
    // Built on the first call and kept, so the returned reference stays valid.
    static const Look won{Hex("#0A5082FF"), Hex("#29BCFFFF"), Hex("#0768A8FF"), Hex("#FFFFFFFF"), Hex("#29BCFFFF")};
    static const Look missing{Hex("#758085FF"), Hex("#D3D5D2FF"), Hex("#758085FF"), Hex("#D3D5D2FF"), Hex("#758085FF")};
    return locked ? missing : won;
}

}  // namespace

void SponsorPopUpPrefabConfigurer::SetSponsorConfig(const std::string& name, const std::string& sprite, int income) {
    if (auto* item = FindOptional<Sprite>("Item_Sponsor")) item->SetSprite(sprite);
    if (auto* label = FindOptional<Label>("Label_Name")) label->SetText(name);
    if (auto* label = FindOptional<Label>("Base_Coin/Label_Num")) label->SetNumber(income);
}

void SponsorPrefabConfigurer::SetSponsorConfig(const std::string& name, const std::string& sprite, int income,
                                               bool locked) {
    const Look& look = LookOf(locked);
    for (const char* item : {"Item_Sponsor", "Item_Sponsor_Off"})
        if (auto* picture = Find<Sprite>(item)) {
            // Both pictures get the sprite but just one is shown: the Off picture if locked, the
            // normal one otherwise.
            picture->SetSprite(sprite);
            picture->Object().SetActive((std::string_view(item) == "Item_Sponsor_Off") == locked);
        }
    if (auto* label = FindOptional<Label>("Label_Name")) label->SetText(name);
    if (auto* label = FindOptional<Label>("Base_Coin/Label_Num")) {
        label->SetNumber(income);
        label->SetColor(look.income);
    }
    if (auto* coin = FindOptional<Sprite>("Base_Coin")) coin->SetColor(look.coin);
    if (auto* bend = FindOptional<Sprite>("Bend")) bend->SetColor(look.bend);
    // Two colours make a gradient, unlike the single tints above.
    if (auto* base = FindOptional<Sprite>("Base")) base->SetPaint({look.top, look.bottom});
}

}  // namespace kickvane
