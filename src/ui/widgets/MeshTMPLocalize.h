#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>

class Font;
class Text;

// Shows a text of the text table on a text in the world.
class MeshTMPLocalize final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(MeshTMPLocalize, _active, _tmp, _id)

private:
    void UpdateText(std::shared_ptr<const Font> font, bool isLanguageChange);

    bool _active = false;
    Ref<Text> _tmp;
    std::string _id;
    bool Updated = false;  // no look in the table is needed before the language changes
};
