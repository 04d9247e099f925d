#pragma once

#include "games/daily_fantasy/views/Styles.h"

// Pages of dialogs that consist of more than a text.
namespace daily_fantasy {

struct DailyFantasyEvent;
struct Winnings;

std::vector<Ref<DisplayObject>> mkPagesOfHelp(SpriteXAbstract& dialog, const KSport* ksport);
Ref<DisplayObject> mkPageOfWinnings(SpriteXAbstract& dialog, const Winnings& winnings);
Ref<DisplayObject> mkPageOfMissingCoins(SpriteXAbstract& dialog, double coinBalance, double coinNeeded);
Ref<DisplayObject> mkPageOfEntry(SpriteXAbstract& dialog, const DailyFantasyEvent& event);

// The auto-draft's strategies, one of which is selected.
class SpriteLineupManagerContent : public SpriteView {
 public:
  SpriteLineupManagerContent(Autocleaner* autocleanerParent, const std::vector<FString>& rgstOption);
  ~SpriteLineupManagerContent() override;

  int32_t ichecked() const { return m_ichecked; }

 private:
  void onCheckChanged(int32_t ioption);

  std::vector<Ref<Checkbox>> m_rgcheckbox;
  int32_t m_ichecked = 0;
  bool m_fChanging = false;
};

}  // namespace daily_fantasy
