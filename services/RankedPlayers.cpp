#include "services/RankedPlayers.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Text.h"
#include "services/Rankings.h"

namespace services {

using engine::Json;

namespace {

// Where players come from: the number of the nation, whose clubs are numbered from 10001 + 100 times as much, and
// names.
struct Home {
    int nation, clubs;
    const char *league, *nationKey;  // the code of its leagues, and the key of its name
    std::array<const char*, 8> first, last;
};
constexpr std::array Homes{
    Home{62,
         40,
         "ENG",
         "ENGLAND",
         {"Harry", "Jude", "Callum", "Mason", "Ollie", "Reece", "Theo", "Alfie"},
         {"Whitlock", "Barnaby", "Ashdown", "Pickering", "Thorne", "Holloway", "Marsh", "Copley"}},
    Home{175,
         40,
         "ESP",
         "SPAIN",
         {"Iker", "Pablo", "Hugo", "Nico", "Dani", "Unai", "Marcos", "Adrià"},
         {"Olmedo", "Beltrán", "Quiroga", "Santillana", "Arteaga", "Campos", "Vidal", "Rueda"}},
    Home{75,
         36,
         "GER",
         "GERMANY",
         {"Jonas", "Felix", "Lukas", "Till", "Moritz", "Emil", "Finn", "Anton"},
         {"Steinbach", "Hartwig", "Lindner", "Brandt", "Vogelsang", "Kessler", "Reuter", "Albrecht"}},
    Home{71,
         36,
         "FRA",
         "FRANCE",
         {"Théo", "Enzo", "Malo", "Jules", "Rayan", "Axel", "Noé", "Bastien"},
         {"Marchand", "Delorme", "Rivoire", "Castel", "Fontaine", "Lacombe", "Garnier", "Aubry"}},
    Home{28,
         40,
         "BRA",
         "BRAZIL",
         {"Caio", "Davi", "Thiago", "Rafa", "Luan", "Igor", "Breno", "Vitor"},
         {"Moreira", "Tavares", "Nogueira", "Paixão", "Siqueira", "Batista", "Amaral", "Leal"}},
    Home{95,
         40,
         "ITA",
         "ITALY",
         {"Matteo", "Luca", "Nicolò", "Elia", "Sandro", "Pietro", "Dario", "Gabriele"},
         {"Ferrante", "Bellini", "Moretti", "Colonna", "Gallo", "Santoro", "Ricci", "Vitale"}},
    Home{9,
         40,
         "ARG",
         "ARGENTINA",
         {"Lautaro", "Bruno", "Santi", "Facundo", "Joaquín", "Tomás", "Ezequiel", "Gonzalo"},
         {"Peralta", "Ledesma", "Ferreyra", "Bustos", "Acuña", "Godoy", "Maidana", "Villalba"}},
    Home{193,
         36,
         "TUR",
         "TURKEY",
         {"Emre", "Kaan", "Yusuf", "Arda", "Mert", "Ozan", "Baran", "Deniz"},
         {"Aydın", "Korkmaz", "Şahin", "Toprak", "Yalçın", "Erdem", "Polat", "Aksoy"}},
    Home{2,
         36,
         "JPN",
         "JAPAN",
         {"Ren", "Haruto", "Sota", "Yuma", "Kaito", "Riku", "Daiki", "Shun"},
         {"Morita", "Okabe", "Fujino", "Hoshino", "Kuroda", "Arai", "Tachibana", "Sawada"}},
    Home{1,
         36,
         "NGA",
         "NIGERIA",
         {"Chidi", "Emeka", "Tunde", "Kelechi", "Sani", "Obinna", "Femi", "Ike"},
         {"Okafor", "Adeyemi", "Nwosu", "Balogun", "Eze", "Ogunleye", "Danjuma", "Uche"}},
};

// From plain to expensive: the higher the league, the better he dresses.
struct Outfit {
    const char *shirt, *pants, *shoes;
};
constexpr std::array Outfits{
    Outfit{"CamisetaTirantes01", "PantalonCorto02", "Chanclas01"},
    Outfit{"CamisetaCorta02", "PantalonCorto03", "Zapatillas02"},
    Outfit{"CamisetaCorta03", "PantalonLargo01", "Zapatillas01"},
    Outfit{"CamisetaLarga01", "PantalonCorto01", "Zapatillas04"},
    Outfit{"SudaderaLarga02", "PantalonLargo02", "Zapatillas03"},
    Outfit{"PoloCorta01", "PantalonPegado01", "Zapatillas05"},
    Outfit{"ChaquetaVaquera01", "PantalonLargo03", "Zapatillas06"},
    Outfit{"ChaquetaCuero01", "PantalonPegado02", "Zapatos01"},
    Outfit{"ChaquetaTraje01", "PantalonTraje01", "Zapatos02"},
    Outfit{"ChaquetaTraje03", "PantalonTraje03", "Zapatos03"},
};
constexpr std::array Hats{"", "", "", "", "", "Gorra01", "Gafas01", "GorroLana01", "Cascos"};

// Goals come in matches. Those of a higher league play more of them in a week.
constexpr std::array MatchesAWeek{7, 13, 20, 29, 40};
constexpr int MostGoalsInAMatch = 4;

constexpr std::uint32_t Mix(std::uint32_t value) {
    value = (value ^ (value >> 16)) * 0x7FEB352DU;
    value = (value ^ (value >> 15)) * 0x846CA68BU;
    return value ^ (value >> 16);
}

// What he is asked; those of a week and of its matches follow from Week on.
enum Question : std::uint32_t {
    HomeOf,
    Zeal = 3,
    Club,
    Level,
    Look,
    Hat,
    HasPhoto,
    Number,
    Boots,
    Likes,
    Visits,
    Social,
    Luxury,
    Skill,
    Cups = Skill + 8,
    Week = 100
};

}  // namespace

int RankedPlayer::Draw(std::uint32_t question, int limit) const {
    const std::uint32_t who = Mix(static_cast<std::uint32_t>(firstWeek * 1000 + league * 100 + place));
    return static_cast<int>(Mix(who + Mix(question + 1)) % static_cast<std::uint32_t>(limit));
}

std::string RankedPlayer::Id() const { return engine::format("{}-{}-{}", league, place, firstWeek); }

std::optional<RankedPlayer> RankedPlayer::Find(const std::string& id) {
    const auto parts = engine::Split(id, '-');
    if (parts.size() != 3) return std::nullopt;
    const RankedPlayer player{engine::ToInt(parts[0]), engine::ToInt(parts[1]), engine::ToInt(parts[2])};
    if (player.league < 0 || player.league >= static_cast<int>(MatchesAWeek.size()) || player.Id() != id)
        return std::nullopt;
    return player;
}

// No two of a league have the same one.
std::string RankedPlayer::Name() const {
    const Home& home = Homes[static_cast<std::size_t>(Draw(HomeOf, Homes.size()))];
    static_assert(Rankings::Rivals <= 8 * 8);
    return engine::format("{} {}", home.first[static_cast<std::size_t>(place + league) % 8],
                          home.last[static_cast<std::size_t>(place / 8 + league) % 8]);
}

int RankedPlayer::Nation() const { return Homes[static_cast<std::size_t>(Draw(HomeOf, Homes.size()))].nation; }

// Neighbours in a league don't look alike.
int RankedPlayer::FaceNumber() const { return (place + 5 * league + firstWeek) % static_cast<int>(Faces.size()); }

std::string RankedPlayer::Photo() const {
    return Draw(HasPhoto, 6) == 0 ? "" : engine::format("/pictures/face_{:02}.png", FaceNumber() + 1);
}

int RankedPlayer::Goals(int week, double part) const {
    const std::uint32_t form = Week + static_cast<std::uint32_t>(week) * 100;
    // Some hardly play, some play all day; nobody has the same week twice.
    const int zeal = 25 + Draw(Zeal, 100) + Draw(form, 60);
    const int matches = MatchesAWeek[static_cast<std::size_t>(league)] * zeal / 100;
    int goals = 0;
    for (int match = 1; match <= matches; ++match) {
        const std::uint32_t question = form + static_cast<std::uint32_t>(match);
        if (Draw(question, 10'000) < part * 10'000) goals += Draw(question + 50'000'000, MostGoalsInAMatch);
    }
    return goals;
}

Json RankedPlayer::Profile(int week) const {
    const Home& home = Homes[static_cast<std::size_t>(Draw(HomeOf, Homes.size()))];
    const int level = std::min(20, 2 + league * 4 + Draw(Level, 4)), seasons = 1 + level / 3;
    const int club = 10'001 + home.nation * 100 + Draw(Club, home.clubs);
    constexpr int FirstDivision = 101;
    constexpr std::array Kits{"D81E34,FFFFFF,2", "1E58C8,FFFFFF,7", "1C9A47,FFFFFF,5", "FFD02E,1A1A1A,2",
                              "F2F2F0,14306B,7"};
    Json cups = Json::List(), awards = Json::List();
    for (int season = 1; season <= seasons; ++season) {
        const auto luck = static_cast<std::uint32_t>(season * 2) + Cups;
        if (Draw(luck, 10) < league + 1)
            cups.Add(Json().Set("year", season).Set("phase", FirstDivision).Set("teamNationTLA", home.nationKey));
        if (Draw(luck + 1, 10) < league) awards.Add(Json().Set("award", Draw(luck + 1, 5)).Set("year", season));
    }
    const Outfit& outfit =
        Outfits[static_cast<std::size_t>(league + Draw(Look, Outfits.size() - Rankings::Leagues + 1))];
    const Face& face = Faces[static_cast<std::size_t>(FaceNumber())];
    const auto skill = [&](std::uint32_t which) { return 2.5 * level - 0.5 * Draw(Skill + which, level + 2); };
    return Json()
        .Set("PFId", Id())
        .Set("Name", Name())
        .Set("Level", level)
        .Set("Nation", home.nation)
        .Set("Club", club)
        .Set("Number", 1 + Draw(Number, 30))
        .Set("TransferValue", level * level * (900 + 10 * Draw(Level, 40)))
        .Set("Goals", level * 21 + Draw(Likes, 40))
        .Set("Matches", level * 17 + Draw(Visits, 20))
        .Set("SocialPercent", 30 + Draw(Social, 70))
        .Set("LifestylePercent", std::min(100, league * 18 + Draw(Luxury, 28)))
        .Set("StatPower", std::max(1.0, skill(0)))
        .Set("StatTechnique", std::max(1.0, skill(1)))
        .Set("StatFreeKicks", std::max(1.0, skill(2)))
        .Set("StatVision", std::max(1.0, skill(3)))
        .Set("Boots", Draw(Boots, 5) == 0
                          ? std::string()
                          : engine::format("Boots_Common_0{}_L{}", 1 + Draw(Boots, 3), std::min(4, 2 + level / 5)))
        .Set("Likes", Draw(Likes, 40 * (league + 1)))
        .Set("ProfileViews", 50 + Draw(Visits, 400 * (league + 1)))
        .Set("RankingLeague", league)
        .Set("BestLeague", league)
        .Set("BestGoals", std::max(Goals(week - 1, 1), Goals(week - 2, 1)))
        .Set("BestPosition", 1 + Draw(Level, 20))
        .Set("HairStyle", face.hair)
        .Set("HairColor", face.hairColour)
        .Set("FacialHairStyle", face.beard)
        .Set("FacialHairColor", face.hairColour)
        .Set("SkinColor", face.skin)
        .Set("Hat", Hats[static_cast<std::size_t>(Draw(Hat, Hats.size()))])
        .Set("Shirt", outfit.shirt)
        .Set("Pants", outfit.pants)
        .Set("Shoes", outfit.shoes)
        .Set("ShirtColorData", Kits[static_cast<std::size_t>(club) % Kits.size()])
        .Set("Cups", Json().Set("TLA", home.league).Set("spriteName", "Item_Cup_07").Set("cups", std::move(cups)))
        .Set("Awards", std::move(awards));
}

}  // namespace services
