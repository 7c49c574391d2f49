/** Money that stays the customer's: from one of his accounts to another, or to a card. */
import { mainBalance } from '#base/account-balances';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { accountLabel } from '#base/text';
import { foremost } from '#base/told';
import { showMoney, writtenAmount } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { followBalances } from '#legacy/runtime/profile/balances';
import { currencyIn, isCard } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { draw } from '#legacy/toolkit/templates';
import { paymentTexts } from '../shared/texts';
import { accountIn, showAccountCards } from './account-cards';
import renderBalances from './card-balances.hbs';
import { offerCurrencies } from './currencies';
import renderTransfer from './quick-transfer.hbs';
import { verify } from './review';
import { page, road, screen, steps } from './road';
import { texts } from './texts';

const [source, destination] = ['swipeSrcElement', 'swipeDestElement'] as const;
/** What is owed on the card, to be paid by one tap. */
const debts = 'pntt-pnttCreditCardbox-target';
const [amount, currency] = ['Trans-AMOUNT', 'transLandcurrdropdown'] as const;

/**
 * Draws the step, then the two rows of cards, and lets `check` bring everything that depends on
 * them into line. It runs again when the customer is led back from the review, so the fields start
 * anew.
 */
export function showQuickTransfer(): void {
  const { accounts = [], ownTargets = [] } = road.state.landing;
  const fields = [
    { id: amount, label: paymentTexts.amount, isAmount: true, sign: ' ' },
    { id: currency, label: texts.currency, isPicker: true },
  ];
  showSteps(page, renderTransfer({ fields }));
  // Proposes a destination other than the foremost account: if that is 7 and the targets are 7 and
  // 8, it is 8. If there is no other, nothing is chosen beforehand.
  const other = ownTargets.find(({ accountId }) => accountId !== foremost(accounts)?.accountId);
  showAccountCards(source, paymentTexts.from, accounts, { moved: check });
  showAccountCards(destination, paymentTexts.to, ownTargets, { chosen: other?.accountId, moved: check });
  check();
  followBalances(document.getElementById(debts), drawDebts);
}

const drawDebts = (): void => draw(debts, renderBalances(cardBalances()));

/**
 * Two accounts without an id count as the same too, since undefined equals undefined.
 */
const isSame = () => accountIn(source).accountId === accountIn(destination).accountId;

/** Whichever account has come to the front, all the rest has to go with it. */
function check(): void {
  // The second argument sets the class or takes it away by the present state, so repeated calls
  // don't flip it.
  document.getElementById(source)?.classList.toggle('field-validation-error', isSame());
  document.getElementById('pntt-sameAccErrordiv')?.replaceChildren(isSame() ? texts.sameAccount : '');
  const to = accountIn(destination);
  offerCurrencies(currency, amount, { to: currencyIn(to), from: currencyIn(accountIn(source)) });
  drawDebts();
  enableDisableContinueBtn(steps.transfer, 'pntt-transLand-Done');
}

/** What the customer may want to pay of what he owes on the card. */
function cardBalances() {
  const card = accountIn(destination);
  if (!isCard(card) || isSame()) return [];
  // From here on `currency` is that of the card's main balance, and no longer the id of the
  // picker.
  const { amount: all, currency } = mainBalance(card);
  // Splits a text such as "USD 25.00" into "USD" and "25.00". For "25.00" alone the currency is
  // that of the main balance. An empty text matches as well, with an empty amount.
  const [, leastCurrency = currency, leastAmount] =
    /^([A-Z]{3})?\D*(.*)$/.exec(card.StmtPayDueAmt ?? '') ?? [];
  const rows = [
    { label: texts.wholeDebt, amount: all, currency },
    { label: texts.leastDue, amount: readDecimal(leastAmount), currency: leastCurrency },
  ];
  // Without its currency it is no amount to pay.
  return rows
    .filter((row) => isPositive(row.amount) && row.currency)
    .map((row) => ({ ...row, shown: showMoney(row.amount, row.currency) }));
}

/**
 * Shared by the form and the tap on a debt; both take the accounts from the cards in front.
 * `isToOther` is left out, so unless the bank says otherwise this is a transfer between own
 * accounts, and no password is asked for.
 */
async function send(entered: Decimal | undefined, CURRENCYOPTIONS = ''): Promise<void> {
  if (!entered) return;
  const [from, to] = [accountIn(source), accountIn(destination)];
  const { accountId: srcuuid = '' } = from;
  const { accountId: destuuid = '' } = to;
  const AMOUNT = writtenAmount(entered);
  const step = bankStep(screen, 'quickTransfer', { srcuuid, destuuid, AMOUNT, CURRENCYOPTIONS });
  await verify({
    asking: road.state.flow.ask({ ...step, viewmode: 'popup' }),
    entered: {
      source: from,
      beneficiary: accountLabel(to),
      payment: { amount: entered, currency: CURRENCYOPTIONS },
      isPayment: true,
    },
    from: steps.transfer,
    clear: showQuickTransfer,
  });
}

export const transfer = (): Promise<void> => send(amountIn(amount), textIn(currency));

/**
 * Amount and currency come from the tapped element, whatever has been typed into the form.
 */
export const payCardBalance = ({ dataset }: HTMLElement): Promise<void> =>
  send(readDecimal(dataset['balance']), dataset['balancecurrency']);
