/*
 * Draws a sprite, or plain white without one, into a rectangle. `Draw` takes the shown area, swaps
 * in the white or grey picture where needed, and hands both to the helper for the image's kind.
 * The helpers cut box and picture by shares from the lower left, while texture coordinates run
 * from the top, hence the `1 - y` in them. `Hit` uses the same area as `Draw`, so pointers and
 * picture agree when the aspect is kept.
 */
#include "engine/ui/Image.h"

#include "engine/render/Sprite.h"
#include "engine/ui/FontFace.h"
#include "engine/ui/TextLayout.h"
#include "engine/ui/UiMesh.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <map>

namespace {

// The part of the picture that a sprite shows, as shares from its top left.
Rect UvOf(const Sprite& sprite) {
    // `area` holds left, top, width and height in pixels. In a picture of 100 by 200, the area
    // (10, 20, 50, 100) gives the corner (0.1, 0.1) and the size (0.5, 0.5).
    const glm::vec2 size(sprite.picture->width, sprite.picture->height);
    return {glm::vec2(sprite.area) / size, glm::vec2(sprite.area.z, sprite.area.w) / size};
}

// A part of a box and of its picture; `from` and `to` are shares of both, from the lower left.
void DrawPart(UiMesh& mesh, const Sprite& sprite, const Rect& box, glm::vec2 from, glm::vec2 to,
              glm::vec4 colour) {
    // The upper end of the part is where its picture begins: the lowest quarter, up to 0.25,
    // starts at 0.75 of the sprite's height.
    const Rect uv = UvOf(sprite);
    mesh.Box(sprite.picture, {box.min + box.size * from, box.size * (to - from)},
             {uv.min + uv.size * glm::vec2(from.x, 1 - to.y), uv.size * (to - from)}, colour);
}

void DrawSliced(UiMesh& mesh, const Sprite& sprite, const Rect& box, glm::vec4 colour) {
    const Rect uv = UvOf(sprite);
    const glm::vec2 low(sprite.border.x, sprite.border.y);
    const glm::vec2 high(sprite.border.z, sprite.border.w);
    // Borders that are larger than the box shrink with it, and keep the form of their corners.
    const glm::vec2 room = box.size / glm::max(low + high, glm::vec2(0.001f));
    // One factor serves both axes. Borders of 10 and 10 in a box 10 wide leave a room of 0.5, so
    // all borders are drawn at half their size.
    const float shrink = std::min({1.0f, room.x, room.y});
    // Four cuts along each axis make nine parts. `places` has them in units of the box and
    // `shares` in shares of the sprite, and the same index means the same cut in both.
    const glm::vec2 places[] = {{0, 0}, low * shrink, box.size - high * shrink, box.size};
    const glm::vec2 area(sprite.area.z, sprite.area.w);
    const glm::vec2 shares[] = {{0, 0}, low / area, 1.0f - high / area, {1, 1}};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Rect part{{places[x].x, places[y].y},
                            {places[x + 1].x - places[x].x, places[y + 1].y - places[y].y}};
            // A border of 0 gives a part without size, and so does the middle once shrunken
            // borders meet.
            if (part.size.x <= 0 || part.size.y <= 0) continue;
            const glm::vec2 from(shares[x].x, shares[y].y);
            const glm::vec2 to(shares[x + 1].x, shares[y + 1].y);
            mesh.Box(sprite.picture, {box.min + part.min, part.size},
                     {uv.min + uv.size * glm::vec2(from.x, 1 - to.y), uv.size * (to - from)}, colour);
        }
}

void DrawTiled(UiMesh& mesh, const Sprite& sprite, const Rect& box, glm::vec4 colour) {
    constexpr float mostTiles = 64;  // along each side
    // Tiles grow when too many would be needed: a sprite 10 wide in a box 1280 wide gets tiles of
    // 20. This also keeps the step above 0 for an empty sprite area, so that the loops end.
    const glm::vec2 tile = glm::max(glm::vec2(sprite.area.z, sprite.area.w), box.size / mostTiles);
    const Rect uv = UvOf(sprite);
    for (float y = 0; y < box.size.y; y += tile.y)
        for (float x = 0; x < box.size.x; x += tile.x) {
            // The last tile of a row or column is cut at the box, and its picture by the same
            // share, so that it isn't squeezed. What stays is the sprite's lower left.
            const glm::vec2 shown = glm::min(tile, box.size - glm::vec2(x, y));
            const glm::vec2 share = shown / tile;
            mesh.Box(sprite.picture, {box.min + glm::vec2(x, y), shown},
                     {uv.min + uv.size * glm::vec2(0, 1 - share.y), uv.size * share}, colour);
        }
}

// Fills like the hand of a clock, as seen on a square that is then stretched to the box.
void DrawRadial(UiMesh& mesh, const Sprite& sprite, const Rect& box, const ImageLook& look,
                glm::vec4 colour) {
    const int origin = std::clamp(look.fillOrigin, 0, 3);
    glm::vec2 centre(0.5f);
    // Angles are in degrees, clockwise from straight up. Origin 0 starts at 180, which is down, 1
    // at 90, right, 2 at 0, up, and 3 at -90, left.
    float start = 180 - 90 * static_cast<float>(origin);
    float whole = 360;
    if (look.fillMethod == FillMethod::Radial90) {
        const glm::vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        // The hand turns about a corner here, and the quarter from `start` on is the one that lies
        // inside the square.
        centre = corners[origin];
        start = 90 * static_cast<float>(origin);
        whole = 90;
    } else if (look.fillMethod == FillMethod::Radial180) {
        const glm::vec2 sides[] = {{0.5f, 0}, {0, 0.5f}, {0.5f, 1}, {1, 0.5f}};
        // The hand turns about the middle of a side. Origin 0 stands at the bottom and goes from
        // 270, left, over the top to the right.
        centre = sides[origin];
        start = 270 + 90 * static_cast<float>(origin);
        whole = 180;
    }
    const float sign = look.fillClockwise ? 1.0f : -1.0f;
    // Counterclockwise filling begins at the other end of the same quarter or half: Radial90 from
    // the lower left then runs from 90 back to 0. A full circle has the same start both ways.
    if (!look.fillClockwise && whole < 360) start += whole;
    const float sweep = whole * look.fillAmount;

    // Follows the hand from the centre to the edge of the square; the nearest side in its
    // direction ends it. Directions almost parallel to a side skip that axis, which would divide
    // by nearly 0. From the middle at 45 degrees the reach is 0.707, which ends in the corner (1,
    // 1).
    const auto rim = [&](float turned) {
        const float angle = glm::radians(start + sign * turned);
        const glm::vec2 way(std::sin(angle), std::cos(angle));
        float reach = 2;
        for (const int axis : {0, 1}) {
            if (way[axis] > 0.00001f) reach = std::min(reach, (1 - centre[axis]) / way[axis]);
            if (way[axis] < -0.00001f) reach = std::min(reach, -centre[axis] / way[axis]);
        }
        return centre + way * reach;
    };
    std::vector<std::pair<float, glm::vec2>> points{{0.0f, rim(0)}, {sweep, rim(sweep)}};
    for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
        // For Radial90 one corner is the centre itself and has no direction.
        if (corner == centre) continue;
        const glm::vec2 way = corner - centre;
        const float turned = sign * (glm::degrees(std::atan2(way.x, way.y)) - start);
        // Brings the angle into 0 to 360. For Radial360 from the bottom, clockwise, the lower left
        // corner lies at -135; less the start of 180 that is -315, which becomes 45. A quarter
        // fill sweeps 90, so this corner belongs to its outline.
        const float within = turned - 360 * std::floor(turned / 360);
        if (within < sweep) points.emplace_back(within, corner);
    }
    // The triangles below join neighbouring points, so these must follow each other in the order
    // in which the hand passes them.
    std::ranges::sort(points, {}, &std::pair<float, glm::vec2>::first);

    const Rect uv = UvOf(sprite);
    const auto corner = [&](glm::vec2 share) {
        return UiMesh::Corner{box.min + box.size * share, uv.min + uv.size * glm::vec2(share.x, 1 - share.y),
                              colour};
    };
    for (std::size_t i = 1; i < points.size(); ++i)
        mesh.Shape(sprite.picture,
                   std::array{corner(centre), corner(points[i - 1].second), corner(points[i].second)});
}

void DrawFilled(UiMesh& mesh, const Sprite& sprite, const Rect& box, const ImageLook& look,
                glm::vec4 colour) {
    const float amount = Clamp01(look.fillAmount);
    if (amount <= 0) return;
    // Relies on the order of `FillMethod`, with the radial ones last. A full radial fill goes on
    // below instead, where an amount of 1 gives the whole picture whatever the origin.
    if (look.fillMethod > FillMethod::Vertical && amount < 1)
        return DrawRadial(mesh, sprite, box, look, colour);
    glm::vec2 from(0);
    glm::vec2 to(1);
    // Origin 0 moves the far end, any other the near one: 0.3 from the right shows the shares from
    // 0.7 to 1.
    const int axis = look.fillMethod == FillMethod::Vertical ? 1 : 0;
    (look.fillOrigin == 0 ? to : from)[axis] = look.fillOrigin == 0 ? amount : 1 - amount;
    DrawPart(mesh, sprite, box, from, to, colour);
}

// Stands for a picture that does not exist yet: a box in a colour of its own, with the name as far as it
// fits.
void DrawMissing(UiMesh& mesh, const std::string& name, const Rect& box, glm::vec4 colour) {
    const float hue = static_cast<float>(std::hash<std::string>()(name) % 360);
    // Three waves 120 degrees apart make red, green and blue, each between 0.26 and 0.58. The same
    // name gives the same colour within a run.
    const auto part = [&](float turn) { return 0.42f + 0.16f * std::cos(glm::radians(hue + turn)); };
    DrawSliced(mesh, *UiShape("Box"), box, colour * glm::vec4(part(0), part(120), part(240), 1));

    static TextLayout label;
    TextStyle style;
    style.size = std::clamp(box.size.y * 0.4f, 8.0f, 16.0f);
    style.richText = style.wrap = false;
    label.Read(name, style);
    const float room = box.size.x - 8;
    // The name is centred, but starts at least 4 from the left; the loop stops at the first letter
    // that would come closer than 4 to the right.
    float x = box.min.x + std::max(4.0f, (box.size.x - label.Room(room).x) / 2);
    const float base = box.Centre().y - style.size * 0.35f;
    const int pixels = FontFace::DrawnSize(style.size * mesh.Scale());
    for (const TextLayout::Letter& letter : label.Letters()) {
        const float width = letter.advance * style.size;
        if (x + width > box.min.x + box.size.x - 4) return;
        const FontFace::Glyph& glyph = Font::Default()->Face(false).Draw(letter.code, pixels);
        // Glyphs come in the size of `DrawnSize`, and this scales them back: drawn at 32 pixels
        // for a size of 16, one pixel measures 0.5.
        const float unit = style.size / static_cast<float>(pixels);
        if (glyph.place.picture)
            mesh.Box(glyph.place.picture,
                     {mesh.Snap({x, base}) + glyph.corner * unit, glyph.place.pixels.size * unit},
                     glyph.place.uv, colour * glm::vec4(1, 1, 1, 0.85f));
        x += width;
    }
}

// Plain white: images without a sprite show only their colour.
const Sprite& White() {
    static const Sprite white = [] {
        const UiAtlas::Place& place = UiAtlas::Current().White();
        Sprite sprite;
        sprite.picture = place.picture;
        // Its middle: the edge is smoothed into what lies beside it.
        sprite.area = {place.pixels.min + 1.0f, place.pixels.size - 2.0f};
        return sprite;
    }();
    return white;
}

// The grey copy of a picture is made once, and lives as long as the picture.
Sprite Greyed(Sprite sprite) {
    static std::map<std::weak_ptr<const Picture>, std::shared_ptr<Picture>, std::owner_less<>> copies;
    // The weak keys don't keep a picture alive, and `owner_less` still orders them after it is
    // gone, so they can be found and dropped here.
    std::erase_if(copies, [](const auto& entry) { return entry.first.expired(); });
    std::shared_ptr<Picture>& copy = copies[sprite.picture];
    if (!copy) {
        copy = std::make_shared<Picture>(sprite.picture->width, sprite.picture->height);
        copy->Pixels() = sprite.picture->Pixels();
        sprite.picture->ForgetPixels();
        // Four bytes make a pixel; the fourth, alpha, stays. Red, green and blue weigh 3, 6 and 1:
        // (200, 100, 50) becomes 125.
        for (auto pixel = copy->Pixels().begin(); pixel != copy->Pixels().end(); pixel += 4)
            std::fill_n(pixel, 3, static_cast<std::uint8_t>((pixel[0] * 3 + pixel[1] * 6 + pixel[2]) / 10));
    }
    sprite.picture = copy;
    return sprite;
}

}  // namespace

void Image::OnCreated() { Box(); }

glm::vec2 Image::SpriteSize() const {
    return sprite ? glm::vec2(sprite->area.z, sprite->area.w) : glm::vec2(0);
}

void Image::SetNativeSize() {
    if (sprite) Box().SetSize(SpriteSize());
}

float Image::NaturalSize(int axis) const {
    if (!sprite || !sprite->picture) return 0;
    // These kinds can stretch or repeat their middle, so they ask just for their borders: left and
    // right, or bottom and top.
    if (kind == ImageKind::Sliced || kind == ImageKind::Tiled)
        return sprite->border[axis] + sprite->border[axis + 2];
    return SpriteSize()[axis];
}

Rect Image::ShownArea() const {
    Rect area = Box().Area();
    const glm::vec2 size = SpriteSize();
    if (!preserveAspect || size.x <= 0 || size.y <= 0 || area.size.x <= 0 || area.size.y <= 0) return area;
    // The smaller scale fits both sides: a sprite of 100 by 50 in a box of 200 by 200 is shown at
    // 200 by 100. The pivot shares out the 100 left over, so 0.5 leaves 50 below and 50 above.
    const float scale = std::min(area.size.x / size.x, area.size.y / size.y);
    const glm::vec2 shown = size * scale;
    return {area.min + (area.size - shown) * Box().Pivot(), shown};
}

bool Image::Hit(glm::vec2 point) const {
    // Without pixels to look at, the whole rectangle counts.
    if (alphaHitMinimum <= 0 || !sprite || !sprite->picture || !sprite->picture->HasPixels()) return true;
    const Rect area = ShownArea();
    if (!area.Contains(point)) return false;
    const glm::vec2 share = (point - area.min) / area.size;
    const Picture& picture = *sprite->picture;
    // A point on the far edge has a share of 1, which would be one pixel past the last.
    const auto at = [](float place, int size) { return std::clamp(static_cast<int>(place), 0, size - 1); };
    const int x = at(sprite->area.x + share.x * sprite->area.z, picture.width);
    const int y = at(sprite->area.y + (1 - share.y) * sprite->area.w, picture.height);
    const std::size_t pixel =
        static_cast<std::size_t>(y) * static_cast<std::size_t>(picture.width) + static_cast<std::size_t>(x);
    // With a minimum of 0.5, an alpha of 128 stops the pointer and 127 lets it through.
    return static_cast<float>(picture.Pixels()[pixel * 4 + 3]) / 255 >= alphaHitMinimum;
}

bool Image::LookChanged() {
    // Compares just the `ImageLook` part, so colour and `alphaHitMinimum` don't count here.
    // Sprites are compared by pointer, not by content.
    const ImageLook& look = *this;
    if (look == _drawn) return false;
    _drawn = look;
    return true;
}

void Image::Draw(UiMesh& mesh) {
    const Rect area = ShownArea();
    if (sprite && !sprite->picture) return DrawMissing(mesh, sprite->name, area, colour);
    const Sprite shown = !sprite ? White() : grey ? Greyed(*sprite) : *sprite;
    switch (kind) {
        case ImageKind::Sliced: return DrawSliced(mesh, shown, area, colour);
        case ImageKind::Tiled: return DrawTiled(mesh, shown, area, colour);
        case ImageKind::Filled: return DrawFilled(mesh, shown, area, *this, colour);
        default: return DrawPart(mesh, shown, area, {0, 0}, {1, 1}, colour);
    }
}
