#pragma once

#include "ui/screens/UILoading.h"

class Image;
class Text;

// The loading screen with a picture, a tip to read, and how much is loaded.
class UIGlobalLoading final : public UILoading {
public:
    void OnEnabled() override;
    void OnFrame() override;

    FIELDS(UIGlobalLoading, _text, _name, _loadingImg, _percent)
    OPTIONAL_FIELDS(UIGlobalLoading, _loadingImg2, _loadingImg3)

private:
    Ref<Text> _text;
    Ref<Text> _name;
    Ref<Image> _loadingImg;
    Ref<Image> _loadingImg2;
    Ref<Image> _loadingImg3;
    Ref<Text> _percent;
};
