/*
 * Shows the season passes the player takes part in, one per tab, with level, experience, time left
 * and the rewards of each level. _passTabIndex selects the pass, and Selected and Progress derive
 * the rest from it on each call. ShowPass rebuilds the level list and then the widgets that read
 * it; Redraw serves when only progress has changed. Claims and purchases go to the server or the
 * buy pop-up and come back through Redraw. Beside the list stands a highlight cell, which is
 * recomputed on each scroll.
 */
#include "screens/store/pass/UISeasonPass.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/store/pass/SeasonPassCells.h"
#include "screens/store/pass/UIPopupBuySeasonPass.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using namespace ExtensionMethod;

void UISeasonPass::Init() {
    UIBase::Init();
    _passTabScroll->Init();
    for (const auto& cell : _passTabScroll->GetCellToList<SeasonPassTabCell>()) {
        // The cells of both lists share the screen's lists, so these are cleared and refilled in
        // place.
        cell->SetCellDatas(_passTabDataList);
        cell->OnClickTab = [this](int index) { OnClickTab(index); };
    }
    _passScroll->Init();
    // This cell stands outside the list but can claim too, so it needs the same callback as the
    // cells inside.
    _highlightRewardCell->OnRewardReceive = [this] { Redraw(); };
    for (const auto& cell : _passScroll->GetCellToList<SeasonPassCell>()) {
        cell->SetCellDatas(_passDataList);
        cell->OnRewardReceive = [this] { Redraw(); };
    }
    _passScroll->ScrollRect()->OnValueChanged.Add(this, &UISeasonPass::ShowNextHighlight);
}

void UISeasonPass::Show(const UIOptions& options) {
    UpdateTabs();
    const Value index = options.Get(UIOption::Index), tid = options.Get(UIOption::Tid);
    // Index wins over Tid. Without either, or with a Tid that has no tab, the first tab opens.
    int wanted = index.IsAbsent() ? 0 : index.Get<int>();
    if (index.IsAbsent() && !tid.IsAbsent())
        for (int i = 0; const auto& tab : _passTabDataList) {
            if (tab->GroupId == tid.Get<std::string>()) wanted = i;
            ++i;
        }
    OnClickTab(wanted);
}

void UISeasonPass::Refresh() {
    UIBase::Refresh();
    UpdateTabs();
    // ShowPass is called rather than OnClickTab, so a refresh doesn't move the list to a claimable
    // level.
    ShowPass(_passTabIndex);
}

void UISeasonPass::UpdateTabs() {
    _passTabDataList.clear();
    // Only passes for which the player has progress get a tab.
    for (const auto* pass : Tables().Pass_Table().GetPassDataList())
        if (Player().EventInfo.GetPassData(pass->group_id))
            _passTabDataList.push_back(
                std::make_shared<SeasonPassTabCellData>(SeasonPassTabCellData{pass->group_id, false}));
    _passTabScroll->ActivateCells(static_cast<int>(_passTabDataList.size()));
}

// Gives an empty string when there are no tabs; the callers then find no pass and leave early.
std::string UISeasonPass::Selected() const {
    const auto tab = ItemAt(_passTabDataList, _passTabIndex);
    return tab ? tab->GroupId : "";
}

// Looked up on each call. Code that runs after a request asks again and doesn't reuse a pointer
// from before it.
const PassData* UISeasonPass::Progress() const { return Player().EventInfo.GetPassData(Selected()); }

void UISeasonPass::OnClickTab(int index) {
    ShowPass(index);
    FocusRewardScroll();
}

void UISeasonPass::ShowPass(int index) {
    const int last = static_cast<int>(_passTabDataList.size()) - 1;
    // Without tabs last is -1; the inner max keeps the upper bound at 0, since std::clamp requires
    // that it not be below the lower one.
    _passTabIndex = std::clamp(index, 0, std::max(last, 0));
    for (int i = 0; const auto& tab : _passTabDataList) tab->IsSelected = i++ == _passTabIndex;
    _passTabScroll->UpdateAllActivedCellData();
    // The order matters: UpdateUI and ShowNextHighlight read _passDataList for the present level,
    // the number of levels and the headline, so the list must already belong to the new pass.
    UpdateData();
    UpdateUI();
    ShowNextHighlight({});
}

void UISeasonPass::UpdateData() {
    _passDataList.clear();
    if (const auto* pass = Tables().Pass_Table().GetPassData(Selected()))
        for (const auto* level : Tables().Pass_Reward_Table().GetDatasByGroupId(pass->pass_reward_group))
            _passDataList.push_back(
                std::make_shared<SeasonPassCellData>(SeasonPassCellData{pass->group_id, level}));
    _passScroll->ActivateCells(static_cast<int>(_passDataList.size()));
}

// After the player has taken or bought something.
void UISeasonPass::Redraw() {
    // The level records only point to table rows, which a claim or purchase doesn't change.
    // Drawing the cells again is enough, without UpdateData.
    UpdateUI();
    _passScroll->UpdateAllActivedCellData();
    ShowNextHighlight({});
}

void UISeasonPass::UpdateUI() {
    const auto* pass = Tables().Pass_Table().GetPassData(Selected());
    const PassData* progress = Progress();
    // Set before the return below, so that without a pass the button for taking everything is
    // dimmed.
    _receiveAllDimmedObject->SetActive(!progress || !progress->HasUnclaimedReward());
    SetShown(_cheatObject, Player().UseCheat);
    // Timer uses Progress without a null check, so it is started only past this point.
    if (!pass || !progress) return;
    UpdateExpUI(*progress);
    UpdateInfoUI(*pass);
    _timerRoutine.Restart(*this, Timer());
}

const Pass_Reward_TableData* UISeasonPass::PresentLevel(const PassData& progress) const {
    // Level 7 is at index 6. Level 0 is raised to 1 and so uses the first row; a level past the
    // list gives null.
    const auto row = ItemAt(_passDataList, std::max(progress.Level, 1) - 1);
    return row ? row->Reward : nullptr;
}

void UISeasonPass::UpdateExpUI(const PassData& progress) {
    const auto* level = PresentLevel(progress);
    const bool isLast = progress.Level >= std::ssize(_passDataList);
    // At the last level nothing more is needed, and the text below becomes "MAX".
    const int needed = level && !isLast ? level->pass_exp : 0;
    const int cycle = level ? level->pass_cumulative_exp : 0;
    // Shows only the part within the current cycle: 250 with a cycle of 100 gives 50. A cycle of 0
    // keeps the raw value and avoids a division by zero.
    const int shown = cycle > 0 ? progress.CumulativeExp % cycle : progress.CumulativeExp;
    ToTableArgs(*_passLevelTmp, {progress.Level});
    ToTableArgs(*_passExpTmp, {shown, needed});
    if (isLast) _passExpTmp->SetText("MAX");
    ShowProgress(*_passExpSlider, shown, needed);
}

void UISeasonPass::UpdateInfoUI(const Pass_TableData& pass) {
    _infoImage->SetActive(!pass.pass_char_img.empty());
    SetSprite(*_infoImage, pass.pass_char_img);
    const auto* costume = Tables().Costume_Table().TryGetData(pass.costume_tid);
    const auto* item = costume ? Tables().Item_Table().TryGetData(costume->coustume_item_groupid) : nullptr;
    // Depends on the costume alone, so the button appears even when the costume's item has no row
    // and the headline is used for the name.
    _seeMoreButtonObject->SetActive(costume != nullptr);
    // ShowHeadline may switch the image on again for a hero, so it has to come after the image was
    // set above.
    item ? _infoNameTmp->SetText(ToTableText(item->item_name_text_id)) : ShowHeadline(pass);
}

// A pass without a costume is about what its tenth level brings.
void UISeasonPass::ShowHeadline(const Pass_TableData& pass) {
    constexpr int level = 10;
    // Level 10 is at index 9. A shorter pass has no such row, and the name below falls back to
    // that of the pass.
    const auto row = ItemAt(_passDataList, level - 1);
    const auto* reward =
        row ? Tables().Reward_Table().GetRewardDataByGroupId(row->Reward->paid_reward) : nullptr;
    const auto* item = reward ? Tables().Item_Table().TryGetData(reward->item_tid) : nullptr;
    const auto* hero =
        item ? Tables().Character_PC_Table().TryGetData(item->item_acquire_effect_value) : nullptr;
    // Tries the hero's name, then the item's, then the pass's.
    _infoNameTmp->SetText(ToTableText(hero ? hero->str : item ? item->item_name_text_id : pass.pass_name));
    if (!hero) return;
    _infoImage->SetActive(true);
    SetSprite(*_infoImage, hero->char_icon_square_01);
}

// Brings the first level into sight that has something to take, or else the next one.
void UISeasonPass::FocusRewardScroll() {
    const PassData* progress = Progress();
    if (!progress || _passDataList.empty()) return;
    const int last = static_cast<int>(_passDataList.size());
    int level = 1;
    while (level < last && level <= progress->Level && progress->Normal.Contains(level) &&
           (progress->BuyType == "free" || progress->Premium.Contains(level)))
        ++level;
    _passScroll->FocusLine(level - 1);
    ShowNextHighlight({});
}

// Beside the list stands the next level that ends ten, until the list itself shows its last one.
void UISeasonPass::ShowNextHighlight(glm::vec2) {
    const RectTransform* content = _passScroll->ContentRect();
    if (!content) return;
    const auto count = static_cast<int>(_passDataList.size());
    const float gap = _passScroll->Spacing().x, step = _passScroll->GetCellObjectWidth() + gap;
    // The right edge of the view, measured from the start of the content. Scrolling right makes
    // the content's x negative: a view 500 wide with x at -300 ends at 800.
    const float end = RectTransform::Of(_passScroll->GetObject()).Width() - content->AnchoredPosition().x;
    constexpr float Rounding = 1;
    // The last cell has no gap after it, so one is added: with cells of 90 and gaps of 10, three
    // cells end at 290, and 290 + 10 fills three steps of 100. Rounding keeps a tiny shortfall
    // from losing a cell. A step of 0 counts as all in sight and hides the highlight.
    const int inSight = step > 0 ? static_cast<int>((end + gap + Rounding) / step) : count;
    _highlightRewardCell->SetActive(inSight < count);
    if (inSight >= count) return;
    // With an interval of 10, 8 cells in sight give index 9, level 10, and 10 in sight give index
    // 19, level 20. If the list ends sooner, the last level is used: with 25 levels, 29 becomes
    // 24.
    const int next = (inSight / _highlightInterval + 1) * _highlightInterval - 1;
    _highlightRewardCell->UpdateUI(*_passDataList[std::min(next, count - 1)]);
}

Routine UISeasonPass::Timer() {
    // The end is read once, so UpdateUI restarts the routine when another pass is shown.
    const DateTime end(Progress()->End);
    co_await WhileTimeIsLeft(end, [&] {
        _passRemainTimeTmp->SetText(TimeLeftText(ToTableText("str_ui_time_count_mod_02"), end));
    });
    _passRemainTimeTmp->SetText(ToTableText("str_account_gameovertitle"));
}

void UISeasonPass::OnClickReceiveAllButton() {
    if (!Progress()) return;
    if (!Progress()->HasUnclaimedReward()) return Toast("str_ui_post_receive_deny_06");
    Session().RequestGetNowTime(Guard(this, [this] {
        // Progress is read again after the wait. Both ends are tested with the fetched time: the
        // start is included, the end is not, and before the start nothing happens.
        const PassData* progress = Progress();
        const std::int64_t now = Player().NowTime().Ticks();
        if (!progress || now < progress->Start) return;
        if (now >= progress->End) return TellItIsOver();
        Session().GetAllPassReward(Selected(), Guard(this, [this](JToken) {
                                       Redraw();
                                       FocusRewardScroll();
                                   }));
    }));
}

// The server mails what is left of a pass, and begins the next one.
void UISeasonPass::TellItIsOver() {
    // The message waits for the server's answer, and the same tab is then drawn again from the
    // progress held by that time.
    Session().EventCheck(Guard(this, [this](JToken) {
        Toast("str_ui_pass_over");
        OnClickTab(_passTabIndex);
    }));
}

void UISeasonPass::OnClickBuyPassButton() {
    if (!Progress()) return;
    const auto bought = Guard(this, [this] { Redraw(); });
    // Wrapped as std::function<void()> because the pop-up reads the option as exactly that type.
    UIManager::Instance()->Show<UIPopupBuySeasonPass>(
        {{UIOption::GroupId, Selected()}, {UIOption::Action, std::function<void()>(bought)}});
}

void UISeasonPass::OnClickSarnPassDescPopup() {
    UIManager::Instance()->Show<SarnPassDescPopup>({{UIOption::Tid, Selected()}});
}

void UISeasonPass::OnClickSeeMoreButton() {
    const auto* pass = Tables().Pass_Table().GetPassData(Selected());
    // The same condition shows or hides the button, so a pass without a costume opens no preview.
    const auto* costume = pass ? Tables().Costume_Table().TryGetData(pass->costume_tid) : nullptr;
    if (costume) UISkinPage::ShowPreview(*costume);
}

void UISeasonPass::OnClickLevelup() {
    const PassData* progress = Progress();
    // Adds as much as the present level's row asks for, regardless of what has been gathered
    // already.
    if (const auto* level = progress ? PresentLevel(*progress) : nullptr) AddExp(level->pass_exp);
}

void UISeasonPass::AddExp(int exp) {
    // Zero or less sends no request. The screen is redrawn once the server has answered.
    if (exp > 0) Session().AddPassExp(Selected(), exp, Guard(this, [this](JToken) { Redraw(); }));
}
