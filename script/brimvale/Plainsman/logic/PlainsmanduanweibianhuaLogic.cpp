#include "Plainsmanduanweibianhua.ui.h"
#include "brimvale/Plainsman/model/LadderTier.h"

class PlainsmanduanweibianhuaLogic : public PlainsmanduanweibianhuaBase {
    void updateView() override {
        const bool hasRisen = arg.cur > arg.befor;
        l_lang->setString(view->Title, hasRisen ? "PlainsmanduanweibianhuaLogic0" : "PlainsmanduanweibianhuaLogic1");
        view->Rays->setVisible(hasRisen);
        view->ProjectNode_1->update({arg.befor});
        view->ProjectNode_2->update({arg.cur});
    }
    void onPanel_2Click() override { close(); }
};
LOGIC(Plainsmanduanweibianhua)

class PlainsmanduanweibianhuacellLogic : public PlainsmanduanweibianhuacellBase {
    void updateView() override { LadderTier::show(arg.tier, view->Image_366, view->Text_200); }
};
LOGIC(Plainsmanduanweibianhuacell)
