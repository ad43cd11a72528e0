// Every layout is built and every sample opened, as phone and as PC. Nothing may be missing.
#include <gmock/gmock.h>

#include <pugixml.hpp>

#include "app/constants.h"
#include "app/process_role.h"
#include "client/command_line/sight.h"
#include "client/game/game.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/picture.h"
#include "engine/http/scripted_http.h"
#include "engine/platform/scripted.h"
#include "engine/sound/audio_clip.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "tests/content/content_files.h"
#include "tests/harness/log/errors.h"
#include "ui/popup/popup_class.h"

namespace content {
namespace {

using engine::Object;
using session::Role;

// An absent term is shown as it is written: "lobby_title".
bool LooksLikeTerm(const std::string& text) {
    return text.find('_') != text.npos && std::islower(static_cast<unsigned char>(text[0])) &&
           text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") == text.npos;
}

void ExpectNoBareTerm(Object& object) {
    const auto text = object.Get<engine::Text>();
    if (text && LooksLikeTerm(text->Get())) ADD_FAILURE() << "There is no term " << text->Get();
}

// On a PC, Return answers what a table asks.
void ExpectAnswerByKey(const Object& screen) {
    const auto popup = screen.GetBelow<ui::TablePopup>(true);
    if (!popup || !ui::KindOf(*popup).traits.asks) return;
    const auto buttons = screen.GetAllBelow<engine::Button>(true);
    EXPECT_NE(std::ranges::count(buttons, engine::ButtonRole::Confirm, &engine::Button::Role), 0);
}

bool NamesSounds(const pugi::xpath_node& setting) {
    const std::string name = engine::FoldCase(setting.attribute().name());
    if (name == "clip") return std::string_view(setting.parent().name()).find("Sound") != std::string::npos;
    if (name == "tune" || name == "stopclip") return true;
    return std::ranges::any_of(std::array{"sound", "sfx", "music", "voice"},
                               [&](const char* word) { return name.find(word) != name.npos; });
}

// One or several, each perhaps with a key: "win=slot_win,slot_coin".
void ExpectSounds(const std::string& list) {
    if (list.find_first_of("{^") != list.npos) return;
    std::istringstream items(list);
    for (std::string clip; std::getline(items, clip, ',');) {
        clip.erase(0, clip.find('=') + 1);
        EXPECT_TRUE(clip.empty() || engine::AudioClip::Exists(clip)) << "There is no sound " << clip;
    }
}

class Screens : public testing::TestWithParam<Role> {
protected:
    Screens() { app::ProcessRole::Set(GetParam()); }

    bool IsPc() const { return GetParam() != Role::phone; }

    engine::ScriptedHttp http;
    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedWebView web_view;
    // Missing pictures, styles and nodes are only warnings, since the client goes on without them.
    std::shared_ptr<void> listening = engine::ListenToLog([](const engine::LogEvent& event) {
        if (event.kind == engine::LogKind::Warning &&
            (event.text.starts_with("There is no") || event.text.find(".xml:") != std::string::npos))
            ADD_FAILURE() << event.text;
    });
};

// Outside all scenes no hook runs, so everything can be switched on and drawn, also what starts hidden.
TEST_P(Screens, EveryLayoutIsWhole) {
    // A row calls the screen that it is built into.
    harness::AllowError("nothing in or above this layout has");
    engine::TestWorld stage;
    for (const auto& file : FilesBelow("content/layouts", ".xml")) {
        if (!IsPc() && IsPcLayout(file)) continue;
        SCOPED_TRACE(file.filename());
        pugi::xml_document xml;
        ASSERT_TRUE(xml.load_file(file.c_str()));
        for (const auto& found : xml.select_nodes("//@*[starts-with(name(), 'term')]")) {
            const std::string term = found.attribute().value();
            if (term.empty() || term.find_first_of("{^") != term.npos) continue;
            EXPECT_TRUE(engine::Terms::Find(term)) << "There is no term " << term;
        }
        for (const auto& found : xml.select_nodes("//@*"))
            if (NamesSounds(found)) ExpectSounds(found.attribute().value());
        // A part with parameters is whole only where another layout puts it in.
        if (xml.document_element().attribute("parameters")) continue;

        Object& holder = stage.world.Detached().AddChild("holder");
        holder.SetPlace({.size = {720, 1280}});
        EXPECT_TRUE(engine::Layouts::Build(file.stem().string(), holder));
        ExpectAnswerByKey(holder);
        holder.Walk(
            [](Object& object) {
                object.SetActive(true);
                ExpectNoBareTerm(object);
                return false;
            },
            true);
        engine::Ui::DrawAlone(holder, 0.1f);
        holder.Destroy();
    }
}

TEST_P(Screens, EverySampleOpens) {
    // These need a server; the tours go through them.
    const std::set<std::string> of_the_game{client::Game::kFirstScene, app::_StringSplashScene,
                                            app::_StringIntroScene, app::_StringLobbyScene,
                                            app::_StringMultiClientLobbyScene};
    const engine::Vec2 size =
        IsPc() ? engine::Vec2{320, 200} : engine::Vec2{180, 320};  // small is quick to draw
    const auto canvas = engine::Canvas::InMemory(static_cast<int>(size.x), static_cast<int>(size.y));
    for (const std::string& sample : engine::World::SceneNames()) {
        if (of_the_game.contains(sample)) continue;
        SCOPED_TRACE(sample);
        engine::TestWorld stage;
        stage.world.SetScreenSize(size);
        stage.world.LoadScene(sample);
        stage.world.StepFor(1);
        canvas->Begin();
        stage.ui.Draw(*canvas);
        canvas->End();
        client::WalkInSight([](Object& object) {
            ExpectNoBareTerm(object);
            return false;
        });
        stage.world.Quit();
    }
}

INSTANTIATE_TEST_SUITE_P(As, Screens, testing::Values(Role::phone, Role::lobby),
                         [](const auto& role) { return role.param == Role::phone ? "Phone" : "Pc"; });

}  // namespace
}  // namespace content
