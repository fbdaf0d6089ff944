#pragma once

// What other features may use of card growth.
