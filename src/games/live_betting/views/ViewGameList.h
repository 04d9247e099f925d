#pragma once

#include "games/live_betting/model/LiveGame.h"
#include "games/live_betting/views/WinEffects.h"

namespace live_betting {

class MavRoomLiveBetting;

// The tile of a game: teams, score and period, badges for the player's entries, and flames while the game is on fire.
class ViewGamePreview : public ViewWithParticles {
 public:
  static constexpr double widthGamePreview = 530, heightGamePreview = 210;

  ViewGamePreview(Autocleaner* owner, MavRoomLiveBetting* mav, Long id);
  ~ViewGamePreview() override;

  Button* button() const { return m_button; }

 private:
  // All values that the tile shows. It is only redrawn if they differ.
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

// The tiles of one sport, which are visible while that is selected. They are updated in place.
class ViewGameList : public SpriteView {
 public:
  static constexpr double kWidth = ViewGamePreview::widthGamePreview + 30;

  ViewGameList(Autocleaner* owner, MavRoomLiveBetting* mav, const KSport* ksport);
  ~ViewGameList() override;

  // The tile at which a tutorial can point: the selected game's if it is in view, or else any other in view. None
  // before there is one.
  DisplayObject* tileToPointAt() const;

 private:
  void update();
  void scrollToSelected();
  Ref<DisplayObject> createGamePreviewDob(LazyimgTabPanelEntry& entry);

  const Ref<MavRoomLiveBetting> m_mav;
  const KSport* const m_ksport;
  Ref<ListboxLazy> m_listbox;
  std::vector<Long> m_rgid;  // in the order of the list
};

}  // namespace live_betting
