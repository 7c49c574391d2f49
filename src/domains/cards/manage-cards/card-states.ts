import type { CardState } from '#domains/cards/shared/card-state';
import type content from './texts/managecards.en.json';

/** What a card's row says of its state. Nothing for a card that is in use. */
export function stateWord(
  state: CardState,
  texts: Readonly<(typeof content)['ManageCards_Page600']>,
): string | undefined {
  const { Txt_Profile_settings_Manage_lock_card_hint: locked, Txt_ToActivate, Txt_Blocked } = texts;
  const words = { LOCK: locked, INACTIVE: Txt_ToActivate, REISSUE: Txt_ToActivate, BLOCK: Txt_Blocked };
  return state === 'ACTIVE' ? undefined : words[state];
}
