/*
 * Turns a compact table into the rows of the slot machines. Each line of the table runs machine()
 * once, while static objects are built: it lays the server's rung ids over one of two fixed
 * ladders of stakes and fills in what the machines share, such as place, leaderboard and
 * configuration. rgdefAll() later reads the machines back from DefGame::rows() instead of a list
 * kept here. Call it only after static initialization, since the rows it collects are static
 * objects themselves.
 */
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"

namespace app {

namespace kgameCorvellaSlots_cpp {

// All machines offer the same stakes, in five or six steps. Only the ids of the steps differ.
struct Rung {
  // The first rung requires a balance of its smallest bet, 500. The others require their largest
  // bet, such as 4000 for bets from 2000 to 4000.
  double coinMin, coinMax, coinBalanceRequired;
};
constexpr Rung kFiveRungs[] = {{500, 1000, 500},
                               {2000, 4000, 4000},
                               {5000, 10'000, 10'000},
                               {30'000, 50'000, 50'000},
                               {150'000, 250'000, 250'000}};
// Shares its first three rungs and its last with the ladder of five, so a change there changes
// both. The fourth, 30,000 to 50,000, gives way to two: 20,000 to 40,000 and 50,000 to 100,000.
constexpr Rung kSixRungs[] = {
    kFiveRungs[0], kFiveRungs[1], kFiveRungs[2], {20'000, 40'000, 40'000}, {50'000, 100'000, 100'000}, kFiveRungs[4]};

// Rows set these fields by name, and C++ wants such names in the order of declaration, so moving a
// field can break the rows that set several.
struct Unusual {
  std::string_view folder;       // the folder of its pictures, if it isn't named like the url
  bool fEasySecondRung = false;  // the second rung requires no more than its smallest bet
  bool fMembersOnly = false;
  bool fFuture = false;
};

// Needs five or six ids, from the lowest stakes to the highest. The count alone chooses the
// ladder, which has no entry for a further id.
DefGameFields machine(int32_t gameid, std::string_view url, std::initializer_list<int32_t> rgidRung,
                      const Unusual& unusual = {}) {
  std::vector<Betsize> rgbetsize;
  const Rung* rung = rgidRung.size() == std::size(kSixRungs) ? kSixRungs : kFiveRungs;
  for (int32_t id : rgidRung) {
    // The position of an id decides its stakes, not its value. With {5, 6, 7, 2, 4}, id 5 gets 500
    // to 1000, id 2 gets 30,000 to 50,000 and id 4 gets 150,000 to 250,000.
    rgbetsize.push_back(Betsize::range(id, rung->coinMin, rung->coinMax, rung->coinBalanceRequired));
    ++rung;
  }
  // Must follow the loop, as it changes a finished rung. For SushiTime that is id 1: bets from
  // 2000 to 4000 then require a balance of 2000 instead of 4000.
  if (unusual.fEasySecondRung) rgbetsize[1].coinBalanceRequired = rgbetsize[1].coinMin;
  // The url doubles as the picture folder unless the row names another: BambooBash uses
  // gamelogos/slotmachine/bamboo_bash, but VazazosBakery uses gamelogos/slotmachine/vazazo_bakery.
  return {.gameid = gameid,
          .defPlace = &KplaceCorvella::SlotMachine,
          .txfolder = text("gamelogos/slotmachine/", unusual.folder.empty() ? url : unusual.folder),
          .leaderboard = Leaderboard{&Kleaderboard::SlotMachine},
          .rgbetsize = std::move(rgbetsize),
          .url = url,
          .kgameconfig = Kgameconfig::Slots,
          .fMembersOnly = unusual.fMembersOnly,
          .fFuture = unusual.fFuture};
}

}  // namespace kgameCorvellaSlots_cpp

// Id, url and the ids of the rungs are those of the server's machine, and id and url also those of its record
// (games/slotmachine/model/configs/). The game ids from 666 to 100000 are free, and rungs of our own count from 1:
//
//   UNNAMED_MACHINE(666, "candy_land", {1, 2, 3, 4, 5})
//
// Only a machine that code refers to needs a name, and its declaration in KgameCorvella::Slots.
// clang-format off
#define MACHINE(row, ...) const DefGame KgameCorvella::Slots::row{kgameCorvellaSlots_cpp::machine(__VA_ARGS__)};
// The id becomes part of the variable's name, so it must be written as a plain number. Braces
// don't keep the preprocessor from splitting the list of ids at its commas; __VA_ARGS__ joins the
// pieces again.
#define UNNAMED_MACHINE(gameid, ...) const DefGame defGame##gameid{kgameCorvellaSlots_cpp::machine(gameid, __VA_ARGS__)};

// The same id can mean different stakes on two machines: 5 is the lowest rung here and the highest
// of CoolWinnings. Copy a machine's list in its own order, and never sort it.
MACHINE(AirshipAdventure, 522, "airship_adventure", {5, 6, 7, 2, 4})
MACHINE(ArabianNights, 643, "zorezir_ezarir", {5, 6, 7, 2, 4})
MACHINE(BambooBash, 521, "bamboo_bash", {6, 7, 8, 9, 5})
MACHINE(VazazosBakery, 582, "vazazos_bakery", {5, 6, 7, 2, 4}, {.folder = "vazazo_bakery"})
UNNAMED_MACHINE(648, "zaduzu_ridud", {5, 6, 7, 2, 4})
MACHINE(CatParty, 457, "cat_party", {5, 6, 7, 8, 4})
MACHINE(CoolWinnings, 423, "cool_winnings", {1, 2, 3, 4, 5})
MACHINE(DayOfTheDead, 493, "day_of_the_dead", {6, 7, 8, 9, 5}, {.folder = "dia_de_muertos"})
MACHINE(DetectiveStory, 618, "detective_story", {5, 6, 1, 2, 4})
MACHINE(DinoDig, 463, "dino_dig", {5, 6, 7, 8, 4})
MACHINE(FastWomen, 520, "fast_women", {5, 6, 7, 2, 4})
MACHINE(FortuneFestival, 497, "fortune_festival", {5, 1, 2, 3, 4})
MACHINE(FrightNight, 660, "fright_night", {1, 2, 3, 4, 5, 6})
MACHINE(FruitShoot, 381, "fruit_shoot", {5, 6, 7, 2, 4})
MACHINE(VodeDazoFrenzy, 506, "vodedazo_frenzy", {1, 2, 3, 4, 5}, {.folder = "furball_frenzy"})
MACHINE(GoneFishing, 554, "gone_fishing", {1, 2, 4, 6, 8})
MACHINE(HappyHour, 411, "happy_hour", {6, 7, 8, 9, 5})
MACHINE(HornsAndHalos, 464, "horns_and_halos", {5, 6, 1, 2, 4})
MACHINE(JetSetters, 462, "jet_setters", {5, 6, 7, 8, 4})
MACHINE(DavudedeJackpot, 639, "davudede_jackpot", {5, 6, 7, 2, 4})
MACHINE(JourneyToRodadur, 664, "journey_to_rodadur", {1, 2, 3, 4, 5, 6})
MACHINE(MillenniumCity, 663, "millennium_city", {1, 2, 3, 4, 5, 6}, {.folder = "millinium_city"})
MACHINE(MonsterTruckFever, 476, "monster_truck", {1, 2, 3, 4, 5})
MACHINE(MusesOfTerra, 653, "muses_of_terra", {5, 6, 7, 8, 3, 4})
MACHINE(RudoreBillions, 382, "rudore_billions", {5, 6, 1, 2, 4})
MACHINE(RudoreMillions, 339, "rudore_millions", {1, 2, 3, 4, 5})
MACHINE(Zudazoriz, 629, "zudazoriz", {5, 6, 7, 2, 4})
MACHINE(NecklaceOfTheGods, 507, "necklace_of_the_gods", {1, 2, 3, 4, 5}, {.folder = "necklace_gods"})
MACHINE(NSFWConstruction, 488, "nsfw_construction", {5, 6, 7, 2, 4})
MACHINE(NSFWCop, 489, "nsfw_cop", {5, 6, 7, 2, 4})
MACHINE(NSFWCowboy, 490, "nsfw_cowboy", {5, 6, 7, 2, 4})
MACHINE(NSFWDoctor, 491, "nsfw_doctor", {5, 6, 7, 2, 4})
MACHINE(NSFWSailor, 492, "nsfw_sailor", {5, 6, 7, 2, 4})
MACHINE(ZodoviRiRazozi, 390, "zodovi_ri_razozi", {6, 7, 8, 9, 5}, {.folder = "pupd"})
MACHINE(VirezuDreams, 465, "virezu_dreams", {5, 6, 1, 2, 4})
MACHINE(SevenSeasSisters, 642, "seven_seas_sisters", {1, 2, 3, 4, 5})
MACHINE(ZavazizarAndRainbows, 598, "zavazizar_and_rainbows", {5, 6, 1, 2, 4})
MACHINE(RozoruzSlots, 380, "rozoruz_slots", {5, 6, 7, 8, 4})
MACHINE(DezuzOveze, 440, "space_girls", {5, 1, 2, 3, 4})
MACHINE(Submariners, 628, "submariners", {5, 6, 7, 2, 4})
MACHINE(SugarHigh, 637, "sugar_high", {1, 2, 3, 4, 5}, {.folder = "sugarhigh"})
MACHINE(SunAndMoon, 565, "sun_and_moon", {1, 3, 5, 7, 9})
MACHINE(SushiTime, 562, "sushi_time", {5, 1, 2, 3, 4}, {.fEasySecondRung = true})
MACHINE(TheExplorer, 573, "the_explorer", {1, 2, 3, 4, 5})
MACHINE(TopSecret, 550, "top_secret", {1, 3, 5, 7, 9})
MACHINE(TreasureTides, 617, "treasure_tides", {1, 2, 3, 4, 5})
MACHINE(TropicalTreat, 541, "tropical_treat", {5, 1, 2, 3, 4}, {.fEasySecondRung = true})
MACHINE(CorvellaBaby, 622, "corvella_baby", {1, 2, 3, 4, 5})
MACHINE(VintageCircus, 544, "vintage_circus", {1, 2, 3, 4, 5})
MACHINE(WesternStud, 496, "western_stud", {5, 6, 7, 2, 4})
MACHINE(WinterKiss, 509, "winter_kiss", {5, 6, 7, 2, 4})
MACHINE(ZodiacZoo, 510, "zodiac_zoo", {5, 6, 1, 2, 4})
MACHINE(ComingOfSpring, 665, "coming_of_spring", {1, 2, 3, 4, 5, 6}, {.fMembersOnly = true, .fFuture = true})
UNNAMED_MACHINE(647, "bet_the_farm", {1, 2, 3, 4, 5}, {.fFuture = true})
MACHINE(QuadSlot, 560, "quad_slot", {1, 2, 3, 4, 5}, {.folder = "quad_test", .fMembersOnly = true, .fFuture = true})
MACHINE(TestSlot, 508, "test_slot", {1, 2, 3, 4, 5, 6}, {.folder = "quad_test", .fFuture = true})

#undef UNNAMED_MACHINE
#undef MACHINE

const DefGame KgameCorvella::Slots::PUPDNSFW{{
    .gameid = 494, .defPlace = &KplaceCorvella::SlotMachine, .txfolder = "gamelogos/slotmachine/nsfw",
    .leaderboard = Leaderboard{&Kleaderboard::SlotMachine}, .url = "nsfw", .fMembersOnly = true,
    .txnameScreenshot = ""}};
// clang-format on

DefGames KgameCorvella::Slots::rgdefAll() {
  DefGames rgdef;
  for (const DefGame& defGame : DefGame::rows()) {
    if (defGame.kgameconfig == Kgameconfig::Slots && defGame.fKnown()) rgdef.push_back(defGame);
  }
  // Added by hand after the loop, so it comes last and passes neither of the loop's two
  // conditions.
  rgdef.push_back(ThirdParty::MurderMystery);
  return rgdef;
}

}  // namespace app
