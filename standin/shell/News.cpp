#include <cstdio>
#include <ctime>

#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"

namespace standin {
namespace news_cpp {

using platform::Json;

// The news. Their dates are counted from the world's today, so they never get old.
constexpr struct {
  int dayStart;
  const char *stTitle, *stText, *namePicture, *link;
} kNews[] = {
    {-1, "The reels are turning",
     "Dozens of slot machines are waiting on the casino floor, each with a world of its own. Which will be your "
     "lucky one?",
     "slots_rock", "menu/casino?submenu=cat,3"},
    {-2, "Pool party every day",
     "It is always sunset at the Poolside. Meet the other guests, show off your moves and take a dive.", "pool_beach",
     "place/poolside"},
    {-4, "Place your bets at Roulette",
     "Red or black, odd or even, or everything on your lucky number: the wheel is open around the clock.",
     "roulette_night", "menu/casino?submenu=roulette"},
    {-7, "Dance the night away", "The Dance Club has the best floor in town. Bring your friends, or make new ones.",
     "disco_celebrity", "place/dance_club"},
    {-9, "Wedding bells", "The chapel is decked with roses, and its doors are open. Come and have a look.",
     "wedding_garden", "place/wedding_chapel"},
    {-12, "New to Corvella?", "Our help pages answer the questions that new guests ask most.", "tutorial_garden",
     "menu/help"},
    {3, "Coming soon", "Nobody sees this before its day.", "gift_night", "none"},
};

std::string dateOf(const World& world, int day) {
  std::time_t time = std::time_t(world.date().milliseconds / 1000) + day * 86400;
  std::tm parts;
  char st[32];
  std::strftime(st, sizeof st, "%Y-%m-%dT00:00:00Z", gmtime_r(&time, &parts));
  return st;
}

void news(WebCall& call) {
  Json json = Json::list();
  for (const auto& item : kNews) {
    json.add(Json::object({{"title", item.stTitle},
                           {"text", item.stText},
                           {"image", text("i/news/", item.namePicture, ".png")},
                           {"link", item.link},
                           {"start", dateOf(call.world, item.dayStart)},
                           {"end", dateOf(call.world, item.dayStart + 30)}}));
  }
  call.json(json);
}

std::optional<std::string> picture(std::string_view stPath) {
  stPath.remove_suffix(std::string_view(".png").size());
  return platform::writePng(paint(lookOf(text("news", stPath.substr(stPath.rfind('/')))), 0.75));
}

const Feature feature{
    servlet("config/whatsnew", &news),
    Content{"/i/news/*.png", &picture},
};

}  // namespace news_cpp
}  // namespace standin
