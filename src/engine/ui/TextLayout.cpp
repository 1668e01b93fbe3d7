/*
 * Takes a text apart into letters and runs of style, breaks the letters into lines for a box, and
 * works out what of these lines shows. Read comes first; then Room can measure without touching
 * the fitted lines, and Fit chooses the size, the lines and the shown parts. Letters keep their
 * advance for a size of 1 and the index of their run, so another size can be tried without reading
 * again. Each new reading and each new fit raises the version.
 */
#include "engine/ui/TextLayout.h"

#include "engine/base/Colour.h"
#include "engine/base/Utf8.h"
#include "engine/ui/FontFace.h"

#include <algorithm>
#include <charconv>

namespace {

// Sums of floats differ a little, and a text has to fit into the very width that it asked for.
constexpr float Rounding = 0.01f;

bool IsBlank(char32_t code) { return code == ' ' || code == '\t' || code == '\n' || code == 0x3000; }

// Chinese characters and kana, between which a line may end anywhere. Korean words stay together.
bool IsIdeographic(char32_t code) {
    return (code >= 0x2E80 && code < 0x3130) || (code >= 0x3190 && code < 0xA000) ||
           (code >= 0xF900 && code < 0xFB00) || (code >= 0xFF00 && code < 0xFF61) || code >= 0x20000;
}

// What must not begin a line.
bool ClosesLine(char32_t code) {
    return std::u32string_view(
               U"、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝〕〉》」』】,.:;?!)]}%"
               U"’”…ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ")
               .find(code) != std::u32string_view::npos;
}

bool MayBreakBetween(char32_t before, char32_t after) {
    // Blanks and closing marks stay with what comes before them, so in "a b" the line may end
    // before "b" but not before the blank.
    if (IsBlank(after) || ClosesLine(after)) return false;
    return IsBlank(before) || before == '-' || IsIdeographic(before) || IsIdeographic(after);
}

bool IsHiragana(char32_t code) { return code >= 0x3041 && code < 0x30A0; }
bool IsKatakana(char32_t code) { return code >= 0x30A0 && code < 0x3100; }
bool IsKana(char32_t code) { return IsHiragana(code) || IsKatakana(code); }

// Japanese has no blanks, but most of its words begin with another script than the one before them ends with.
// The polite prefixes "o" and "go" belong to what follows.
bool BeginsJapaneseWord(char32_t before, char32_t after) {
    // "リンゴを" stays whole, as hiragana after katakana continues the word, while "のリンゴ" may part
    // before "リ".
    if (IsHiragana(before)) return !IsHiragana(after) && before != U'お' && before != U'ご';
    if (IsKatakana(before)) return !IsHiragana(after) && !IsKatakana(after);
    return IsBlank(before) || ClosesLine(before) || IsKatakana(after);
}

// "20" is a length, "150%" and "1.5em" are shares of the letters' size.
TextMeasure ReadMeasure(std::string_view text) {
    TextMeasure measure;
    const char* end = text.data() + text.size();
    // The number ends where the unit begins: "150%" leaves "%" and becomes a share of 1.5. Without
    // a number the result is 0.
    const auto [rest, error] = std::from_chars(text.data(), end, measure.value);
    if (error != std::errc()) return {};
    const std::string_view unit(rest, end);
    measure.share = unit == "%" || unit == "em";
    if (unit == "%") measure.value /= 100;
    return measure;
}

std::string_view Unquoted(std::string_view text) {
    return text.size() >= 2 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2)
                                                                         : text;
}

}  // namespace

void TextLayout::Read(std::string_view text, const TextStyle& style) {
    // A fresh layout equals an empty text in the default style, so the version has to say whether
    // anything was read.
    if (_version > 0 && text == _text && style == _style) return;
    ++_version;
    _text = text;
    _style = style;
    _fitted = false;
    // The old answers belong to the old text; -1 marks an empty place.
    _rooms.fill({-1, {}});
    _letters.clear();
    _before = {};

    Tags open;
    // Makes the first run, as every letter needs one even if no tag ever comes.
    Apply(open);
    std::string_view rest = _text;
    while (!rest.empty()) {
        if (style.richText && rest.front() == '<')
            if (const std::size_t length = ReadTag(rest, open)) {
                rest.remove_prefix(length);
                continue;
            }
        // Without '\r', a "\r\n" makes one line feed. A '<' that begins no known tag also arrives
        // here and shows as a letter.
        if (const char32_t code = TakeCharacter(rest); code != '\r') Append(code);
    }
}

// Obeys the tag at the start of a text and gives its length, or 0 if there is none.
std::size_t TextLayout::ReadTag(std::string_view text, Tags& open) {
    constexpr std::size_t longest = 128;
    // A '<' without its '>' among the first 128 bytes is no tag.
    const std::size_t end = text.substr(0, longest).find('>');
    if (end == std::string_view::npos) return 0;
    std::string_view tag = text.substr(1, end - 1);
    const bool closes = tag.starts_with('/');
    if (closes) tag.remove_prefix(1);
    const std::size_t equals = tag.find('=');
    std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == std::string_view::npos ? "" : Unquoted(tag.substr(equals + 1));
    // "<#ff0000>" is short for "<color=#ff0000>".
    if (name.starts_with('#')) {
        value = name;
        name = "color";
    }

    static constexpr std::string_view spans[] = {"color", "size", "alpha", "voffset", "b", "i", "u", "s"};
    static constexpr std::string_view silent[] = {"material", "font", "sprite"};
    if (name == "br" && !closes) {
        Append('\n');
    } else if (name == "space" && !closes) {
        const TextMeasure space = ReadMeasure(value);
        _before = {_before.value + space.value, space.share};
    } else if (std::ranges::find(spans, name) != std::end(spans)) {
        // The search runs from the back, so an end closes the innermost tag of its name, even if
        // others were opened later: after "<b><i></b>" the italics go on.
        const auto last =
            std::find_if(open.rbegin(), open.rend(), [&](const auto& one) { return one.first == name; });
        if (!closes)
            open.emplace_back(name, value);
        else if (last != open.rend())
            open.erase(std::next(last).base());
        Apply(open);
    } else if (std::ranges::find(silent, name) == std::end(silent)) {
        // An unknown tag isn't swallowed: its characters show as they are.
        return 0;
    }
    return end + 1;
}

// Builds each run afresh from the style and all open tags, where later ones win. So closing the
// inner tag of "<size=20><size=40>" brings back 20 without anything having been saved.
void TextLayout::Apply(const Tags& open) {
    // As long as there are no letters, nothing points at a run. This also clears the runs of the
    // text before.
    if (_letters.empty()) _runs.clear();
    TextRun& run = _runs.emplace_back();
    run.bold = _style.bold;
    run.italic = _style.italic;
    for (const auto& [name, value] : open) {
        if (name == "b") run.bold = true;
        if (name == "i") run.italic = true;
        if (name == "u") run.underlined = true;
        if (name == "s") run.struckOut = true;
        if (name == "voffset") run.rise = ReadMeasure(value);
        if (name == "size") {
            const TextMeasure size = ReadMeasure(value);
            // A size of 0 or one that can't be read leaves the size as it was.
            if (size.value > 0) run.size = size;
        }
        if (name == "color")
            if (const auto colour = Colour::Parse(value)) run.colour = *colour;
        if (name == "alpha") {
            // "#80" gives 128 / 255, about 0.5. What can't be read stays at 255, which is opaque.
            unsigned alpha = 255;
            if (value.starts_with('#'))
                std::from_chars(value.data() + 1, value.data() + value.size(), alpha, 16);
            run.alpha = static_cast<float>(std::min(alpha, 255u)) / 255;
        }
    }
}

void TextLayout::Append(char32_t code) {
    const Font& font = _style.font ? *_style.font : *Font::Default();
    const char32_t shown = code == '\t' ? ' ' : code;
    const float advance = code == '\n' ? 0 : font.Face(_runs.back().bold).Advance(shown);
    // The exchange gives the space of a <space> tag to the next letter alone.
    _letters.push_back(
        {code, static_cast<std::uint32_t>(_runs.size() - 1), advance, std::exchange(_before, {})});
}

float TextLayout::Width(const Letter& letter, float size) const {
    if (letter.code == '\n') return 0;
    // The space before a letter goes by the size of the text, the letter itself by that of its
    // run. With an advance of 0.5, a spacing of 0.1 and a size of 20 it takes 12.
    return letter.before.Of(size) + (letter.advance + _style.letterSpacing) * RunOf(letter).size.Of(size);
}

float TextLayout::SpaceAfter(const Letter& letter, float size) const {
    return _style.letterSpacing * RunOf(letter).size.Of(size);
}

// Fills each line as far as it goes and remembers the last place where it may end. The letter that
// crosses the width ends the line there, and whatever stood after that place moves to the next
// line.
glm::vec2 TextLayout::Break(float size, float width, std::vector<Text::Line>& lines) const {
    lines.clear();
    if (_letters.empty()) return {0, 0};
    glm::vec2 room{0};
    const int count = static_cast<int>(_letters.size());
    // Takes the last letter inclusively, so `last` is `first` - 1 for an empty line. `room` holds
    // the bottom of the line before, from which the next top follows.
    const auto end = [&](int first, int last) {
        Text::Line line{first, last, 0, lines.empty() ? 0 : room.y + _style.lineSpacing * size, 0};
        float x = 0;
        float tallest = 0;
        for (int i = first; i <= last; ++i) {
            x += Width(_letters[i], size);
            tallest = std::max(tallest, RunOf(_letters[i]).size.Of(size));
            // Only a visible letter sets the length, so blanks at the end don't shift a centred
            // line.
            if (!IsBlank(_letters[i].code)) line.length = x - SpaceAfter(_letters[i], size);
        }
        // An empty line has no letters to measure and takes the size of the text.
        line.height = Font::LineHeight * (tallest > 0 ? tallest : size);
        room = {std::max(room.x, line.length), line.top + line.height};
        lines.push_back(line);
    };

    int first = 0;
    struct Place {
        int letter;  // the line may end before it
        float x;
    };
    Place last{}, lastWord{};
    // Without kana, as in Chinese, lines simply end at the last allowed place.
    const bool isJapanese =
        std::ranges::any_of(_letters, [](const Letter& letter) { return IsKana(letter.code); });
    float x = 0;
    for (int i = 0; i < count; ++i) {
        const Letter& letter = _letters[i];
        if (i > first && MayBreakBetween(_letters[i - 1].code, letter.code)) {
            last = {i, x};
            if (isJapanese && BeginsJapaneseWord(_letters[i - 1].code, letter.code)) lastWord = last;
        }
        const float step = Width(letter, size);
        const float right = x + step - SpaceAfter(letter, size);
        // A blank may stand out over the edge, and the first letter of a line stays however wide
        // it is, so each line gets at least one.
        if (_style.wrap && i > first && !IsBlank(letter.code) && right > width + Rounding) {
            constexpr float wellFilled = 0.7f;
            const bool tearsName = last.letter > first && IsKatakana(_letters[last.letter - 1].code) &&
                                   IsKatakana(_letters[last.letter].code);
            // In a width of 100, a word that begins at 80 goes to the next line whole. One that
            // begins at 60 would leave too large a gap, unless a katakana name would be torn
            // otherwise.
            const bool takesWord = lastWord.x > wellFilled * width || (tearsName && lastWord.letter > first);
            const Place& place = takesWord ? lastWord : last;
            // With no allowed place in this line, the word is torn right before this letter.
            const Place next = place.letter > first ? place : Place{i, x};
            end(first, next.letter - 1);
            // If the line ends at 80 and x is 95, the letters moved down already take 15 of the
            // new line.
            x -= next.x;
            first = next.letter;
            last = lastWord = {first, 0};
        }
        x += step;
        if (letter.code != '\n') continue;
        end(first, i);
        first = i + 1;
        last = lastWord = {first, 0};
        x = 0;
    }
    // A line feed at the end opens an empty line.
    end(first, count - 1);
    return room;
}

glm::vec2 TextLayout::Room(float width) {
    for (const auto& [asked, room] : _rooms)
        if (asked == width) return room;
    static std::vector<Text::Line> lines;
    // A text that may shrink asks for the room of its largest size.
    const glm::vec2 room = Break(_style.autoSize ? _style.maxSize : _style.size, width, lines);
    // The newest answer goes to the front and the older of the two drops out.
    _rooms[1] = std::exchange(_rooms[0], {width, room});
    return room;
}

void TextLayout::Fit(glm::vec2 box) {
    if (_fitted && box == _box) return;
    _fitted = true;
    // LargestSize reads the box, so it has to be set before the search.
    _box = box;
    ++_version;
    _size = _style.autoSize ? LargestSize(true) : _style.size;
    // The search leaves the lines of its last try, which needn't be the size that it found.
    Break(_size, box.x, _lines);
    // What even the smallest letters tear, such as a long address, doesn't make the rest small.
    if (_style.autoSize && TearsWord()) {
        _size = LargestSize(false);
        Break(_size, box.x, _lines);
    }
    _shown.clear();
    _shownHeight = 0;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        // The first line shows even in a box that is too low for it.
        if (i > 0 && !Fits(_lines[i])) break;
        Show(i);
        _shownHeight = _lines[i].top + _lines[i].height;
    }
}

// Halves the range of steps between the smallest and the largest size, on the ground that what
// fits large also fits small. From 10 to 28 there are 36 steps, and the first try is step 18, a
// size of 19. If nothing fits, the smallest size is the answer.
float TextLayout::LargestSize(bool keepsWords) {
    constexpr float step = 0.5f;
    int low = 0;
    int high = std::max(0, static_cast<int>((_style.maxSize - _style.minSize) / step));
    while (low < high) {
        // Rounded up, as otherwise `low` = `middle` would stand still once the two are neighbours.
        const int middle = (low + high + 1) / 2;
        const glm::vec2 room = Break(_style.minSize + static_cast<float>(middle) * step, _box.x, _lines);
        if (room.x <= _box.x + Rounding && room.y <= _box.y + Rounding && !(keepsWords && TearsWord()))
            low = middle;
        else
            high = middle - 1;
    }
    return _style.minSize + static_cast<float>(low) * step;
}

bool TextLayout::TearsWord() const {
    return std::ranges::any_of(_lines, [&](const Text::Line& line) {
        const std::size_t next = line.last + 1;
        // A line that ends with a line feed or with the text tears nothing.
        return next < _letters.size() && _letters[line.last].code != '\n' &&
               !MayBreakBetween(_letters[line.last].code, _letters[next].code);
    });
}

bool TextLayout::Fits(const Text::Line& line) const {
    return _style.overflow == TextOverflow::Overflow || line.top + line.height <= _box.y + 0.5f;
}

float TextLayout::DotsWidth() const {
    const Font& font = _style.font ? *_style.font : *Font::Default();
    return font.Face(_style.bold).Advance(Dots) * _size;
}

void TextLayout::Show(std::size_t index) {
    const Text::Line& line = _lines[index];
    Shown shown{line.first, line.last + 1, false, line.length,
                line.top + line.height * Font::Ascent / Font::LineHeight};
    const bool tooLong = _style.overflow != TextOverflow::Overflow && line.length > _box.x + 0.5f;
    // The dots also stand for whole lines that are left out below, even if this line itself fits.
    const bool moreFollows = index + 1 < _lines.size() && !Fits(_lines[index + 1]);
    shown.dots = _style.overflow == TextOverflow::Ellipsis && (tooLong || moreFollows);
    if (tooLong || shown.dots) {
        // In a box 100 wide with dots of 10, letters may fill 90.
        const float room = _box.x - (shown.dots ? DotsWidth() : 0);
        shown.length = 0;
        shown.end = shown.first;
        while (shown.end <= line.last && shown.length + Width(_letters[shown.end]) <= room + 0.5f)
            shown.length += Width(_letters[shown.end++]);
        // The length includes the dots, so that alignment places both together.
        if (shown.dots) shown.length += DotsWidth();
    }
    _shown.push_back(shown);
}
