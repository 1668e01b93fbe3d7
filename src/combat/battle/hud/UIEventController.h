#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class UIEventControllerInfo;

// The lines that show the tasks of the stage script's current group. An index is the place of a task in its
// group. Tasks without a text, or beyond the last line, are not shown; the script keeps its own count of all.
class UIEventController : public Component {
public:
    std::vector<Ref<UIEventControllerInfo>> _uiTaskInfoArr;
    FIELDS(UIEventController, _uiTaskInfoArr)

    void Init(const std::string& stageNumber, const std::string& taskGroup);
    void AddCount(int index, int count);
    // Whether the task's line, or every line, has reached its goal.
    bool IsCompleted(int index) const;
    bool IsAllCompleted() const;
    // Hides the whole list for good.
    void AllClearTask() { SetActive(false); }

    // For tasks that are in no table: each has the line of its index.
    void RefreshText(int index, const std::string& text);
    void RefreshCount(int index, int maxCount);
    void CloseText(int index);

private:
    UIEventControllerInfo* LineAt(int place) const;
    UIEventControllerInfo* LineOf(int index) const;
    // The tasks that are in no table are a group, too, when there are several.
    void GroupLines() const;
};
