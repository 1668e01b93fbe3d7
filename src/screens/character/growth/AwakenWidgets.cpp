/*
 * Draws the parts of the awakening screens: steps on a path, an effect description, an icon and a
 * table of striker bonuses by level. The first three show what the caller passes in, while the
 * bonus table reads its rows from the game tables according to Type.
 */
#include "screens/character/growth/AwakenWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UICharacterAwakenNode::UpdateNodeEffect(int charAwaken, bool haveItem) {
    const bool isReached = _index <= charAwaken;
    // Only the very next step can be paid for. With charAwaken 2 and the item at hand, steps up to
    // 2 are reached, step 3 gets the effect and step 4 stays plain.
    const bool canBePaid = _index == charAwaken + 1 && haveItem;
    _onMode->SetActive(isReached);
    _offMode->SetActive(!isReached);
    SetShown(_starFlash, !isReached);
    SetShown(_dotLineOn, isReached);
    SetShown(_dotLineOff, !isReached);
    SetShown(_effect, isReached || canBePaid);
    if (!isReached && !canBePaid) return;
    // Switched off and on again so that it starts afresh even if it was already showing.
    SetShown(_selfOnOff, false);
    SetShown(_selfOnOff, true);
}

void UICharacterAwakenNode::OnClickNode() { Call(_callback, *this); }

void UICharacterAwakenDescPopup::Show(const std::string& textId) {
    SetActive(true);
    _awakenEffectDestText->SetText(ExtensionMethod::ToTableText(textId));
    for (const auto& group : _uiLayoutGroup) group->UpdateLayoutGroup();
}

void UICharacterAwakenIcon::UpdateIcon(bool isOn) {
    // Needed because DisableIcon may have hidden the whole icon.
    SetActive(true);
    _onImage->SetActive(isOn);
}

void UICharacterAwakenStrikerEffectDesc::Show() {
    SetActive(true);
    SetText();
}

void UICharacterAwakenStrikerEffectDesc::SetText() {
    const auto write = [this](const auto& rows, const auto& valueOf) {
        // Stops at the shorter of rows and lines. Levels start at 0, so the first row is labelled
        // "Lv. 0".
        for (std::size_t level = 0; level < std::min(rows.size(), _text.size()); ++level) {
            _text[level].LevelText->SetText(
                Format("{0} Lv. {1}", ExtensionMethod::ToTableText("str_ui_status_button_awakening"), level));
            _text[level].ValueText->SetText(valueOf(rows[level]));
        }
    };
    if (Type == AWAKEN_POPUP_TYPE::character)
        write(Tables().Character_Breakthrough_Table().DataArray(),
              [](const auto& row) { return Format("{0}%", static_cast<int>(row.striker_stat * 100)); });
    else
        write(Tables().Equipment_Awaken_Table().DataArray(), [](const auto& row) {
            // The row holds a whole multiplier, of which only the gain is shown: 1.5 becomes 150,
            // less 100, so "+50%".
            return Format("+{0}%", static_cast<int>(row.awaken_muliply * 100) - 100);
        });
}
