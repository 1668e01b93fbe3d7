#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class ExTMPUI;
class UILayoutGroup;

// One step on a way of awakenings. It is lit once it is reached, and sparkles while it can be paid for.
class UICharacterAwakenNode final : public Component {
public:
    using Callback = std::function<void(UICharacterAwakenNode&)>;

    void UpdateNodeEffect(int charAwaken, bool haveItem);
    void SetCallback(Callback onClick) { _callback = std::move(onClick); }
    int GetIndex() const { return _index; }
    void OnClickNode();

    FIELDS(UICharacterAwakenNode, _index, _offMode, _onMode)
    OPTIONAL_FIELDS(UICharacterAwakenNode, _selfOnOff, _effect, _starFlash, _dotLineOn, _dotLineOff)
    OPERATIONS(UICharacterAwakenNode, OnClickNode)

private:
    int _index = 0;  // the step
    Ref<Object> _offMode;
    Ref<Object> _onMode;
    Ref<Object> _selfOnOff;  // appears anew with each change
    Ref<Object> _effect;
    Ref<Object> _starFlash;
    Ref<Object> _dotLineOn;
    Ref<Object> _dotLineOff;
    Callback _callback;
};

class UICharacterAwakenDescPopup final : public Component {
public:
    void Show(const std::string& textId);
    void Close() { SetActive(false); }

    FIELDS(UICharacterAwakenDescPopup, _awakenEffectDestText)
    OPTIONAL_FIELDS(UICharacterAwakenDescPopup, _uiLayoutGroup)
    OPERATIONS(UICharacterAwakenDescPopup, Close)

private:
    Ref<ExTMPUI> _awakenEffectDestText;
    std::vector<Ref<UILayoutGroup>> _uiLayoutGroup;
};

class UICharacterAwakenIcon final : public Component {
public:
    void UpdateIcon(bool isOn);
    void DisableIcon() { SetActive(false); }

    FIELDS(UICharacterAwakenIcon, _onImage)

private:
    Ref<Object> _onImage;
};

ENUM(AWAKEN_POPUP_TYPE, character, equip)

// A line of the table below.
struct StrikerEffectText {
    Ref<ExTMPUI> LevelText;
    Ref<ExTMPUI> ValueText;
    FIELDS(StrikerEffectText, LevelText, ValueText)
};

// Lists what each breakthrough of a hero, or each awakening of a piece, is worth to a striker.
class UICharacterAwakenStrikerEffectDesc final : public Component {
public:
    void Show();
    void SetText();
    void Close() { SetActive(false); }

    FIELDS(UICharacterAwakenStrikerEffectDesc, Type, _text)
    OPERATIONS(UICharacterAwakenStrikerEffectDesc, Close)

private:
    AWAKEN_POPUP_TYPE Type{};
    std::vector<StrikerEffectText> _text;
};
