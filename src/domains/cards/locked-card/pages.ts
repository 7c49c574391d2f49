/*
 * Tells the customer that his own lock is in the way and leads to the card settings; without a
 * locked card the page is left on entry.
 */
import { leave, onlyIf, provider, toScreen, unavailablePage } from '#lumora/builders';
import { text } from './texts';

const locked = provider('LockedCard');

export const lockedCard = unavailablePage({
  title: locked.title,
  message: text.Txt_Locked,
  entry: onlyIf(locked.hasLocked, leave),
  also: [text.Btn_Unlock, toScreen('CARDSETTINGS', locked.settings)],
});
