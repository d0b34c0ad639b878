#pragma once

// What the server shows a message for.
struct kServerShowAlertBox {
    enum {
        kNormal,
        kLoginAlert,  // the login ends with it
    };
};
