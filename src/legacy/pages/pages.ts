/**
 * The last of the legacy scripts, which needs all the others. The container waits for it, so it holds only the
 * families around the sign-on, and of each only its `entry.ts`: the pages are imported when they are first called. Of
 * any other family it has what that settles with the phone whenever the app starts: its `launch.ts`.
 */
import '../toolkit/toolkit';
import '../runtime/facade';
import { KT } from '../record/record';
import { isLegacyKey } from '../runtime/page/address';
import { addBundle, loadSplitMinJS } from '../runtime/page/bundles';

import.meta.glob(['./access/*/entry.ts', './accounts/home/entry.ts', './*/*/launch.ts'], { eager: true });
addBundle('postSignon', () => import('./later'));

// Whoever begins on a legacy page will sign on first: the pages for that come while keys are exchanged.
if (!KT.isLumoraBinary && isLegacyKey(location.hash.slice(1))) loadSplitMinJS('signon').catch(() => {});
