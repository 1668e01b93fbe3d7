#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Ordered.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class Button;
class ExTMPUI;
class HorizontalLayoutGroup;
class RewardRow;
class ScrollView;
struct ItemCellData;

ENUM(PostState, None = 0, Success = 1, Received = 2, Expired = 3, MaxInventory = 4, MaxActionPoint = 5)

// A letter in the mailbox. Times that are not set mean: it never runs out; it was not taken yet.
struct PostCellData {
    OrderedMap<std::string, int> Items;
    std::string PostTid;
    std::string PostKey;
    std::string RewardGroupId;
    int ReceiveIndex = 0;
    DateTime CreateTime;
    DateTime ExpiredTime;
    DateTime ReceivedTime;
    std::function<void()> OnClickCell;  // the mailbox has changed

    SharedList<ItemCellData> GetItemDatas() const;
    bool IsPayment() const;
    bool CanExpire() const { return ExpiredTime != DateTime() && !IsPayment(); }
    bool IsExpired() const;
    // Whether the player, who holds this much, has room for what it gives; if so, that is added to the
    // counts.
    PostState GetState(int& equipmentCount, int& actionPoints) const;
    // Below 0 this one comes first: the newer one.
    int CompareTo(const PostCellData& other) const;
};

// The line of a letter: its rewards, its date and the time that is left. A click takes the rewards.
class PostCell final : public RecordCell<PostCellData> {
public:
    void Init() override;
    // `received`: the list is that of the letters that were taken.
    void SetDatas(SharedList<PostCellData>& records, bool received);
    void OnClickCell();
    bool IsExpired() const { return Record() && Record()->IsExpired(); }
    void SetActiveExpiredObj(bool isExpired);

    FIELDS(PostCell, _nameTMP, _messageTMP, _rewards, _scrollRect, _layout, _receivedDescTMP,
           _receivedTimeTMP, _expiredTimeTMP, _expiredObj, _unlimitedObj, _dimmed, _button)
    OPERATIONS(PostCell, OnClickCell)

private:
    void ShowRecord(PostCellData& post) override;
    void ShowRewards(const PostCellData& post);
    Routine UpdateExpiredTime(DateTime expiry);

    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _messageTMP;
    Ref<RewardRow> _rewards;
    Ref<ScrollView> _scrollRect;
    Ref<HorizontalLayoutGroup> _layout;
    Ref<ExTMPUI> _receivedDescTMP;
    Ref<ExTMPUI> _receivedTimeTMP;
    Ref<ExTMPUI> _expiredTimeTMP;
    Ref<Object> _expiredObj;
    Ref<Object> _unlimitedObj;
    Ref<Object> _dimmed;
    Ref<Button> _button;
    RoutineSlot _timerRoutine;
    bool _received = false;
};
