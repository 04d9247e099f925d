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
  const char *stkey, *namePicture, *link;
} kNews[] = {
    {-1, "slots", "slots_rock", "menu/casino?submenu=cat,3"},
    {-2, "pool", "pool_beach", "place/poolside"},
    {-4, "roulette", "roulette_night", "menu/casino?submenu=roulette"},
    {-7, "disco", "disco_celebrity", "place/dance_club"},
    {-9, "wedding", "wedding_garden", "place/wedding_chapel"},
    {-12, "help", "tutorial_garden", "menu/help"},
    {3, "soon", "gift_night", "none"},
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
    json.add(Json::object({{"title", text("whatsnew_zv.", item.stkey, ".title")},
                           {"text", text("whatsnew_zv.", item.stkey, ".text")},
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
