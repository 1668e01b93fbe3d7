/*
 * Looks through the widgets of the current world and describes what is wrong with them, the
 * widget's path first. FlawsInSight asks FlawOf about the object of each RectTransform; an empty
 * answer means that nothing was found. A text is tried with its own words and then, if it is a
 * known name, with the longest name of the same kind. TilesWithoutDetails works on the running
 * interface instead: it taps tiles and closes the details popup after each tap.
 */
#include "pictures/Flaws.h"

#include "engine/object/World.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/PlainLayout.h"
#include "engine/ui/Text.h"
#include "screens/items/UIPopupItemInfo.h"
#include "support/Play.h"
#include "tables/TableManager.h"
#include "tables/screens/String_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"

#include <fmt/format.h>

#include <map>
#include <regex>

namespace {

// Added to both sides of a text's box before it is judged: in a box 100 wide, a line of 104 still
// fits and one of 105 doesn't.
constexpr float Leeway = 4;
constexpr float SmallestLetters = 18;  // in the design's units

// Climbs until the parent is a canvas or there is none, and leaves the canvas out: a Title in a
// Window on a canvas gives "Window/Title".
std::string PathOf(const Object& object) {
    const Object* parent = object.Parent();
    return parent && !parent->Get<Canvas>() ? PathOf(*parent) + "/" + object.Name() : object.Name();
}

// Those in the world are as large as the camera makes them.
bool IsReadable(const Text& text) {
    // The text must lie below a canvas, since the result is used without a check. Dividing by the
    // canvas's factor brings the size back to the design's units: at a factor of 2, letters of 18
    // pass with a transform scale of 2 but count as 9 with a scale of 1.
    const Canvas& canvas = text.GetObject().GetInParent<Canvas>()->Root();
    const float scale = text.GetTransform().Scale().y / canvas.ScaleFactor();
    return canvas.Mode() == CanvasMode::World || text.ShownSize() * scale >= SmallestLetters;
}

// Gives the first flaw only, so the order matters. A text id is reported whatever its size, and an
// empty text has nothing to measure. Texts that end in an ellipsis are let off the check for room,
// because they are cut to fit, but not the one for size.
std::string OwnFlawOf(const Text& text) {
    if (text.GetText().find("str_") != std::string::npos) return "shows the text id " + text.GetText();
    if (text.GetText().empty()) return {};
    if (!IsReadable(text))
        return fmt::format("has letters of {} for \"{}\"", text.ShownSize(), text.GetText());
    if (text.overflow == TextOverflow::Ellipsis) return {};
    const glm::vec2 room = text.Box().Size() + Leeway;
    const auto sticksOut = [&](const Text::Line& line) {
        return line.length > room.x || line.top + line.height > room.y;
    };
    return std::ranges::any_of(text.Lines(), sticksOut) ? "has no room for \"" + text.GetText() + "\"" : "";
}

// Where one name of a kind is shown, any other may be. Gives the longest of its kind for each, in any
// language.
std::map<std::string, std::string> LongestNames(const Text& measure) {
    std::map<std::string, std::string> longest;
    // The whole id has to match. The lookahead keeps event items and descriptions out of the item
    // names: "str_i_gold" counts, "str_i_gold_desc" doesn't.
    for (const char* kind : {"str_CH_[a-z]+_[0-9]+", "str_MN_[a-z]+_[0-9]+", "str_i_(?!event|.*_desc).+",
                             "str_stage_[a-z]+_[0-9_]+", "str_navi_quest_[0-9]+"}) {
        const std::regex tids(kind);
        std::vector<std::string> names;
        for (const String_TableData& row : TableManager::Instance()->StringTableCombiner().DataArray())
            if (std::regex_match(row.tid, tids)) names.insert(names.end(), {row.ko, row.en, row.jp, row.ch});
        const auto width = [&](const std::string& name) { return measure.PreferredSize(name).x; };
        // Each kind must match at least one row, as the largest of no names can't be dereferenced.
        const std::string widest = *std::ranges::max_element(names, {}, width);
        // emplace keeps an existing entry, so a name found under two kinds stays with the earlier
        // one.
        for (const std::string& name : names) longest.emplace(name, widest);
    }
    return longest;
}

std::string FlawOf(Text& text) {
    const std::string flaw = OwnFlawOf(text);
    // Built once, measured with the first text that gets here, since going through the whole
    // string table for each widget would be slow.
    static const std::map<std::string, std::string> longest = LongestNames(text);
    const auto other = longest.find(text.GetText());
    if (!flaw.empty() || other == longest.end()) return flaw;
    // A copy, because the text is about to change. The words are put back before returning, so the
    // check leaves the screen as it was.
    const std::string shown = text.GetText();
    text.SetText(other->second);
    const std::string otherFlaw = OwnFlawOf(text);
    text.SetText(shown);
    return otherFlaw;
}

std::string FlawOf(const Image& image) {
    if (image.sprite) return image.sprite->picture ? "" : "lacks the picture " + image.sprite->name;
    // Without a sprite, only an untinted image that is meant to keep its proportions is reported;
    // tinted ones pass as plain areas of colour.
    return image.colour == glm::vec4(1) && image.preserveAspect ? "is a white square" : "";
}

// The first component that applies decides. A text that is switched off is passed over, and the
// object's image is checked instead.
std::string FlawOf(Object& object) {
    if (object.Get<PlainLayout>()) return "holds made-up widgets";
    if (auto* text = object.Get<Text>(); text && text->Enabled()) return FlawOf(*text);
    const auto* image = object.Get<Image>();
    return image && image->Enabled() ? FlawOf(*image) : "";
}

}  // namespace

std::vector<std::string> FlawsInSight() {
    std::vector<std::string> flaws;
    for (RectTransform* rect : World::Current().FindComponents<RectTransform>())
        if (const std::string flaw = FlawOf(rect->GetObject()); !flaw.empty())
            flaws.push_back(PathOf(rect->GetObject()) + " " + flaw);
    return flaws;
}

std::vector<std::string> TilesWithoutDetails() {
    std::vector<std::string> silent;
    // The tiles are collected before the first tap, and opening or closing things may remove some
    // of them, so each Ref is checked again on its turn.
    for (const Ref<ItemCell> tile : World::Current().FindComponents<ItemCell>()) {
        if (!tile || !tile->ActiveInHierarchy() || !tile->OpensDetails()) continue;
        // Taken before the tap, after which the tile may be gone.
        const std::string path = PathOf(tile->GetObject());
        // A tile that the tap can't reach is skipped, not reported.
        if (!EventSystem::Current()->Tap(tile->GetObject())) continue;
        Frames(1);
        const auto* details = UIManager::Instance()->GetUIInSight<UIPopupItemInfo>();
        if (!details) silent.push_back(path + " says nothing of its item");
        // Closed even after a success: a popup left open would cover the next tile or be taken for
        // its details.
        UIManager::Instance()->Close<UIPopupItemInfo>();
    }
    return silent;
}
