#pragma once

#include "tables/battle/StageRows.h"
#include "ui/UIBase.h"

#include <vector>

class ScrollFocuse;
class StageItemCell;

// A chapter at one difficulty as cards, with what its map has no nodes for: the side stages, which hang on
// their main stages, and the stages of single heroes.
//
// Options: Index (the chapter), Int (the difficulty).
class UIStageList final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    // Whether there is anything to see here that the map doesn't show.
    static bool HasMoreThanMap(int chapter, Consts::LEVEL_DIFFICULTY level);

    FIELDS(UIStageList, _mainCard, _heroCard, _heroStagesObj, _scrollFocuse)

private:
    using Cards = std::vector<Ref<StageItemCell>>;

    void UpdateUI();
    void ShowCards(Cards& cards, StageItemCell& first, Consts::CONTENTS_TYPE_ID content) const;

    Ref<StageItemCell> _mainCard;
    Ref<StageItemCell> _heroCard;
    Ref<Object> _heroStagesObj;
    Ref<ScrollFocuse> _scrollFocuse;
    Cards _mainCards;
    Cards _heroCards;
    int _chapter = 1;
    Consts::LEVEL_DIFFICULTY _level = Consts::LEVEL_DIFFICULTY::normal;
};
