#pragma once

#include "games/slotmachine/hidden_object/BonusManager.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine {
class LabelSlotWinnings;
}

namespace slotmachine::hidden {

// The base of the bonus games, which cover the whole room: things to pick in the middle, and the prizes so far on the
// right. Whatever is picked shows what the server has decided. If the player does nothing, the game plays itself.
class SpriteBonus : public SpriteUI {
 public:
  // Makes the game that the server has pushed last. None if there was no push, or the game can't be shown.
  static Ref<SpriteBonus> mk(Autocleaner* owner, SHOAssetManager* assets, int book,
                             const Callback<void()>& functionEnded);
  ~SpriteBonus() override;

  // Starts the game, once its textures have been loaded.
  void start();
  // Picks an item for the player, or in the end collects the prizes.
  void playOn();

 protected:
  struct Item {
    Ref<Button> button;
    Ref<Container> content;  // what the item hides, with its middle at the origin
    double side;
    bool fOpen = false;
  };
  SpriteBonus(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
              const Callback<void()>& functionEnded);

  virtual void onPicked(int iitem) = 0;
  // The item that is picked for a player who does nothing.
  virtual int suggestion() const;
  virtual void onStarted() { invite(); }

  void addItem(Point center, double side);
  // Adds items in rows, in the middle of the screen. If `stStand` names a picture, each row has it as its base.
  void addGrid(int citem, int ccolumn, std::string_view stStand);
  // Adds a picture across the field, behind the items that are added after it.
  glaze::Image* addScenery(std::string_view name, double y);
  void open(int iitem);
  void close(int iitem);
  void addPicture(int iitem, int ipicture);
  // Shows a prize under an item. If it is won, it is also added to the sum.
  void showPrize(int iitem, int32_t coins, bool fWon);
  void count(int32_t coins);
  // The first lets the player pick again; the second ends the picking.
  void invite();
  void finish();

  const BonusEntry& m_entry;
  const std::vector<int32_t> m_prizes;
  std::vector<Item> m_rgitem;
  int m_cprizeWon = 0;

 private:
  void onClicked(int iitem);
  void pick(int iitem);
  void onIdle();
  void waitForPlayer();
  void showTotal();
  void end();

  Callback<void()> m_functionEnded;
  const Ref<Container> m_field = make<Container>();
  Ref<LabelSlotWinnings> m_labelTotal;
  Timer m_timerIdle{this};
  double m_coinsWon = 0;
  bool m_fFinished = false, m_fPlayingItself = false;
};

}  // namespace slotmachine::hidden
