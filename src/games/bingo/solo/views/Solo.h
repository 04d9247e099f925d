#pragma once

#include "games/bingo/solo/mavs/MavRoomBingoSolo.h"
#include "games/bingo/solo/views/KsoundBingoSolo.h"
#include "games/bingo/views/BingoAssetManager.h"

namespace bingo::solo {

// A base that gives every view of the solo game its model.
struct Solo {
  const Ref<MavRoomBingoSolo> m_mav;
  const Ref<KsoundBingoSolo> m_sounds;

  void play(const KsoundBingoSolo::Sound& sound) const { m_sounds->play(sound); }
};

inline FString nameOfBingos(int32_t cbingo) {
  return cbingo == 1 ? LS("qy.bingosolo.onebingo") : LS("qy.bingosolo.numbingos", cbingo);
}

}  // namespace bingo::solo
