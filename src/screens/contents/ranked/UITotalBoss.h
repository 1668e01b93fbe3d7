#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"
#include "screens/contents/ranked/RankedBoss.h"
#include "ui/lists/RecordCell.h"
#include "ui/lists/ScrollCell.h"

#include <optional>
#include <string>

class BossHealth;
class BossInfo;
class ExTMPUI;
class Image;
class RectTransform;
class UIRankContent;

// One boss on the screen of a ranked content. While a raid against him is open, it stands first and shows his
// life and the time that is left; when that is up, it gives the raid up.
class UITotalBoss final : public Component {
public:
    void SetUIRankContent(UIRankContent& screen);
    void Init(Consts::LEADERBOARDID id, const BossInfo& season, const std::string& tid);
    void OnClickShowTotalDetail() { Open("UIStageInfoBoss"); }
    // The boss with the life that he has left.
    void OnClickShowHealth() { Open("UITotalInfo"); }

    FIELDS(UITotalBoss, _alreadyNotiObj, _enterObj, _reEnterObj, _hpObj, _bgImage, _bossImage, _nameTMP,
           _expiredTimeTMP)
    OPTIONAL_FIELDS(UITotalBoss, _difficultyTMP)
    OPERATIONS(UITotalBoss, OnClickShowTotalDetail, OnClickShowHealth)

private:
    void Open(const std::string& screen);
    void Active(int damage, DateTime expiry);
    Routine WaitRefreshTime(DateTime end);
    void GiveUpIfExpired();

    Ref<Object> _alreadyNotiObj;  // the raid is against another boss
    Ref<Object> _enterObj;
    Ref<Object> _reEnterObj;
    Ref<BossHealth> _hpObj;
    Ref<Image> _bgImage;
    Ref<Image> _bossImage;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _difficultyTMP;
    Ref<ExTMPUI> _expiredTimeTMP;
    Ref<UIRankContent> _uiRankContent;
    std::optional<RankedBoss> _boss;
    RoutineSlot _countdown;
};

struct ContentBossCellData {
    std::string StageTid;
};

// A boss on a path that winds through a list from its end upwards.
class ContentBossCell final : public RecordCell<ContentBossCellData> {
public:
    void SetData(SharedList<ContentBossCellData>& records);
    void OnClickEnterDungeon();

    FIELDS(ContentBossCell, _nodeRect, _lineRect, _bossImage, _nameTMP, _lockButton)
    OPERATIONS(ContentBossCell, OnClickEnterDungeon)

private:
    void ShowRecord(ContentBossCellData& data) override;

    Ref<RectTransform> _nodeRect;
    Ref<RectTransform> _lineRect;  // to the boss before
    Ref<Image> _bossImage;
    Ref<ExTMPUI> _nameTMP;
    Ref<Object> _lockButton;
    int _prevDataIndex = 0;
};
