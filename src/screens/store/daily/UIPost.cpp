/*
 * Shows the mailbox in two tabs, the letters waiting and those already taken, and collects the
 * waiting ones together. Each change, whether a tab, a refresh or a reply, goes through UpdateUI,
 * which rebuilds the list from the player's PostInfo. Collecting all works on that list:
 * LettersToTake picks what fits, BatchesOf splits it, and RewardRun gets one request for each
 * batch before the screen is redrawn.
 */
#include "screens/store/daily/UIPost.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "screens/store/daily/PostCell.h"
#include "state/Shorthands.h"
#include "state/account/PostInfo.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"

#include <ranges>

using namespace shorthands;

namespace {

constexpr std::size_t LettersInARequest = 20;
// Used only for the counter of the taken letters, such as 37/100.
constexpr int ReceivedLettersKept = 100;

// The letters of one request.
struct PostBatch {
    // Both lists run in step: the key at an index belongs to the tid at the same index.
    std::vector<std::string> tids;
    std::vector<std::string> keys;
};

// The oldest goes first, so that the log has the newest on top.
std::vector<PostBatch> BatchesOf(const SharedList<PostCellData>& newestFirst) {
    std::vector<PostBatch> batches;
    for (const auto& letter : std::views::reverse(newestFirst)) {
        // A batch is opened only when a letter needs it, so none is ever empty and no letters give
        // no batches. 45 letters make batches of 20, 20 and 5.
        if (batches.empty() || batches.back().tids.size() == LettersInARequest) batches.emplace_back();
        batches.back().tids.push_back(letter->PostTid);
        batches.back().keys.push_back(letter->PostKey);
    }
    return batches;
}

// What can be taken at once; purchases are taken one by one. None when the player has no room for all of it,
// which he is told.
SharedList<PostCellData> LettersToTake(const SharedList<PostCellData>& letters) {
    // Running counts: GetState adds what each accepted letter gives, so the next is judged with
    // less room. With 3 free slots and two letters of 2 pieces each, the first fits and the second
    // does not, and then neither is taken.
    int equipmentCount = static_cast<int>(Player().GetEquipmentInfoList(false).size());
    int actionPoints = Player().GetAmount("i_action_point");
    bool hasNoRoom = false, isTooStrong = false;
    SharedList<PostCellData> taken;
    for (const auto& letter : letters) {
        if (letter->IsPayment()) continue;
        const PostState state = letter->GetState(equipmentCount, actionPoints);
        // An expired letter is left out without stopping the others.
        if (state == PostState::Success) taken.push_back(letter);
        hasNoRoom |= state == PostState::MaxInventory;
        isTooStrong |= state == PostState::MaxActionPoint;
    }
    if (!hasNoRoom && !isTooStrong) return taken;
    // If both limits are hit, only the one for equipment is told.
    Toast(hasNoRoom ? "str_ui_post_receive_deny_03" : "str_ui_post_receive_deny_04");
    return {};
}

}  // namespace

void UIPost::Init() {
    UIBase::Init();
    _scroll->Init();
    _postCells = _scroll->GetCellToList<PostCell>();
}

void UIPost::Show(const UIOptions&) {
    // As the index is already 0, a call of OnClickTab(0) would return early; the list is therefore
    // drawn by the UpdateUI below.
    _tabIndex = 0;
    _uiTabMenu->SetUITabMenu([this](int index) { OnClickTab(index); });
    _uiTabMenu->ReturnTab(0);
    if (UITab* inbox = _uiTabMenu->GetCell(0)) inbox->SetTabRedDotInfo("reddot_menu_post_tab", 0, -1);
    UpdateUI();
}

void UIPost::Refresh() {
    UIBase::Refresh();
    _uiTabMenu->RefreshTab(_tabIndex);
    UpdateUI();
}

void UIPost::OnClickTab(int index) {
    if (std::exchange(_tabIndex, index) == index) return;
    UpdateUI();
    _scroll->FocusLine(0);
}

void UIPost::UpdateUI() {
    UpdateCount();
    UpdatePostCell();
}

void UIPost::UpdateCount() {
    const PostInfo& box = Player().PostInfo;
    _postCountTMP->SetText(ShowsReceived()
                               ? fmt::format("{}/{}", box.ReceivedCount, ReceivedLettersKept)
                               : ExtensionMethod::ToTableArgs("str_ui_post_count_01", {box.ActivateCount}));
}

void UIPost::UpdatePostCell() {
    // PostInfo keeps letters by tid and then by key; here they become one flat list with only
    // those of the current tab. Each carries a callback that redraws the screen once it has been
    // claimed or found expired.
    _postCellDatas.clear();
    for (const auto& [tid, letters] : Player().PostInfo.GetPostDatas())
        for (const auto& [key, letter] : letters)
            if (letter.Received == ShowsReceived())
                _postCellDatas.push_back(std::make_shared<PostCellData>(PostCellData{
                    letter.Items, tid, key, letter.RewardGroupId, letter.ReceiveIndex, letter.CreateTime,
                    letter.ExpiredTime, letter.ReceivedTime, Guard(this, [this] { UpdateUI(); })}));
    // BatchesOf relies on this order. Letters that compare equal stay in the order of PostInfo.
    StableSort(_postCellDatas, [](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });

    // The cells must know which tab they belong to before they are activated, since they draw
    // taken letters differently.
    for (const auto& cell : _postCells) cell->SetDatas(_postCellDatas, ShowsReceived());
    _scroll->ActivateCells(static_cast<int>(_postCellDatas.size()));
    _emptyNotiTMP->SetText(
        ExtensionMethod::ToTableText(ShowsReceived() ? "str_ui_post_empty_02" : "str_ui_post_empty_01"));
    _receiveButton->SetActive(!ShowsReceived());
    _rewardDimmed->SetActive(!ShowsReceived() && HasOnlyPurchases());
}

// An empty box counts as such.
bool UIPost::HasOnlyPurchases() const {
    return std::ranges::all_of(_postCellDatas, [](const auto& letter) { return letter->IsPayment(); });
}

void UIPost::OnClickDimmed() {
    // The cover lies over the button in two cases, an empty box and one with purchases only, and
    // each has its own message.
    Toast(_postCellDatas.empty() ? "str_ui_post_receive_deny_06" : "str_ui_post_receive_deny_05");
}

void UIPost::OnClickAllGetPostReward() {
    const std::function<void()> redraw = Guard(this, [this] { UpdateUI(); });
    // Expired letters are cleared first, and nothing is collected on this click. The player has to
    // click again after the redraw.
    if (const auto expired = Player().PostInfo.GetExpiredPostKeys(); !expired.empty()) {
        Toast("str_ui_post_receive_deny_02");
        Session().RequestPostVerifyExpired(expired, redraw);
        return;
    }
    std::vector<RewardRun::Request> requests;
    // Each request holds its own copy of the batch, as it may be sent long after this loop has
    // ended.
    for (const PostBatch& batch : BatchesOf(LettersToTake(_postCellDatas)))
        requests.push_back([batch](const RewardRun::OnReply& read) {
            return Session().RequestPostGetReward("1", batch.tids, batch.keys, false, read);
        });
    // Nothing starts when no letter can be taken. The redraw follows whatever result the run
    // reports.
    if (!requests.empty()) _receiveAll.Start(std::move(requests), [redraw](bool) { redraw(); });
}
