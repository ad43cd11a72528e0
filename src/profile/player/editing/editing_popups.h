// The popups in which the player changes their name, picture, frame and flag.
#pragma once

#include "app/countries.h"
#include "app/text/words.h"
#include "engine/lists/list_view.h"
#include "engine/lists/swipe_pager.h"
#include "engine/ui/input_field.h"
#include "net/packets/shared/errors.h"
#include "ui/openers/people.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/texts/marquee.h"

namespace profile {

using packets::int32;
using packets::int64;

// Picture and frame, a page each.
class ProfileChangeImagePopup : public ui::InstantiatePopup {
public:
    void OnCreated() override;
    void ClosePopup() override;

private:
    engine::Ref<engine::SwipePager> screenSwipe_Main;
    EXPOSE(ProfileChangeImagePopup, screenSwipe_Main)
};

// --- The flag

class gridItem_lobbyprofile_ChangeFlag : public engine::Button {
public:
    void UpdateInfo(app::NationalCode code, bool isCheck);

private:
    engine::Ref<engine::Image> _imageFlag;
    engine::Ref<engine::Text> _textCountryName;
    engine::Ref<engine::Widget> _goCheck;
    EXPOSE(gridItem_lobbyprofile_ChangeFlag, _imageFlag, _textCountryName, _goCheck)
};

// All countries, with a search. The player's own flag goes to the server, another one to whoever asked.
class ProfileChangeFlagPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnValueChange();
    void OnCheckFlag(app::NationalCode code);
    void OnClickConfirm();

    engine::Ref<engine::ListView> _scroll;
    engine::Ref<engine::InputField> _inputField;
    engine::Ref<engine::Button> _goConfirmBtn;
    engine::Ref<engine::Widget> _goNone;
    app::NationalCode _nationalCode = app::NationalCode::None, _changeNationalCode = app::NationalCode::None;
    std::vector<app::NationalCode> _listNationalCode;
    EXPOSE(ProfileChangeFlagPopup, _scroll, _inputField, _goConfirmBtn, _goNone, OnValueChange,
           OnClickConfirm)
};

// --- The name

// What the server has made of the player's name: told everywhere, and to him.
void TakeNewName(const std::string& name);

// The server says what a change costs, and has the last word on each name.
class ProfileChangeNicknamePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void SetDiaCount(int32 jewelCount);  // 0: for nothing
    void SetErrorMessage(packets::_e_lcs_err_t code);
    void AskPrice();

    void OnCreated() override;
    void OnFirstRun() override;

private:
    void OfferRetry(app::Words why);  // why there is no price, if there is none
    void OnInputNickname();
    void OnClickChange();
    void OnClickConfirm();
    void OnClickBack();
    app::Words Fault();  // what is wrong with the name; its letters are checked too
    void setErrorMessage(app::Words text);
    void ShowErrorMessage();

    engine::Ref<engine::Object> _goNormal, _goConfirm;
    engine::Ref<engine::Text> _textPrice, _textChangeNick, _textError, _subtextDec, _textDisableDesc;
    engine::Ref<engine::Widget> _goPrice;
    engine::Ref<engine::Button> _btnChange, _btnConfirm, _btnTryAgain;
    engine::Ref<engine::InputField> _inputNickname;
    std::optional<int32> price_;  // until it is known, nothing can be changed
    app::Words no_price_, error_;
    engine::RoutineSlot price_question_;
    EXPOSE(ProfileChangeNicknamePopup, _goNormal, _goConfirm, _textPrice, _textChangeNick, _textError,
           _subtextDec, _textDisableDesc, _goPrice, _btnChange, _btnConfirm, _btnTryAgain, _inputNickname,
           AskPrice, OnInputNickname, OnClickChange, OnClickConfirm, OnClickBack)
};

// The letters and signs that a nickname may have.
bool IsNicknameLetter(char32_t letter);

// --- The player's id as a picture, for another device to read
class QrPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Image> _img;
    engine::Ref<ui::AreaMarqueeText_Loop> _areqMarquee_title;
    EXPOSE(QrPopup, _img, _areqMarquee_title)
};

}  // namespace profile
