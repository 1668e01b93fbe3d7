/*
 * Checks that interface objects come out right when they are built from content files. A test
 * writes templates, pictures, atlases or fonts into a temporary folder, opens it through a
 * catalogue and instantiates a template by its name. It then looks at the components made from it
 * and at the list of problems that loading has reported. The files have to be written before the
 * folder is opened.
 */
#include "engine/object/Registration.h"
#include "engine/render/RenderComponents.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiComponents.h"
#include "engine/ui/WidgetMaker.h"
#include "support/ContentFolder.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A screen with nothing on it but what can be done there.
class BareScreen : public Component {
public:
    int started = 0;
    // Makes the method known by its name, from which a button for it can be made when no template
    // lays out the screen.
    OPERATIONS(BareScreen, OnClickStart)
    void OnClickStart() { ++started; }
};

class UiContentTest : public testing::Test {
protected:
    // The classes are registered once for the whole suite, before content names them. Making
    // BareScreen a screen class lets its name be instantiated although no template is written for
    // it.
    static void SetUpTestSuite() {
        RegisterRenderComponents();
        RegisterUiComponents();
        REGISTER_COMPONENT(BareScreen, Component);
        WidgetMaker::AddScreenClass(typeid(BareScreen));
    }
    // The argument becomes the value of "assets" in the catalogue, so it has to be a whole JSON
    // object. Files in the three folders are found by their names; others need an entry here.
    void Open(const std::string& more = "{}") {
        content.Write("catalogue.json", R"({ "folders": {
            "templates": { "type": "Template" }, "pictures": { "type": "Picture" }, "fonts": { "type": "Font" } },
            "assets": )" + more + "}");
        ASSERT_TRUE(Assets::Current().OpenFolder(content.Path()));
    }

    ContentFolder content;
};

TEST_F(UiContentTest, AScreenThatNobodyHasLaidOutCanBeOperated) {
    Open();
    Object& canvas = Object::Create("Canvas").Add<Canvas>().GetObject();
    auto& events = Object::Create("Events").Add<EventSystem>();
    Object& screen = *Assets::Current().Instantiate("BareScreen", &canvas);
    content.world.Frame(0.01f);
    // Without a layout of its own the screen fills the canvas.
    EXPECT_EQ(RectTransform::Find(screen)->Size(), RectTransform::Find(canvas)->Size());
    EXPECT_TRUE(events.Tap(screen.GetInChildren<Button>()->GetObject()));
    EXPECT_EQ(screen.Get<BareScreen>()->started, 1);
}

TEST_F(UiContentTest, RectanglesStandWhereContentPutsThem) {
    content.Write("templates/Row.json",
                  R"({ "components": { "RectTransform": { "sizeDelta": [200, 50] } }, "children": [
        { "name": "Icon", "position": [30, 5, 0], "components": { "Image": { "colour": "#ff000080" } } },
        { "name": "Line", "components": { "RectTransform": { "anchorMin": [0, 0], "anchorMax": [1, 0], "sizeDelta": [0, 2] } } } ] })");
    content.Write("templates/List.json",
                  R"({ "children": [ { "from": "Row", "name": "Row", "position": [0, 100, 0],
        "components": { "RectTransform": { "sizeDelta": [300, 50] } } } ] })");
    Open();
    const Object& list = *Assets::Current().Instantiate("List");
    const Object& row = *list.Find("Row");
    // The list overrides the row's width of 200 with 300. The line's anchors span the row, so its
    // width follows, while its height of 2 comes from its size delta.
    EXPECT_EQ(RectTransform::Find(*row.Find("Line"))->Size(), glm::vec2(300, 2));
    EXPECT_EQ(row.GetTransform().Position(), glm::vec3(0, 100, 0));
    // Positions in a template count from the parent: (0, 100) + (30, 5).
    EXPECT_EQ(row.Find("Icon")->GetTransform().Position(), glm::vec3(30, 105, 0));
    // The last two digits are the alpha: 0x80 is 128, and 128 / 255 is about 0.5.
    EXPECT_NEAR(row.Find("Icon")->Get<Image>()->colour.a, 0.5f, 0.01f);
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(UiContentTest, SpritesAreShapesPicturesOrPartsOfAnAtlas) {
    // Four numbers are the area in the picture, four more the border. An entry of two is reported
    // and left out, without harm to the others.
    content.Write("atlas/icons.json", R"({ "picture": "icons.png", "sprites": {
        "gold": [0, 0, 4, 4], "frame": [4, 0, 4, 4, 1, 1, 2, 2], "wrong": [1, 2] } })");
    // The empty file is replaced by a real picture below.
    content.Write("pictures/sky.png", "");
    EXPECT_TRUE(Picture(8, 4).SavePng(content.Path() + "/atlas/icons.png"));
    EXPECT_TRUE(Picture(16, 9).SavePng(content.Path() + "/pictures/sky.png"));
    content.Write("templates/All.json", R"({ "children": [
        { "name": "a", "components": { "Image": { "sprite": "Circle" } } },
        { "name": "b", "components": { "Image": { "sprite": "icons/frame" } } },
        { "name": "c", "components": { "Image": { "sprite": "sky" } } },
        { "name": "d", "components": { "Image": { "sprite": "not_drawn_yet" } } } ] })");
    // The atlas folder is not among the catalogue's folders, so the atlas needs an entry of its
    // own.
    Open(R"({ "icons": { "file": "atlas/icons.json", "type": "SpriteAtlas" } })");
    const Object& all = *Assets::Current().Instantiate("All");
    const auto sprite = [&](const char* name) { return all.Find(name)->Get<Image>()->sprite; };
    EXPECT_EQ(sprite("a"), UiShape("Circle"));
    EXPECT_EQ(sprite("b")->area, glm::vec4(4, 0, 4, 4));
    EXPECT_EQ(sprite("b")->border, glm::vec4(1, 1, 2, 2));
    EXPECT_EQ(sprite("b")->picture->width, 8);
    EXPECT_FALSE(sprite("b")->picture->mipmaps) << "what is stretched would blur";
    EXPECT_EQ(all.Find("c")->Get<Image>()->SpriteSize(), glm::vec2(16, 9));
    // An unknown name still gives a sprite, which keeps the name and has no picture, and this is
    // not reported as a problem.
    EXPECT_EQ(sprite("d")->name, "not_drawn_yet");
    EXPECT_FALSE(sprite("d")->picture);
    EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("wrong")));
}

TEST_F(UiContentTest, FontsNameTheFileOfTheirLetters) {
    content.Write("fonts/Title.json", R"({ "file": "NotoSansCJK-Bold.ttc", "face": 0 })");
    content.Write("fonts/Lost.json", R"({ "file": "nowhere.ttf" })");
    content.Write("templates/Text.json",
                  R"({ "components": { "Text": { "text": "Title", "font": "Title" } } })");
    Open();
    auto* text = Assets::Current().Instantiate("Text")->Get<Text>();
    EXPECT_EQ(text->font->Key(), "Title");
    const float bold = text->PreferredWidth();
    // Without a font the text falls back to a default one, which is narrower than the bold one.
    text->font = nullptr;
    EXPECT_GT(bold, text->PreferredWidth());
    // The file of "Lost" is missing from the start, but this is noticed only when that font is
    // loaded.
    EXPECT_THAT(content.Problems(), IsEmpty());
    text->font = Assets::Current().Load<Font>("Lost");
    // A font whose letters can't be found still leaves the text with a width.
    EXPECT_GT(text->PreferredWidth(), 0);
    EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("nowhere.ttf")));
}

}  // namespace
