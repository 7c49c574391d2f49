/**
 * Terms that a step asks the customer to accept. The step names the check box as its `consent`:
 *
 *     {{#> step id="tcliInput" … consent="tcliTnc"}}… {{> terms-consent id="tcliTnc" terms="TCLI-TnC" url=termsUrl}}{{/step}}
 *     {{#> terms-step id="TCLI-TnC"}}<p>…</p>{{/terms-step}}
 *
 * Where the bank gives an address, the terms open there, outside the pages, and not in a step of their own. Without an
 * `id` there is nothing to tick.
 */
import { bind } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import { goToStep } from './go-to-step';
import renderConsent from './terms-consent.hbs';
import renderStep from './terms-step.hbs';
import { nativeCallForChildNewBrowser } from '../device/links';

addTemplates({ 'terms-consent': renderConsent, 'terms-step': renderStep });

/** The title under which the phone shows them. */
const windowTitle = 'Terms and Condition';

bind(document, {
  'tap [data-terms]': (link) => {
    const { url, terms = '' } = link.dataset;
    if (url) return nativeCallForChildNewBrowser(windowTitle, url);
    const step = document.getElementById(terms);
    if (step) step.dataset['from'] = link.closest('.step')?.id;
    goToStep(terms);
  },
  'tap .terms-back': (button) =>
    goToStep(button.closest<HTMLElement>('.step')?.dataset['from'] ?? '', 'reverse'),
});
