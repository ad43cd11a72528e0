#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace pc {

// One of the four places for a layout, with its name.
class Item_PC_Layout : public engine::Component {
public:
    void Set(int index, const std::string& name, bool isload);
    std::string Get_name() const { return _name->Get(); }
    bool Get_load() const { return _loaded; }
    void Set_On(bool onoff);

    engine::Event<int> Selected;
    engine::Event<> Renamed;

    void OnFrame() override;

private:
    void OnClick() { Selected.Raise(_index); }
    void OnValueChanged() { Renamed.Raise(); }

    engine::Ref<engine::Text> _number, _state;
    engine::Ref<engine::InputField> _name;
    engine::Ref<engine::Object> _on;
    int _index = -1;
    bool _loaded = false;
    bool was_focused_ = false;
    EXPOSE(Item_PC_Layout, _number, _state, _name, _on, OnClick, OnValueChanged)
};

// Keeps where the tables' windows stand, under a name, and puts them there again.
class PC_SettingLayoutTab : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override { Set(); }
    void Set();
    void OnClick_Layout(int index);
    // Has each window do it for itself.
    void LayOutApply();

private:
    void Load();
    void ShowButtons();
    void ShowKeys();
    void OnClick_LayOutSave();
    void OnClick_LayOutApply();
    void OnClickTileSort();
    void OnClickCascadeSort();

    std::vector<engine::Ref<Item_PC_Layout>> _vList;
    engine::Ref<engine::Object> _btn_apply, _btn_save, _goNoTables;
    engine::Ref<engine::Text> _textHotkey_tileSort, _textHotkey_cascadeSort;
    int _sel_index = -1;
    EXPOSE(PC_SettingLayoutTab, _vList, _btn_apply, _btn_save, _goNoTables, _textHotkey_tileSort,
           _textHotkey_cascadeSort, OnClick_LayOutSave, OnClick_LayOutApply, OnClickTileSort,
           OnClickCascadeSort)
};

}  // namespace pc
