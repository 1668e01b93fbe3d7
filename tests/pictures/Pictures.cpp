/*
 * Starts the game in the language and window size that the environment asks for, lets a test set
 * up its screen, and checks and saves what is in sight when the body ends. Take does this for a
 * named step, and TearDown calls it without a name. The checks run on each Take, but files are
 * written only if the environment names a folder.
 */
#include "pictures/Pictures.h"

#include "core/QNPlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/device/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "pictures/Flaws.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <map>

namespace {

// The usual value stands in only for a variable that is not set; one set to nothing gives an empty
// string.
std::string Asked(const char* variable, const char* usual = "") {
    const char* value = std::getenv(variable);
    return value ? value : usual;
}

SystemLanguage AskedLanguage() {
    using enum SystemLanguage;
    static const std::map<std::string, SystemLanguage> languages{
        {"ko", Korean}, {"en", English}, {"jp", Japanese}, {"ch", ChineseSimplified}};
    return languages.at(Asked("SARN_LANGUAGE", "en"));
}

void TakeAskedSize() {
    const std::string size = Asked("SARN_SIZE", "1920x1080");
    // stoi stops at the x, so 1920x1080 gives 1920, and the text after the x gives 1080. Without
    // an x, npos + 1 wraps to 0 and the whole text is read twice: 800 becomes 800 by 800.
    Screen::SetSize(std::stoi(size), std::stoi(size.substr(size.find('x') + 1)));
}

// Layouts follow the window at once, so a test need not be played again for each.
void CheckInWindowsOfEveryShape(const std::string& name) {
    const glm::ivec2 asked(Screen::Width(), Screen::Height());
    // The asked size comes last, so the screen has it again when the picture is saved.
    for (const glm::ivec2 size : {glm::ivec2(1600, 1200), glm::ivec2(1920, 1200), asked}) {
        Screen::SetSize(size.x, size.y);
        Frames(2, 0);
        for (const std::string& flaw : FlawsInSight())
            ADD_FAILURE() << name << " at " << size.x << "x" << size.y << ": " << flaw;
    }
}

// Drawing is slow without a graphics card, so there is a window only for this frame.
void SavePicture(const std::string& path) {
    std::string problem;
    const auto window = Window::OpenOffscreen(Screen::Width(), Screen::Height(), problem);
    ASSERT_TRUE(window) << problem;
    Frames(1, 0);
    ASSERT_TRUE(window->Read()->SavePng(path)) << path;
    std::puts(path.c_str());
}

}  // namespace

void Pictures::SetUp() {
    // Written before StageTest::SetUp, so that whatever is loaded there finds the asked language.
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(AskedLanguage()), true);
    StageTest::SetUp();
    TakeAskedSize();
    // Lists count their columns when they are made, by the size that the canvases take in a frame.
    Frames(1);
}

void Pictures::TearDown() {
    if (HasFatalFailure() || IsSkipped()) return;
    Take({});
    for (const std::string& flaw : TilesWithoutDetails()) ADD_FAILURE() << flaw;
}

Object& Pictures::Place(const std::string& key) {
    Assets& assets = Assets::Current();
    if (!_shelf) {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        _shelf = assets.Instantiate("parts/Backdrop", &canvas);
    }
    Object& placed = *assets.Instantiate(key, _shelf);
    Shelve(RectTransform::Of(placed));
    placed.SetActive(true);
    return placed;
}

// What stretches with a list is given the width of one: a low line that of a panel.
void Pictures::Shelve(RectTransform& rect) {
    constexpr float gap = 28;
    const glm::vec2 room = RectTransform::Of(*_shelf).Size();
    glm::vec2 size = rect.Size();
    // What is as tall as the shelf stays where its template puts it and takes no room in the row.
    if (size.y >= room.y) return;
    if (rect.AnchorMin().x != rect.AnchorMax().x) size.x = size.y > 110 ? 1400 : 600;
    // On a shelf 1920 wide, things of 600 by 100 start at 28, 656 and 1284. A fourth would end at
    // 2512, so it opens a new row at 28, 156 down.
    if (_next.x + size.x + gap > room.x) _next = {0, _lowest + gap};
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0, 1});
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition({gap + _next.x, -gap - _next.y});
    _next.x += size.x + gap;
    _lowest = std::max(_lowest, _next.y + size.y);
}

void Pictures::Take(const std::string& step) {
    Pass(1);
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    // The test for a template by key runs in the suite AnyTemplate and is named after that key:
    // parts/Backdrop is saved as parts_Backdrop.
    std::string name =
        test.test_suite_name() == std::string("Pictures") ? test.name() : Asked("SARN_TEMPLATE");
    std::ranges::replace(name, '/', '_');
    if (!step.empty()) name += "_" + step;
    CheckInWindowsOfEveryShape(name);
    if (const std::string folder = Asked("SARN_PICTURES"); !folder.empty())
        SavePicture(fmt::format("{}/{}.png", folder, name));
}

void Pictures::TakeForHelp(const std::string& page, std::string_view subject) {
    Pass(1);
    Object* object = world.Find(subject);
    ASSERT_TRUE(object) << page << " has no " << subject;
    const std::string folder = Asked("SARN_HELP");
    if (folder.empty()) return;
    SavePicture(fmt::format("{}/{}.png", folder, page));
    const auto corners = RectTransform::Of(*object).WorldCorners();
    // Corners are measured up from the bottom, the printed place down from the top: in a height of
    // 1080, a corner at 1000 gives 80.
    const glm::vec2 upperLeft(corners[1].x, Screen::Height() - corners[1].y);
    const glm::vec2 size(corners[2] - corners[0]);
    fmt::print("{} {:.0f} {:.0f} {:.0f} {:.0f}\n", page, upperLeft.x, upperLeft.y, size.x, size.y);
}

namespace {

using AnyTemplate = Pictures;

TEST_F(AnyTemplate, ThatIsAskedForByItsKey) {
    const std::string key = Asked("SARN_TEMPLATE");
    if (key.empty()) GTEST_SKIP();
    const auto layout = Assets::Current().Load<Template>(key);
    ASSERT_TRUE(layout) << "there is no picture and no template " << key;
    if (layout->Root().Get<UIBase>())
        UIManager::Instance()->Show(key);
    else
        Place(key);
}

}  // namespace
