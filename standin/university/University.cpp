// The tutorial videos: which of them a player has seen, and the pages that show them.
#include "features/university/model/KvideoContent.h"
#include "standin/Feature.h"
#include "standin/players/Language.h"

namespace standin {
namespace university_cpp {

using university::KvideoContent;

// A set, so a video that is marked twice is still listed once.
struct VideosSeen {
  std::set<int64_t> ids;
  STORED_AS("university videos seen", ids)
};

// Serves both to mark a video and to list those seen. The mark comes first, so the answer already
// includes the new id. With another action nothing is stored, and the player just gets the list.
void contentTracking(Call& call) {
  constexpr int32_t kActionMark = 2;
  std::set<int64_t>& ids = call.player.state<VideosSeen>().ids;
  if (call.request.getInteger(Tag::kTagAction) == kActionMark) ids.insert(call.request.getLong(Tag::kDBID).toInt64());
  call.ok();
  // One child for each id, in rising order, since the set is sorted. A player who has seen nothing
  // gets no children.
  for (int64_t id : ids) call.answer.createChild(Tag::kDBItems).addLong(Tag::kDBID, Long::fromInt64(id));
}

// A scene of a video: a place that drifts by, with a thing in front of it. Its captions are the texts
// "qy.university.VIDEO.1" and so on.
struct Shot {
  // Texture names without folder, resolution or ending, which `picture` adds. They are views, so
  // they must point to text that lives as long as the table, as literals do.
  std::string_view txnamePlace, txnameThing;
};

// The first four are places that fill the scene. The hostess is a thing, and stands in front of
// one.
constexpr std::string_view kHotel = "login/sign_in/frames/variant1_tablet",
                           kCasino = "features/casino_maps/games/background",
                           kResort = "features/casino_maps/social/background",
                           kLobby = "features/daily_coins/bg_daily_coin_4x3", kHostess = "shared/mascots/pellora_002";

// The shots play in this order, and a shot's position also picks its caption. The player divides
// its 30 seconds evenly, so six shots get 5 seconds each. If the number of shots changes, the
// captions must change with it.
const struct Video {
  const KvideoContent& content;
  Shot shots[6];
} kVideos[] = {
    {KvideoContent::FantasySuites,
     {{kHotel, kHostess},
      {kCasino, "features/bulk_coin_dialog/icons/large_coins"},
      {kHotel, "features/bulk_coin_dialog/icons/xlarge_coins"},
      {kLobby, "features/video_tutorials_zvu/scenes/gem"},
      {kResort, "features/video_tutorials_zvu/scenes/gift"},
      {kHotel, kHostess}}},
    {KvideoContent::WhatAreGems,
     {{kLobby, "features/video_tutorials_zvu/scenes/gem"},
      {kCasino, "features/video_tutorials_zvu/scenes/charm"},
      {kResort, "features/video_tutorials_zvu/scenes/gift"},
      {kCasino, "features/bulk_coin_dialog/icons/large_coins"},
      {kLobby, "features/purchase_center/icons/gems5"},
      {kHotel, kHostess}}},
    {KvideoContent::ClothingStore,
     {{kLobby, kHostess},
      {kLobby, "store/icons/party"},
      {kResort, "store/icons/sports"},
      {kLobby, "features/video_tutorials_zvu/scenes/gem"},
      {kHotel, "store/icons/vip"},
      {kResort, kHostess}}},
};

// The stage is at most 128vh wide, which at 16:9 is 72vh high and leaves room for the buttons
// below. All sections lie on top of each other, so a later shot covers the earlier ones once it is
// opaque. The thing's left edge is at the middle, and only the -50% in the script's transform
// centres it; a new transform there must keep that part.
constexpr std::string_view kStyle = R"(<style>
body{max-width:none;margin:0;padding:0;border:0;background:none}
main{position:relative;width:min(96vw,128vh);aspect-ratio:16/9;margin:auto;overflow:hidden;border:3px solid #d8a548}
section,.place{position:absolute;inset:0;width:100%;height:100%;object-fit:cover}
section{opacity:0;transition:opacity .5s}
.thing{position:absolute;left:50%;bottom:20%;height:62%}
section p{position:absolute;inset:auto 0 0;margin:0;padding:2.5%;background:#000b;font-size:min(3vw,4vh)}
progress{width:min(60vw,90vh);accent-color:#d8a548}
button{margin:12px 6px;padding:8px 20px}
</style>)";

// The page of a video. Everything on it is moved by the same clock, so a pause stops all of it.
constexpr std::string_view kPlayer = R"(<div><button id=pause>Play</button><progress id=bar max=30></progress>
<button id=replay>Replay</button></div><script>
const shots = document.querySelectorAll('section'), each = bar.max / shots.length;
let time = 0, playing = false, last;
function play(on) { playing = on; pause.textContent = on ? 'Pause' : 'Play'; }
pause.onclick = () => { if (time >= bar.max) time = 0; play(!playing); };
replay.onclick = () => { time = 0; play(true); };
onload = () => play(true);
function frame(now) {
  if (playing && last) time = Math.min(time + Math.min(now - last, 100) / 1000, bar.max);
  if (playing && time >= bar.max) play(false);
  last = now;
  bar.value = time;
  shots.forEach((shot, i) => {
    const part = time / each - i, come = Math.min(Math.max(part * 6, 0), 1);
    shot.style.opacity = part >= 0 ? 1 : 0;
    shot.children[2].hidden = part < 0 || part >= 1;
    shot.children[0].style.transform = `scale(${1.05 + 0.15 * Math.min(Math.max(part, 0), 1.2)})`;
    shot.children[1].style.transform = `translate(-50%, ${3 * Math.sin(part * 9)}%) scale(${come * (2 - come)})`;
  });
  requestAnimationFrame(frame);
}
requestAnimationFrame(frame);
</script>)";

// The name may contain slashes. With 1080 and "store/icons/vip" the source ends in
// "/en/1080/store/icons/vip.png".
std::string picture(std::string_view stClass, int32_t resolution, std::string_view txname) {
  return text("<img class=", stClass, R"( alt="" src="/i/assets/textures/png/zv/en/)", resolution, '/', txname,
              ".png\">");
}

// Finds the video whose `stURL` equals the parameter "v", and adds its scenes and the player to
// the page that `call.page` has begun. An unknown or absent video falls through the loop to the
// 404 page.
void watch(WebCall& call) {
  for (const Video& video : kVideos) {
    if (video.content.stURL != call.value("v")) continue;
    call.page(video.content.nameUI().toString(), "");
    call.answer.stBody += text(kStyle, "<main>");
    int number = 0;
    // The script finds the place, the thing and the caption as children 0, 1 and 2 of a section,
    // so their order here must not change.
    for (const Shot& shot : video.shots) {
      // The number is raised before it is used, so captions run from ".1" to ".6".
      std::string stCaption = say(call, text("qy.university.", video.content.stURL, ".", ++number));
      call.answer.stBody += text("<section>", picture("place", 1080, shot.txnamePlace),
                                 picture("thing", 2160, shot.txnameThing), "<p>", stCaption, "</p></section>");
    }
    // The player comes after the sections because its script looks them up as soon as it is read.
    // Placed earlier, it would find none.
    call.answer.stBody += text("</main>", kPlayer);
    return;
  }
  // The visitor still gets a readable page along with the status.
  call.page(say(call, "qy.university.no_video"), say(call, "qy.university.no_video.why"));
  call.answer.status = 404;
}

const Feature feature{info(MsgTag::kTagMessageContentTracking, &contentTracking), servlet("/watch", &watch)};

}  // namespace university_cpp
}  // namespace standin
