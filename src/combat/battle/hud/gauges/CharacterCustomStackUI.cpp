/*
 * Shows a hero's resource as a row of lit and unlit stacks. The row grows to the largest maximum
 * it has been given and never gets shorter; stacks beyond the present maximum are only hidden.
 */
#include "combat/battle/hud/gauges/CharacterCustomStackUI.h"

void CharacterCustomStackObject::ActiveObj(bool isLit) {
    if (_activeObj) _activeObj->SetActive(isLit);
    if (_disActiveObj) _disActiveObj->SetActive(!isLit);
}

void CharacterCustomStackUI::Init() {
    CharacterCustomUIBase::Init();
    _curStack = 0;
    UpdateStackUI();
}

void CharacterCustomStackUI::SetValue(float value) {
    _curStack = SaturatingCast(value);
    UpdateStackUI();
    // The base compares _curStack with the maximum, so the new count has to be stored before.
    CharacterCustomUIBase::SetValue(value);
}

void CharacterCustomStackUI::SetMaxValue(float maxValue) {
    CharacterCustomUIBase::SetMaxValue(maxValue);
    while (std::ssize(_stackObjList) < MaxStack())
        _stackObjList.emplace_back(&Instantiate(*_objPrefab, _stackObjParent));
    UpdateStackUI();
}

void CharacterCustomStackUI::UpdateStackUI() {
    for (int i = 0; CharacterCustomStackObject * stack : _stackObjList) {
        stack->SetActive(i < MaxStack());
        stack->ActiveObj(i++ < _curStack);
    }
}

void SummerZazizCustomUI::SetValue(float value) {
    constexpr int StacksPerUse = 3;
    CharacterCustomStackUI::SetValue(value);
    // The effects come on at 3, 6, 9 and so on: 7 stacks light the first two.
    for (int uses = 0; Object * effect : _activeStackUseEffect)
        effect->SetActive(_curStack >= ++uses * StacksPerUse);
}
