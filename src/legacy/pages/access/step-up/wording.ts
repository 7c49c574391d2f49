/** The code page when it asks for something else than a code by message. */
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { generateNewCodeMsgForUser } from './messages';
import { withdrawNewCode } from './timer';

interface Wording {
  readonly header?: string;
  readonly placeholder?: string;
  readonly label?: string;
  readonly guide?: string;
}

function reword({ header = '', placeholder = '', label, guide }: Wording): void {
  withdrawNewCode();
  hide('.KT-generalInfoTxt', '#changeMethodLink');
  document.querySelector('#mfaenterOTP h1')?.replaceChildren(header);
  elementWithId('enterOTPInput', HTMLInputElement)?.setAttribute('placeholder', placeholder);
  if (label) document.getElementById('securitybillingtext')?.replaceChildren(label);
  const explanation = document.querySelector<HTMLElement>('.mfa-la-guideInfoLbl');
  explanation?.replaceChildren(guide ?? '');
  if (explanation) explanation.hidden = !guide;
}

function hide(...selectors: readonly string[]): void {
  for (const element of document.querySelectorAll<HTMLElement>(selectors.join())) element.hidden = true;
}

/** Customers whose texts are those of the bank; all others have its cards only. */
const bankCustomers: readonly string[] = ['RETAILONLY', 'QJV'];

/** Nothing is sent to the customer: he calls the bank for a code. */
export function showVRUpage(): void {
  const header = KT.getmfaErrorObj()?.vruHeader?.labelText;
  reword({ header, placeholder: header });
  const text = bankCustomers.includes(window.custtype) ? 'noDisplayMethod_bank' : 'noDisplayMethod_card';
  generateNewCodeMsgForUser(document.getElementById(text)?.textContent.trim() ?? '');
}

/** The customer tells where his bills go. */
export function showBZpage(): void {
  const content = KT.getFallBackMfaContent();
  reword({
    header: content.BillingZipHeader,
    placeholder: content.ZipCode_Placeholder,
    label: content.ZipCodeLabel,
    guide: content.BillingZipDescription,
  });
  generateNewCodeMsgForUser('');
  hide('.OTPDiscl', '#securityhint', '#securityinfobtn');
}

/** The customer tells the word that he chose when he registered. */
export function showSecurityWordPage(): void {
  const content = KT.getFallBackMfaContent();
  reword({
    header: content.SecurityWordHeader,
    placeholder: content.SecurityWord_Placeholder,
    label: content.SecurityWordLabel,
    guide: content.SecurityWordDescription,
  });
  generateNewCodeMsgForUser('');
}
