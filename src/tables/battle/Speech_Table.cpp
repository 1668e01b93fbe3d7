#include "tables/battle/Speech_Table.h"

void Speech_Table::UpdateData() {
    _answers = GroupBy(DataArray(), &Speech_TableData::receive_message);
    _answers.Remove("");
}

RowList<Speech_TableData> Speech_Table::GetNextSpeechDatas(std::string_view speechTid) const {
    RowList<Speech_TableData> chain;
    const auto* row = TryGetData(speechTid);
    while (row && (row = TryGetData(row->speech_next_id))) {
        // Speeches may lead back to an earlier one, where the chain ends.
        if (std::find(chain.begin(), chain.end(), row) != chain.end()) break;
        chain.push_back(row);
    }
    return chain;
}
