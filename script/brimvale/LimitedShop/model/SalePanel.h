#pragma once

// A page of the sale. It shows what the store knows, as often as that changes.
class SalePanel {
public:
    virtual ~SalePanel() = default;
    virtual void updateUI() = 0;
};
