/*
 * Fills three kinds of list, a recycling one, a chat and a set of pages, with cells that print
 * their record's number, and reads all the texts back in one pass. The screen and cell types are
 * registered before the template that uses them is instantiated, and each list is initialised,
 * which makes its cells, before it is given a count.
 */
#include "ui/lists/PlainLists.h"

#include "engine/object/Registration.h"
#include "engine/ui/Text.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/lists/ListFixture.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/SwipeScroll.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class Base>
struct WordCell final : Base {
    void UpdateCellData(int dataIndex) override { _word->SetText("Word " + std::to_string(dataIndex)); }
    Ref<Text> _word;
    FIELDS(WordCell, _word)
};
using WordLine = WordCell<ScrollCell>;
using WordMessage = WordCell<ChatScrollCell>;
using WordPage = WordCell<SwipeScrollCell>;

struct WordScreen final : Component {
    Ref<RecycleScroll> _lines;
    Ref<ChatRecycleScroll> _talk;
    Ref<SwipeScroll> _pages;
    FIELDS(WordScreen, _lines, _talk, _pages)
};

TEST_F(ListTest, ListsWithoutALayoutShowTheirRecords) {
    REGISTER_COMPONENT(WordLine, ScrollCell);
    REGISTER_COMPONENT(WordMessage, ChatScrollCell);
    REGISTER_COMPONENT(WordPage, SwipeScrollCell);
    REGISTER_COMPONENT(WordScreen, Component);
    // Called for its side effect of opening the content folder; the empty object that it returns
    // is not used.
    Make("{}");
    const auto& screen =
        *Assets::Current().Instantiate("WordScreen", &canvas->GetObject())->Get<WordScreen>();
    screen._lines->Init();
    EXPECT_FALSE(screen._lines->GetCellToList<WordLine>().empty());
    screen._lines->ActivateCells(2);
    screen._talk->Initialize();
    EXPECT_FALSE(screen._talk->GetCellToList<WordMessage>().empty());
    screen._talk->ActivateCells(3);
    screen._pages->Initialize();
    EXPECT_FALSE(screen._pages->GetCellToList<WordPage>().empty());
    screen._pages->ActivateCells(1);
    Frame(2);
    std::vector<std::string> words;
    for (const Text* text : screen.GetObject().GetAllInChildren<Text>(false)) {
        words.push_back(text->GetText());
        EXPECT_GT(text->Box().Width(), 50);
    }
    // Two lines, three messages and one page, in the order of the hierarchy; inactive cells are
    // left out.
    EXPECT_THAT(words, ElementsAre("Word 0", "Word 1", "Word 0", "Word 1", "Word 2", "Word 0"));
    EXPECT_THAT(content.Problems(), IsEmpty());
}

}  // namespace
