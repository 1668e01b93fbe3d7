/*
 * Declares a window that holds one chosen hero until he is submitted, with a hook for its owner
 * that runs at each closing.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <string>

class UICharacterList;

// Lets the player choose the hero who stands for him.
class UIUserProfileRepresentativePopup final : public Component {
public:
    std::function<void()> CloseCallback;

    void Show();
    void Close();

    void OnClickCharacterCell(const std::string& tid);
    void OnClickSubmit();
    void OnClickClose() { Close(); }

    FIELDS(UIUserProfileRepresentativePopup, _characterList)
    OPERATIONS(UIUserProfileRepresentativePopup, OnClickSubmit, OnClickClose)

private:
    Ref<UICharacterList> _characterList;
    // Tid of the tapped hero; empty after Show until one is tapped.
    std::string _selectCharacter;
    RestRequest _request;
};
