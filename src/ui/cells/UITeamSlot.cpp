/*
 * Draws one hero or monster of a team into a slot that can be filled again. Both setups go through
 * ShowPortrait, which first switches the marks off, so each setup turns on only its own
 * afterwards. `_pcTid` remembers the hero: SetupTeam stores it, Empty clears it, and the ranking
 * cells and the click handler read it to see whether someone is there. ShowTeam fills a whole row
 * this way.
 */
#include "ui/cells/UITeamSlot.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UITeamSlot::SetupTeam(const std::string& tid, int level, const TeamSlotMarks& marks) {
    // Kept before the lookup because Empty reads it: a helper's slot shows its mark even without a
    // hero.
    _isHelper = marks.isHelper;
    _seletedObj->SetActive(false);
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    if (!hero) return Empty();
    _pcTid = tid;
    SetActive(true);
    const std::string& portrait = hero->char_icon_square_02;
    // Costumes belong to the player's own heroes; helpers and others' heroes keep the portrait of
    // the table.
    ShowPortrait(_isHelper || marks.isOthers ? portrait : ExtensionMethod::ToCostumeKey(portrait, tid));
    // The marks have to follow ShowPortrait, which would switch them off again.
    _usedObj->SetActive(marks.used && marks.content == Consts::CONTENTS_TYPE_ID::total);
    _targetClassObj->SetActive(marks.isPvpReady);
    if (marks.isPvpReady)
        ExtensionMethod::SetSprite(*_targetClassImage, ExtensionMethod::ToClassIconId(hero->class_target));
    _storyObj->SetActive(marks.isStory);
    _helperObj->SetActive(marks.isHelper);
    _playerAttLayer->SetActive(true);
    ShowSupporter(marks.isSupport);
    // Brings back the level and the attribute that ShowPortrait has hidden.
    UpdateInfo(tid, level);
}

void UITeamSlot::ShowPortrait(const std::string& spriteName) {
    ShowBattleStat();
    _emptySlot->SetActive(false);
    _onSlot->SetActive(true);
    ExtensionMethod::SetSprite(*_portraitImage, spriteName);
}

void UITeamSlot::UpdateInfo(const std::string& tid, int level) {
    using namespace ExtensionMethod;
    SetLevelTMP(level > 0);
    _levelTMP->SetText(ToText(level));
    const auto* hero = Tables().Character_PC_Table().TryGetData(tid);
    // The level is already set, so it shows even for an id without a row.
    if (!hero) return;
    _attributeImage->SetActive(true);
    SetSprite(*_attributeImage, ToIconId(hero->character_style));
    SetSprite(*_classImage, ToClassIconId(hero->class_type));
    SetShown(_attributeColorBg, true);
    for (const auto& background : _attributeColorBg) SetColor(*background, hero->character_style);
}

void UITeamSlot::SetupMonster(const std::string& tid, const std::string& stageAttribute, bool isBoss) {
    const auto* monster = Tables().Character_Monster_Table().TryGetData(tid);
    if (!monster) return _helperObj->SetActive(false);
    ShowPortrait(monster->char_stage_icon);
    // Text that names no attribute leaves the monster its own. If the result is none, the layer
    // stays hidden.
    const auto attribute = Parse<Consts::ATTRIBUTE>(stageAttribute).value_or(monster->character_style);
    _monsterAttLayer->SetActive(attribute != Consts::ATTRIBUTE::none);
    if (_monsterAttLayer->ActiveSelf())
        ExtensionMethod::SetSprite(*_monsterAttImage, ExtensionMethod::ToIconId(attribute));
    _bossEnemyObj->SetActive(isBoss);
}

void UITeamSlot::SetupBattle(int index, int level, const std::string& tierTid, const std::string& tid,
                             bool isEnemy, bool isReady, bool isSupport) {
    SetupTeam(tid, level,
              {.content = Consts::CONTENTS_TYPE_ID::pvp,
               .isPvpReady = isReady,
               .isSupport = isSupport,
               .isOthers = isEnemy});
    // Comes last because hiding empties the slot, and SetupTeam would fill it again.
    HideInPvp(index, tierTid, isEnemy);
}

void UITeamSlot::HideInPvp(int index, const std::string& tierTid, bool isEnemy) {
    constexpr int places = 5, mostHidden = 3;
    const auto* tier = isEnemy ? Tables().PvP_Tier_Table().TryGetData(tierTid) : nullptr;
    const int hidden = tier ? tier->condition_tier : 0;
    // A tier with 2 hides the indexes from 5 - 2 = 3 on, so 3 and 4. With 0, as for the player's
    // own side or an unknown tier, the cover is lifted. A number outside 0 to 3 changes nothing.
    if (hidden >= 0 && hidden <= mostHidden) SetActiveHide(index >= places - hidden && index < places);
}

void UITeamSlot::SetActiveHide(bool hide) {
    // Hiding also drops the hero, so lifting the cover later doesn't bring him back; the slot must
    // be set up anew.
    if (hide) Empty();
    _hideObj->SetActive(hide);
}

void UITeamSlot::Empty() {
    _pcTid.clear();
    ShowBattleStat();
    ShowSupporter(false);
    SetShown(_attributeColorBg, false);
    _onSlot->SetActive(false);
    _emptySlot->SetActive(true);
    // After ShowBattleStat, which has just switched this mark off.
    _helperObj->SetActive(_isHelper);
}

void UITeamSlot::ShowBattleStat() {
    _attributeImage->SetActive(false);
    SetLevelTMP(false);
    for (const Ref<Object>& mark :
         {_usedObj, _storyObj, _helperObj, _playerAttLayer, _monsterAttLayer, _bossEnemyObj, _targetClassObj})
        mark->SetActive(false);
}

void UITeamSlot::SetLevelTMP(bool shown) { _levelTMP->SetActive(shown); }

void UITeamSlot::SetParent(RectTransform& parent) {
    GetObject().SetParent(&parent.GetObject(), false);
    RectTransform::Of(GetObject()).SetAnchoredPosition({0, 0});
}

void UITeamSlot::OnClickClearSlot() {
    // Runs while the slot still holds its hero. The handler gets a copy of the id, so emptying the
    // slot meanwhile can't change what it was given.
    if (!_pcTid.empty()) Call(_onClearSlot, std::string(_pcTid), true);
    Empty();
}

void ShowTeam(const std::vector<Ref<UITeamSlot>>& slots, const std::vector<std::string>& tids,
              const std::vector<int>& levels, bool isOwn) {
    for (int place = 0; const auto& slot : slots) {
        // Four slots with three ids leave the slot at place 3 without a hero, so SetupTeam empties
        // it.
        slot->SetupTeam(ItemAt(tids, place), ItemAt(levels, place), {.isOthers = !isOwn});
        ++place;
    }
}
