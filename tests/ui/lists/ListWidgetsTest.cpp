/*
 * Builds list widgets from small JSON templates and drives them as a player would, with taps,
 * drags and passing frames. Make instantiates a template by its component names, so SetUpTestSuite
 * registers the classes first. The tests read the outcome from the objects: which are active, what
 * their texts say and what the listeners were told. Within a test the steps depend on each other,
 * as a step starts from the state that the one before it left.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/lists/ListFixture.h"
#include "ui/lists/RecyclableDropDown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/lists/SortButtonBase.h"
#include "ui/lists/UITMPAddScroll.h"
#include "ui/lists/UITab.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using testing::ElementsAre;

namespace {

ENUM(FruitOrder, ByName, BySize)

struct FruitSortButton final : SortButtonBase<FruitOrder> {
    void OnClickButton() override { ++pressed; }
    int pressed = 0;
};

class ListWidgetsTest : public ListTest {
protected:
    static void SetUpTestSuite() {
        ListTest::SetUpTestSuite();
        REGISTER_COMPONENT(SortButtonBase<FruitOrder>, Component);
        REGISTER_COMPONENT(FruitSortButton, SortButtonBase<FruitOrder>);
    }
    // What can be read below an object.
    static std::vector<std::string> Texts(const Object& object) {
        std::vector<std::string> texts;
        for (const Text* text : object.GetAllInChildren<Text>(false)) texts.push_back(text->GetText());
        return texts;
    }
};

TEST_F(ListWidgetsTest, ADropDownChoosesFromAList) {
    auto& dropDown = *Make(R"({ "components": { "RectTransform": { "sizeDelta": [900, 480] },
        "RecyclableDropDown": { "_dataList": [
            { "CaptionTid": "Apple" }, { "CaptionTid": "Pear" }, { "ImageId": "plum" } ] } } })")
                          .Get<RecyclableDropDown>();
    Object& behind = Object::Create("Behind", &canvas->GetObject());
    // The image gives this object something to tap; as first sibling it lies under the drop-down,
    // so a tap reaches it when nothing covers it.
    behind.Add<ExImage>();
    behind.SetAsFirstSibling();
    std::vector<int> told;
    dropDown.OnValueChanged().Add([&](int index) { told.push_back(index); });
    const auto& list = *dropDown.GetInChildren<RecycleScroll>();
    const Text& caption = *dropDown.GetObject().Find("Panel/captionTmp")->Get<Text>();
    // Opens the list, lets two frames pass and taps a cell through the event system, which must
    // close the list at once, with no frame between.
    const auto choose = [&](int index) {
        dropDown.OnClickDropDown();
        Frame(2);
        EXPECT_TRUE(list.ActiveInHierarchy());
        const auto cells = list.GetObject().GetAllInChildren<RecyclableDropDownCell>(false);
        EXPECT_EQ(cells.size(), 3u);
        EXPECT_TRUE(events->Tap(*cells[index]->GetObject().FindDescendant("OnClickCell")));
        EXPECT_FALSE(list.ActiveInHierarchy());
    };
    EXPECT_EQ(caption.GetText(), "Apple");
    choose(1);
    EXPECT_EQ(caption.GetText(), "Pear");
    // Choosing the same record again is not a change: told ends as 1, 2 and not 1, 1, 2.
    choose(1);
    choose(2);
    EXPECT_FALSE(caption.ActiveSelf());
    dropDown.OnClickDropDown();
    // The drop-down of 900 by 480 stands in the middle, from 50 to 950 and from 10 to 490, so this
    // point lies outside it.
    Point({5, 5}, true);
    Point({5, 5}, false);
    EXPECT_FALSE(list.ActiveInHierarchy()) << "a press beside it closes it";
    EXPECT_THAT(told, ElementsAre(1, 2));

    // Index 1 does not exist in a list of one record, so the selection stays at 2; index 0 below
    // does exist and is shown.
    dropDown.SetData({{.CaptionTid = "Fig"}}, 1);
    EXPECT_EQ(dropDown.SelectedIndex(), 2);
    dropDown.SetData({{.CaptionTid = "Fig"}}, 0);
    EXPECT_EQ(caption.GetText(), "Fig");
    dropDown.OnClickDropDown();
    dropDown.SetActive(false);
    Frame();
    EXPECT_TRUE(events->Tap(behind)) << "nothing covers the screen any more";
}

TEST_F(ListWidgetsTest, SortButtonsTellTheirOrder) {
    auto& button =
        *Make(R"({ "components": { "ExButton": {}, "FruitSortButton": { "_sortType": "BySize" } } })")
             .Get<FruitSortButton>();
    std::vector<std::string> told;
    const auto note = [&](const char* who) {
        return [&told, who](FruitOrder order) { told.push_back(who + NameOf(order)); };
    };
    // SetListner replaces what was there, so "lost" is not told; AddListner comes after it and is
    // called second. ClearListner drops both, yet OnClickButton still runs, so pressed reaches 2
    // while told keeps two entries.
    button.SetListner(note("lost "));
    button.SetListner(note("first "));
    button.AddListner(note("second "));
    button.Get<Button>()->Click();
    EXPECT_THAT(told, ElementsAre("first BySize", "second BySize"));
    button.ClearListner();
    button.Get<Button>()->Click();
    EXPECT_EQ(told.size(), 2u);
    EXPECT_EQ(button.pressed, 2);
}

TEST_F(ListWidgetsTest, TabsShowTheirRecordAndTellWhichWasPressed) {
    auto& tab = *Make(R"({ "components": { "UITab": { "_onObj": "On", "_offObj": "Off",
        "_onTabImage": "On/Icon", "_ontabName": "On/Name", "_offtabName": "Off/Name" } }, "children": [
        { "name": "On", "children": [ { "name": "Icon", "components": { "ExImage": { "colour": [0, 0, 0, 0.5] } } },
                                      { "name": "Name", "components": { "ExTMPUI": {} } } ] },
        { "name": "Off", "children": [ { "name": "Name", "components": { "ExTMPUI": {} } } ] } ] })")
                     .Get<UITab>();
    std::vector<int> pressed;
    const auto note = [&](int index) { pressed.push_back(index); };
    tab.SetCellDatas({std::make_shared<UITabData>("Stage", "stage", "#ff0000", "", note),
                      std::make_shared<UITabData>("Boss", "", "", "", note)});
    const auto& icon = *tab.GetInChildren<ExImage>();
    for (int index : {0, 1}) {
        tab.UpdateDateIndex(index);
        tab.UpdateCellData(index);
        // One tab shows both records in turn, so the icon that record 0 switched on has to be
        // hidden again for record 1.
        EXPECT_EQ(icon.ActiveSelf(), index == 0);
        tab.Button()->Click();
    }
    // The record's colour sets red, green and blue and keeps the alpha of 0.5 from the template.
    EXPECT_EQ(icon.colour, glm::vec4(1, 0, 0, 0.5f));
    EXPECT_THAT(pressed, ElementsAre(0, 1));
    for (const bool on : {true, false}) {
        tab.On(on);
        EXPECT_EQ(tab.GetObject().Find("On")->ActiveSelf(), on);
        EXPECT_THAT(Texts(*tab.GetObject().Find(on ? "On" : "Off")), ElementsAre("Boss"));
    }
}

TEST_F(ListWidgetsTest, ALongTextCanBeScrolled) {
    auto& text = *Make(R"({ "components": { "RectTransform": { "sizeDelta": [300, 100] } }, "children": [
        { "name": "Text", "components": { "RectTransform": { "sizeDelta": [300, 100] },
            "ExTMPUI": { "_setTextScroll": true } } } ] })")
                      .GetInChildren<ExTMPUI>();
    const auto scroll = [&] { return text.GetObject().GetInParent<ScrollView>(); };
    text.SetText("one line");
    EXPECT_FALSE(scroll());
    // The loop keeps what it adds in lines, so afterwards lines is the first text higher than 100
    // and can be made one line longer below.
    std::string lines = "1";
    while (text.PreferredHeight() <= 100) text.SetText(lines += "\n2");
    ASSERT_TRUE(scroll());
    EXPECT_EQ(RectTransform::Of(scroll()->GetObject()).Size(), glm::vec2(300, 100));
    EXPECT_NEAR(text.Box().Height(), text.PreferredHeight() + 50, 0.01f);
    text.SetText(lines + "\n3");
    EXPECT_NEAR(text.Box().Height(), text.PreferredHeight() + 50, 0.01f) << "it grows with the text";
    Frame();
    Drag({0, 60});
    EXPECT_GT(text.Box().AnchoredPosition().y, 20);
    // A short text has to undo the scrolling: the box returns to 100, its place to 0, and a drag
    // no longer moves it.
    text.SetText("short again");
    Drag({0, 60});
    EXPECT_EQ(text.Box().AnchoredPosition().y, 0);
    EXPECT_EQ(text.Box().Height(), 100);
}

TEST_F(ListWidgetsTest, AListHoldsStillWhileItsPanelOpens) {
    content.Write("controllers/Panel.json",
                  R"({ "layers": [ { "states": [ { "name": "Open", "length": 1 } ] } ] })");
    Object& panel = Make(R"({ "components": { "Animator": { "controller": "Panel" },
        "ScrollAnimationStopper": { "_scrollRect": "View" } }, "children": [
            { "name": "View", "components": { "ScrollView": { "content": "Text" } },
              "children": [ { "name": "Text", "components": { "RectTransform": { "sizeDelta": [100, 900] } } } ] } ] })");
    auto& view = *panel.GetInChildren<ScrollView>();
    // At 0.02 seconds a frame, the checks fall at 0.04, 0.94 and 1.04 seconds, on both sides of
    // the state's length of 1.
    Frame(2);
    EXPECT_FALSE(view.Enabled());
    Frame(45);
    EXPECT_FALSE(view.Enabled());
    Frame(5);
    EXPECT_TRUE(view.Enabled());

    panel.Get<ScrollAnimationStopper>()->ScollMoveStop();
    view.SetVerticalPosition(0.5f);
    // Closing the panel after a stop leaves the view enabled and at its top, 1, rather than at the
    // 0.5 just set.
    panel.SetActive(false);
    EXPECT_TRUE(view.Enabled());
    EXPECT_EQ(view.NormalisedPosition().y, 1);
}

}  // namespace
