#pragma once

#include "games/bingo/hall/mavs/PlayerCards.h"
#include "games/bingo/hall/server/SreqBingo.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace bingo::hall {

// What is bought between rounds: cards, a late place in the round, food for a table, and power-ups.
class MavLobby : public Mav {
 public:
  MavLobby(Autocleaner* owner, BingoStatics* hall, PlayerCards* cards);

  // What the player is waiting for; none if nothing. He can't buy anything else meanwhile.
  const FString& stWait() const { return m_stWait; }
  Event<> waitChanged;

  void buyCards(int32_t ccard);
  Event<> cardsBought;
  // Tells whether to show the welcome: once in a visit, and only if there is time to read it.
  bool takeWelcome();

  COMMAND(command_joinEarly)
  Event<const SretvalJoinExistingGame&> joined;
  Event<const FString&> joinRefused;
  Event<> joinUnanswered;

  // Empty also while the menu can't be had.
  const std::vector<Ref<DefItemShop>>& rgdefFood() const { return m_rgdefFood; }
  // Asks for the menu, unless it is there.
  void loadFood();
  Event<> foodLoaded;
  // Buys food for a table: a gift for the player's own table, or the price of a seat at another.
  void buyFood(int32_t tableid, DefItemShop* def);

  const PowerupInventory& powerupInventory() const { return m_powerupInventory; }
  const std::vector<PowerupPack>& powerupStore() const { return m_powerupStore; }
  void updatePowerupInventory();
  void buyPowerups(const PowerupPack& pack);
  Event<> powerupsChanged;

 private:
  void beginWait(const FString& st);
  // Returns false if the player has left the hall meanwhile.
  bool endWait();
  void onNoAnswer();
  bool fAffords(int32_t gems) const;
  void onBuyCards(const SretvalBuyCards& sretval);
  void onBuyCardsUnanswered();
  void onJoined(const SretvalJoinExistingGame& sretval);
  void onJoinUnanswered();
  void onFood(MvectorDefItem_RO* rgdef);
  void onFoodBought(const SretvalBingo& sretval);
  void onPowerupInventory(const SretvalPowerupInventory& sretval);
  void onPowerupsBought(const SretvalPowerupInventory& sretval);
  void onPowerupsUnanswered();

  const Ref<BingoStatics> m_hall;
  const Ref<PlayerCards> m_cards;
  FString m_stWait;
  bool m_fFirstTimePlaying = true;
  std::vector<Ref<DefItemShop>> m_rgdefFood;
  PowerupInventory m_powerupInventory;
  std::vector<PowerupPack> m_powerupStore;
};

}  // namespace bingo::hall
