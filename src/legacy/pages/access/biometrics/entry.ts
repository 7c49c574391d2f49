/*
 * Registers signing on with a finger when it loads, and leaves its pages and the password proof to
 * dynamic imports. `touchID` goes on the record at once, and the sign-on bundle later adds the
 * functions of the pages to it. The settings entry and the menu item share `openSettings`, which
 * waits for that bundle before it opens the page.
 */
import { perSession } from '#base/session';
import { addGlobals, extendRecord } from '#legacy/record/record';
import { addTemplates } from '#legacy/toolkit/templates';
import { isThick } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addBundle, loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { onDemand } from '#legacy/runtime/page/on-demand';
import type { Question } from './proof';
import shell from './templates/shell.hbs';
import { isEligible, text, touchID } from './touch-id';

const load = () => import('./pages');
type Pages = Awaited<ReturnType<typeof load>>;

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** Signing on with a finger. What belongs to its pages is there once the sign-on pages are. */
    touchID: typeof touchID & Pages['record'];
    touchIdHrt: typeof touchIdHrt;
  }
}

const withProof = onDemand(() => import('./proof'));
const bank = perSession(() => ({ takesPassword: true }));

const touchIdHrt = {
  /** Whether the bank takes the password within the session. */
  setHrtAvailability(eligibility: unknown): void {
    // Both false and 'false' mean no. Anything else, even undefined, leaves the password allowed.
    bank().takesPassword = String(eligibility) !== 'false';
  },

  // What the bank takes is read once the proof has loaded, so a change made meanwhile still
  // counts.
  showHrt: (question: Question): void =>
    withProof(({ ask }) => ask(question, bank().takesPassword), question.giveUp),
};

const settingsPage = 'kettro-touchID';

const withPages = onDemand(() => loadSplitMinJS('signon').then(load));
const openSettings = (): void => withPages(({ open }) => open('touchIDEnrollFromSetting'));

extendRecord({ touchID, touchIdHrt });
addGlobals({ notToShowPopUp: undefined, deferObjectForTID: null });
addTemplates({ [settingsPage]: shell });
addBundle('signon', async () => extendRecord({ touchID: (await load()).record }));
addEntries({ TIDSETTING: openSettings }, settingsPage);
if (isThick() && isEligible())
  addMenuItems({ url: 'touchID', group: 'settings', label: text('TID'), open: openSettings });
