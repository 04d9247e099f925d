#pragma once

#include "games/slotmachine/model/ConfigSlotMachine.h"

// A machine is a function here, and a row in Machines.cpp.
namespace slotmachine::configs {

using enum KposType;
using enum KparticleLoc;
using enum KtallPieceBehavior;

// One strip for all reels. Its Wild begins on the second, and its bonus symbol keeps to the middle three.
std::array<Strip, kReels> stripsOf(const Strip& strip, int ireelLastWild = 4);
// Those of most machines: scatter, jackpot, wild, so many theme symbols of one height, and the cards.
std::array<Strip, kReels> commonStrips(int ctheme, int rowsTheme = 1);

ConfigSlotMachine SlotAirshipAdventure(), SlotArabianNights(), SlotBambooBash(), SlotBetTheFarm(), SlotBoogieFever(),
    SlotCatParty(), SlotComingOfSpring(), SlotCoolWinnings(), SlotCorvellaBaby(), SlotDavudedeJackpot(),
    SlotDayOfTheDead(), SlotDetectiveStory(), SlotDezuzOveze(), SlotDinoDig(), SlotFastWomen(), SlotFortuneFestival(),
    SlotFrightNight(), SlotFruitShoot(), SlotGoneFishing(), SlotHappyHour(), SlotHornsAndHalos(), SlotJetSetters(),
    SlotJourneyToRodadur(), SlotMillenniumCity(), SlotMonsterTruckFever(), SlotMusesOfTerra(), SlotNecklaceOfTheGods(),
    SlotNsfwConstruction(), SlotNsfwCop(), SlotNsfwCowboy(), SlotNsfwDoctor(), SlotNsfwSailor(), SlotRozoruz(),
    SlotRudoreBillions(), SlotRudoreMillions(), SlotSevenSeasSisters(), SlotSubmariners(), SlotSugarHigh(),
    SlotSunAndMoon(), SlotSushiTime(), SlotTestDiamond(), SlotTestQuad(), SlotTestSlot(), SlotTheExplorer(),
    SlotTopSecret(), SlotTreasureTides(), SlotTropicalTreat(), SlotVazazosBakery(), SlotVintageCircus(),
    SlotVirezuDreams(), SlotVodedazoFrenzy(), SlotWesternStud(), SlotWinterKiss(), SlotZavazizarAndRainbows(),
    SlotZodiacZoo(), SlotZodoviRiRazozi(), SlotZudazoriz();

}  // namespace slotmachine::configs
