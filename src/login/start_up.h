#pragma once

#include "studio/singleton.h"

namespace app {

// Whether the program has gone through its start. Processes of the PC program that show a window of their own
// don't.
class StartUpInfo : public studio::QNMonoSingleton<StartUpInfo> {
public:
    bool IsStarted = false;

private:
    EXPOSE(StartUpInfo)
};

// The first scene: prepares the program, and goes to the intro.
class StartUp : public engine::Component {
public:
    void OnFirstRun() override;

private:
    EXPOSE(StartUp)
};

// Goes to the intro, for a login that begins anew.
class KRVSplash : public engine::Component {
public:
    void OnFirstRun() override;

private:
    EXPOSE(KRVSplash)
};

// The language before the player's settings are there: the one chosen last, or else the device's. Korean can
// only be chosen in the settings.
void ChooseIntroLanguage();

}  // namespace app
