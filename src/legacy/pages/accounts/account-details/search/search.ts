/** Looks for transactions of the open account. */
import '#legacy/runtime/steps/steps';
import Big from 'big.js';
import { addDays, today } from '#base/days';
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { showPage } from '#legacy/runtime/flow/views';
import { ledger } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { offerDays, pickDay } from '#legacy/runtime/pickers/calendar';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { telling } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { draw, showMarkup } from '#legacy/toolkit/templates';
import { type Posting, postingsIn } from '../details';
import { insideOf, offerDeeds } from '../inside';
import { openAccount, viewOf } from '../open-account';
import { texts } from '../texts';
import { displaySearchOpt } from './criteria';
import renderResults from './results.hbs';
import renderSearch from './search.hbs';

/**
 * Leads the customer from the account to a search form, on to its results and back. Opening it
 * ends the earlier search, asks the bank for the page and fills the form with its starting values.
 * A search is first checked for ranges that contradict themselves, then sent with the fields of
 * the form. What it finds is kept in the state of the road, where the deeds of a result look up
 * their transaction by its row. All of it needs the details of the open account: without them the
 * page does not open.
 */
const searchPage = 'kettro-accountSearch';
const screen = 'accountSearch/ktro_ada_accountSearch';

const road = new Road([searchPage], (scope) => ({
  flow: new FormFlow('accountSearch', scope),
  found: [] as readonly Posting[],
}));

async function accountSearchPageChange(): Promise<void> {
  const { details } = openAccount();
  if (!details) return;
  // The earlier search ends before the state is read for the new one, whose flow the next question
  // uses.
  road.end();
  const start = bankStep(screen, '', {});
  await follow(road.state.flow.ask({ ...start, viewmode: 'page', isOpening: true }), () => {
    showPage(searchPage);
    browserFunc.setHashValue('searchTransactionPage');
    // This has to follow the answer, because the form is drawn into the page and nothing happens
    // if that is not in the document.
    resetSearch();
  });
}

/** The search as it begins: the last days, and all that happened in them. */
function resetSearch(): void {
  const page = document.getElementById(searchPage);
  const { details } = openAccount();
  if (!page || !details) return;
  const criteria = displaySearchOpt(details);
  const wordsInput = { maxlength: 40, autocomplete: 'off', enterkeyhint: 'search' };
  showMarkup(page, renderSearch({ criteria, accountId: details.account.accountId, wordsInput }));

  // A statement has days of its own.
  const clearStatement = () => setPicked('accSearchByStmt', '');
  const days = () => ({ latest: today() });
  // Thirty days if no other number is told: opened on the 31st, the search begins on the 1st. A
  // told zero is kept, and it then begins today.
  const firstDay = addDays(today(), -(KT.noOfDays() ?? 30));
  // Days and statement exclude each other: taking either day clears the statement, and taking a
  // statement clears both days.
  offerDays('startDate', { title: texts.fromDay, days, chosen: firstDay, take: clearStatement });
  offerDays('endDate', { title: texts.toDay, days, take: clearStatement });
  setPicked('endDate', today(), KT.getEndDateLabel() ?? texts.today);
  // Most fields have no taker, and then a choice does nothing further.
  for (const { id, label, options, chosen } of criteria)
    offerOptions(id, { title: label, options, chosen, take: takers[id] });
  // There is neither anything to search for yet nor anything to clear.
  enable('processSearch', false);
  enable('clearSearch', false);
}

function enable(buttonId: string, isEnabled = true): void {
  const button = elementWithId(buttonId, HTMLButtonElement);
  if (button) button.disabled = !isEnabled;
}

/** What else a choice does. */
const takers: Readonly<Record<string, () => void>> = {
  accSearchByStmt() {
    pickDay('startDate');
    pickDay('endDate');
  },
  sortByType: () => SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.accsearchByAccountSort),
};

function clearPopup(): void {
  const { NoLbl, YesLbl } = KT.getAccountSearchLabels() ?? {};
  showPopup({
    popupid: 'clearSearchPopup',
    content: KT.ClearSearchCriteria() ?? texts.clearSearch,
    leftLabel: NoLbl ?? commonTexts.no,
    rightLabel: YesLbl ?? commonTexts.yes,
    // Only this button clears the form. Closing the popup in another way leaves what has been
    // entered.
    rightBtnFunc: () => cancelPopup(clearSearch),
    closeFunc: () => cancelPopup(),
  });
}

function clearSearch(): void {
  resetSearch();
  // This has to come after the reset, which disables the button. The cleared form can be searched
  // at once, with its starting days.
  enable('processSearch');
}

/** What no bank could search for. */
function problemOfRanges(): string | undefined {
  const start = textIn('startDate');
  const end = textIn('endDate');
  // The days are compared just as the fields hold them, so this relies on a form that sorts by
  // time, with the year first. The same day twice is a valid range, and with either day missing
  // there is nothing to compare.
  if (start && end && start > end) return texts.startAfterEnd;
  const [least, most] = [amountIn('amountMinimum'), amountIn('amountMaximum')];
  // Compared as numbers, since as text 90 would come after 100. Equal amounts pass, and a missing
  // one leaves the range open.
  if (least && most && new Big(least).gt(most)) return KT.MinLessThanMaxLbl() ?? texts.leastAboveMost;
  return undefined;
}

function processSearch(): void {
  const problem = problemOfRanges();
  if (problem) return refuse({ errorMsg: problem });
  // Where several fields have the same name, only the last one is sent, as an object holds each
  // name once.
  const search = bankStep(screen, 'search', Object.fromEntries(fieldsOfForms('accSearchForm')));
  void follow(
    telling(road.state.flow.ask(search), 'transactions'),
    ({ transactions }) => showResults(postingsIn(transactions)),
    refuse,
  );
}

function refuse(why: Partial<FormReply>): void {
  // Problems found here and refusals by the bank both pass through, so both are reported. A
  // refusal without a message overwrites the one before.
  SiteCatalystAPI.AccSearchCUST_ERROR = why.errorMsg;
  showRefusal(why);
}

function showResults(found: readonly Posting[]): void {
  // Replaces the earlier results before the new rows are drawn, so that a deed on a row finds its
  // transaction. An empty result is drawn and shown in the same way.
  road.state.found = found;
  const rows = found.map((one) => viewOf(one, insideOf(one)));
  draw('searchResults', renderResults({ rows }));
  goToStep('ada-search-result-target');
}

function backToLedger(): void {
  pages.change(ledger, { transition: 'slide', direction: 'reverse' });
  browserFunc.setHashValue('accdetails');
}

// The state is read at the moment of the lookup, not when this is set up, and so it is the latest
// search that counts.
offerDeeds(searchPage, (rowId) => road.state.found.find((one) => one.rowId === rowId));
bind(document, {
  'tap .accountSearchLink': () => void accountSearchPageChange(),
  'tap .accSearchBack': backToLedger,
  'tap .accSearchResultsBack': () => goToStep('accountSearch-page', 'reverse'),
  'tap #clearSearch': clearPopup,
  'tap #processSearch': processSearch,
  'input #accountSearch-page': () => enable('clearSearch'),
});
