#pragma once

#include "engine/object/World.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponents.h"
#include "engine/window/Screen.h"
#include "support/Play.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

// A screen of 1000 by 500 pixels with one canvas of the same size, and pointers to press on it.
class UiTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterRenderComponents();
        RegisterUiComponents();
    }

    void SetUp() override {
        Screen::SetSize(1000, 500);
        canvas = &Object::Create("Canvas").Add<Canvas>();
        canvas->SetReferenceSize({1000, 500});
        events = &Object::Create("Events").Add<EventSystem>();
    }

    // A widget of this size whose middle is at a point seen from the parent's middle.
    template <class T = RectTransform>
    T& Add(std::string name, glm::vec2 position, glm::vec2 size, Object* parent = nullptr) {
        Object& object = Object::Create(std::move(name), parent ? parent : &canvas->GetObject());
        RectTransform& rect = RectTransform::Of(object);
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(position);
        if constexpr (std::is_same_v<T, RectTransform>)
            return rect;
        else
            return object.Add<T>();
    }
    static void Frame(int count = 1) { Frames(count, 0.02f); }
    // The mouse: it goes somewhere, held or not, and a frame passes.
    void Point(glm::vec2 place, bool held = false) {
        events->Point(MousePointer, place, held);
        Frame();
    }
    // Presses, moves in a straight line, a frame for each step, and holds on.
    void Drag(glm::vec2 from, glm::vec2 to, int steps = 4) {
        for (int i = 0; i <= steps; ++i)
            Point(glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps)), true);
    }

    World world;
    Canvas* canvas = nullptr;
    EventSystem* events = nullptr;
};
