import { accountLabel, fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { textIn } from '#legacy/runtime/fields/field';
import { validateAndMask } from '#legacy/runtime/fields/patterns';
import { askedField } from '#legacy/runtime/steps/asked-fields';
import renderDate from './expiry-date.hbs';
import { type Next, show } from './flow';
import { texts } from './texts';

/** The bank names the card where the customer has chosen it in the list. */
export function showExpiryDate({ card }: Next): void {
  const label = accountLabel(card);
  const why = label ? fillIn(texts.whyDateOf, { card: label }) : texts.whyDate;
  const date = askedField('EXPDATE', texts.expiryDateField);
  show('crda-expiry-date', renderDate({ date, why }));
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.cardExpirationScreen);
}

/** Writes the date as it stands on the card. Whoever pastes the whole year means its end. */
export function dateFormating(field: HTMLInputElement): void {
  field.value = field.value.replace(/^(\d\d)\D?20(\d\d)$/, '$1$2');
  validateAndMask(field, { fieldPattern: 'MM/YY' }, { characterSet: '0-9' });
}

/** Such as "0829". */
export const typedDate = (): string => textIn('EXPDATE').replace('/', '');
