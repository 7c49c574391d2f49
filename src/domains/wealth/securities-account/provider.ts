/*
 * Drives the pages on which a customer opens an account for shares, or adds markets to one he has.
 * Both ways begin by asking for the form and keep what they learn in one shared road: the
 * investor, his markets, answers and payers, and last the bank's reply. Taps write to the road,
 * and the views read it live. `mannerIn` decides how much is asked: in the manner 'review' a
 * review of his experience takes the place of the questions here. The order matters, as later
 * steps need what earlier ones have set.
 */
import { inject } from '@angular/core';
import { catchError, combineLatest, defaultIfEmpty, forkJoin, map, of, switchMap } from 'rxjs';
import { accountLabel } from '#base/text';
import { onlyOne, foremost } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import { balanceText } from '#business/account-row';
import { dataOr } from '#business/api/answers';
import { SOW } from '#domains/servicing/source-of-wealth/public';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { ownFirst } from '../shared/relationships';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { type BrokerageAccount, StockMarketCode } from '../shared/stock-records';
import {
  ACQ_PRODUCT_CONSTANTS,
  type Documents,
  type Form,
  type Investor,
  lackTaxForm,
  type Market,
  nameOfMarket,
  type PendingDocument,
  type Question,
  SecuritiesAccounts,
  type SettlementAccount,
  type TradingAccount,
} from './securities-accounts';
import { settlementProducts } from './settlement';
import { mannerIn, messagesIn, nextFor, openableFor, standingOf, type Stop, stopAt } from './standing';
import * as tags from './tags';
import { errorText, investorText, landingText, marketsText, problemText, standingText, text } from './texts';

/**
 * By question, the keys of the chosen options, not their titles. A question with a single answer
 * has a list of one.
 */
type Answers = Readonly<Partial<Record<Question, readonly string[]>>>;

/**
 * What the pages share between the first question and the result. Optional fields are missing
 * until their step is done, and the guards of the pages test for just that.
 */
interface Road {
  /**
   * These two go with the sending as `once`. They live as long as the road, so a second tap meets
   * the same submission as the first.
   */
  readonly order: Submission<TradingAccount>;
  readonly addition: Submission<Documents>;
  readonly form?: Form;
  /** For whom he can open an account, or add markets to theirs. */
  readonly investors: readonly Investor[];
  /**
   * One of `investors` itself, not a copy: `investorOptions` finds the chosen one by identity.
   */
  readonly investor?: Investor;
  /** Why he can't open one: the name of the message. */
  readonly errorType?: string;
  /** How an application stands that he has made before. */
  readonly standing?: Stop;
  /** They have agreed to the terms before. */
  readonly hasAgreed?: boolean;
  /** He has told what he knows of investing. */
  readonly isReviewed?: true;
  /**
   * Taken from the investor's own `marketList` and compared by identity, so they must be replaced
   * whenever the investor changes.
   */
  readonly markets: readonly Market[];
  /** For which markets he has come: "US_CH_HK", or "CH_only". */
  readonly flow?: string | undefined;
  /** Whether he works for a company that deals in securities. */
  readonly isStaff?: boolean;
  /**
   * As typed. Spaces at its ends go when the application is sent.
   */
  readonly employerName: string;
  readonly answers: Answers;
  /** The question whose options show. */
  readonly asking?: Question;
  /** The market whose payers show. */
  readonly payingFor?: Market;
  /** What the customer has chosen to pay from, by market. */
  readonly chosenPayers: Readonly<Record<string, string>>;
  /**
   * The bank's reply to an opening, and below it that to an addition. What the result pages have
   * in common reads `opened ?? added`.
   */
  readonly opened?: TradingAccount;
  readonly added?: Documents;
}

/** Who knows none of the products. It goes with no other answer. */
const NEITHER = 'NEITHER';
/**
 * Their order is that on the page and in the summary.
 */
const questions: readonly Question[] = ['invest_obj', 'invest_exp', 'product', 'knowledge', 'annual_income'];

/**
 * The bank has Shanghai and Shenzhen as two markets, but the customer ticks them together and
 * reads of them as one.
 */
const isOfMainland = ({ key }: Market): boolean => key === 'SH' || key === 'SZ';

/** Who comes for just one market need not name it again. The two of mainland China count as one. */
const soughtBy: Readonly<Record<string, readonly Market['key'][]>> = {
  US_only: ['US'],
  HK_only: ['HK'],
  CH_only: ['SH', 'SZ'],
};

/**
 * True as well while no product is chosen: with no answers at all, `product` is an empty list. So
 * the question about knowledge appears only after a real product is ticked.
 */
const withoutKnowledge = ({ product = [] }: Answers) => product.length === 0 || product.includes(NEITHER);

/** The bank's records take no other characters. */
const isEmployerName = (typed: string): boolean => typed.trim() !== '' && /^[a-zA-Z0-9 ]*$/.test(typed);

/** What is said of those markets on which they can't trade yet. "CN" is Shanghai with Shenzhen. */
const withoutAccount = {
  'HK CN US': 'hkCnUsNoAcc',
  'HK CN': 'hkCnNoAcc',
  'HK US': 'hkUsNoAcc',
  'CN US': 'cnUsNoAcc',
  HK: 'hkNoAcc',
  CN: 'cnNoAcc',
  US: 'usNoAcc',
} as const;

/**
 * The strings that its methods return are keys into the maps that the pages put beside their
 * calls. Renaming one here means renaming it there.
 */
export class SecuritiesAccountOpeningFdm extends LumoraProviderBase {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly brokerage = inject(StockAccountsApi);
  private readonly widgetService = inject(WidgetService);
  private readonly text = this.texts(text);
  private readonly investorText = this.texts(investorText);
  private readonly marketsText = this.texts(marketsText);
  private readonly errors = this.texts(errorText);
  private readonly problems = this.texts(problemText);
  private readonly landing = this.texts(landingText);
  private readonly standings = this.texts(standingText);
  /**
   * A road starts with empty lists and texts, so that those need no check for a missing value, and
   * with submissions bound to its own scope.
   */
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    addition: new Submission(scope),
    investors: [],
    markets: [],
    employerName: '',
    answers: {},
    chosenPayers: {},
  }));

  /** Who has to choose first for whom he opens it stays on the page. */
  showAccountOpeningFeature() {
    // Taken before the form is asked for, so that it is gone from the store even if the bank's
    // answer fails.
    const flow = this.takeFlow();
    return this.askForm((form) => {
      const manner = mannerIn(this.commonService);
      const investors = openableFor(form);
      // Where one investor is left he is chosen already, and the page or the checks after it can
      // go on with him.
      this.road.begin({ form, investors, investor: onlyOne(investors) });
      const next = nextFor(form, manner, flow !== undefined);
      if (next === 'account') {
        if (manner === 'form') return 'linkOutSTO';
        // This counts everybody on the form, not just those who can still open. Of two investors
        // with one account between them, one is left and chosen, yet the page still shows, so that
        // he reads for whom he opens.
        return this.isWithOthers ? 'relationshipPage' : 'eligibilitySuccess';
      }
      if (next === 'NotAllowed') return this.stop('errorEligibility');
      // The two exceptions mean that an account exists. What remains is an application under way
      // or ended, and the page for it asks the bank itself how that stands.
      if (next !== 'HAS_ACCOUNT' && next !== 'AWAITING_DOC') return 'pendingApplicationPage';
      if (!flow) return 'present';
      // Put back, because `marketAddition` takes it from the store again. Without this the market
      // he came for would not be ticked there.
      this.appStore.addCustStore('flow', flow);
      return 'addition';
    }).pipe(
      switchMap((found) =>
        found === 'eligibilitySuccess' ? this.checkCustomerAgreementAccountOpening() : of(found),
      ),
    );
  }

  /** Where an answer of the bank was lost, he sees here whose account is open. */
  owners = () =>
    (this.road.state.form?.investors ?? []).flatMap(({ relationshipTitle: title, account }): Line[] =>
      account ? [{ title, value: accountLabel(account) }] : [],
    );
  hasOwners = () => this.owners().length > 0;

  /**
   * The standing is set before the page may show, as its title and text need it. With nothing
   * pending there is no standing, and he is led to the opening.
   */
  pendingApplication = () =>
    this.load(this.accounts.getLiabilityPendingList(), {
      ok: (pending) => {
        const standing = standingOf(pending);
        this.road.set({ standing });
        return standing ? 'pendingApplicationPage' : 'accountopening';
      },
    });

  pendingTitle = () => this.standing.title;
  pendingText = () => this.standing.text;

  private get standing() {
    return this.messages[this.road.need('standing')];
  }

  /**
   * Where both sets of texts have the same key, that of `standings` wins.
   */
  private get messages() {
    return messagesIn({ ...this.landing, ...this.standings });
  }

  /** Where the bank reviews his experience, it has asked for all this before. */
  checkCustomerAgreementAccountOpening() {
    // `hasAgreed` stays unset on this way, so the review page offers the terms as if they were new
    // to him.
    if (this.takesReview) return of('success' as const);
    const { relationshipId } = this.road.need('investor');
    // Both calls run side by side. If the one about the agreement fails, it counts as not agreed,
    // which merely shows him the terms once more.
    const checks = forkJoin({
      hasAgreed: this.accounts.checkCustomerAgreementAccountOpening(relationshipId).pipe(dataOr(false)),
      isProved: this.accounts.getExpiryDateValidation(),
    });
    return this.withLoader(checks).pipe(
      map(({ hasAgreed, isProved }) => {
        // Kept even if the proof is missing; the review page reads it for the link to the terms.
        this.road.set({ hasAgreed });
        return isProved ? 'success' : this.stop('noProof');
      }),
    );
  }

  /** To trade on more markets with the account that he has. */
  marketAddition() {
    return this.askForm((form) => {
      // Owners have an account, and the investors among them have a market left as well. Keeping
      // the two apart lets the end tell 'noAccount' from 'complete'.
      const owners = form.investors.filter(({ account }) => account);
      const investors = owners.filter(({ marketList }) => marketList.length > 0);
      this.road.begin({ form, investors, flow: this.takeFlow() });
      // Must follow `begin`, since `take` reads the flow from the road to tick the markets he came
      // for.
      this.take(onlyOne(investors));
      if (owners.length === 0) return 'noAccount';
      if (investors.length > 0) return 'asked';
      // Reached only if no owner has a market left. One owner who lacks a payer is enough for
      // 'noPayer', even if another has all markets.
      return owners.some(({ lacksPayer }) => lacksPayer) ? 'noPayer' : 'complete';
    }).pipe(
      switchMap((found) =>
        found === 'noPayer' || found === 'complete' ? this.unlessWaiting(found) : of(found),
      ),
    );
  }

  /** What he can't trade in yet may be no new market, but one that waits for the tax form. */
  private unlessWaiting<const Found extends string>(found: Found) {
    // Asked only where there is nothing to offer, so that the usual way needs no second call. If
    // it fails the result is 'error', not a claim that he has all markets.
    return this.load(this.accounts.getLiabilityPendingList(), {
      ok: (pending) => (lackTaxForm(pending) ? 'documents' : found),
      failed: () => 'error',
    });
  }

  /** Whoever comes later comes for something else. */
  private takeFlow(): string | undefined {
    const flow = this.appStore.getCustStore('flow');
    // Reading it clears it: a second call gets `undefined` until somebody stores a flow again.
    this.appStore.addCustStore('flow', undefined);
    return flow;
  }

  /**
   * Guards the error page, which would have no reason of its own to show otherwise.
   */
  isStopped = () => this.road.has('errorType');
  errorTitle = () => this.whyNot.Error_AO_Title;
  errorText = () => this.whyNot.Error_AO_Value.map((textValue) => ({ textValue }));

  // The investor, and the markets

  /** The customer also invests with others. He reads whose account it is even where only one of them is left. */
  isOneOfSeveral = () => this.isWithOthers;

  /**
   * False as well while there is no form, which counts as nobody.
   */
  private get isWithOthers(): boolean {
    return (this.road.state.form?.investors.length ?? 0) > 1;
  }

  investorOptions = () =>
    this.road.live(({ investors, investor }) =>
      investors.map((one) => ({
        title: one.relationshipTitle,
        note: one.account && accountLabel(one.account),
        isChosen: one === investor,
        payload: one,
      })),
    );

  /** Not everybody can trade on the same markets. */
  chooseInvestor({ payload: investor }: Tap<Investor>): void {
    // A tap on the one already chosen must change nothing, because `take` would drop the markets
    // he has ticked and the payers he has picked.
    if (investor !== this.road.state.investor) this.take(investor);
  }

  private take(investor: Investor | undefined): void {
    // A flow that names several markets, like "US_CH_HK", isn't in the table and ticks none.
    // "CH_only" ticks SH and SZ, as far as this investor has them left.
    const sought = soughtBy[this.road.state.flow ?? ''] ?? [];
    const markets = investor?.marketList.filter(({ key }) => sought.includes(key)) ?? [];
    // Markets and payers go with the investor: the markets belong to his list, and the order of
    // the payers depends on his relationship.
    this.road.set({ investor, markets, chosenPayers: {} });
  }

  hasInvestor = () => this.road.has('investor');

  marketOptions = () =>
    this.road.live(({ investor, markets }) =>
      (investor?.marketList ?? []).map((market) => ({
        title: this.nameOf(market),
        note: market.currencyCode,
        isTicked: markets.includes(market),
        payload: market,
      })),
    );

  /** The two of mainland China come and go together. */
  toggleMarket({ payload }: Tap<Market>): void {
    // Built anew from the investor's list, not by adding to the old one. With HK, SH and SZ
    // ticked, a tap on SZ finds it on and turns off both SH and SZ, which leaves HK. With HK
    // ticked, a tap on SH adds SZ too, if it is on the list.
    const { markets: before } = this.road.state;
    const isMeant = (market: Market) => market === payload || (isOfMainland(market) && isOfMainland(payload));
    const isOn = before.includes(payload);
    // In the bank's order, whatever the customer's.
    this.road.set({
      markets: this.road
        .need('investor')
        .marketList.filter((market) => (isMeant(market) ? !isOn : before.includes(market))),
    });
  }

  accDescShows = () =>
    this.road.live(({ investor }) => {
      // The list holds what they can't trade on yet. US, SH and SZ become US, CN and CN, and then
      // 'CN US', which finds the text 'cnUsNoAcc'.
      const left = investor?.marketList.map(({ key }) => (key === 'SH' || key === 'SZ' ? 'CN' : key)) ?? [];
      const names = ['HK', 'CN', 'US'] as const;
      // The order of `names` makes the key, so it must be that of the keys in `withoutAccount`.
      // With none of the three left it is empty, and nothing is said.
      const those = names.filter((name) => left.includes(name)).join(' ') as keyof typeof withoutAccount | '';
      return those && this.text.withoutAccount[withoutAccount[those]];
    });

  /**
   * Until he answers, `isStaff` is undefined and neither is checked, hence the comparison with
   * `false` and not a mere negation.
   */
  staffChoices = () =>
    this.road.live(({ isStaff }) => [
      { name: this.text.Btn_BrkAOAcknowledgement_No, value: 'No', checked: isStaff === false },
      { name: this.text.Btn_BrkAOAcknowledgement_Yes, value: 'Yes', checked: isStaff === true },
    ]);

  toggleButton2({ payload: { clickedItem } }: Tap<Selection>) {
    const isStaff = clickedItem === 'Yes';
    // Either answer empties the employer's name, so that none from an earlier yes remains in the
    // summary after a no.
    this.road.set({ isStaff, employerName: '' });
    return isStaff ? 'yesConfirmation' : 'noConfirmation';
  }

  takeBack(): void {
    // Back to unanswered, not to no: `hasMarkets` holds him on the page until he answers again.
    this.road.set({ isStaff: undefined });
  }

  isStaff = () => this.road.live(({ isStaff }) => isStaff === true);
  /**
   * An empty field shows no error, though it still keeps the button off. "Smith & Co" shows one
   * because of the "&".
   */
  employerField = () =>
    this.road.live(({ employerName: value }) =>
      fieldView({ value, error: value && !isEmployerName(value) ? this.text.Err_Employer : undefined }),
    );

  enterEmployer({ payload: employerName }: Tap<string>): void {
    this.road.set({ employerName });
  }

  /**
   * Holds for the opening alone, as it refuses an investor who has an account; `isAdding` is its
   * counterpart. The employer's name counts only after a yes.
   */
  hasMarkets = () =>
    this.road.live(
      ({ investor, markets, isStaff, employerName }) =>
        !investor?.account &&
        markets.length > 0 &&
        isStaff !== undefined &&
        (!isStaff || isEmployerName(employerName)),
    );

  /** What the bank wants to know next. It counts how often he answers. */
  takeMarkets() {
    if (!this.takesReview) return 'investor';
    // Once he has been through the review, coming back to change markets leads straight to the
    // summary.
    return this.road.state.isReviewed ? 'reviewed' : 'experience';
  }

  takeReview(): void {
    // Where the bank reviews his experience, `hasToldAll` stays false until this is set, and the
    // summary can't be reached.
    this.road.set({ isReviewed: true });
  }

  // What he knows

  /** How he knows the products is asked only of who knows some. */
  investorQuestions = () =>
    this.road.live(({ answers }) =>
      questions
        .filter((question) => question !== 'knowledge' || !withoutKnowledge(answers))
        .map((question) => ({
          dropdownTitle: this.investorText[`Lbl_${question}`],
          dropdownValue: this.titlesOf(question),
          dropdownIcon: 'c-chevron-down',
          kvPayload: question,
        })),
    );

  /**
   * The question arrives as the second argument, from the `kvPayload` of the tapped row. It must
   * be kept first, since the sheet takes its title and options from it.
   */
  ask(_: unknown, asking: Question) {
    this.road.set({ asking });
    return asking === 'product' ? 'several' : 'one';
  }

  isAsking = () => this.road.has('asking');
  question = () => this.investorText[`Lbl_${this.road.need('asking')}`];

  /**
   * The flag differs by kind: 'isTicked' for the products, of which he can take several,
   * 'isChosen' for the rest. Without a question there are no options.
   */
  options = () =>
    this.road.live(({ asking, answers }) =>
      asking
        ? Object.entries(this.optionsOf(asking)).map(([payload, title]) => ({
            title,
            [asking === 'product' ? 'isTicked' : 'isChosen']: answers[asking]?.includes(payload),
            payload,
          }))
        : [],
    );

  setSelectedOption({ payload }: Tap<string>): void {
    // Replaces the whole list of that question and leaves the other answers as they are.
    this.road.set({ answers: { ...this.road.state.answers, [this.road.need('asking')]: [payload] } });
  }

  setIconOrButtonMutlipleSelectedOption({ payload }: Tap<string>): void {
    const { answers } = this.road.state;
    // NEITHER goes as soon as a product is tapped, and a tap on NEITHER drops the products. From
    // NEITHER alone, a tap on a product leaves just that product; a second tap on NEITHER keeps
    // it.
    const others = (answers.product ?? []).filter((key) => key !== NEITHER);
    const product = payload === NEITHER ? [NEITHER] : toggled(others, payload);
    this.road.set({ answers: { ...answers, product } });
  }

  /**
   * An empty list of products counts as no answer, as its length is 0. 'knowledge' may be missing
   * only where he has chosen NEITHER.
   */
  validatePage3 = () =>
    this.road.live(({ answers }) =>
      questions.every(
        (question) =>
          answers[question]?.length || (question === 'knowledge' && answers.product?.includes(NEITHER)),
      ),
    );

  // The review

  hasToldAll = () =>
    combineLatest([this.hasMarkets(), this.validatePage3()]).pipe(
      map(([hasMarkets, hasAnswered]) => {
        // Where the bank reviews him, the questions here were never put, so their answers can't be
        // demanded. On the other ways they must be complete.
        const isKnown = this.takesReview ? this.road.state.isReviewed === true : hasAnswered;
        return hasMarkets && isKnown;
      }),
    );

  isAdding = () =>
    this.road.live(({ investor, markets }) => investor?.account !== undefined && markets.length > 0);

  /**
   * Serves both summaries. When markets are added, employer and answers are empty and their lines
   * drop out, while the line of the account appears. Whose it is shows only if the form has more
   * than one investor.
   */
  summary = () =>
    this.road.live(({ form, investor, markets, employerName }): Line[] => [
      ...(investor && form && form.investors.length > 1
        ? [{ title: this.text.Rev_investor, value: investor.relationshipTitle }]
        : []),
      ...(investor?.account
        ? [{ title: investor.account.accountName, value: investor.account.displayAccountNumber }]
        : []),
      { title: this.text.Rev_markets, value: markets.map(this.nameOf).join(', ') },
      ...(employerName ? [{ title: this.text.Rev_employer, value: employerName }] : []),
      ...questions.flatMap((question) => {
        const value = this.titlesOf(question);
        return value ? [{ title: this.investorText[`Rev_${question}`], value }] : [];
      }),
    ]);

  payerRows = () =>
    this.road.live(({ markets }) =>
      markets.map((market, index) => {
        // The same rule that picks the payer for the application, so the row shows what will be
        // sent. Without a payer the note is missing.
        const payer = this.payerOf(market);
        return {
          title: `${this.nameOf(market)}, ${market.currencyCode}`,
          note: payer && accountLabel(payer),
          sectionTitle: index === 0 ? this.text.Hdr_Payers : undefined,
          payload: market,
        };
      }),
    );

  choosePayerFor({ payload: payingFor }: Tap<Market>): void {
    this.road.set({ payingFor });
  }

  isChoosingPayer = () => this.road.has('payingFor');

  /**
   * The choice marked is that of `payerOf`, so the default shows as chosen before he has tapped
   * any. The balance comes from his profile and is left out if the account isn't there.
   */
  payers = () =>
    this.road.live(({ payingFor }) =>
      payingFor
        ? this.payersFor(payingFor).map(({ accountId, accountName, displayAccountNumber }) => {
            const account = accountBy(this.profile, accountId);
            return {
              title: accountName,
              note: displayAccountNumber,
              value: account && balanceText(account, this.appUtils),
              isChosen: accountId === this.payerOf(payingFor)?.accountId,
              payload: accountId,
            };
          })
        : [],
    );

  choosePayer({ payload }: Tap<string>): void {
    const { key } = this.road.need('payingFor');
    // Kept by market, not by currency: SH and SZ can be paid from different accounts.
    this.road.set({ chosenPayers: { ...this.road.state.chosenPayers, [key]: payload } });
  }

  /**
   * The first test is needed because `every` is true of an empty list. A market without a payer
   * would otherwise drop silently out of `chosen`.
   */
  canSubmit = () =>
    this.road.live(({ markets }) => markets.length > 0 && markets.every((market) => this.payerOf(market)));

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Url_Terms });
  }

  /** Who has agreed to them before is not asked to read them again. */
  isNewToTerms = () => this.road.live(({ hasAgreed }) => !hasAgreed);

  /** Before it opens an account, the bank may want to hear again where his money comes from. */
  interdictSOW() {
    // Asked only in the manner 'review'. On the other ways the application goes out at once.
    if (!this.takesReview) return of('answered' as const);
    // An answer without data counts as told; one with data must carry the code of success. A page
    // that ends without an answer, or fails, counts as not told, so no application is sent then.
    return this.widgetService
      .interdictPage(SOW.INTERDICT, { targetPage: SOW.INTERDICT_PAGE }, SOW.ELB_CHECK)
      .pipe(
        defaultIfEmpty(undefined),
        map((answer) => Boolean(answer) && (!answer?.data || answer.data['sowCode'] === SOW.UPD_SUCCESS)),
        catchError(() => of(false)),
        map((isTold) => {
          if (isTold) return 'answered';
          // The reason is the first line of the general error text, as there is no code here to
          // look one up by.
          const [reason = ''] = this.errors.List_AO_ErrCodes_Mapping.generic.Error_AO_Value;
          return { key: 'refused', args: { reason } } as const;
        }),
      );
  }

  submit() {
    // Read once at the tap, so the application holds what the summary showed then.
    const { isStaff, employerName, answers, order } = this.road.state;
    const single = (question: Question) => answers[question]?.[0] ?? '';
    // Parts that don't apply are left out, not sent empty. After a no there is no `employerName`,
    // in the manner 'review' no `answers`, and with the product NEITHER no `knowledge`, even if he
    // had answered that question before.
    const application = {
      relationshipId: this.road.need('investor').relationshipId,
      payers: this.chosen,
      ...(isStaff && { employerName: employerName.trim() }),
      ...(!this.takesReview && {
        answers: {
          invest_obj: single('invest_obj'),
          invest_exp: single('invest_exp'),
          annual_income: single('annual_income'),
          product: answers.product ?? [],
          ...(!withoutKnowledge(answers) && { knowledge: single('knowledge') }),
        },
      }),
    };
    return this.send(this.accounts.open(application, this.text.Txt_WhereToLook), {
      once: order,
      ok: (reply) => this.tradingAccountResponse(reply),
      // The method of this class, which looks for a text for the bank's code first. `addMarkets`
      // uses the imported function of the same name, which has no such texts.
      failed: (why) => this.refused(why),
    });
  }

  /**
   * The payers are pairs of market and account, as in the opening. `isAdding` guards the page
   * before it, so the account is there when he comes that way.
   */
  addMarkets() {
    const { investor, addition } = this.road.state;
    const plan = this.accounts.addMarkets({
      accountId: investor?.account?.accountId ?? '',
      payers: this.chosen,
    });
    return this.send(plan, {
      once: addition,
      ok: (added) => {
        // Set before the page changes, as the guard of the result page asks for it.
        this.road.set({ added });
        return 'added';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // The result

  isBooked = () => this.road.live(({ opened }) => opened?.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED);
  /**
   * Without a reply this is false too, so it isn't simply the opposite of `isBooked`: on a fresh
   * road both are false.
   */
  isNotOpened = () =>
    this.road.live(
      ({ opened }) => opened !== undefined && opened.applicationStatus !== ACQ_PRODUCT_CONSTANTS.BOOKED,
    );

  hasAdded = () => this.road.has('added');

  /** Shares from the United States wait for the tax form. */
  canTrade = () => this.road.live(() => this.isAbleToTrade);

  /**
   * One market that doesn't wait is enough. With HK and US chosen and the form due he can trade;
   * with US alone he can't.
   */
  private get isAbleToTrade(): boolean {
    return this.road.state.markets.some((market) => !this.waitsForForm(market));
  }

  /**
   * Only a list that names the form makes him wait. If it isn't known what is due, he doesn't.
   */
  private waitsForForm({ key }: Market): boolean {
    const { opened, added } = this.road.state;
    return key === 'US' && (opened ?? added)?.documents?.includes('W8BEN') === true;
  }

  /** What else the bank needs may keep him from it, too. */
  whenToTrade = () =>
    this.road.live(({ opened, added }) => {
      // The order counts. US alone with the form due gives the text for later; documents not known
      // give 'Txt_OpenedFirst'. After that, an empty list or one with just the tax form gives
      // 'Txt_Opened', and another document gives 'Txt_OpenedLacking'.
      if (!this.isAbleToTrade) return this.text.Txt_OpenedLater;
      const lacking = (opened ?? added)?.documents;
      if (!lacking) return this.text.Txt_OpenedFirst;
      return lacking.every((one) => one === 'W8BEN') ? this.text.Txt_Opened : this.text.Txt_OpenedLacking;
    });

  bringDocuments = () => ({ key: 'documents', args: { isOpened: true } }) as const;

  /**
   * Not knowing counts as lacking: `undefined` differs from 0, so the way to the documents shows
   * unless the list is known to be empty.
   */
  lacksDocuments = () => this.road.live(({ opened, added }) => (opened ?? added)?.documents?.length !== 0);

  /** He has signed it, and may come back to the result: nothing waits for it any longer. */
  takeTaxForm(): void {
    const { opened, added } = this.road.state;
    const isLeft = (document: PendingDocument) => document !== 'W8BEN';
    // Only the tax form leaves the lists. From then on US no longer waits, and `canTrade` and
    // `whenToTrade` change with it. A list that wasn't known stays unknown.
    this.road.set({
      opened: opened && { ...opened, documents: opened.documents?.filter(isLeft) },
      added: added && { ...added, documents: added.documents?.filter(isLeft) },
    });
  }

  /** As the bank has it from now on. */
  openedFor = () =>
    forkJoin(
      this.road.state.markets.map((market) =>
        this.brokerage.getBrokerageEquitySettlementAccounts(StockMarketCode[market.key]).pipe(
          map((reply) => reply.brokerageAccounts),
          catchError(() => of([])),
          map((accounts): Line => ({ title: this.nameOf(market), note: this.payerIn(accounts, market) })),
        ),
      ),
    );

  /**
   * Reports the names of the markets, not their keys, in the order of the bank's list.
   */
  getAccOpeningNext = () => tags.marketsTaken(this.road.state.markets.map(this.nameOf).join(','));
  getUserInfoNext = () =>
    this.isFromPhone
      ? tags.fromPhone.products(this.titlesOf('product', '|'))
      : tags.investorTaken(
          this.titlesOf('invest_obj'),
          this.titlesOf('invest_exp'),
          this.titlesOf('product', ','),
        );
  getAccountOpeningInfo = () =>
    this.isFromPhone
      ? tags.fromPhone.begun
      : tags.marketsShown(
          this.commonService.isKrqFlow,
          this.getValue('tradeInitiatedFromAastockFlag') === true,
        );
  staffTag = ({ clickedItem = '' }: Selection) =>
    this.isFromPhone ? tags.fromPhone.staff(clickedItem) : null;
  tradeTag = () => (this.isFromPhone ? tags.fromPhone.trade : tags.endings.trade);
  leaveTag = () => (this.isFromPhone ? tags.fromPhone.leave : tags.endings.leave);

  /** The phone's own pages have led him here. */
  private get isFromPhone(): boolean {
    return this.getValue('isWESLEBRKFlow') === true;
  }

  getMarketSelectionSiteCatalystInfo = () =>
    tags.marketsAdded(this.road.state.markets.map(this.nameOf).join('|'));
  getMoreInfo = () => tags.investorShown(this.commonService.isKrqFlow);
  /**
   * Needs the reply to an opening, so a page can use it only once that is in. Somebody from the
   * phone's pages is counted there first, whatever the manner.
   */
  getAccConfirmation = () => {
    const { applicationId = '', applicationStatus } = this.road.need('opened');
    if (this.isFromPhone) return tags.fromPhone.opened(this.road.state.markets.map(this.nameOf));
    if (!this.takesReview) return tags.accountOpened(this.commonService.isKrqFlow, applicationId);
    return tags.accountEnded(applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED, this.isAbleToTrade);
  };

  /**
   * What hangs on it: which questions are put, what the application carries, whether the source of
   * his money is asked for, and which accounts may pay. A change to it reaches all of these.
   */
  private get takesReview(): boolean {
    return mannerIn(this.commonService) === 'review';
  }

  /**
   * Both ways start here, so a hard block stops the opening and the addition alike, with a page
   * that gives the reason. Other failures lead to 'error'.
   */
  private askForm<const Found extends string>(ok: (form: Form) => Found) {
    return this.load(this.accounts.getForm(), {
      ok,
      failed: ({ customCode }) =>
        customCode === 'HARD_BLOCK' ? this.stop('errorHardBlockEligibility') : 'error',
    });
  }

  private stop(errorType: string) {
    // The reason goes into the road because the error page reads it there; the result says only
    // that there is one.
    this.road.set({ errorType });
    return 'commonError' as const;
  }

  /** A reason without words of its own has those of all others. */
  private get whyNot() {
    const { List_AO_ErrCodes_Mapping: reasons } = this.errors;
    const { errorType = 'generic' } = this.road.state;
    // `errorType` is a plain string, so the texts are read as a record, and a name they don't know
    // falls back to 'generic'.
    return (reasons as Readonly<Record<string, typeof reasons.generic>>)[errorType] ?? reasons.generic;
  }

  /** What pays on each of the chosen markets. */
  private get chosen() {
    // A market without a payer is left out here. `canSubmit` keeps the button off in that case.
    return this.road.state.markets.flatMap((market) => {
      const payer = this.payerOf(market);
      return payer ? [[market, payer] as const] : [];
    });
  }

  /**
   * A property and not a method, so that it can be handed to `map` without losing `this`.
   */
  private readonly nameOf = (market: Market): string => nameOfMarket(market, this.marketsText);

  private optionsOf(question: Question): Readonly<Record<string, string>> {
    return Object.fromEntries(
      this.investorText.fields[question].options.map(({ key, title }) => [key, title]),
    );
  }

  /** As the bank has it, else as he has chosen it. */
  private payerIn(accounts: readonly BrokerageAccount[], market: Market): string | undefined {
    // Must come first: a market that waits for the tax form shows that it waits, whichever account
    // would pay.
    if (this.waitsForForm(market)) return this.text.Txt_Waits;
    const { relationshipId, account } = this.road.need('investor');
    // When markets are added, the account is known and its id decides. After an opening the road
    // holds no id for the investor's account, so the relationship has to do.
    const opened = accounts.find((one) =>
      account ? one.accountId === account.accountId : one.relationshipId === relationshipId,
    );
    const chosen = this.payerOf(market);
    const payers = opened?.settlementAccounts ?? [];
    // His choice if the bank lists it, else the account that the bank has for the currency, else
    // his choice all the same. The last also serves where the bank's call has failed and the list
    // is empty.
    const payer =
      payers.find(({ settlementAccountId }) => settlementAccountId === chosen?.accountId) ??
      payers.find(({ currencyCode }) => currencyCode === market.currencyCode) ??
      chosen;
    return payer && accountLabel(payer);
  }

  private tradingAccountResponse(opened: TradingAccount) {
    // Set before the result is returned, since the pages it leads to are guarded by it and take
    // their texts from it.
    this.road.set({ opened });
    if (opened.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED) return 'STP';
    const stop = stopAt(opened.applicationStatus);
    return stop === 'DECLINED' || stop === 'LegalCheckFailed' ? 'declined' : 'NOT_STP';
  }

  /** Why there is no account yet. The market may have a text for just this code. */
  private getEbrkAopErrorDesc(aopErrorType: string): string | undefined {
    // The four names have texts of their own. Another code is looked up as part of a key: 'X1'
    // would need 'Txt_CDError_X1'. Without either the result is undefined, and `refused` gives the
    // general answer.
    const { problems } = this;
    const coded: Readonly<Record<string, string | undefined>> = problems;
    const texts: Readonly<Record<string, string | undefined>> = {
      SourceOfWealthFailed: problems.Txt_SOWError_Text,
      LegalCheckPending: problems.Txt_LegalCheckPending_Text,
      StatusEmptyInvalid: problems.Txt_StatusEmptyInvalid_Text,
      LegalCheckFailed: problems.Txt_LegalCheckFailed_Text,
    };
    return texts[aopErrorType] ?? coded[`Txt_CDError_${aopErrorType}`];
  }

  private refused(why: CallFailure) {
    const reason = this.getEbrkAopErrorDesc(why.customCode);
    return reason ? ({ key: 'refused', args: { reason } } as const) : refused(why, this.text);
  }

  /** Why there is no account yet. */
  private get ending() {
    // The same texts as for an application made earlier, here chosen by the status that has just
    // come back.
    return this.messages[stopAt(this.road.need('opened').applicationStatus)];
  }

  howItStands = () => this.ending.text;
  whereItStands = () => this.ending.title;

  private titlesOf(question: Question, between = ', '): string {
    const { answers } = this.road.state;
    // The answer may still be in the road from before he took the products back, and must not show
    // in the summary then.
    if (question === 'knowledge' && withoutKnowledge(answers)) return '';
    // Follows the order of the options, not that of his taps. A question without an answer gives
    // an empty text, which `summary` drops.
    return Object.entries(this.optionsOf(question))
      .filter(([key]) => answers[question]?.includes(key))
      .map(([, title]) => title)
      .join(between);
  }

  private getEligibleSettlementAccounts() {
    // Read from the store at each call. Until something is there the list is empty, no market has
    // a payer, and `canSubmit` is false.
    return this.appStore.getCustStore('eligibleSettlementAccForTradeAcc')?.currencyCodeList ?? [];
  }

  /** Those of the most preferred product. Where the bank reviews his experience, he can take any other, too. */
  private payersFor({ currencyCode }: Market) {
    if (!this.takesReview) return this.preferredPayers(currencyCode);
    // Here the currency alone decides: the accounts of all products that fit it are put together,
    // then ordered.
    return this.ownFirst(
      this.getEligibleSettlementAccounts()
        .filter((one) => one.currencyCode === currencyCode)
        .flatMap(({ eligibleProductDetails }) => eligibleProductDetails)
        .flatMap(({ eligibleSettlementAccounts = [] }) => eligibleSettlementAccounts),
    );
  }

  private preferredPayers(currencyCode: string) {
    const products = settlementProducts(this.getEligibleSettlementAccounts());
    return this.ownFirst(products[currencyCode]?.eligibleSettlementAccounts ?? []);
  }

  /** What he holds with others pays for the shares that he has with them. */
  private ownFirst(payers: readonly SettlementAccount[]): readonly SettlementAccount[] {
    // The imported function does the ordering. The relationship it gets is undefined until an
    // investor is chosen.
    return ownFirst(payers, this.profile, this.road.state.investor?.relationshipId);
  }

  /** The first of the preferred ones, unless he has chosen another. */
  private payerOf(market: Market) {
    // A choice counts only while it is among those that may pay, so a stale one falls back to the
    // default. The default comes from the preferred accounts even where he may take others; if
    // none is preferred and none chosen, there is no payer.
    const chosen = this.road.state.chosenPayers[market.key];
    return (
      this.payersFor(market).find(({ accountId }) => accountId === chosen) ??
      foremost(this.preferredPayers(market.currencyCode))
    );
  }
}
