/*
 * Switches a chapter's tab between its selected and unselected colours and derives its name and
 * picture from the chapter's number. Init sets the content, while Select and DeSelect set the look
 * and the flag together.
 */
#include "screens/contents/events/UIChapterTab.h"

#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UIChapterTab::Init(int chapterNumber) {
    // The text id takes two digits and the sprite name below doesn't: chapter 3 gives "_03" here
    // but "field3" there.
    _chapterName = "str_content_main_chapter_" + ToText(chapterNumber, "D2");
    _nameTMP->SetLocalizeID(_chapterName);
    ExtensionMethod::SetSprite(*_tDecoImage, "UI_Tdeco_field" + ToText(chapterNumber));
}

void UIChapterTab::Select() {
    _selected = true;
    SetShown(_decoDots, true);
    for (const auto& dot : _decoDots) ExtensionMethod::SetColor(*dot, 48, 48, 48, 178);
    ExtensionMethod::SetColor(*_bg, 255, 255, 255, 204);
    PaintName(80);
}

void UIChapterTab::DeSelect() {
    _selected = false;
    // One dot stays visible, though the loop below recolours the hidden ones too.
    ShowFirst(_decoDots, 1);
    for (const auto& dot : _decoDots) ExtensionMethod::SetColor(*dot, 170, 170, 170, 178);
    ExtensionMethod::SetColor(*_bg, 16, 18, 42, 178);
    PaintName(170);
}

void UIChapterTab::PaintName(int grey) {
    ExtensionMethod::SetColor(*_tDecoImage, grey, grey, grey);
    ExtensionMethod::SetColor(*_nameTMP, grey, grey, grey);
}
