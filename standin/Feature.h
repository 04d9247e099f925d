#pragma once

// Includes everything with which a feature's part of the stand-in is written: see README.md.

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/Answers.h"
#include "standin/DataFiles.h"
#include "standin/World.h"
#include "standin/web/Content.h"
#include "standin/web/Servlets.h"

namespace standin {

// The table of a feature, with rows of any kind. It registers them before main(), so nothing else needs to know the
// feature.
struct Feature {
  template <class... Rows>
  explicit Feature(const Rows&... rows) {
    (rows.add(), ...);
  }
};

}  // namespace standin
