#pragma once

// Other features use nothing of the assistant; the layout of the hub takes her in.
