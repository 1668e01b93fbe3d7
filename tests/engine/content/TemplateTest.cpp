/*
 * Checks how JSON files become trees of objects. A Template is loaded once and copied by
 * Instantiate; its references are written as paths and point to objects of the same copy.
 * References and buttons that a file leaves out are found by name or made, and mistakes are
 * reported with the object, component and field. Scenes are read in the same form but loaded over
 * several frames. ShopScreen and Panel are the components that the files fill.
 */
#include "engine/content/AssetRef.h"
#include "engine/content/Template.h"
#include "engine/object/Registration.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiComponents.h"
#include "support/ContentFolder.h"
#include "support/TestLog.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Filled by ShopScreen::OnCreated in several tests, so a test that compares it has to clear it
// first.
std::string log;

// ShopScreen and Panel refer to each other, so one of them has to be declared ahead.
class Panel;

// Its members cover the kinds of reference a file can fill: components, a plain object, a list and
// an optional one. The operations can be called by buttons, with a number, nothing, a component or
// an asset as the argument.
class ShopScreen : public Component {
public:
    Ref<Text> _title;
    Ref<Panel> _panel;
    Ref<Object> _area;
    // Listed as optional, so it stays empty when the file leaves it out, where the other single
    // references are made.
    Ref<Text> _hint;
    std::vector<Ref<Text>> _lines;
    // Starts at -1, so a click that sets 0 can be told from no click at all.
    int tab = -1;
    FIELDS(ShopScreen, _title, _panel, _area, _lines, tab)
    OPTIONAL_FIELDS(ShopScreen, _hint)
    OPERATIONS(ShopScreen, OnClickTab, OnClickClose, SetTitle, SetPanel)

    void OnClickTab(int index) { tab = index; }
    void OnClickClose() { tab = 0; }
    void SetTitle(Text* title) { _title = title; }
    // The file gives a plain text as the argument, which arrives here as a reference with that
    // key.
    void SetPanel(AssetRef<Template> panel) { panelKey = panel.Key(); }
    std::string panelKey;
    // Records whether an object called Late exists at this moment, which shows if a scene creates
    // all its objects before it wakes the first.
    void OnCreated() override { log += Name() + (World::Current().Find("Late") ? ":created " : ":alone "); }
};

// Part of a screen, which it refers back to.
class Panel : public Component {
public:
    Ref<ShopScreen> _screen;
    Ref<Text> _text;
    FIELDS(Panel, _screen, _text)
};

class TemplateTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterUiComponents();
        REGISTER_COMPONENT(ShopScreen, Component);
        REGISTER_COMPONENT(Panel, Component);
    }

    // The templates must be written before this call, since it opens the folder with the files it
    // finds.
    void Open() {
        content.Write("catalogue.json", R"({ "folders": {
            "templates": { "type": "Template" }, "scenes": { "type": "Scene" } } })");
        ASSERT_TRUE(assets.OpenFolder(content.Path()));
    }

    ContentFolder content;
    Assets& assets = Assets::Current();
};

TEST_F(TemplateTest, ATreeIsMadeAsWritten) {
    // Names in the components are paths from the object that holds them, such as Head/Text. A list
    // under Text gives the object two such components. The targets of the button name the root by
    // its own name, Shop.
    content.Write("templates/Shop.json", R"({
        "tag": "Player", "layer": 5,
        "components": { "ShopScreen": { "_title": "Head/Text", "_lines": ["A", "B"], "tab": 3, "enabled": false } },
        "children": [
            { "name": "Head", "position": [1, 2, 3], "rotation": [0, 90, 0], "active": false, "children": [ { "name": "Text", "components": { "Text": { "text": "Shop" } } } ] },
            { "name": "A", "components": { "Text": [ {}, { "text": "second" } ] } },
            { "name": "B", "components": { "Text": {} } },
            { "name": "Tab", "components": { "Button": { "OnClick": [
                { "target": "Shop", "operation": "OnClickTab", "argument": 2 },
                { "target": "Shop", "operation": "SetTitle", "argument": { "object": "B" } },
                { "target": "Shop", "operation": "SetPanel", "argument": "ShopScreen" } ] } } }
        ]
    })");
    Open();
    const auto shop = assets.Load<Template>("Shop");
    ASSERT_TRUE(shop);
    EXPECT_EQ(shop->Root().Layer(), 5);
    EXPECT_EQ(shop->Root().Tag(), "Player");
    // The tree of a loaded template isn't part of the world; only copies are.
    EXPECT_FALSE(content.world.Find("Shop", true));

    Object& parent = Object::Create("parent");
    Object& copy = shop->Instantiate(&parent);
    const auto* screen = copy.Get<ShopScreen>();
    EXPECT_EQ(copy.Name(), "Shop(Clone)");
    EXPECT_EQ(copy.Find("Head")->GetTransform().LocalPosition(), glm::vec3(1, 2, 3));
    // A turn of 90 degrees about y takes the forward direction from z to x.
    EXPECT_NEAR(copy.Find("Head")->GetTransform().Forward().x, 1, 1e-5);
    EXPECT_FALSE(screen->Enabled());
    EXPECT_EQ(screen->_title->GetText(), "Shop");
    // The text is found and linked although Head, the object above it, is inactive.
    EXPECT_FALSE(screen->_title->ActiveInHierarchy());
    EXPECT_EQ(&screen->_lines.at(1)->GetObject(), copy.Find("B"));
    EXPECT_EQ(copy.Find("A")->GetAll<Text>().at(1)->GetText(), "second");
    // One click runs the three operations in the order of the file, and the next lines check one
    // each.
    copy.Find("Tab")->Get<Button>()->Click();
    EXPECT_EQ(screen->tab, 2);
    // The argument { "object": "B" } was resolved within the copy, so it gives the copy's own B.
    EXPECT_EQ(&screen->_title->GetObject(), copy.Find("B"));
    EXPECT_EQ(screen->panelKey, "ShopScreen");
    // The click changed the copy alone; the template keeps the 3 from the file.
    EXPECT_EQ(shop->Root().Get<ShopScreen>()->tab, 3);
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(TemplateTest, ATemplateMayBeginAsAnotherAndChangeIt) {
    content.Write("templates/Row.json", R"({ "components": { "Panel": { "_text": "Text" } }, "children": [
        { "name": "Text", "components": { "Text": { "text": "plain" } } } ] })");
    // Second names a child Text that Row already has, so that child is changed in place, while
    // Badge is new and is added.
    content.Write("templates/List.json", R"({ "children": [
        { "from": "Row", "name": "First" },
        { "from": "Row", "name": "Second", "children": [
            { "name": "Text", "components": { "Text": { "text": "changed" } } },
            { "name": "Badge" } ] } ] })");
    Open();
    Object& list = *assets.Instantiate("List");
    // The change made for Second must not reach First, which began as the same template.
    EXPECT_EQ(list.Find("First")->Get<Panel>()->_text->GetText(), "plain");
    EXPECT_EQ(list.Find("Second")->Get<Panel>()->_text->GetText(), "changed");
    // Still the first child, so it was changed and not replaced by a new one at the end.
    EXPECT_EQ(list.Find("Second/Text")->SiblingIndex(), 0);
    EXPECT_TRUE(list.Find("Second/Badge"));
    assets.ReleaseInstance(&list);
    // The copy is gone from the world only after a frame has passed.
    content.world.Frame(0.01f);
    EXPECT_FALSE(content.world.Find("List(Clone)"));
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(TemplateTest, WhatIsLeftOutIsMade) {
    // The component names no reference at all. Box/title fits _title without its underscore and is
    // used although it lies deeper; what has no match is made.
    content.Write("templates/Half.json", R"({ "components": { "ShopScreen": {} }, "children": [
        { "name": "Box", "children": [ { "name": "title", "components": { "Text": { "text": "given" } } } ] },
        { "name": "OnClickClose", "components": { "Button": {} } } ] })");
    Open();
    // ShopScreen has no file: the class of that name is enough to make the whole tree.
    for (const char* key : {"Half", "ShopScreen"}) {
        Object& object = *assets.Instantiate(key);
        auto* screen = object.Get<ShopScreen>();
        ASSERT_TRUE(screen->_title && screen->_panel && screen->_area && screen->_panel->_text) << key;
        EXPECT_FALSE(screen->_hint);
        EXPECT_EQ(&screen->_panel->GetObject(), object.FindDescendant("panel"));
        // The reference back is filled with the screen above the panel. Making a new screen here
        // would need a new panel in turn, without end.
        EXPECT_EQ(screen->_panel->_screen, screen);
        // The button has the name of an operation and is connected to it without an OnClick entry.
        object.FindDescendant("OnClickClose")->Get<Button>()->Click();
        EXPECT_EQ(screen->tab, 0);
        // One for each of the four operations of ShopScreen. In Half, the button that was written
        // counts as one of them, so three are made.
        EXPECT_EQ(object.GetAllInChildren<Button>().size(), 4u);
    }
    // Shows that the title from the file was used and no second one was made.
    EXPECT_EQ(content.world.Find("Half(Clone)")->Get<ShopScreen>()->_title->GetText(), "given");
    EXPECT_TRUE(assets.Exists("ShopScreen"));
    EXPECT_FALSE(assets.Exists("Nothing"));
    EXPECT_FALSE(assets.Instantiate("Nothing"));
    TestLog::ExpectError("Nothing");
}

TEST_F(TemplateTest, AMisspeltEntryOfAListIsMade) {
    // Nothing is called Ax, as a slip for A would have it.
    content.Write("templates/Odd.json",
                  R"({ "components": { "ShopScreen": { "_lines": ["Ax", "B"] } }, "children": [
        { "name": "A", "components": { "Text": {} } }, { "name": "B", "components": { "Text": {} } } ] })");
    Open();
    const Object& object = *assets.Instantiate("Odd");
    const auto& lines = object.Get<ShopScreen>()->_lines;
    // The wrong entry keeps its place in the list, so B stays at index 1.
    ASSERT_EQ(lines.size(), 2u);
    // The entry is filled with a new object directly below the one that holds the list, and the
    // mistake is still logged.
    EXPECT_TRUE(lines[0] && lines[0]->GetObject().Parent() == &object);
    EXPECT_EQ(&lines[1]->GetObject(), object.Find("B"));
    TestLog::ExpectError("there is no object \"Ax\"");
}

TEST_F(TemplateTest, WrongTemplatesAreReportedWithTheirPlace) {
    struct Case {
        std::string text, problem;
    };
    // A problem starts with the path of the object, such as Odd/A, followed by the component and
    // the field. Entries of a list add their index, as in OnClick[0].
    const std::vector<Case> cases = {
        {R"({ "components": { "Lable": {} } })", "Odd: there is no component class \"Lable\""},
        {R"({ "components": { "Text": { "txt": "" } } })", "Odd: Text.txt: there is no such field"},
        {R"({ "children": [ { "name": "A", "components": { "Text": { "text": 1 } } } ] })",
         "Odd/A: Text.text: expected a text"},
        {R"({ "components": { "Panel": { "_text": "Far" } } })",
         "Odd: Panel._text: there is no object \"Far\""},
        {R"({ "components": { "Panel": { "_text": "A" } }, "children": [
              { "name": "A", "components": { "Text": {} } }, { "name": "A", "components": { "Text": {} } } ] })",
         "Odd: Panel._text: several objects are called \"A\""},
        {R"({ "components": { "Button": { "OnClick": [ { "target": ".", "operation": "Explode" } ] } } })",
         "Odd: Button.OnClick[0]: \".\" has no operation \"Explode\""},
        {R"({ "children": [ { "from": "Nowhere" } ] })", "Odd: there is no template \"Nowhere\""},
        {R"({ "children": [ { "from": "Odd" } ] })", "it can't be loaded as a part of itself"},
    };
    for (const auto& [text, problem] : cases) {
        content.Write("templates/Odd.json", text);
        Open();
        // No copy is made, so the mistakes must show up at loading already.
        assets.Load<Template>("Odd");
        // Contains allows further reports beside the expected one, such as those that follow from
        // the same mistake.
        EXPECT_THAT(content.Problems(), testing::Contains(HasSubstr("templates/Odd.json: " + problem)))
            << text;
    }
}

TEST_F(TemplateTest, ASceneWakesWhenAllItsObjectsAreThere) {
    // First comes before Late but refers to a text inside it, so references can be filled only
    // when both objects exist.
    content.Write("scenes/Lobby.json", R"({ "objects": [
        { "name": "First", "components": { "ShopScreen": { "_title": "Late/Text" } } },
        { "name": "Late", "children": [ { "name": "Text", "components": { "Text": { "text": "hello" } } } ] } ] })");
    Open();
    // Drops what the screens of earlier tests have written, which would otherwise stand before
    // First.
    log.clear();
    // Only begins the loading; the frames below carry it on until Done.
    const auto load = content.world.LoadScene("Lobby");
    while (!load->Done()) content.world.Frame(0.01f);
    EXPECT_FALSE(load->Failed());
    // Exactly one entry, so OnCreated ran once, and Late was already there.
    EXPECT_EQ(log, "First:created ");
    EXPECT_EQ(content.world.Find("First")->Get<ShopScreen>()->_title->GetText(), "hello");
    EXPECT_THAT(content.Problems(), IsEmpty());
}

}  // namespace
