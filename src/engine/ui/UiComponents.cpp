/*
 * Registers the UI's assets and component classes and installs the maker for plain widgets. Each
 * component is named together with its base, and a base from this list stands above the classes
 * built on it: Graphic before Image, LayoutGroup before LineLayoutGroup before its horizontal and
 * vertical forms. The maker comes last and goes in only where none is in use.
 */
#include "engine/ui/UiComponents.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Theme.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PlainLayout.h"
#include "engine/ui/RectSensor.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/WidgetMaker.h"

void RegisterUiComponents() {
    REGISTER_ASSET(Font);
    REGISTER_ASSET(Theme);
    REGISTER_ASSET(SpriteAtlas);

    REGISTER_COMPONENT(RectTransform, Component);
    REGISTER_COMPONENT(Canvas, Component);
    REGISTER_COMPONENT(CanvasGroup, Component);
    REGISTER_COMPONENT(Mask, Component);
    REGISTER_COMPONENT(Graphic, Component);
    REGISTER_COMPONENT(Image, Graphic);
    REGISTER_COMPONENT(Text, Graphic);
    REGISTER_COMPONENT(GradientEffect, Component);
    REGISTER_COMPONENT(ShadowEffect, Component);

    // IsWidget in WidgetMaker.cpp asks for the bases Selectable, Graphic and LayoutGroup, so a new
    // control that derives from one of them needs no entry of its own there.
    REGISTER_COMPONENT(Selectable, Component);
    REGISTER_COMPONENT(Button, Selectable);
    REGISTER_COMPONENT(ToggleGroup, Component);
    REGISTER_COMPONENT(Toggle, Selectable);
    REGISTER_COMPONENT(Slider, Selectable);
    REGISTER_COMPONENT(Scrollbar, Selectable);
    REGISTER_COMPONENT(InputField, Selectable);
    REGISTER_COMPONENT(Dropdown, Selectable);
    REGISTER_COMPONENT(ScrollView, Component);

    REGISTER_COMPONENT(LayoutElement, Component);
    REGISTER_COMPONENT(LayoutGroup, Component);
    REGISTER_COMPONENT(LineLayoutGroup, LayoutGroup);
    REGISTER_COMPONENT(HorizontalLayoutGroup, LineLayoutGroup);
    REGISTER_COMPONENT(VerticalLayoutGroup, LineLayoutGroup);
    REGISTER_COMPONENT(GridLayoutGroup, LayoutGroup);
    REGISTER_COMPONENT(PlainLayout, LayoutGroup);
    REGISTER_COMPONENT(ContentSizeFitter, Component);

    REGISTER_COMPONENT(PointerSource, Component);
    REGISTER_COMPONENT(InputModule, Component);
    REGISTER_COMPONENT(PointerModule, InputModule);
    REGISTER_COMPONENT(EventSystem, Component);
    REGISTER_COMPONENT(EventTrigger, Component);
    REGISTER_COMPONENT(RectSensor, Component);

    // A maker that is already in use stays, so another one can be installed beforehand and a
    // second call doesn't replace it.
    if (!PlainWidgets::InUse()) PlainWidgets::Use(std::make_unique<WidgetMaker>());
}
