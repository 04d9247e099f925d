/*
 * Drives the list through a simulated player and checks which entries have pictures, where these
 * lie and when they are given up. A test typically fills the list, scrolls or changes it, and
 * compares the text from `shown` with the expected keys and places. The `cmade` counter of Entry
 * tells how many pictures exist at that moment. The last test stands outside the fixture, since it
 * needs a player with art.
 */
#include "display/lazy_list/ListboxLazy.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/lazy_list/LazyconSprite.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Shapes.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/PlayerWithArt.h"

namespace display {

namespace listboxlazy_test {

// An entry that counts how often its picture is made.
struct Entry : LazyimgDob {
  Entry(int number, double height, double duSpacing = NAN) : LazyimgDob(number, 100, height, duSpacing) {}
  // Disposes while the object is still an Entry, so that virtual calls reach the `destroyDob`
  // below. From the base's destructor they no longer would, and the count would stay too high.
  ~Entry() override { dispose(); }
  Ref<DisplayObject> createDob() override {
    ++cmade;
    return make<glaze::Quad>(width(), height());
  }
  void destroyDob() override {
    --cmade;
    LazyimgDob::destroyDob();
  }
  // Goes down again when a picture is destroyed, so 0 means that none is left. It is static and
  // carries over from test to test: pictures left behind by one would upset the counts of the
  // next.
  static inline int cmade = 0;
};

struct Player : virtual Object {};

}  // namespace listboxlazy_test
using listboxlazy_test::Entry;

class ListboxLazyTest : public testing::Test {
 protected:
  // The default of -1 sets no limit on the pictures that stay built.
  Ref<ListboxLazy> listbox(const BuilderStyleListbox& style, double width, double height, int32_t cimageToStore = -1) {
    return player.show(make<ListboxLazy>(player.owner, style.finish(), width, height, cimageToStore));
  }
  static void fill(ListboxLazy& listbox, int count, double height) {
    std::vector<Ref<LazyimgDob>> rglazyimg;
    // The keys are the indexes at the time of filling, which makes the texts from `shown` easy to
    // read.
    for (int i = 0; i < count; ++i) rglazyimg.push_back(make<Entry>(i, height));
    listbox.rglazyimg().replaceAll(rglazyimg);
  }
  // The keys of the entries that show, with their places.
  static std::string shown(ListboxLazy& listbox) {
    std::string shown;
    for (const Ref<LazyimgDob>& lazyimg : listbox.lazyscroll().computeRgLazyimgVisible()) {
      if (lazyimg->fHidden()) continue;
      EXPECT_EQ(lazyimg->dob()->parent(), listbox.dobContent());
      shown += text(lazyimg->key().toString(), "@", lazyimg->dob()->x(), ",", lazyimg->dob()->y(), " ");
    }
    // Each entry adds one space to the text, so this compares the number of entries that show with
    // the number of children. A picture left in the container after its entry went out of view
    // fails here.
    EXPECT_EQ(int(std::count(shown.begin(), shown.end(), ' ')), listbox.dobContent()->asContainer()->cchild());
    return shown;
  }

  testing::Log log;
  testing::Player player;
};

TEST_F(ListboxLazyTest, makesWhatIsInView) {
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build().duMainSpacing(10).duLeadingEdge(5), 200, 250);
  fill(*listbox, 4, 100);
  // 5 before the first entry, then 4 × (100 + 10): the spacing after the last entry counts too.
  EXPECT_EQ(listbox->scroller().duContent(), 445);
  EXPECT_EQ(shown(*listbox), "0@0,5 1@0,115 2@0,225 ");
  // Entry 0 covers 5 to 105, so at 105 it is just out of view.
  listbox->scroller().uScroll(105);
  EXPECT_EQ(shown(*listbox), "1@0,10 2@0,120 3@0,230 ");
  // Hiding takes 110 off the content, leaving 335. With 250 in view the furthest scroll position
  // is 85, so entry 0 moves to 5 - 85 = -80.
  listbox->rglazyimg().getAt(2)->fHidden(true);
  EXPECT_EQ(shown(*listbox), "0@0,-80 1@0,30 3@0,140 ");  // it scrolled to the new end
  // Now the content is 285 long and the scroll position drops to 35. The new entry then covers 5
  // to 25 with no spacing after it; it lies above the view, and entry 0 starts at 25 - 35 = -10.
  listbox->rglazyimg().getAt(1)->height(50);
  listbox->rglazyimg().insert(make<Entry>(9, 20, 0.).get(), 0);
  EXPECT_EQ(shown(*listbox), "0@0,-10 1@0,100 3@0,160 ");
  listbox->rglazyimg().removeAll();
  EXPECT_EQ(shown(*listbox), "");
  EXPECT_EQ(listbox->scroller().uScroll(), 0);
  EXPECT_EQ(Entry::cmade, 0);

  // A grid with three entries in each row.
  listbox = this->listbox(StyleListbox::build().crocoGrid(3).duGridSpacing(60), 200, 80);
  // Seven entries make three rows of 40. The last row starts at 80, right where the view ends, so
  // entry 6 does not show.
  fill(*listbox, 7, 40);
  EXPECT_EQ(shown(*listbox), "0@0,0 1@60,0 2@120,0 3@0,40 4@60,40 5@120,40 ");
  EXPECT_EQ(listbox->scroller().duContent(), 120);
  listbox->dispose();
  EXPECT_EQ(Entry::cmade, 0);
  // Finishing the style is enough to get the report; no list has to be made from it.
  StyleListbox::build().crocoGrid(3).finish();
  EXPECT_TRUE(log.took("Invalid grid spacing: crocoGrid: 3 duGridSpacing: 0"));
}

// Making an entry's picture may throw, or change the list.
TEST_F(ListboxLazyTest, goesOnWithoutWhatCannotBeMade) {
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build(), 200, 200);
  struct Odd : LazyimgDob {
    Odd(int number, ListboxLazy& listbox) : LazyimgDob(number, 100, 50), listbox(listbox) {}
    Ref<DisplayObject> createDob() override {
      // Entries 1 and 2 fail in different ways. Both are logged, yet they keep their places of 50
      // and have something to show, so the entries after them don't move up.
      if (key() == Value(1)) throw Error("No picture");
      if (key() == Value(2)) return nullptr;
      while (key() == Value(6) && listbox.rglazyimg().length() > 3) listbox.rglazyimg().pop();
      return make<glaze::Quad>(100, 50);
    }
    ListboxLazy& listbox;
  };
  std::vector<Ref<LazyimgDob>> rglazyimg;
  // The local vector goes on holding the entries that get popped, among them the one whose
  // `createDob` is still running.
  for (int i = 0; i < 9; ++i) rglazyimg.push_back(make<Odd>(i, *listbox));
  listbox->rglazyimg().replaceAll(rglazyimg);
  EXPECT_TRUE(log.took("No picture"));
  EXPECT_TRUE(log.took("Nothing was made"));
  EXPECT_EQ(shown(*listbox), "0@0,0 1@0,50 2@0,100 3@0,150 ");
  // The view now reaches from 120 to 320 and needs entry 6, which starts at 300. Making it cuts
  // the list down to three entries, 150 long in a view of 200, so the scroll position falls back
  // to 0. The picture just made belongs to an entry that has left the list, and is not kept.
  listbox->scroller().uScroll(120);
  EXPECT_EQ(shown(*listbox), "0@0,0 1@0,50 2@0,100 ");
  EXPECT_EQ(listbox->lazyscroll().cimageInMemory(), 3);
  EXPECT_FALSE(rglazyimg[6]->dob());
}

TEST_F(ListboxLazyTest, givesUpWhatIsFarAway) {
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build(), 200, 100, 10);
  fill(*listbox, 1000, 20);
  listbox->lazyscroll().duExtraContentFetch(40);
  for (int u = 0; u < 10000; u += 100) listbox->scroller().uScroll(u);
  // A little above the limit of 10 is accepted.
  EXPECT_LE(Entry::cmade, 12);
  EXPECT_EQ(listbox->lazyscroll().cimageInMemory(), Entry::cmade);
  // The last position is 9900, where the view ends at 10000. The extra 40 reaches to 10040, which
  // takes in entries 500 and 501.
  EXPECT_TRUE(listbox->rglazyimg().getAt(501)->dob());  // made ahead, out of view
}

TEST_F(ListboxLazyTest, bringsAnEntryIntoView) {
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build().fVert(false).duMainSpacing(10), 1120, 100);
  std::vector<Ref<LazyimgDob>> rglazyimg;
  for (int i = 0; i < 20; ++i) {
    rglazyimg.push_back(make<Entry>(i, 100));
    // The list is horizontal, so it is the width that counts along the scroll: an entry starts
    // each 280 + 10 = 290.
    rglazyimg.back()->width(280);
  }
  listbox->rglazyimg().replaceAll(rglazyimg);
  Lazyscroll& lazyscroll = listbox->lazyscroll();
  // Entry 2 covers 580 to 860 and is in view already, hence true. Entry 4 starts at 1160, past the
  // view's end at 1120, hence false.
  EXPECT_TRUE(lazyscroll.ensureVisible(rglazyimg[2]));
  EXPECT_FALSE(lazyscroll.ensureVisible(rglazyimg[4], true));
  // 1160 - 280 / 3 is 1066.67, which matches without its fraction.
  EXPECT_EQ(listbox->scroller().uScroll(), 1066);  // a third of the previous entry shows
  lazyscroll.ensureVisible(rglazyimg[9]);
  // Entry 9 starts at 9 × 290 = 2610. It comes in from the far side and stops as soon as its end
  // meets the end of the view.
  EXPECT_EQ(listbox->scroller().uScroll(), 2610 + 280 - 1120);
  lazyscroll.ensureVisible(rglazyimg[0], false, 3000);
  // This scroll is animated, so right after the call the list is still on its way, and `play` has
  // to move it along.
  EXPECT_GT(listbox->scroller().uScroll(), 0);
  for (int i = 0; i < 62; ++i) player.play();
  EXPECT_EQ(listbox->scroller().uScroll(), 0);
}

TEST_F(ListboxLazyTest, followsAVectorOfTheModel) {
  using listboxlazy_test::Player;
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build(), 200, 250);
  Ref<MvectorOf<Player>> rgplayer = make<MvectorOf<Player>>(true);
  Ref<Player> one = make<Player>(), two = make<Player>();
  rgplayer->push(one);
  int ccreate = 0;
  testing::Calls create([&](SpriteRow* row, Player* player, double width, double height) {
    ++ccreate;
    EXPECT_TRUE(player == one || player == two);
    row->addChild(row->mkQuad(width, height, 0).get());
  });
  listbox->syncSimple<Player>(rgplayer, 150, 40, create);
  // The second call keeps the entry made for `one` and changes the size for later ones. So `two`
  // gets a height of 60, and there are two calls of `create` in total, not three.
  listbox->syncSimple<Player>(rgplayer, 150, 60, create);
  rgplayer->unshift(two);
  EXPECT_EQ(ccreate, 2);
  LazyimgDob* entry = listbox->rglazyimg().getAt(0);
  EXPECT_EQ(entry->key().as<Player*>(), two);
  EXPECT_EQ(entry->dob()->height(), 60);
  entry->fSelected(true);  // makes its picture anew
  EXPECT_EQ(ccreate, 3);
  rgplayer->remove(two);
  EXPECT_EQ(listbox->rglazyimg().length(), 1);
}

// The row under the finger leaves the tree as soon as it is out of view.
TEST_F(ListboxLazyTest, goesOnBeingDraggedWithoutTheRowThatWasTouched) {
  Ref<StyleButton> style = StyleButtonColors::build().ksoundClick(nullptr).finish();
  Ref<StyleScrollbar> styleScrollbar =
      StyleScrollbar::build()
          .styleGutterVert(StyleButtonColors::build().widthDefault(20).finish())
          .styleThumbVert(StyleButtonColors::build().widthDefault(20).heightMin(20).finish())
          .finish();
  // With 0 to store, no row is kept merely for later use, which puts the touched row to the test.
  Ref<ListboxLazy> listbox = this->listbox(StyleListbox::build().styleScrollbar(styleScrollbar), 220, 200, 0);
  int cclick = 0;
  testing::Calls clicked([&] { ++cclick; });
  struct Row : LazyimgDob {
    Row(SpriteXAbstract& view, int i, const Ref<StyleButton>& style, const Button::Clicked& clicked)
        : LazyimgDob(i, 200, 50), view(view), style(style), clicked(clicked) {}
    Ref<DisplayObject> createDob() override { return view.mkButton(style, nullptr, 200, 50, clicked); }
    SpriteXAbstract& view;
    Ref<StyleButton> style;
    Button::Clicked clicked;
  };
  for (int i = 0; i < 40; ++i) listbox->rglazyimg().push(make<Row>(*player.view, i, style, clicked).get());
  EXPECT_EQ(listbox->widthContent(), 200);
  // At 180 the finger is on row 3, which covers 150 to 200.
  player.press(listbox, 100, 180);
  for (double y = 160; y > -200; y -= 40) player.hover(listbox, 100, y);
  // The finger went from 180 to -160, but the list follows from the first move on, at 160: 160 +
  // 160 = 320.
  EXPECT_EQ(listbox->scroller().uScroll(), 320);
  // The touched row still has its picture, though it is out of the tree.
  EXPECT_FALSE(listbox->rglazyimg().getAt(3)->dob()->parent());
  player.hover(listbox, 100, -180);
  player.hover(listbox, 100, -180);
  EXPECT_EQ(listbox->scroller().uScroll(), 340);
  player.release();
  // A drag that began on a button must not end as a click on it.
  EXPECT_EQ(cclick, 0);
  // Gives the list time to come to rest, so that the click below meets a still row.
  for (int i = 0; i < 300; ++i) player.play();
  player.click(listbox, 100, 100);
  EXPECT_EQ(cclick, 1);
}

TEST(ListboxLazy, rowsGiveTheirPicturesBack) {
  using listboxlazy_test::Player;
  testing::PlayerWithArt player;
  player.view->setScale(0.5);
  Ref<ListboxLazy> listbox =
      player.show(make<ListboxLazy>(player.owner, StyleListbox::build().finish(), 2000, 1000, 12), 4000, 2000);
  Ref<MvectorOf<Player>> rgplayer = make<MvectorOf<Player>>(true);
  for (int i = 0; i < 100; ++i) rgplayer->push(make<Player>());
  std::vector<Ref<glaze::Texture>> rgtexture;
  testing::Calls fill([&](SpriteRow* row, Player*, double width, double height) {
    Ref<ImageX> image = row->mkImage("shared/icons/coin_medium", width, height);
    // Holding the textures keeps the objects around, so they can be asked later whether they were
    // disposed.
    rgtexture.push_back(image->texture());
    row->addChild(image);
  });
  listbox->syncSimple<Player>(rgplayer, 2000, 200, fill);
  // The content is 100 × 200 = 20000 long and the steps of 500 are shorter than the view of 1000,
  // so no row is skipped.
  for (double u = 0; u < 20'000; u += 500) {
    listbox->scroller().uScroll(u);
    player.play();
  }
  EXPECT_GE(rgtexture.size(), 100u);
  // The rows that stay built, up to 12, may keep their textures; the others must have given theirs
  // back.
  EXPECT_LE(std::ranges::count_if(rgtexture, [](const auto& texture) { return !texture->fDisposed(); }), 12);

  // In a view that is scaled, a touch finds the right row too.
  LazyimgDob* last = listbox->rglazyimg().getAt(99);
  int cclick = 0;
  testing::Calls clicked([&] { ++cclick; });
  last->triggers().add(last->trig_click, last, clicked);
  player.click(last->dob());
  EXPECT_EQ(cclick, 1);
}

}  // namespace display
