/*
 * Fills a popup with the heroes who have a bonus in one event. Init gives the scroll's cells the
 * record list, Show refills that list from the event's bonus rows and activates as many cells, and
 * a cell then looks up its hero's bonus and whether the player has the hero.
 */
#include "screens/contents/events/UIEventBonusCharacter.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/content/Event_Bonus_Character_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/CharacterCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void BonusCharacterCell::ShowRecord(BonusCharacterCellData& data) {
    const std::string& hero = data.characterData->event_bonus_character;
    const float bonus =
        Tables().Event_Bonus_Character_Table().GetBonusValue(data.characterData->event_bonus_group_id, hero);
    _characterCell->UpdateInfo(CharacterCellData::OfRow(hero));
    _dimd->SetActive(!Player().CharacterInfo.GetSarn(hero));
    _bounusTMP->SetText(ToText(bonus) + "%");
}

void UIEventBonusCharacter::Init() {
    UIPopup::Init();
    _scroll->Init();
    // The list is handed over once, here; Show clears and refills the same member and doesn't hand
    // it over again.
    for (const auto& cell : _scroll->GetCellToList<BonusCharacterCell>()) cell->SetCellDatas(_cellDatas);
}

void UIEventBonusCharacter::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const auto close = [this] { OnClikcOk(); };
    // Set up before the event is checked, so the popup can be closed even when it has nothing to
    // list. The four callbacks are the same.
    _alertInfo->Show(Consts::PopupButtonType::OK, {}, true,
                     ExtensionMethod::ToTableText("str_ui_list_Teambonus"), close, close, close, close);
    const auto* event = options.Get(UIOption::Data).Get<const Event_Story_TableData*>();
    if (!event) return;

    _cellDatas.clear();
    for (const auto* bonus : Tables().Event_Bonus_Character_Table().GetDatas(event->tid))
        _cellDatas.push_back(std::make_shared<BonusCharacterCellData>(BonusCharacterCellData{bonus}));
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));

    const auto* item = Tables().Item_Table().TryGetData(event->event_bonus_item);
    // By now the heroes are listed; without an item row, just the icon and the two texts stay as
    // they were.
    if (!item) return;
    ExtensionMethod::SetSprite(*_icon, item->icon_id);
    _nameTMP->SetLocalizeID("str_ui_event_story_bonus_reward_info");
    _decsTMP->SetLocalizeID("str_ui_event_story_bonus_desc");
}
