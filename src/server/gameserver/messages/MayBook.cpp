/*
 * Tells by message type whether a request may change what the player owns, with a fixed list first
 * and a general rule for the rest.
 */
#include "server/gameserver/messages/MayBook.h"

namespace server {

// The result decides how `SocketClient::doubt` treats a partly read message: true begins a wait
// and ends it as lost, false leads at most to the milder `askAtRest`.
bool fMayBook(MsgTag msgtag) {
  switch (msgtag) {
    case MsgTag::kTagMessageBuyCharm:
    case MsgTag::kTagMessageBuyItems:
    case MsgTag::kTagMessageBuyOutfit:
    case MsgTag::kTagMessageChangeFloor:
    case MsgTag::kTagMessageChangeIcon:
    case MsgTag::kTagMessageChangeName:
    case MsgTag::kTagMessageChangeRoom:
    case MsgTag::kTagMessageCoinAccounts:
    case MsgTag::kTagMessageCoinMachinePlay:
    case MsgTag::kTagMessageCoupon:
    case MsgTag::kTagMessageEnterTournament:
    case MsgTag::kTagMessageGroupCharms:
    case MsgTag::kTagMessageHostParty:
    case MsgTag::kTagMessageIncentiveActions:
    case MsgTag::kTagMessageLastPurchase:
    case MsgTag::kTagMessageLevelUp:
    case MsgTag::kTagMessageManageTotem:
    case MsgTag::kTagMessageMarriage:
    case MsgTag::kTagMessageMyBetQuestions:
    case MsgTag::kTagMessageNotifyServer:
    case MsgTag::kTagMessagePartyBouncer:
    case MsgTag::kTagMessagePlaceBetOnQuestion:
    case MsgTag::kTagMessagePlaySlotMachine:
    case MsgTag::kTagMessageSavedGuest:
    case MsgTag::kTagMessageSellItems:
    case MsgTag::kTagMessageSetActiveTotems:
    case MsgTag::kTagMessageSlotMachinePowerUp:
    case MsgTag::kTagMessageSpinPrizeWheel:
    case MsgTag::kTagMessageUseItem:
    case MsgTag::kTagMessageUserEventManage:
      return true;
    // Types not listed count by their answer rule or by number alone: 481 gives true whatever its
    // rule, an unlisted 480 only with `GameDecides`.
    default:
      // Any type of FeatureMsgTagRows.inc may; these begin with 481.
      return answerRule(msgtag) == AnswerRule::GameDecides || getValue(msgtag) >= 481;
  }
}

}  // namespace server
