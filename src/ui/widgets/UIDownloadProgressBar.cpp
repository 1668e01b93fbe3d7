/*
 * Follows a download with a smoothed bar. Show sets the range and starts Follow, which moves the
 * bar each frame until the download has succeeded and the bar has caught up. It then plays the
 * closing animation, tells the intro scene if there is one, and closes.
 */
#include "ui/widgets/UIDownloadProgressBar.h"

#include "engine/base/Format.h"
#include "engine/base/Smooth.h"
#include "engine/content/ContentServer.h"
#include "engine/ui/Slider.h"
#include "scenes/intro/IntroSceneManager.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/PlayToEnd.h"

namespace {

// One decimal, never more than there is.
std::string SizeText(float size) { return Format("<material=outline>{0:0.0}", std::floor(size * 10) / 10); }

}  // namespace

void UIDownloadProgressBar::Show(const UIOptions& options) {
    _maxDownloadSize = options.Get(UIOption::Max).Get<float>();
    maxCapacityText->SetText(SizeText(_maxDownloadSize));
    slider->SetMin(0);
    slider->SetMax(_maxDownloadSize);
    // Needs the maximum and the slider's range set above. Without a download the bar stays here.
    ShowProgress(0);
    if (auto download = options.Get(UIOption::Data).Get<std::shared_ptr<const ContentDownload>>())
        _loading.Restart(*this, Follow(std::move(download)));
}

Routine UIDownloadProgressBar::Follow(std::shared_ptr<const ContentDownload> download) {
    constexpr float smoothTime = 0.2f;
    constexpr float nearEnough = 0.1f;
    float progress = 0, speed = 0;
    // Both must hold to finish: smoothing only creeps towards its target, so success alone would
    // cut the bar short, and waiting for equality could take very long.
    while (download->GetState() != ContentDownload::State::Succeeded ||
           _maxDownloadSize - progress > nearEnough) {
        co_await NextFrame();
        progress = SmoothDamp(progress, download->Fraction() * _maxDownloadSize, speed, smoothTime,
                              Clock::DeltaTime());
        ShowProgress(progress);
        // Leaves before the closing steps, with the last progress still shown.
        if (download->GetState() == ContentDownload::State::Failed) co_return;
    }
    // Closes the small gap that the loop allows.
    ShowProgress(_maxDownloadSize);
    co_await PlayToEnd(_animator, "Close");
    OnCloseEvent();
}

void UIDownloadProgressBar::ShowProgress(float progress) {
    // A size of 0 would divide by zero, so it counts as complete and shows 100.
    const float share = _maxDownloadSize > 0 ? progress / _maxDownloadSize : 1;
    slider->SetValue(progress);
    percentText->SetText("<material=outline>" + std::to_string(RoundToInt(share * 100)));
    curCapacityText->SetText(SizeText(progress));
}

void UIDownloadProgressBar::OnCloseEvent() {
    if (IntroSceneManager* intro = IntroSceneManager::Instance()) intro->ShowUITouchToStart();
    Close(true);
}
