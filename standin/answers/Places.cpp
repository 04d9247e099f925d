// Where the player goes.

#include "standin/Answers.h"

namespace standin {

namespace places_cpp {

const Answers answers{
    town(MsgTag::kTagMessageChangeRoom, [](Call& call) { call.ok(); }),
};

}  // namespace places_cpp

}  // namespace standin
