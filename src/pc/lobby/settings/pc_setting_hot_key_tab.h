#pragma once

#include "app/hot_keys.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace pc {

// An action and its key.
class Item_PC_Hotkey : public engine::Component {
public:
    app::HotKeyType Type() const { return type_; }
    void Set(app::HotKeyType type);
    void SetKey(const std::string& key);  // empty: none
    void Mark(bool waits);

    engine::Event<app::HotKeyType> SetPressed, NonePressed;

private:
    void OnClickSet() { SetPressed.Raise(type_); }
    void OnClickNone() { NonePressed.Raise(type_); }

    engine::Ref<engine::Text> _name, _key;
    engine::Ref<engine::Object> _on, _none_btn;
    app::HotKeyType type_{};
    EXPOSE(Item_PC_Hotkey, _name, _key, _on, _none_btn, OnClickSet, OnClickNone)
};

// Which key does what at a table's window. A key has one action: given to another, it leaves the first.
// Nothing holds until it is saved, and then it does in every open window.
class PC_SettingHotKeyTab : public engine::Component {
public:
    void Set_Disable_HotKey(bool onoff);

    void OnCreated() override;
    void OnShown() override;
    void OnFrame() override;
    void OnHidden() override;

private:
    void GetList();
    void Begin(app::HotKeyType type);
    void Stop();
    void Take(engine::Key key);
    void Clear(app::HotKeyType type);
    void OnClickDefault_Btn();
    void OnClickSave_Btn();

    engine::Ref<engine::Object> obj_disable_hotykey;
    engine::Ref<engine::Button> btn_saveKey;
    std::vector<engine::Ref<engine::Object>> _groups;  // each gets the rows of its actions
    std::vector<engine::Ref<Item_PC_Hotkey>> Hotkey_List;
    app::HotKeyManager::HotKeyDic bindings_;
    std::optional<app::HotKeyType> capturing_;
    EXPOSE(PC_SettingHotKeyTab, obj_disable_hotykey, btn_saveKey, _groups, OnClickDefault_Btn,
           OnClickSave_Btn)
};

}  // namespace pc
