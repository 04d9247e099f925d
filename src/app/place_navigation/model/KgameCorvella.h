#pragma once

#include "app/place_navigation/model/DefGame.h"

namespace app {

// The catalogue of games: `KgameCorvella::Roulette`, `KgameCorvella::Slots::RudoreMillions`.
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
    // A game that can't be entered: it only groups achievements, and is in no list.
    static const DefGame PUPDNSFW;

    // All machines that can be played, and after them the hidden-object game.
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
    // Whether the four games use the second kind of table, `Blackjack2`, with its places and speeds. Developers can
    // switch it.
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
