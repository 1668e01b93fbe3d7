#pragma once

#include "engine/base/Ref.h"

#include <string>
#include <vector>

class UIRedDot;

// One node in the tree of red dots. Its count says how many lit nodes it stands for, itself included, so a
// quest that waits also lights its tab and the button of all quests. The badges that show the node follow it.
class RedDotInfo : public Referable {
public:
    std::string Tid;  // the row of its kind
    int Index = 0;    // its place among the nodes of its kind
    int Value = 0;
    int Key = 0;  // under which the manager keeps it
    std::vector<std::string> ParentIds;
    std::vector<Ref<RedDotInfo>> Childs;
    std::vector<Ref<RedDotInfo>> Parents;
    std::vector<Ref<UIRedDot>> UIRedDots;

    // Lights the node itself, whatever is lit below it. Twice counts once.
    void Switch(bool isOn);
    // Both go on to all parents. A node above it that can be reached on two ways changes by two.
    void AddValue() { ChangeValue(1); }
    void MinusValue() { ChangeValue(-1); }
    void UpdateUIRedDot();
    // Whether no child is lit.
    bool CheckChildValue() const;

private:
    void ChangeValue(int by);

    bool _isOn = false;
};
