#include "mvc/framework/init.h"

#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "sdk/SdkManager.h"

// A service may call those above it while it starts.
void startServices() {
    l_soundMananegr = new SoundManager;
    l_framework = new Framework;
    l_global = new GlobalConfig;
    l_sdk = new SdkManager;
    l_guideModel = new GuideModel;
}
