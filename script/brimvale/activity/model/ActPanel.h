#pragma once

// A panel of the hub of events. The hub names the activity before the panel joins the scene, and the panel asks the store for it each
// time: its records are made anew whenever the server has news.
class ActPanel {
public:
    virtual ~ActPanel() = default;
    void showActivity(int id) { actId = id; }

protected:
    int actId = 0;  // 0: the tab shows no activity of the server
};
