#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
struct EventController_TableData;

// One line of the task list: what is to be done, and how much of it is. In a group of several tasks, one that
// is done is ticked and struck through.
class UIEventControllerInfo final : public Component {
public:
    Ref<ExImage> _completeIconImage;
    Ref<ExImage> _defaultIconImage;
    Ref<ExTMPUI> _descTMP;
    Ref<ExTMPUI> _countText;
    FIELDS(UIEventControllerInfo, _completeIconImage, _defaultIconImage, _descTMP, _countText)

    // `index` is the task's place in its group, and `isGroup` whether there are others.
    void UpdateTask(const EventController_TableData& task, int index, bool isGroup);
    void RefreshText(int index, const std::string& text);
    void SetIsGroup(bool isGroup) { _isGroup = isGroup; }
    // Counts from 0 again. A goal below 1 shows no count.
    void RefreshCount(int maxCount);
    void AddCount(int count);
    void CompleteTask();

    int GroupIndex() const { return _groupIndex; }
    bool Completed() const { return _completed; }
    // Whether it is a line of that group that counts this monster or value.
    bool Cotains(const std::string& taskGroup, const std::string& value) const;

private:
    void ShowState();
    void UpdateBgSize();

    std::string _text;
    std::string _taskGroup;
    std::vector<std::string> _taskValueList;
    int _groupIndex = 0;
    bool _isGroup = false;
    int _curCount = 0;
    int _maxCount = 0;
    bool _completed = false;
};
