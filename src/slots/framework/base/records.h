#pragma once

#include "net/packets/web/slots.h"

namespace slots {

using packets::BetData;
using packets::BuyData;
using packets::BuyDataItem;
using packets::ChoiceData;
using packets::DirectPayData;
using packets::EnterData;
using packets::MachineData;
using packets::SpecialData;
using packets::SpinData;
using Pay = packets::SlotPay;

}  // namespace slots
