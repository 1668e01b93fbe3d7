/*
 * Checks what text and image widgets show for string ids, languages, widths, reading aids and
 * missing sprites. Each test puts its widgets under the "UI" canvas, bare through Make or
 * instantiated by name through MakeWhole, and reads their state back. String rows come from the
 * fixture's SetUp, and a test that needs others adds them before it makes its widget.
 */
#include "engine/ui/Font.h"
#include "support/TestLog.h"
#include "ui/panels/PotentialStatText.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/WidgetFixture.h"

namespace {

class TextWidgetTest : public WidgetTest {};

TEST_F(TextWidgetTest, APotentialsEffectIsFilledWithItsRateAndItsAmount) {
    tables.Give<StringTableCombiner>({{.tid = "str_ui_core_potential_name_2", .en = "Rest"},
                                      {.tid = "str_ui_core_potential_desc_2", .en = "Heals {0}, up to {1}"}});
    Speak(SystemLanguage::English);
    // A rate is in ten-thousandths: 1250 / 10000 is 0.125, shown as 12.5%. The amount keeps the
    // default type and is shown whole, with a thousands separator.
    const PotentialStatText::Amount rate{Consts::OPT_TYPE::rate, 1250}, amount{.value = 3000};
    auto& line = MakeWhole<PotentialStatText>("PotentialStatText");
    line.Show_detail(2, rate, amount);
    EXPECT_EQ(TextOf(line.GetObject(), "statNameTMP"), "Rest");
    EXPECT_EQ(TextOf(line.GetObject(), "statValueTMP"), "Heals 12.5%, up to 3,000");
    // Show joins name and description in the value text, where Show_detail splits them over two
    // texts.
    line.Show(2, rate, amount);
    EXPECT_EQ(TextOf(line.GetObject(), "statValueTMP"), "Rest : Heals 12.5%, up to 3,000");
}

TEST_F(TextWidgetTest, TextsFollowTheLanguageWithItsFont) {
    auto& text = Make<ExTMPUI>();
    struct Case {
        std::function<void()> set;
        const char* korean;
        const char* english;
    };
    for (const Case& one : {
             Case{[&] { text.SetLocalizeID("str_hello"); }, "안녕", "Hello"},
             Case{[&] { text.SetLocalizeID("1"); }, "레벨 {0}", "Level {0}"},  // a number is a position
             Case{[&] { text.SetLocalizeID(2); }, "일곱", "Seven"},
             Case{[&] { text.SetLocalizeID("str_missing"); }, "str_missing", "str_missing"},
             Case{[&] { text.SetLocalizeID(99); }, "", ""},
             Case{[&] { text.SetLocalizeStrongFormat("str_level", {"3"}); }, "레벨 3", "Level 3"},
         }) {
        Speak(SystemLanguage::Korean);
        one.set();
        EXPECT_EQ(text.GetText(), one.korean);
        // The setter is not run again, so the English words have to come from the text's own
        // answer to the language change.
        Speak(SystemLanguage::English);
        EXPECT_EQ(text.GetText(), one.english);
    }

    auto& own = Make<ExTMPUI>();
    own.SetActive(false);
    Speak(SystemLanguage::Japanese);
    ASSERT_TRUE(text.font);
    EXPECT_EQ(text.font->Key(), "JP_MainFont");
    auto& fixed = screens->GetCanvas("UI")->GetObject();
    Object& object = Object::Create("fixed", &fixed);
    // Inactive while the component is added, so the font is already in place when the text first
    // becomes active.
    object.SetActive(false);
    auto& keeps = object.Add<ExTMPUI>();
    keeps.font = text.font;
    object.SetActive(true);
    Speak(SystemLanguage::Korean);
    EXPECT_EQ(keeps.font->Key(), "JP_MainFont") << "it was given one of its own";
    EXPECT_EQ(text.font->Key(), "NotoSansKR-Medium");
    // As the intro does, while toasts wait for their next use.
    LocalizeManager::Instance()->ChangeLanguage(SystemLanguage::ChineseSimplified, true);
    EXPECT_EQ(text.font->Key(), "NotoSansSC-Medium");
}

TEST_F(TextWidgetTest, WordsGivenToAHiddenTextAreThereWhenItShows) {
    Speak(SystemLanguage::English);
    auto& text = Make<ExTMPUI>();
    text.SetActive(false);
    text.SetCaption("str_hello");
    // The id would read "Hello", but the plain words came later and must survive the activation.
    text.SetText("Nobody is here.");
    text.SetActive(true);
    EXPECT_EQ(text.GetText(), "Nobody is here.");
}

TEST_F(TextWidgetTest, ALabelGrowsOrIsSqueezed) {
    auto& text = Make<ExTMPUI>();
    text._autoSizeSetting = text._fixedScale = true;
    text.wrap = false;
    text.SetText("short");
    const float width = text.PreferredWidth();
    text._fixedWidth = 2 * width;
    text.SetText("short");
    EXPECT_FLOAT_EQ(text.Box().Width(), 2 * width);
    // Four words measure 4 * width against a fixed 2 * width: the box grows to the full text and
    // the scale drops to 2 / 4 = 0.5.
    text.SetText("shortshortshortshort");
    EXPECT_FLOAT_EQ(text.Box().Width(), 4 * width);
    EXPECT_FLOAT_EQ(text.GetTransform().LocalScale().x, 0.5f);
    text._fixedScale = false;
    text.SetText("short");
    text.SetText("shortshortshortshort");
    EXPECT_FLOAT_EQ(text.GetTransform().LocalScale().x, 1);
}

// The reading aid stands over its word and takes no room.
TEST_F(TextWidgetTest, ReadingAidsStandOverTheirWords) {
    auto& text = Make<ExTMPUI>();
    text.wrap = false;
    text.SetText("漢字を読む");
    const float plain = text.PreferredWidth();
    for (const char* tagged :
         {"<r=かんじ>漢字</r>を<ruby=よ>読</ruby>む", "<r=かんじ>漢字</r>を読む", "漢字を<r=よむ>読む</r>"}) {
        text.SetText(tagged);
        EXPECT_NEAR(text.PreferredWidth(), plain, 1) << tagged;
        // The words alone are five characters, so a higher count shows that the aid is laid out
        // too.
        EXPECT_GT(text.CharacterCount(), 5);
    }
    EXPECT_GT(text.lineSpacing, 0);
    text.SetText("漢字を読む");
    EXPECT_EQ(text.lineSpacing, 0);

    text._rubyShowType = RubyShowType::Ruby;
    // In this mode the aid counts towards the width: seven characters over a single one need more
    // than three times the font size.
    text.SetText("<r=ながいよみかた>字</r>");
    EXPECT_GT(text.PreferredWidth(), 3 * text.size);
    text.SetText("<r=never closed");
    EXPECT_EQ(text.GetText(), "<r=never closed");

    text.richText = false;
    text.SetText("<r=かんじ>漢字</r>");
    EXPECT_EQ(text.GetText(), "<r=かんじ>漢字</r>") << "another player may have written it";
    text.richText = true;
    text._useRubyText = false;
    text.SetText("<r=かんじ>漢字</r>");
    EXPECT_EQ(text.GetText(), "<r=かんじ>漢字</r>");
    // Written straight to the preferences, with no language change: SetText itself must find
    // Japanese there and handle the tags although _useRubyText is off.
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(SystemLanguage::Japanese));
    text.SetText("<r=かんじ>漢字</r>");
    EXPECT_NE(text.GetText(), "<r=かんじ>漢字</r>");
}

TEST_F(TextWidgetTest, AnImageKeepsItsSpriteWhenThereIsNoOther) {
    auto& image = Make<ExImage>();
    image.SetNativeSize();
    EXPECT_EQ(image.Box().Width(), 100);
    image.sprite = UiShape("Circle");
    image.SetLocalizeId("no such sprite");
    EXPECT_EQ(image.sprite, UiShape("Circle"));
    image.SetSpriteScale(2);
    image.SetNativeSize();
    EXPECT_EQ(image.Box().Size(), 2.0f * image.SpriteSize());
    TestLog::ExpectError("no such sprite");
}

}  // namespace
