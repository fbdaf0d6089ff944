#pragma once

// How a payment with a channel's kit has ended.
enum class Payment { Success, Failure, Cancelled };
