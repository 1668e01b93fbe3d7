/*
 * Declares the card and its record. A list hands records over through SetDataCells, while
 * ConnectMonster fills a card directly. The selection is kept in the record, so it outlives the
 * cell that happens to show it.
 */
#pragma once

#include "core/consts/Character.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class HeroPortrait;

struct BookCharacterCellData {
    // Takes the kind of character from its row.
    explicit BookCharacterCellData(std::string tid = {});

    std::string Tid;
    Consts::CHAR_TYPE _charType{};
    bool IsExistCharacter = false;
    bool Selected = false;
    std::function<void(const std::string& tid)> OnClickCallback;
};

// The card of a hero or monster in the collection book.
class BookCharacterCell final : public RecordCell<BookCharacterCellData> {
public:
    void SetDataCells(SharedList<BookCharacterCellData>& records) { SetCellDatas(records); }
    void UpdateData(const BookCharacterCellData& data);
    void ConnectMonster(const BookCharacterCellData& data) { UpdateData(data); }
    void SetCharacterFrame(bool isTall);
    void SetTalismanFrame(int grade);
    bool NeedRefresh() const;

    void OnClickCell();
    void OnClickTeamSetting();
    void SelectCell() { SetSelected(true); }
    void DeSelectCell() { SetSelected(false); }
    // False for a card without a record, even while its marker is shown.
    bool Selected() const { return Record() && Record()->Selected; }
    // Needs a record too, so a card filled only through ConnectMonster equals nothing.
    bool Equals(const std::string& tid) const { return Record() && _tid == tid; }

    FIELDS(BookCharacterCell, _portrait, _nameTMP, _gradeImages, _selectedObj)
    OPERATIONS(BookCharacterCell, OnClickCell)

private:
    void ShowRecord(BookCharacterCellData& data) override { UpdateData(data); }
    void SetSelected(bool selected);

    Ref<HeroPortrait> _portrait;
    Ref<ExTMPUI> _nameTMP;
    std::vector<Ref<Object>> _gradeImages;
    Ref<Object> _selectedObj;

    // What the card shows now, taken over by UpdateData. An empty _tid means no row was found, and
    // OnClickCell then does nothing.
    std::string _tid;
    Consts::CHAR_TYPE _type{};
    std::function<void(const std::string&)> _onClickCallback;
};
