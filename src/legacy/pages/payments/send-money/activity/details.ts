/** One payment. Until it is collected it can be sent to another address; one that is planned can be changed altogether. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { cover } from '#legacy/runtime/steps/steps';
import type { Direction } from '#legacy/toolkit/transitions';
import { factsOf } from '../facts';
import { addressField, entered, phoneField } from '../fields';
import { type Activity, detailsOf, page, renewedBy, road } from '../road';
import { texts } from '../texts';
import renderDetails from './details.hbs';
import renderEdit from './edit.hbs';
import { activityList, refresh } from './list';

interface Detail {
  activity?: Activity;
  editPaymentSuccess?: boolean;
}

/**
 * What the details, the edit step and the way back share. `showDetails` writes it, and the others
 * only read it.
 */
const detail = road.keep((): Detail => ({}));

/**
 * A planned payment has its details fetched from the bank first, while any other shows at once
 * with what the list knows. An id that isn't in the list does nothing.
 */
export function openDetails({ dataset }: HTMLElement): void {
  const activity = road.state.activities.find(({ activityId }) => activityId === dataset['transaction']);
  if (activity?.activityType === 'scheduled') void callScheduledPaymentDetails(activity);
  else if (activity) showDetails(activity);
}

const callScheduledPaymentDetails = (activity: Activity): Promise<void> =>
  follow(road.state.flow.ask({ ...detailsOf(activity), viewmode: 'page' }), (reply) =>
    showDetails(renewedBy(reply, activity)),
  );

/** Only the bank knows whether the money has been collected. What has gone to an account has. */
const canEdit = ({ isEditable, activityType, deliveryTarget }: Activity): boolean =>
  isEditable ?? (activityType === 'scheduled' || deliveryTarget?.type !== 'account');

/**
 * Every way into the details comes through here and sets `editPaymentSuccess` anew. Only
 * `saveEdit` passes `isSaved`, so opening another payment clears the mark.
 */
function showDetails(activity: Activity, { isSaved = false, direction }: Showing = {}): void {
  Object.assign(detail(), { activity, editPaymentSuccess: isSaved });
  const { recipientFirstLastName: title } = activity;
  // The bank's `isEditable` decides if it is there, even when it is false. Otherwise a planned
  // payment gets the button, and so does one whose target isn't of type "account".
  const button = canEdit(activity) ? 'popmny-edit-btn' : undefined;
  showSteps(page, renderDetails({ title, button, isSaved, facts: factsOf(activity) }), direction);
}

interface Showing {
  readonly isSaved?: boolean;
  readonly direction?: Direction;
}

/** A planned payment is entered anew by `reopen`. */
export function pntEditClick(reopen: (planned: Activity) => void): void {
  const { activity } = detail();
  const isSchedule = activity?.activityType === 'scheduled';
  const { popMoneyPaymentEditScheduled, popMoneyEditPaymentDetail } = siteCatalyst;
  SiteCatalystAPI.addToSiteCatalyst(isSchedule ? popMoneyPaymentEditScheduled : popMoneyEditPaymentDetail);
  // The caller says how a planned payment is entered again; any other is edited in a step of its
  // own here.
  if (activity && isSchedule) reopen(activity);
  else if (activity) makeEditable(activity);
}

const [addressId, phoneId] = ['save-enter-email-input', 'save-enter-phone-input'];

function makeEditable({ deliveryTarget, emailInfo, paymentInfo: { phone } = {} }: Activity): void {
  // The address that the payment was sent to goes before the one in `emailInfo`.
  const known = deliveryTarget?.value ?? emailInfo?.emailId;
  const address = addressField(addressId, texts.emailAddress, known);
  // The phone field is offered only if the payment already has a number.
  showSteps(page, renderEdit({ fields: phone ? [address, phoneField(phoneId, phone)] : [address] }));
  // Comes after `showSteps`, since the fields don't exist before the step is drawn.
  [addressId, phoneId].forEach(cover);
}

export function saveEdit(): void {
  const { activity } = detail();
  if (!activity) return;
  const { activityId, paymentInfo, emailInfo } = activity;
  const [emailId, phone] = [entered(addressId), entered(phoneId)];
  const saving = road.state.flow.submit({
    ...bankStep('initPopFullService/ktro_popmoney_editPayment', 'editPopPayment', {
      activityId,
      emailId,
      phone,
    }),
    viewmode: 'popup',
    whereToLook: texts.whereToLookPayment,
    isWhole: true,
  });
  // For a bank that doesn't repeat it.
  const edited: Activity = {
    ...activity,
    deliveryTarget: { type: 'email', value: emailId },
    paymentInfo: { ...paymentInfo, phone },
    ...(emailInfo && { emailInfo: { ...emailInfo, emailId } }),
  };
  // The reply is laid over `edited`, so the bank's word goes before what was typed. The result
  // becomes the open payment, and a further edit starts from it.
  void follow(saving, (reply) =>
    showDetails(renewedBy(reply, edited), { isSaved: true, direction: 'reverse' }),
  );
}

/**
 * Leaves without saving. The details aren't drawn again and `editPaymentSuccess` isn't touched, so
 * an earlier save still has the list read anew on the way back.
 */
export const leaveEdit = (): void => goToStep('kettro-popdetail', 'reverse');

/** What was changed has the list read anew. */
export function pntBackClick(): void {
  goToStep(activityList, 'reverse');
  // Not waited for: the customer is already led to the list while it is being read.
  if (detail().editPaymentSuccess) void refresh();
}
