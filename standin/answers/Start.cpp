// What the client asks for while it starts.

#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/Answers.h"

namespace standin {

namespace start_cpp {

const Answers answers{
    info(MsgTag::kTagMessageGetSystemInfo, [](Call& call) { call.answer.addDate(Tag::kTagTime, call.world.date()); }),
    info(MsgTag::kTagMessageLog, [](Call& call) { call.ok(); }),
};

}  // namespace start_cpp

}  // namespace standin
