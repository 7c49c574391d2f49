import { maskContactEmail } from '#base/text';
import { KT } from '../../record/record';
import { clearText, cover, fieldWithId, fieldOf, type TextField, uncover } from './field';

export const MaskingType = {
  CREDIT_CARD: 'CREDIT_CARD',
  CARD_EXPIRATION_DATE: 'CARD_EXPIRATION_DATE',
  EMAIL: 'EMAIL',
} as const;
type Masking = keyof typeof MaskingType;

/** What stands for hidden characters, empty when nothing is to be hidden, and what it leaves of a text. */
interface Mask {
  readonly character: string;
  readonly hideIn: (text: string) => string;
}

const allBut = (last: number, character: string): Mask => ({
  character,
  hideIn: (text) => hide(text, character, 0, last),
});

const cardMask = (): Mask =>
  allBut(
    Number(KT.getPreSignonRule('cardNoMasking', 'lastUnmaskCharlen')),
    KT.getPreSignonRule('cardNoMasking', 'maskingCharecter'),
  );

function globalMask(): Mask {
  const rule = KT.globalMasking();
  return allBut(0, rule?.isRequired ? rule.maskingChar : '');
}

function addressMask(): Mask {
  const rule = KT.getEmailIdMaskRules()?.emailId;
  const character = rule?.isMaskingRequired === 'true' ? (rule.maskingCharcter ?? '*') : '';
  return { character, hideIn: (text) => (character ? maskContactEmail(text, character) : text) };
}

function maskOf(type?: Masking): Mask {
  if (type === 'CREDIT_CARD') return cardMask();
  return type === 'EMAIL' ? addressMask() : globalMask();
}

const isHidden = (text: string, { character }: Mask) => character !== '' && text.includes(character);

const hide = (text: string, character: string, first: number, last: number): string =>
  character && text.length > first + last
    ? text.slice(0, first) + character.repeat(text.length - first - last) + text.slice(text.length - last)
    : text;

function maskField(
  field: TextField | undefined,
  companionId: string,
  mask: Mask,
  clear = field?.value,
): void {
  if (!field || clear === undefined || isHidden(clear, mask)) return;
  cover(field, clear, mask.hideIn(clear), companionId);
}

function unMaskField(field: TextField | undefined, companionId: string, mask: Mask): void {
  const clear = fieldWithId(companionId)?.value;
  if (!field || clear === undefined) return;
  if (isHidden(field.value, mask) && !isHidden(clear, mask)) uncover(field, clear);
}

/** Hides what a field holds while nobody types in it; its companion, a hidden field, keeps the clear text. */
export const mask = (fieldId: string, companionId: string, type?: Masking): void =>
  maskField(fieldWithId(fieldId), companionId, maskOf(type));

/** Shows the clear text again: that of the companion or, when none is named, what the field stands for. */
export function unMask(fieldId: string, companionId?: string, type?: Masking): void {
  const field = fieldWithId(fieldId);
  if (companionId) unMaskField(field, companionId, maskOf(type));
  else if (field) uncover(field, clearText(field));
}

const cardCompanion = 'unMaskedCardNo';

/** Hides the card number in the field of an event, or one that is given. */
export const maskCreditCardNo = (event: Event, cardNumber?: string, companionId = cardCompanion): void =>
  maskField(fieldOf(event), companionId, cardMask(), cardNumber);

export const unMaskCreditCardNo = (event: Event, companionId = cardCompanion): void =>
  unMaskField(fieldOf(event), companionId, cardMask());

/**
 * Hides the middle of a user id. Short ids, of up to `max1` characters, show fewer of their own than long ones, of at
 * least `min2`. Empty: there is nothing to hide.
 */
export function maskInput(
  id: string,
  character: string,
  max1: number,
  min2: number,
  first1: number,
  first2: number,
  last1: number,
  last2: number,
): string {
  const isShort = id.length <= max1;
  if (!isShort && id.length < min2) return '';
  const hidden = isShort ? hide(id, character, first1, last1) : hide(id, character, first2, last2);
  return hidden === id ? '' : hidden;
}
