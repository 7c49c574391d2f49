/** What an activation ends in: the customer's accounts, or for a visitor his user id. */
import { accountLabel } from '#base/text';
import { KT } from '#legacy/record/record';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { commonLogger } from '#legacy/runtime/log/log';
import { isOnline } from '#legacy/runtime/page/network';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { asRefreshAjax } from '#legacy/runtime/profile/refresh';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import renderConfirmation from './confirmation.hbs';
import { type Card, cardsIn, road, show, type Told } from './flow';
import { texts } from './texts';
import renderUserIds from './user-ids.hbs';
import { addToApplePay } from './wallet';

/**
 * Outlasts a single step: the cards are noted before the activation and read after it, the user
 * ids are noted with the confirmation and read by the list.
 */
const done = road.keep((): { cards: readonly Card[]; userIds: readonly string[] } => ({
  cards: [],
  userIds: [],
}));

/** The cards, for a bank that doesn't repeat them. */
export function aboutToActivate(cards?: readonly Card[]): readonly Card[] {
  // An empty list counts as none. If C-1 was noted at the verify step and the reply then names no
  // cards, C-1 is still the answer.
  if (cards && cards.length > 0) done().cards = cards;
  return done().cards;
}

export function showConfirmation({ cardList, userIdList: userIds = [] }: Told): void {
  const cards = aboutToActivate(cardsIn(cardList));
  // Written even when the reply has no ids, so that those of an earlier one don't linger. It has
  // to precede `nextStep`, which reads them.
  Object.assign(done(), { userIds });
  const [button, action] = nextStep();
  show(
    'crda-confirmation',
    renderConfirmation({
      button,
      action,
      cards: cards.map((card) => ({ name: accountLabel(card) })),
      isNewcomer: button === 'crdaCreateUserId',
      canAddToWallet: cardForWallet() !== undefined,
    }),
  );
  // Not awaited: the confirmation is already on the page and doesn't depend on the refresh.
  if (isSignedOn()) void crdaASRefreshCProfile();
}

/** The customer's accounts know the card as active from then on. */
async function crdaASRefreshCProfile(): Promise<void> {
  if (!(await isOnline())) return crdaRefreshErrorCb();
  const reply = await asRefreshAjax().catch(() => undefined);
  // The customer may have signed off while the reply was under way, so this is asked again before
  // the profile is replaced. After a failed request the profile stays as it was.
  if (reply && isSignedOn()) updateCProfile(reply, 'cardactivate');
}

/**
 * If the customer has left the confirmation and the note is gone, only the log entry remains.
 */
function crdaRefreshErrorCb(): void {
  commonLogger('N/w connectivity error during refresh');
  document.getElementById('crdaNotRefreshed')?.removeAttribute('hidden');
}

/** The container adds the debit cards of customers. The bank may not say which these are. */
const cardForWallet = () =>
  isSignedOn() ? done().cards.find(({ cardType }) => cardType !== 'CREDIT') : undefined;

/**
 * Gives the id of the button and its label. Customers are done; visitors see their user ids if the
 * bank named some, or else create one. `showConfirmation` compares the id 'crdaCreateUserId' to
 * recognise a newcomer, so both places must change together.
 */
function nextStep() {
  if (isSignedOn()) return ['crdaDone', commonTexts.done] as const;
  return done().userIds.length > 0
    ? (['goToUserListBtn', texts.seeUserIds] as const)
    : (['crdaCreateUserId', texts.createUserId] as const);
}

/**
 * Passes on the last four characters of the number, or an empty string where there is no card or
 * no number.
 */
export const addCardToWallet = (): void => addToApplePay(cardForWallet()?.accountNumber?.slice(-4) ?? '');

/**
 * Ids told here replace the noted ones; an empty or missing list keeps those from the
 * confirmation.
 */
export function showUserIds(told: readonly string[] = []): void {
  if (told.length > 0) done().userIds = told;
  GoToEnrolledUserListClick();
}

export function GoToEnrolledUserListClick(): void {
  show('crda-linkToEnroll', renderUserIds({}));
  const options = done().userIds.map((value) => ({
    value,
    label: KT.rememberUserIdList.maskUserId(value),
  }));
  // The label is masked for display, but the value stays whole, because `checkMultiUser` reads it
  // back for the sign-on.
  _renderRadio('crda-enrollMultiUser', options, checkMultiUser, 1);
}

/** The sign-on page takes up the user id. */
function checkMultiUser(item: HTMLElement): void {
  KT.signon.userId = item.querySelector('input')?.value;
}

export function createUserIdBtnClick(): void {
  const request = bankStep('regform/ktro_reg_accDetailsValidate', '', { status: 'crdaInAppUser' });
  // Set before the request goes out, and so before registration takes over with the reply.
  KT.crda.isInAppLoadFromCrda = true;
  const flow = new FormFlow('regform', road.scope);
  void follow(flow.ask({ ...request, viewmode: 'page' }), (reply) => KT.reg.regUserPwdProcessFromCrda(reply));
}
