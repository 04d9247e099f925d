#pragma once

#include <deque>
#include <map>

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace server {
class Kcurrency;
}
namespace services {
class Ksound;
}

namespace slotmachine {
using namespace app;

class LabelSlotWinnings;
struct BonusGameResult;

// A game that takes the machine's place. The server has decided its prizes and their order; the player's moves only
// uncover them. This base class has the title, the sum and the final multiplier, and plays on for a player who does
// nothing.
//
// A game is made with its machine, so that its art is there in time, and is played any number of times.
class BonusGame : public SpriteView {
 public:
  static Ref<BonusGame> mk(Autocleaner* owner, const ConfigSlotMachine& config, KbonusGame kbonusgame,
                           const FString& stTitle);

  struct Setup {
    std::string txfolder;  // the folder of its manifest, which has a "background" too
    FString stTitle;
    std::string urlConfig;  // the path of its settings, if it has any
  };
  ~BonusGame() override;

  const Trig trig_complete = trigNext();

  void play(const BonusGameResult& result, double betPerLine, const Kcurrency* kcurrency);
  void pressSpace();

 protected:
  BonusGame(Autocleaner* owner, const Setup& setup, const FString& stInstruction, std::size_t cmoveMost);
  void onDispose() override;

  // Gets the textures that the game will need. Called once, when its manifest has been loaded.
  virtual void loadTextures() = 0;
  // Sets up a new game in `field`, which is empty.
  virtual void updateAndReset(Container* field) = 0;
  // Makes a move for the player, if one is possible now.
  virtual void move() = 0;
  // Called when the last prize has been shown.
  virtual void showOutro() {}

  // Begins a move. Returns its prize, or none when all are taken. `award` ends the move.
  std::optional<double> takePrize();
  void award(double coins);
  double betPerLine() const { return m_betPerLine; }
  glaze::Texture* texture(std::string_view name);
  Ref<glaze::Image> mkCentered(std::string_view name, Point center = {});
  // Makes a prize: an amount on a plate, with its middle at the origin.
  Ref<DisplayObject> mkPrize(double coins, double width = 340);
  void popIn(DisplayObject* dob);
  void later(int32_t dtick, const Callback<void()>& function) { m_delayers->call(dtick, function); }

 private:
  void onManifest();
  void begin();
  void showMovesLeft();
  void waitForPlayer(int32_t dtick);
  void moveForPlayer();
  void showMultiplier();
  void showTotal();
  void end();

  const Setup m_setup;
  const FString m_stInstruction;
  const std::size_t m_cmoveMost;
  const Ref<DelayerGroup> m_delayers = DelayerGroup::mk(this);
  const Ref<Ksound> m_soundMove, m_soundPrize, m_soundEnd;
  Timer m_timerIdle{this};
  bool m_fManifestLoaded = false;
  std::map<std::string, glaze::Texture*, std::less<>> m_mp_name_texture;
  Ref<Container> m_game;  // holds everything that is made for one game

  Ref<Label> m_labelMoves;
  Ref<LabelSlotWinnings> m_labelSum;
  std::deque<double> m_prizes;  // prizes that haven't been taken yet
  const Kcurrency* m_kcurrency = nullptr;
  int m_cmoveUnderWay = 0;
  double m_sum = 0, m_multiplier = 1, m_betPerLine = 0;
};

}  // namespace slotmachine
