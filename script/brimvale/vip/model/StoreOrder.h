#pragma once

#include <optional>
#include <vector>

#include "network/payment.h"
#include "sdk/SdkManager.h"

// A purchase in the phone's store: the game server gives the order a number, and then Profile_Recharge::charge leaves it to the store.
// Offers are rows of charge_ChargeTemplateVO. The number may come late, when something else has been ordered.
CG_REQUEST_ORDER_ID orderOf(int offer);
std::optional<SdkManager::Purchase> purchaseOf(const GCOrderIdMessage& order);  // nothing: the store has no such product
bool isOf(const SdkManager::Purchase& purchase, int offer);
const std::vector<int64_t>& productsOf(int offer);  // of the store: rows of charge_ChargeParticularsTemplateVO
std::string priceOf(int offer);                     // "USD 4.99", for a button; empty: it isn't sold
