/** How a customer shows that a new card has reached him. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { capitals } from '#legacy/runtime/fields/allowed-characters';
import { textIn } from '#legacy/runtime/fields/field';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { askedField, askedFields } from '#legacy/runtime/steps/asked-fields';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import renderCheck from './card-check.hbs';
import renderDetails from './card-details.hbs';
import renderTip from './cvv-tip.hbs';
import { type Next, road, show, wayBack } from './flow';
import { texts } from './texts';

/** Fields that only this family asks for, or calls otherwise. */
const looks: Readonly<Record<string, object>> = {
  NAME: { input: { autocomplete: 'cc-name', maxlength: 50 } },
  SECURITYWORD: { help: texts.helpWord },
  SSNTXN: {
    isOptional: true,
    help: texts.helpTaxNumber,
    cover: 'ALL',
    // In some countries it has letters.
    input: { ...capitals, maxlength: 20 },
  },
  BILLINGZIP: {
    isOptional: true,
    help: texts.helpBillingZip,
    input: { autocomplete: 'billing postal-code', maxlength: 10 },
  },
};

/** Where the bank doesn't say what it wants to know. */
const usualFields = () => [
  ...(road.state.checkedNumber ? [] : [askedField('CARDNO', texts.cardNumber)]),
  askedField('NAME', texts.nameOnCard),
  askedField('ZIPCODE', commonTexts.fieldZipCode),
  askedField('SSNTXN', texts.taxNumber),
  askedField('SECURITYWORD', texts.securityWord),
];

export const showCardCheck = (): void =>
  show('card-check', renderCheck({ ...wayBack(), cardNumber: askedField('CARDNO', texts.cardNumber) }));

export function showCardDetails({ fields: asked }: Next): void {
  const told = askedFields(asked);
  const fields = (told.length > 0 ? told : usualFields()).map((field) => ({ ...field, ...looks[field.id] }));
  const [hasWord, hasCode] = ['SECURITYWORD', 'CVV'].map((asked) => fields.some(({ id }) => id === asked));
  show(
    'crda-input-validate',
    renderDetails({ ...wayBack(), fields, hasWord, hasCode, isSignedOn: isSignedOn() }),
  );
  // The details are those of a single card.
  SiteCatalystAPI.crdaNumberOfCards = '1';
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.cardActivationValidation);
}

/** Takes out what the field can't hold, of a pasted text too: signs of a number, and a name that is one. */
export function validate_DisableButton(field: HTMLInputElement): void {
  const kept = field.value.replace(field.id === 'NAME' ? /^[\d\s]+$/ : /\D/g, '');
  if (kept !== field.value) field.value = kept;
}

/** What the customer has typed stays for when he comes back. */
export const crdaSecurityfieldImgClick = (): void => show('cvv-content', renderTip({}));

export function crdaSecurityHintLinkClick(link: HTMLElement): void {
  const CARDNO = textIn('CARDNO') || road.state.checkedNumber;
  const question = bankStep('crda/ktro_crda_landingPage', 'crdasecurityhintLink', { CARDNO });
  void follow(road.state.flow.ask(question), ({ secHintMessage = '' }) => {
    const hint = document.getElementById('crdaHintText');
    hint?.replaceChildren(secHintMessage);
    hint?.classList.remove('displayNone');
    link.remove();
  });
}
