#pragma once

#include "app/Registration.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/window/Screen.h"
#include "support/ContentFolder.h"
#include "support/Play.h"
#include "support/TestLog.h"

#include <gmock/gmock.h>

// A screen of 1000 by 500 with a canvas of the same size, and templates that a test writes itself.
class ListTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }

    void SetUp() override {
        Screen::SetSize(1000, 500);
        canvas = &Object::Create("Canvas").Add<Canvas>();
        canvas->SetReferenceSize({1000, 500});
        events = &Object::Create("Events").Add<EventSystem>();
        content.Write("catalogue.json", R"({ "folders": { "templates": { "type": "Template" },
            "controllers": { "type": "AnimatorController" } } })");
    }

    // An object as a template says, in the middle of the screen.
    Object& Make(const std::string& text) {
        content.Write("templates/Made.json", text);
        EXPECT_TRUE(Assets::Current().OpenFolder(content.Path()));
        return *Assets::Current().Instantiate("Made", &canvas->GetObject());
    }
    static void Frame(int count = 1) { Frames(count, 0.02f); }
    // Moves the mouse somewhere, held or not, and lets a frame pass.
    void Point(glm::vec2 place, bool held) {
        events->Point(MousePointer, place, held);
        Frame();
    }
    // Presses in the middle of the screen, moves by this much, and lets go after some frames.
    void Drag(glm::vec2 way, int frames = 4) {
        const glm::vec2 middle(500, 250);
        for (int i = 0; i <= frames; ++i)
            Point(middle + way * static_cast<float>(i) / static_cast<float>(frames), true);
        Point(middle + way, false);
    }

    ContentFolder content;
    Canvas* canvas = nullptr;
    EventSystem* events = nullptr;
};
