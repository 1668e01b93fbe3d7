/*
 * Draws one chat message from a list record and its table line. The line's type picks one of three
 * bodies: the player's answer, the other side's message or a system message. The cell switches the
 * bodies on or off, lets the chosen one fill itself, and then measures itself, since its height
 * follows from the content.
 */
#include "messenger/SarnTalkChatCell.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Layout.h"
#include "state/Shorthands.h"
#include "state/account/AccountName.h"
#include "state/account/TalkInfo.h"
#include "tables/screens/SarnTalk_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

// The content comes from the stored answer, while the line only tells its kind: with a chat_img
// the answer is used as a sprite name, otherwise as a text id.
void UISarnTalkMyChat::SetData(const SarnTalk_TableData& line) {
    const std::string answer = Player().TalkInfo.GetAnswer(line);
    const bool isPicture = !line.chat_img.empty();
    _textMessageObject->SetActive(!isPicture);
    _imageMessageObject->SetActive(isPicture);
    if (isPicture)
        ExtensionMethod::SetSprite(*_photoMessageImage, answer);
    else
        _textMessageTmp->SetText(WithAccountName(ExtensionMethod::ToTableText(answer)));
}

void UISarnTalkOpponentChat::SetData(const SarnTalkChatCellData& cell, const SarnTalk_TableData& line) {
    const bool isPicture = !line.chat_img.empty();
    _profileObject->SetActive(cell.IsShowProfile);
    ExtensionMethod::SetSprite(*_profileIconImage, line.chat_char_icon);
    ExtensionMethod::ToTableText(*_profileNameTmp, line.chat_char_name);
    // One of three objects is on: the typing sign while IsLog is off, otherwise picture or text.
    // The content is filled in either way, hidden behind the typing sign.
    _insertingTextObject->SetActive(!cell.IsLog);
    _textMessageObject->SetActive(cell.IsLog && !isPicture);
    _imageMessageObject->SetActive(cell.IsLog && isPicture);
    if (isPicture)
        ExtensionMethod::SetSprite(*_photoMessageImage, line.chat_img);
    else
        _textMessageTmp->SetText(WithAccountName(ExtensionMethod::ToTableText(line.chat_text_id)));
}

void UISarnTalkSystemMessage::SetData(const SarnTalk_TableData& line) {
    _systemMessageTmp->SetText(WithAccountName(ExtensionMethod::ToTableText(line.chat_text_id)));
}

void SarnTalkChatCell::UpdateCellData(int dataIndex) {
    using enum Consts::SEQUENCE_TYPE;
    SetDataIndex(dataIndex);
    const auto cell = _dataList ? ItemAt(*_dataList, dataIndex) : nullptr;
    const auto* line = cell ? Tables().SarnTalk_Table().TryGetData(cell->Tid) : nullptr;
    // Without a list, a record or a table line the cell stays as it was.
    if (!line) return;
    _lastReadObject->SetActive(cell->IsUseReadThisObject);
    // A line of another type, such as Think, hides all three bodies.
    _chatMessageMine->SetActive(line->chat_type == Option);
    _chatMessageOther->SetActive(line->chat_type == Normal);
    _systemMessage->SetActive(line->chat_type == System);
    if (line->chat_type == Option) _chatMessageMine->SetData(*line);
    if (line->chat_type == Normal) _chatMessageOther->SetData(*cell, *line);
    if (line->chat_type == System) _systemMessage->SetData(*line);
    // The size is read after the layout is rebuilt, or it would be that of the earlier content.
    RebuildLayout(Rect());
    SetCellSize(GetCellSize());
}
