/*
 * Holds the state of one task line and redraws it. UpdateTask reads a table row and goes on
 * through RefreshText and RefreshCount, which also serve tasks without a row. Changes to the text
 * or the count end in ShowState, which draws the line anew from the stored fields.
 */
#include "combat/battle/hud/UIEventControllerInfo.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "tables/content/ContentRows.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

void UIEventControllerInfo::UpdateTask(const EventController_TableData& task, int index, bool isGroup) {
    using enum Consts::EC_FUNCTION_TYPE;
    _taskGroup = task.ec_group;
    _isGroup = isGroup;
    // A group's id is replaced by the ids of its monsters, so that Cotains can match each of them;
    // other tasks have just their one value.
    _taskValueList =
        task.ec_function_type == kill_group
            ? shorthands::Tables().Character_Monster_Table().GetMonsterGroupIdList(task.ec_value_01)
            : std::vector{task.ec_value_01};
    _descTMP->SetText(ExtensionMethod::ToTableText(task.ec_str));
    if (task.ec_function_type == kill_single)
        ExtensionMethod::ToName(*_descTMP, task.ec_str, task.ec_value_01);
    // The finished text is read back from the label and stored without tags, because ShowState
    // adds the strike-through itself each time.
    RefreshText(index, _descTMP->GetText());
    RefreshCount(task.ec_value_02);
}

void UIEventControllerInfo::RefreshText(int index, const std::string& text) {
    _groupIndex = index;
    _text = text;
    SetActive(true);
    ShowState();
    // Must follow ShowState, as the height is measured on the text that the label now holds.
    UpdateBgSize();
}

void UIEventControllerInfo::RefreshCount(int maxCount) {
    _completed = false;
    _curCount = 0;
    _maxCount = maxCount;
    ShowState();
}

void UIEventControllerInfo::AddCount(int count) {
    if (_completed) return;
    // The count stops at the goal: 8 of 10 and 5 more gives 10. With a goal of 0, adding 1
    // completes the task at once.
    _curCount = std::min(_curCount + count, _maxCount);
    _completed = _curCount >= _maxCount;
    ShowState();
}

void UIEventControllerInfo::CompleteTask() {
    _completed = true;
    ShowState();
}

bool UIEventControllerInfo::Cotains(const std::string& taskGroup, const std::string& value) const {
    return taskGroup == _taskGroup && std::ranges::count(_taskValueList, value) > 0;
}

void UIEventControllerInfo::ShowState() {
    const bool isTicked = _completed && _isGroup;
    _descTMP->SetText(isTicked ? "<s>" + _text + "</s>" : _text);
    _descTMP->colour = glm::vec4(glm::vec3(isTicked ? 153 : 238) / 255.0f, 1);
    _completeIconImage->SetActive(isTicked);
    _defaultIconImage->SetActive(!isTicked);
    _countText->SetActive(_maxCount >= 1);
    _countText->SetText(Format("( {0} / {1} )", _curCount, _maxCount));
}

// It grows with a text of more than one line.
void UIEventControllerInfo::UpdateBgSize() {
    constexpr glm::vec2 UsualSize{1200, 150};
    constexpr float RoomForText = 111.67f;
    const float excess = std::max(_descTMP->PreferredHeight() - RoomForText, 0.0f);
    RectTransform::Of(GetObject()).SetSize(UsualSize + glm::vec2(0, excess));
}
