/*
 * Shows one sharing task as a cell and takes it from the share to its reward. The status in
 * arg.share decides both the look of the button and what a tap does: claim the bonus at FINISH,
 * otherwise share a picture. A successful share is reported to the server, and the status changes
 * here when GC_WEIXIN_SHARE_UPDATE brings the new one.
 */
#include "ActGMMain.ui.h"
#include "Rewards.ui.h"
#include "Weixin.tables.h"
#include "base/HostConfig.h"
#include "base/theme/Styles.h"
#include "brimvale/enum/kWeiXinShareState.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "sdk/SdkManager.h"

class ActShareCellLogic : public ActShareCellBase {
    void setView() override {
        on(GC_WEIXIN_SHARE_UPDATE, [this](auto& update) {
            // The message names one task, so a cell showing another must leave its own status
            // alone.
            if (update.id != arg.share.id) return;
            arg.share.status = update.status;
            updateView();
        });
    }

    void updateView() override {
        using State = kWeiXinShareState;
        const int status = arg.share.status;
        const std::string title = l_lang->getLanguageText(std::to_string(arg.share.title));
        view->Text_title->setString(title.empty() ? weixin_WeixinShareTemplateVO.getDesc(arg.share.id) : title);
        view->ListView_1->update({unfoldChoices(arg.share.bonuses)});
        view->Image_yilingqu->setVisible(status == State::GAIN);
        view->Button_get->setVisible(status != State::GAIN);
        redress(*view->Button_get, status == State::FINISH ? "small_golden" : "small");
        view->Button_get->setEnabled(status != State::UNFINISH);
        view->Button_get->setString(l_lang->getText(status == State::FINISH ? "ActGMMainCellLogic8" : "ActGMMainCellLogic14"));
    }

    void onButton_getClick() override {
        if (arg.share.status == kWeiXinShareState::FINISH) {
            send(CG_GET_WEIXIN_SHARE_BONUS{arg.share.id});
            return rest(view->Button_get, GC_WEIXIN_SHARE_UPDATE);
        }
        if (device().platform() != Platform::iOS) return;
        // The id is captured by value instead of this, so the answer can be handled even if the
        // cell is gone by then.
        l_sdk->share(picture(),
                     [id = arg.share.id](bool isShared) { isShared ? send(CG_WEIXIN_SHARE{id}) : alert("ActGMMainCellLogic15"); });
    }
    std::string picture() const {
        const std::string name = "image/weixin/" + std::to_string(static_cast<int>(weixin_WeixinShareTemplateVO.getPicture(arg.share.id)));
        // A downloaded picture takes precedence over the one of the same name under cached_res.
        const std::string downloaded = hostConfig.DOWNLOAD_PATH + name;
        return files().exists(downloaded) ? downloaded : "cached_res/" + name;
    }
};
LOGIC(ActShareCell)
