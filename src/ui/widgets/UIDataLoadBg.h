#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <memory>
#include <vector>

class ExImage;
struct Sprite;

// Pictures behind a download, which change by themselves and by the player's hand.
class UIDataLoadBg final : public Component {
public:
    void DownloadBgActive(bool isActive);
    void ChangeBg(int step);
    // The player's step. The next picture comes a full period later.
    void OnClickBackgroundChange(int step);

    void OnStarted() override;
    void OnFrame() override;

    FIELDS(UIDataLoadBg, _bgObj, _bgImage, _spriteList, _moveTurm)
    OPERATIONS(UIDataLoadBg, OnClickBackgroundChange)

private:
    Ref<Object> _bgObj;
    Ref<ExImage> _bgImage;
    std::vector<std::shared_ptr<const Sprite>> _spriteList;
    float _moveTurm = 3;  // seconds a picture
    float _currentMoveTurm = 0;
    int _index = 0;
};
