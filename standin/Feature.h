#pragma once

// All that a feature's share of the stand-in is written with: see README.md.

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/Answers.h"
#include "standin/DataFiles.h"
#include "standin/World.h"
#include "standin/web/Content.h"
#include "standin/web/Servlets.h"

namespace standin {

// A feature's one table, with rows of any kind. It registers them before main(); nothing else need know of it.
struct Feature {
  template <class... Rows>
  explicit Feature(const Rows&... rows) {
    (rows.add(), ...);
  }
};

}  // namespace standin
