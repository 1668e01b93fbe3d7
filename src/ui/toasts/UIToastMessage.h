#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExImage;
class ExTMPUI;

// A short message over everything that hides by itself. A new one takes the place of the one that shows.
class UIToastMessage : public Component {
public:
    // Shows the text of an id for some seconds of game time.
    void Show(const std::string& textId, float displayTime);
    // Shows a text as it is. The wait tells which clock counts.
    void ShowText(const std::string& text, RoutineWait displayTime);
    // Moves it up by so much.
    void SetPositionY(float y);

    void OnDisabled() override;

    FIELDS(UIToastMessage, _tmp)

private:
    Routine HideAfter(RoutineWait displayTime);

    Ref<ExTMPUI> _tmp;
    RoutineSlot _hide;
};

// A toast with a picture.
class UIImageToastMessage final : public UIToastMessage {
public:
    void SetImage(const std::string& spriteName);

    FIELDS(UIImageToastMessage, _image)

private:
    Ref<ExImage> _image;
};
