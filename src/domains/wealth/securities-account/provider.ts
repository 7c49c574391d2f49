import { inject } from '@angular/core';
import { catchError, forkJoin, map, of } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { EBrokerageApiService } from '../shared/ebrokerage-api';
import { StockMarketCode } from '../shared/stock-records';
import {
  ACQ_PRODUCT_CONSTANTS,
  type Form,
  type Market,
  type Option,
  type Question,
  SecuritiesAccounts,
  type TradingAccount,
} from './securities-accounts';
import { settlementProducts } from './settlement';
import * as tags from './tags';
import { text } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The customer was about to trade in a share that he has looked up. */
    tradeInitiatedFromAastockFlag: boolean;
  }
}

type Answers = Readonly<Partial<Record<Question, readonly string[]>>>;

interface Road {
  readonly order: Submission<TradingAccount>;
  readonly form?: Form;
  /** Why he can't open one. */
  readonly whyNot?: string;
  readonly markets: readonly Market[];
  /** Whether he works for a company that deals in securities. */
  readonly isStaff?: boolean;
  readonly employerName: string;
  readonly answers: Answers;
  /** The question whose options show. */
  readonly asking?: Question;
  /** The market whose payers show. */
  readonly payingFor?: Market;
  /** What the customer has chosen to pay from, by market. */
  readonly chosenPayers: Readonly<Record<string, string>>;
  readonly opened?: TradingAccount;
}

/** Who knows none of the products. It goes with no other answer. */
const NEITHER = 'NEITHER';
const questions: readonly Question[] = ['invest_obj', 'invest_exp', 'product', 'knowledge', 'annual_income'];

const withoutKnowledge = ({ product = [] }: Answers) => product.length === 0 || product.includes(NEITHER);

export class SecuritiesAccountOpeningFdm extends LumoraProviderBase {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly brokerage = inject(EBrokerageApiService);
  private readonly text = this.texts(text);
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    markets: [],
    employerName: '',
    answers: {},
    chosenPayers: {},
  }));

  begin() {
    return this.load(this.accounts.getSecuBrokerageCurrencyCheckList(), {
      ok: (form) => {
        this.road.begin({ form });
        return 'asked';
      },
      failed: ({ customCode }) => {
        if (customCode === 'HAS_ACCOUNT') return 'present';
        const reasons: Readonly<Record<string, string>> = this.text.notEligible;
        const whyNot = reasons[customCode];
        this.road.begin({ whyNot });
        return whyNot ? 'none' : 'error';
      },
    });
  }

  whyNot = () => this.road.state.whyNot;

  // The markets

  marketOptions = () =>
    this.road.live(({ form, markets }) =>
      (form?.marketList ?? []).map((market) => ({
        title: market.title,
        note: market.currencyCode,
        isChosen: markets.includes(market),
        payload: market,
      })),
    );

  toggleMarket({ payload }: Tap<Market>): void {
    const markets = toggled(this.road.state.markets, payload);
    // In the bank's order, whatever the customer's.
    this.road.set({
      markets: this.road.need('form').marketList.filter((market) => markets.includes(market)),
    });
  }

  staffChoices = () =>
    this.road.live(({ isStaff }) => [
      { name: this.text.Lbl_No, value: 'No', checked: isStaff === false },
      { name: this.text.Lbl_Yes, value: 'Yes', checked: isStaff === true },
    ]);

  toggleButton2({ payload: { clickedItem } }: Tap<Selection>) {
    const isStaff = clickedItem === 'Yes';
    this.road.set({ isStaff, employerName: '' });
    return isStaff ? 'yesConfirmation' : 'noConfirmation';
  }

  takeBack(): void {
    this.road.set({ isStaff: undefined });
  }

  isStaff = () => this.road.live(({ isStaff }) => isStaff === true);
  employerField = () => this.road.live(({ employerName: value }) => fieldView({ value }));

  enterEmployer({ payload: employerName }: Tap<string>): void {
    this.road.set({ employerName });
  }

  hasMarkets = () =>
    this.road.live(
      ({ markets, isStaff, employerName }) =>
        markets.length > 0 && isStaff !== undefined && (!isStaff || employerName.trim() !== ''),
    );

  // The investor

  /** How he knows the products is asked only of who knows some. */
  investorQuestions = () =>
    this.road.live(({ answers }) =>
      questions
        .filter((question) => question !== 'knowledge' || !withoutKnowledge(answers))
        .map((question) => ({
          dropdownTitle: this.text[`Lbl_${question}`],
          dropdownValue: this.titlesOf(question),
          dropdownIcon: 'c-chevron-down',
          kvPayload: question,
        })),
    );

  ask(_: unknown, asking: Question) {
    this.road.set({ asking });
    return asking === 'product' ? 'several' : 'one';
  }

  isAsking = () => this.road.has('asking');
  question = () => this.text[`Lbl_${this.road.need('asking')}`];

  options = () =>
    this.road.live(({ form, asking, answers }) =>
      asking
        ? form?.questions[asking].map(({ key, title }) => ({
            title,
            isChosen: answers[asking]?.includes(key),
            payload: key,
          }))
        : [],
    );

  setSelectedOption({ payload }: Tap<string>): void {
    this.road.set({ answers: { ...this.road.state.answers, [this.road.need('asking')]: [payload] } });
  }

  setIconOrButtonMutlipleSelectedOption({ payload }: Tap<string>): void {
    const { answers } = this.road.state;
    const others = (answers.product ?? []).filter((key) => key !== NEITHER);
    const product = payload === NEITHER ? [NEITHER] : toggled(others, payload);
    this.road.set({ answers: { ...answers, product } });
  }

  validatePage3 = () =>
    this.road.live(({ answers }) =>
      questions.every(
        (question) =>
          answers[question]?.length || (question === 'knowledge' && answers.product?.includes(NEITHER)),
      ),
    );

  // The review

  summary = () =>
    this.road.live(({ markets, employerName }): Line[] => [
      { title: this.text.Rev_markets, value: markets.map(({ title }) => title).join(', ') },
      ...(employerName ? [{ title: this.text.Rev_employer, value: employerName }] : []),
      ...questions.flatMap((question) => {
        const value = this.titlesOf(question);
        return value ? [{ title: this.text[`Rev_${question}`], value }] : [];
      }),
    ]);

  payerRows = () =>
    this.road.live(({ markets }) =>
      markets.map((market, index) => {
        const payer = this.payerOf(market);
        return {
          title: `${market.title}, ${market.currencyCode}`,
          note: payer && `${payer.accountName} ${payer.displayAccountNumber}`,
          sectionTitle: index === 0 ? this.text.Hdr_Payers : undefined,
          payload: market,
        };
      }),
    );

  choosePayerFor({ payload: payingFor }: Tap<Market>): void {
    this.road.set({ payingFor });
  }

  isChoosingPayer = () => this.road.has('payingFor');

  payers = () =>
    this.road.live(({ payingFor }) =>
      payingFor
        ? this.payersFor(payingFor).map(({ accountId, accountName, displayAccountNumber }) => ({
            title: accountName,
            note: displayAccountNumber,
            isChosen: accountId === this.payerOf(payingFor)?.accountId,
            payload: accountId,
          }))
        : [],
    );

  choosePayer({ payload }: Tap<string>): void {
    const { key } = this.road.need('payingFor');
    this.road.set({ chosenPayers: { ...this.road.state.chosenPayers, [key]: payload } });
  }

  canSubmit = () =>
    this.road.live(({ markets }) => markets.length > 0 && markets.every((market) => this.payerOf(market)));

  submit() {
    const { markets, employerName, answers, order } = this.road.state;
    const { knowledge, ...others } = answers;
    const single = (question: Question) => answers[question]?.[0] ?? '';
    const plan = this.accounts.open({
      settlementAccounts: Object.fromEntries(
        markets.map((market) => [market.key, this.payerOf(market)?.accountId ?? '']),
      ),
      employerName,
      answers: {
        invest_obj: single('invest_obj'),
        invest_exp: single('invest_exp'),
        annual_income: single('annual_income'),
        product: others.product,
        ...(knowledge && !withoutKnowledge(answers) && { knowledge: knowledge[0] }),
      },
    });
    return this.send(plan, {
      once: order,
      ok: (reply) => this.tradingAccountResponse(reply),
      failed: (why) => refused(why, this.text),
    });
  }

  // The result

  isBooked = () => this.road.live(({ opened }) => opened?.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED);
  isLookedAt = () =>
    this.road.live(
      ({ opened }) => opened !== undefined && opened.applicationStatus !== ACQ_PRODUCT_CONSTANTS.BOOKED,
    );

  /** As the bank has it from now on. */
  openedFor = () =>
    forkJoin(
      this.road.state.markets.map((market) =>
        this.brokerage.getBrokerageEquitySettlementAccounts(StockMarketCode[market.key]).pipe(
          map((reply) => rsData(reply).brokerageAccounts[0]?.settlementAccounts[0]),
          catchError(() => of(undefined)),
          map((payer): Line => ({
            title: market.title,
            note: payer && `${payer.accountName} ${payer.displayAccountNumber}`,
          })),
        ),
      ),
    );

  getAccOpeningNext = () => tags.marketsTaken(this.road.state.markets.map(({ title }) => title).join(','));
  getUserInfoNext = () =>
    tags.investorTaken(
      this.titlesOf('invest_obj'),
      this.titlesOf('invest_exp'),
      this.titlesOf('product', ','),
    );
  getAccountOpeningInfo = () =>
    tags.marketsShown(this.commonService.isKrqFlow, this.getValue('tradeInitiatedFromAastockFlag') === true);
  getMoreInfo = () => tags.investorShown(this.commonService.isKrqFlow);
  getAccConfirmation = () =>
    tags.accountOpened(this.commonService.isKrqFlow, this.road.state.opened?.applicationId ?? '');

  private tradingAccountResponse(opened: TradingAccount) {
    this.road.set({ opened });
    return opened.applicationStatus === ACQ_PRODUCT_CONSTANTS.BOOKED ? 'STP' : 'NOT_STP';
  }

  private titlesOf(question: Question, between = ', '): string {
    const { form, answers } = this.road.state;
    if (question === 'knowledge' && withoutKnowledge(answers)) return '';
    const isGiven = ({ key }: Option) => answers[question]?.includes(key);
    return (form?.questions[question] ?? [])
      .filter(isGiven)
      .map(({ title }) => title)
      .join(between);
  }

  private getEligibleSettlementAccounts() {
    return settlementProducts(
      this.appStore.getCustStore('eligibleSettlementAccForTradeAcc')?.currencyCodeList,
    );
  }

  private payersFor({ currencyCode }: Market) {
    return this.getEligibleSettlementAccounts()[currencyCode]?.eligibleSettlementAccounts ?? [];
  }

  /** The first on offer, unless he has chosen another. */
  private payerOf(market: Market) {
    const payers = this.payersFor(market);
    const chosen = this.road.state.chosenPayers[market.key];
    return payers.find(({ accountId }) => accountId === chosen) ?? payers[0];
  }
}
