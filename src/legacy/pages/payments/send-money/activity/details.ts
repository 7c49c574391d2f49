/** One payment. Until it is collected it can be sent to another address; one that is planned can be changed altogether. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { mask } from '#legacy/runtime/fields/masks';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Direction } from '#legacy/toolkit/transitions';
import { factsOf } from '../facts';
import { addressField, entered, phoneField } from '../fields';
import { type Activities, type Activity, page, road } from '../road';
import { texts } from '../texts';
import renderDetails from './details.hbs';
import renderEdit from './edit.hbs';
import { activityList, refresh } from './list';

interface Detail {
  activity?: Activity;
  editPaymentSuccess?: boolean;
}

const detail = road.keep((): Detail => ({}));

export function openDetails({ dataset }: HTMLElement): void {
  const activity = road.state.activities.find(({ activityId }) => activityId === dataset['transaction']);
  if (activity?.activityType === 'scheduled') void callScheduledPaymentDetails(activity.activityId);
  else if (activity) showDetails(activity);
}

const callScheduledPaymentDetails = (activityId: string): Promise<void> =>
  follow(
    road.state.flow.ask({
      pagename: 'getPopScheduledFromDetails',
      event: 'scheduledPopPaymentDetails',
      fields: { activityId },
      viewmode: 'page',
      screenName: 'ktro_popmoney_showScheduledDetails',
    }),
    ({ activities: [activity] = [] }: Activities) => activity && showDetails(activity),
  );

function showDetails(activity: Activity, { isSaved = false, direction }: Showing = {}): void {
  Object.assign(detail(), { activity, editPaymentSuccess: isSaved });
  const { recipientFirstLastName: title, isEditable } = activity;
  const button = isEditable ? 'popmny-edit-btn' : undefined;
  showSteps(page, renderDetails({ title, button, isSaved, facts: factsOf(activity) }), direction);
}

interface Showing {
  readonly isSaved?: boolean;
  readonly direction?: Direction;
}

/** A planned payment is entered anew by `reopen`. */
export function pntEditClick(reopen: () => void): void {
  const { activity } = detail();
  const isSchedule = activity?.activityType === 'scheduled';
  const { popMoneyPaymentEditScheduled, popMoneyEditPaymentDetail } = siteCatalyst;
  SiteCatalystAPI.addToSiteCatalyst(isSchedule ? popMoneyPaymentEditScheduled : popMoneyEditPaymentDetail);
  if (isSchedule) reopen();
  else if (activity) makeEditable(activity);
}

const [addressId, phoneId] = ['save-enter-email-input', 'save-enter-phone-input'];

function makeEditable({ deliveryTarget, paymentInfo: { phone } = {} }: Activity): void {
  const address = addressField(addressId, texts.emailAddress, deliveryTarget?.value);
  showSteps(page, renderEdit({ fields: phone ? [address, phoneField(phoneId, phone)] : [address] }));
  mask(addressId, `unMasked${addressId}`, 'EMAIL');
  mask(phoneId, `unMasked${phoneId}`);
}

export function saveEdit(): void {
  const { activity } = detail();
  const saving = road.state.flow.submit({
    event: 'editPopPayment',
    fields: { activityId: activity?.activityId, emailId: entered(addressId), phone: entered(phoneId) },
    viewmode: 'popup',
    screenName: 'ktro_popmoney_editPayment',
    whereToLook: texts.whereToLookPayment,
  });
  void follow(saving, ({ activities: [changed] = [] }: Activities) => {
    if (changed) showDetails(changed, { isSaved: true, direction: 'reverse' });
  });
}

export const leaveEdit = (): void => goToStep('kettro-popdetail', 'reverse');

/** What was changed has the list read anew. */
export function pntBackClick(): void {
  goToStep(activityList, 'reverse');
  if (detail().editPaymentSuccess) void refresh();
}
