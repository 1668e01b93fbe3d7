/*
 * Draws one entry of the content list and opens its screen on a click. ShowRecord finds the table
 * row, UpdateUI fills in name, pictures and lock, and ShowSeason adds the leaderboard, the red dot
 * and the season badge. Dungeons open their screen at once, while boss contents first request
 * their leaderboard data and the arena any data it lacks, and open from a callback.
 */
#include "ui/cells/ContentCell.h"

#include "core/TimerManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/contents/dungeons/UILevelDungeon.h"
#include "screens/social/arena/UIPvP.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/screens/Lock_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/UIRankBoard.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

namespace {

// An attempt whose time is over is given up first.
void OpenBossContent(ContentCell& cell, Consts::CONTENTS_TYPE_ID content, const std::string& screen,
                     const UIOptions& options) {
    // The callback runs after this function may have returned, so it holds copies of the screen's
    // name and options, not references.
    const auto show = WhileInSight(&cell, [=] { UIManager::Instance()->Show(screen, options); });
    RestApiManager::Instance()->RequestTotalGetData(ExtensionMethod::ToLeaderboardId(content), [=] {
        Player().GetBossInfo(content).GiveUpIfExpired(show);
    });
}

// The list at hand is used again while it is initialised and the battle timer hasn't ended; `done`
// then runs before this returns. Otherwise it runs from the request.
void FetchPvpList(const std::function<void()>& done) {
    if (Player().PvpInfo.IsInit && !TimerManager::Instance()->IsEndTimer(TimerKey::PvpBattleTimer))
        done();
    else
        RestApiManager::Instance()->RequestGetPvpList(0, done);
}

}  // namespace

void ContentCell::ShowRecord(ContentCellData& data) {
    if (const auto* content = Tables().Content_Table()[data.Tid]) UpdateUI(*content);
}

void ContentCell::UpdateUI(const Content_TableData& content) {
    if (content.contents_type_id == Consts::CONTENTS_TYPE_ID::none) return;
    _nameTMP->SetText(ExtensionMethod::ToTableText(content.str));
    ExtensionMethod::SetSprite(*_bgImage, content.content_bg_icon);
    _itemImage->SetActive(!content.content_item_icon.empty());
    if (_itemImage->ActiveSelf()) ExtensionMethod::SetSprite(*_itemImage, content.content_item_icon);
    _uiContentLock->TID = content.str_error_guide;
    _uiContentLock->ContentStateUpdate(content.str_error_guide);
    // The unlock text is worked out only for a locked content. The lock gets its id and state
    // first, so that the answer is for this content.
    if (!_uiContentLock->IsOpen()) SetLockTMPUI(content.str_error_guide);
    ShowSeason(content);
}

void ContentCell::ShowSeason(const Content_TableData& content) {
    using enum Consts::CONTENTS_TAB_TYPE;
    const auto tab = content.contents_tab_type;
    const auto id = ExtensionMethod::ToLeaderboardId(content.contents_type_id);
    const LeaderboardSetting* season = Player().Leaderboards.GetSetting(id);
    // Only version 0 that still awaits verification counts as having no past season; version 1
    // passes in any state. Contents of the resource tab get no board even then.
    const bool hasPastSeason = season && !(season->Version == 0 && season->IsWaitVerify());
    if (tab != resource && id != Consts::LEADERBOARDID::None && hasPastSeason)
        _uiRankBoard->Show(id);
    else
        _uiRankBoard->Hide();

    const bool isRanked = tab == rank || tab == pvp;
    _uiRedDot->SetActive(isRanked);
    // UpdateUI can also be called on a cell without a record, and then there is no tab index to
    // pass.
    if (isRanked && Record())
        _uiRedDot->UpdateRedDot("reddot_content_" + NameOf(tab) + "_item", DataIndex(), Record()->TabIndex);
    // An open season takes the progress text. Otherwise the badge shows only while IsVerify holds,
    // and without a season it is hidden.
    if (isRanked && season && season->IsOpen())
        SetAcitiveSeasonOpenObj(true, "str_ui_content_progress_01");
    else
        SetAcitiveSeasonOpenObj(isRanked && season && season->IsVerify(), "str_ui_content_end_01");
}

void ContentCell::SetAcitiveSeasonOpenObj(bool shown, const std::string& textId) {
    _seasonOpenObj->SetActive(shown);
    if (shown) _seasonTMP->SetText(ExtensionMethod::ToTableText(textId));
}

void ContentCell::SetLockTMPUI(const std::string& lockTid) {
    using ExtensionMethod::ToTableArgs;
    const TableManager& tables = Tables();
    const auto* lock = tables.Lock_Table().TryGetData(lockTid);
    _lockTMP->SetActive(lock != nullptr);
    if (!lock) return;
    const auto* stage = tables.Stage_Table().TryGetData(ItemAt(lock->open_condition_value_01, 0));
    // The lock's first condition value is tried as a stage id; if no stage has it, the player's
    // state supplies the message. A relay boss from stage 2 on names the cell's index and the
    // stage. The others name theme and stage, so theme 3, stage 5 gives "3-5".
    if (!stage)
        _lockTMP->SetText(Player().StageLockMessage(lockTid));
    else if (stage->contents_type_id == Consts::CONTENTS_TYPE_ID::relay_boss && stage->stage_id >= 2)
        _lockTMP->SetText(ToTableArgs("str_ui_content_open_02", {DataIndex(), stage->stage_id}));
    else
        _lockTMP->SetText(
            ToTableArgs("str_ui_content_open_01", {Format("{0}-{1}", stage->theme_id, stage->stage_id)}));
}

void ContentCell::OnClickCell() {
    using enum Consts::CONTENTS_TYPE_ID;
    const auto* content = Record() ? Tables().Content_Table()[Record()->Tid] : nullptr;
    if (!content) return;
    UIManager& screens = *UIManager::Instance();
    switch (const auto type = content->contents_type_id) {
        case manjang: screens.ShowDungeon(type); break;
        case elemental: screens.Show<UIElementalDungeon>(); break;
        case gold: screens.Show<UIGoldDungeon>(); break;
        case exp: screens.Show<UIExpDungeon>(); break;
        case content_class: screens.Show<UIPositionDungeon>(); break;
        case relay_boss: screens.Show<UIBossDungeon>({{UIOption::Int, content->content_chapter_id}}); break;
        case challenge:
        case trial:
            OpenBossContent(*this, type, "UIChallenge",
                            {{UIOption::EnumType, ExtensionMethod::ToLeaderboardId(type)}});
            break;
        case total: OpenBossContent(*this, type, "UITotal", {}); break;
        case pvp: ShowPvp(WhileInSight(this, [] { UIManager::Instance()->Show<UIPvP>(); })); break;
        default: break;
    }
}

// The two requests run one after the other: the defence config first if OffenceData is missing,
// then the list. `open` is copied into the callback, as the caller's reference may be gone by
// then.
void ContentCell::ShowPvp(const std::function<void()>& open) {
    if (!Player().PvpInfo.OffenceData)
        RestApiManager::Instance()->RequestPvpGetDefenceConfig([open] { FetchPvpList(open); });
    else
        FetchPvpList(open);
}
