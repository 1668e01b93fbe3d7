/*
 * Draws a text letter by letter from the lines that its TextLayout finds, and answers questions
 * about its size and content. Drawing and questions about lines go through Laid, which reads the
 * text and fits it to the box first. Preferred sizes only need the reading, not the fitting.
 * LookChanged compares the layout's version with the one drawn last to tell whether drawing is
 * due.
 */
#include "engine/ui/Text.h"

#include "engine/ui/FontFace.h"
#include "engine/ui/TextLayout.h"
#include "engine/ui/UiMesh.h"

namespace {

constexpr float Slant = 0.2f;
constexpr float LineThickness = 0.06f;
constexpr float StrikeHeight = 0.3f;
constexpr float UnderlineDepth = 0.14f;

}  // namespace

Text::Text() : _layout(std::make_unique<TextLayout>()) {}
Text::~Text() = default;

void Text::OnCreated() { Box(); }

// Both steps return at once if nothing has changed, so every caller can ask for the layout anew
// instead of keeping track of changes.
TextLayout& Text::Laid() const {
    _layout->Read(text, *this);
    _layout->Fit(Box().Size());
    return *_layout;
}

glm::vec2 Text::PreferredSize(float width) const {
    _layout->Read(text, *this);
    return _layout->Room(width);
}

glm::vec2 Text::PreferredSize(std::string_view other, float width) const {
    // A layout of its own, shared by all texts, so that measuring other words doesn't throw away
    // the lines of this one.
    static TextLayout measured;
    measured.Read(other, *this);
    return measured.Room(width);
}

float Text::PreferredHeight() const { return PreferredSize(Box().Width()).y; }

float Text::NaturalSize(int axis) const { return axis == 0 ? PreferredWidth() : PreferredHeight(); }

const std::vector<Text::Line>& Text::Lines() const { return Laid().Lines(); }
int Text::CharacterCount() const { return static_cast<int>(Laid().Letters().size()); }
float Text::ShownSize() const { return Laid().Size(); }

char32_t Text::Character(int index) const {
    const auto& letters = Laid().Letters();
    return index >= 0 && index < std::ssize(letters) ? letters[index].code : 0;
}

bool Text::LookChanged() {
    const std::uint32_t version = Laid().Version();
    if (version == _drawnVersion && visibleCharacters == _drawnCharacters) return false;
    // Both are stored before the event, so that a change made by a listener still counts as new at
    // the next call.
    _drawnVersion = version;
    _drawnCharacters = visibleCharacters;
    BeforeDrawing.Raise();
    return true;
}

void Text::Draw(UiMesh& mesh) {
    const TextLayout& layout = Laid();
    const Rect& box = Box().Area();
    // This relies on the order of TextAlignment, three to a row: LowerCenter is 7, which gives
    // column 0.5 and row 1.
    const float column = static_cast<float>(ToInt(alignment) % 3) / 2;
    const float row = static_cast<float>(ToInt(alignment) / 3) / 2;
    // The y axis points up, while the layout measures downwards from the top of the text.
    const float top = box.Max().y - (box.size.y - layout.ShownHeight()) * row;
    for (const TextLayout::Shown& line : layout.ShownLines()) {
        glm::vec2 place(box.min.x + (box.size.x - line.length) * column, top - line.base);
        for (int i = line.first; i < line.end; ++i) {
            if (i >= visibleCharacters) return;
            const TextLayout::Letter& letter = layout.Letters()[i];
            const float width = layout.Width(letter);
            DrawLetter(mesh, letter.code, layout.RunOf(letter), place, width,
                       letter.before.Of(layout.Size()));
            place.x += width;
        }
        // The dots follow the style and not the last tag, as DotsWidth measures them that way too.
        TextRun plain;
        plain.bold = bold;
        if (line.dots) DrawLetter(mesh, TextLayout::Dots, plain, place, layout.DotsWidth(), 0);
    }
}

void Text::DrawLetter(UiMesh& mesh, char32_t code, const TextRun& run, glm::vec2 place, float width,
                      float before) const {
    const float size = run.size.Of(_layout->Size());
    place.y += run.rise.Of(_layout->Size());
    // A tag's colour replaces the text's, but their alphas multiply, so fading the whole text
    // fades coloured letters as well.
    glm::vec4 shade = run.colour ? glm::vec4(glm::vec3(*run.colour), run.colour->a * colour.a) : colour;
    shade.a *= run.alpha;
    const auto drawRule = [&](float height) {
        mesh.Fill({{place.x, place.y + height * size}, {width, LineThickness * size}}, shade);
    };
    // The rules come before the test for blanks, so that they run on between words.
    if (run.underlined) drawRule(-UnderlineDepth);
    if (run.struckOut) drawRule(StrikeHeight);
    if (code <= ' ') return;

    const Font& face = font ? *font : *Font::Default();
    const int pixels = FontFace::DrawnSize(size * mesh.Scale());
    const FontFace::Glyph& glyph = face.Face(run.bold).Draw(code, pixels);
    if (!glyph.place.picture) return;
    // Turns the glyph's pixels back into units of the text: 28 units drawn with 56 pixels make
    // 0.5.
    const float unit = size / static_cast<float>(pixels);
    const float slant = run.italic ? Slant : 0;
    Rect quad{mesh.Snap(place + glm::vec2(before, 0)) + glyph.corner * unit, glyph.place.pixels.size * unit};
    // The letter leans about its base line: a lower edge 10 units below it moves 2 to the left.
    quad.min.x += slant * glyph.corner.y * unit;
    std::array colours{shade, shade, shade, shade};
    if (gradient)
        for (std::size_t i = 0; i < colours.size(); ++i) colours[i] *= (*gradient)[i];
    mesh.Box(glyph.place.picture, quad, glyph.place.uv, colours, slant * quad.size.y);
}
