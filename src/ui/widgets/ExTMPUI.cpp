/*
 * Finds a label's words in the text table, writes reading aids into them as layout tags and fits
 * the box to the result. A new id or format clears Updated and goes through UpdateText and
 * FindText to SetText; enabling and language changes enter at UpdateText. SetText marks the words
 * as current, so words set directly stay until the language changes or a lookup is asked for.
 */
#include "ui/widgets/ExTMPUI.h"

#include "core/LocalizeManager.h"
#include "core/QNPlayerPrefs.h"
#include "tables/TableManager.h"
#include "ui/lists/UITMPAddScroll.h"

#include <fmt/format.h>

namespace {

constexpr std::string_view ReplacedFont = "FakeFont";

// A reading aid: <r=ruby>word</r>.
struct Ruby {
    // All three are views into the searched text, and hold only as long as it lives.
    std::string_view before;  // the text up to it
    std::string_view ruby;
    std::string_view word;
};

// Takes the text up to the end of the first reading aid.
std::optional<Ruby> TakeRuby(std::string_view& text) {
    // A "<r" that opens no complete aid is passed by, and the search goes on one place further.
    for (std::size_t start = 0; (start = text.find("<r", start)) != text.npos; ++start)
        for (const std::string_view name : {"r", "ruby"}) {
            if (!text.substr(start + 1).starts_with(std::string(name) + '=')) continue;
            // Skips the "<", the name and the "=": for "<r=" at 0 the reading starts at 3.
            const std::size_t ruby = start + name.size() + 2;
            const std::size_t word = text.find('>', ruby);
            const std::string close = fmt::format("</{}>", name);
            const std::size_t end = text.find(close, ruby);
            // A ">" behind the closing tag doesn't belong to this aid. npos is the greatest value,
            // so a missing ">" fails here as well.
            if (word > end || end == text.npos) continue;
            const Ruby found{text.substr(0, start), text.substr(ruby, word - ruby),
                             text.substr(word + 1, end - word - 1)};
            // Moving the text past the closing tag lets repeated calls walk from aid to aid; what
            // is left at the end is the plain tail.
            text.remove_prefix(end + close.size());
            return found;
        }
    return std::nullopt;
}

}  // namespace

void ExTMPUI::OnCreated() {
    Text::OnCreated();
    // Has to be noted before the font is replaced below, since its name would no longer tell.
    _followsLanguage = !font || font->Key() == ReplacedFont;
    LocalizeManager* language = LocalizeManager::Instance();
    if (!_followsLanguage || !language) return;
    font = language->LastFont();
    language->ChangeLanguageEvent.Add(this, &ExTMPUI::UpdateText);
}

void ExTMPUI::OnDestroyed() {
    if (LocalizeManager* language = LocalizeManager::Instance())
        language->ChangeLanguageEvent.Remove(this, &ExTMPUI::UpdateText);
}

// Catches up on a lookup that found no managers earlier. Words that are current stay as they are.
void ExTMPUI::OnEnabled() { UpdateText(nullptr, false); }

void ExTMPUI::UpdateText(std::shared_ptr<const Font> newFont, bool isLanguageChange) {
    if (!LocalizeManager::IsInstance() || !TableManager::IsInstance()) return;
    // Has to come before the next check, or a language change would bring neither the new font nor
    // new words.
    if (isLanguageChange) Updated = false;
    if (Updated) return;
    if (newFont && _followsLanguage) font = std::move(newFont);
    if (auto found = FindText()) SetText(std::move(*found));
}

// The format goes before the string id, and that before the number. With none of them there is
// nothing to look up, and the shown words stay.
std::optional<std::string> ExTMPUI::FindText() const {
    const LocalizeManager& language = *LocalizeManager::Instance();
    if (_useStringFormat) return language.GetString(_stringFormat, FormatArguments(_arg.begin(), _arg.end()));
    if (!_id.empty()) {
        // An id that reads as a number, such as "123", is a position in the table; any other is a
        // name.
        const auto position = Parse<int>(_id);
        return position ? language.GetString(*position) : language.GetString(_id);
    }
    if (_intId != 0) return language.GetString(_intId);
    return std::nullopt;
}

void ExTMPUI::SetLocalizeID(std::string tid, bool needUpdate) {
    _useStringFormat = false;
    _id = std::move(tid);
    // Without the update, a label that has its words shows them until the next lookup, for
    // instance at a language change.
    if (needUpdate) LookUpAnew();
}

void ExTMPUI::SetLocalizeID(int id) {
    _useStringFormat = false;
    // The string id would win over the number in FindText, so it has to go.
    _id.clear();
    _intId = id;
    LookUpAnew();
}

void ExTMPUI::SetLocalizeStrongFormat(std::string stringFormat, std::vector<std::string> arg) {
    _useStringFormat = true;
    _stringFormat = std::move(stringFormat);
    _arg = std::move(arg);
    LookUpAnew();
}

void ExTMPUI::LookUpAnew() {
    Updated = false;
    UpdateText(nullptr, false);
}

void ExTMPUI::SetText(std::string value) {
    Text::SetText(ShowsRuby() ? ReplaceRubyTags(value) : std::move(value));
    Updated = true;
    AutoSizeUpdate();
    if (!_setTextScroll) return;
    // The scroll helper that an earlier text added is used again, and set up anew for each text.
    auto* scroll = Get<UITMPAddScroll>();
    (scroll ? *scroll : GetObject().Add<UITMPAddScroll>()).InitExTMPUI(*this);
}

void ExTMPUI::SetCaption(const std::string& caption) {
    const bool isId = caption.starts_with("str_");
    // Plain words clear the id, so that no later lookup by it replaces them.
    _id = isId ? caption : "";
    Text::SetCaption(isId ? "" : caption);
}

bool ExTMPUI::ShowsRuby() const {
    return richText &&
           (_useRubyText || QNPlayerPrefs::GetInt("SystemLanguage", -1) == ToInt(SystemLanguage::Japanese));
}

// Writes each reading aid smaller and higher, back over the middle of its word.
std::string ExTMPUI::ReplaceRubyTags(const std::string& value) {
    std::string shown;
    std::string_view rest = value;
    // Widths are divided by this, since the tags below count in em, shares of the letter size.
    const float letter = autoSize ? maxSize : size;
    while (const auto aid = TakeRuby(rest)) {
        const float word = PreferredSize(aid->word).x / letter;
        const float ruby = PreferredSize(aid->ruby).x / letter * _rubyScale;
        const bool makesRoom = _rubyShowType == RubyShowType::Ruby && ruby > word;
        // Half of what the reading sticks out, plus the margin, goes on each side of the word.
        // Take a word of 2 em, a reading of 3 em and a margin of 0.5 em: room is 1, the word spans
        // 1 to 3, a step of -2.5 leads back to 0.5, the reading ends at 3.5, and a last 0.5 ends
        // at 4. Without room, the same steps end right behind the word.
        const float room = makesRoom ? (ruby - word) / 2 + _rubyMargin / letter : 0;
        // The hidden blank at the end makes the line end with the word.
        shown += fmt::format(
            "{}<space={:.3f}em>{}<space={:.3f}em><voffset={}em><size={}%>{}</size></voffset>"
            "<space={:.3f}em><size=1%>\u00A0</size>",
            aid->before, room, aid->word, -(word + ruby) / 2, _rubyVerticalOffset, _rubyScale * 100,
            aid->ruby, (word - ruby) / 2 + room);
    }
    // The plain spacing is put back first. Otherwise a second text with aids would store the
    // raised value as the plain one, and a text without aids would stay spread out.
    if (_plainLineSpacing) lineSpacing = *std::exchange(_plainLineSpacing, std::nullopt);
    if (!shown.empty()) {
        _plainLineSpacing = lineSpacing;
        lineSpacing = std::max(lineSpacing, _rubyLineHeight - Font::LineHeight);
    }
    return shown.append(rest);
}

void ExTMPUI::AutoSizeUpdate() {
    if (!_autoSizeSetting) return;
    const float width = PreferredWidth();
    Box().SetWidth(std::max(width, _fixedWidth));
    // With a fixed width of 100, a text of 200 gets a box of 200 at scale 0.5 and so looks 100
    // wide; one of 80 gets a box of 100 at scale 1. A longer text that isn't squeezed leaves the
    // scale alone.
    const bool squeeze = _fixedScale && width > _fixedWidth;
    if (squeeze || width <= _fixedWidth)
        GetTransform().SetLocalScale({squeeze ? _fixedWidth / width : 1, 1, 1});
}
