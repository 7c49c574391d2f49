/*
 * Describes the sheets on which a customer locks or unlocks a debit card, and those that tell how
 * it went. Both confirm sheets ask lock.begin on entry and differ in which answers let the
 * customer in. Confirming calls the provider, and the key that it answers picks the sheet that
 * replaces this one. The two success sheets depend on the provider's mark of what was done, with
 * the card list as the way out.
 */
import {
  asSheet,
  call,
  close,
  confirmSheet,
  enter,
  errorSheet,
  onlyIf,
  open,
  pageView,
  provider,
  replace,
  resultPage,
  richText,
  toLink,
  withCountryCode,
} from '#lumora/builders';
import { lockText as text } from '../texts';

const lock = provider('CardLock');
/** Where the customer picks a card that he wants to lock or unlock. */
const cardList = toLink('managecards', { pnsMenuId: 'tempCardLockUnlock' });

/**
 * A card that can only be unlocked is sent on to the other sheet, which does the reverse. The
 * answer 'either' enters on both sheets, so a card of unknown state stays where the customer came
 * in and isn't sent back and forth.
 */
export const lockCard = confirmSheet({
  title: text.Hdr_Lock,
  tag: lock.getSitecatalystActionForDcLockConfirmKESL,
  entry: call(lock.begin, {
    lock: enter,
    either: enter,
    unlock: open('lvq-pg-cardcontrols-unlock'),
    neither: cardList,
  }),
  intro: lock.lockNotice,
  details: lock.summary,
  confirm: [
    text.Btn_Lock,
    call(lock.performDcLockCard, {
      successEvent: replace('lvq-pg-cardcontrols-locked'),
      errorEvent: replace('lvq-pg-cardcontrols-not-locked'),
      unknown: close(),
    }),
  ],
});

export const unlockCard = confirmSheet({
  title: text.Hdr_Unlock,
  tag: lock.getSitecatalystActionForDcUnlockConfirmKESL,
  entry: call(lock.begin, {
    unlock: enter,
    either: enter,
    lock: open('lvq-pg-cardcontrols-lock'),
    neither: cardList,
  }),
  intro: text.Txt_Unlock,
  details: lock.summary,
  confirm: [
    text.Btn_Unlock,
    call(lock.performDcUnLockCard, {
      successEvent: replace('lvq-pg-cardcontrols-unlocked'),
      errorEvent: replace('lvq-pg-cardcontrols-not-unlocked'),
      unknown: close(),
    }),
  ],
});

export const locked = asSheet(
  resultPage({
    title: text.Hdr_Locked,
    entry: onlyIf(lock.isLocked, cardList),
    message: text.Txt_Locked,
    details: lock.summary,
    done: [text.Btn_Done, close()],
  }),
);

export const unlocked = asSheet(
  resultPage({
    title: text.Hdr_Unlocked,
    entry: onlyIf(lock.isUnlocked, cardList),
    message: text.Txt_Unlocked,
    details: lock.summary,
    done: [text.Btn_Done, close()],
  }),
);

const cardSettings = 'MobileApp|Lumora|Profile & Settings|Manage Cards & Accounts|Card Settings';
const tag = pageView(withCountryCode(`${cardSettings}|lock and unlock_e:Error Scenarios`), {
  eventCategory: 'service',
  eventAction: 'start',
  eventLabel: 'Wesl error',
  flow_name: 'Wesl error',
});

/**
 * Only a failed lock adds the line about calling; a failed unlock shows its title alone.
 */
export const notLocked = errorSheet({
  title: text.Hdr_NotLocked,
  tag,
  blocks: [richText(lock.callLine)],
});
export const notUnlocked = errorSheet({ title: text.Hdr_NotUnlocked, tag });
