/** The phone's book of contacts. */
import type { Scope } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { addGlobals, extendRecord } from '../../record/record';
import { holdPageFor } from '../page/loader';
import { showPopup } from '../page/popup';
import { commonTexts } from '../texts';
import { getIOSversion } from './helper';
import { question } from './question';

declare module '../../record/added-later' {
  interface AddedLater {
    mtuFlow: MtuFlow;
  }
  /** The phone answers here, whichever page has asked. */
  interface MtuFlow {
    importContactNumberCallback(number: string): void;
    mtuIOSContactStatusCallback(status: string): void;
  }
}

/** Somebody as the phone knows him. */
interface ContactCard {
  readonly firstName: string;
  readonly lastName: string;
  readonly email: string;
}

declare global {
  interface Window {
    GlobalPopmnyActivityObj: { importContactCallback(card: ContactCard): void };
  }
}

/** Milliseconds: the customer looks somebody up. */
const searching = 300_000;

const permission = question<string>();
const choice = question<string>(searching);
const cardChoice = question<ContactCard>(searching);

extendRecord({
  mtuFlow: {
    importContactNumberCallback: (number) => choice.settle(number),
    mtuIOSContactStatusCallback: (status) => permission.settle(status),
  },
});

addGlobals({
  GlobalPopmnyActivityObj: { importContactCallback: (card) => cardChoice.settle(card) },
});

/** What the customer is told whose phone keeps its contacts to itself. */
interface Denied {
  readonly heading: string;
  readonly content: string;
  readonly leftLabel?: string;
}

/** Whether the app may read the contacts. Only an iPhone has to be asked. */
async function mayReadContacts(denied: Denied, scope: Scope): Promise<boolean> {
  if (getIOSversion() === 0) return true;
  const asking = holdPageFor(permission.ask(bridge.getIOSContactStatus), scope);
  if ((await scope.during(asking.catch(() => 'false'))) === 'true') return true;
  showPopup({ popupid: 'ContactsAccessDenied', leftLabel: commonTexts.ok, ...denied });
  return false;
}

/** The number that the customer picks: its digits, without the zeros that lead out of the area or the country. Nothing when he picks none. */
export async function pickNumber(denied: Denied, scope: Scope): Promise<string> {
  if (!(await mayReadContacts(denied, scope))) return '';
  const picked = await scope.during(choice.ask(bridge.importContactNumber).catch(() => ''));
  return picked.replace(/\D/g, '').replace(/^0+/, '');
}

/** Name and e-mail address of the contact that the customer picks. Nothing when he picks none. */
export async function pickContact(denied: Denied, scope: Scope): Promise<ContactCard | undefined> {
  if (!(await mayReadContacts(denied, scope))) return undefined;
  return scope.during(cardChoice.ask(bridge.importContact).catch(() => undefined));
}
