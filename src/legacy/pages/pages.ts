/**
 * The last of the legacy scripts, which needs all the others. The container waits for it, so a page family has
 * an `entry.ts` that only puts its names on `KT`; the pages behind them are imported when they are first called.
 */
import '../toolkit/toolkit';
import '../runtime/facade';

import.meta.glob('./*/*/entry.ts', { eager: true });
