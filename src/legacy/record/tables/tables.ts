import { type Downloaded, type RecordUnderConstruction, slot } from '../slot';
import { app, plainMembers } from './app';
import { balanceView } from './balance-view';
import { biometrics, biometricTexts } from './biometrics';
import { latestBirthDate, minimumAge } from './dates';
import { deepLinks } from './deep-links';
import { navigation } from './navigation';
import { payments } from './payments';
import { popMnyContent } from './person-to-person';
import { nearbyOffers, places } from './places';
import { push } from './push';
import { replaceable } from './replaceable';
import { signOnRules } from './sign-on-rules';
import { signOnTexts } from './sign-on-texts';
import { softTokenRules } from './soft-token';
import { stepUp } from './step-up';

declare global {
  interface Window {
    popMnyContent?: typeof popMnyContent;
  }
}

/**
 * By accessor. A function is the accessor itself: it looks something up, or builds a fresh value for each
 * caller. Anything else is one value that all callers share.
 */
const tables = (downloaded: Downloaded) => ({
  ...app,
  ...balanceView,
  ...biometrics,
  ...deepLinks,
  ...navigation,
  ...nearbyOffers(downloaded),
  ...payments,
  ...places,
  ...push,
  ...signOnRules,
  ...signOnTexts,
  ...stepUp,
  getDobMax: latestBirthDate(downloaded),
  getIsDigiPassSupported: softTokenRules(downloaded),
});

const members = (downloaded: Downloaded) => ({
  ...plainMembers,
  ...biometricTexts(downloaded),
  MinimumDOBContent: minimumAge(downloaded),
});

/** Adds the app's built-in tables. Called last, so that they win where the documents hold the same value. */
export function installTables(record: RecordUnderConstruction, downloaded: Downloaded): void {
  for (const [accessor, table] of Object.entries(tables(downloaded))) {
    if (typeof table === 'function') record[accessor] = table;
    else slot(record, accessor, table);
  }
  for (const [accessor, { key, wins, builtIn }] of Object.entries(replaceable)) {
    slot(record, accessor, wins(downloaded, key) ? downloaded[key] : builtIn);
  }
  Object.assign(record, members(downloaded));
  // The pages read it as a global of its own.
  window.popMnyContent = popMnyContent;
}

type Accessor<Table> = [Table] extends [(...given: never[]) => unknown] ? Table : () => Table;
type Replaceable<Table> = Table extends string ? string : Partial<Table>;

/** The typed view of what `installTables` adds. */
export type Tables = {
  [Name in keyof ReturnType<typeof tables>]: Accessor<ReturnType<typeof tables>[Name]>;
} & {
  [Name in keyof typeof replaceable]: () => Replaceable<(typeof replaceable)[Name]['builtIn']>;
} & ReturnType<typeof members>;
