#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class ExTMPUI;
class Image;
struct Stage_TableData;

// A side stage on the card of its main stage. It has one star.
class SubStageItem final : public Component {
public:
    void InitData(const Stage_TableData& stage, int mainStageNo);
    void SetSubStageDimd(bool isOn);
    void PlayAnimation();

    void OnClickStage();
    void OnClickDimdStage();

    FIELDS(SubStageItem, _dimd, _star, _name, _animator)
    OPERATIONS(SubStageItem, OnClickStage, OnClickDimdStage)

private:
    Ref<Object> _dimd;
    Ref<Image> _star;
    Ref<ExTMPUI> _name;
    Ref<Animator> _animator;
    const Stage_TableData* _data = nullptr;
    int _mainstageno = 0;
};

// The card of a main stage, a hero's stage or a story for lists of stages. Once a main stage is cleared, its
// side stages hang on it.
class StageItemCell final : public Component {
public:
    // The card is dimmed until its list says otherwise. The callback runs when a story was read for the first
    // time.
    void InitData(const Stage_TableData& stage, std::function<void()> storyClearCallback = {});
    void EnableDimd(bool isOn);

    // Cleared with all its stars; the second asks that of the stage and of its side stages.
    static bool CheckIsComplete(const std::string& stageTid);
    bool CheckIsMaxStars() const;

    void OnClickStage();
    void OnClickDimdStage();

    FIELDS(StageItemCell, _index, _complete, _dimd, _boss, _mStageImg, _stars, _starObj, _subStage)
    OPERATIONS(StageItemCell, OnClickStage, OnClickDimdStage)

private:
    void SetBossIcon();
    void SetSubStages();
    void CheckThisStageAllClear();
    void PlayStory();

    Ref<ExTMPUI> _index;
    Ref<Object> _complete;
    Ref<Object> _dimd;
    Ref<Image> _boss;
    Ref<Image> _mStageImg;
    std::vector<Ref<Image>> _stars;
    Ref<Object> _starObj;
    std::vector<Ref<SubStageItem>> _subStage;

    const Stage_TableData* _data = nullptr;
    std::vector<const Stage_TableData*> _subDatas;
    std::function<void()> _storyClearCallback;
};
