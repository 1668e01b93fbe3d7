/*
 * Fills the cells for chat messages, for the users of a channel and for the log of a story. The
 * two chat cells copy a ready record into their widgets. The log cell looks up its texts by id,
 * then lays itself out and reports its size, because its height depends on the words.
 */
#include "story/player/ChatCells.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/account/AccountName.h"
#include "story/player/TypedLine.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// A hero that the table doesn't have leaves the portrait as it was.
void ShowSpeaker(Image& portrait, const std::string& heroTid) {
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid))
        ExtensionMethod::SetSprite(portrait, hero->char_icon_square_01);
}

}  // namespace

void ChatCell::ShowRecord(ChatCellData& chat) {
    ShowSide(chat._isMyChat);
    if (!chat._isMyChat) ShowSpeaker(*_portraitImage, chat._characterTId);
    _nickNameTMP->SetText(chat._nickName);
    _timeTMP->SetText(chat._time);
    _messageTMP->SetActive(!chat._isEmoticon);
    _messageTMP->SetText(chat._message);
    // Kept before the first change of size. The cell is used again for other messages, and the 100
    // by 100 of an emoticon would otherwise be taken for the bubble's size.
    if (!_bubbleSize) _bubbleSize = _inputImage->Box().Size();
    _inputImage->Box().SetSize(chat._isEmoticon ? glm::vec2(100) : *_bubbleSize);
    ExtensionMethod::SetSprite(*_inputImage, chat._isEmoticon ? chat._emoticonName : "chattingBgImage");
    SetActive(true);
    StartRoutine(AppearWhenLaidOut());
}

void ChatCell::ShowSide(bool isOwn) {
    const glm::vec2 corner(isOwn ? 1 : 0, 1);
    Rect().SetAnchors(corner, corner);
    // An own message hangs from the right corner, moved by the portrait's width and 20 more: 100
    // for a portrait 80 wide.
    Rect().SetAnchoredPosition({isOwn ? _portraitImage->Box().Width() + 20 : 0, Rect().AnchoredPosition().y});
    // The texts are turned once more, so that they can be read.
    for (Transform* turned : {&GetTransform(), &_timeTMP->GetTransform(), &_messageTMP->GetTransform()})
        turned->SetLocalRotation(Euler({0, isOwn ? 180 : 0, 0}));
    _nickNameTMP->SetActive(!isOwn);
    _portraitImage->SetActive(!isOwn);
}

Routine ChatCell::AppearWhenLaidOut() {
    // Hidden by its alpha until the frame ends, so that the cell isn't seen before its layout is
    // done.
    _canvasGroup->alpha = 0;
    co_await EndOfFrame();
    _canvasGroup->alpha = 1;
}

void ConnectingChannelUserCell::ShowRecord(ConnectingChannelUserCellData& user) {
    ShowSpeaker(*_potraitImage, user._characterTId);
    _nickNameTMP->SetText(user._nickName);
    _levelTMP->SetText(ToText(user._level));
}

void SequenceLogCell::UpdateCellData(int dataIndex) {
    using ExtensionMethod::ToTableText;
    SetDataIndex(dataIndex);
    const auto line = _cellDataList ? ItemAt(*_cellDataList, dataIndex) : nullptr;
    // Without a list, or with an index outside it, the cell keeps its old content.
    if (!line) return;
    SetActive(true);
    _userobject->SetActive(line->IsPlayer);
    _normalobject->SetActive(!line->IsPlayer);

    // Until the player has chosen a name, his account goes by its key.
    const std::string& account = Player().AccountInfo.Name;
    const bool isNamed = account != RestApiManager::Instance()->publicKey;
    const std::string speaker = !line->IsPlayer ? ToTableText(line->Tid) : isNamed ? account : "???";
    const std::string words = WithAccountName(ToTableText(line->Text_id));
    // Both variants get the texts, though only one of the two objects is active.
    for (const auto& label : {_name, _userName}) label->SetText(speaker);
    for (const auto& label : {_text, _userText}) ShowLine(*label, words);
    // The layout has to be rebuilt before the size is read, or the cell would report the height of
    // its former text.
    RebuildLayout(Rect());
    SetCellSize(GetCellSize());
}
