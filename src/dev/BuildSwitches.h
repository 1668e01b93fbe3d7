#pragma once

#include "core/ServerType.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Switches for objects that only some builds show. Each decides when its object starts.

// Shown while the developer switch is on.
class ActiveCheat final : public Component {
public:
    void OnStarted() override;
};

// Never shown in this build.
class CheckActiveCheat final : public Component {
public:
    void OnStarted() override { SetActive(false); }
};

// Shown only in the scene editor.
class CheckEditor final : public Component {
public:
    void OnStarted() override { SetActive(false); }
};

// Shown on devices.
class CheckReal final : public Component {
public:
    void OnStarted() override { SetActive(true); }
};

// Shown with one kind of server.
class CheckServerType final : public Component {
public:
    void OnStarted() override;
    FIELDS(CheckServerType, _type)

private:
    ServerType _type = ServerType::Local;
};
