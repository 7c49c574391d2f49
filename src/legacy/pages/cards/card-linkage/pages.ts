/** Lets a debit card draw on another account of the customer's. */
import '#legacy/runtime/steps/steps';
import type { StepReply } from '#bank/calls';
import { accountLabel, fillIn, noValue } from '#base/text';
import { type Having, onlyOne } from '#base/told';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, FormFlow, type Step } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { accountView } from '#legacy/runtime/profile/account-list';
import {
  type Account,
  accountBy,
  accountIn,
  accountsOf,
  accountsOr,
  activeDebitCards,
  payingAccounts,
} from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import '../shared/card-list';
import renderAccounts from './accounts.hbs';
import renderCards from './cards.hbs';
import { texts } from './texts';
import renderVerify from './verify.hbs';

const page = 'kettro-cardLinkage';

type Lists = StepReply<'cardLinkageInit/ktro_crdLink_init', 'cardLinkageInit'>;

type DebitCard = Having<'accountId', Account> & {
  /** On which it draws now. */
  readonly linkedAccount?: Account;
};

type LinkableAccount = Having<'accountId', Account> & {
  /** The card draws on it now. */
  readonly isDefault?: boolean;
};

/** Those of the profile where the bank doesn't list them. */
function cardsIn({ cards }: Lists): readonly DebitCard[] {
  // The linked account comes in the bank's form and is converted like the card itself; it stays
  // undefined where the bank names none.
  const listed = accountsOf(cards).map(({ linkedAccount, ...card }) => ({
    ...card,
    linkedAccount: linkedAccount && accountIn(linkedAccount),
  }));
  // An empty list is an answer and stays empty. If the list is missing, or accountsOf keeps
  // nothing of it, the active cards of the profile are taken: [] shows no card, undefined shows
  // those.
  return listed.length > 0 || cards?.length === 0 ? listed : activeDebitCards();
}

/** Where the bank doesn't list them, any of the customer's accounts may do. */
const linkableIn = ({ accounts }: Pick<Lists, 'accounts'>): readonly LinkableAccount[] =>
  accountsOr(accounts, payingAccounts);

/** One road leads over three pages of the bank's flows. */
type FlowPage = 'cardLinkageInit' | 'cardLinkageVerification' | 'cardLinkageConfirmation';

/**
 * What one run gathers on its way: first the cards, then the chosen card with its accounts, then
 * the ticked account. Verifying and confirming do nothing while the card or the account is
 * missing.
 */
interface Linkage {
  readonly flow: FormFlow<FlowPage>;
  cards: readonly DebitCard[];
  /**
   * Set by showAccounts, and so also where a single card skips the list.
   */
  card?: DebitCard;
  /** By which the bank has heard of the card. */
  chosen?: Step<unknown>;
  /**
   * The value of a radio button is read as a position in this list, so it has to keep the order in
   * which the rows were drawn.
   */
  accounts: readonly LinkableAccount[];
  /** The last that was ticked. */
  account?: LinkableAccount;
  /** With a single card the road begins at the accounts. */
  toAccList: boolean;
}

const road = new Road([page], (scope): Linkage => ({
  flow: new FormFlow<FlowPage>('cardLinkageInit', scope),
  cards: [],
  accounts: [],
  toAccList: false,
}));

export function initCardLinkageFlow(): Promise<void> {
  // Comes before road.state.flow is read, so that the request goes out on the flow of the new run.
  road.end();
  const start = {
    ...bankStep('cardLinkageInit/ktro_crdLink_init', 'cardLinkageInit', {}),
    viewmode: 'page',
    isOpening: true,
  } as const;
  return begin(road.state.flow.ask(start), (reply) => {
    const cards = cardsIn(reply);
    // Two things must hold for the list to be skipped: the bank's reply points to the accounts,
    // and there is just one card. Two cards get their list whatever the transID says.
    const only = reply.transID === 'NavigateToAccountList' ? onlyOne(cards) : undefined;
    // toAccList is remembered for the way back: with the list skipped, there is no card step
    // behind the accounts, and back goes home.
    Object.assign(road.state, { cards, toAccList: only !== undefined });
    browserFunc.setHashValue('cardLinkageListScreen');
    // The first reply serves for the accounts too, so no second request is made and chosen stays
    // unset.
    if (only) return showAccounts(only, linkableIn(reply));
    const rows = cards.map((card) => ({
      ...accountView(card),
      note: fillIn(texts.drawsOn, { account: accountLabel(card.linkedAccount) }),
    }));
    showSteps(page, renderCards({ cards: rows, listed: reply.cards }));
  });
}

function chooseCard(card?: DebitCard): void {
  // The caller looks the card up by its position, which gives undefined where no card stands
  // there.
  if (!card) return;
  const step = {
    ...bankStep('cardLinkageInit/ktro_crdLink_accDetail', 'getAccountList', { cardUUID: card.accountId }),
    viewmode: 'popup',
  } as const;
  void follow(road.state.flow.ask(step), (reply) => {
    // Noted only when the bank has taken the choice. The verification names this step as the one
    // it follows, and a refused choice must not take that place.
    road.state.chosen = step;
    showAccounts(card, linkableIn(reply));
  });
}

/** As the bank says, or else by what is known of the card. */
function isLinked(card: DebitCard | undefined, { accountId, isDefault }: LinkableAccount): boolean {
  // Both ids are looked up in the profile, so that two ids leading to the same account compare as
  // equal. An id that the profile doesn't know becomes undefined.
  const [present, one] = [card?.linkedAccount?.accountId, accountId].map(
    (id = '') => accountBy(id)?.accountId,
  );
  // A plain false from the bank counts as well; only a missing value falls back on the comparison.
  // Without the check for undefined, two unknown ids would equal each other and mark an account
  // wrongly.
  return isDefault ?? (present !== undefined && present === one);
}

function showAccounts(card: DebitCard, accounts: readonly LinkableAccount[]): void {
  // The account is cleared along with the change of card, so that a tick made for an earlier card
  // can't be verified for this one.
  Object.assign(road.state, { card, accounts, account: undefined });
  const rows = accounts.map((account) => {
    const row = accountView(account);
    // The non-breaking space keeps currency and amount on one line.
    const balance = `${row.currency}\u00a0${row.balance}`;
    const isDefault = isLinked(card, account);
    return { ...row, isDefault, note: isDefault ? fillIn(texts.linkedNow, { balance }) : balance };
  });
  showSteps(page, renderAccounts({ card: card.accountNumber, accounts: rows }));
}

function availableAccountListClick({ value }: HTMLInputElement): void {
  // The value "1" means the second account. A value that is no position gives undefined, and the
  // button below stays disabled.
  const account = road.state.accounts[Number(value)];
  road.state.account = account;
  const save = elementWithId('card-linkage-save-btn', HTMLButtonElement);
  // The account that the card already draws on can be ticked but not saved, since that would
  // change nothing.
  if (save) save.disabled = !account || isLinked(road.state.card, account);
}

function verifyCardAndAccountSelection(): void {
  const { flow, card, chosen, account } = road.state;
  if (!card || !account) return;
  // The fields name only the account. The card is known from the earlier step, which is passed on
  // as follows; where the list was skipped there is none.
  const step = {
    ...bankStep('cardLinkageVerification/ktro_crdLink_verification', 'verify', {
      'crd-linkage-acc-uuid': account.accountId,
      'crd-linkage-acc-disp-num': account.accountNumber ?? '',
    }),
    viewmode: 'popup',
    expects: 'NavigateToVerification',
    follows: chosen,
  } as const;
  // Card and account were read before the request, so the facts show the pair that was sent, even
  // if another tick comes in meanwhile.
  void follow(flow.ask(step), () => {
    const facts = [
      { label: texts.card, value: accountLabel(card) },
      { label: texts.drawsNowOn, value: accountLabel(card.linkedAccount) },
      { label: texts.willDrawOn, value: accountLabel(account) },
    ];
    showSteps(page, renderVerify({ facts }));
    browserFunc.setHashValue('cardLinkageVerification');
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.bankVerification);
  });
}

function confirmCardAndAccountSelection(): void {
  const { flow, card, account } = road.state;
  if (!card || !account) return;
  // Carries neither card nor account, so it depends on the verification having gone before in the
  // same flow.
  const step = {
    ...bankStep('cardLinkageConfirmation/ktro_crdLink_confirmation', 'confirmation', {}),
    viewmode: 'popup',
    whereToLook: texts.whereToLook,
  } as const;
  const done = () => {
    showResult(page, {
      id: 'crd-linkage-confirmation',
      title: texts.linked,
      text: fillIn(texts.isLinked, { card: card.accountNumber, account: accountLabel(account) || noValue }),
      button: 'crdLinkageDone',
    });
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.bankConfirmation);
  };
  // This step goes through submit, unlike those before it, which only ask. Its refusal is handled
  // with the account selection as the step to name, not the card list.
  void follow(flow.submit(step), done, refuseReviewed(flow, 'crd-linkage-account-selection'));
}

/**
 * Shows a step that is already drawn: nothing is asked of the bank, and the card and the tick in
 * road.state stay. The accounts have no name of their own in the address, so both steps use that
 * of the list.
 */
function goBack(step: 'crd-linkage-card-selection' | 'crd-linkage-account-selection'): void {
  goToStep(step, 'reverse');
  browserFunc.setHashValue('cardLinkageListScreen');
}

/** The next card that is chosen begins at the account that it has. */
const backToCardSelectionList = () =>
  road.state.toAccList ? HomeIconClick() : goBack('crd-linkage-card-selection');

// data-card is a position in road.state.cards, not an id, so the rows must be drawn in the order
// of that list.
bind(document, {
  'tap #crd-linkage-card-selection [data-card]': ({ dataset }) =>
    chooseCard(road.state.cards[Number(dataset['card'])]),
  // By then the step has taken the tick for an entry, and let the customer go on.
  'change .crd-la-webkit-display > input': (item) => availableAccountListClick(item as HTMLInputElement),
  'tap #card-linkage-save-btn': verifyCardAndAccountSelection,
  'tap #card-linkage-confirm-btn': confirmCardAndAccountSelection,
  'tap .card-linkage-acc-back-btn': backToCardSelectionList,
  'tap .card-linkage-verify-back-btn': () => goBack('crd-linkage-account-selection'),
  'tap .card-linkage-acc-cancel-btn, .card-linkage-verify-cancel-btn, .crd-linkage-leave, #crdLinkageDone':
    HomeIconClick,
});
