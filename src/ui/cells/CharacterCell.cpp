/*
 * Draws one hero card and passes its taps on. The card stands for the player's own hero, a story
 * hero or a borrowed helper, and the record decides which. UpdateData first has ShowRow set _tid
 * and the table's picture, then adds growth, event bonus and the marks for used, helper and
 * selected. Several of these steps switch the same dim and texts, so their order matters.
 * OnClickCell reads the record again and calls the callback that fits its kind, for a helper
 * perhaps only after the server has agreed.
 */
#include "ui/cells/CharacterCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/content/Event_Bonus_Character_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/HeroPortrait.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// None for a helper: the player's own hero of that id is another.
std::shared_ptr<SarnInfo> HeroOfCard(const CharacterCellData& data, const std::string& tid) {
    if (data.IsHelper()) return nullptr;
    return data.IsStoryChatacter ? data.StorySarnInfo : Player().CharacterInfo.GetSarn(tid);
}

std::shared_ptr<SarnInfo> BorrowedHero(const CharacterCellData& data) {
    return Player().HelperInfo.HelperSarns.Get(data.helperTargetKey).Get(data.helperSlot);
}

}  // namespace

void CharacterGradeImages::SetActiveImage(bool shown) const {
    SetShown(GradeBackImage, shown);
    SetShown(GradeFrontImage, shown);
}

void CharacterAwakenImages::SetActiveImage(bool isOn) {
    OnImage->SetActive(isOn);
    OffImage->SetActive(!isOn);
}

void CharacterCell::SetDataCells(SharedList<CharacterCellData>& records, Consts::CharacterSortType sortType) {
    SetCellDatas(records);
    _currentSortType = sortType;
}

void CharacterCell::ShowEmpty() {
    // Without a tid OnClickCell ignores taps on the card.
    _tid.clear();
    _portrait->ShowEmpty();
    _infoObj->SetActive(false);
    _selectedObj->SetActive(false);
    for (const CharacterGradeImages& tier : _charGradeImage) tier.SetActiveImage(false);
    SetTeamDataSlot(-1);
}

// What the tables say of the hero; an empty card when they don't know it.
const Character_PC_TableData* CharacterCell::ShowRow(const CharacterCellData& data) {
    using namespace ExtensionMethod;
    // Set before the look-up, because ShowInfoText, ShowGrowth and the event bonus all search by
    // _tid later.
    _tid = data.IsHelper() ? data.helperData->PcTid : data.Tid;
    const auto* row = Tables().Character_PC_Table().TryGetData(_tid);
    if (!row) return ShowEmpty(), nullptr;

    _infoObj->SetActive(true);
    _portrait->SetFrame(FrameColours::OfHero());
    _portrait->Show(data.helperData ? row->char_icon_square_02 : ToCostumeKey(row->char_icon_square_02, _tid),
                    data._charType == Consts::CHAR_TYPE::pc);
    _nameTMP->SetText(ToTableText(row->str));
    _attributeImage->SetActive(true);
    SarnCharacterPropertyIcon(*_attributeImage, data.attribute, 1);
    SetSprite(*_classImage, ToClassIconId(row->class_type));
    for (const auto& ornament : _attDecoImages) SetColor(*ornament, row->character_style);
    // The images must be in tier order from R up. A hero one tier above R lights the second entry
    // and turns the others off.
    for (int tier = ToInt(Consts::TIER_GRADE::R); const CharacterGradeImages& images : _charGradeImage)
        images.SetActiveImage(tier++ == row->tier_grade);
    return row;
}

void CharacterCell::UpdateData(CharacterCellData& data) {
    if (!ShowRow(data)) return;
    const GameInfoManager& player = Player();
    const auto hero = HeroOfCard(data, _tid);
    const bool isPlayable = hero && data._charType == Consts::CHAR_TYPE::pc;
    ShowInfoText(data);
    ShowGrowth(data, hero.get());
    SetIsEventCharacter(data.IsHelper() ? "" : data.EventTid);
    // Also sets the dim, so it has to come before the next line, which darkens the card of a hero
    // the player doesn't own and leaves a helper bright.
    SetActiveUsed(isPlayable && data.Content == Consts::CONTENTS_TYPE_ID::total && hero->UsedTotal);
    if (!hero) _dim->SetActive(!data.IsHelper());
    _gradeObj->SetActive(!data.IsHelper());
    _storyObj->SetActive(isPlayable && data.IsStoryChatacter);
    _helperObject->SetActive(data.IsHelper());

    if (data.helperData) data.IsUsed = player.HelperInfo.IsUsedHelper(data.helperTargetKey, data.helperSlot);
    UpdateHelperIsUsed(data.helperData && data.IsUsed);
    SetIsAlreadySetUI(data);
    // These two come last: the text needs _usedObj and _helperDimd settled, and may dim the card
    // again.
    UpdateSelectUI();
    UpdateSelectText();
}

// A story hero shows stars and level alone; breakthrough, favourite and representative marks
// belong to the player's own heroes.
void CharacterCell::ShowGrowth(const CharacterCellData& data, const SarnInfo* hero) {
    const bool isOwn = hero && !data.IsStoryChatacter;
    // Awakening 0 lights one star and 2 lights three, as step counts from 0. Without a hero all
    // are off.
    for (int step = 0; const auto& star : _awakenImage)
        star->SetActiveImage(hero && step++ <= hero->Awakening);
    _limitObj->SetActive(isOwn && hero->Breakthrough() > 0);
    if (isOwn) ShowOnly(_limitImageList, hero->Breakthrough() - 1);
    _levelObj->SetActive(hero != nullptr);
    if (hero) _levelTMP->SetText(ToText(hero->TotalLevel()));
    _favoriteImage->SetActive(isOwn && hero->IsFavorites);
    _representiveImage->SetActive(isOwn && Player().AccountInfo.IsRepresentative(_tid));
}

// Shows a hero by its table row alone, so marks that depend on an owned hero or a helper go off.
void CharacterCell::UpdateInfo(const CharacterCellData& data) {
    if (!ShowRow(data)) return;
    SetTeamDataSlot(-1);
    for (const Ref<Object>& mark :
         {_levelObj, _gradeObj, _storyObj, _helperDimd, _favoriteImage, _representiveImage})
        mark->SetActive(false);
}

void CharacterCell::SetInfoText() {
    if (const auto data = Record()) ShowInfoText(*data);
}

// The name label doubles as the sort value: power, grade or name. It overwrites the name that
// ShowRow wrote, so it must run after it.
void CharacterCell::ShowInfoText(const CharacterCellData& data) {
    const auto* row = Tables().Character_PC_Table().TryGetData(_tid);
    if (!row) return;
    const auto hero = HeroOfCard(data, _tid);
    if (_currentSortType == Consts::CharacterSortType::CombatPower) {
        // A helper brings its power along; a hero the player lacks is rated at the highest level
        // for its row.
        const int power = data.IsHelper() ? data.helperData->CombatPower
                          : hero          ? hero->GetCombatPower()
                                          : row->GetCombatPower(Utils::HighestLevel(*row));
        return _nameTMP->SetText(ToText(power));
    }
    if (data.IsHelper()) return _nameTMP->SetText(data.helperData->Name);
    const bool showsGrade = _currentSortType == Consts::CharacterSortType::Grade;
    _nameTMP->SetText(ExtensionMethod::ToTableText(
        showsGrade ? ExtensionMethod::ToGrade(hero ? hero->Grade : row->tier_grade) : row->str));
}

// An empty id, as UpdateData passes for helpers, hides the bonus. A value of 20 reads 20%.
void CharacterCell::SetIsEventCharacter(const std::string& eventTid) {
    const TableManager& tables = Tables();
    const Event_Bonus_Character_Table& bonuses = tables.Event_Bonus_Character_Table();
    _eventObj->SetActive(!eventTid.empty() && bonuses.IsBounusCharacter(eventTid, _tid));
    if (!_eventObj->ActiveSelf()) return;
    _eventTMP->SetText(ToText(bonuses.GetBonusValue(eventTid, _tid)) + "%");
    const auto* event = tables.Event_Story_Table()[eventTid];
    if (const auto* item = event ? tables.Item_Table()[event->event_bonus_item] : nullptr)
        ExtensionMethod::SetSprite(*_eventIcon, item->icon_id);
}

// False lifts the dim whatever had caused it, so call this before the steps that may dim the card.
void CharacterCell::SetActiveUsed(bool used) {
    _usedObj->SetActive(used);
    _dim->SetActive(used);
}

void CharacterCell::SetFavoriteState(bool isFavorite) {
    if (const auto hero = Player().CharacterInfo.GetSarn(_tid)) hero->IsFavorites = isFavorite;
    _favoriteImage->SetActive(isFavorite);
}

void CharacterCell::UpdateSelectUI() {
    const auto data = Record();
    if (!data) return;
    IsSelect = data->Selected;
    _selectedObj->SetActive(IsSelect);
    _selectText->SetText(ExtensionMethod::ToTableText(data->SelectText));
}

// It gives way to the reason why he can't fight, which stands in the same place.
void CharacterCell::UpdateSelectText() {
    const std::string textId = Record() ? Record()->SelectText : "";
    const bool isFree = !_usedObj->ActiveSelf() && !_helperDimd->ActiveSelf();
    _selectText->SetActive(isFree);
    _selectText->SetText(ExtensionMethod::ToTableText(textId));
    // Only adds the dim and never lifts it; SetActiveUsed does that.
    if (isFree && !textId.empty()) _dim->SetActive(true);
}

void CharacterCell::UpdateHelperIsUsed(bool isOn) { ShowHelperState(isOn, DisableHelperState::AlreadyUse); }

// Already used outranks same: the two share one mark, and this call would otherwise replace its
// text or hide it.
void CharacterCell::UpdateHelperIsSame(bool isOn) {
    if (Record() && !Record()->IsUsed) ShowHelperState(isOn, DisableHelperState::Same);
}

void CharacterCell::ShowHelperState(bool isOn, DisableHelperState state) {
    _helperDimd->SetActive(isOn);
    if (isOn)
        _helperInfoTMP->SetText(ExtensionMethod::ToTableText(GameInfoManager::GetDisableHelperString(state)));
}

void CharacterCell::SetIsAlreadySetUI(const CharacterCellData& data) {
    const HelperInfo& helpers = Player().HelperInfo;
    _alreadySettingObj->SetActive(Record() && Record()->IsAlreadySet &&
                                  !helpers.IsUsedHelper(data.helperTargetKey, data.helperSlot));
}

// -1 means no slot; any other number is written as it is, without adding one.
void CharacterCell::SetTeamDataSlot(int slot) {
    _connectSlotObj->SetActive(slot != -1);
    _connectedTMP->SetText(ToText(slot));
}

void CharacterCell::OnClickCell() {
    const auto data = Record();
    if (!data || _tid.empty()) return;
    // The story check comes first. For the player's heroes the callback gets null when the hero
    // isn't owned.
    if (data->IsStoryChatacter)
        Call(data->OnClickStorySarnCallback, data->StorySarnInfo);
    else if (data->IsHelper())
        ChooseHelper(data);
    else
        Call(data->OnClickCallback, HeroOfCard(*data, _tid));
}

// A hero that was borrowed before is asked for again only when its lender has made it stronger.
void CharacterCell::ChooseHelper(const std::shared_ptr<CharacterCellData>& data) {
    const GameInfoManager& player = Player();
    const bool isInTeam = data->IncludePartyIndex != -1 && !data->IsSame;  // and may leave it at any time
    // Once the daily limit is reached, only a helper already in the team still reacts.
    if (!isInTeam && player.HelperInfo.IsUseDailyMax()) return;
    // Copies the record and index, since the cell may hold another record when the reply arrives,
    // and looks the hero up only then, because borrowing may have put a new one there.
    const auto hand = [data, dataIndex = DataIndex()] {
        if (const auto hero = BorrowedHero(*data)) Call(data->OnClickHelperCallback, dataIndex, hero);
    };
    const auto known = BorrowedHero(*data);
    const auto lent = player.HelperInfo.GetClanHelperData(data->helperTargetKey, data->helperSlot);
    // If the known hero has 5000 power and the clan data says 5000, no request is needed; at 5200,
    // or with either missing, the server is asked.
    if (known && lent && lent->CombatPower == known->GetCombatPower()) return hand();
    RestApiManager::Instance()->RequestHelperChoose(
        player.ClanInfo.GetUserClanId(), data->helperTargetKey, data->helperSlot, *data->helperData,
        Guard(this, [hand](RestApiManager::JToken, bool isBorrowed) {
            if (isBorrowed) hand();
        }));
}

// Only the record changes; the card follows at the next UpdateSelectUI.
void CharacterCell::OnClickTeamSetting() {
    if (const auto data = Record()) data->Selected = true;
}

// Clears the flag in the record alone and leaves the slot mark to SetTeamDataSlot.
void CharacterCell::UnFormationTeam() {
    if (const auto data = Record()) data->Connected = false;
}
