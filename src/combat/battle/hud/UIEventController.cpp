/*
 * Spreads the tasks of a group over a fixed set of lines and passes counts and texts on to them.
 * There are two ways to find a line: LineAt goes by its place in the list, LineOf by the index
 * that a visible line was given. Tasks set by Init are counted through LineOf, because a task
 * without a text makes the two numbers differ.
 */
#include "combat/battle/hud/UIEventController.h"

#include "combat/battle/hud/UIEventControllerInfo.h"
#include "state/Shorthands.h"
#include "tables/battle/EventController_Table.h"

#include <algorithm>

UIEventControllerInfo* UIEventController::LineAt(int place) const {
    if (place < 0 || place >= std::ssize(_uiTaskInfoArr)) return nullptr;
    return _uiTaskInfoArr[place];
}

UIEventControllerInfo* UIEventController::LineOf(int index) const {
    // A hidden line may still hold the index of an earlier task, so only visible ones count.
    for (UIEventControllerInfo* line : _uiTaskInfoArr)
        if (line->ActiveSelf() && line->GroupIndex() == index) return line;
    return nullptr;
}

void UIEventController::Init(const std::string& stageNumber, const std::string& taskGroup) {
    for (UIEventControllerInfo* line : _uiTaskInfoArr) line->SetActive(false);
    const auto& rows = shorthands::Tables().EventController_Table().GetGroupList(stageNumber, taskGroup);
    int place = 0;
    for (int index = 0; const EventController_TableData* row : rows) {
        // The place moves on only for a task with a text, the index for each row. If the second of
        // three tasks has none, the third gets the second line but keeps index 2.
        if (UIEventControllerInfo* line = row->ec_str.empty() ? nullptr : LineAt(place++))
            line->UpdateTask(*row, index, rows.size() > 1);
        ++index;
    }
}

void UIEventController::AddCount(int index, int count) {
    if (UIEventControllerInfo* line = LineOf(index)) line->AddCount(count);
}

bool UIEventController::IsCompleted(int index) const {
    const UIEventControllerInfo* line = LineOf(index);
    return line && line->Completed();
}

bool UIEventController::IsAllCompleted() const {
    // Hidden lines count as done, so the answer is true when no line is visible.
    return std::ranges::all_of(_uiTaskInfoArr, [](const UIEventControllerInfo* line) {
        return !line->ActiveSelf() || line->Completed();
    });
}

void UIEventController::RefreshText(int index, const std::string& text) {
    if (UIEventControllerInfo* line = LineAt(index)) line->RefreshText(index, text);
    // Comes after the line's own refresh, which makes it visible and so part of the count.
    GroupLines();
}

void UIEventController::RefreshCount(int index, int maxCount) {
    if (UIEventControllerInfo* line = LineAt(index)) line->RefreshCount(maxCount);
}

void UIEventController::CloseText(int index) {
    if (UIEventControllerInfo* line = LineAt(index)) line->SetActive(false);
    GroupLines();
}

void UIEventController::GroupLines() const {
    const bool isGroup = std::ranges::count(_uiTaskInfoArr, true, &UIEventControllerInfo::ActiveSelf) > 1;
    for (UIEventControllerInfo* line : _uiTaskInfoArr) line->SetIsGroup(isGroup);
}
