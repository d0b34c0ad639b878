#include "MapPlace.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/platform/Log.h"

class MapPlaceLogic : public MapPlaceBase {
    void setView() override {
        showWhile(view->Img_dot, [this] { return arg.isLit && arg.hasNews && arg.hasNews(); });
    }

    void updateView() override {
        view->Img_place->loadTexture(formatText("image/ui/button/%s.png", {arg.sign}));
        view->Img_place->setGray(!arg.isLit);
        view->Img_place->setOpacity(arg.isLit ? 255 : 130);
        view->Text_name->setString(arg.name);
        view->Text_name->setTextColor(arg.isLit ? palette::white : palette::grey);
        view->Text_note->setString(arg.note);
        if (arg.serverId) showServerName(view->Text_server, arg.serverId);
    }
};
LOGIC(MapPlace)
