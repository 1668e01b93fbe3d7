/*
 * Lets the player choose presents for a hero, sends them to the server and shows how his affection
 * rises. The selected counts live in the gift data itself; cells, automatic selection, preview and
 * request all work on that one list. When the reply comes, the hero's state is compared with the
 * level kept by the last UpdateData, a rise opens the result popup, and the list is built anew. A
 * second popup buys the day's gifts back and has the first refresh its count when it closes.
 */
#include "messenger/UIPopupGiveGift.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/ui/Slider.h"
#include "messenger/LikeabilityItemCell.h"
#include "messenger/SlideOut.h"
#include "messenger/UILikeabilityUpResultInfo.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/helpers/LeastWaste.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Item_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/heroes/LikeAbility_Sound_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;
using ExtensionMethod::JToken;

namespace {

const LikeAbility_Level_Table& Levels() { return Tables().LikeAbility_Level_Table(); }
int GiftsADay() { return Define("qn_gift_reset").opt_01_int; }
int ResetPrice() { return Define("qn_gift_reset_price").opt_01_int; }

// A hero without an affection entry has none left, so TakesGifts refuses him any present.
int LeftGifts(const std::string& heroTid) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(heroTid);
    return affection ? affection->LeftGiftCount() : 0;
}

int ExperienceOf(const std::string& heroTid) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(heroTid);
    return affection ? affection->CumulativeExp : 0;
}

// Whether any more would be lost, which the player is told.
bool IsHighest(int exp) {
    // Shows the toast itself, so a caller only has to return.
    if (Levels().GetLevelByTotalExp(exp) < Levels().GetMaxLevel()) return false;
    Toast("str_ui_talk_gift_highest");
    return true;
}

// An item missing from the table counts as grade 0.
int GradeOf(const LikeabilityItemCellData& gift) {
    const auto* item = Tables().Item_Table().TryGetData(gift.Tid);
    return item ? item->item_grade : 0;
}

}  // namespace

void UIPopupGiveGift::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<LikeabilityItemCell>()) {
        cell->SetCellDatas(_dataList);
        cell->OnSelectedCountChanged = [this](LikeabilityItemCellData& gift) { OnSelected(gift); };
    }
    // The bar shows a share of the current level, from 0 to 1.
    _expBarSlider->SetMax(1);
}

void UIPopupGiveGift::Show(const UIOptions& options) {
    const Value* hero = options.Find(UIOption::Tid);
    if (!hero) return Close(true);
    _characterTid = hero->Get<std::string>();
    if (const Value* onClose = options.Find(UIOption::OnClickClosed))
        _onClose = onClose->Get<std::function<void()>>();
    UpdateData();
    UpdateUI();
}

// Rebuilds the list with fresh gift data and remembers level and total as they are now. OnGiven
// needs the old values, so it must do its comparison before calling this.
void UIPopupGiveGift::UpdateData() {
    _dataList.clear();
    const auto& favourites = Tables().LikeAbility_Item_Table().GetDatasByCharacter(_characterTid);
    for (const auto& row : Tables().LikeAbility_Item_Table().DataArray()) {
        // Compares addresses: the favourites point at rows of this same table, so row has to stay
        // a reference and not become a copy.
        const bool isFavourite = std::ranges::find(favourites, &row) != favourites.end();
        _dataList.push_back(std::make_shared<LikeabilityItemCellData>(
            row.tid, isFavourite ? row.likeability_item_exp_bonus : row.likeability_item_exp, isFavourite));
    }
    // Grade goes before worth: a grade 3 gift worth 20 stands above a grade 2 gift worth 50. Equal
    // ones keep the order of the table.
    StableSort(_dataList, [](const auto& a, const auto& b) {
        const int gradeA = GradeOf(*a), gradeB = GradeOf(*b);
        return gradeA != gradeB ? gradeA > gradeB : a->Exp > b->Exp;
    });
    if (const auto* affection = Player().LikeAbilityinfo.TryGetData(_characterTid)) {
        _beforeLevel = affection->Level;
        _beforeTotalExp = affection->CumulativeExp;
    }
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UIPopupGiveGift::UpdateUI() {
    UpdateRankUI();
    ExtensionMethod::ToTableText(*_resetCountTmp, "str_ui_talk_gifts_left",
                                 {LeftGifts(_characterTid), GiftsADay()});
}

// Previews the affection as if the selected gifts had been given already, so it has to run after
// every change of a count.
void UIPopupGiveGift::UpdateRankUI() {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(_characterTid);
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    if (!affection || !hero) return;
    const int added = GetTotalGiftExp(), total = affection->CumulativeExp + added;
    const int level = Levels().GetLevelByTotalExp(total);
    // If level 3 starts at 200 and spans 100, a total of 250 shows 50/100 and fills half the bar.
    const int exp = total - Levels().GetTotalExpByLevel(level), span = Levels().GetExpByLevel(level);
    const bool isHighest = level >= Levels().GetMaxLevel();

    // More than decoration: OnClickGiveGiftButton reads this object's active state to tell that
    // nothing is selected.
    _giveGiftDimmedObject->SetActive(added < 1);
    _giftExpTmp->SetActive(added > 0);
    ExtensionMethod::ToTableText(*_giftExpTmp, "str_ui_talk_gift_exp", {added});
    ExtensionMethod::ToTableText(*_characterNameTmp, hero->str);
    ExtensionMethod::SetSprite(*_portraitIllustImage, hero->char_icon_square_01);
    _likeLevelTmp->SetText(ToText(affection->Level));
    _likeLevelBeforeTmp->SetText(ExtensionMethod::ToLevelText(affection->Level));
    _likeLevelAfterTmp->SetText(ExtensionMethod::ToLevelText(level));
    _likeExpTmp->SetText(isHighest ? ExtensionMethod::ToTableText("str_ui_hero_highest_level")
                                   : fmt::format("{}/{}", exp, span));
    // The highest level shows a full bar, and so does a level without a span, which would
    // otherwise divide by zero.
    _expBarSlider->SetValue(isHighest || span == 0 ? 1 : static_cast<float>(exp) / static_cast<float>(span));
}

// Summed in 64 bits, since worth times count may exceed an int; the result is limited to what an
// int can hold.
int UIPopupGiveGift::GetTotalGiftExp() const {
    std::int64_t exp = 0;
    for (const auto& gift : _dataList) exp += std::int64_t{gift->Exp} * gift->SelectedCount;
    return SaturatingCast<int>(exp);
}

int UIPopupGiveGift::SelectedGifts() const {
    int count = 0;
    for (const auto& gift : _dataList) count += gift->SelectedCount;
    return count;
}

// The count is the whole selection, not what is being added to it.
bool UIPopupGiveGift::TakesGifts(int count) const {
    const int left = LeftGifts(_characterTid);
    if (count <= left) return true;
    Toast(left > 0 ? ExtensionMethod::ToTableArgs("str_ui_talk_34", {left}) : "str_ui_talk_gifts_over");
    return false;
}

// What lies wholly beyond the highest level would be lost.
void UIPopupGiveGift::OnSelected(LikeabilityItemCellData& gift) {
    // A gift worth nothing is left alone, as the division below needs a worth above 0.
    if (const auto* affection = Player().LikeAbilityinfo.TryGetData(_characterTid);
        affection && gift.Exp > 0) {
        // With the highest level at 1000, a total of 900 and four gifts of 40, 60 lie beyond. 60 /
        // 40 takes one back and three stay, for 1020: the third still helps to cross the limit, a
        // fourth would add nothing. Only the gift just changed is reduced, and never below 0.
        const std::int64_t beyond = std::int64_t{affection->CumulativeExp} + GetTotalGiftExp() -
                                    Levels().GetTotalExpByLevel(Levels().GetMaxLevel());
        if (beyond >= 0)
            gift.SelectedCount =
                SaturatingCast<int>(std::max<std::int64_t>(gift.SelectedCount - beyond / gift.Exp, 0));
    }
    UpdateRankUI();
}

// Adds what reaches the next level with the least waste, or all that there is, as far as the day allows.
void UIPopupGiveGift::OnClickAutoSelectButton() {
    // Counts what is already selected, so each further click aims at the level after the one
    // already reached.
    const int exp = ExperienceOf(_characterTid) + GetTotalGiftExp();
    if (IsHighest(exp) || !TakesGifts(SelectedGifts() + 1)) return;
    // There is a next level, because IsHighest has returned otherwise. At 250 with the next level
    // starting at 300, 50 are needed.
    const int need = Levels().GetTotalExpByLevel(Levels().GetLevelByTotalExp(exp) + 1) - exp;

    auto gifts = _dataList;
    // Favourites come first, so among gifts of equal worth they are used up before the others.
    StableSort(gifts, [](const auto& a, const auto& b) {
        return a->IsFavorite != b->IsFavorite ? a->IsFavorite : a->Exp > b->Exp;
    });
    const auto available = [](const LikeabilityItemCellData& gift) {
        return Player().GetAmount(gift.Tid) - gift.SelectedCount;
    };
    // Gifts of equal worth are interchangeable for the calculation and go into one entry: 3 of one
    // kind and 4 of another, each worth 20, become 7 of worth 20.
    std::vector<ThingsOfOneWorth> worths;
    for (const auto& gift : gifts) {
        if (available(*gift) < 1) continue;
        const auto same = std::ranges::find(worths, gift->Exp, &ThingsOfOneWorth::Worth);
        if (same == worths.end())
            worths.push_back({gift->Exp, available(*gift)});
        else
            same->Count += available(*gift);
    }
    const std::vector<int> choice = ChooseWithLeastWaste(worths, need);
    // At least 1 here, because TakesGifts has accepted one more than the selection. It keeps left
    // from going negative, which the clamp below relies on.
    int allowed = LeftGifts(_characterTid) - SelectedGifts();
    for (std::size_t i = 0; i < worths.size(); ++i) {
        // The choice knows nothing of the daily limit, so it is cut here: 5 chosen with 3 allowed
        // gives 3, and later worths get none.
        int left = std::min(choice[i], allowed);
        allowed -= left;
        for (const auto& gift : gifts) {
            if (gift->Exp != worths[i].Worth) continue;
            // Spreads the number over the kinds of this worth in sorted order: 5 wanted with 3 of
            // the first kind available takes 3 there and 2 from the next.
            const int taken = std::clamp(available(*gift), 0, left);
            gift->SelectedCount += taken;
            left -= taken;
        }
    }
    // The counts were changed behind the cells' backs, so the visible ones have to be drawn again.
    _recycleScroll->UpdateAllActivedCellData();
    UpdateRankUI();
}

void UIPopupGiveGift::OnClickGiveGiftButton() {
    // Looks at the affection without the selection, so gifts that would themselves reach the
    // highest level can still be given.
    if (IsHighest(ExperienceOf(_characterTid))) return;
    if (_giveGiftDimmedObject->ActiveSelf()) return Toast("str_ui_talk_24");
    // While a request is under way another click does nothing, so the same selection isn't sent
    // twice.
    if (!TakesGifts(SelectedGifts()) || !_request.Ended()) return;
    ItemEntries gifts;
    for (const auto& gift : _dataList)
        if (gift->SelectedCount > 0) gifts.push_back(CountedItem(gift->Tid, gift->SelectedCount));
    _request = RestApiManager::Instance()->AddExpLikeAbility(
        _characterTid, "gift", gifts, Guard(this, [this](JToken reply) { OnGiven(reply); }));
}

void UIPopupGiveGift::OnGiven(JToken reply) {
    StopVoices();
    const auto* affection = Player().LikeAbilityinfo.TryGetData(_characterTid);
    const auto* sounds = Tables().LikeAbility_Sound_Table().GetDataByCharacter(_characterTid);
    // The player's state already holds the new level here, while _beforeLevel is still the one
    // from before the gift.
    const bool isLevelUp = affection && affection->Level > _beforeLevel;
    if (isLevelUp) ShowLikeabilityLevelup(reply);
    if (sounds)
        AudioManager::Instance()->PoolPlayAudio(isLevelUp ? sounds->likeability_up_sound
                                                          : sounds->gift_sound);
    // Comes last, because it overwrites the old level and total that the lines above have used.
    UpdateData();
    UpdateUI();
}

void UIPopupGiveGift::ShowLikeabilityLevelup(JToken reply) {
    UILikeabilityUpResultInfo::ShowFor(_characterTid, _beforeTotalExp, reply);
}

// Stops both voices, since nothing records which one was played.
void UIPopupGiveGift::StopVoices() const {
    if (const auto* sounds = Tables().LikeAbility_Sound_Table().GetDataByCharacter(_characterTid))
        for (const std::string& voice : {sounds->gift_sound, sounds->likeability_up_sound})
            AudioManager::Instance()->StopAudio(voice);
}

void UIPopupGiveGift::OnClickResetButton() {
    if (IsHighest(ExperienceOf(_characterTid))) return;
    // The count can be bought back only when none is left.
    if (const int left = LeftGifts(_characterTid); left > 0)
        return Toast(ExtensionMethod::ToTableArgs("str_ui_talk_34", {left}));
    UIManager::Instance()->Show<UIPopupGiftCountReset>(
        {{UIOption::Tid, _characterTid},
         {UIOption::Callback, std::function<void()>(Guard(this, [this] { UpdateUI(); }))}});
}

void UIPopupGiveGift::OnClickClose() {
    // A second click during the slide is ignored, so the animation doesn't start over.
    if (!_animationRoutine.Running()) _animationRoutine.Restart(*this, CloseRoutine());
}

// Closes only once the page is out of sight; calling Close directly skips the slide.
Routine UIPopupGiveGift::CloseRoutine() {
    co_await SlideOut(_slideAnimator);
    Close(true);
}

void UIPopupGiveGift::Close(bool needCached) {
    UIBase::Close(needCached);
    StopVoices();
    Call(_onClose);
}

void UIPopupGiftCountReset::Show(const UIOptions& options) {
    const Value* hero = options.Find(UIOption::Tid);
    if (!hero) return Close(true);
    _characterTid = hero->Get<std::string>();
    if (const Value* onClose = options.Find(UIOption::Callback))
        _onClose = onClose->Get<std::function<void()>>();
    UpdateUI();
}

void UIPopupGiftCountReset::UpdateUI() {
    if (const auto* item = Tables().Item_Table().TryGetData("i_cash")) {
        for (const auto& icon : _costTypeImageArray) ExtensionMethod::SetSprite(*icon, item->icon_id);
        _costTmp->SetText(ToText(ResetPrice(), "N0"));
        _totalAmountTmp->SetText(ToText(Player().GetAmount("i_cash"), "N0"));
    }
    ExtensionMethod::ToTableText(*_beforeGiftCountTmp, "str_ui_talk_gifts_left",
                                 {LeftGifts(_characterTid), GiftsADay()});
    // Buying restores the whole day's allowance, so the same number stands for what is left and
    // for the limit.
    ExtensionMethod::ToTableText(*_afterGiftCountTmp, "str_ui_talk_gifts_left", {GiftsADay(), GiftsADay()});
}

void UIPopupGiftCountReset::OnClickOk() {
    // Checked before sending, so a player who is short of i_cash gets the toast and no request
    // goes out.
    if (Player().GetAmount("i_cash") < ResetPrice()) return Toast("str_ui_shop_failed_enoughgoods");
    if (!_request.Ended()) return;
    // The content of the reply isn't used; closing runs the callback, through which the gift popup
    // refreshes its count.
    _request = RestApiManager::Instance()->ResetLikeAbility(_characterTid,
                                                            Guard(this, [this](JToken) { Close(true); }));
}

// The callback runs however the popup closes, whether or not something was bought.
void UIPopupGiftCountReset::Close(bool needCached) {
    UIBase::Close(needCached);
    Call(_onClose);
}
