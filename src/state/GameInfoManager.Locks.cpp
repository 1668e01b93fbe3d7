/*
 * Decides which contents are open to the player, tells him of new ones in popups, and keeps the
 * state of events. Lock_Table gives the conditions, which are held against the account level and
 * the cleared stages. InitializeOpenPopupData has to run first, as it loads which notices were
 * shown. After that CheckOpenUI queues the notices of a cleared stage, and ShowUnlockPopup and
 * FinishUnlockPopup take turns until the queue is through. Shown and unread notices are saved
 * apart, so a game that ends midway can go on with them.
 */
#include "state/GameInfoManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/storage/SaveFile.h"
#include "net/RestApiManager.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/events/EventInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/screens/Lock_Table.h"
#include "ui/UIManager.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

constexpr const char* EventDot = "reddot_event_visit";  // what waits there has dots of its own
constexpr const char* UnlockPopupName = "UIUnlockPopup";

// The public key in front keeps what is saved for one key from being read under another.
std::string ShownNoticesKey() { return Session().GetPublicKey() + "_ContentOpenStateKey"; }
std::string UnreadNoticesKey() { return Session().GetPublicKey() + "_UnreadNotices"; }
std::string EventVisitKey() { return Session().GetPublicKey() + "_IsEnterdLobby"; }

// The type of the stage decides which record knows of the clear. A tid without a row counts as not
// cleared, so a lock that asks for it stays shut.
bool IsStageCleared(const GameInfoManager& player, const std::string& tid) {
    const auto* stage = Tables().Stage_Table().TryGetData(tid);
    if (!stage) return false;
    switch (stage->contents_type_id) {
        case CONTENTS_TYPE_ID::stage_main:
        case CONTENTS_TYPE_ID::stage_sub:
        case CONTENTS_TYPE_ID::story_main: return player.StageInfo.IsClear(tid);
        case CONTENTS_TYPE_ID::event_main:
        case CONTENTS_TYPE_ID::story_event: return player.EventStoryInfo.IsClear(tid);
        default: return player.DungeonInfo.IsClear(stage->contents_type_id, tid);
    }
}

// Gives the stage as it is to appear in the message: theme 3 and stage 2 of a story become "3-2".
// A tid without a row appears as itself.
FormatArgument StageInLockMessage(const std::string& tid) {
    const auto* stage = Tables().Stage_Table().TryGetData(tid);
    if (!stage) return tid;
    switch (stage->contents_type_id) {
        case CONTENTS_TYPE_ID::stage_main:
        case CONTENTS_TYPE_ID::stage_sub: return GameInfoManager::GetStageLabel(*stage);
        case CONTENTS_TYPE_ID::story_main:
        case CONTENTS_TYPE_ID::story_event: return fmt::format("{}-{}", stage->theme_id, stage->stage_id);
        case CONTENTS_TYPE_ID::relay_boss: return stage->stage_id;
        default: return GameInfoManager::GetStageName(tid);
    }
}

}  // namespace

// Gives the places of the unmet conditions in the table's list; an empty result means that nothing
// is in the way. Met conditions are counted too, so that a place fits that list again in
// StageLockMessage: a level that is reached followed by a stage that isn't gives 1.
std::vector<int> GameInfoManager::GetLockedIndexs(const std::string& lockTid) const {
    std::vector<int> unmet;
    int position = 0;
    for (const auto& condition : Tables().Lock_Table().GetOpenConditions(lockTid)) {
        if (condition.Type == OpenConditionData::Never) unmet.push_back(0);
        // A value that isn't a number is read as 0, which any level from 0 up satisfies.
        if ((condition.Type == OpenConditionData::ByLevel &&
             AccountInfo.Level < Parse<int>(condition.Value).value_or(0)) ||
            (condition.Type == OpenConditionData::ByStage && !IsStageCleared(*this, condition.Value)))
            unmet.push_back(position);
        ++position;
    }
    return unmet;
}

std::string GameInfoManager::StageLockMessage(const std::string& lockTid) const {
    using namespace ExtensionMethod;
    const OpenConditionData condition =
        ItemAt(Tables().Lock_Table().GetOpenConditions(lockTid), ItemAt(GetLockedIndexs(lockTid), 0));
    // Without UseParam the type is set aside and the message is shown as plain text, even for
    // WithoutMessage.
    switch (condition.UseParam ? condition.Type : OpenConditionData::Never) {
        case OpenConditionData::ByLevel: return ToTableArgs(condition.Message, {condition.Value});
        case OpenConditionData::ByStage:
            return ToTableArgs(condition.Message, {StageInLockMessage(condition.Value)});
        case OpenConditionData::WithoutMessage: return {};
        default: return ToTableText(condition.Message);
    }
}

// True means open, and content that has no lock row counts as open.
bool GameInfoManager::CheckIsLocked(const std::string& contentIndex) const {
    const auto* lock = Tables().Lock_Table().GetLockTableData(contentIndex);
    return !lock || CheckOpend(lock->tid);
}

// One open content is enough to open the tab. The lock's tid is taken from str_error_guide.
bool GameInfoManager::IsContetnOpend(Consts::CONTENTS_TAB_TYPE tab) const {
    return std::ranges::any_of(Tables().Content_Table().GetDataByContentTab({&tab, 1}),
                               [this](const auto* content) { return CheckOpend(content->str_error_guide); });
}

void GameInfoManager::StageEvent(const std::string& tid, bool isOpen) {
    _contentIsOpenDic.Set(tid, isOpen);
    // Removed before it is added, so repeated calls don't make the handler run several times for
    // one clear. LevelUpEvent does the same.
    StageInfo.OnClearStage.Remove(this, &GameInfoManager::StageCelarContent);
    StageInfo.OnClearStage.Add(this, &GameInfoManager::StageCelarContent);
}

void GameInfoManager::LevelUpEvent(const std::string& tid, bool isOpen) {
    _contentIsOpenDic.Set(tid, isOpen);
    AccountInfo.OnClearLevelUp.Remove(this, &GameInfoManager::UserLevelUpContent);
    AccountInfo.OnClearLevelUp.Add(this, &GameInfoManager::UserLevelUpContent);
}

void GameInfoManager::StageCelarContent(const std::string& stageTid) {
    if (MarkOpened(Tables().Lock_Table().GetContentTid(stageTid)))
        StageInfo.OnClearStage.Remove(this, &GameInfoManager::StageCelarContent);
}

void GameInfoManager::UserLevelUpContent(int level) {
    // Goes through the levels one by one, so a jump skips no content: from 4 to 6 it looks at 4, 5
    // and 6. The wide counter lets the loop end even at the highest int.
    for (std::int64_t passed = AccountInfo.Level; passed <= level; ++passed)
        if (MarkOpened(Tables().Lock_Table().GetContentTid(static_cast<int>(passed))))
            AccountInfo.OnClearLevelUp.Remove(this, &GameInfoManager::UserLevelUpContent);
}

// Says whether one of them was not known before.
bool GameInfoManager::MarkOpened(const std::vector<std::string>& contentTids) {
    // Only a new key makes the map grow. A tid that StageEvent or LevelUpEvent entered as closed
    // turns to true here but does not count as new.
    const std::size_t known = _contentIsOpenDic.size();
    for (const std::string& tid : contentTids) _contentIsOpenDic.Set(tid, true);
    return _contentIsOpenDic.size() > known;
}

void GameInfoManager::InitializeOpenPopupData() {
    using Notices = OrderedMap<std::string, bool>;
    _contentOpenStateDic = SaveFile::Load<Notices>(ShownNoticesKey()).value_or(Notices());
    // Whoever ended the game before he had read a notice finds it now. Whatever else is open is no news: he
    // has won it on another device, or the notice is new itself.
    const auto unread = SaveFile::Load<std::vector<std::string>>(UnreadNoticesKey());
    const auto notices = Tables().Lock_Table().GetDatas();
    for (const auto& notice : notices) {
        const bool isUnread = unread && std::ranges::count(*unread, notice.Tid);
        // Set overrides what was saved, while Add leaves an existing value alone. That matters for
        // a notice that was read but still stands in the unread list, since FinishUnlockPopup does
        // not take it out there: its saved true survives.
        if (CheckOpend(notice.Tid) && !isUnread)
            _contentOpenStateDic.Set(notice.Tid, true);
        else
            _contentOpenStateDic.Add(notice.Tid, false);
    }
    SaveFile::Save(ShownNoticesKey(), _contentOpenStateDic);

    _unlockMessages.clear();
    UnlockMsgIndex = 0;
    OpenContentUnlock = nullptr;
    // Has to follow the loop above, because CheckOpenUI picks from _contentOpenStateDic.
    for (const auto& notice : notices) CheckOpenUI(notice.Value);
}

// Puts the stage's notices on the unread list before CheckOpenUI has queued them, so that they are
// not taken for old news if the game ends in between. A tid may be listed twice; the list is just
// searched.
void GameInfoManager::ExpectNotices(const std::string& stageTid) {
    auto unread =
        SaveFile::Load<std::vector<std::string>>(UnreadNoticesKey()).value_or(std::vector<std::string>());
    for (const auto& notice : Tables().Lock_Table().GetDatas())
        if (notice.Value == stageTid && !_contentOpenStateDic.Get(notice.Tid)) unread.push_back(notice.Tid);
    SaveFile::Save(UnreadNoticesKey(), unread);
}

// Drops the messages already read: with three queued and UnlockMsgIndex at 2, the third moves to
// the front and the index returns to 0.
void GameInfoManager::CheckOpenUI(const std::string& stageTid) {
    // Who went straight on to the next stage has still to be told of the last one.
    _unlockMessages.erase(_unlockMessages.begin(),
                          _unlockMessages.begin() + std::exchange(UnlockMsgIndex, 0));
    // A stage that isn't cleared adds nothing, but messages that still wait stay queued.
    if (!StageInfo.IsClear(stageTid)) return;
    for (const auto& [tid, wasShown] : _contentOpenStateDic) {
        auto notice = Tables().Lock_Table().GetData(tid);
        if (notice && !wasShown && notice->Type == OpenConditionData::ByStage && notice->Value == stageTid &&
            !std::ranges::count(_unlockMessages, tid, &CheckOpenConditionsData::Tid))
            _unlockMessages.push_back(std::move(*notice));
    }
    if (_unlockMessages.empty()) return;
    std::vector<std::string> unread;
    for (const auto& notice : _unlockMessages) unread.push_back(notice.Tid);
    // Replaces the saved list by what is really queued, including what ExpectNotices had put
    // there.
    SaveFile::Save(UnreadNoticesKey(), unread);
    OpenContentUnlock = [this] { ShowUnlockPopup(); };
}

// Shows one message and returns; the popup's action leads to the next through FinishUnlockPopup.
// At the end OpenContentUnlock is emptied, which says that nothing waits.
void GameInfoManager::ShowUnlockPopup() {
    if (UnlockMsgIndex >= std::ssize(_unlockMessages)) {
        OpenContentUnlock = nullptr;
        return;
    }
    const std::string message = ExtensionMethod::ToTableText(ItemAt(_unlockMessages, UnlockMsgIndex).Message);
    UIManager::Instance()->Show(UnlockPopupName,
                                {{UIOption::Message, message},
                                 {UIOption::Action, Action(Guard(this, [this] { FinishUnlockPopup(); }))}});
}

void GameInfoManager::FinishUnlockPopup() {
    if (bool* wasShown = _contentOpenStateDic.Find(ItemAt(_unlockMessages, UnlockMsgIndex).Tid))
        *wasShown = true;
    // Saved after each popup, so a game that ends midway does not repeat the notices already read.
    SaveFile::Save(ShownNoticesKey(), _contentOpenStateDic);
    // The old popup closes before the next is shown, as both go by the same name.
    if (UIBase* popup = ScreenInSight(UnlockPopupName)) popup->Close(true);
    ++UnlockMsgIndex;
    ShowUnlockPopup();
}

// With Start 100, End 200 and RewardEnd 300, the times 100 to 199 give Play and 200 to 300 give
// End. Before 100 and after 300 it is Expired, so an event that has yet to begin is Expired as
// well.
EVENT_STATE GameInfoManager::CheckEventState(const std::string& eventTid) const {
    const EventData* event = EventInfo.Event.Find(eventTid);
    if (!event) return EVENT_STATE::NoOpen;
    const std::int64_t now = ExtensionMethod::ServerNow().Ticks();
    if (now < event->Start || now > event->RewardEnd) return EVENT_STATE::Expired;
    return now < event->End ? EVENT_STATE::Play : EVENT_STATE::End;
}

void GameInfoManager::LoadEnterEventState() {
    // Nothing saved counts as a first visit.
    IsEventFirstEnter = !QNPlayerPrefs::HasKey(EventVisitKey()) || QNPlayerPrefs::GetBool(EventVisitKey());
    if (IsEventFirstEnter) RedDots().SetActiveRedDot(EventDot, true);
}

// The dot is touched just when the state changes, but the state is saved each time, so that the
// key exists from the first call on.
void GameInfoManager::SaveEnterEventState(bool state) {
    if (std::exchange(IsEventFirstEnter, state) != state) RedDots().SetActiveRedDot(EventDot, state);
    QNPlayerPrefs::SetBool(EventVisitKey(), state);
}
