#pragma once

// What other features may use of mail, friends and rankings.
