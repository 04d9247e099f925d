#pragma once

#include "games/bet_zone/model/Enumerations.h"
#include "standin/sports/Schedule.h"

// The questions on which players can bet. A question can always be derived from its id alone.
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
  int32_t maximum = 0;  // how much may be staked: a share of the balance, in ten-thousandths
  Date dateStart;       // the betting closes then
  // Until `dateDecided`, nobody may be told this date or the winning choice.
  Date dateDecided;
  std::optional<int32_t> iwinner;  // none if the question was called off
};

// The moneyline for a chance, with the house edge.
int32_t lineFor(double chance);

std::vector<int64_t> idsOffered(World& world);
// None for an id that names nothing.
std::optional<Question> findQuestion(World& world, int64_t id, std::string_view stLocale = "en");

}  // namespace standin::book
