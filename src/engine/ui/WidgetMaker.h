#pragma once

#include "engine/content/PlainWidgets.h"
#include "engine/ui/Text.h"

#include <glm/vec4.hpp>

#include <string>
#include <string_view>
#include <typeinfo>

class Button;
class Image;

// The look of everything that nobody has laid out.
namespace UiStyle {

constexpr glm::vec4 Ink{0.93f, 0.94f, 0.97f, 1};
constexpr glm::vec4 FaintInk{0.6f, 0.63f, 0.72f, 1};
constexpr glm::vec4 Panel{0.1f, 0.11f, 0.16f, 0.95f};
constexpr glm::vec4 Surface{0.18f, 0.2f, 0.28f, 1};
constexpr glm::vec4 Raised{0.27f, 0.3f, 0.4f, 1};
constexpr glm::vec4 Accent{0.25f, 0.47f, 0.95f, 1};
constexpr float TextSize = 24;
constexpr float TitleSize = 34;
constexpr float Line = 52;  // the height of a button

}  // namespace UiStyle

// Makes plain, usable widgets. The first one below an object gets a panel in the middle of it, where the
// others follow. A folder with widgets of its own may derive from this and be used instead.
class WidgetMaker : public PlainWidgets {
public:
    Object& Make(const ComponentClass* componentClass, Object& parent, const std::string& name) override;
    Object& MakeButton(Object& parent, const std::string& name) override;
    bool BindPress(Object& button, const AuthoredCall& call) override;
    bool IsIdleButton(const Object& object) const override;
    bool IsOnScreen(const Object& object) const override;
    bool IsWidget(const ComponentClass& componentClass) const override;

    // Objects with a component of this class, or of one derived from it, are on a screen before they have any
    // widget.
    static void AddScreenClass(const std::type_info& screen);

    // Where made widgets go below an object.
    static Object& PanelOf(Object& parent);
};

// New objects that widgets are put together from. They fill their parent until they are placed.
RectTransform& MakeBox(Object& parent, std::string name);
Image& MakeImage(Object& parent, std::string name, std::string_view shape, glm::vec4 colour);
Text& MakeText(Object& parent, std::string name, std::string text, TextAlignment alignment);
Button& MakeTextButton(Object& parent, std::string name, std::string text,
                       glm::vec4 colour = UiStyle::Accent);
