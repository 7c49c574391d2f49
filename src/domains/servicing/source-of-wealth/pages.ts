/*
 * Declares the screens on which a customer states his source of wealth, and wires each one to the
 * SourceOfWealth provider. A provider method returns an outcome key such as 'asked' or 'done', and
 * the map beside the call names the step that follows. The notice loads what is known and either
 * answers a waiting application or leads on to the form. The form, the cannabis sheet and the
 * result page check the provider's state on entry, with the notice as the place to begin again.
 */
import { wealthForm, wealthSheets } from '#domains/accounts/shared/public';
import {
  answer,
  block,
  call,
  close,
  confirmSheet,
  enter,
  errorSheet,
  headline,
  leave,
  menuPage,
  milestone,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  stay,
  tell,
  unavailablePage,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const wealth = provider('SourceOfWealth');
const start = open('lvq-pg-sow-notice');
/**
 * The provider adds the first request as arguments, so an application that waits is still known
 * after a second try.
 */
const startAgain = call(wealth.tryAgain, { start });

const name = withCountryCode('MobileApp|Lumora|Source of Wealth');
const flow = { flow_name: 'Source of Wealth' };

export const notice = menuPage({
  title: text.Hdr_Page,
  tag: milestone(name, ['service', 'start', 'Source of Wealth'], flow),
  entry: call(wealth.getSOWDetails, {
    asked: enter,
    answered: answer,
    error: open('lvq-pg-sow-unavailable'),
  }),
  // Without an application it is the usual step back.
  onBack: call(wealth.turnBack, { left: answer }),
  rows: [headline('c-coins', text.Hdr_Notice, text.Txt_Notice), paragraph(wealth.lastTime)],
  note: text.Txt_Use,
  footer: [text.Btn_Continue, tell(wealth.acceptNotification, { then: open('lvq-pg-sow-form') })],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: startAgain,
  leave: call(wealth.giveUp, { left: answer, leave }),
});

export const form = wealthForm(wealth, {
  title: text.Hdr_Page,
  entry: onlyIf(wealth.hasAccepted, start),
  intro: text.Txt_Form,
  sheets: {
    one: open('lvq-pg-sow-option'),
    several: open('lvq-pg-sow-options'),
    day: open('lvq-pg-sow-day'),
  },
  blocks: [
    block('v2-chips', {
      from: wealth.cannabisButtons,
      set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
      on: {
        selectionUpdated: call(wealth.setbuttonSelectValueV2, {
          confirmCannabis: open('lvq-pg-sow-cannabis'),
          Noop: stay,
        }),
      },
    }),
  ],
  onSubmit: call(wealth.updateSow, {
    done: open('lvq-pg-sow-done'),
    answered: answer,
    refused: open('lvq-pg-sow-failed'),
    unknown: start,
  }),
});

export const sheets = wealthSheets(wealth, start, wealth.getSOWDropdownSelectSiteCatalyst);

/**
 * Opens on a tapped 'Y', which the provider hasn't stored yet. Cancelling only closes the sheet,
 * so the yes stays unrecorded until the confirm button calls confirmCannabis.
 */
export const cannabis = confirmSheet({
  title: text.Hdr_Cannabis,
  entry: onlyIf(wealth.hasAccepted, start),
  intro: text.Txt_Cannabis,
  confirm: [text.Btn_Confirm, tell(wealth.confirmCannabis, { then: close() }), { look: 'secondary' }],
  cancel: [text.Btn_TakeBack, close(), { look: 'primary' }],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });

/**
 * Reaching this address without a finished submission leads to the notice, so the success text
 * doesn't show for nothing.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  tag: milestone(`${name}|Source of Wealth Updated`, ['service', 'complete', 'Source of Wealth'], flow),
  entry: onlyIf(wealth.isDone, start),
  message: text.Txt_Done,
  done: [text.Btn_Done, leave],
});
