/*
 * Shows one treasure with its name, picture, attributes and stars, and leads on to the page where
 * it gains stars. The entry is looked up in the profile at each use, so the update signal only has
 * to draw the page again.
 */
#include "AttributeList.ui.h"
#include "SixDoorItemShow.ui.h"
#include "SixDoorItemShowUpInside.ui.h"
#include "Sixdoor.tables.h"
#include "Stars.ui.h"
#include "brimvale/SixDoor/model/Treasure.h"
#include "brimvale/enum/kQualityFontColor3b.h"

class SixDoorItemShowLogic : public SixDoorItemShowBase {
    const TreasureEntry* treasure() const { return l_profile->cangbaoge->getSixdoorInfoByTemplateId(arg.templateid); }

    void setView() override {
        on(g_signal_GC_UPDATE_SIX_DOOR_TREASURE_INFO, [this] { updateView(); });
        // The lookup can give null, so it is tested before activate is read. A treasure that is
        // not activated gets no dot, whatever isShowRedDot says.
        dot(view->Button_up, [this] { return treasure() && treasure()->activate && l_profile->cangbaoge->isShowRedDot(arg.templateid); });
    }
    void updateView() override {
        const auto* entry = treasure();
        if (!entry) return;
        view->Title->setString(sixdoor_SixDoorTemplateVO.getName(arg.templateid));
        view->Title->setTextColor(kQualityFontColor3b(entry->quality));
        view->Image_hero->loadTexture(pictureOf(arg.templateid));
        view->Text_2->setString(sixdoor_SixDoorTemplateVO.getDesc(arg.templateid));
        view->Node_attributes->update({Profile_CangBaoGe::getAttrsById(entry->curid())});
        view->Node_stars->update({starsOf(*entry)});
    }

    void onButton_upClick() override {
        // Without activation there is nothing to raise: the click ends in an alert with the
        // treasure's name.
        if (treasure() && treasure()->activate) return open(SixDoorItemShowUpInside{arg.templateid});
        alert(l_lang->getText("SixDoorItemShowLogic0", {sixdoor_SixDoorTemplateVO.getName(arg.templateid)}));
    }
};
LOGIC(SixDoorItemShow)
