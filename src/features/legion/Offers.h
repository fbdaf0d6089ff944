#pragma once

// What other features may use of the legions.
