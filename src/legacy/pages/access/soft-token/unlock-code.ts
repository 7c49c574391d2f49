/** Unlock codes as the customer enters them, on whichever page shows. */
import { KT } from '#legacy/record/record';
import { pages } from '#legacy/toolkit/pages';
import { emptyCode } from '#legacy/runtime/digit-boxes/digit-boxes';
import { commonValidator } from '#legacy/runtime/fields/validation';
import { digipass } from './phone';
import { Refusal } from './refusal';
import { texts } from './texts';

const fields = () =>
  Array.from(pages.activePage?.querySelectorAll<HTMLInputElement>('.digit-boxes > input') ?? []);

/** The code that the customer already has. */
export const enteredCode = (): string => fields()[0]?.value ?? '';

/** The code that he wants from now on: the page's last field repeats it. Fails if he can't have it. */
export async function newCode({ forDigipass }: { readonly forDigipass: boolean }): Promise<string> {
  const [code, repeated] = fields().slice(-2);
  if (!code || code.value !== repeated?.value)
    throw new Refusal(KT.getZVPContents()?.errorExactlyNewPin || texts.notExact);
  // The message stands at the field.
  if (!commonValidator(code.id)) throw new Refusal();
  if (forDigipass && !(await digipass.isStrong(code.value)))
    throw new Refusal(KT.getIsDigiPassSupported().isWeakUnlockCodeError || texts.tooEasy);
  return code.value;
}

export function emptyCodes(): void {
  for (const { id } of fields()) emptyCode(id);
}

/** When a field is left: a code that doesn't repeat the one before it has to be entered anew. */
export function errorMsgValidator({ id }: HTMLElement): void {
  const [code, repeated] = fields().slice(-2);
  if (id === repeated?.id && repeated.value && repeated.value !== code?.value) emptyCode(id);
  commonValidator(id);
}

/** Gives a field of an unlock code the market's rules. */
export function setValidatonParams(field: HTMLInputElement): void {
  if (String(KT.isClientSideValidationReq()) !== 'true') return;
  const set = (name: string, value?: string) => value && field.setAttribute(name, value);
  field.required = Boolean(KT.getEmptyField());
  if (KT.getCharacterLengthCheck()) {
    set('maxlength', KT.getMaxCharacterLength());
    set('minlength', KT.getMinCharacterLength());
  }
  const characters = KT.getValidCharacters();
  if (KT.getInvalidCharCheck() && characters) set('pattern', `^[${characters}]+$`);
}
