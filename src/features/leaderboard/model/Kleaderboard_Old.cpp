/*
 * Defines the rows of the classic board's two tables. Each kind of game takes two sort codes, the
 * given number for the day and the next one for the week, so a new row needs two free numbers in
 * succession.
 */
#include "features/leaderboard/model/Kleaderboard_Old.h"

namespace leaderboard::classic {

const Kleaderboard_Old Kleaderboard_Old::Slots{28, "Slots"};
const Kleaderboard_Old Kleaderboard_Old::VideoPoker{30, "Video Poker"};
const Kleaderboard_Old Kleaderboard_Old::MultiplayerPoker{24, "Poker"};
const Kleaderboard_Old Kleaderboard_Old::MultiplayerBlackjack{26, "Blackjack"};
const Kleaderboard_Old Kleaderboard_Old::Bingo{32, "Bingo"};
const Kleaderboard_Old Kleaderboard_Old::Quimble{34, "Quimble"};
const Kleaderboard_Old Kleaderboard_Old::Solitaire{37, "Solitaire"};
const Kleaderboard_Old Kleaderboard_Old::Zurozur{39, "Sports Book"};
const Kleaderboard_Old Kleaderboard_Old::FerrowickPoker{41, "5 Card Draft"};
const Kleaderboard_Old Kleaderboard_Old::DailyFantasy{43, "Corbane Daily Fantasy"};
const Kleaderboard_Old Kleaderboard_Old::LiveBetting{45, "Zintaro"};

// `fDayQuery` compares addresses, so a copy of `Today` would count as a week.
const Ktimeframe Ktimeframe::Today{"Today"}, Ktimeframe::ThisWeek{"This Week"};

}  // namespace leaderboard::classic
