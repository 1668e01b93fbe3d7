/*
 * Gives a bare component the parts, looks and size that make it a usable widget. Make adds the
 * component to a new box and hands it to the SetUp for its type, which builds the children and
 * ties them to the widget's pointers, such as checkMark, fill or handle. Make and MakeButton put
 * their widgets into the panel that PanelOf finds or makes, so those for one parent stand
 * together; MakeBox, MakeImage, MakeText and MakeTextButton build right under the parent they are
 * given. The screen classes are kept in one set that all makers share.
 */
#include "engine/ui/WidgetMaker.h"

#include "engine/base/Utf8.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PlainLayout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

#include <algorithm>
#include <cctype>
#include <set>

namespace {

// Made on the first call, so classes can be added before main has begun, whatever the order in
// which other statics are set up.
std::set<const ComponentClass*>& ScreenClasses() {
    static std::set<const ComponentClass*> classes;
    return classes;
}

// "OnClickStartPvp" and "_startPvpButton" both read "Start pvp".
std::string CaptionOf(std::string_view name) {
    // A start goes only if no small letter follows: "OnClickStartPvp" becomes "StartPvp", but
    // "Online" stays whole. The underscore of "_startPvpButton" stays here for the same reason and
    // is dropped while the caption is put together.
    for (const std::string_view start : {"_", "OnClick", "On", "Click"})
        if (name.starts_with(start) && name.size() > start.size() && !std::islower(name[start.size()]))
            name.remove_prefix(start.size());
    // Each ending is tried once, in this order: "StartButtonText" loses only "Text" and reads
    // "Start button", as "Button" has had its turn. A name that is nothing but an ending, like
    // "Button", is kept.
    for (const std::string_view end :
         {"Button", "Btn", "Toggle", "Slider", "Input", "Field", "TMP", "Tmp", "Text"})
        if (name.ends_with(end) && name.size() > end.size()) name.remove_suffix(end.size());
    std::string caption;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const auto letter = static_cast<unsigned char>(name[i]);
        // Only the first of several capitals in a row starts a word: "buyVIP" reads "Buy vip", not
        // "Buy v i p".
        const bool startsWord =
            std::isupper(letter) && i > 0 && !std::isupper(static_cast<unsigned char>(name[i - 1]));
        if (startsWord || (letter == '_' && !caption.empty())) caption += ' ';
        if (letter != '_')
            caption += static_cast<char>(caption.empty() ? std::toupper(letter) : std::tolower(letter));
    }
    return caption;
}

// The words must be given in small letters, since only the name is lowered. They are found inside
// longer words too: "Subtitle" mentions "title".
bool Mentions(const std::string& name, std::initializer_list<std::string_view> words) {
    const std::string lower = ToLower(name);
    return std::ranges::any_of(words,
                               [&](std::string_view word) { return lower.find(word) != std::string::npos; });
}

// Adds the LayoutElement itself, so call it once for an object. The size goes both to the element
// and to the rectangle.
void SetLayoutSize(Object& object, float width, float height) {
    auto& element = object.Add<LayoutElement>();
    element.preferredSize = {width, height};
    RectTransform::Of(object).SetSizeDelta({width, height});
}

// Leaves takesPointers as it is, because the image is the widget's own face here. MakeImage
// switches it off for the parts inside a widget.
Image& AddImage(Object& object, std::string_view shape, glm::vec4 colour) {
    auto& image = object.Add<Image>();
    image.sprite = UiShape(shape);
    image.kind = ImageKind::Sliced;
    image.colour = colour;
    return image;
}

void SetUp(Text& text, const std::string& name) {
    const bool title = Mentions(name, {"title"});
    text.size = title ? UiStyle::TitleSize : UiStyle::TextSize;
    text.bold = title;
    text.colour = UiStyle::Ink;
}

void SetUp(Image& image) {
    // It appears when it gets something to show.
    image.preserveAspect = true;
    image.takesPointers = false;
    SetLayoutSize(image.GetObject(), 72, 72);
}

void SetUp(Button& button, const std::string& name, glm::vec4 colour) {
    Object& object = button.GetObject();
    AddImage(object, "Box", colour);
    Text& caption = MakeText(object, "Caption", CaptionOf(name), TextAlignment::MiddleCenter);
    caption.wrap = false;
    // Measured after the text is set and wrapping is off. A caption 60 wide gives 100 and is
    // raised to 120; one of 150 gives 190.
    SetLayoutSize(object, std::max(120.0f, caption.PreferredWidth() + 40), UiStyle::Line);
}

void SetUp(Toggle& toggle, const std::string& name) {
    constexpr float box = 34;
    Object& object = toggle.GetObject();
    Image& frame = MakeImage(object, "Box", "Box", UiStyle::Raised);
    frame.Box().SetAnchors({0, 0.5f}, {0, 0.5f});
    frame.Box().SetSizeDelta({box, box});
    frame.Box().SetAnchoredPosition({box / 2, 0});
    Image& mark = MakeImage(frame.GetObject(), "Mark", "Check", UiStyle::Ink);
    mark.kind = ImageKind::Simple;
    mark.Box().Stretch(3);
    toggle.targetGraphic = &frame;
    toggle.checkMark = &mark;
    Text& caption = MakeText(object, "Caption", CaptionOf(name), TextAlignment::MiddleLeft);
    caption.wrap = false;
    // The text begins at 34 + 12 = 46, past the box. The total width below adds 20 instead of 12,
    // which leaves 8 free behind the caption.
    caption.Box().SetOffsets({box + 12, 0}, {0, 0});
    SetLayoutSize(object, box + 20 + caption.PreferredWidth(), UiStyle::Line);
}

void SetUp(Slider& slider) {
    constexpr float handle = 28;
    Object& object = slider.GetObject();
    SetLayoutSize(object, 320, 36);
    RectTransform& track = MakeBox(object, "Track");
    // The track ends half a handle, 14, before either side, which leaves room for a knob centred
    // on one of its ends.
    track.SetOffsets({handle / 2, 0}, {-handle / 2, 0});
    const auto line = [&](const char* name, glm::vec4 colour) -> Image& {
        Image& image = MakeImage(track.GetObject(), name, "Box", colour);
        image.Box().SetAnchors({0, 0.5f}, {1, 0.5f});
        image.Box().SetSizeDelta({0, 10});
        return image;
    };
    // Children are drawn in the order they are made, so the background must come before the fill,
    // and both before the knob.
    line("Background", UiStyle::Raised);
    slider.fill = &line("Fill", UiStyle::Accent).Box();
    Image& knob = MakeImage(track.GetObject(), "Handle", "Circle", UiStyle::Ink);
    knob.kind = ImageKind::Simple;
    knob.Box().SetAnchors({0, 0.5f}, {0, 0.5f});
    knob.Box().SetSizeDelta({handle, handle});
    slider.handle = &knob.Box();
    slider.targetGraphic = &knob;
}

void SetUp(Scrollbar& bar) {
    SetLayoutSize(bar.GetObject(), 12, 200);
    AddImage(bar.GetObject(), "Box", UiStyle::Surface);
    Image& handle = MakeImage(bar.GetObject(), "Handle", "Box", UiStyle::Raised);
    bar.handle = &handle.Box();
    bar.targetGraphic = &handle;
}

void SetUp(InputField& field, const std::string& name) {
    Object& object = field.GetObject();
    AddImage(object, "Box", UiStyle::Surface);
    SetLayoutSize(object, 360, UiStyle::Line);
    // Placeholder and typed text get the same offsets, so that one stands exactly where the other
    // was. Without wrapping and with the rest cut off, a long text keeps to its single line.
    const auto line = [&](const char* part, std::string text, glm::vec4 colour) -> Text& {
        Text& label = MakeText(object, part, std::move(text), TextAlignment::MiddleLeft);
        label.Box().SetOffsets({16, 0}, {-16, 0});
        label.wrap = false;
        label.colour = colour;
        label.overflow = TextOverflow::Truncate;
        return label;
    };
    field.placeholder = &line("Placeholder", CaptionOf(name), UiStyle::FaintInk);
    field.label = &line("Text", "", UiStyle::Ink);
    if (Mentions(name, {"password", "pw"})) field.kind = InputKind::Password;
}

void SetUp(ScrollView& view) {
    Object& object = view.GetObject();
    AddImage(object, "Box", UiStyle::Surface);
    SetLayoutSize(object, 640, 420);
    RectTransform& viewport = MakeBox(object, "Viewport");
    viewport.Stretch(8);
    // The mask cuts off only what lies below the viewport in the tree; the box behind it belongs
    // to the view itself and stays whole.
    viewport.GetObject().Add<Mask>();
    RectTransform& content = MakeBox(viewport.GetObject(), "Content");
    // Hung from the top edge over the full width, with the pivot at the top, so that added height
    // grows downwards and the beginning stays in place. The height is 0 until something sets it.
    content.SetAnchors({0, 1}, {1, 1});
    content.SetPivot({0, 1});
    content.SetSizeDelta({0, 0});
    view.viewport = &viewport;
    view.content = &content;
    view.horizontal = false;
}

void SetUp(Dropdown& dropdown) {
    Object& object = dropdown.GetObject();
    AddImage(object, "Box", UiStyle::Raised);
    SetLayoutSize(object, 280, UiStyle::Line);
    Text& caption = MakeText(object, "Caption", "", TextAlignment::MiddleLeft);
    // Ends 48 before the right side to stay clear of the arrow, which is placed 28 in from there.
    caption.Box().SetOffsets({16, 0}, {-48, 0});
    dropdown.caption = &caption;
    Image& arrow = MakeImage(object, "Arrow", "ArrowDown", UiStyle::Ink);
    arrow.kind = ImageKind::Simple;
    arrow.Box().SetAnchors({1, 0.5f}, {1, 0.5f});
    arrow.Box().SetSizeDelta({24, 24});
    arrow.Box().SetAnchoredPosition({-28, 0});
}

}  // namespace

// The new box fills its parent and is on the same layer. Callers that want another size change the
// anchors afterwards.
RectTransform& MakeBox(Object& parent, std::string name) {
    RectTransform& rect = Object::Create(std::move(name), &parent).Add<RectTransform>();
    rect.GetObject().SetLayer(parent.Layer());
    rect.Stretch();
    return rect;
}

Image& MakeImage(Object& parent, std::string name, std::string_view shape, glm::vec4 colour) {
    Image& image = AddImage(MakeBox(parent, std::move(name)).GetObject(), shape, colour);
    image.takesPointers = false;
    return image;
}

Text& MakeText(Object& parent, std::string name, std::string text, TextAlignment alignment) {
    Text& made = MakeBox(parent, std::move(name)).GetObject().Add<Text>();
    made.SetText(std::move(text));
    made.size = UiStyle::TextSize;
    made.colour = UiStyle::Ink;
    made.alignment = alignment;
    // Lets pointers through to the widget that the text belongs to. Text that should take them
    // itself must switch this on again.
    made.takesPointers = false;
    return made;
}

Button& MakeTextButton(Object& parent, std::string name, std::string text, glm::vec4 colour) {
    Button& button = MakeBox(parent, std::move(name)).GetObject().Add<Button>();
    SetUp(button, "", colour);
    // Set afterwards so that it is shown word for word. Given as a name it would pass through
    // CaptionOf, which drops endings and capitals.
    button.GetInChildren<Text>()->SetText(std::move(text));
    return button;
}

// Looks for a fitting child first, then takes the parent if it lays out its own children, as an
// area from Make does, and only then builds a panel. The second widget for a screen therefore
// lands beside the first.
Object& WidgetMaker::PanelOf(Object& parent) {
    for (Object* child : parent.Children())
        if (const auto* layout = child->Get<PlainLayout>(); layout && layout->fitsParent) return *child;
    if (parent.Get<PlainLayout>()) return parent;
    // A screen without a rectangle of its own fills whatever it is shown in.
    if (!RectTransform::Find(parent)) parent.Add<RectTransform>().Stretch();
    Object& panel = MakeBox(parent, "Panel").GetObject();
    RectTransform::Of(panel).SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    AddImage(panel, "Panel", UiStyle::Panel);
    auto& layout = panel.Add<PlainLayout>();
    // This mark is how the next call finds the panel again; without it every widget would get a
    // panel of its own.
    layout.fitsParent = true;
    layout.padding = {28, 28, 24, 24};
    return panel;
}

// Without a class the result is a plain area that can hold further widgets. A class derived from
// one of the known widgets is set up like that widget, since dynamic_cast accepts it too.
Object& WidgetMaker::Make(const ComponentClass* componentClass, Object& parent, const std::string& name) {
    Object& object = MakeBox(PanelOf(parent), name).GetObject();
    Component* component = componentClass ? &object.Add(*componentClass) : nullptr;
    if (auto* text = dynamic_cast<Text*>(component))
        SetUp(*text, name);
    else if (auto* image = dynamic_cast<Image*>(component))
        SetUp(*image);
    else if (auto* button = dynamic_cast<Button*>(component))
        SetUp(*button, name, UiStyle::Accent);
    else if (auto* toggle = dynamic_cast<Toggle*>(component))
        SetUp(*toggle, name);
    else if (auto* slider = dynamic_cast<Slider*>(component))
        SetUp(*slider);
    else if (auto* bar = dynamic_cast<Scrollbar*>(component))
        SetUp(*bar);
    else if (auto* field = dynamic_cast<InputField*>(component))
        SetUp(*field, name);
    else if (auto* view = dynamic_cast<ScrollView*>(component))
        SetUp(*view);
    else if (auto* dropdown = dynamic_cast<Dropdown*>(component))
        SetUp(*dropdown);
    else if (!object.Get<LayoutGroup>()) {
        // An area or a part of the game. What belongs in it is still to come.
        auto& layout = object.Add<PlainLayout>();
        // A component that shows nothing itself gets a visible box and padding. An area without a
        // component stays bare, and a component that is a layout group never comes here, as it
        // arranges its children itself.
        if (component && !object.Get<Graphic>()) {
            AddImage(object, "Box", UiStyle::Surface);
            layout.padding = {16, 16, 12, 12};
        }
    }
    return object;
}

// Ways out look quieter than other buttons: "_closeShopButton" gets the Raised colour and the
// caption "Close shop".
Object& WidgetMaker::MakeButton(Object& parent, const std::string& name) {
    const bool goesBack = Mentions(name, {"close", "cancel", "back", "exit", "prev"});
    Button& button = MakeBox(PanelOf(parent), name).GetObject().Add<Button>();
    SetUp(button, name, goesBack ? UiStyle::Raised : UiStyle::Accent);
    return button.GetObject();
}

// Adds to the calls already there instead of replacing them. False means that the object has no
// Button and nothing was bound.
bool WidgetMaker::BindPress(Object& button, const AuthoredCall& call) {
    auto* found = button.Get<Button>();
    if (found) found->OnClick.calls.push_back(call);
    return found != nullptr;
}

// False also for an object that is no button at all.
bool WidgetMaker::IsIdleButton(const Object& object) const {
    const auto* button = object.Get<Button>();
    return button && button->OnClick.Empty();
}

void WidgetMaker::AddScreenClass(const std::type_info& screen) {
    // IsOnScreen dereferences what is stored here, so the class must already be known to
    // ComponentClass. Adding it twice does no harm in a set.
    ScreenClasses().insert(ComponentClass::Find(screen));
}

// The rectangle is the quick answer. The classes catch a screen that has none yet; PanelOf gives
// it one along with its first widget.
bool WidgetMaker::IsOnScreen(const Object& object) const {
    if (object.GetInParent<RectTransform>()) return true;
    return std::ranges::any_of(object.Components(), [](const Component* component) {
        const auto isBase = [&](const auto* screen) { return component->Class().DerivesFrom(*screen); };
        return std::ranges::any_of(ScreenClasses(), isBase);
    });
}

bool WidgetMaker::IsWidget(const ComponentClass& componentClass) const {
    // Bases stand for all that derives from them. ScrollView is named itself because it comes
    // straight from Component. Find's result is dereferenced, so each of these must be registered
    // before the first question.
    static const std::initializer_list<const std::type_info*> bases = {
        &typeid(Selectable), &typeid(Graphic), &typeid(ScrollView), &typeid(LayoutGroup),
        &typeid(RectTransform)};
    return std::ranges::any_of(
        bases, [&](const auto* base) { return componentClass.DerivesFrom(*ComponentClass::Find(*base)); });
}
