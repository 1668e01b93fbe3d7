/*
 * Steps through one conversation of the table by jumps, answers or plain order, and signals the
 * end with a null line, after which Next does nothing.
 */
#include "state/account/TalkWalk.h"

#include "state/Shorthands.h"

using namespace shorthands;

// Indices count from 1, so one slot more than there are lines lets an index be used directly; slot
// 0 stays unused.
TalkWalk::TalkWalk(std::string_view groupId, int index)
    : _groupId(groupId), _visited(static_cast<std::size_t>(Tables().SarnTalk_Table().GetCount(groupId)) + 1) {
    GoTo(index);
}

void TalkWalk::Next(int answer) {
    if (!_line) return;
    const int answerJump = answer == 0 ? _line->click_id_next_01 : answer == 1 ? _line->click_id_next_02 : 0;
    GoTo(_line->click_id_next > 0 ? _line->click_id_next : answerJump > 0 ? answerJump : _line->index + 1);
}

void TalkWalk::GoTo(int index) {
    const SarnTalk_Table& lines = Tables().SarnTalk_Table();
    _line = lines.TryGetData(lines.GetTidByChatGroupId(_groupId, index));
    if (!_line) return;
    const auto place = static_cast<std::size_t>(index);
    // The mark is looked at before it is set, so the first visit keeps the line and a second one
    // ends the walk.
    if (_visited[place]) _line = nullptr;
    _visited[place] = true;
}

bool TalkWalk::IsPrompt(const SarnTalk_TableData& line) {
    using enum Consts::SEQUENCE_TYPE;
    return line.chat_type == Option || line.chat_type == Think || line.chat_type == Story;
}
