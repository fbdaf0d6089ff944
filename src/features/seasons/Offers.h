#pragma once

// What other features may use of seasons and chapters.
