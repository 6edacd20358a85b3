#include "engine/core/Text.h"
#include "game/career/Saving/Profile.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

engine::Json JsonSerializer::SerializeProfile(const Profile& profile) {
    engine::Json json;
    json.Set("ID", profile.ID)
        .Set("Name", profile.Name)
        .Set("NationID", profile.NationID)
        .Set("TeamID", profile.TeamID)
        .Set("CompetitionID", profile.CompetitionID)
        .Set("ConvocadoSeleccion", profile.ConvocadoSeleccion)
        .Set("TShirt", profile.TShirtNumber)
        .Set("Age", profile.Age)
        .Set("PFID", profile.PFID)
        .Set("PFLogin", profile.PFLogin)
        .Set("Level", profile.Level)
        .Set("Gems", profile.Gems)
        .Set("Matches", profile.Matches);
    return json;
}

std::unique_ptr<Profile> JsonSerializer::DeserializeProfile(const engine::Json& node) {
    constexpr int LongestName = 100;  // far longer than he can give himself; drawing a huge one would never end
    auto profile = std::make_unique<Profile>();
    profile->ID = node["ID"].Int();
    profile->Name = engine::TextStart(node["Name"].Text(), LongestName);
    profile->NationID = node["NationID"].Int();
    profile->TeamID = node["TeamID"].Int();
    profile->CompetitionID = node["CompetitionID"].Int();
    profile->ConvocadoSeleccion = node["ConvocadoSeleccion"].Flag();
    profile->TShirtNumber = node["TShirt"].Int();
    profile->Age = node["Age"].Int();
    profile->PFID = node["PFID"].Text();
    profile->PFLogin = node["PFLogin"].Text();
    profile->Level = node["Level"].Int();
    profile->Gems = node["Gems"].Int();
    profile->Matches = node["Matches"].Int();
    return profile;
}

}  // namespace kickvane
