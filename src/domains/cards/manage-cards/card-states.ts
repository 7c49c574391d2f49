import { lookUp } from '#base/words';
import type { DebitCardState } from '#domains/cards/shared/card-state';
import type content from './texts/managecards.en.json';

/** What a card's row says of its state. Nothing for a card that is in use, or of which the app can't tell. */
export function stateWord(
  state: DebitCardState,
  texts: Readonly<(typeof content)['ManageCards_Page600']>,
): string | undefined {
  const { Txt_Profile_settings_Manage_lock_card_hint: locked, Txt_ToActivate, Txt_Blocked } = texts;
  const words = { LOCK: locked, INACTIVE: Txt_ToActivate, REISSUE: Txt_ToActivate, BLOCK: Txt_Blocked };
  return lookUp(words, state, undefined);
}
