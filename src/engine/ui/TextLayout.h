#pragma once

#include "engine/ui/Text.h"

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A length that may depend on the size of the letters.
struct TextMeasure {
    float value = 0;
    bool share = false;

    float Of(float size) const { return share ? value * size : value; }
};
// How some letters differ from the rest.
struct TextRun {
    TextMeasure size{1, true};
    TextMeasure rise;
    std::optional<glm::vec4> colour;
    float alpha = 1;
    bool bold = false;
    bool italic = false;
    bool underlined = false;
    bool struckOut = false;
};

// A text taken apart into letters, and the lines that these make in a box.
class TextLayout {
public:
    static constexpr char32_t Dots = U'…';

    struct Letter {
        char32_t code;
        std::uint32_t run;
        float advance;  // for a size of 1
        TextMeasure before;
    };

    // Takes a text apart. Nothing happens if it is the same as the last time.
    void Read(std::string_view text, const TextStyle& style);
    // The room that the text takes if no line may be longer than `width`.
    glm::vec2 Room(float width);
    // Lays the lines out in a box, if anything has changed. A text that may shrink does so before a word is
    // torn.
    void Fit(glm::vec2 box);

    const std::vector<Letter>& Letters() const { return _letters; }
    const TextRun& RunOf(const Letter& letter) const { return _runs[letter.run]; }
    // How much further the letter after this one stands.
    float Width(const Letter& letter) const { return Width(letter, _size); }

    // What `Fit` has found. The version changes with it.
    const std::vector<Text::Line>& Lines() const { return _lines; }
    float Size() const { return _size; }
    // What is to be seen of the lines: letters up to `end`, then dots if something is missing.
    struct Shown {
        int first = 0;
        int end = 0;
        bool dots = false;
        float length = 0;
        float base = 0;  // from the top of the text down to the base line
    };
    const std::vector<Shown>& ShownLines() const { return _shown; }
    float ShownHeight() const { return _shownHeight; }
    float DotsWidth() const;
    std::uint32_t Version() const { return _version; }

private:
    using Tags = std::vector<std::pair<std::string_view, std::string_view>>;

    std::size_t ReadTag(std::string_view text, Tags& open);
    void Apply(const Tags& open);
    void Append(char32_t code);
    float Width(const Letter& letter, float size) const;
    // The letter spacing, which no line ends with.
    float SpaceAfter(const Letter& letter, float size) const;
    // Gives the room that the lines take.
    glm::vec2 Break(float size, float width, std::vector<Text::Line>& lines) const;

    std::string _text;
    TextStyle _style;
    std::vector<Letter> _letters;
    std::vector<TextRun> _runs;
    TextMeasure _before;

    // The largest that the style allows and that fits the box.
    float LargestSize(bool keepsWords);
    bool TearsWord() const;
    bool Fits(const Text::Line& line) const;
    void Show(std::size_t line);

    std::vector<Text::Line> _lines;
    std::vector<Shown> _shown;
    float _shownHeight = 0;
    glm::vec2 _box{0};
    float _size = 0;
    std::uint32_t _version = 0;  // 0: nothing read yet
    bool _fitted = false;

    // The last answers, as layouts ask for the same rooms in every frame.
    std::array<std::pair<float, glm::vec2>, 2> _rooms;
};
