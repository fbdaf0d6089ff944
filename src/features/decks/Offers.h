#pragma once

// What other features may use of the decks and their pickers.
