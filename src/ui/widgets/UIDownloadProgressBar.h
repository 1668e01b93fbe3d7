#pragma once

#include "engine/animation/Animator.h"
#include "ui/UIBase.h"

#include <memory>

class ContentDownload;
class ExTMPUI;
class Slider;

// Shows how far a download is, and leads to the title when it has ended. A failed one leaves it where it
// stands; it is shown again for the next try.
//
// Options: Max (the size that is shown, a float), Data (`std::shared_ptr<const ContentDownload>`).
class UIDownloadProgressBar final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIDownloadProgressBar, percentText, curCapacityText, maxCapacityText, slider)
    OPTIONAL_FIELDS(UIDownloadProgressBar, _animator)

private:
    Routine Follow(std::shared_ptr<const ContentDownload> download);
    void ShowProgress(float progress);
    void OnCloseEvent();

    Ref<ExTMPUI> percentText;
    Ref<ExTMPUI> curCapacityText;
    Ref<ExTMPUI> maxCapacityText;
    Ref<Slider> slider;
    Ref<Animator> _animator;
    float _maxDownloadSize = 0;
    RoutineSlot _loading;
};
