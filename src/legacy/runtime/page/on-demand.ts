/** Pages that load when somebody first wants something of them. */
import { loadSplitMinJS } from './bundles';
import { unblockUI } from './loader';
import { showNetErrPopup } from './network';

export type Use<Pages> = (use: (pages: Pages) => void) => void;

/** Without a network the customer is told, and the next call tries again. */
export const onDemand =
  <Pages>(load: () => Promise<Pages>): Use<Pages> =>
  (use) =>
    void load().then(use, tellNotLoaded);

export function tellNotLoaded(): void {
  unblockUI();
  showNetErrPopup();
}

/** Most families are not there at the start: their names on `KT`, their ways in and their rows of the menu. */
export const loadAllFamilies = (): Promise<void> => loadSplitMinJS('postSignon');
export const withAllFamilies = onDemand(loadAllFamilies);

type Later<Pages, Name extends keyof Pages> = {
  readonly [Member in Name]: Pages[Member] extends (...given: infer Given) => unknown
    ? (...given: Given) => void
    : never;
};

/** Members of `KT` that belong to such pages. */
export const membersOnDemand = <Pages, Name extends keyof Pages & string>(
  withPages: Use<Pages>,
  names: readonly Name[],
): Later<Pages, Name> =>
  Object.fromEntries(
    names.map((name) => [
      name,
      (...given: unknown[]) => withPages((pages) => (pages[name] as (...given: unknown[]) => void)(...given)),
    ]),
  ) as Later<Pages, Name>;
