/*
 * Checks how text is measured, broken into lines and fitted to its box, without looking at a
 * picture. Strings are either measured directly or set on one text of size 20, whose lines are
 * then read back as ranges of characters. Expected widths are mostly built from other measured
 * widths, so the tests depend little on the font. The last test counts how often the text
 * announces that it is about to be drawn.
 */
#include "engine/ui/Text.h"
#include "engine/ui/UiFixture.h"

namespace {

class TextTest : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        text = &Add<Text>("text", {0, 0}, {400, 100});
        text->size = 20;
    }
    float Width(std::string_view of) { return text->PreferredSize(of).x; }
    // The lines as they are laid out in a width, with "/" between them.
    std::string Lines(std::string value, float width) {
        text->SetText(std::move(value));
        text->Box().SetWidth(width);
        std::string lines;
        for (const Text::Line& line : text->Lines()) {
            if (!lines.empty()) lines += '/';
            // Both ends of a line's range belong to it. The cast keeps one byte of a character, so
            // this helper is for plain ASCII.
            for (int i = line.first; i <= line.last; ++i)
                if (text->Character(i) != '\n') lines += static_cast<char>(text->Character(i));
        }
        return lines;
    }

    Text* text = nullptr;
};

TEST_F(TextTest, WidthsFollowFromTheLettersAndNotFromTheScreen) {
    const float word = Width("Verorov");
    EXPECT_GT(word, 50);
    EXPECT_FLOAT_EQ(Width("VerorovVerorov"), 2 * word);
    // Three syllables at size 20, each 0.92 of the size wide.
    EXPECT_FLOAT_EQ(Width("한국어"), 60 * 0.92f);
    // The bracket is the width of one space, so spaces at the start count in full.
    EXPECT_FLOAT_EQ(Width("  a") - Width("a"), 2 * (Width("a a") - 2 * Width("a")));
    Screen::SetSize(333, 777);
    text->size = 40;
    EXPECT_FLOAT_EQ(Width("Verorov"), 2 * word);
    EXPECT_EQ(Width(""), 0);
}

TEST_F(TextTest, TagsChangeTheLettersAndTakeNoRoom) {
    struct Case {
        const char* tagged;
        const char* plain;
    };
    for (const Case& one :
         {Case{"<color=#ff0000>red</color> and", "red and"}, Case{"never <color=red>closed", "never closed"},
          Case{"<material=outline>12.5", "12.5"}, Case{"a<br>b", "a\nb"}})
        EXPECT_EQ(text->PreferredSize(one.tagged), text->PreferredSize(one.plain)) << one.tagged;
    EXPECT_GT(Width("<b>bold</b>"), Width("bold"));
    EXPECT_FLOAT_EQ(Width("<size=200%>ab</size>"), 2 * Width("ab"));
    // A closing tag returns to the size before it: both a's are at 40, twice the normal 20, and b
    // is at 10, half of it.
    EXPECT_FLOAT_EQ(Width("<size=40>a<size=10>b</size>a</size>"), 4 * Width("a") + Width("b") / 2);
    // What is no tag stands as it is written.
    EXPECT_GT(Width("1 <2> 3"), Width("1  3") + 10);
    EXPECT_GT(Width("a < b"), Width("a  b"));
    const float obeyed = Width("<b>name</b>");
    text->richText = false;
    EXPECT_GT(Width("<b>name</b>"), obeyed + 30);
}

TEST_F(TextTest, LinesEndBetweenWordsAndCountTheirCharacters) {
    const float width = Width("one two") + 1;
    // The space where a line breaks stays at its end and doesn't count against the width.
    EXPECT_EQ(Lines("one two three", width), "one two /three");
    EXPECT_EQ(Lines("one\ntwo three", width), "one/two /three");
    EXPECT_EQ(Lines("abcdefghijklmnop", Width("abcdefgh") + 1).find('/'), 8u) << "long words are cut";
    // A line break at the end opens one more line, which is empty.
    EXPECT_EQ(Lines("end\n", 400), "end/");
    text->SetText("<b>ab</b>c\ndef");
    const auto& lines = text->Lines();
    ASSERT_EQ(lines.size(), 2u);
    // Tags are not counted: a, b, c and the line break are characters 0 to 3, and the break
    // belongs to the line that it ends.
    EXPECT_EQ(lines[0].last, 3);
    EXPECT_EQ(text->Character(lines[0].last), U'\n');
    EXPECT_EQ(text->Character(lines[1].last), U'f');
    EXPECT_FLOAT_EQ(lines[1].length, Width("def"));
    text->wrap = false;
    EXPECT_EQ(Lines("one two three", width), "one two three");
}

TEST_F(TextTest, IdeographsMayStandAtTheEndOfLinesButStopsNotAtTheirStart) {
    text->SetText("编成并保存。");
    // Five letters of size 20 fit into 101, so without further rules each first line would end at
    // character 4. This width holds for the strings below too.
    text->Box().SetWidth(101);
    ASSERT_EQ(text->Lines().size(), 2u);
    EXPECT_EQ(text->Lines()[0].last, 3) << "the stop takes the letter before it along";
    text->SetText("カンナの欠片");
    EXPECT_EQ(text->Lines()[0].last, 3) << "Japanese words stay together";
    text->SetText("跡が残っている");
    EXPECT_EQ(text->Lines()[0].last, 4) << "but lines stay well filled";
    text->SetText("夏のズドゥル");
    // The four katakana from character 2 on move down together, although this leaves a line of two
    // letters.
    EXPECT_EQ(text->Lines()[0].last, 1) << "except for foreign names";
    text->SetText("聖剣ズドゥル");
    EXPECT_EQ(text->Lines()[0].last, 1) << "also without hiragana";
    text->SetText("한국어 한국어");
    EXPECT_EQ(text->Lines()[0].last, 3);
}

TEST_F(TextTest, SizesCanFollowTheBox) {
    text->autoSize = true;
    text->minSize = 10;
    text->maxSize = 60;
    text->SetText("Fits its box");
    text->Box().SetSize({300, 60});
    const float size = text->ShownSize();
    EXPECT_GT(size, 20);
    EXPECT_LT(size, 60);
    text->Box().SetSize({1000, 200});
    // The largest and the smallest size hold even where the box has room for more or is too small
    // for the text.
    EXPECT_EQ(text->ShownSize(), 60);
    text->Box().SetSize({5, 5});
    EXPECT_EQ(text->ShownSize(), 10);
    text->SetText("a caterpillar");
    text->Box().SetSize({100, 200});
    EXPECT_EQ(text->Lines().size(), 2u) << "words stay whole";
    text->SetText("at " + std::string(40, 'w'));
    // The long word doesn't fit into 100 even at the smallest size, so it is left out when the
    // size is chosen.
    EXPECT_GT(text->ShownSize(), 10) << "but a long address doesn't make the rest small";
}

TEST_F(TextTest, TellsBeforeItIsDrawnAnew) {
    int told = 0;
    text->BeforeDrawing.Add(text, [&] {
        // The change made in the first call needs a second one, so that listeners hear of the new
        // text too. Without the condition each call would change what is about to be drawn.
        if (++told == 1) text->SetText("changed meanwhile");
    });
    text->SetText("hello");
    Frame(4);
    EXPECT_EQ(told, 2);
    // The same text again is no change, so nothing is announced.
    text->SetText("changed meanwhile");
    Frame();
    EXPECT_EQ(told, 2);
}

}  // namespace
