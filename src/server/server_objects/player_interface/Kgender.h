#pragma once

#include "core/data_structures/Kenum.h"

namespace server {

class Kgender : public Kenum<Kgender> {
 public:
  // `Either` is for parties that are open to both; no player has it.
  static const Kgender Either, Female, Male;

  static const Kgender* fromBodytype(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  std::string toString() const override { return std::string(m_st); }

 private:
  Kgender(int32_t dbvalue, std::string_view st) : Kenum(dbvalue), m_st(st) {}

  const std::string_view m_st;
};

}  // namespace server
