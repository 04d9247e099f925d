/*
 * Checks reading, refusal and writing of XML through the public functions of Xml. Each test is
 * independent and builds its documents from literal text. The reading test looks at values and
 * missing elements, the second at errors and their positions, and the last at exact output and
 * what reads back from it.
 */
#include "platform/formats/Xml.h"

#include <gtest/gtest.h>

#include "base/Error.h"

using platform::Xml;

TEST(Xml, readsElementsInTheirOrder) {
  // These outlive the handle that parse returns, so the checks below also prove that an element
  // alone keeps its document alive.
  Xml part, root;
  {
    Xml xml = Xml::parse(
        "\xEF\xBB\xBF<?xml version='1.0'?><!DOCTYPE x><!-- page --><TextureAtlas scale='2'>\n"
        "  <SubTexture name='shared/a&amp;b' x='1.5' y=' -3 ' width='64' rotated='TRUE' last='x7'/>\n"
        "  <note>one &lt;<b>two</b><![CDATA[ <three>]]></note><SubTexture name='ü'/>\n</TextureAtlas>\n");
    root = xml;
    part = xml["SubTexture"];
  }
  EXPECT_EQ(part.attribute("name"), "shared/a&b");
  EXPECT_EQ(part.number("x"), 1.5);
  // 1.5 is a number but no integer, so the fallback 9 comes back.
  EXPECT_EQ(part.whole("x", 9), 9);
  EXPECT_EQ(part.whole("y"), -3);
  EXPECT_EQ(part.number("height", 32), 32);
  EXPECT_EQ(part.number("last", -1), -1);
  EXPECT_TRUE(part.flag("rotated"));
  EXPECT_FALSE(part.flag("name") || part.flag("none") || part.has("none"));
  EXPECT_TRUE(part.flag("none", true));

  std::string stNames;
  for (const Xml& child : root.children()) stNames += base::text(child.name(), " ");
  EXPECT_EQ(stNames, "SubTexture note SubTexture ");
  ASSERT_EQ(root.children("SubTexture").size(), 2u);
  EXPECT_EQ(root.children("SubTexture")[1].attribute("name"), "ü");
  // The text on both sides of <b> is joined, "one <" and the CDATA part " <three>", while "two"
  // belongs to the child.
  EXPECT_EQ(root["note"].text(), "one < <three>");

  Xml none = root["note"]["c"]["d"];
  EXPECT_TRUE(none.fNone() && none.name().empty() && none.text().empty() && none.children().empty());
  EXPECT_TRUE(none.set("a", 1).add("b").setText("c").write().empty());
}

TEST(Xml, refusesBadInputAndTellsWhere) {
  // The positions point at the offending character: column 7 of " <b></a>" is the name in the
  // wrong end tag.
  const std::pair<std::string, std::string_view> cases[] = {
      {"", "line 1, column 1"},
      {"no xml", "line 1"},
      {"<a>\n <b></a>", "line 2, column 7"},
      {"<a><b x='1'", "line 1"},
      {"<a x=1/>", "line 1, column 6"},
      {"<a><b>", "line 1"},
  };
  for (const auto& [text, stExpected] : cases) {
    try {
      Xml::parse(text);
      ADD_FAILURE() << "accepted " << text;
    } catch (const base::Error& error) {
      EXPECT_NE(std::string_view(error.what()).find(stExpected), std::string_view::npos)
          << text << ": " << error.what();
    }
  }
  std::string open, close;
  for (int i = 0; i < Xml::kDepthMost; ++i) open += "<a>", close += "</a>";
  Xml::parse(open + close);
  // One more element around the deepest accepted nest makes 501 levels.
  EXPECT_THROW(Xml::parse("<r><b/>" + open + close + "</r>"), base::Error);
  std::string many = "<r>";
  // With the root's two tags this gives 1,000,002 "<", just over the limit.
  for (int i = 0; i < 1'000'000; ++i) many += "<a/>";
  EXPECT_THROW(Xml::parse(many + "</r>"), base::Error);
}

TEST(Xml, writesWhatReadsBackTheSame) {
  Xml xml("bet");
  // Setting "seat" again replaces its value but keeps its place before "amount".
  xml.set("seat", 3).set("amount", 2.5).set("seat", 4);
  xml.add("player").set("name", "\"Zoë\" <&>").setText("a < b");
  xml.add("fold");
  std::string text = xml.write();
  EXPECT_EQ(
      text,
      "<bet seat=\"4\" amount=\"2.5\"><player name=\"&quot;Zoë&quot; &lt;&amp;>\">a &lt; b</player><fold/></bet>");
  EXPECT_EQ(Xml::parse(text)["player"].attribute("name"), "\"Zoë\" <&>");
  EXPECT_EQ(xml["fold"].write(), "<fold/>");
  EXPECT_EQ(Xml::parse("<a><b c='1'/></a>").write(2), "<a>\n  <b c=\"1\" />\n</a>");
}
