#pragma once

#include "games/bet_zone/model/Enumerations.h"
#include "standin/sports/Schedule.h"

// What can be bet on. A question follows from its id alone, at any time.
namespace standin::book {

namespace bz = ::bet_zone;

using core::Date;

struct Question {
  struct Choice {
    std::string stLong, stShort;
    int32_t line = 0;
    bool fHome = false;
  };

  int64_t id = 0, idEvent = 0;
  bz::KquestionCategory category;
  bz::KquestionType type;
  std::string stEvent, stLong, stShort;
  std::vector<Choice> choices;
  int32_t maximum = 0;  // of the balance, in ten-thousandths
  Date dateStart;       // it closes then
  // Nobody is told of these before that date.
  Date dateDecided;
  std::optional<int32_t> iwinner;  // none if it is called off
};

// The moneyline for a chance, with the house's share.
int32_t lineFor(double chance);

std::vector<int64_t> idsOffered(World& world);
// None for an id that names nothing.
std::optional<Question> findQuestion(World& world, int64_t id, std::string_view stLocale = "en");

}  // namespace standin::book
