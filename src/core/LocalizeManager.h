#pragma once

#include "core/Singleton.h"
#include "engine/base/Event.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"

#include <memory>
#include <string>
#include <vector>

class Font;
struct Sprite;
struct String_TableData;

// Translates: turns text ids into texts of the player's language and sprite ids into sprites, and keeps the
// font. Widgets hear of a new font.
class LocalizeManager : public Singleton<LocalizeManager> {
public:
    void SettingDirect() override;
    Routine Setting() override;

    SystemLanguage CurrnetLanguage() const { return _currnetLanguage; }
    std::shared_ptr<const Font> LastFont() const { return _lastFont; }

    // The text of an id; an unknown id gives itself.
    std::string GetString(const std::string& tid) const;
    // The text at a position of the text table; empty when there is none.
    std::string GetString(int id) const;
    // The text with its places filled; empty for an unknown id. A whole number also means a position.
    std::string GetString(const std::string& tid, const std::vector<FormatArgument>& args) const;
    std::string GetString(int id, const std::vector<FormatArgument>& args) const;

    // The sprite that the language has for an id, or the sprite of that name.
    std::shared_ptr<const Sprite> GetSprite(const std::string& tid) const;

    // Takes the language that the player chose, before any manager runs.
    void FirstLoad();
    // With `direct` the font is there at once.
    void ChangeLanguage(SystemLanguage nextLanguage, bool direct = false);
    // Raised with the new font, and whether the language has changed.
    Event<std::shared_ptr<const Font>, bool> ChangeLanguageEvent;

private:
    const std::string& Column(const String_TableData& row) const;

    SystemLanguage _currnetLanguage = SystemLanguage::Korean;
    std::shared_ptr<const Font> _lastFont;
};
