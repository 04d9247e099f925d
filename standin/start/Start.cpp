// What the client asks for while it starts.

#include "standin/Feature.h"

namespace standin {

namespace start_cpp {

const Feature feature{
    info(MsgTag::kTagMessageGetSystemInfo, [](Call& call) { call.answer.addDate(Tag::kTagTime, call.world.date()); }),
    info(MsgTag::kTagMessageLog, [](Call& call) { call.ok(); }),
};

}  // namespace start_cpp

}  // namespace standin
