#include "app/component_factory/Kcomponent.h"

#include "app/component_factory/Component.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"

namespace app {

const Kcomponent Kcomponent::Bootstrap{"Bootstrap"};
const Kcomponent Kcomponent::SignIn{"SignIn"};
const Kcomponent Kcomponent::SaveGuest{"SaveGuest"};
const Kcomponent Kcomponent::Shell{"Shell"};
const Kcomponent Kcomponent::MiniShell{"MiniShell"};
const Kcomponent Kcomponent::GamesMenu{"GamesMenu"};
const Kcomponent Kcomponent::WorldmapGames{"WorldmapGames"};
const Kcomponent Kcomponent::WorldmapSocial{"WorldmapSocial"};
const Kcomponent Kcomponent::AvatarTest{"AvatarTest"};
const Kcomponent Kcomponent::TestRunner{"TestRunner"};
const Kcomponent Kcomponent::ViewDebugger{"ViewDebugger"};

const Kcomponent Kcomponent::GemCentral{"GemCentral"};
const Kcomponent Kcomponent::PaymentCenter{"PaymentCenter"};
const Kcomponent Kcomponent::ProfileAbout{"ProfileAbout"};
const Kcomponent Kcomponent::ProfileAchievements{"ProfileAchievements"};
const Kcomponent Kcomponent::ProfileAlbum{"ProfileAlbum"};
const Kcomponent Kcomponent::ProfileFriends{"ProfileFriends"};
const Kcomponent Kcomponent::ProfileInbox{"ProfileInbox"};
const Kcomponent Kcomponent::ProfileInventory{"ProfileInventory"};
const Kcomponent Kcomponent::ProfileLooks{"ProfileLooks"};
const Kcomponent Kcomponent::ProfileShell{"ProfileShell"};
const Kcomponent Kcomponent::CharmStore{"CharmStore"};
const Kcomponent Kcomponent::FoodStore{"FoodStore"};
const Kcomponent Kcomponent::GiftStore{"GiftStore"};
const Kcomponent Kcomponent::OutfitStore{"OutfitStore"};

const Kcomponent Kcomponent::Casino{"Casino"};
const Kcomponent Kcomponent::Condo{"Condo"};
const Kcomponent Kcomponent::SkeletonPlace{"SkeletonPlace"};
const Kcomponent Kcomponent::DanceClub{"DanceClub"};
const Kcomponent Kcomponent::PhotoBooth{"PhotoBooth"};
const Kcomponent Kcomponent::Poolside{"Poolside"};
const Kcomponent Kcomponent::ShipwreckLounge{"ShipwreckLounge"};
const Kcomponent Kcomponent::VipRoom{"VipRoom"};
const Kcomponent Kcomponent::WeddingChapel{"WeddingChapel"};

const Kcomponent Kcomponent::Zurozur{"Zurozur"};
const Kcomponent Kcomponent::Bingo{"Bingo"};
const Kcomponent Kcomponent::BingoSolo{"BingoSolo"};
const Kcomponent Kcomponent::Blackjack{"Blackjack"};
const Kcomponent Kcomponent::Blackjack2{"Blackjack2"};
const Kcomponent Kcomponent::DailyFantasy{"DailyFantasy"};
const Kcomponent Kcomponent::FerrowickPoker{"FerrowickPoker"};
const Kcomponent Kcomponent::LiveBetting{"LiveBetting"};
const Kcomponent Kcomponent::Lottery{"Lottery"};
const Kcomponent Kcomponent::Poker{"Poker"};
const Kcomponent Kcomponent::Roulette{"Roulette"};
const Kcomponent Kcomponent::SlotMachine{"SlotMachine"};
const Kcomponent Kcomponent::SlotsHiddenObject{"SlotsHiddenObject"};
const Kcomponent Kcomponent::SolitaireKlondike{"SolitaireKlondike"};
const Kcomponent Kcomponent::SolitaireLilypond{"SolitaireLilypond"};
const Kcomponent Kcomponent::Speed21{"Speed21"};
const Kcomponent Kcomponent::VideoPoker{"VideoPoker"};
const Kcomponent Kcomponent::Dodadu{"Dodadu"};
const Kcomponent Kcomponent::BrannockGame{"BrannockGame"};
const Kcomponent Kcomponent::BrannockLobby{"BrannockLobby"};
const Kcomponent Kcomponent::BrannockMobileShell{"BrannockMobileShell"};
const Kcomponent Kcomponent::BrannockSaveGuest{"BrannockSaveGuest"};
const Kcomponent Kcomponent::QuimbleGame{"QuimbleGame"};
const Kcomponent Kcomponent::QuimbleLobby{"QuimbleLobby"};

const Kcomponent Kcomponent::SkeletonDialog{"SkeletonDialog"};
const Kcomponent Kcomponent::AccountCenter{"AccountCenter"};
const Kcomponent Kcomponent::ChooseTournamentGame{"ChooseTournamentGame"};
const Kcomponent Kcomponent::CoinSale{"CoinSale"};
const Kcomponent Kcomponent::DailyCoins{"DailyCoins"};
const Kcomponent Kcomponent::EnterTournamentGame{"EnterTournamentGame"};
const Kcomponent Kcomponent::FantasySuites{"FantasySuites"};
const Kcomponent Kcomponent::Help{"Help"};
const Kcomponent Kcomponent::IncentiveBanners{"IncentiveBanners"};
const Kcomponent Kcomponent::Jukebox{"Jukebox"};
const Kcomponent Kcomponent::Leaderboard{"Leaderboard"};
const Kcomponent Kcomponent::Leaderboard2{"Leaderboard2"};
const Kcomponent Kcomponent::Leaderboard3{"Leaderboard3"};
const Kcomponent Kcomponent::LevelUp{"LevelUp"};
const Kcomponent Kcomponent::ReceiveScratchCards{"ReceiveScratchCards"};
const Kcomponent Kcomponent::SendScratchCards{"SendScratchCards"};
const Kcomponent Kcomponent::TournamentEntryCompletion{"TournamentEntryCompletion"};
const Kcomponent Kcomponent::TournamentResults{"TournamentResults"};
const Kcomponent Kcomponent::University{"University"};
const Kcomponent Kcomponent::VipRewards{"VipRewards"};
const Kcomponent Kcomponent::VipUpsell{"VipUpsell"};
const Kcomponent Kcomponent::WhatsNew{"WhatsNew"};
const Kcomponent Kcomponent::CreateParty{"CreateParty"};
const Kcomponent Kcomponent::PartyBouncer{"PartyBouncer"};
const Kcomponent Kcomponent::PartyMenu{"PartyMenu"};
const Kcomponent Kcomponent::PartyThemeSelector{"PartyThemeSelector"};

Ref<Cancellable> Kcomponent::load(const Callback<void(Component*)>& functionComplete) const {
  Assert::check(m_factoryComponent, name(), " has no entry class in main/Components.cpp");
  Ref<Component> component = m_factoryComponent();
  auto callback = make<CancellableCallback<Component*>>(nullptr, functionComplete);
  callback->doCallbackNextFrame(component);
  return callback;
}

void Component::refuseContract() const {
  throw Error(Source(this).name(), " doesn't keep the contract that it is asked for");
}

}  // namespace app
