#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

// Gives its object an id, by which the events of a stage show or hide it together with all others of that id.
class LinkObject final : public Component {
public:
    // An empty id stands for the object's name.
    void SetLinkId(std::string id);
    void UpdateLinkObj();

    void OnCreated() override { UpdateLinkObj(); }

    FIELDS(LinkObject, _linkId)
    OPTIONAL_OPERATIONS(LinkObject, SetActive, SetLinkId, UpdateLinkObj)

private:
    std::string _linkId;
};
