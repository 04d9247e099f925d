#pragma once

#include "app/place_navigation/model/Gamecat.h"
#include "shell/games_menu/mavs/MavRoomdest.h"
#include "shell/games_menu/server/HelperRoomdestSorting.h"

namespace server {
struct RecommendedGames;
}

namespace shell {

// The menu of a category, with its games and places. The player selects one and goes there.
class MavGamesMenu : public Mav {
 public:
  using Roomdests = MvectorOf_RO<MavRoomdest>;
  static constexpr int32_t cRecommendedMost = 4;

  explicit MavGamesMenu(Autocleaner* owner, const Gamecat* gamecat = KgamecatCorvella::Slots,
                        const DefGame* defGameInitial = nullptr);

  const Gamecat* const gamecat;
  // Fires when the player is about to be taken to a place, and the menu can close.
  const Trig trig_placeNavigation = trigNext();

  // All games and places in their order. The vector is replaced whenever that changes. Null until the servers have
  // answered.
  PROPERTY(Ref<Roomdests>, rgmavRoomdest)
  // The recommended games, in a category that has any. All three are set together, after `rgmavRoomdest`.
  PROPERTY(Ref<Roomdests>, rgmavRoomdestFeatured)
  PROPERTY(Ref<Roomdests>, rgmavRoomdestPopular)
  PROPERTY(Ref<Roomdests>, rgmavRoomdestRecent)
  bool fReady() const { return rgmavRoomdest() && (rgmavRoomdestFeatured() || !gamecat->fShowRecommendedGames); }

  PROPERTY(Ref<MavRoomdest>, mavRoomdestSelected)
  // Games for players who like the selected one. Null without a selection.
  PROPERTY(Ref<Roomdests>, rgmavRoomdestRecommended)
  PROPERTY(FString, stError)

  COMMAND(command_clearSelection)
  COMMAND(command_clearError)

  // The functions below are called by the menu's entries.
  void select(MavRoomdest* mav);
  void showError(const FString& st) { stError_(st); }
  void go(const DefPlace* defPlace, const DefGame* defGame, Gameconfig* gameconfig);

 private:
  void onAnswer(const DefGame* defGameInitial);
  void onFavorite();
  void sort();
  void onRecommendations(const RecommendedGames& games);
  void recommend();
  Ref<Roomdests> roomdestsOf(const std::vector<int32_t>& rggameid, int32_t cMost = INT32_MAX) const;

  int m_canswerAwaited = 3;
  std::optional<GameOrdering> m_ordering;
  std::map<int32_t, Ref<MavRoomdest>> m_mp_gameid_mav;
  std::vector<Ref<MavRoomdest>> m_rgmavPlace;
  std::map<int32_t, std::vector<int32_t>> m_mp_gameid_rggameidRecommended;
};

}  // namespace shell
