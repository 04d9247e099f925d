#pragma once

#include "games/slotmachine/hidden_object/BonusManager.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine {
class LabelSlotWinnings;
}

namespace slotmachine::hidden {

// A bonus game, over the whole room: things to pick in the middle, the prizes so far on the right. It only shows what
// the server has decided, whatever is picked; left alone, it plays itself.
class SpriteBonus : public SpriteUI {
 public:
  // The game that the server has pushed last. None if it has pushed none, or one that can't be shown.
  static Ref<SpriteBonus> mk(Autocleaner* owner, SHOAssetManager* assets, int book,
                             const Callback<void()>& functionEnded);
  ~SpriteBonus() override;

  // Once its textures are there.
  void start();
  // Picks for the player, or collects in the end.
  void playOn();

 protected:
  struct Item {
    Ref<Button> button;
    Ref<Container> content;  // what is under it, around its middle
    double side;
    bool fOpen = false;
  };
  SpriteBonus(Autocleaner* owner, SHOAssetManager* assets, const BonusManager::Backgrounds& backgrounds,
              const Callback<void()>& functionEnded);

  virtual void onPicked(int iitem) = 0;
  // One that may be picked, to a purpose.
  virtual int suggestion() const;
  virtual void onStarted() { invite(); }

  void addItem(Point center, double side);
  // So many in rows, on the middle of the screen.
  // Each row on a picture of that name, if there is one.
  void addGrid(int citem, int ccolumn, std::string_view stStand);
  // Across the field, behind the items that follow.
  glaze::Image* addScenery(std::string_view name, double y);
  void open(int iitem);
  void close(int iitem);
  void addPicture(int iitem, int ipicture);
  // Shows it under the item; one that is won is counted too.
  void showPrize(int iitem, int32_t coins, bool fWon);
  void count(int32_t coins);
  // The player may pick again; nothing more is to be picked.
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
