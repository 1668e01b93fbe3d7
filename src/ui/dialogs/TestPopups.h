#pragma once

#include "ui/UIPopup.h"

#include <vector>

class Toggle;

// Lets developers show and hide parts of a scene: each toggle is named after the tag of the objects that it
// switches.
class UITestPopup final : public UIPopup {
public:
    void OnOpenToggle(bool value) { _content->SetActive(value); }

    void OnCreated() override;

    FIELDS(UITestPopup, _content, _toggleArr)
    OPERATIONS(UITestPopup, OnOpenToggle)

private:
    Ref<Object> _content;
    std::vector<Ref<Toggle>> _toggleArr;
};

// One of three panels at a time, to try texts and lists.
class UITMPTestPopup final : public UIBase {
public:
    void Show(const UIOptions&) override { OnClickOne(); }

    void OnClickOne() { ShowOnly(_lists); }
    void OnClickTwo() { ShowOnly(_testpannel); }
    void OnClickThree() { ShowOnly(_postcell); }

    FIELDS(UITMPTestPopup, _lists, _testpannel, _postcell)
    OPERATIONS(UITMPTestPopup, OnClickOne, OnClickTwo, OnClickThree)

private:
    void ShowOnly(const Object* panel) {
        for (Object* one : {_lists.Get(), _testpannel.Get(), _postcell.Get()}) one->SetActive(one == panel);
    }

    Ref<Object> _lists;
    Ref<Object> _testpannel;
    Ref<Object> _postcell;
};
