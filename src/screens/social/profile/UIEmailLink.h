#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <optional>
#include <string>

class Button;
class ExTMPUI;
class InputField;

// Links the account to an e-mail address, to which the server sends a code. The code can be typed for ten
// minutes and sent again after three, or at once to another address; both go on while the panel is closed.
class UIEmailLink final : public Component {
public:
    void Show(std::function<void()> onLinked);
    void Close() { SetActive(false); }

    void ReSend();
    void Check();
    void OnClickClose() { Close(); }

    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;
    void OnDisabled() override;

    FIELDS(UIEmailLink, _email, _pw1, _pw2, _number, _time, _reSendTime, _reSendLimit, _reSendNumber, _check)
    OPERATIONS(UIEmailLink, ReSend, Check, OnClickClose)

private:
    // Real seconds since the code was sent; none without one that still counts.
    std::optional<int> AgeOfCode() const;
    void OnLinked(std::int64_t code);

    Ref<InputField> _email;
    Ref<InputField> _pw1;
    Ref<InputField> _pw2;
    Ref<InputField> _number;
    Ref<ExTMPUI> _time;        // how long the code may still be typed
    Ref<ExTMPUI> _reSendTime;  // the caption of the send button
    float _reSendLimit = 180;
    Ref<Button> _reSendNumber;
    Ref<Button> _check;

    std::optional<double> _sentAt;
    std::string _sentTo;
    RestRequest _request;
    std::function<void()> _onLinked;
};
