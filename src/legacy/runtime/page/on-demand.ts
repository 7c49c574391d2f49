/** Pages that load when somebody first wants something of them. */
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { KT } from '../../record/record';
import { loadSplitMinJS } from './bundles';
import { holdPageFor, unblockUI } from './loader';
import { cancelPopup, showPopup } from './popup';

/** Runs `use` once the pages are there, or `giveUp` when they can't be had and the customer has said that he knows. */
export type Use<Pages> = (use: (pages: Pages) => void, giveUp?: () => void) => void;

/** Behind the container's screens nobody waits. */
const awaited = <Pages>(loading: Promise<Pages>): Promise<Pages> =>
  screenOwner.showsContainer ? loading : holdPageFor(loading);

/** Without a network the customer is told, and may try again, now or with a later tap. */
export const onDemand = <Pages>(load: () => Promise<Pages>): Use<Pages> =>
  function withPages(use, giveUp) {
    const { scope } = session;
    // What one customer has asked for doesn't open for the next.
    const isWanted = () => scope === session.scope;
    void awaited(load()).then(
      (pages) => isWanted() && use(pages),
      () => isWanted() && tellNotLoaded(() => withPages(use, giveUp), giveUp),
    );
  };

function tellNotLoaded(tryAgain: () => void, giveUp?: () => void): void {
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
    withPages(
      (pages) => draw(pages, page),
      () => page.addEventListener('click', () => attempt(page), { once: true }),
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
