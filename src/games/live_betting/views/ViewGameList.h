#pragma once

#include "games/live_betting/model/LiveGame.h"
#include "games/live_betting/views/WinEffects.h"

namespace live_betting {

class MavRoomLiveBetting;

// The tile of one game: teams, score and period, the badges of the player's entries, and flames while it is on fire.
class ViewGamePreview : public ViewWithParticles {
 public:
  static constexpr double widthGamePreview = 530, heightGamePreview = 210;

  ViewGamePreview(Autocleaner* owner, MavRoomLiveBetting* mav, Long id);
  ~ViewGamePreview() override;

  Button* button() const { return m_button; }

 private:
  // All that its face is drawn from.
  struct Shown {
    bool operator==(const Shown&) const = default;

    Ref<LiveGame> game;
    std::string stAliases;
    bool fEntryNow = false, fEntryAhead = false;
  };

  void update();
  void drawFace();
  void drawPeriod();
  void setFOnFire(bool fOnFire);

  const Ref<MavRoomLiveBetting> m_mav;
  const Long m_id;
  Shown m_shown;
  Ref<Button> m_button;
  Ref<SpriteRow> m_face;
  Ref<Container> m_flames;
  bool m_fOnFire = false;
};

// The tiles of one sport, shown while that is the current one. They change in place.
class ViewGameList : public SpriteView {
 public:
  static constexpr double kWidth = ViewGamePreview::widthGamePreview + 30;

  ViewGameList(Autocleaner* owner, MavRoomLiveBetting* mav, const KSport* ksport);
  ~ViewGameList() override;

  // That of the selected game if it is in view, or else any that is; none while none is made.
  DisplayObject* tileToPointAt() const;

 private:
  void update();
  void scrollToSelected();
  Ref<DisplayObject> createGamePreviewDob(LazyimgTabPanelEntry& entry);

  const Ref<MavRoomLiveBetting> m_mav;
  const KSport* const m_ksport;
  Ref<ListboxLazy> m_listbox;
  std::vector<Long> m_rgid;  // as they are listed
};

}  // namespace live_betting
