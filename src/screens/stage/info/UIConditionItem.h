#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
struct Stage_TableData;

// One of a stage's missions: its star, lit when it is met, and where there is room what it asks for.
class UIConditionItem final : public Component {
public:
    void Init(bool isOn, Consts::STAGE_CLEAR_MISSION_TYPE type, int value);
    // Only the star.
    void Active(bool isOn);
    // The designers' words for a kind of mission.
    static std::string SetMissionText(Consts::STAGE_CLEAR_MISSION_TYPE type);

    FIELDS(UIConditionItem, _star)
    OPTIONAL_FIELDS(UIConditionItem, _text)

private:
    Ref<Image> _star;
    Ref<ExTMPUI> _text;
};

// Gives each of a stage's missions its line, lit where `stars` has a 1, and hides the other lines.
void ShowMissions(const std::vector<Ref<UIConditionItem>>& lines, const Stage_TableData& stage,
                  const std::vector<int>& stars);
