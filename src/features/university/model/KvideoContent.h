/*
 * Describes a tutorial video as an enum-like constant that carries its numeric id, its name's key,
 * its address id and its icon. The private constructor keeps the set closed to the constants
 * declared here.
 */
#pragma once

#include <string_view>

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"
#include "core/display_strings/HasNameUI.h"

namespace university {

class KvideoContent : public core::Kenum<KvideoContent>, public core::HasNameUI {
 public:
  static const KvideoContent FantasySuites, WhatAreGems, ClothingStore;

  static const KvideoContent* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  core::FString nameUI() const override { return core::LS(m_stkeyName); }

  // The video's id at the video service.
  const std::string_view stURL;
  // The views don't own their text, so it must outlive the constant, as string literals do.
  const std::string_view txIcon;

 private:
  KvideoContent(int32_t dbvalue, std::string_view stkeyName, std::string_view stURL, std::string_view txIcon)
      : Kenum(dbvalue), stURL(stURL), txIcon(txIcon), m_stkeyName(stkeyName) {}

  const std::string_view m_stkeyName;
};

}  // namespace university
