#pragma once

// Ends every task as if its owner had gone, also those that belong to nobody. False when there was none.
bool EndAllTasks();
