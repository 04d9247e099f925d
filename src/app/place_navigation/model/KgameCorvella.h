#pragma once

#include "app/place_navigation/model/DefGame.h"

namespace app {

// All games: `KgameCorvella::Roulette`, `KgameCorvella::Slots::RudoreMillions`.
struct KgameCorvella {
  struct Slots {
    static const DefGame AirshipAdventure, ArabianNights, BambooBash, VazazosBakery, CatParty, CoolWinnings,
        DayOfTheDead, DetectiveStory, DinoDig, FastWomen, FortuneFestival, FrightNight, FruitShoot, VodeDazoFrenzy,
        GoneFishing, HappyHour, HornsAndHalos, JetSetters, DavudedeJackpot, JourneyToRodadur, MillenniumCity,
        MonsterTruckFever, MusesOfTerra, RudoreBillions, RudoreMillions, Zudazoriz, NecklaceOfTheGods, NSFWConstruction,
        NSFWCop, NSFWCowboy, NSFWDoctor, NSFWSailor, ZodoviRiRazozi, VirezuDreams, SevenSeasSisters,
        ZavazizarAndRainbows, RozoruzSlots, DezuzOveze, Submariners, SugarHigh, SunAndMoon, SushiTime, TheExplorer,
        TopSecret, TreasureTides, TropicalTreat, CorvellaBaby, VintageCircus, WesternStud, WinterKiss, ZodiacZoo,
        ComingOfSpring, QuadSlot, TestSlot;
    // Only groups achievements, and is in no list.
    static const DefGame PUPDNSFW;

    // The machines that are known, and after them the hidden-object game.
    static DefGames rgdefAll();
  };

  struct VideoPoker {
    static const DefGame Puppy, Pig, Swimsuit;
  };

  struct ThirdParty {
    static const DefGame Quimble, MurderMystery;
  };

  struct Blackjack {
    static DefGame Classic, ClassicSolo, Hula, HulaSolo;

    static bool fMultiplayer(const DefGame* defGame) { return defGame == &Classic || defGame == &Hula; }
    // For developers: moves the four games to the second kind of table, with its places and speeds, or back.
    static bool fBlackjack2();
    static void fBlackjack2(bool fBlackjack2);
  };

  static const DefGame SolitaireKlondike, SolitaireLilypond, Speed21Casino, Speed21PixiePanic, Speed21SurfsUp,
      BingoVuviviZorive, BingoZaverIruvid, BingoSolo, Zurozur, FerrowickPoker, DailyFantasy, LiveBetting,
      BrannockFootball, Poker, LotteryUltraBall, Dodadu, Roulette;
  static const DefGame MilestoneWealth, MilestoneDedication, MilestoneScratch, MilestonePartyFavors, MilestoneCharms,
      MilestoneSecret, MilestoneLevelUp;
};

}  // namespace app
