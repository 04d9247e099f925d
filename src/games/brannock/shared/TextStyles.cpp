/*
 * Defines the game's text styles as one table, along with two helpers that derive variants. Each
 * ROW becomes a static member of TextStyles that holds a function building the style: typeface,
 * size, colour, both alignments, then any extras. Since the members are constinit, they are set up
 * before any start-up code runs, and do not depend on the order in which files are initialised.
 * The styles are shared between views; a place that needs another size or colour calls sized or
 * colored on a row instead of changing it.
 */
#include "games/brannock/shared/TextStyles.h"

#include "display/layout/Layr.h"

namespace brannock {

// Returns a copy of the style with another size, keeping typeface, colour and alignments. The
// clone matters: the row is shared, so setting the size on it directly would alter the text
// elsewhere too. The help bubbles use this to show PROMPT_DESC at 42 instead of 60, still bold,
// white and centred. Each call makes a new style, and finish() closes the copy just as it closes a
// row.
Ref<StyleText> sized(const Ref<StyleText>& style, double size) {
  return style->clone().size(size).finish();
}

// Does for the colour what sized does for the size, with the colour given as 0xRRGGBB. The loading
// screen calls it on ACTION_TURN_TEXT with 0x000000 and 0xFFFFFF, to get a shadow and the text
// above it in the same typeface at size 100. As both helpers take and return a style, they can be
// nested to change size and colour together.
Ref<StyleText> colored(const Ref<StyleText>& style, uint32_t color) {
  return style->clone().color(color).finish();
}

// A text style: its name, typeface, size, colour and alignments, and any further calls of the builder.
#define ROW(name, typeface, points, rgb, alignX, alignY, ...) \
  constinit const StyleRow<StyleText> TextStyles::name{[] {   \
    return StyleText::build()                                 \
        .ktypeface(Ktypeface::typeface)                       \
        .size(points)                                         \
        .color(rgb)                                           \
        .kalignX(Kalign::alignX)                              \
        .kalignY(Kalign::alignY) __VA_ARGS__.finish();        \
  }};

// Extras are pasted between the last alignment and finish(), so they must begin with a dot, as in
// .alpha(0.65); rows without them leave nothing there. The macro brings its own semicolon, and a
// name must also be declared in TextStyles. Some rows have equal values, such as PROMPT_DESC and
// FUE_DECK, and can still be changed separately. Others differ in one value: TAB_TEXT_WHITE and
// TAB_TEXT_YELLOW in colour, WORKOUT_TOTAL and MOBILE_WORKOUT_TOTAL in horizontal alignment. A new
// size for one of such a pair has to be repeated in the other if they are to match.
ROW(CARD_POSITION, NeuzeitGroBlack, 50, 0x000000, Center, Top)
ROW(CARD_PLAYER_NAME, NeuzeitGroBold, 24, 0xFFFFFF, Left, Center)
ROW(CARD_FANTASY_VALUE, ArialBlack, 32, 0xFFFFFF, Center, Top)
ROW(VERSION_LABEL, ArialBlack, 48, 0xFFFFFF, Center, Top)
ROW(CARD_TEAM_OR_PHASE, NeuzeitGroBold, 24, 0xFFFFFF, Right, Center)
ROW(CARD_SET_NAME, NeuzeitGroBlack, 16, 0x000000, Center, Top)
ROW(CARD_ABILITY_NAME, NeuzeitGroBold, 24, 0x000000, Left, Top)
ROW(CARD_ABILITY_DESC, NeuzeitGro, 22, 0x464648, Left, Top)
ROW(RPS_ICON, NeuzeitGroBlack, 22, 0xFFFFFF, Center, Center)
ROW(SCOREBOARD_NAME, NeuzeitGroBlack, 54, 0x454545, Left, Top)
ROW(SCOREBOARD_BASE, NeuzeitGroBlack, 54, 0x000000, Left, Top)
ROW(SCOREBOARD_SCORE, ArialBlack, 112, 0x000000, Right, Top)
ROW(SCOREBOARD_QUARTER, NeuzeitGroBlack, 72, 0x000000, Left, Bottom)
ROW(TURN_TIMER, Digital, 160, 0x000000, Center, Center)
ROW(SCOREBOARD_TIME, Digital, 88, 0x282826, Left, Bottom)
ROW(SCOREBOARD_DOWN, NeuzeitGroBlack, 54, 0x000000, Right, Bottom)
ROW(SCOREBOARD_DECK_QTY, ArialBlack, 36, 0xFFFFFF, Center, Top)
ROW(HELP_POPUP, ArialBlack, 36, 0xFFFFFF, Center, Top)
ROW(BUTTON_TEXT, NeuzeitGroBold, 90, 0x000000, Left, Top)
ROW(CARD_HISTORY_LABEL, NeuzeitGroBlack, 50, 0xDAFD35, Left, Center)
ROW(TICKER_SYMBOL, NeuzeitGroBlack, 50, 0xFFFFFF, Left, Center)
ROW(CARD_MAT_POSSESSION, NeuzeitGroBold, 42, 0xFFFFFF, Center, Top)
ROW(CARD_HOLDER_DESC, NeuzeitGro, 42, 0xFFFFFF, Center, Top)
ROW(CARD_HOLDER_TYPE, NeuzeitGro, 30, 0xFFFFFF, Center, Top)
ROW(GAME_OVER_STAT_LABEL, NeuzeitGroBlack, 65, 0xFFFFFF, Center, Center)
ROW(GAME_OVER_STATS, ArialBlack, 54, 0xFFFFFF, Center, Center)
ROW(PROMPT_TITLE, NeuzeitGroBlack, 130, 0xD0FD00, Center, Top)
ROW(PROMPT_DESC, NeuzeitGroBold, 60, 0xFFFFFF, Center, Center)
ROW(FUE_DECK, NeuzeitGroBold, 60, 0xFFFFFF, Center, Center)
ROW(ACTION_TURN_TEXT, NeuzeitGroBold, 100, 0xFFFFFF, Center, Top)
ROW(PLAY_OUTCOME_TITLE, NeuzeitGroBlack, 130, 0x000000, Center, Top)
ROW(PLAY_OUTCOME_YARDS, NeuzeitGroBold, 60, 0x000000, Center, Center)
ROW(PLAY_OUTCOME_ROLL, NeuzeitGroLight, 60, 0x7E7F84, Center, Top)
ROW(TOGGLE_BACKGROUND, NeuzeitGroBold, 36, 0xFFFFFF, Center, Center)
ROW(CARD_IN_SELECTED_NUMBER, ArialBlack, 35, 0xFFFFFF, Right, Center)
ROW(CARD_IN_DECK_VIEW, NeuzeitGro, 40, 0xFFFFFF, Left, Top, .ktextfit(Ktextfit::Scale))
ROW(CARD_IN_DECK_SELECTED_VIEW, NeuzeitGroBold, 40, 0x000000, Left, Top, .ktextfit(Ktextfit::Scale))
ROW(LOBBY_BUTTON_TEXT, NeuzeitGroBold, 40, 0x000000, Center, Center)
ROW(BUTTON_TEXT_PURPLE, NeuzeitGroBold, 40, 0x4A005C, Center, Center)
ROW(REFINE_HEADER_TEXT, NeuzeitGro, 30, 0x000000, Center, Center)
ROW(CARD_IN_DECK_VIEW_BOLD, NeuzeitGroBold, 40, 0xFFFFFF, Center, Center)
ROW(DECK_BUILDER_FILTER, NeuzeitGroBold, 30, 0xFFFFFF, Center, Center)
ROW(DECK_SELECTED, NeuzeitGroBold, 50, 0x383838, Left, Top, .ktextfit(Ktextfit::Shrink))
ROW(DECK_SELECTED_NUMBER, ArialBlack, 45, 0x383838, Center, Center)
ROW(CARDS_IN_DECK, NeuzeitGroBold, 50, 0xFFFFFF, Left, Center)
ROW(DIALOG_TEXT, NeuzeitGroBold, 75, 0x000000, Center, Center)
ROW(DIALOG_TEXT_PACKS, NeuzeitGroBold, 60, 0xFFFFFF, Center, Center, .alpha(0.65))
ROW(DIALOG_TEXT_SMALL, NeuzeitGroBold, 60, 0x000000, Center, Center)
ROW(DIALOG_TITLE, NeuzeitGroBold, 110, 0x000000, Center, Center)
ROW(GIANT_NUMBER, ArialBlack, 320, 0x4A005C, Right, Center)
ROW(GRAPH_SECONDARY_NUMBER, ArialBlack, 30, 0x383838, Right, Center)
ROW(GRAPH_SMALL_NUMBER, ArialBlack, 25, 0x383838, Right, Center)
ROW(CARD_NUMBER, ArialBlack, 25, 0xFFFFFF, Right, Center)
ROW(GRAPH_HEADER_TEXT, NeuzeitGroBold, 30, 0x383838, Center, Center)
ROW(MINI_POSITION, NeuzeitGroBold, 45, 0x383838, Center, Center)
ROW(MINI_POSITION_NUMBER, ArialBlack, 45, 0x383838, Center, Center)
ROW(MINI_POSITION_SECONDARY, NeuzeitGro, 20, 0xFFFFFF, Center, Center)
ROW(MINI_POSITION_NUMBER_SECONDARY, ArialBlack, 23, 0xFFFFFF, Center, Center)
ROW(HEADER_WORD_ONE, NeuzeitGroBold, 60, 0xD9FF00, Center, Center)
ROW(HEADER_WORD_TWO, NeuzeitGroBold, 60, 0xFFFFFF, Center, Center)
ROW(GLASS_BUTTON_TEXT_SMALL, NeuzeitGroBold, 40, 0xFFFFFF, Center, Center)
ROW(TIMER, ArialBlack, 60, 0x000000, Center, Center)
ROW(DIALOG_GEM, ArialBlack, 70, 0xFFFFFF, Center, Center)
ROW(BAR_GRAPH_TEXT, NeuzeitGroBold, 30, 0xFFFFFF, Center, Center)
ROW(STORE_GREY_TEXT, NeuzeitGro, 55, 0x383838, Center, Center)
ROW(WORKOUT_TITLE, NeuzeitGroBold, 83, 0xFFFFFF, Center, Center)
ROW(WORKOUT_COMPLETE, ArialBlack, 60, 0x000000, Center, Center)
ROW(WORKOUT_WORTH, ArialBlack, 35, 0xB87B0A, Center, Center)
ROW(WORKOUT_TOTAL, ArialBlack, 35, 0xFFFFFF, Center, Center)
ROW(WORKOUT_STAR_NUMBER, ArialBlack, 160, 0xFFFFFF, Right, Center)
ROW(COLLECTION_WHITE_TITLE, NeuzeitGroBold, 50, 0xFFFFFF, Left, Center)
ROW(TAB_TEXT_WHITE, NeuzeitGroBold, 55, 0xFFFFFF, Left, Center)
ROW(TAB_TEXT_YELLOW, NeuzeitGroBold, 55, 0xD9FF00, Left, Center)
ROW(SUBTAB_TEXT_WHITE, NeuzeitGro, 35, 0xFFFFFF, Left, Center)
ROW(SUBTAB_TEXT_YELLOW, NeuzeitGro, 35, 0xD9FF00, Left, Center)
ROW(COLLECTION_GREY_TITLE, NeuzeitGroBold, 40, 0x383838, Left, Center)
ROW(COLLECTION_SCOUTING, NeuzeitGroBold, 60, 0x000000, Center, Center)
ROW(COLLECTION_SCOUT_MODE, NeuzeitGroBold, 45, 0x000000, Left, Center)
ROW(SCOUTING_SIGN_RELEASE_TEXT, NeuzeitGro, 45, 0x000000, Center, Center)
ROW(RELEASE_TEXT, NeuzeitGro, 45, 0xD9FF00, Center, Center)
ROW(SIGN_TEXT, NeuzeitGro, 45, 0xFFFFFF, Center, Center)
ROW(GAME_FOUND_TEXT, NeuzeitGroBold, 50, 0x000000, Center, Center)
ROW(TURN_DIAGRAM_PHASE, NeuzeitGroBlack, 50, 0xD0FD00, Center, Center)
ROW(TURN_DIAGRAM_DESC, NeuzeitGro, 30, 0xFFFFFF, Center, Center)
ROW(TURN_DIAGRAM_TIME, NeuzeitGro, 40, 0xFFFFFF, Center, Center, .alpha(0.75))
ROW(HELP_CARDS_HEADER, NeuzeitGroBlack, 72, 0xFFFFFF, Center, Center)
ROW(SEARCH_TYPE_BLACK, NeuzeitGroBlack, 50, 0x000000, Center, Center)
ROW(HELP_CARD_CALLOUT, NeuzeitGroBold, 36, 0xFFFFFF, Left, Top)
ROW(CIRCLE_NUMBER_WHITE, ArialBlack, 30, 0xFFFFFF, Center, Center)
ROW(SMALL_FLAT_TEXT, NeuzeitGroBlack, 45, 0x000000, Center, Center)
ROW(DECK_NAME_GAME_DAY, NeuzeitGro, 56, 0xFFFFFF, Center, Center, .ktextfit(Ktextfit::Shrink))
ROW(MOBILE_MENU_TEXT_WHITE, NeuzeitGroBold, 110, 0xFFFFFF, Left, Center)
ROW(MOBILE_WORKOUT_TOTAL, ArialBlack, 35, 0xFFFFFF, Left, Center)

#undef ROW

}  // namespace brannock
