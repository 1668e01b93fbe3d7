#pragma once

#include "ui/UIBase.h"

class Camera;
class ExTMPUI;

// The name of a boss, over its entrance.
class UIBossNamecard final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void UpdateUI(const std::string& monsterTid);

    FIELDS(UIBossNamecard, _bossNameTMP)

private:
    Ref<ExTMPUI> _bossNameTMP;
};

// What the timeline of a boss's entrance can call.
class DirectingEvent final : public Component {
public:
    // Of the stage's boss.
    void ShowBossNameCard();
    void CloseBossNameCard();
    // To black, behind which the card goes.
    void FadeOut(int milliseconds);
    void ShowParticle(int index);
    void PlayAudio(const std::string& key);

    void OnDisabled() override { CloseBossNameCard(); }

    OPTIONAL_FIELDS(DirectingEvent, _namecardCamera, _particleObj)
    OPTIONAL_OPERATIONS(DirectingEvent, ShowBossNameCard, CloseBossNameCard, FadeOut, ShowParticle, PlayAudio)

private:
    Ref<Camera> _namecardCamera;
    std::vector<Ref<Object>> _particleObj;
};

// Shows another object when its own is hidden.
class DisableToEnable final : public Component {
public:
    void OnDisabled() override;

    OPTIONAL_FIELDS(DisableToEnable, _enableObject)

private:
    Ref<Object> _enableObject;
};
