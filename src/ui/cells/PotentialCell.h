#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <vector>

class Image;

// A node of a tree of potentials, with the lines to its neighbours. The trees' roots are attack, defence,
// life and support.
class PotentialCell final : public Component {
public:
    void Init(std::function<void(int index)> onClick);
    void Show(int rootNum);
    // `isApplied`: the player has this potential.
    void UpdateUI(bool isApplied);
    void ActiveLine(bool isOn);
    void Select() { SetSelect(true); }
    void Deselect() { SetSelect(false); }
    void ResetUI();
    int Index() const { return (_rootNum + 1) * 100000 + _lineNum * 100 + _slotNum; }
    void OnClickCell();

    FIELDS(PotentialCell, _icon, _bg, _activeIcon, _selected, _lines, _rootNum, _lineNum, _slotNum, _isCore)
    OPERATIONS(PotentialCell, OnClickCell)

private:
    void ShowImages();
    void SetSelect(bool selected);

    Ref<Image> _icon;
    Ref<Image> _bg;
    Ref<Image> _activeIcon;
    Ref<Object> _selected;
    std::vector<Ref<Image>> _lines;
    int _rootNum = 0;
    int _lineNum = 0;
    int _slotNum = 0;
    bool _isCore = false;
    bool _isSelect = false;
    std::function<void(int)> _onClick;
};
