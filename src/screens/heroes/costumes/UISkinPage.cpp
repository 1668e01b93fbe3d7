/*
 * Lets the player look through a hero's costumes on the lobby's model, put on one he has, or be
 * sent to where it can be got. Show borrows the lobby's hero and camera, brings up the background
 * and fills the list; choices then pass through UpdateSkinInfo, which sets _selectData and
 * _selectIsHold and from them the texts, marks, model and button. The button acts on the
 * _costumeState worked out there. Hide gives back the camera and Close also the hero, so the two
 * have to stay paired with Display and Show.
 */
#include "screens/heroes/costumes/UISkinPage.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/DateTime.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/LobbyController.h"
#include "screens/heroes/costumes/SkinListCell.h"
#include "screens/stage/popups/SmallPopups.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/heroes/LikeAbility_Talk_Reward_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using ExtensionMethod::ToTableText;

namespace {

bool IsOwnClothes(const Costume_TableData& costume) { return costume.cosutume_grade == "default"; }

// A costume without an end is for sale at any time; the others come with a season pass while it runs.
bool IsInSeasonPass(const Costume_TableData& costume) {
    // The text has the month before the day and a 24-hour clock. One that can't be parsed counts
    // as a season that is over.
    const auto end = DateTime::ParseExact(costume.end_time, "MM/dd/yyyy HH:mm");
    return end && ExtensionMethod::GetRemainTime(*end).Ticks() > 10;
}

// The affection at which the hero gives a costume; 0 for those that are sold.
int AffectionFor(const Costume_TableData& costume) {
    // Goes through the hero's affection steps in the table's order and returns the level of the
    // first whose two rewards contain the costume's item. Since 0 means that no step gives it,
    // callers can test the result as a condition.
    const auto& rewards = Tables().LikeAbility_Talk_Reward_Table();
    for (const std::string& tid : rewards.GetTidListByCharacter(costume.costume_character)) {
        const auto* step = rewards.TryGetData(tid);
        const auto items = Tables().Reward_Table().GetRewardItems(
            {step->likeability_reward_01, step->likeability_reward_02});
        if (std::ranges::count(items, costume.coustume_item_groupid) > 0) return step->likeability_lv;
    }
    return 0;
}

}  // namespace

// The hero's own clothes count as had as soon as the player has the hero. Others need the grade
// "cash" and at least one of their item in the player's possession; a costume of a further grade
// is never counted as had.
bool UISkinPage::IsWearing(const Costume_TableData& costume) {
    if (IsOwnClothes(costume)) return Player().CharacterInfo.GetSarn(costume.costume_character) != nullptr;
    return costume.cosutume_grade == "cash" && !costume.coustume_item_groupid.empty() &&
           Player().GetAmount(costume.coustume_item_groupid) > 0;
}

// An empty CostumeTid on the hero stands for his own clothes: then the "default" costume is the
// worn one and the rest are not. Without the hero nothing is worn.
bool UISkinPage::IsWorn(const Costume_TableData& costume) {
    const auto hero = Player().CharacterInfo.GetSarn(costume.costume_character);
    return hero && (hero->CostumeTid.empty() ? IsOwnClothes(costume) : hero->CostumeTid == costume.tid);
}

std::string UISkinPage::NameOf(const Costume_TableData& costume) {
    const std::string name = ToTableText(costume.costume_name);
    return name.empty() ? costume.tid + " 코스튬" : name;
}

void UISkinPage::Init() {
    UIBase::Init();
    _scroll->Init();
    _cells = _scroll->GetCellToList<SkinListCell>();
    for (const auto& cell : _cells) cell->SetCellDatas(_cellDatas);
}

// Passes the address of the row, not a copy, so the costume has to outlive the screen; a temporary
// must not be given here.
void UISkinPage::ShowPreview(const Costume_TableData& costume) {
    UIManager::Instance()->Show(
        "UISkinPreview",
        {{UIOption::Tid, costume.costume_character}, {UIOption::Data, &costume}, {UIOption::Bool, true}});
}

void UISkinPage::Show(const UIOptions& options) {
    _characterTid = options.Get(UIOption::Tid).Get<std::string>();
    _showData = options.Get(UIOption::Data).Get<const Costume_TableData*>();
    _isHideBtn = options.Get(UIOption::Bool).Get<bool>();
    LobbyController* lobby = LobbyController::Instance();
    // The hero's place is taken only if nobody else holds it already, and the flag remembers this
    // so that Close ends just the mode that this page began.
    _hasLobbyHero = lobby && !lobby->IsTempCharacterMode();
    if (_hasLobbyHero) lobby->StartTempCharacterMode();
    // The background has to be up before the list is filled, because UpdateSkinInfo looks for it
    // in sight to give it the first costume's picture.
    StandBeforeHero();
    SetCostumeLists();
}

void UISkinPage::StandBeforeHero() {
    UIManager::Instance()->Show<UISkinPageBG>({{UIOption::Tid, _characterTid}});
    if (LobbyController* lobby = LobbyController::Instance()) lobby->SwithCamera(true);
}

void UISkinPage::Display() {
    UIBase::Display();
    StandBeforeHero();
}

void UISkinPage::Hide() {
    // A page that is already hidden has given the camera back. Without this test a second Hide,
    // such as the one in Close, would switch it off under whichever screen uses it now.
    if (ActiveSelf()) LeaveHero();
    UIBase::Hide();
}

void UISkinPage::LeaveHero() {
    UIManager::Instance()->Close<UISkinPageBG>();
    LobbyController* lobby = LobbyController::Instance();
    if (!lobby) return;
    lobby->SwithCamera(false);
    lobby->AdllInteractionSoundOff();
}

// The lobby has its camera and its hero again before anything else is shown.
void UISkinPage::Close(bool needCached) {
    Hide();
    LobbyController* lobby = LobbyController::Instance();
    // The exchange clears the flag, so closing twice can't end a mode that another screen has
    // started since.
    if (std::exchange(_hasLobbyHero, false) && lobby) lobby->EndTempCharacterMode();
    UIBase::Close(needCached);
}

void UISkinPage::Refresh() {
    UIBase::Refresh();
    // Finds the chosen costume by its address and asks anew whether the player has it, as the
    // stored answer may be out of date. Going through UpdateSkinInfo also puts the model and the
    // background back to this costume.
    for (int index = 0; index < std::ssize(_cellDatas); ++index)
        if (const auto* costume = _cellDatas[index]->CostumeData; costume == _selectData)
            return UpdateSkinInfo(*costume, index, IsWearing(*costume));
}

// It begins with the costume that it was asked for or with the one that is worn: whichever comes later.
void UISkinPage::SetCostumeLists() {
    const auto hero = Player().CharacterInfo.GetSarn(_characterTid);
    const auto& costumes = Tables().Costume_Table().GetDatas(_characterTid);
    _cellDatas.clear();
    int first = 0;
    for (const Costume_TableData* costume : costumes) {
        // Own clothes, with an empty CostumeTid, don't count here, so such a hero begins at 0
        // unless a costume was asked for. The size before the push is the row's place: with the
        // asked one at 1 and the worn one at 3, first becomes 1 and then 3.
        const bool isWorn = hero && !hero->CostumeTid.empty() && hero->CostumeTid == costume->tid;
        if (isWorn || (_showData && _showData->tid == costume->tid))
            first = static_cast<int>(_cellDatas.size());
        _cellDatas.push_back(std::make_shared<SkinListCellData>(
            SkinListCellData{costume, false, [this](const Costume_TableData& chosen, int index, bool isHeld) {
                                 UpdateSkinInfo(chosen, index, isHeld);
                             }}));
    }
    // Forgets the former choice, so that with an empty list both buttons find nothing to act on.
    _selectData = nullptr;
    _scroll->ActivateCells(static_cast<int>(costumes.size()));
    _confirmBtn->SetActive(!costumes.empty() && !_isHideBtn);
    if (const auto* costume = ItemAt(costumes, first)) UpdateSkinInfo(*costume, first, IsWearing(*costume));
}

// The one way to change the choice, used by clicks, by Refresh and by the first filling. The index
// has to be the costume's place in _cellDatas, since the mark goes by it, and isHeld is stored as
// given, without another check.
void UISkinPage::UpdateSkinInfo(const Costume_TableData& costume, int index, bool isHeld) {
    _selectData = &costume;
    _selectIsHold = isHeld;
    _nameTMP->SetText(NameOf(costume));
    _descTMP->SetText(ToTableText(costume.costume_desc));
    for (int place = 0; const auto& record : _cellDatas) record->IsSelect = place++ == index;
    _scroll->UpdateAllActivedCellData();
    _detailBtnObj->SetActive(!costume.costume_illust.empty());
    // Needs _selectData and _selectIsHold, which are set above.
    UpdateSkinState();
    if (LobbyController* lobby = LobbyController::Instance()) {
        lobby->SetCharacter(costume.costume_art_01, true);
        lobby->ActiveDissolve(true);
    }
    if (auto* background = UIManager::Instance()->GetUIInSight<UISkinPageBG>())
        background->SetCharacterImg(costume.costume_icon);
}

void UISkinPage::UpdateSkinState() {
    const bool isOwnHero = Player().CharacterInfo.HasSarn(_characterTid);
    // A costume that the player has for a hero he lacks is also nothold: it can't be put on, and
    // GoToStore then answers with a message instead of opening a store.
    _costumeState = !isOwnHero || !_selectIsHold ? COSTUME_STATE::nothold
                    : IsWorn(*_selectData)       ? COSTUME_STATE::wearing
                                                 : COSTUME_STATE::wear;
    const char* label = _costumeState == COSTUME_STATE::nothold   ? "str_ui_costume_button_06"
                        : _costumeState == COSTUME_STATE::wearing ? "str_ui_costume_button_01"
                                                                  : "str_ui_costume_button_05";
    _onBtnTMP->SetText(ToTableText(label));
}

void UISkinPage::OnClickConfirm() {
    if (!_selectData) return;
    if (_costumeState == COSTUME_STATE::wear) return Wear();
    if (_costumeState == COSTUME_STATE::wearing) return Toast("str_ui_costume_errer_01");
    GoToStore();
}

void UISkinPage::Wear() {
    // One change at a time: a click while the last request is still running is dropped.
    if (!_change.Ended()) return;
    // The state is worked out again only after the answer, and for the costume chosen by then,
    // which may differ from the one that was sent. The cells are redrawn because the badge moves
    // from one to another.
    _change = Session().RequestCharacterSetCostume(_selectData->tid, Guard(this, [this] {
                                                       Toast("str_ui_costume_errer_02");
                                                       UpdateSkinState();
                                                       _scroll->UpdateAllActivedCellData();
                                                   }));
}

void UISkinPage::GoToStore() const {
    // One's own clothes come with the hero, and what the player has already waits for him.
    if (IsOwnClothes(*_selectData) || _selectIsHold) return Toast("str_ui_costume_errer_03");
    // A gift of affection isn't sold, so a level of 5, say, is named in the message and no store
    // opens; 0 goes on to the sales below.
    if (const int level = AffectionFor(*_selectData))
        return Toast(ExtensionMethod::ToTableArgs("str_ui_costume_errer_04", {level}));
    UIManager& screens = *UIManager::Instance();
    const auto openStore = [&](const char* shelf) {
        screens.Show("UIStore", {{UIOption::Index, "cash"}, {UIOption::Tid, shelf}});
    };
    // The empty end has to be tested first: IsInSeasonPass can't parse it and would treat a
    // costume that is always for sale as one whose season is over.
    if (_selectData->end_time.empty())
        openStore("store_costume_01");
    else if (IsInSeasonPass(*_selectData))
        screens.Show("UISeasonPass");
    else
        openStore("store_character_01");
}

void UISkinPage::OnClickShowDetail() {
    if (_selectData && !_selectData->costume_illust.empty())
        UIManager::Instance()->Show<UIPopupSkinIllust>({{UIOption::Name, _selectData->costume_illust}});
}

void UISkinPageBG::Show(const UIOptions& options) {
    // Sets just the name; the picture follows from UpdateSkinInfo through SetCharacterImg. An
    // unknown hero leaves the text as it was.
    const auto* hero =
        Tables().Character_PC_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    if (hero) _characterName->SetText(ToTableText(hero->str));
}

void UISkinPageBG::SetCharacterImg(const std::string& sprite) {
    ExtensionMethod::SetSprite(*_characterImg, sprite);
}
