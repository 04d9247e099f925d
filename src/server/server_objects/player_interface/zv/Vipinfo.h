#pragma once

#include "server/server_objects/Cache.h"

namespace server {

struct Vipinfo : Cache<Vipinfo> {
  // The cash back that was due to the signed-in player when he signed in.
  double coinPendingResident = 0;
};

}  // namespace server
