#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class UIConditionItem;
struct Stage_TableData;

// The stars that the player has of a stage. A tap unfolds what each of them asks for.
class UIStageStarList final : public Component {
public:
    void Show(const Stage_TableData& stage);
    void CloseInfoPopup();
    void OnClickShowStarsInfo();

    FIELDS(UIStageStarList, _starsInfoObj, _stars, _starInfos)
    OPERATIONS(UIStageStarList, OnClickShowStarsInfo)

private:
    Ref<Object> _starsInfoObj;
    std::vector<Ref<UIConditionItem>> _stars;
    std::vector<Ref<UIConditionItem>> _starInfos;
};
