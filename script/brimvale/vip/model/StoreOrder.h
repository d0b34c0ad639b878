#pragma once

#include <optional>

#include "network/payment.h"
#include "sdk/SdkManager.h"

// A purchase in the phone's store: the game server gives the order a number, and then Profile_Recharge::charge leaves it to the store.
CG_REQUEST_ORDER_ID orderOf(int offer);                                         // a row of charge_ChargeTemplateVO
std::optional<SdkManager::Purchase> purchaseOf(const GCOrderIdMessage& order);  // nothing: the store has no such product
