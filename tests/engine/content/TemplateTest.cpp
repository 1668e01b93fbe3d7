#include "engine/content/AssetFile.h"
#include "engine/content/ContentFolder.h"
#include "engine/content/PlainWidgets.h"
#include "engine/content/Template.h"
#include "engine/object/Registration.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

std::string log;

class Label : public Component {
public:
    std::string text;
    FIELDS(Label, text)
};

class PressButton : public Component {
public:
    CallEvent<> onPress;
    FIELDS(PressButton, onPress)
};

class Panel;

class Screen : public Component {
public:
    Ref<Label> _title;
    Ref<Panel> _panel;
    Ref<Object> _area;
    Ref<Label> _hint;
    std::vector<Ref<Label>> _lines;
    int tab = -1;
    FIELDS(Screen, _title, _panel, _area, _lines, tab)
    OPTIONAL_FIELDS(Screen, _hint)
    OPERATIONS(Screen, OnClickTab, OnClickClose)

    void OnClickTab(int index) { tab = index; }
    void OnClickClose() { tab = 0; }
    void OnCreated() override { log += Name() + (World::Current().Find("Late") ? ":created " : ":alone "); }
};

// Part of a screen, which it refers back to.
class Panel : public Component {
public:
    Ref<Screen> _screen;
    Ref<Label> _text;
    FIELDS(Panel, _screen, _text)
};

class TestWidgets final : public PlainWidgets {
public:
    Object& Make(const ComponentClass* componentClass, Object& parent, const std::string& name) override {
        Object& made = Object::Create(name, &parent);
        if (componentClass) made.Add(*componentClass);
        return made;
    }
    Object& MakeButton(Object& parent, const std::string& name) override {
        Object& made = Object::Create(name, &parent);
        made.Add<PressButton>();
        return made;
    }
    bool BindPress(Object& object, const AuthoredCall& call) override {
        auto* button = object.Get<PressButton>();
        if (button) button->onPress.calls.push_back(call);
        return button != nullptr;
    }
    bool WantsButtons(const Component& component) const override {
        return dynamic_cast<const Screen*>(&component);
    }
};

class TemplateTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        REGISTER_COMPONENT(Label, Component);
        REGISTER_COMPONENT(PressButton, Component);
        REGISTER_COMPONENT(Screen, Component);
        REGISTER_COMPONENT(Panel, Component);
        PlainWidgets::Use(std::make_unique<TestWidgets>());
    }
    static void TearDownTestSuite() { PlainWidgets::Use(nullptr); }

    void Open() {
        content.Write("catalogue.json", R"({ "folders": {
            "templates": { "type": "Template" }, "scenes": { "type": "Scene" } } })");
        ASSERT_TRUE(assets.OpenFolder(content.Path()));
    }

    ContentFolder content;
    Assets& assets = Assets::Current();
};

TEST_F(TemplateTest, ATreeIsMadeAsWritten) {
    content.Write("templates/Shop.json", R"({
        "tag": "Player", "layer": 5, "position": [1, 2, 3], "rotation": [0, 90, 0],
        "components": { "Screen": { "_title": "Head/Text", "_lines": ["A", "B"], "tab": 3, "enabled": false } },
        "children": [
            { "name": "Head", "active": false, "children": [ { "name": "Text", "components": { "Label": { "text": "Shop" } } } ] },
            { "name": "A", "components": { "Label": [ {}, { "text": "second" } ] } },
            { "name": "B", "components": { "Label": {} } },
            { "name": "Tab", "components": { "PressButton": { "onPress": [
                { "target": "Shop", "operation": "OnClickTab", "argument": 2 } ] } } }
        ]
    })");
    Open();
    const auto shop = assets.Load<Template>("Shop");
    ASSERT_TRUE(shop);
    EXPECT_EQ(shop->Root().Layer(), 5);
    EXPECT_EQ(shop->Root().Tag(), "Player");
    EXPECT_FALSE(content.world.Find("Shop", true));

    Object& parent = Object::Create("parent");
    Object& copy = shop->Instantiate(&parent);
    const auto* screen = copy.Get<Screen>();
    EXPECT_EQ(copy.Name(), "Shop(Clone)");
    EXPECT_EQ(copy.GetTransform().LocalPosition(), glm::vec3(1, 2, 3));
    EXPECT_NEAR(copy.GetTransform().Forward().x, 1, 1e-5);
    EXPECT_FALSE(screen->Enabled());
    EXPECT_EQ(screen->_title->text, "Shop");
    EXPECT_FALSE(screen->_title->ActiveInHierarchy());
    EXPECT_EQ(&screen->_lines.at(1)->GetObject(), copy.Find("B"));
    EXPECT_EQ(copy.Find("A")->GetAll<Label>().at(1)->text, "second");
    copy.Find("Tab")->Get<PressButton>()->onPress.Raise();
    EXPECT_EQ(screen->tab, 2);
    EXPECT_EQ(shop->Root().Get<Screen>()->tab, 3);
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(TemplateTest, ATemplateMayBeginAsAnotherAndChangeIt) {
    content.Write("templates/Row.json", R"({ "components": { "Panel": { "_text": "Text" } }, "children": [
        { "name": "Text", "components": { "Label": { "text": "plain" } } } ] })");
    content.Write("templates/List.json", R"({ "children": [
        { "from": "Row", "name": "First" },
        { "from": "Row", "name": "Second", "children": [
            { "name": "Text", "components": { "Label": { "text": "changed" } } },
            { "name": "Badge" } ] } ] })");
    Open();
    Object& list = *assets.Instantiate("List");
    EXPECT_EQ(list.Find("First")->Get<Panel>()->_text->text, "plain");
    EXPECT_EQ(list.Find("Second")->Get<Panel>()->_text->text, "changed");
    EXPECT_EQ(list.Find("Second/Text")->SiblingIndex(), 0);
    EXPECT_TRUE(list.Find("Second/Badge"));
    assets.ReleaseInstance(&list);
    content.world.Frame(0.01f);
    EXPECT_FALSE(content.world.Find("List(Clone)"));
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(TemplateTest, WhatIsLeftOutIsMade) {
    content.Write("templates/Half.json", R"({ "components": { "Screen": {} }, "children": [
        { "name": "Box", "children": [ { "name": "title", "components": { "Label": { "text": "given" } } } ] },
        { "name": "OnClickClose", "components": { "PressButton": {} } } ] })");
    Open();
    for (const char* key : {"Half", "Screen"}) {
        Object& object = *assets.Instantiate(key);
        auto* screen = object.Get<Screen>();
        ASSERT_TRUE(screen->_title && screen->_panel && screen->_area && screen->_panel->_text) << key;
        EXPECT_FALSE(screen->_hint);
        EXPECT_EQ(&screen->_panel->GetObject(), object.Find("panel"));
        EXPECT_EQ(screen->_panel->_screen, screen);
        object.Find("OnClickClose")->Get<PressButton>()->onPress.Raise();
        EXPECT_EQ(screen->tab, 0);
        EXPECT_EQ(object.GetAllInChildren<PressButton>().size(), 2u);
    }
    EXPECT_EQ(content.world.Find("Half(Clone)")->Get<Screen>()->_title->text, "given");
    EXPECT_TRUE(assets.Exists("Screen"));
    EXPECT_FALSE(assets.Exists("Nothing"));
    EXPECT_FALSE(assets.Instantiate("Nothing"));
}

TEST_F(TemplateTest, WrongTemplatesAreReportedWithTheirPlace) {
    struct Case {
        std::string text, problem;
    };
    const std::vector<Case> cases = {
        {R"({ "components": { "Lable": {} } })", "Odd: there is no component class \"Lable\""},
        {R"({ "components": { "Label": { "txt": "" } } })", "Odd: Label.txt: there is no such field"},
        {R"({ "children": [ { "name": "A", "components": { "Label": { "text": 1 } } } ] })",
         "Odd/A: Label.text: expected a text"},
        {R"({ "components": { "Panel": { "_text": "Far" } } })",
         "Odd: Panel._text: there is no object \"Far\""},
        {R"({ "components": { "Panel": { "_text": "A" } }, "children": [
              { "name": "A", "components": { "Label": {} } }, { "name": "A", "components": { "Label": {} } } ] })",
         "Odd: Panel._text: several objects are called \"A\""},
        {R"({ "components": { "PressButton": { "onPress": [ { "target": ".", "operation": "Explode" } ] } } })",
         "Odd: PressButton.onPress[0]: \".\" has no operation \"Explode\""},
        {R"({ "children": [ { "from": "Nowhere" } ] })", "Odd: there is no template \"Nowhere\""},
        {R"({ "children": [ { "from": "Odd" } ] })", "it can't be loaded as a part of itself"},
    };
    for (const auto& [text, problem] : cases) {
        content.Write("templates/Odd.json", text);
        Open();
        assets.Load<Template>("Odd");
        EXPECT_THAT(content.Problems(), testing::Contains(HasSubstr("templates/Odd.json: " + problem)))
            << text;
    }
}

TEST_F(TemplateTest, ASceneWakesWhenAllItsObjectsAreThere) {
    content.Write("scenes/Lobby.json", R"({ "objects": [
        { "name": "First", "components": { "Screen": { "_title": "Late/Text" } } },
        { "name": "Late", "children": [ { "name": "Text", "components": { "Label": { "text": "hello" } } } ] } ] })");
    Open();
    log.clear();
    const auto load = content.world.LoadScene("Lobby");
    while (!load->Done()) content.world.Frame(0.01f);
    EXPECT_FALSE(load->Failed());
    EXPECT_EQ(log, "First:created ");
    EXPECT_EQ(content.world.Find("First")->Get<Screen>()->_title->text, "hello");
    EXPECT_THAT(content.Problems(), IsEmpty());
}

}  // namespace
