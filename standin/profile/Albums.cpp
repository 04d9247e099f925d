// Photo albums.
#include "server/server_objects/photo_album/Album.h"

#include "core/helpers/HelperString.h"
#include "platform/picture/PictureFile.h"
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/friends/Friends.h"
#include "standin/items/Clothes.h"
#include "standin/people/Wardrobe.h"
#include "standin/players/Language.h"
#include "standin/players/Profile.h"

namespace standin {
namespace albums_cpp {

constexpr int32_t kCapacity = 20;
constexpr double kWidth = 633, kHeight = 475;
// The places for photos. The names are the server's, and also the folders of the pictures.
constexpr const char* kVenues[] = {"dance_club", "poolside", "vip_room", "wedding_chapel"};

struct Print {
  int32_t id = 0;
  std::string urlPlace;
  Date date;
  // A part of the photo's address, so that only people who were given that can fetch it.
  int32_t secret = 0;
  // The client's id and its picture. A photo without a picture is painted here.
  Long idSnapshot = {};
  std::string png = {};
  STORED(id, urlPlace, date, secret, idSnapshot, png)
};

struct Darkroom {
  int32_t idLast = 0;
  STORED_AS("albums darkroom", idLast)
};

// A player's photos, the oldest first.
struct Prints {
  explicit Prints(Player& player) { fill(player, player.fSimulated ? player.userid * 7 % 9 : 0); }
  std::vector<Print> all;
  STORED_AS("albums prints", all)

  Print& add(World& world, std::string urlPlace, double daysAgo = 0) {
    int32_t id = ++world.state<Darkroom>().idLast;
    Date date{world.date().milliseconds - daysAgo * kDay};
    return all.emplace_back(Print{id, urlPlace, date, int32_t(hashOf(text(id, date.milliseconds)) >> 1)});
  }

  void fill(Player& player, int32_t count) {
    all.clear();
    for (; count > 0; --count) add(player.world, kVenues[(player.userid + count) % std::size(kVenues)], 3. * count);
  }
};

std::string pathOf(const Player& player, const Print& print) {
  return text("photos/", player.userid, "/", print.id, "-", print.secret, ".png");
}

// Paints a player in front of a part of the place: at its front, in the middle, and beside the champagne that stands
// there.
std::string paintPrint(Player& player, const Print& print) {
  static std::map<std::string, Picture> mp_url_venue;
  constexpr double kZoom = 1.6;
  Picture& venue = mp_url_venue[print.urlPlace];
  if (venue.fEmpty()) {
    Look look = lookOf(text("clubs/", print.urlPlace, "/frames/background"));
    venue = paint(look, kZoom * kHeight / look.height);
  }
  double across = print.id * 37 % 100 / 100.;
  Brush brush(kWidth, kHeight, 1);
  brush.canvas.draw(venue, Matrix::translation((kWidth - venue.width()) * (0.2 + 0.6 * across), -0.55 * kHeight));
  std::string stError;
  Picture figure = platform::decodePicture(*portraitFile(designOf(player), "body.png"), stError);
  double aside = print.urlPlace != "vip_room" ? 0 : across < 0.5 ? -0.25 : 0.25;
  brush.picture(figure, {kWidth * (0.45 - 0.4 * across + aside), 0.17 * kHeight, kWidth / 2, 0.8 * kHeight});
  return platform::writePng(brush.finish());
}

void picture(WebCall& call) {
  constexpr std::string_view kFolder = "/dyn/shared/photos/";
  const std::string& stPath = call.request.stPath;
  call.answer.status = 404;
  Player* player = call.world.find(std::atoi(&stPath[kFolder.size()]));
  if (!player) return;
  for (const Print& print : player->state<Prints>().all) {
    if (stPath.ends_with(pathOf(*player, print))) call.file(print.png.empty() ? paintPrint(*player, print) : print.png);
  }
}

void getAlbum(Call& call) {
  Player* player = call.world.find(call.request.getInteger(Tag::kTagUser));
  if (!player || !fMaySeeProfile(call.player, *player)) return call.refuse(Kserror::InsufficientPrivilege);
  call.ok().addInteger(Tag::kTagPhotoCapacity, kCapacity);
  const std::vector<Print>& all = player->state<Prints>().all;
  for (auto print = all.rbegin(); print != all.rend(); ++print) {
    MessageBody body = call.answer.createChild(Tag::kDBPhotos);
    body.addInteger(Tag::kDBPhotoID, print->id);
    body.addString(Tag::kDBURL, pathOf(*player, *print));
    body.addString(Tag::kTagPlaceName, print->urlPlace);
    body.addDate(Tag::kDBCreated, print->date);
  }
}

// Changes an album. Photos can be sent by e-mail, but no e-mail leaves this machine.
void manageAlbum(Call& call) {
  if (call.request.fHasChild(Tag::kDBSendPhoto)) {
    if (!HelperString::isEmailValid(call.request.getString(Tag::kDBEmail))) return call.refuse(Kserror::EmailFormat);
    if (fBadWords(call.request.getString(Tag::kTagText))) return call.refuse(Kserror::BadWords);
  }
  for (const MessageBody& named : call.request.getChildren(Tag::kDBDeletePhotos)) {
    std::erase_if(call.player.state<Prints>().all,
                  [&](const Print& print) { return print.id == named.getInteger(Tag::kDBPhotoID); });
  }
  call.ok();
}

// Buys a print. Returns why that isn't possible, or an empty text. A snapshot that is sent again is only paid for once.
std::string buyPrint(Player& player, const Message& request) {
  Prints& prints = player.state<Prints>();
  Long idSnapshot = request.getLong(Tag::kTagID);
  if (std::ranges::count(prints.all, idSnapshot, &Print::idSnapshot)) return {};
  std::string png = request.getByteArray(Tag::kTagImage), stError;
  if (platform::decodePicture(png, stError).fEmpty()) return say(player, "qy.profile.photo.unreadable");
  if (std::ssize(prints.all) >= kCapacity) return say(player, "qy.profile.photo.album_full");
  if (!player.pay(Album::coinPerPhoto)) return say(player, "qy.profile.photo.coins");
  Print& print = prints.add(player.world, request.getString(Tag::kTagPlaceName));
  print.idSnapshot = idSnapshot;
  print.png = std::move(png);
  return {};
}

void savePhoto(Call& call) {
  std::string stError = buyPrint(call.player, call.request);
  Message msg = Message::makeMessage(MsgTag::kTagMessageSavePhotos);
  msg.addLong(Tag::kTagID, call.request.getLong(Tag::kTagID));
  msg.addInteger(Tag::kTagStatus, int32_t(stError.empty() ? Kserror::Success : Kserror::Unknown));
  msg.addString(Tag::kTagText, stError);
  call.player.push(msg);
}

const Feature feature{
    info(MsgTag::kTagMessageGetAlbum, &getAlbum),
    info(MsgTag::kTagMessageManageAlbum, &manageAlbum),
    info(MsgTag::kTagMessageSavePhotos, &savePhoto),
    servlet("/dyn/shared/photos/*", &picture),
    setting("photos", "NUMBER", "the album holds so many photos",
            [](Player& player, const Setting& value) {
              player.state<Prints>().fill(player, int32_t(std::min<int64_t>(value.number(), kCapacity)));
            }),
};

}  // namespace albums_cpp
}  // namespace standin
