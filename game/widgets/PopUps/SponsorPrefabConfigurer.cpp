#include "game/widgets/PopUps/SponsorPrefabConfigurer.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(SponsorPopUpPrefabConfigurer);
ENGINE_COMPONENT(SponsorPrefabConfigurer);

namespace {

struct Look {
    Color bend, top, bottom, coin, income;
};
Color Hex(const char* text) { return *Color::Parse(text); }
const Look& LookOf(bool locked) {
    static const Look won{Hex("#0A5082FF"), Hex("#29BCFFFF"), Hex("#0768A8FF"), Hex("#FFFFFFFF"), Hex("#29BCFFFF")};
    static const Look missing{Hex("#758085FF"), Hex("#D3D5D2FF"), Hex("#758085FF"), Hex("#D3D5D2FF"), Hex("#758085FF")};
    return locked ? missing : won;
}

}  // namespace

void SponsorPopUpPrefabConfigurer::SetSponsorConfig(const std::string& name, const std::string& sprite, int income) {
    Find<Sprite>("Item_Sponsor")->SetSprite(sprite);
    Find<Label>("Label_Name")->SetText(name);
    Find<Label>("Base_Coin/Label_Num")->SetNumber(income);
}

void SponsorPrefabConfigurer::SetSponsorConfig(const std::string& name, const std::string& sprite, int income,
                                               bool locked) {
    const Look& look = LookOf(locked);
    for (const char* item : {"Item_Sponsor", "Item_Sponsor_Off"}) {
        auto* picture = Find<Sprite>(item);
        picture->SetSprite(sprite);
        picture->Object().SetActive((std::string_view(item) == "Item_Sponsor_Off") == locked);
    }
    Find<Label>("Label_Name")->SetText(name);
    auto* label = Find<Label>("Base_Coin/Label_Num");
    label->SetNumber(income);
    label->SetColor(look.income);
    Find<Sprite>("Base_Coin")->SetColor(look.coin);
    Find<Sprite>("Bend")->SetColor(look.bend);
    Find<Sprite>("Base")->SetPaint({look.top, look.bottom});
}

}  // namespace kickvane
