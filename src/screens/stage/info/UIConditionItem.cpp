/*
 * Draws the star missions of a stage. ShowMissions pairs the lines of a screen with the stage's
 * missions and the player's stars by their place in the list, and each line then draws itself
 * through Init.
 */
#include "screens/stage/info/UIConditionItem.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::STAGE_CLEAR_MISSION_TYPE;

void UIConditionItem::Init(bool isOn, STAGE_CLEAR_MISSION_TYPE type, int value) {
    Active(isOn);
    // The text is an optional field, and a line without one shows just its star.
    if (!_text) return;
    ExtensionMethod::ToTableText(*_text, ExtensionMethod::ToStringTid(type), {value});
    ExtensionMethod::SetColor(*_text, isOn ? "#FFFFFF" : "#808080");
}

void UIConditionItem::Active(bool isOn) {
    _star->SetActive(true);
    // Switches the image and not its object, which stays active for an unmet mission too.
    _star->SetEnabled(isOn);
}

// Sets nothing in spite of its name; it returns fixed Korean text, or an empty string for a kind
// that isn't listed. Init takes the text on screen from the text tables instead.
std::string UIConditionItem::SetMissionText(STAGE_CLEAR_MISSION_TYPE type) {
    using enum STAGE_CLEAR_MISSION_TYPE;
    return CaseOf<std::string>(type,
                               {{mission_star, "별 획득 여부"},
                                {clear, "스테이지 클리어"},
                                {time_limit, "제한 시간 안에 스테이지 클리어"},
                                {die, "스테이지 클리어까지 죽은 횟수"},
                                {use_skill, "스킬 한번이라도 사용하기"},
                                {use_heal, "힐 한번이라도 사용하기"},
                                {no_use_skill, "스킬 사용하지 않고 스테이지 클리어"},
                                {no_use_heal, "힐 사용하지 않고 스테이지 클리어"},
                                {use_itembox, "오브젝트 상자를 열기"},
                                {tier_grade_limit, "등급 제한 캐릭터로만 클리어"}},
                               "");
}

// `stars` may be empty, as StarsOf returns it for a stage never cleared; then no line is lit.
void ShowMissions(const std::vector<Ref<UIConditionItem>>& lines, const Stage_TableData& stage,
                  const std::vector<int>& stars) {
    const auto missions = Tables().Stage_Mission_Table().GetStageMissionList(stage.stage_mission);
    int place = 0;
    for (const auto& line : lines) {
        const auto [type, value] = ItemAt(missions, place);
        line->SetActive(type != STAGE_CLEAR_MISSION_TYPE::none);
        // Moves `place` on only after both lists were read at it, so mission and star stay
        // together. Stars {1, 0, 1} light the first and third lines.
        line->Init(ItemAt(stars, place++) == 1, type, value);
    }
}
