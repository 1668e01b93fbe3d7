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
    _drawnVersion = version;
    _drawnCharacters = visibleCharacters;
    BeforeDrawing.Raise();
    return true;
}

void Text::Draw(UiMesh& mesh) {
    const TextLayout& layout = Laid();
    const auto& letters = layout.Letters();
    const Rect& box = Box().Area();
    const Font& face = font ? *font : *Font::Default();
    const int column = ToInt(alignment) % 3;
    const int row = ToInt(alignment) / 3;
    const float top = box.Max().y - (box.size.y - layout.Extent().y) * static_cast<float>(row) / 2;

    const auto draw = [&](char32_t code, const TextLayout::Run& run, glm::vec2 place) {
        const float size = run.size.Of(layout.Size());
        const int pixels = FontFace::DrawnSize(size * mesh.Scale());
        const FontFace::Glyph& glyph = face.Face(run.bold).Draw(code, pixels);
        if (!glyph.place.picture) return;
        const float unit = size / static_cast<float>(pixels);
        Rect quad{mesh.Snap(place) + glyph.corner * unit, glyph.place.pixels.size * unit};
        const float slant = run.italic ? Slant : 0;
        quad.min.x += slant * glyph.corner.y * unit;
        const glm::vec4 shade =
            run.colour ? glm::vec4(glm::vec3(*run.colour), run.colour->a * colour.a) : colour;
        std::array<glm::vec4, 4> colours;
        for (std::size_t i = 0; i < 4; ++i) {
            colours[i] = gradient ? shade * (*gradient)[i] : shade;
            colours[i].a *= run.alpha;
        }
        mesh.Box(glyph.place.picture, quad, glyph.place.uv, colours, slant * quad.size.y);
    };

    constexpr char32_t dots = U'…';
    for (std::size_t i = 0; i < layout.Lines().size(); ++i) {
        const Line& line = layout.Lines()[i];
        const auto below = [&](std::size_t at) {
            return at < layout.Lines().size() &&
                   layout.Lines()[at].top + layout.Lines()[at].height <= box.size.y + 0.5f;
        };
        const bool cuts = overflow != TextOverflow::Overflow;
        if (cuts && i > 0 && !below(i)) break;
        // A line that is too long, or after which others are missing, ends early.
        const bool tooLong = cuts && line.length > box.size.x + 0.5f;
        const bool dotted = overflow == TextOverflow::Ellipsis &&
                            (tooLong || (i + 1 < layout.Lines().size() && !below(i + 1)));
        const float dotsWidth = dotted ? face.Face(bold).Advance(dots) * layout.Size() : 0;

        const float shown = cuts ? std::min(line.length + dotsWidth, box.size.x) : line.length;
        float x = box.min.x + (box.size.x - shown) * static_cast<float>(column) / 2;
        const float limit = x + shown - dotsWidth + 0.5f;
        const float base = top - line.top - line.height * Font::Ascent / Font::LineHeight;
        for (int at = line.first; at <= line.last; ++at) {
            const TextLayout::Letter& letter = letters[at];
            if (at >= visibleCharacters) return;
            const TextLayout::Run& run = layout.RunOf(letter);
            const float width = layout.Width(letter);
            if ((tooLong || dotted) && x + width > limit) break;
            const float size = run.size.Of(layout.Size());
            const glm::vec2 place{x + letter.before.Of(layout.Size()), base + run.rise.Of(layout.Size())};
            if (letter.code > ' ') draw(letter.code, run, place);
            const auto rule = [&](float height) {
                const glm::vec4 shade = run.colour ? *run.colour : colour;
                mesh.Fill({{x, place.y + height * size}, {width, LineThickness * size}}, shade);
            };
            if (run.underlined) rule(-UnderlineDepth);
            if (run.struckOut) rule(StrikeHeight);
            x += width;
        }
        if (!dotted) continue;
        TextLayout::Run plain;
        plain.bold = bold;
        draw(dots, plain, {x, base});
    }
}
