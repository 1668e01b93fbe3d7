#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class UIConditionItem;
struct Stage_TableData;

// The stars that a battle has won. A tap says what each of them asked for.
class UIStageResultStars final : public Component {
public:
    void Show(const std::vector<int>& stars, const Stage_TableData& stage);
    void Close() { SetActive(false); }

    void OnClickStarsInfo();
    void OnClickStarsInfoClose();

    FIELDS(UIStageResultStars, _starsinfo, _conditions, _threeStarList)
    OPERATIONS(UIStageResultStars, OnClickStarsInfo, OnClickStarsInfoClose)

private:
    Ref<Object> _starsinfo;
    std::vector<Ref<UIConditionItem>> _conditions;
    std::vector<Ref<UIConditionItem>> _threeStarList;
};
