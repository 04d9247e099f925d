#include "main/Components.h"

#include "app/component_factory/Kcomponent.h"
#include "app/startup/CaskBootstrap.h"
#include "developer/avatar_test/CaskAvatarTest.h"
#include "developer/mini_shell/CaskMiniShell.h"
#include "developer/test_runner/CaskTestRunner.h"
#include "developer/view_debugger/CaskViewDebugger.h"
#include "features/charm_store/CaskCharmStore.h"
#include "features/coin_sale/CaskCoinSale.h"
#include "features/create_party/CaskCreateParty.h"
#include "features/fantasy_suites/CaskFantasySuites.h"
#include "features/food_store/CaskFoodStore.h"
#include "features/gem_central/CaskGemCentral.h"
#include "features/gift_store/CaskGiftStore.h"
#include "features/leaderboard/CaskLeaderboard.h"
#include "features/outfit_store/CaskOutfitStore.h"
#include "features/party_bouncer/CaskPartyBouncer.h"
#include "features/party_menu/CaskPartyMenu.h"
#include "features/party_theme_selector/CaskPartyThemeSelector.h"
#include "features/payment_center/CaskPaymentCenter.h"
#include "features/profile/CaskProfile.h"
#include "features/scratch_cards/CaskScratchCards.h"
#include "features/tournaments/CaskTournaments.h"
#include "features/university/CaskUniversity.h"
#include "features/vip/CaskVip.h"
#include "games/bet_zone/CaskZurozur.h"
#include "games/bingo/CaskBingo.h"
#include "games/blackjack/CaskBlackjack.h"
#include "games/brannock/CaskBrannock.h"
#include "games/daily_fantasy/CaskDailyFantasy.h"
#include "games/dodadu/CaskDodadu.h"
#include "games/fivecarddraft/CaskFerrowickPoker.h"
#include "games/live_betting/CaskLiveBetting.h"
#include "games/lottery/CaskLottery.h"
#include "games/poker/CaskPoker.h"
#include "games/quimble/rooms/CaskQuimble.h"
#include "games/roulette/CaskRoulette.h"
#include "games/slotmachine/CaskSlotMachine.h"
#include "games/slotmachine/hidden_object/CaskSlotsHiddenObject.h"
#include "games/solitaire/klondike/CaskSolitaireKlondike.h"
#include "games/solitaire/lilypond/CaskSolitaireLilypond.h"
#include "games/speed21/CaskSpeed21.h"
#include "games/videopoker/CaskVideoPoker.h"
#include "rooms/casino/CaskCasino.h"
#include "rooms/clubs/SmallVenues.h"
#include "rooms/condo/CaskCondo.h"
#include "rooms/jukebox/CaskJukebox.h"
#include "rooms/photobooth/CaskPhotoBooth.h"
#include "rooms/poolside/CaskPoolside.h"
#include "rooms/shipwrecklounge/CaskShipwreckLounge.h"
#include "rooms/skeleton/CaskSkeleton.h"
#include "shell/CaskShell.h"
#include "shell/account_center/CaskAccountCenter.h"
#include "shell/brannock/CaskBrannockMobile.h"
#include "shell/daily_coins/CaskDailyCoins.h"
#include "shell/games_menu/CaskGamesMenu.h"
#include "shell/help/CaskHelp.h"
#include "shell/incentive_banners/CaskIncentiveBanners.h"
#include "shell/level_up/CaskLevelUp.h"
#include "shell/save_guest/CaskSaveGuest.h"
#include "shell/signin/CaskSignIn.h"
#include "shell/whats_new/CaskWhatsNew.h"
#include "shell/worldmaps/CaskWorldmap.h"

namespace client {

using app::Kcomponent;

void makeKcomponentStatic() {
  // The start.
  Kcomponent::Bootstrap.setEntryClass<app::CaskBootstrap>();
  Kcomponent::SignIn.setEntryClass<shell::CaskSignIn>();
  Kcomponent::SaveGuest.setEntryClass<shell::CaskSaveGuest>();
  Kcomponent::AccountCenter.setEntryClass<shell::CaskAccountCenter>();

  // The shell and its dialogs.
  Kcomponent::Shell.setEntryClass<shell::CaskShell>();
  Kcomponent::Help.setEntryClass<shell::CaskHelp>();
  Kcomponent::LevelUp.setEntryClass<shell::CaskLevelUp>();
  Kcomponent::WhatsNew.setEntryClass<shell::CaskWhatsNew>();

  // Maps, the games menu and daily rewards.
  Kcomponent::WorldmapGames.setEntryClass<shell::CaskWorldmapGames>();
  Kcomponent::WorldmapSocial.setEntryClass<shell::CaskWorldmapSocial>();
  Kcomponent::GamesMenu.setEntryClass<shell::CaskGamesMenu>();
  Kcomponent::DailyCoins.setEntryClass<shell::CaskDailyCoins>();
  Kcomponent::IncentiveBanners.setEntryClass<shell::CaskIncentiveBanners>();

  // Places.
  Kcomponent::Casino.setEntryClass<rooms::CaskCasino>();
  Kcomponent::DanceClub.setEntryClass<rooms::CaskDanceClub>();
  Kcomponent::PhotoBooth.setEntryClass<rooms::CaskPhotoBooth>();
  Kcomponent::Poolside.setEntryClass<rooms::CaskPoolside>();
  Kcomponent::ShipwreckLounge.setEntryClass<rooms::CaskShipwreckLounge>();
  Kcomponent::VipRoom.setEntryClass<rooms::CaskVipRoom>();
  Kcomponent::WeddingChapel.setEntryClass<rooms::CaskWeddingChapel>();
  Kcomponent::Jukebox.setEntryClass<rooms::CaskJukebox>();

  // Suites and parties.
  Kcomponent::Condo.setEntryClass<rooms::CaskCondo>();
  Kcomponent::FantasySuites.setEntryClass<fantasy_suites::CaskFantasySuites>();
  Kcomponent::CreateParty.setEntryClass<create_party::CaskCreateParty>();
  Kcomponent::PartyBouncer.setEntryClass<party_bouncer::CaskPartyBouncer>();
  Kcomponent::PartyMenu.setEntryClass<party_menu::CaskPartyMenu>();
  Kcomponent::PartyThemeSelector.setEntryClass<party_theme_selector::CaskPartyThemeSelector>();

  // Shops.
  Kcomponent::CharmStore.setEntryClass<charm_store::CaskCharmStore>();
  Kcomponent::FoodStore.setEntryClass<food_store::CaskFoodStore>();
  Kcomponent::GiftStore.setEntryClass<gift_store::CaskGiftStore>();
  Kcomponent::OutfitStore.setEntryClass<outfit_store::CaskOutfitStore>();

  // The profile.
  Kcomponent::ProfileShell.setEntryClass<profile::CaskProfileShell>();
  Kcomponent::ProfileAbout.setEntryClass<profile::CaskProfileAbout>();
  Kcomponent::ProfileFriends.setEntryClass<profile::CaskProfileFriends>();
  Kcomponent::ProfileAlbum.setEntryClass<profile::CaskProfileAlbum>();
  Kcomponent::ProfileAchievements.setEntryClass<profile::CaskProfileAchievements>();
  Kcomponent::ProfileInbox.setEntryClass<profile::CaskProfileInbox>();
  Kcomponent::ProfileInventory.setEntryClass<profile::CaskProfileInventory>();
  Kcomponent::ProfileLooks.setEntryClass<profile::CaskProfileLooks>();

  // Payments.
  Kcomponent::PaymentCenter.setEntryClass<payment_center::CaskPaymentCenter>();
  Kcomponent::CoinSale.setEntryClass<coin_sale::CaskCoinSale>();
  Kcomponent::VipRewards.setEntryClass<vip::CaskVipRewards>();
  Kcomponent::VipUpsell.setEntryClass<vip::CaskVipUpsell>();
  Kcomponent::GemCentral.setEntryClass<gem_central::CaskGemCentral>();

  // Leaderboards, tournaments and scratch cards.
  Kcomponent::Leaderboard.setEntryClass<leaderboard::CaskLeaderboard>();
  Kcomponent::Leaderboard2.setEntryClass<leaderboard::CaskLeaderboard2>();
  Kcomponent::Leaderboard3.setEntryClass<leaderboard::CaskLeaderboard3>();
  Kcomponent::University.setEntryClass<university::CaskUniversity>();
  Kcomponent::ChooseTournamentGame.setEntryClass<tournaments::CaskChooseTournamentGame>();
  Kcomponent::EnterTournamentGame.setEntryClass<tournaments::CaskEnterTournamentGame>();
  Kcomponent::TournamentEntryCompletion.setEntryClass<tournaments::CaskTournamentEntryCompletion>();
  Kcomponent::TournamentResults.setEntryClass<tournaments::CaskTournamentResults>();
  Kcomponent::ReceiveScratchCards.setEntryClass<scratch_cards::CaskReceiveScratchCards>();
  Kcomponent::SendScratchCards.setEntryClass<scratch_cards::CaskSendScratchCards>();

  // Blackjack.
  Kcomponent::Blackjack.setEntryClass<blackjack::CaskBlackjack>();
  Kcomponent::Blackjack2.setEntryClass<blackjack::CaskBlackjack2>();

  // Bingo.
  Kcomponent::Bingo.setEntryClass<bingo::CaskBingo>();
  Kcomponent::BingoSolo.setEntryClass<bingo::CaskBingoSolo>();

  // Video poker, roulette, poker and the lottery.
  Kcomponent::VideoPoker.setEntryClass<videopoker::CaskVideoPoker>();
  Kcomponent::Roulette.setEntryClass<roulette::CaskRoulette>();
  Kcomponent::Poker.setEntryClass<poker::CaskPoker>();
  Kcomponent::Lottery.setEntryClass<lottery::CaskLottery>();

  // Solitaires, Speed 21 and dice.
  Kcomponent::SolitaireKlondike.setEntryClass<solitaire::klondike::CaskSolitaireKlondike>();
  Kcomponent::SolitaireLilypond.setEntryClass<solitaire::lilypond::CaskSolitaireLilypond>();
  Kcomponent::Speed21.setEntryClass<speed21::CaskSpeed21>();
  Kcomponent::Dodadu.setEntryClass<dodadu::CaskDodadu>();

  // Quimble.
  Kcomponent::QuimbleGame.setEntryClass<quimble::CaskQuimbleGame>();
  Kcomponent::QuimbleLobby.setEntryClass<quimble::CaskQuimbleLobby>();

  // Daily fantasy.
  Kcomponent::DailyFantasy.setEntryClass<daily_fantasy::CaskDailyFantasy>();

  // Live betting.
  Kcomponent::LiveBetting.setEntryClass<live_betting::CaskLiveBetting>();
  Kcomponent::Zurozur.setEntryClass<bet_zone::CaskZurozur>();

  // 5-Card Draft.
  Kcomponent::FerrowickPoker.setEntryClass<fivecarddraft::CaskFerrowickPoker>();

  // Brannock Football.
  Kcomponent::BrannockGame.setEntryClass<brannock::CaskBrannock>();
  Kcomponent::BrannockLobby.setEntryClass<brannock::CaskBrannockLobby>();
  Kcomponent::BrannockMobileShell.setEntryClass<shell::CaskBrannockMobile>();
  Kcomponent::BrannockSaveGuest.setEntryClass<shell::CaskBrannockSaveGuest>();

  // Slot machines.
  Kcomponent::SlotMachine.setEntryClass<slotmachine::CaskSlotMachine>();
  Kcomponent::SlotsHiddenObject.setEntryClass<slotmachine::hidden::CaskSlotsHiddenObject>();

  // For developers.
  Kcomponent::AvatarTest.setEntryClass<developer::CaskAvatarTest>();
  Kcomponent::TestRunner.setEntryClass<developer::CaskTestRunner>();
  Kcomponent::ViewDebugger.setEntryClass<developer::CaskViewDebugger>();
  Kcomponent::MiniShell.setEntryClass<developer::CaskMiniShell>();
  Kcomponent::SkeletonPlace.setEntryClass<rooms::CaskSkeleton>();
  Kcomponent::SkeletonDialog.setEntryClass<rooms::CaskSkeletonDialog>();
}

}  // namespace client
