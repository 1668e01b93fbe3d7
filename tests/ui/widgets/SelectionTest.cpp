/*
 * Exercises widgets that let the player choose something or that show the choice: a swiped banner,
 * sort menus, a toggle, a category header, a drop-down and the log. Each test calls the widget's
 * handlers directly, then reads back the visible objects and the values passed to the callbacks.
 * Where the shape of the layout matters, the test ships its own JSON before building the widget.
 */
#include "support/TestLog.h"
#include "tables/screens/RedDot_Table.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICategory.h"
#include "ui/widgets/UIDropDownButton.h"
#include "ui/widgets/UIEventTab.h"
#include "ui/widgets/UIItemFilterButtons.h"
#include "ui/widgets/UILog.h"
#include "ui/widgets/UIToggleButtonBase.h"
#include "ui/widgets/WidgetFixture.h"

using testing::ElementsAre;

namespace {

class SelectionTest : public WidgetTest {};

TEST_F(SelectionTest, OnlyALongSwipeTurnsTheBanner) {
    Ship("Tabs", R"({ "components": { "RectTransform": {}, "UIEventTab": { "_maxCount": 3 } } })");
    auto& tabs = MakeWhole<UIEventTab>("Tabs");
    const auto& banner = *tabs.GetObject().FindDescendant("image")->Get<ExImage>();
    // Plays one whole drag from x = 500 and returns the banner's id right after it. A way of -151
    // ends at 349.
    const auto swipe = [&](float way) {
        PointerEvent pointer;
        pointer.position.x = 500;
        tabs.OnBeginDrag(pointer);
        pointer.position.x += way;
        tabs.OnEndDrag(pointer);
        return banner.LocalizeId();
    };
    EXPECT_EQ(swipe(-150), "emoticon0_0");
    // A drag has to be longer than 150 units: 150 does nothing and 151 turns one page, to the left
    // for the next and to the right for the previous.
    EXPECT_EQ(swipe(-151), "emoticon0_1");
    EXPECT_EQ(swipe(150), "emoticon0_1");
    EXPECT_EQ(swipe(151), "emoticon0_0");
    EXPECT_EQ(swipe(200), "emoticon0_0");
    // There are three pages and no wrap-around. Four swipes from page 0 stop at page 2, just as a
    // swipe back from page 0 stays there.
    for (int i = 0; i < 4; ++i) swipe(-200);
    EXPECT_EQ(banner.LocalizeId(), "emoticon0_2");
    TestLog::ExpectError("no asset");
}

TEST_F(SelectionTest, EachInventoryTabSortsItsOwnWay) {
    Ship("Sorting", R"({ "components": { "RectTransform": {}, "UIItemFilterButtons": {} },
                         "children": [{ "name": "sortButtonLayer", "children": [
                             { "name": "sortButton", "components": { "RectTransform": {}, "UIItemSortTypeButton": {} } }] }] })");
    auto& bar = MakeWhole<UIItemFilterButtons>("Sorting");
    std::vector<UIItemFilterButtons::SortOption> chosen;
    std::vector<bool> directions;
    // The first callback hears about the direction and the last one about the chosen option, so
    // the two lists show which button caused which call.
    bar.Init(
        true, [&](bool up) { directions.push_back(up); }, {}, [&](auto option) { chosen.push_back(option); });
    // Opens the menu and collects only the entries that are visible. The layout holds a single
    // sort button, so further entries have to come from the widget.
    const auto entries = [&] {
        bar.OnClickShowSortButtons();
        std::vector<UIItemSortTypeButton*> shown =
            bar.GetObject().GetAllInChildren<UIItemSortTypeButton>(false);
        return shown;
    };
    using enum Consts::INVENTORY_FILTER_SORT_OPTION;
    bar.UpdateSortType(Consts::INVENTORY_TAB_TYPE::equipment, true);
    EXPECT_EQ(bar.CurrentSortOption(), Grade);
    auto shown = entries();
    // The test stops here if the count is wrong, because the next line uses the second entry.
    ASSERT_EQ(shown.size(), 3u);
    shown[1]->OnClickButton();
    EXPECT_THAT(chosen, ElementsAre(Reinforce));
    EXPECT_TRUE(bar.GetObject().GetAllInChildren<UIItemSortTypeButton>(false).empty()) << "the menu closes";
    // Moving to another tab with false keeps the option chosen before, although this tab offers
    // just one entry.
    bar.UpdateSortType(Consts::INVENTORY_TAB_TYPE::cook, false);
    EXPECT_EQ(bar.CurrentSortOption(), Reinforce);
    EXPECT_EQ(entries().size(), 1u);
    // Each click flips the direction and reports the new value, so two clicks give false and then
    // true.
    bar.OnClickAscButton();
    bar.OnClickAscButton();
    EXPECT_THAT(directions, ElementsAre(false, true));
}

TEST_F(SelectionTest, AToggleTellsItsNewState) {
    Ship(
        "Toggle",
        R"({ "components": { "RectTransform": {}, "UIToggleButtonBase": { "Index": 2, "_onImageObj": "On", "_offImageObj": "Off" } },
                        "children": [{ "name": "On" }, { "name": "Off" }] })");
    auto& toggle = MakeWhole<UIToggleButtonBase>("Toggle");
    // Besides reading the state, this checks on each call that exactly one of the two pictures is
    // visible.
    const auto isOn = [&] {
        const bool on = toggle.GetObject().Find("On")->ActiveSelf();
        EXPECT_NE(on, toggle.GetObject().Find("Off")->ActiveSelf());
        return on;
    };
    std::vector<bool> told;
    // Setting the first state doesn't call back. Only the click does, so the list holds a single
    // false.
    toggle.InitButton(true, [&](bool on) { told.push_back(on); });
    EXPECT_TRUE(isOn());
    toggle.OnClickButton();
    EXPECT_FALSE(isOn());
    EXPECT_THAT(told, ElementsAre(false));
    // The toggle shows as on when the number equals its own Index, which is 2 in the layout, and
    // as off for another number.
    toggle.SetOnOffImage(2);
    EXPECT_TRUE(isOn());
    toggle.SetOnOffImage(1);
    EXPECT_FALSE(isOn());
}

TEST_F(SelectionTest, ACategoryWithoutAnIconHidesIt) {
    auto& category = MakeWhole<UICategory>("UICategory");
    const Object& icon = *category.GetObject().FindDescendant("icon");
    // The title is a string key and appears translated. The picture name has no asset, which is
    // logged, yet the icon stays visible.
    category.SetCategory("str_hello", "picture", "");
    EXPECT_EQ(TextOf(category.GetObject(), "title"), "안녕");
    EXPECT_TRUE(icon.ActiveSelf());
    category.SetIcon("");
    EXPECT_FALSE(icon.ActiveSelf());
    TestLog::ExpectError("no asset");
}

TEST_F(SelectionTest, ADropDownShowsWhatIsChosen) {
    Ship("Drop", R"({ "components": { "RectTransform": {}, "UIDropDownButton": {} },
                      "children": [{ "name": "dropdownTxt", "components": { "ExTMPUI": {} } },
                                   { "name": "dropdownList", "active": false, "children": [
                                       { "name": "a", "components": { "ExTMPUI": {} } },
                                       { "name": "unused", "active": false, "children": [{ "components": { "ExTMPUI": {} } }] },
                                       { "name": "b", "components": { "ExTMPUI": {} } }] }] })");
    auto& button = MakeWhole<UIDropDownButton>("Drop");
    const auto shown = [&](int index) {
        button.SelectItem(index);
        return TextOf(button.GetObject(), "dropdownTxt");
    };
    // Three names are given, but the list has only two usable entries, a and b, because the text
    // below the inactive object is passed over. Index 2 is therefore out of range and shows
    // nothing, as does -1.
    button.Init(1, {}, {"one", "two", "three"});
    EXPECT_EQ(TextOf(button.GetObject(), "dropdownTxt"), "two");
    EXPECT_EQ(shown(0), "one");
    EXPECT_EQ(shown(2), "");
    EXPECT_EQ(shown(-1), "");
    // The list starts out inactive in the layout, so one toggle opens it.
    button.ToggleActiveDropDownList();
    EXPECT_TRUE(button.GetActive());
}

TEST_F(SelectionTest, TheLogKeepsItsLastLines) {
    for (int i = 0; i < 1000; ++i) screens->AddLog(std::to_string(i));
    const std::string text = screens->GetObject().GetInChildren<UILog>()->GetInChildren<ExTMPUI>()->GetText();
    EXPECT_TRUE(text.ends_with("\n998\n999"));
    // All 1000 numbers with their line breaks would take 3889 characters. At four characters a
    // line, the limit leaves room for at most 50 lines.
    EXPECT_LT(text.size(), 200u);
}

}  // namespace
