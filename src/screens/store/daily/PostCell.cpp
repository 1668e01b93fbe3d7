/*
 * Draws one letter of the mailbox and collects its rewards on a click. The list gives the cell its
 * records and whether they were taken, and ShowRecord then fills the line and starts a countdown
 * if the letter can run out. A click asks for the current time first, and the reply lets ClaimPost
 * judge the letter with GetState and send the fitting request or message. GetState is also what
 * the screen uses to collect many letters at once, which is why it works on counts handed in by
 * the caller.
 */
#include "screens/store/daily/PostCell.h"

#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/PostInfo.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/PlainTables.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

namespace {

const std::string PostActionPoint = "i_action_point";

// The two counts are local because GetState adds to them on success; for a single letter the sums
// are simply dropped.
void ClaimPost(const PostCellData& post) {
    const GameInfoManager& player = Player();
    RestApiManager& server = *RestApiManager::Instance();
    UIManager& screens = *UIManager::Instance();
    int equipmentCount = static_cast<int>(player.GetEquipmentInfoList(false).size());
    int actionPoints = player.GetAmount(PostActionPoint);
    switch (post.GetState(equipmentCount, actionPoints)) {
        case PostState::MaxInventory: return screens.ShowToastMessage("str_ui_post_receive_deny_03");
        case PostState::MaxActionPoint: return screens.ShowToastMessage("str_ui_post_receive_deny_04");
        case PostState::Expired:
            screens.ShowToastMessage("str_ui_post_receive_deny_01");
            // Reports all expired letters of the box, not just the clicked one, and sends nothing
            // when there are none.
            if (const auto expired = player.PostInfo.GetExpiredPostKeys(); !expired.empty())
                server.RequestPostVerifyExpired(expired, post.OnClickCell);
            return;
        default:
            // The callback is copied into the reply handler, so it does not depend on the letter
            // still existing when the reply comes.
            server.RequestPostGetReward("0", {post.PostTid}, {post.PostKey}, true,
                                        [changed = post.OnClickCell](auto) { Call(changed); });
    }
}

}  // namespace

SharedList<ItemCellData> PostCellData::GetItemDatas() const {
    SharedList<ItemCellData> rewards;
    for (const auto& [tid, amount] : Items)
        rewards.push_back(std::make_shared<ItemCellData>(RewardCellData::Of(tid, amount),
                                                         Consts::ItemCustomValueType::RewardAmount));
    return rewards;
}

// A letter whose table row is missing counts as no purchase, so it can expire.
bool PostCellData::IsPayment() const {
    const auto* row = Tables().Post_Table().TryGetData(PostTid);
    return row && row->post_type == Consts::POST_TYPE::payment;
}

// At the exact moment of ExpiredTime the letter is still valid. Purchases never get here as
// expired, since CanExpire rules them out.
bool PostCellData::IsExpired() const { return CanExpire() && ExpiredTime < Player().NowTime(); }

// The counts change only on Success, so a refused letter takes up no room for the ones judged
// after it. With 95 of 100 slots used, a letter with 5 pieces fits and leaves the count at 100,
// while one with 6 gives MaxInventory.
PostState PostCellData::GetState(int& equipmentCount, int& actionPoints) const {
    if (IsExpired()) return PostState::Expired;
    const GameInfoManager& player = Player();
    std::int64_t pieces = 0;
    for (const auto& reward : GetItemDatas())
        if (ExtensionMethod::IsEquip(reward->ItemType) &&
            reward->ItemType != Consts::ITEM_TYPE::infinity_pack)
            pieces += reward->RewardAmount;
    // A negative amount counts as none. Sums are kept in 64 bits until they have passed the
    // limits.
    const std::int64_t points = std::max(Items.Get(PostActionPoint), 0);
    if (pieces > 0 && equipmentCount + pieces > player.SlotMaxCount) return PostState::MaxInventory;
    if (points > 0 && actionPoints + points >= player.ActionMaxCount) return PostState::MaxActionPoint;
    equipmentCount += static_cast<int>(pieces);
    actionPoints += static_cast<int>(points);
    return PostState::Success;
}

// The operands are swapped to put the newer letter first: created at 100 against 80, the
// comparison is 80 <=> 100, which gives -1. Only this letter's ReceivedTime picks the rule, so
// both must come from the same list, taken or not taken. Letters taken at the same time are
// ordered by the higher ReceiveIndex.
int PostCellData::CompareTo(const PostCellData& other) const {
    const auto order = ReceivedTime == DateTime() ? other.CreateTime <=> CreateTime
                                                  : std::tie(other.ReceivedTime, other.ReceiveIndex) <=>
                                                        std::tie(ReceivedTime, ReceiveIndex);
    return (order > 0) - (order < 0);
}

void PostCell::Init() { Utils::SetResolutionUI(GetObject()); }

void PostCell::SetDatas(SharedList<PostCellData>& records, bool received) {
    SetCellDatas(records);
    _received = received;
}

void PostCell::ShowRecord(PostCellData& post) {
    using ExtensionMethod::ToTableText;
    const auto* row = Tables().Post_Table().TryGetData(post.PostTid);
    _nameTMP->SetText(row ? ToTableText(row->ic_post_name_str) : "");
    _messageTMP->SetText(row ? ToTableText(row->msg_str) : "");
    ShowRewards(post);
    _dimmed->SetActive(_received);
    _button->interactable = !_received;
    _receivedDescTMP->SetText(
        ToTableText(_received ? "str_ui_post_receive_time_02" : "str_ui_post_receive_time_01"));
    const DateTime date = ExtensionMethod::ToDeviceTime(_received ? post.ReceivedTime : post.CreateTime);
    _receivedTimeTMP->SetText(date.ToString("yyyy.MM.dd"));

    // The cell is reused for other letters, so the old countdown must end first, or it would go on
    // writing the time of the previous letter. A taken letter shows none of the three time marks.
    _timerRoutine.Stop();
    _expiredObj->SetActive(false);
    _expiredTimeTMP->SetActive(false);
    _unlimitedObj->SetActive(!_received && !post.CanExpire());
    if (!_received && post.CanExpire()) _timerRoutine.Restart(*this, UpdateExpiredTime(post.ExpiredTime));
}

void PostCell::ShowRewards(const PostCellData& post) {
    auto rewards = post.GetItemDatas();
    if (!_received) Utils::ReplaceOwned(rewards);
    _rewards->ShowInStrip(rewards, *_scrollRect, *_layout);
    // Set for both cases, because a reused tile may still be dimmed from a taken letter.
    for (const auto& tile : _rewards->ItemCells()) tile->UpdateDimmedImage(_received);
}

// The expiry is passed by value, so the countdown keeps its own copy while it is suspended and
// does not need the record.
Routine PostCell::UpdateExpiredTime(DateTime expiry) {
    co_await WhileTimeIsLeft(expiry, [&] {
        SetActiveExpiredObj(false);
        _expiredTimeTMP->SetText(TimeLeftText({}, expiry));
    });
    SetActiveExpiredObj(true);
}

void PostCell::SetActiveExpiredObj(bool isExpired) {
    _expiredObj->SetActive(isExpired);
    _expiredTimeTMP->SetActive(!isExpired);
}

void PostCell::OnClickCell() {
    // The reply handler captures the letter and not the cell, which may show another one by then.
    if (const auto post = Record(); post && !_received)
        RestApiManager::Instance()->RequestGetNowTime([post] { ClaimPost(*post); });
}
