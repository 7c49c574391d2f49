/*
 * Declares the summary, where the customer checks and submits his application, and the pages for
 * its possible results. Each of the three full pages guards its entry with a check of the
 * application's standing and falls back to the offer, whose own entry call finds the right page.
 * From the summary, `doFinalSubmit` leads to the opened or pending page, to the refusal sheet, or
 * to the dashboard when the outcome is unknown. The ways to the forms are wrapped in tags, so that
 * following them is also reported.
 */
import {
  block,
  call,
  consent,
  details,
  errorSheet,
  leave,
  onlyIf,
  open,
  provider,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import * as tags from './tags';
import { resultText, summaryText as text } from './texts';

const acquisition = provider('Acquisition');
const start = open('lvq-pg-acq-offer');
const dashboard = open('dashboardpage');

/**
 * Builds one section of the summary so that the three forms look and behave alike. The warning
 * about more details appears only while `lacks` is true, and the way to edit is there in both
 * cases, so complete details can still be changed.
 */
const part = (
  title: string,
  lines: Parameters<typeof details>[0],
  lacks: typeof acquisition.lacksPersonal,
  edit: ReturnType<typeof way>,
) =>
  section({ header: block('v2-label-icon-group', { set: { title } }) }, [
    details(lines),
    block('v2-label-icon-group', {
      set: { textValue: text.Txt_More_Details, textValueVariation: 'small-strong-warning' },
      when: lacks,
    }),
    edit,
  ]);

/**
 * The entry check lets in only an application that has begun. One that is already submitted goes
 * back to the offer and from there to its result, so it cannot be sent again from here.
 */
export const summary = reviewPage({
  title: text.Hdr_Summary,
  tag: acquisition.loadDemoDetails,
  entry: onlyIf(acquisition.hasBegun, start),
  // What is saved is kept: the offer before it has no more to say.
  onBack: leave,
  intro: text.Txt_Summary,
  blocks: [
    part(
      text.Hdr_Personal,
      acquisition.personalLines,
      acquisition.lacksPersonal,
      way(text.Btn_EditPersonal, tagged(tags.editBasicDetails, open('lvq-pg-acq-personal'))),
    ),
    part(
      text.Hdr_Contact,
      acquisition.contactLines,
      acquisition.lacksContact,
      way(text.Btn_EditContact, tagged(tags.editContactDetails, open('lvq-pg-acq-contact'))),
    ),
    part(
      text.Hdr_Employment,
      acquisition.wealthLines,
      acquisition.lacksWealth,
      way(text.Btn_EditEmployment, tagged(tags.editEmploymentDetails, open('lvq-pg-acq-employment'))),
    ),
    way(text.Lnk_Terms, tell(acquisition.openTerms), { icon: 'c-document' }),
    consent(acquisition.termsBox, tell(acquisition.agree)),
  ],
  confirm: [
    text.Btn_OpenAccount,
    tagged(
      tags.openAccount,
      call(acquisition.doFinalSubmit, {
        successEvent: open('lvq-pg-acq-opened'),
        pendingEvent: open('lvq-pg-acq-pending'),
        refused: open('lvq-pg-acq-refused'),
        // He looks there whether the account is among his.
        unknown: dashboard,
      }),
    ),
    { enabled: acquisition.canSubmit },
  ],
});

export const refusal = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

/**
 * Reached after a submission, or straight from the offer when the application is already booked.
 * Both put the status on the road that `isBooked` looks for.
 */
export const opened = resultPage({
  title: resultText.Hdr_Opened,
  tag: acquisition.loadConfirmationDetails,
  entry: onlyIf(acquisition.isBooked, start),
  message: resultText.Txt_Opened,
  details: acquisition.openedAccount,
  blocks: [
    way(resultText.Btn_Cheque, tagged(tags.redirectMCD, tell(acquisition.depositCheque)), {
      icon: 'c-document',
    }),
    way(resultText.Btn_Atm, tagged(tags.tagATMLink, open('lvq-pg-atmlocator-locations')), {
      icon: 'c-location',
    }),
  ],
  done: [
    resultText.Btn_Dashboard,
    tagged(
      tags.redirectDasboard,
      call(acquisition.goDashboardPageMCD, {
        goDashboardPage: dashboard,
        failureEvent: open('lvq-pg-acq-not-shown'),
      }),
    ),
  ],
});

/**
 * Opened when the profile could not be fetched after the booking. Its button goes to the dashboard
 * without trying again, so the customer is not held up by a second failure.
 */
export const notShown = errorSheet({
  title: resultText.Hdr_NotShown,
  message: resultText.Txt_NotShown,
  done: [resultText.Btn_Dashboard, dashboard],
});

/**
 * The message and the branch link both depend on `isPassportDue`: the customer is pointed to a
 * branch only when the text gives the matching reason. Its button opens the dashboard directly,
 * with no fetch of the profile as on the opened page.
 */
export const pending = resultPage({
  kind: 'pending',
  title: resultText.Hdr_Pending,
  entry: onlyIf(acquisition.isPending, start),
  message: acquisition.pendingReason,
  blocks: [
    way(resultText.Btn_Branches, open('lvq-pg-atmlocator-locations'), {
      icon: 'c-location',
      when: acquisition.isPassportDue,
    }),
  ],
  done: [resultText.Btn_Dashboard, dashboard],
});
