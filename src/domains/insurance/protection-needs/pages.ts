/*
 * Lays out the pages and sheets of the needs profile, and ties each tap to a provider method and
 * to the place it leads to. The profile page loads the choices on entry, and its tiles open the
 * sheets in which they are changed. Saving leads to the result page, to an error sheet or, if the
 * outcome is unknown, back to the start. Sheets and pages that need a loaded profile or a finished
 * save check for it on entry, and otherwise go to the start too.
 */
import {
  block,
  call,
  choice,
  close,
  confirmSheet,
  enter,
  errorSheet,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
  toLink,
  unavailablePage,
  way,
} from '#lumora/builders';
import { periodTags } from './tags';
import { failureText, sheetText, text } from './texts';

const needs = provider('ProtectionNeeds');
const discovery = provider('InsuranceDiscovery');
/**
 * Serves both as the retry and as the fallback for a sheet that is entered with no profile loaded.
 */
const start = open('lvq-pg-needs-profile');

/**
 * Shared by back, close and cancel, so that each of them asks before unsaved choices are dropped.
 */
const leaveProfile = call(needs.leaveProfile, { saved: leave, unsaved: open('lvq-pg-needs-leave') });

export const profile = formPage({
  title: text.Hdr_Profile,
  tag: needs.tagProfile,
  entry: call(needs.getProfile, { found: enter, error: open('lvq-pg-needs-unavailable') }),
  onBack: tagged(needs.tagBack, leaveProfile),
  action: { icon: 'c-close', label: sheetText.Txt_exit, onTap: tagged(needs.tagClose, leaveProfile) },
  intro: text.Txt_Profile,
  fields: [
    choice(
      text.Lbl_Marital,
      needs.maritalTile,
      tagged(needs.tagOpenMarital, tell(needs.beginMarital, { then: open('lvq-pg-needs-marital') })),
    ),
    choice(
      text.Lbl_Needs,
      needs.needsTile,
      tagged(needs.tagOpenNeeds, tell(needs.beginNeeds, { then: open('lvq-pg-needs-insurance') })),
    ),
    choice(text.Lbl_BenefitPeriod, needs.benefitPeriodTile, open('lvq-pg-needs-benefit-period')),
    choice(text.Lbl_PaymentPeriod, needs.paymentPeriodTile, open('lvq-pg-needs-payment-period')),
  ],
  blocks: [
    way(text.Lnk_Talk, tell(needs.getInTouch), { icon: 'c-phone' }),
    // Whoever has come from there finds again what can be insured.
    heading(text.Hdr_Offers, { when: discovery.isOpen }),
    block('v2-abt-005', {
      from: into('itemsData', discovery.icons),
      when: discovery.isOpen,
      on: {
        actionClicked: tagged(
          needs.getDiscoveryFNAIconsSiteCatalyst,
          tell(discovery.chooseKind, { then: open('lvq-pg-insurance-listing') }),
        ),
      },
    }),
  ],
  submit: [
    text.Btn_Save,
    tagged(
      needs.tagSave,
      call(needs.save, {
        saved: open('lvq-pg-needs-saved'),
        refused: open('lvq-pg-needs-not-saved'),
        unknown: start,
      }),
    ),
    { enabled: needs.canSave },
  ],
  // Whoever has a profile can leave it as it is.
  cancel: [sheetText.Txt_Cancel, tagged(needs.tagCancel, leaveProfile), { when: needs.isKnown }],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
  also: [failureText.Txt_Retry, tagged(needs.tagRetry, start)],
});

/**
 * A tap changes only the draft. The profile takes it over when the customer confirms, so
 * cancelling just closes the sheet and leaves the earlier choice in force. The draft is filled by
 * beginMarital, which the tile calls before it opens this sheet.
 */
export const marital = pickerSheet({
  title: text.Lbl_Marital,
  tag: needs.tagMarital,
  entry: onlyIf(needs.isOpen, start),
  options: needs.maritalOptions,
  onPick: tell(needs.editMaritalStatus),
  footer: [
    sheetText.Txt_Done,
    tell(needs.getMaritalUpdateValue, { then: tagged(needs.tagMaritalDone, close()) }),
    { enabled: needs.hasPicked },
  ],
  cancel: [sheetText.Txt_Cancel, tagged(needs.tagMaritalCancel, close())],
});

/**
 * Works on the same draft as the marital sheet, but several needs can be ticked and a second tap
 * takes one away. Once the last is gone the footer is disabled, so an empty choice can't be
 * confirmed.
 */
export const insurance = pickerSheet({
  title: text.Lbl_Needs,
  tag: needs.tagNeeds,
  entry: onlyIf(needs.isOpen, start),
  intro: text.Txt_Needs,
  options: needs.needsOptions,
  onPick: tell(needs.editNeeds),
  footer: [
    sheetText.Txt_Done,
    tell(needs.getUpdateInsuanceValue, { then: tagged(needs.tagNeedsDone, close()) }),
    { enabled: needs.hasPicked },
  ],
  cancel: [sheetText.Txt_Cancel, tagged(needs.tagNeedsCancel, close())],
});

/**
 * There is no footer, because the tap itself sets the period and closes the sheet. No draft is
 * involved, and cancelling has nothing to undo.
 */
export const benefitPeriod = pickerSheet({
  title: text.Lbl_BenefitPeriod,
  tag: periodTags.viewBenefit,
  entry: onlyIf(needs.isOpen, start),
  options: needs.benefitPeriodOptions,
  onPick: tagged(periodTags.updateBenefit, tell(needs.chooseBenefitPeriod, { then: close() })),
  cancel: [sheetText.Txt_Cancel, tagged(periodTags.cancelBenefit, close())],
});

/**
 * Chooses and closes in one tap, like the benefit period.
 */
export const paymentPeriod = pickerSheet({
  title: text.Lbl_PaymentPeriod,
  tag: periodTags.viewPayment,
  entry: onlyIf(needs.isOpen, start),
  options: needs.paymentPeriodOptions,
  onPick: tell(needs.choosePaymentPeriod, { then: close() }),
  cancel: [sheetText.Txt_Cancel, close()],
});

/**
 * Confirming means staying: it closes the sheet, and the profile is there with its choices
 * untouched. Cancelling is what leaves, and it closes the sheet first.
 */
export const leaving = confirmSheet({
  title: text.Hdr_Leave,
  tag: needs.tagLeaving,
  entry: onlyIf(needs.isOpen, start),
  intro: text.Txt_Leave,
  confirm: [sheetText.Txt_edit, tagged(needs.tagEdit, close())],
  cancel: [sheetText.Txt_exit, tagged(needs.tagExit, close(1, leave))],
});

/**
 * Needs no check on entry, as it shows nothing from the provider.
 */
export const notSaved = errorSheet({ title: text.Hdr_NotSaved, message: text.Txt_NotSaved });

/**
 * The provider sets isDone only once a save has succeeded, so this page can't claim a success when
 * it is opened by itself.
 */
export const saved = resultPage({
  title: text.Hdr_Saved,
  tag: needs.tagSaved,
  entry: onlyIf(needs.isDone, start),
  message: text.Txt_Saved,
  done: [text.Btn_Okay, tagged(needs.tagOkay, leave)],
  also: [text.Btn_Explore, tagged(needs.tagExplore, toLink('LUMORA_INSURANCE'))],
});
