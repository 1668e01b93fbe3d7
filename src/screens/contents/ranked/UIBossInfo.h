#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class ScrollView;
class SkillIconCell;
class UIBossDetail;
class UISkillDetail;
struct Stage_TableData;

// Presents the boss of a ranked stage, with the ways to his skills and his stats. For any other stage it
// hides.
class UIBossInfo final : public Component {
public:
    void Show(const std::string& stageTid);
    bool IsBoss() const;
    void SetBossBg(const std::string& name);
    void SetBossIcon(const std::string& name);
    void SetBossDifficulty(Consts::LEVEL_DIFFICULTY difficulty);
    void OnClickSkillDetail();
    void OnClickShowBossInfo();

    FIELDS(UIBossInfo, _bossBg, _bossIcon, _difficultyBg, _attributeImg, _bossNameTMP, _uiBossDetail,
           _scrollRect, _skillICellObj)
    OPTIONAL_FIELDS(UIBossInfo, _uiSkillDetail)
    OPERATIONS(UIBossInfo, OnClickSkillDetail, OnClickShowBossInfo)

private:
    void SetSkillInfo();

    Ref<Image> _bossBg;
    Ref<Image> _bossIcon;
    Ref<Image> _difficultyBg;
    Ref<Image> _attributeImg;
    Ref<ExTMPUI> _bossNameTMP;
    Ref<UIBossDetail> _uiBossDetail;
    Ref<ScrollView> _scrollRect;
    Ref<SkillIconCell> _skillICellObj;  // the first icon; the others are copies of it
    Ref<UISkillDetail> _uiSkillDetail;
    std::vector<Ref<SkillIconCell>> _cells;
    std::vector<std::string> _skills;
    const Stage_TableData* _data = nullptr;
};
