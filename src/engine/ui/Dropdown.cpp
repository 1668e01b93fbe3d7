/*
 * Keeps the chosen index within the options, shows its text in the caption, and builds the list
 * anew each time it opens. The list isn't a child of the dropdown: a cover below the root canvas
 * catches clicks beside it, and a panel on the cover has one button for each option. Clicking one
 * closes the list and sets the value.
 */
#include "engine/ui/Dropdown.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/WidgetMaker.h"

#include <algorithm>

void Dropdown::SetOptions(std::vector<std::string> to) {
    options = std::move(to);
    // Without options the upper bound is 0 and not -1, so the value becomes 0. A value changed
    // here raises no event.
    value = std::clamp(value, 0, std::max(0, static_cast<int>(options.size()) - 1));
    ShowCaption();
}

void Dropdown::Set(int to, bool tell) {
    // With three options 7 becomes 2; if that one was chosen already, nobody is told.
    to = std::clamp(to, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (to == value) return;
    value = to;
    ShowCaption();
    if (tell) OnValueChanged.Raise(value);
}

void Dropdown::ShowCaption() {
    if (caption) caption->SetText(value < std::ssize(options) ? options[value] : "");
}

void Dropdown::OnCreated() {
    Box();
    ShowCaption();
}

// The list stands outside this object and would stay open without Hide.
void Dropdown::OnDisabled() {
    Selectable::OnDisabled();
    Hide();
}

void Dropdown::OnPointerClick(PointerEvent& event) {
    if (event.button == 0 && IsInteractable()) IsShown() ? Hide() : Show();
}

void Dropdown::Show() {
    const Canvas* canvas = GetObject().GetInParent<Canvas>();
    if (IsShown() || !canvas) return;
    // A press anywhere else closes the list.
    Object& cover = MakeBox(canvas->Root().GetObject(), "DropdownList").GetObject();
    _list = &cover;
    cover.Add<Button>().OnClick.Add(this, &Dropdown::Hide);

    Image& panel = MakeImage(cover, "Panel", "Box", UiStyle::Panel);
    panel.takesPointers = true;
    const glm::vec3 corner = Box().WorldCorners()[0];
    panel.Box().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    // The panel's top left corner goes to that corner of the dropdown, so it grows downwards with
    // its lines.
    panel.Box().SetPivot({0, 1});
    panel.Box().SetSizeDelta({Box().Width(), 0});
    panel.GetTransform().SetPosition(corner);
    auto& lines = panel.GetObject().Add<VerticalLayoutGroup>();
    lines.padding = {6, 6, 6, 6};
    lines.spacing = 4;
    lines.controlsWidth = lines.controlsHeight = lines.expandsWidth = true;
    panel.GetObject().Add<ContentSizeFitter>().verticalFit = FitMode::PreferredSize;
    for (int i = 0; i < std::ssize(options); ++i) {
        Button& line = MakeTextButton(panel.GetObject(), "Option", options[i],
                                      i == value ? UiStyle::Accent : UiStyle::Surface);
        line.OnClick.Add(this, [this, i] {
            // Closed first, so that whoever hears of the new value finds IsShown false.
            Hide();
            SetValue(i);
        });
    }
}

void Dropdown::Hide() {
    if (_list) _list->Destroy();
    _list = nullptr;
}
