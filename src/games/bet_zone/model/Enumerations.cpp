/*
 * Checks status numbers and turns categories and types into the names of their texts and textures.
 * The names are built from the enumerators' numbers, so renumbering an enumerator changes which
 * text or icon it gets.
 */
#include "games/bet_zone/model/Enumerations.h"

namespace bet_zone {

KquestionStatus kquestionStatusFromID(int32_t id) {
  using enum KquestionStatus;
  auto status = KquestionStatus(id);
  // The valid numbers have gaps, so a single range wouldn't do: 0 and 7 are both refused.
  bool fKnown = (status >= CancelledBeforeBets && status <= CancelledAfterBetsAllRefunded) ||
                (status >= InitialEntry && status <= WinnerVerified) || status == PaidOut;
  return fKnown ? status : CancelledBeforeBets;
}

FString nameUI(KquestionCategory category) {
  return LS(text("qy.zurozur.category.", int32_t(category)));
}

FString nameUI(KquestionType type) {
  return LS(text("qy.zurozur.type.", int32_t(type)));
}

std::string tx(std::string_view name) {
  return text("games/bet_zone/", name);
}

std::string txname(KquestionType type) {
  // The type's number is the index, so types without an icon need an empty entry: NHL is 8.
  constexpr std::string_view kIcons[] = {
      "",    "nfl", "college_football",   "oscars", "politics", "mlb",           "mls", "",
      "nhl", "nba", "college_basketball", "",       "",         "premier_league"};
  std::string_view name = kIcons[int32_t(type)];
  return name.empty() ? "" : tx(text("icons/", name));
}

}  // namespace bet_zone
