#pragma once

#include "core/LocalizeManager.h"
#include "core/QNPlayerPrefs.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "support/TempFolder.h"
#include "tables/screens/String_Table.h"
#include "ui/ScreenFixture.h"

// Widgets on a canvas, with texts in two languages.
class WidgetTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        QNPlayerPrefs::DeleteAll_Force();
        language = &Add<LocalizeManager>(screens->GetObject());
        tables.Give<StringTableCombiner>({{.tid = "str_hello", .ko = "안녕", .en = "Hello"},
                                          {.tid = "str_level", .ko = "레벨 {0}", .en = "Level {0}"},
                                          {.tid = "7", .ko = "일곱", .en = "Seven"}});
    }

    // A widget on the common canvas.
    template <class T>
    T& Make(const std::string& name = "widget", Object* parent = nullptr) {
        Object& object = Object::Create(name, parent ? parent : &screens->GetCanvas("UI")->GetObject());
        RectTransform::Of(object);
        return object.Add<T>();
    }
    // A component with everything that it needs, as the game makes it.
    template <class T>
    T& MakeWhole(const std::string& name) {
        return *Assets::Current().Instantiate(name, &screens->GetCanvas("UI")->GetObject())->Get<T>();
    }
    void Speak(SystemLanguage to) {
        language->ChangeLanguage(to);
        Pass(0.1f);
    }
    // A template of the test's own, in the place of the shipped one.
    void Ship(const std::string& key, const std::string& text) {
        _folder.Write("catalogue.json", R"({ "folders": { "templates": { "type": "Template" } } })");
        _folder.Write("templates/" + key + ".json", text);
        ASSERT_TRUE(Assets::Current().OpenFolder(_folder.Path()));
    }

    LocalizeManager* language = nullptr;

private:
    TempFolder _folder;
};
