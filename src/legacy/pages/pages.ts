/** The last of the legacy scripts, which needs all the others. The page families add themselves here. */
import '../toolkit/toolkit';
import '../runtime/facade';
