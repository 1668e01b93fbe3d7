#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SpeechRows.h"

// The speech bubbles of characters, said one after another or in answer to a message.
class Speech_Table : public BaseTable<Speech_TableData> {
public:
    // What follows a speech, without the speech itself.
    RowList<Speech_TableData> GetNextSpeechDatas(std::string_view speechTid) const;
    const RowList<Speech_TableData>& GetReceiveDatas(std::string_view message) const {
        return GroupOf(_answers, message);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Speech_TableData> _answers;
};
