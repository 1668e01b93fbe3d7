#include "app/Registration.h"
#include "engine/object/ComponentClass.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

namespace {

// Nothing that a player can reach opens these. They work, and wait for somebody who needs them.
const std::map<std::string, std::string> WithoutEntrance{
    {"UIAllDeath", "the defeat screen tells it"},
    {"UIBackDimmed", "only UISkillTooltip opens it"},
    {"UIDownloadProgressBar", "the intro has a gauge of its own"},
    {"UIHamburger", "the top menu has this button"},
    {"UIHover", "nothing takes a while that it could count"},
    {"UIPopupDownload", "the intro asks with an alert"},
    {"UIPopupGuestAlert", "UIPopupAlert asks guests"},
    {"UIPopupLARewardItemInfo", "gifts are given in the messenger"},
    {"UIPopupNoti", "UINoticePopup shows the notices"},
    {"UIPopupReceivedRewardLA", "gifts are given in the messenger"},
    {"UIPopupSelectStat", "no stat is chosen alone"},
    {"UIPopupStoreBuyFail", "the store answers with alerts"},
    {"UIPopupStoreBuySuccess", "the store answers with alerts"},
    {"UIPopupTotalScore", "UIPopupTotalResult shows the score"},
    {"UIProfile", "an empty page that UICheat opens"},
    {"UISkillTooltip", "skills have their page"},
    {"UIStatUpgradeResultUI", "UIReinforceResultUI shows the growth"},
    {"UIStoreBg", "the store has a background"},
    {"UIStory", "UIEventMain leads to the stories"},
    {"UITMPTestPopup", "a developer's tool"},
    {"UITestPopup", "a developer's tool"},
};

// "templates/ui/UIStage.json" is UIStage, "ui/UIManager.Canvases.cpp" is UIManager.
std::string FileName(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return std::string(path.substr(0, path.find('.')));
}

// Follows the names in the tables, the scenes and the start of the program to all layouts and sources that a
// player can come to. Which screens the code opens can't be asked of the running program, so it is read.
class Ways {
public:
    Ways() {
        for (const char* folder : {"src", "content"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) Read(file.path());
        for (const auto& [path, place] : _places)
            if (path.starts_with("src/app/") || path.starts_with("content/tables/") ||
                path.starts_with("content/scenes/") || path.ends_with("/rows"))
                Follow(path);
    }
    bool LeadTo(const std::string& screen) const { return _opened.contains(screen); }

private:
    // A layout, a table, or a source with its header.
    struct Place {
        std::set<std::string> opens;  // whatever is quoted, and the screens that are shown by their class
        std::set<std::string> uses;   // the headers that it includes, and its own classes for their layouts
    };

    void Read(const std::string& file) {
        const bool isCode = file.ends_with(".h") || file.ends_with(".cpp");
        if ((!isCode && !file.ends_with(".json")) || file.starts_with("src/dev/") ||
            file.find("Components.") != std::string::npos)
            return;
        const std::string path = file.substr(0, file.find('.'));
        Place& place = _places[path];
        _homes.emplace(FileName(path), path);

        std::ifstream stream(file);
        for (std::string text; std::getline(stream, text);) {
            const std::string_view line = text;
            if (line.starts_with("class ") && !line.ends_with(';')) {
                const std::string name(line.substr(6, line.find(' ', 6) - 6));
                place.uses.insert(name);
                _homes.emplace(name, path);
            }
            for (std::size_t at = 0; (at = line.find_first_of("\"</", at)) != std::string_view::npos; ++at) {
                if (line.substr(at).starts_with("//")) break;
                const std::string_view before = line.substr(0, at);
                const bool isShown =
                    line[at] == '<' && (before.ends_with("Show") || before.ends_with("ShowContent"));
                if (line[at] != '"' && !isShown) continue;
                const std::size_t end = line.find(isShown ? '>' : '"', at + 1);
                if (end == std::string_view::npos) break;
                (line.starts_with("#include") ? place.uses : place.opens)
                    .insert(FileName(line.substr(at + 1, end - at - 1)));
                at = end;
            }
        }
    }

    void Follow(const std::string& path) {
        if (!_reached.insert(path).second) return;
        const Place& place = _places[path];
        for (const std::string& name : place.uses) FollowName(name);
        for (const std::string& name : place.opens) {
            // A layout names its own class.
            if (path.starts_with("src/") || name != FileName(path)) _opened.insert(name);
            FollowName(name);
        }
    }

    // "UIMiniGame_" stands for all names that begin with it.
    void FollowName(const std::string& name) {
        for (auto home = _homes.lower_bound(name); home != _homes.end(); ++home) {
            if (home->first != name && !(name.ends_with('_') && home->first.starts_with(name))) break;
            Follow(home->second);
        }
    }

    std::map<std::string, Place> _places;            // by path, without its ending
    std::multimap<std::string, std::string> _homes;  // where the layout and the class of a name stand
    std::set<std::string> _reached;
    std::set<std::string> _opened;
};

TEST(EntrancesTest, EveryScreenIsOpenedBySomethingThatAPlayerCanReach) {
    RegisterGame();
    const Ways ways;
    const std::vector<const ComponentClass*> classes = ComponentClass::All();
    for (const ComponentClass* screen : classes) {
        const bool isBase = std::ranges::find(classes, screen, &ComponentClass::Base) != classes.end();
        if (isBase || !screen->DerivesFrom(*ComponentClass::Find("UIBase"))) continue;
        const std::string& name = screen->Name();
        EXPECT_NE(ways.LeadTo(name), WithoutEntrance.contains(name))
            << name << (ways.LeadTo(name) ? " has an entrance; take it off the list" : " can't be reached");
    }
}

}  // namespace
