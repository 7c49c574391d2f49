import { pages } from '../../toolkit/pages';
import { playTransition } from '../../toolkit/transitions';
import { browserFunc } from '../page/address';
import { unblockUI } from '../page/loader';
import { home } from './home';

/** Moves between two pages, or between two panels of one page. Panels that don't show are `hidden`. */
export interface NavigationOptions {
  /** Id of what leaves; empty when something only comes in. */
  readonly outpage: string;
  /** Id of what comes in; empty when something only leaves. */
  readonly inpage: string;
  readonly direction: 'forward' | 'reverse' | 'backward';
  readonly navigation: 'slide' | 'fade' | 'flip';
  /** Runs once the transition is over. */
  readonly callBack?: () => void;
}

interface PageChange {
  readonly frompage: string;
  readonly topage: string;
  /** The page that leaves stays in the document. */
  readonly isDOMRequired?: boolean;
}

/** The two views of the branch locator, which take turns. */
const locatorViews: ReadonlySet<string> = new Set(['locationMapViewInner', 'locationListContainerWrapper']);

const isPage = (element: HTMLElement) => element.dataset['role'] === 'page';

export function navigate(options: NavigationOptions): void {
  void move(options).then(options.callBack);
}

async function move({ inpage, outpage, direction, navigation }: NavigationOptions): Promise<void> {
  const entering = document.getElementById(inpage);
  const leaving = document.getElementById(outpage);
  if (entering && isPage(entering)) pages.change(inpage);
  else if (entering) entering.hidden = false;

  if (entering && leaving)
    await playTransition(entering, leaving, navigation, direction === 'forward' ? 'forward' : 'reverse');
  // Whoever turned back meanwhile sees it come in again.
  if (leaving && !isPage(leaving)) leaving.hidden = !leaving.classList.contains('in');
  if (entering && leaving && navigation === 'flip') flipToPageanimationCompleteCB(entering, leaving);
}

/** A page that was flipped away is gone. */
export function flipToPageanimationCompleteCB(
  inPage: HTMLElement,
  outPage: HTMLElement,
  callback?: () => void,
): void {
  inPage.parentElement?.classList.remove('ui-mobile-viewport-transitioning', 'viewport-flip');
  if (!locatorViews.has(outPage.id)) takeOut(outPage);
  if (inPage.id === home) inPage.classList.add('displayPage');
  inPage.classList.remove('flip', 'in', 'reverse');
  inPage.classList.add('ui-page-active');
  callback?.();
}

/** Tidies up behind a page change. */
export function changePage({ frompage, topage, isDOMRequired = false }: PageChange): void {
  const leaving = document.getElementById(frompage);
  for (const page of [leaving, document.getElementById(topage)]) {
    page?.classList.remove('slidepage', 'slideout', 'slidein', 'displayPage', 'slidereverse');
  }
  if (leaving && !isDOMRequired) takeOut(leaving);
}

function takeOut(element: Element): void {
  pages.remove(element);
  unblockUI();
}

/** Pages of the card activation that have a part in the address. */
const hashes: Readonly<Record<string, string>> = {
  'crda-cardActivationList': 'cardActiveList',
  'crda-statusView': 'overseasstatus',
  'OS-ScheOrRescheView': 'scheduleOrReschedule',
  scheduleVerify: 'schedulepreconfirm',
  overseasConfirm: 'confirmcardActorDeactivation',
};

export function nameInAddress(inpage: string): void {
  const hash = hashes[inpage];
  if (hash) browserFunc.setHashValue(hash);
}

export function navigateToPage(options: NavigationOptions): void {
  navigate(options);
  nameInAddress(options.inpage);
}
