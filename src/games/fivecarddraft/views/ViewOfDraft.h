#pragma once

#include "core/helpers/Delayer.h"
#include "gamekit/screens/ViewPanel.h"
#include "games/fivecarddraft/mavs/GameLogic.h"
#include "games/fivecarddraft/model/Common.h"
#include "games/fivecarddraft/views/SoundManager.h"

namespace gamekit {
class LabelWinnings;
}

namespace fivecarddraft {

extern const Ktypeface ktypefaceLiberator, ktypefaceLiberatorHeavy, ktypefaceLiberatorMedium;
extern const Ktypeface ktypefaceTitilliumWebBold, ktypefaceTitilliumWebSemiBold;

constexpr double GAME_WIDTH = 2880, GAME_HEIGHT = 2160, TOP_BAR_HEIGHT = 140;
// The tray with the player's own cards covers the lower half of the pool.
constexpr double kYOwnTray = 900, kYOwnHand = 938, kYTradeHand = 598, kWidthCard = 510, kHeightCard = 680;
constexpr double xOfCard(int32_t icard) {
  return 263 + 520 * icard;
}

constexpr uint32_t kWhite = 0xFFFFFF, kYellow = 0xFFD83D, kGreen = 0x6BE35A, kLightBlue = 0x8FD6FF, kRed = 0xFF7B6E,
                   kNavy = 0x0A1A33;

// The base of the table's views.
class ViewOfDraft : public ViewPanel {
 public:
  ViewOfDraft(Autocleaner* owner, GameLogic* gamelogic, SoundManager* sounds);
  explicit ViewOfDraft(ViewOfDraft* owner) : ViewOfDraft(owner, owner->m_gamelogic, owner->m_sounds) {}

  static std::string tx(std::string_view name) { return text("games/ferrowick_poker/main/", name); }
  // Letters for names and sentences. The panel's usual typeface has capitals only.
  static Letters plain(double size, uint32_t color = kWhite);

  // Adds one line in the middle of its box, shrunk if necessary. Setting a new text brings the line to the top.
  Ref<Label> addLine(const FString& st, const Rect& box, const Letters& letters);
  void setLine(Label* label, const FString& st, const Rect& box);
  Ref<LabelWinnings> addCounter(const Rect& box, const Letters& letters, bool fCoins = false);
  // Adds a picture in its own size.
  Ref<ImageX> addPicture(std::string_view name, Point at);
  Ref<DisplayObject> addRibbon(std::string_view name, double y);
  Ref<glaze::Quad> addQuad(const Rect& box, uint32_t color, double alpha = 1);
  // Adds a button. The names of its three pictures begin with `nameButton`.
  Ref<ButtonText> addTextButton(const FString& st, const Rect& box, const Clicked& functionClick,
                                std::string_view nameButton = "btn_orngsm", double sizeText = 64);
  void moveTo(DisplayObject* dob, std::string_view axis, double to, int32_t dtick, int32_t dtickDelay = 0);

 protected:
  using enum SoundManager::Sound;

  const Ref<GameLogic> m_gamelogic;
  const Ref<SoundManager> m_sounds;
};

}  // namespace fivecarddraft
