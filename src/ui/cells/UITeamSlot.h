#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RectTransform;

// What a slot of a team says about its hero besides who it is.
struct TeamSlotMarks {
    Consts::CONTENTS_TYPE_ID content{};
    bool isStory = false;
    bool used = false;  // shown only in the boss raid
    bool isHelper = false;
    bool isPvpReady = false;  // shows the class that the hero goes for
    bool isSupport = false;
    bool isOthers = false;  // another player's, who doesn't wear the player's costumes
};

// The small portrait of one hero or monster of a team. Its layout takes any size.
class UITeamSlot final : public Component {
public:
    // Without a hero the slot is empty; level 0 is not shown.
    void SetupTeam(const std::string& tid, int level, const TeamSlotMarks& marks = {});
    // A stage's attribute, by its name, takes the place of the monster's own.
    void SetupMonster(const std::string& tid, const std::string& stageAttribute, bool isBoss);
    // An opponent's hero, which the higher tiers hide from the last place on.
    void SetupBattle(int index, int level, const std::string& tierTid, const std::string& tid, bool isEnemy,
                     bool isReady, bool isSupport);
    void Empty();
    void UpdateInfo(const std::string& tid, int level);
    void HideInPvp(int index, const std::string& tierTid, bool isEnemy);
    void SetActiveHide(bool hide);
    // Leaves just the portrait.
    void ShowBattleStat();
    void ShowSupporter(bool shown) { _supportObj->SetActive(shown); }
    void Select() { _seletedObj->SetActive(true); }
    void SetLevelTMP(bool shown);
    void SetParent(RectTransform& parent);
    const std::string& PcTid() const { return _pcTid; }

    void SetOnClickEvent(std::function<void(const std::string& tid, bool)> action) {
        _onClearSlot = std::move(action);
    }
    void OnClickClearSlot();

    FIELDS(UITeamSlot, _emptySlot, _onSlot, _portraitImage, _attributeColorBg, _levelTMP, _playerAttLayer,
           _attributeImage, _classImage, _targetClassObj, _targetClassImage, _monsterAttLayer,
           _monsterAttImage, _bossEnemyObj, _usedObj, _storyObj, _helperObj, _supportObj, _hideObj,
           _seletedObj)
    OPTIONAL_OPERATIONS(UITeamSlot, OnClickClearSlot)

private:
    void ShowPortrait(const std::string& spriteName);

    Ref<Object> _emptySlot;
    Ref<Object> _onSlot;
    Ref<Image> _portraitImage;
    std::vector<Ref<Image>> _attributeColorBg;
    Ref<ExTMPUI> _levelTMP;
    Ref<Object> _playerAttLayer;
    Ref<Image> _attributeImage;
    Ref<Image> _classImage;
    Ref<Object> _targetClassObj;
    Ref<Image> _targetClassImage;
    Ref<Object> _monsterAttLayer;
    Ref<Image> _monsterAttImage;
    Ref<Object> _bossEnemyObj;
    Ref<Object> _usedObj;
    Ref<Object> _storyObj;
    Ref<Object> _helperObj;
    Ref<Object> _supportObj;
    Ref<Object> _hideObj;
    Ref<Object> _seletedObj;

    std::function<void(const std::string&, bool)> _onClearSlot;
    std::string _pcTid;
    bool _isHelper = false;
};

// Fills a row of slots with heroes and their levels, and empties the rest.
void ShowTeam(const std::vector<Ref<UITeamSlot>>& slots, const std::vector<std::string>& tids,
              const std::vector<int>& levels, bool isOwn);
