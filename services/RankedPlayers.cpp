#include "services/RankedPlayers.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/core/Text.h"
#include "services/Rankings.h"

namespace services {

using engine::Json;

namespace {

// Where players come from: the number of the nation, whose clubs are numbered from 10001 + 100 times as much, and
// names.
struct Home {
    int nation, clubs;               // how many its first division has
    const char *league, *nationKey;  // the code of its leagues, and the key of its name
    std::array<const char*, 8> first, last;
};
constexpr std::array Homes{
    Home{62,
         20,
         "ENG",
         "ENGLAND",
         {"Harry", "Jude", "Callum", "Mason", "Ollie", "Reece", "Theo", "Alfie"},
         {"Whitlock", "Barnaby", "Ashdown", "Pickering", "Thorne", "Holloway", "Marsh", "Copley"}},
    Home{175,
         20,
         "ESP",
         "SPAIN",
         {"Iker", "Pablo", "Hugo", "Nico", "Dani", "Unai", "Marcos", "Adrià"},
         {"Olmedo", "Beltrán", "Quiroga", "Santillana", "Arteaga", "Campos", "Vidal", "Rueda"}},
    Home{75,
         18,
         "GER",
         "GERMANY",
         {"Jonas", "Felix", "Lukas", "Till", "Moritz", "Emil", "Finn", "Anton"},
         {"Steinbach", "Hartwig", "Lindner", "Brandt", "Vogelsang", "Kessler", "Reuter", "Albrecht"}},
    Home{71,
         18,
         "FRA",
         "FRANCE",
         {"Théo", "Enzo", "Malo", "Jules", "Rayan", "Axel", "Noé", "Bastien"},
         {"Marchand", "Delorme", "Rivoire", "Castel", "Fontaine", "Lacombe", "Garnier", "Aubry"}},
    Home{28,
         20,
         "BRA",
         "BRAZIL",
         {"Caio", "Davi", "Thiago", "Rafa", "Luan", "Igor", "Breno", "Vitor"},
         {"Moreira", "Tavares", "Nogueira", "Paixão", "Siqueira", "Batista", "Amaral", "Leal"}},
    Home{95,
         20,
         "ITA",
         "ITALY",
         {"Matteo", "Luca", "Nicolò", "Elia", "Sandro", "Pietro", "Dario", "Gabriele"},
         {"Ferrante", "Bellini", "Moretti", "Colonna", "Gallo", "Santoro", "Ricci", "Vitale"}},
    Home{9,
         20,
         "ARG",
         "ARGENTINA",
         {"Lautaro", "Bruno", "Santi", "Facundo", "Joaquín", "Tomás", "Ezequiel", "Gonzalo"},
         {"Peralta", "Ledesma", "Ferreyra", "Bustos", "Acuña", "Godoy", "Maidana", "Villalba"}},
    Home{193,
         18,
         "TUR",
         "TURKEY",
         {"Emre", "Kaan", "Yusuf", "Arda", "Mert", "Ozan", "Baran", "Deniz"},
         {"Aydın", "Korkmaz", "Şahin", "Toprak", "Yalçın", "Erdem", "Polat", "Aksoy"}},
    Home{2,
         18,
         "JPN",
         "JAPAN",
         {"Ren", "Haruto", "Sota", "Yuma", "Kaito", "Riku", "Daiki", "Shun"},
         {"Morita", "Okabe", "Fujino", "Hoshino", "Kuroda", "Arai", "Tachibana", "Sawada"}},
    Home{1,
         18,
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

// The goals of a career that has come to each level, as tools/data/economy/plan/levels.csv expects them.
constexpr std::array GoalsOfLevels{0,   4,   7,   17,  27,  47,  70,  100, 110,  140,
                                   170, 210, 270, 370, 480, 620, 740, 900, 1050, 1320};

constexpr std::uint32_t Mix(std::uint32_t value) {
    value = (value ^ (value >> 16)) * 0x7FEB352DU;
    value = (value ^ (value >> 15)) * 0x846CA68BU;
    return value ^ (value >> 16);
}

// What he is asked; those of a week and of its matches follow from Week on.
enum Question : std::uint32_t {
    CareerWeeks,
    Zeal,
    Value,
    Look,
    Hat,
    HasPhoto,
    Number,
    Boots,
    Social,
    Luxury,
    Skill,
    Week = 100
};

constexpr int HomeCount = static_cast<int>(Homes.size());
const Home& HomeOf(int player) { return Homes[static_cast<std::size_t>(player % HomeCount)]; }
int ClubOf(int player) { return player / HomeCount; }  // nobody else of the ranking plays there

// Who of so many wins what there is to win once in a season and region.
enum Prize { BestOfClub, BestOfNation, BestYoungster, BestOfLeague, BestOfWorld, Championship };
int WinnerOf(Prize prize, int season, int region, int candidates) {
    const std::uint32_t which = Mix(Mix(static_cast<std::uint32_t>(season)) + static_cast<std::uint32_t>(prize));
    return static_cast<int>(Mix(which + static_cast<std::uint32_t>(region)) % static_cast<std::uint32_t>(candidates));
}

}  // namespace

int RankedPlayer::Draw(std::uint32_t question, int limit) const {
    return static_cast<int>(Mix(Mix(static_cast<std::uint32_t>(number)) + Mix(question + 1)) %
                            static_cast<std::uint32_t>(limit));
}

std::string RankedPlayer::Id() const { return std::to_string(careers * Rankings::AllPlayers + number); }

std::string RankedPlayer::Name() const {
    constexpr int Names = 8;
    static_assert(Rankings::AllPlayers <= HomeCount * Names * Names / 3);
    const int which = ClubOf(number) * 3 + careers % 3;  // so that neighbours share neither
    return engine::format("{} {}", HomeOf(number).first[static_cast<std::size_t>(which % Names)],
                          HomeOf(number).last[static_cast<std::size_t>((which + which / Names) % Names)]);
}

int RankedPlayer::Nation() const { return HomeOf(number).nation; }

std::string RankedPlayer::Photo() const {
    return Draw(HasPhoto, 6) == 0 ? "" : engine::format("/pictures/face_{:02}.png", FaceNumber() + 1);
}

std::vector<RankedPlayer::Match> RankedPlayer::MatchesOf(int week) const {
    const std::uint32_t form = Week + static_cast<std::uint32_t>(week) * 100;
    // Some hardly play, some play all day; nobody has the same week twice.
    const int zeal = 25 + Draw(Zeal, 100) + Draw(form, 60);
    std::vector<Match> matches(static_cast<std::size_t>(MatchesAWeek[static_cast<std::size_t>(league)] * zeal / 100));
    std::uint32_t question = form;
    for (Match& match : matches) {
        // In the week's last hour nobody plays any more: what the ranking shows by then, it counts.
        constexpr int MostGoals = 3, Hours = Rankings::HoursAWeek - 1;
        const int drawn = Draw(++question, Hours * (MostGoals + 1));
        match = {drawn / (MostGoals + 1), drawn % (MostGoals + 1)};
    }
    return matches;
}

bool RankedPlayer::HasEnded(int week) const {
    constexpr int HalfAYear = 26;
    return week - firstWeek >= HalfAYear + Draw(CareerWeeks, HalfAYear);
}

int RankedPlayer::Level() const {
    return static_cast<int>(std::ranges::upper_bound(GoalsOfLevels, goals) - GoalsOfLevels.begin());
}

// All from before the season that every career in the game begins with: since then who asks has won things himself. No
// two tell of the same title, and nobody of one before he could play.
void RankedPlayer::AddHonours(Json& profile) const {
    constexpr int FirstSeason = -4, LevelsASeason = 3, FirstDivision = 101;  // who is at the top has come to season 0
    constexpr int GoodOnesOfAClub = 8, ClubsOfANation = Rankings::AllPlayers / HomeCount + 1;
    const Home& home = HomeOf(number);
    const int nation = number % HomeCount, club = ClubOf(number);
    const std::tuple<Prize, int, int, int> prizes[] = {{BestOfClub, number, 0, GoodOnesOfAClub},
                                                       {BestOfNation, nation, club, ClubsOfANation},
                                                       {BestOfLeague, nation, club, ClubsOfANation},
                                                       {BestOfWorld, 0, number, Rankings::AllPlayers}};
    Json cups = Json::List(), awards = Json::List();
    for (int season = FirstSeason; season < FirstSeason + Level() / LevelsASeason - 1; ++season) {
        if (WinnerOf(Championship, season, nation, home.clubs) == club)
            cups.Add(Json().Set("year", season).Set("phase", FirstDivision).Set("teamNationTLA", home.nationKey));
        for (const auto& [prize, region, candidate, candidates] : prizes)
            if (WinnerOf(prize, season, region, candidates) == candidate)
                awards.Add(Json().Set("award", prize).Set("year", season));
    }
    profile.Set("Cups", Json().Set("TLA", home.league).Set("spriteName", "Item_Cup_07").Set("cups", std::move(cups)))
        .Set("Awards", std::move(awards));
}

Json RankedPlayer::Profile() const {
    const int level = Level();
    const Outfit& outfit = Outfits[static_cast<std::size_t>((level - 1) / 4 + Draw(Look, 6))];
    const Face& face = Faces[static_cast<std::size_t>(FaceNumber())];
    const auto skill = [&](std::uint32_t which) { return level * (2.5 - 0.05 * Draw(Skill + which, 11)); };
    Json profile;
    profile.Set("PFId", Id())
        .Set("Name", Name())
        .Set("Level", level)
        .Set("Nation", Nation())
        .Set("Club", 10'001 + Nation() * 100 + ClubOf(number))
        .Set("Number", 1 + Draw(Number, 30))
        .Set("TransferValue", level * level * (900 + 10 * Draw(Value, 40)))
        .Set("Goals", goals)
        .Set("Matches", matches)
        .Set("SocialPercent", 30 + Draw(Social, 70))
        .Set("LifestylePercent", level * 4 + Draw(Luxury, 20))
        .Set("StatPower", skill(0))
        .Set("StatTechnique", skill(1))
        .Set("StatFreeKicks", skill(2))
        .Set("StatVision", skill(3))
        .Set("Boots", Draw(Boots, 5) == 0
                          ? std::string()
                          : engine::format("Boots_Common_0{}_L{}", 1 + Draw(Boots, 3), std::min(4, 2 + level / 5)))
        .Set("Likes", likes)
        .Set("ProfileViews", views)
        .Set("RankingLeague", league)
        .Set("BestLeague", bestLeague)
        .Set("BestGoals", bestGoals)
        .Set("BestPosition", bestPlace)
        .Set("HairStyle", face.hair)
        .Set("HairColor", face.hairColour)
        .Set("FacialHairStyle", face.beard)
        .Set("FacialHairColor", face.hairColour)
        .Set("SkinColor", face.skin)
        .Set("Hat", Hats[static_cast<std::size_t>(Draw(Hat, Hats.size()))])
        .Set("Shirt", outfit.shirt)
        .Set("Pants", outfit.pants)
        .Set("Shoes", outfit.shoes);
    AddHonours(profile);
    return profile;
}

}  // namespace services
