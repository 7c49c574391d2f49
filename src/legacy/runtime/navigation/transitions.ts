import { pages } from '../../toolkit/pages';
import { playTransition } from '../../toolkit/transitions';
import { browserFunc } from '../page/address';

/** Moves between two pages, or between two panels of one page. Panels that don't show are `hidden`. */
export interface NavigationOptions {
  /** Id of what leaves; empty when something only comes in. */
  readonly outpage: string;
  /** Id of what comes in; empty when something only leaves. */
  readonly inpage: string;
  readonly direction: 'forward' | 'reverse' | 'backward';
  readonly navigation: 'slide' | 'fade';
  /** Runs once the transition is over. */
  readonly callBack?: () => void;
}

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
