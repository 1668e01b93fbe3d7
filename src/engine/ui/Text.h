#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/ui/Font.h"
#include "engine/ui/Graphic.h"

#include <array>
#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TextLayout;
struct TextRun;

ENUM(TextAlignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
     LowerCenter, LowerRight)
// What happens to lines that don't fit: they show all the same, are left out, or end in three dots.
ENUM(TextOverflow, Overflow, Truncate, Ellipsis)

// How a text is written.
struct TextStyle {
    std::shared_ptr<const Font> font;  // none: the default font
    float size = 28;
    bool bold = false;
    bool italic = false;
    TextAlignment alignment = TextAlignment::MiddleLeft;
    TextOverflow overflow = TextOverflow::Overflow;
    bool wrap = true;
    float lineSpacing = 0;    // additional, as a share of the size
    float letterSpacing = 0;  // likewise
    // On: <color=#ff0000>, <color=red>, <size=20>, <size=150%>, <b>, <i>, <u>, <s>, <alpha=#80>,
    // <voffset=0.5em>, <space=1em>, <br> and their ends are obeyed; <material=…>, <font=…> and
    // <sprite=…> are left out. A tag that is never closed holds to the end. Off for whatever other players
    // have written.
    bool richText = true;
    // The largest size between these two with which the text fits its rectangle.
    bool autoSize = false;
    float minSize = 10;
    float maxSize = 28;
    // Upper left, upper right, lower left and lower right of every letter, multiplied with its colour.
    std::optional<std::array<glm::vec4, 4>> gradient;

    bool operator==(const TextStyle&) const = default;
};

// Written words.
class Text : public Graphic, public TextStyle {
public:
    // A line as it is laid out. Characters are counted without the tags.
    struct Line {
        int first = 0;
        int last = -1;     // with the line feed that ends it
        float length = 0;  // without blanks at its end
        float top = 0;     // from the top of the text, downwards
        float height = 0;
    };

    virtual const std::string& GetText() const { return text; }
    virtual void SetText(std::string value) { text = std::move(value); }
    // Takes what a layout gives as an object's "text".
    virtual void SetCaption(const std::string& caption) { text = caption; }

    // How much room the text would take if it could have all it wants, or within a width.
    glm::vec2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const;
    glm::vec2 PreferredSize(std::string_view other,
                            float width = std::numeric_limits<float>::infinity()) const;
    float PreferredWidth() const { return PreferredSize().x; }
    float PreferredHeight() const;  // within the width that it has

    const std::vector<Line>& Lines() const;
    int CharacterCount() const;
    char32_t Character(int index) const;  // 0 out of range
    float ShownSize() const;              // the size of the letters, after auto-sizing
    // Letters from this one on are not drawn.
    int visibleCharacters = std::numeric_limits<int>::max();

    // The text was laid out anew and is about to be drawn. Changes made in here show in the next frame.
    Event<> BeforeDrawing;

    FIELDS(Text, text, font, size, bold, italic, alignment, overflow, wrap, lineSpacing, letterSpacing,
           richText, autoSize, minSize, maxSize)

    Text();
    ~Text() override;
    void OnCreated() override;
    float NaturalSize(int axis) const override;
    bool LookChanged() override;
    void Draw(UiMesh& mesh) override;

private:
    TextLayout& Laid() const;
    void DrawLetter(UiMesh& mesh, char32_t code, const TextRun& run, glm::vec2 place, float width,
                    float before) const;

    std::string text;  // named as content writes it
    std::unique_ptr<TextLayout> _layout;
    std::uint32_t _drawnVersion = 0;
    int _drawnCharacters = 0;
};
