#pragma once

#include "engine/ui/Text.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// Where the small reading aid stands that a text gives as <r=かな>漢字</r> or <ruby=かな>漢字</ruby>. Base: a
// long one sticks out over the letters beside it. Ruby: the letters make room for it.
ENUM(RubyShowType, Base, Ruby)

// The game's text widget. It translates: given an id of the text table, it shows the text in the player's
// language and its font. It takes the width that the text needs, and writes reading aids over Japanese words.
//
// It follows the font of the language when its own one is left out or is named "FakeFont".
class ExTMPUI : public Text {
public:
    std::string _id;       // text id, or a position in the text table: "123"
    bool Updated = false;  // it has its words, and needs no look into the table before the language changes

    bool _useStringFormat = false;  // shows the text `_stringFormat` with `_arg` in its places instead
    std::string _stringFormat;
    std::vector<std::string> _arg;

    bool _autoSizeSetting = false;  // as wide as the text, but at least `_fixedWidth`
    bool _fixedScale = false;       // a longer text is squeezed into that width
    float _fixedWidth = 0;

    bool _setTextScroll = false;  // a text that is higher than its box can be scrolled

    // Reading aids. Off, they are still shown while the game speaks Japanese.
    bool _useRubyText = true;
    RubyShowType _rubyShowType = RubyShowType::Base;
    float _rubyScale = 0.5f;        // as shares of the letters' size, as the next two are
    float _rubyVerticalOffset = 1;  // above the base line
    float _rubyLineHeight = 1.95f;  // of lines in a text that has any
    float _rubyMargin = 10;         // between two of them, where the letters make room

    FIELDS(ExTMPUI, _id, _useStringFormat, _stringFormat, _arg, _autoSizeSetting, _fixedScale, _fixedWidth,
           _setTextScroll, _useRubyText, _rubyShowType, _rubyScale, _rubyVerticalOffset, _rubyLineHeight,
           _rubyMargin)

    void SetText(std::string value) override;
    // A text id, which begins with "str_", or the words themselves.
    void SetCaption(const std::string& caption) override;

    const std::string& GetLocalizeID() const { return _id; }
    void SetLocalizeID(std::string tid, bool needUpdate = true);
    void SetLocalizeID(int id);
    void SetLocalizeStrongFormat(std::string stringFormat, std::vector<std::string> arg);
    // Looks the text up anew if it has not been yet, or if the language has changed.
    void UpdateText(std::shared_ptr<const Font> newFont, bool isLanguageChange);
    void AutoSizeUpdate();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    void LookUpAnew();
    std::optional<std::string> FindText() const;
    bool ShowsRuby() const;
    std::string ReplaceRubyTags(const std::string& value);

    int _intId = 0;
    bool _followsLanguage = false;
    std::optional<float> _plainLineSpacing;  // what the text has while no reading aid is in it
};
