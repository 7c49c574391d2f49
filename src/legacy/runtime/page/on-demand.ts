/** Pages that load when somebody first wants something of them. */
import { isGone, whyMissing } from '#base/fetch-first';
import { nextPage } from '#base/next-page';
import type { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { KT } from '../../record/record';
import { commonTexts } from '../texts';
import { loadSplitMinJS } from './bundles';
import { holdPageFor, unblockUI } from './loader';
import { showReleasePopup } from './network';
import { cancelPopup, showPopup } from './popup';

/** Runs `use` once the pages are there, or `giveUp` when they can't be had and the customer has said that he knows. */
export type Use<Pages> = (use: (pages: Pages) => void, giveUp?: () => void) => void;

/** Behind the container's screens nobody waits. */
const awaited = <Pages>(loading: Promise<Pages>, scope: Scope): Promise<Pages> =>
  screenOwner.showsContainer ? loading : holdPageFor(loading, scope);

/** What is asked for at the moment is wanted until this ends. */
let wanted: Scope | undefined;

function wantFor(scope: Scope, run: () => void): void {
  const before = wanted;
  wanted = scope;
  try {
    run();
  } finally {
    wanted = before;
  }
}

/** Opens the next page. What it loads on demand for that comes to nothing once the customer is led elsewhere. */
export const lead = (open: () => void): void => wantFor(nextPage.scope, open);

/**
 * Without a network the customer is told, and may try again, now or with a later tap. What one customer has asked for
 * doesn't open for the next.
 */
export const onDemand = <Pages>(load: () => Promise<Pages>): Use<Pages> =>
  function withPages(use, giveUp) {
    const scope = wanted ?? session.scope;
    void scope.during(awaited(load(), scope)).then(
      (pages) => wantFor(scope, () => use(pages)),
      async (error: unknown) => {
        if (isGone(await whyMissing(error))) showReleasePopup(commonTexts.goOnInNewRelease, giveUp);
        else tellNotLoaded(() => wantFor(scope, () => withPages(use, giveUp)), giveUp);
      },
    );
  };

/** For whatever needs a network to go on: the customer may try again from the notice. */
export function tellNotLoaded(tryAgain: () => void, giveUp?: () => void): void {
  unblockUI();
  showPopup({
    popupid: 'requestError',
    content: KT.getConnectivityErrorMsg() ?? KT.getErrorMsg().ConnectivityError.message,
    leftLabel: KT.getErrorPopupOk() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(giveUp),
    rightLabel: KT.TryAgainLabel(),
    rightBtnFunc: () => cancelPopup(tryAgain),
    closeFunc: () => cancelPopup(giveUp),
  });
}

/** For a page that shows already and is empty until it is drawn: if it stays so, the next tap on it tries again. */
export const drawOnDemand = <Pages>(withPages: Use<Pages>, draw: (pages: Pages, page: HTMLElement) => void) =>
  function attempt(page: HTMLElement): void {
    // The customer may come back to it.
    wantFor(session.scope, () =>
      withPages(
        (pages) => draw(pages, page),
        () => page.addEventListener('click', () => attempt(page), { once: true }),
      ),
    );
  };

/** Most families are not there at the start: their names on `KT`, their ways in and their rows of the menu. */
export const withAllFamilies = onDemand(() => loadSplitMinJS('postSignon'));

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
