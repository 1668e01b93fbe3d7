/*
 * Lists a chapter's main stages and hero stages as cards. Show stores chapter and difficulty, and
 * Refresh builds the same lists again from them, so locks are checked anew. Side stages get no
 * list of their own here, though they count in HasMoreThanMap.
 */
#include "screens/stage/maps/UIStageList.h"

#include "screens/stage/maps/ScrollFocuse.h"
#include "screens/stage/maps/StageItemCell.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/helpers/Copies.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

bool UIStageList::HasMoreThanMap(int chapter, Consts::LEVEL_DIFFICULTY level) {
    const Stage_Table& stages = Tables().Stage_Table();
    return !stages.GetDatas(chapter, CONTENTS_TYPE_ID::stage_sub, level).empty() ||
           !stages.GetDatas(chapter, CONTENTS_TYPE_ID::stage_character, level).empty();
}

void UIStageList::Show(const UIOptions& options) {
    _chapter = options.Get(UIOption::Index).Get(_chapter);
    _level = static_cast<Consts::LEVEL_DIFFICULTY>(options.Get(UIOption::Int).Get(0));
    UpdateUI();
}

void UIStageList::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UIStageList::UpdateUI() {
    ShowCards(_mainCards, *_mainCard, CONTENTS_TYPE_ID::stage_main);
    ShowCards(_heroCards, *_heroCard, CONTENTS_TYPE_ID::stage_character);
    // Must follow ShowCards, which settles whether the first hero card is shown. The hero section
    // is shown or hidden with it.
    _heroStagesObj->SetActive(_heroCard->ActiveSelf());
    // Hidden cards can stay in the list, so only active ones count: 8 active of 10 give 8.
    _scrollFocuse->InitData(static_cast<int>(
        std::ranges::count_if(_mainCards, [](const auto& card) { return card->ActiveSelf(); })));
}

void UIStageList::ShowCards(Cards& cards, StageItemCell& first, CONTENTS_TYPE_ID content) const {
    const auto stages = Tables().Stage_Table().GetDatas(_chapter, content, _level);
    ShowCopies(cards, first, stages.size());
    for (std::size_t i = 0; i < stages.size(); ++i) {
        cards[i]->InitData(*stages[i]);
        // InitData leaves the card dimmed, so this has to come after it.
        cards[i]->EnableDimd(!Player().CheckOpend(stages[i]->lock_tid));
    }
}
