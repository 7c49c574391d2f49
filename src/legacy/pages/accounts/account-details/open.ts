/** Opens the details of an account, and keeps them as the bank has them. */
import { accountKind } from '#base/account-states';
import { isSame } from '#base/same';
import { foremost, onlyOne } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { replyBehind, showPage } from '#legacy/runtime/flow/views';
import { HomeIconClick, ledger } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { Sandbox } from '#legacy/runtime/page/hub';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { showOptions } from '#legacy/runtime/pickers/options';
import {
  type Account,
  accountBy,
  accountsIn,
  customerProfile,
  profileChanged,
} from '#legacy/runtime/profile/profile';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { type AccountDetails, cardLabel, detailsIn } from './details';
import { draw, drawPage } from './ledger';
import {
  allCards,
  askOfAccount,
  beginAccount,
  endAccount,
  openAccount,
  reasonFor,
  type Which,
} from './open-account';
import { refreshScheduled } from './scheduled';
import { texts } from './texts';

const screen = 'accountDetails/ktro_ada_accountDetails';

export function open(which: Which): void {
  const accountId = which.accountNumber && accountAt(which.accountNumber);
  beginAccount(accountId ? { accountId } : which);
  void initAdaAjaxCall();
}

/** A deep link may have the account's place on the home page in place of its number: "3" is the third one there. */
const accountAt = (place: number): string | undefined => accountsIn(customerProfile())[place - 1]?.accountId;

/** Flows that began here lead back by the page's address, and find it empty. */
export function fill(): void {
  if (replyBehind(ledger)) return;
  drawPage();
  void (openAccount().details ? refresh() : initAdaAjaxCall());
}

async function initAdaAjaxCall(): Promise<void> {
  const outcome = await askOfAccount(bankStep(screen, '', openAccount().which), {
    viewmode: 'page',
    errCallback: _showADAResultErrorPopup,
  });
  if (outcome.kind === 'refused' && outcome.why.errorMsg) _showADAResultErrorPopup(outcome.why.errorMsg);
  if (outcome.kind !== 'done') return;
  take(detailsIn(outcome.reply));
  showPage(ledger);
  drawPage();
  browserFunc.setHashValue('accdetails');
  const wasListed = isListed();
  new Sandbox().startListening(openAccount().scope, {
    // A deposit may have ended: nobody comes back to that.
    [profileChanged]: () => (wasListed && !isListed() ? giveUp() : void refresh()),
  });
}

const isListed = () => profileAccount(openAccount().which) !== undefined;

function _showADAResultErrorPopup(message: string): void {
  showPopup({
    popupid: 'ada-fetch-error-popup',
    content: reasonFor(message),
    leftLabel: KT.TryAgainLabel() ?? commonTexts.tryAgain,
    leftBtnFunc: () => cancelPopup(() => void initAdaAjaxCall()),
    rightLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    rightBtnFunc: () => cancelPopup(giveUp),
    closeFunc: () => cancelPopup(giveUp),
  });
}

/** Whoever came from another page is still there. */
function giveUp(): void {
  if (pages.activePage?.id === ledger) HomeIconClick();
  else endAccount();
}

/** What the details don't say of the account is as the profile has it. Its type is always by the profile's word. */
function take(details: AccountDetails): void {
  const open = openAccount();
  const told = details.account;
  const known = accountBy(told.accountId ?? '') ?? profileAccount(open.which);
  const account = { ...known, ...told, productType: known?.productType ?? told.productType };
  open.details = { ...details, account };
  if (account.accountId) open.which = { accountId: account.accountId };
  SiteCatalystAPI.accountCategory = accountKind(account);
}

function profileAccount({ accountId, accountNumber }: Which): Account | undefined {
  if (accountId) return accountBy(accountId);
  const all = accountsIn(customerProfile());
  return accountNumber ? onlyOne(all.filter(isNumbered(accountNumber))) : foremost(all);
}

/** The profile has its last digits only. */
const isNumbered =
  (number: number) =>
  ({ accountNumber }: Account): boolean => {
    const digits = /\d+$/.exec(accountNumber ?? '')?.[0] ?? '';
    return digits.length > 3 && number % 10 ** digits.length === Number(digits);
  };

/** What the account has become. Only the last question counts. */
async function ask(card: string, isQuiet: boolean): Promise<void> {
  const account = openAccount();
  account.refreshing?.end();
  account.refreshing = account.scope.child();
  const rows = account.details?.transactions.length;
  const cardId = card === allCards ? undefined : card;
  const outcome = await askOfAccount(
    bankStep(screen, 'refresh', { ...account.which, rows, cardId }),
    isQuiet ? { isQuiet, errCallback: () => {} } : {},
    account.refreshing,
  );
  if (outcome.kind === 'refused' && outcome.why.errorMsg && !isQuiet)
    showAjaxErrorPopup('', outcome.why.errorMsg);
  if (outcome.kind !== 'done') return;
  const { details, selectedSupplemetryCrd } = account;
  account.selectedSupplemetryCrd = card;
  take(detailsIn(outcome.reply));
  // The customer may be in the middle of it.
  if (card !== selectedSupplemetryCrd || !isSame(details, account.details)) draw();
}

/** Money may have moved. */
async function refresh(): Promise<void> {
  refreshScheduled();
  await ask(openAccount().selectedSupplemetryCrd, true);
}

function chooseCard(): void {
  const { details, selectedSupplemetryCrd: chosen } = openAccount();
  const cards = details?.listOfCards ?? [];
  showOptions({
    title: texts.cards,
    options: [
      { value: allCards, label: texts.allCards },
      ...cards.map((card) => ({ value: card.cardId, label: cardLabel(card) })),
    ],
    chosen,
    take: ({ value }) => void ask(value, false),
  });
}

bind(document, { 'tap #cardSelection': chooseCard });
