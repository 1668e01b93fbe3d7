/*
 * Runs a drop-down of sort keys and a panel of grade buttons. Both only keep the choice, for
 * others to read.
 */
#include "screens/team/UICharacterSort.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Colour.h"
#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/widgets/ExTMPUI.h"

void UICharacterSort::Init() {
    _keys = FirstKeys;
    ShowKeys();
}

// The chosen key trades places with the first: from Grade, CombatPower, Level, position 2 gives
// Level, CombatPower, Grade. A position out of range changes nothing, but the list still closes.
void UICharacterSort::OnClickSortType(int position) {
    if (position >= 0 && position < std::ssize(_keys)) std::swap(_keys.front(), _keys[position]);
    ShowKeys();
}

void UICharacterSort::ShowKeys() {
    for (std::size_t position = 0; position < std::min(_keys.size(), _sortNameTMPArr.size()); ++position)
        _sortNameTMPArr[position]->SetText(
            ExtensionMethod::ToTableText(Format("str_ui_list_array_00{0}", ToInt(_keys[position]) + 1)));
    _sortListObj->SetActive(false);
}

void UICharacterFilter::OnClickFilter(int index) {
    if (index < 0 || index >= std::ssize(_filterButtonArr)) return;
    // A reference, so that the flip below lands in `FilterDict`.
    bool& isChosen = FilterDict[Consts::CharacterFilter::Grade][index];
    isChosen = !isChosen;
    if (auto* image = _filterButtonArr[index]->Get<Image>())
        image->colour = isChosen ? Colour(0, 1, 0, 1) : Colour(1);
}
