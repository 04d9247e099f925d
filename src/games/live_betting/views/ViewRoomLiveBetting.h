#pragma once

#include "games/live_betting/mavs/MavRoomLiveBetting.h"
#include "rooms/clubs/ViewRoomClubBase.h"

namespace gamekit {
class Sounds;
}

namespace live_betting {

class ViewEntryHistory;
class ViewGameList;
class ViewHelpDialog;
class ViewPrompts;
class ViewTopBarMain;
class ViewTutorials;

// The room's view: the sports bar, and over it in this order the top bar, lists of games and bet button; the effects of
// lightning bets and wins; the panels; the dialog; the tooltip.
class ViewRoomLiveBetting : public ViewRoomClubBase {
 public:
  ViewRoomLiveBetting(Autocleaner* owner, MavRoomLiveBetting* mav, const Loaded& functionLoadComplete);
  ~ViewRoomLiveBetting() override;

 private:
  void onReady() override;
  void onAvatarPlaced(ViewAvatarInRoom*) override { hideBubblesUnderDialogs(); }
  void onManifestLoaded();
  void buildUI();
  void addBetButton();
  void followMavs();

  void onChanged();
  void updateBetButton();
  void showBetGlow(bool fVisible);
  void updateFire();
  void hideBubblesUnderDialogs();
  void offerTutorialSoon();
  void offerTutorial();

  void onLightningBet();
  void onCalled();
  void onTicket();
  void onEntryHistory();
  void onCollecting();
  void onCollected();
  void onHelp();
  void onTouched(glaze::TouchEvent& event);
  void onKey(int code);

  const Ref<MavRoomLiveBetting> m_mav;
  const KeptCallback<void()> m_functionLoadComplete;
  Ref<Sounds> m_sounds;
  Ref<ViewTopBarMain> m_viewTopBarMain;
  std::map<const KSport*, Ref<ViewGameList>> m_mp_ksport_list;
  Ref<Button> m_buttonBet;
  Ref<Label> m_labelBet, m_labelPeriod;
  Ref<DisplayObject> m_imageShade;  // below the list of games
  Ref<DisplayObject> m_imageBetOutline;
  Ref<Tweener> m_tweenerBetOutline;
  Ref<Container> m_effects, m_panels;
  Ref<DisplayObject> m_viewLightningBetDialog, m_viewLightningBetWinEffect, m_viewEntryWinEffect;
  Ref<ViewEntryHistory> m_viewEntryHistory;
  Ref<ViewHelpDialog> m_viewHelpDialog;
  Ref<ViewPrompts> m_prompts;
  Ref<ViewTutorials> m_tutorials;
  Timer m_timerTutorial{this};
  bool m_fOnFire = false, m_fHintAtLightningBet = false;
};

}  // namespace live_betting
