/** What a customer wanted before he had to sign on. It is done once he has. */
import { perSession } from '#base/session';
import { KT } from '#legacy/record/record';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { fillFields } from '#legacy/toolkit/elements';
import { addEmptyForm } from '#legacy/toolkit/templates';
import render from './deep-drop.hbs';

/** Others make these wishes, each by a mark of its own, and read that mark. */
interface Wish {
  isOpen(): boolean;
  fulfil(): void;
  forget(): void;
}

const softToken: Wish = {
  isOpen: () => window.preLoginDudivezo === true,
  /** The registration takes its mark off when it goes on. */
  fulfil: () => KT.aboutZVP.callPreloginZVP(),
  forget: () => void (window.preLoginDudivezo = false),
};

/** Something in the balance view for which one has to be signed on. */
const balanceView: Wish = {
  isOpen: () => Boolean(KT.util.tindrelCallback),
  fulfil() {
    const { tindrelCallback: open, tindrelCallbackParam: parameters } = KT.util;
    balanceView.forget();
    open?.(parameters);
  },
  forget: () => void Object.assign(KT.util, { tindrelCallback: undefined, tindrelCallbackParam: undefined }),
};

const deepLink: Wish = {
  isOpen: () => Boolean(KT.DeepLinkParams?.DeepModule),
  fulfil: () => KT.util.callDeeplink(),
  forget: () => KT.util.clearDeepParms(),
};

/** The latest first: a link opened the app, the rest was tapped since. */
const wishes: readonly Wish[] = [softToken, balanceView, deepLink];

/** Answers whether there was one. The page that opens takes the screen, so older ones are dropped. */
export function fulfilWish(): boolean {
  const [latest, ...older] = wishes.filter((wish) => wish.isOpen());
  for (const wish of older) wish.forget();
  latest?.fulfil();
  return latest !== undefined;
}

/** Where the bank is to lead the customer. These fields are there before the sign-on page is, and are sent with its form. */
export const addDeepDropFields = (): void => addEmptyForm(render);

const leaving = perSession(() => ({ keepsWishes: false }));

/** The customer leaves the sign-on page, but not the sign-on: his wishes outlive the page this once. */
export const keepWishes = (keep = true): void => void (leaving().keepsWishes = keep);

/** Whoever leaves the sign-on page wants something else now. A deep link still counts: he may have to register first. */
export function leaveSignOn(): void {
  if (leaving().keepsWishes) return keepWishes(false);
  softToken.forget();
  balanceView.forget();
  fillFields({ deepDrop: '', accIndex: '' });
}

/** Outside the balance view such a wish is that of a session which has ended. */
export function beginSignOn(): void {
  keepWishes(false);
  if (appMode() !== appModes.balanceView) balanceView.forget();
}
