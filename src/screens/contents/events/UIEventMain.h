#pragma once

#include "ui/UIBase.h"

#include <cstdint>
#include <string>
#include <string_view>

class ExTMPUI;
class Image;
struct Event_Story_TableData;

// The home of a story event, with its own music: the ways to its stages, quests, store and bonus heroes.
//
// Options: Tid (of the event).
class UIEventMain final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    void OnClickStory();
    void OnClickMission();
    void OnClickStore();
    void OnClickBonusCharacter();
    void OnClickEventGuid() { OnClickBonusCharacter(); }
    // The cover of the stages, once they can't be played any more.
    void OnClickDimd();

    void SetContentDimd(bool isOn);
    // True until the player first comes back from another screen.
    bool IsEnter() const { return _isEnter; }
    void SetFirstInteration() { _isEnter = false; }
    // One of the event's heroes, by chance.
    std::string SetEventMainCharacter() const;
    // The ticks of a date that is written "2026,4,3"; 0 for any other text.
    static std::int64_t ConvertDateTime(const std::string& text);

    FIELDS(UIEventMain, _logo, _nameTMP, _bg, _eventPeriodObj, _eventStartTMP, _eventEndTMP, _contentBtn,
           _questBtn, _contentDimd, _storyDimd, _contentIMG, _storeIMG, _questIMG, _stageIMG)
    OPERATIONS(UIEventMain, OnClickStory, OnClickMission, OnClickStore, OnClickBonusCharacter, OnClickDimd)
    OPTIONAL_OPERATIONS(UIEventMain, OnClickEventGuid)

private:
    const Event_Story_TableData& Row() const;
    void UpdateUI();

    Ref<Image> _logo;
    Ref<ExTMPUI> _nameTMP;
    Ref<Image> _bg;
    Ref<Object> _eventPeriodObj;
    Ref<ExTMPUI> _eventStartTMP;
    Ref<ExTMPUI> _eventEndTMP;
    Ref<Object> _contentBtn;
    Ref<Object> _questBtn;
    Ref<Object> _contentDimd;
    Ref<Object> _storyDimd;
    Ref<Image> _contentIMG;
    Ref<Image> _storeIMG;
    Ref<Image> _questIMG;
    Ref<Image> _stageIMG;
    std::string _eventTid;
    bool _isEnter = true;
};
