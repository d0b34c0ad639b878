#include "CwarKingRank.ui.h"
#include "Rewards.ui.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"

class CwarKingRankLogic : public CwarKingRankBase {
    void updateView() override {
        const auto& war = arg.bonus;
        view->Text_winner->setString(l_lang->getText("CwarKingRankLogic0", {countryName(war.winCountry)}));
        view->Text_winner->setVisible(!countryName(war.winCountry).empty());
        view->Row_king->update({war.winKingBonus});
        view->Row_country->update({war.winCountryBonus});
        asynLoadListView(view->ListView_1, war.ranks, [](auto& fighter) {
            RankRow row = ranked(fighter.character, {{l_lang->getText("CwarKingRankLogic1"), fighter.value}}, fighter.bonuses);
            row.rank = fighter.rank;
            row.note = countryName(fighter.country);
            return create(row);
        });
    }
};
LOGIC(CwarKingRank)
