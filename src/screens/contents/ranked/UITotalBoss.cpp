/*
 * Draws the bosses of ranked contents, as entries of a season screen and as cells of a winding
 * path. An entry is set up by Init, which compares the open run with its own boss, and for the
 * fought one starts a countdown. When that runs out, the server's time is asked, and the raid is
 * either given up or waited for again. Clicks lead to the stage screens, for an entry only while
 * the season can be entered.
 */
#include "screens/contents/ranked/UITotalBoss.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "net/RestApiManager.h"
#include "screens/contents/ranked/BossHealth.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/stage/info/UIStageInfo.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/DungeonInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UITotalBoss::SetUIRankContent(UIRankContent& screen) { _uiRankContent = &screen; }

void UITotalBoss::Init(Consts::LEADERBOARDID id, const BossInfo& season, const std::string& tid) {
    // An entry can be given another boss, and a countdown left running would go on writing its
    // label and could end in giving up the raid.
    _countdown.Stop();
    _boss = RankedBoss::Find(id, tid);
    if (!_boss) return SetActive(false);

    const Stage_TableData& stage = *_boss->Stage;
    ExtensionMethod::SetSprite(*_bgImage, stage.stage_bg);
    ExtensionMethod::SetSprite(*_bossImage, stage.stage_boss_icon);
    if (const auto* monster = Tables().Character_Monster_Table().TryGetData(stage.boss_info))
        ExtensionMethod::ToTableText(*_nameTMP, monster->str);
    if (_difficultyTMP)
        ExtensionMethod::ToTableText(*_difficultyTMP, ExtensionMethod::ToStringTid(_boss->Difficulty));

    // One of three states follows. Without an open run the entry can be entered; if the run is
    // against this boss, it can be entered again and shows his life; if it is against another,
    // only the notice appears.
    const bool isOpen = _boss->HasOpenRun();
    const bool isFought = isOpen && season.Tid == tid;
    _enterObj->SetActive(!isOpen);
    _reEnterObj->SetActive(isFought);
    _hpObj->SetActive(isFought);
    _alreadyNotiObj->SetActive(isOpen && !isFought);
    if (isFought) Active(season.Damage, season.EnterExpiredTime);
}

// Takes the damage done, not the life left: 300 of 1000 shows 700. The label is cleared first
// because the routine writes nothing when the time is already up.
void UITotalBoss::Active(int damage, DateTime expiry) {
    const int maxHp = _boss->Stage->GetBossMaxHp();
    _hpObj->Show(maxHp - damage, maxHp);
    GetObject().SetAsFirstSibling();
    _expiredTimeTMP->SetText({});
    _countdown.Restart(*this, WaitRefreshTime(expiry));
}

Routine UITotalBoss::WaitRefreshTime(DateTime end) {
    // The time left is computed anew from the end on each turn, so late wake-ups don't add up. One
    // hour, two minutes and five seconds read "01:02:05".
    for (TimeSpan left; (left = ExtensionMethod::GetRemainTime(end)).Ticks() > 0;) {
        _expiredTimeTMP->SetText(
            Format("{0:00}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds()));
        co_await RealSeconds(1);
    }
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this] { GiveUpIfExpired(); }));
}

// The device's clock may be ahead, and the raid has been paid for: the server's time decides.
void UITotalBoss::GiveUpIfExpired() {
    TotalInfo& raid = Player().TotalInfo;
    // The raid may have ended, or the player left, while the time was being asked.
    if (raid.Tid.empty() || !ActiveInHierarchy()) return;
    const TimeSpan left = raid.EnterExpiredTime - Player().NowTime();
    // If the server still sees 5 seconds left, the countdown starts again with an end 5 seconds
    // from ServerNow, and the question is put once more after that.
    if (left > TimeSpan())
        return _countdown.Restart(*this, WaitRefreshTime(ExtensionMethod::ServerNow() + left));
    // The screen is looked up when the raid has been given up, not captured, as the player may be
    // elsewhere by then.
    raid.GiveUp([] {
        if (auto* screen = UIManager::Instance()->GetUIInSight<UITotal>()) screen->Refresh();
    });
}

void UITotalBoss::Open(const std::string& screen) {
    if (!_boss) return;
    // The season can end while the list is on screen, so it is checked at the click. A refusal
    // also switches the whole screen to its closed look.
    if (!Player().Leaderboards.IsCanEnter(_boss->Id)) {
        Toast("str_ui_ranked_season_over");
        if (_uiRankContent) _uiRankContent->ExpiredSeason();
        return;
    }
    UIManager::Instance()->Show(screen, {{UIOption::Tid, _boss->Stage->tid}});
}

void ContentBossCell::SetData(SharedList<ContentBossCellData>& records) {
    SetCellDatas(records);
    // One more than the highest index, so the first cell drawn counts as a step down and goes last
    // among its siblings.
    _prevDataIndex = RecordCount();
}

void ContentBossCell::ShowRecord(ContentBossCellData& data) {
    // Position of the node, position of its line and angle of the line belong together; changing
    // one alone breaks the path.
    static const struct {
        glm::vec2 node;
        glm::vec2 line;
        float angle;
    } bends[] = {{{-556, 54.25f}, {152, -2}, 8},
                 {{49, -37.25f}, {132, 21}, 23},
                 {{627, 37.25f}, {-165, 4}, 171},
                 {{-12, -62.25f}, {-472, 200}, -27}};

    const auto* stage = Tables().Stage_Table().TryGetData(data.StageTid);
    if (!stage) return;
    ExtensionMethod::ToTableText(*_nameTMP, stage->str_stage);
    ExtensionMethod::SetSprite(*_bossImage, stage->stage_boss_icon);
    _lockButton->SetActive(!Player().DungeonInfo.IsOpen(stage->tid));

    // A line has to lie below the node that it leads to.
    if (std::exchange(_prevDataIndex, DataIndex()) < DataIndex())
        GetObject().SetAsFirstSibling();
    else
        GetObject().SetAsLastSibling();

    // Bends are counted from the end of the list, so the last record always gets the first one.
    // With 6 records, index 5 gives 0, index 2 gives 3, and index 1 gives 4 % 4 = 0 again.
    const auto& bend = bends[(RecordCount() - 1 - DataIndex()) % std::ssize(bends)];
    _nodeRect->SetAnchoredPosition(bend.node);
    // The first record has no boss before it to which a line could lead.
    _lineRect->SetActive(DataIndex() > 0);
    _lineRect->SetAnchoredPosition(bend.line);
    _lineRect->GetTransform().SetEulerAngles({0, 0, bend.angle});
}

void ContentBossCell::OnClickEnterDungeon() {
    if (const auto data = Record())
        UIManager::Instance()->Show<UIStageInfo>({{UIOption::Tid, data->StageTid}});
}
