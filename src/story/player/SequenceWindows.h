#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class ChatRecycleScroll;
class ExTMPUI;
struct SequenceLogCellData;
struct SequenceLogData;

// The windows of the story player. Both bear the title of the story.

// What has been said so far, with the last line in sight.
class SequenceLogWindow final : public Component {
public:
    void Show(const std::vector<SequenceLogData>& lines, const std::string& storyName);
    void Close() { SetActive(false); }

    FIELDS(SequenceLogWindow, _scroll, _name)
    OPERATIONS(SequenceLogWindow, Close)

private:
    void BindCells();

    Ref<ChatRecycleScroll> _scroll;
    Ref<ExTMPUI> _name;
    SharedList<SequenceLogCellData> _cellDatas;
    bool _isSetUp = false;
};

// Tells what happens in the story and asks whether to skip it.
class SequenceSkipWindow final : public Component {
public:
    // The player doesn't want to be asked any more.
    static bool AlwaysSkips();

    void Show(const std::string& storyName, std::function<void()> skip);
    void Close() { SetActive(false); }

    void OnClickCheck();
    void OnClickSkip();

    FIELDS(SequenceSkipWindow, _name, _description, _check)
    OPERATIONS(SequenceSkipWindow, OnClickCheck, OnClickSkip, Close)

private:
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _description;
    Ref<Object> _check;
    bool _isCheck = false;
    std::function<void()> _callback;
};
