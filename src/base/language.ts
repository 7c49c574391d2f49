/** The language of the pages. It outlasts them, and each start may bring another one. */
import { local } from './storage';

const spokenKey = 'USER_LOCALE';
/** In local storage, since whoever changes it is seldom signed on, and the pages start anew for it. */
const unheardMark = 'languageUnheard';

export function keepLanguage(locale: string): void {
  const language = locale.toLowerCase();
  if (language !== (local.getItem(spokenKey) ?? 'en')) local.setItem(unheardMark, 'true');
  local.setItem(spokenKey, language);
}

/** The customer has changed it, and the bank still writes to him in the old one. */
export const isLanguageUnheard = (): boolean => local.getItem(unheardMark) !== null;

export const bankHasHeardLanguage = (): void => local.removeItem(unheardMark);
