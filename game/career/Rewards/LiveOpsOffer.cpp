#include "game/career/Rewards/LiveOpsOffer.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace kickvane {

namespace {

// Texts by language; the first one for a language that isn't there.
std::string InHisLanguage(const engine::Json& texts) {
    const std::string& text = texts[engine::Localization::Language()].Text();
    return !text.empty() || texts.Count() == 0 ? text : texts[0].Text();
}

// Several looks stand in one text: "CamisaFuera03,GorraAtrasGafas".
std::vector<PackContent> ReadContent(const engine::Json& contents) {
    std::vector<PackContent> list;
    for (std::size_t i = 0; i < contents.Names().size(); ++i) {
        const std::string type = engine::ToUpperAscii(contents.Names()[i]), &value = contents.Items()[i].Text();
        if (type != "APPEARANCE")
            list.push_back({type, value});
        else
            for (const std::string& look : engine::Split(value, ',')) list.push_back({type, look});
    }
    return list;
}

}  // namespace

LiveOpsBundle::LiveOpsBundle(const engine::Json& source)
    : ID(source["ID"].Text()),
      OldPriceID(source["OldPriceID"].Text()),
      PurchaseID(source["PurchaseID"].Text()),
      Discount(source["Discount"].Int()),
      Content(ReadContent(source["Content"])) {}

LiveOpsOffer::LiveOpsOffer(const engine::Json& source)
    : Title(InHisLanguage(source["Title"])),
      Description(InHisLanguage(source["Description"])),
      Theme(source["Theme"].Text()),
      MinVersion(source["MinVersionAndroid"].Int()),
      StartDate(engine::DateTime::Parse(source["StartDate"].Text()).value_or(engine::DateTime())),
      EndDate(engine::DateTime::Parse(source["EndDate"].Text()).value_or(engine::DateTime())) {
    for (const engine::Json& bundle : source["Bundles"].Items()) Bundles.emplace_back(bundle);
}

}  // namespace kickvane
