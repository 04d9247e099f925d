#pragma once

#include "server/server_objects/Cache.h"

namespace server {

struct Vipinfo : Cache<Vipinfo> {
  // The cash back that waited for the signed-in player when he came.
  double coinPendingResident = 0;
};

}  // namespace server
