#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Animator;
class ExTMPUI;
class UIContentLcok;
class UIRedDot;

// The tab of one difficulty over a map; that of an event's map may also stand for its story.
class UIStageLevelTab final : public Component {
public:
    // Both leave it not chosen. The tab of an event takes its caption and its lock from its layout.
    void InitTab();
    void InitStoryTab();
    void InitLock(const std::string& lockTid);

    void Active();
    void DeActive();
    // A locked tab never looks chosen.
    void SetIsLock(bool isLocked) { _isLocked = isLocked; }
    UIRedDot& RedDot() const { return *_redDot; }

    FIELDS(UIStageLevelTab, _uiContentLock, _anim, _indexTMP, _isStory, _levle, _redDot)

private:
    void Play(const char* state, const char* eventColour);

    Ref<UIContentLcok> _uiContentLock;
    Ref<Animator> _anim;
    Ref<ExTMPUI> _indexTMP;
    bool _isStory = false;
    Consts::LEVEL_DIFFICULTY _levle = Consts::LEVEL_DIFFICULTY::none;
    Ref<UIRedDot> _redDot;
    bool _isLocked = false;
    bool _isEvent = false;
};
