import { inject } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import {
  FpsEddaAPIService,
  type Instruction,
  type InstructionDetails,
  isCollected,
  type Merchant,
  never,
  noEntries,
  requestFor,
  type SourceAccount,
} from '../direct-debits/public';
import { isAccountNumber, isAmount, plainNumber } from '../shared/typed';
import {
  type Bank,
  categoryOf,
  type Draft,
  emptyDraft,
  isComplete,
  isReferenceGood,
  listed,
} from './instructions';
import { autopaySiteCatalyst, type ListError, listTag } from './tags';
import { text } from './texts';

type End = Pick<Draft, 'isUntilCancelled' | 'lastDay'>;

interface Autopay {
  readonly instructions: readonly Instruction[];
  readonly opened?: InstructionDetails;
  /** Deletes or rejects the opened one. */
  readonly decision: Submission;
  readonly isDecided?: true;
  readonly sources: readonly SourceAccount[];
  readonly merchants: readonly Merchant[];
  readonly banks: readonly Bank[];
  /** Of the list that was asked for last. */
  readonly listError?: ListError;
  readonly draft: Draft;
  /** As he changes it on the review. It counts once he has set it. */
  readonly newEnd?: End;
  readonly order: Submission<{ readonly mandateId?: string }>;
  /** Of the one that is now set up. */
  readonly mandateId?: string;
}

/** Who may collect money from the customer's accounts by himself. */
export class AutopayFdm extends LumoraProviderBase {
  private readonly api = inject(FpsEddaAPIService);
  private readonly text = this.texts(text);
  private readonly road = this.flow((scope): Autopay => ({
    instructions: [],
    decision: new Submission(scope),
    sources: [],
    merchants: [],
    banks: [],
    draft: emptyDraft,
    order: new Submission(scope),
  }));

  hasSources = () => this.road.live(({ sources }) => sources.length > 0);
  isToMerchant = () => this.road.live(({ draft }) => draft.merchant !== undefined);
  isToAccount = () => this.road.live(({ draft }) => draft.merchant === undefined);
  hasEnd = () => this.road.live(() => !this.end.isUntilCancelled);
  canReview = () => this.road.live(({ draft }) => isComplete(draft));
  isSetUp = () => this.road.has('mandateId');
  isOpened = () => this.road.has('opened');
  isDecided = () => this.road.has('isDecided');
  canDelete = () => this.isIn('ACTIVE');
  canReject = () => this.isIn('PENDING');

  private isIn(category: ReturnType<typeof categoryOf>) {
    return this.road.live(
      ({ opened }) => opened !== undefined && categoryOf(opened.standingInstructionStatusCode) === category,
    );
  }

  loadInstructions() {
    return this.ask(this.api.loadCurrent(), (instructions) => {
      this.road.begin({ instructions });
      return 'list';
    });
  }

  introduction = () =>
    this.road.live(({ instructions }) =>
      instructions.length > 0 ? this.text.Txt_Autopay : this.text.Txt_None,
    );

  instructions = () =>
    this.road.live(({ instructions }) =>
      listed.flatMap((category) =>
        instructions
          .filter(({ siStatus }) => categoryOf(siStatus) === category)
          .map((one, index) => ({
            sectionTitle: index === 0 ? this.text[`Txt_${category}`] : undefined,
            title: one.beneficiaryName,
            note: one.ddaReferenceNo,
            value: one.accountNo,
            payload: one,
          })),
      ),
    );

  openInstruction({ payload: { siKey } }: Tap<Instruction>) {
    return this.ask(this.api.getDataVD(siKey), (opened) => {
      this.road.set({ opened });
      return 'opened';
    });
  }

  standing = () =>
    this.road.live(({ opened }) => {
      if (!opened) return undefined;
      const words = {
        PENDING: this.text.Txt_Asked,
        PROCESSING: this.text.Txt_InProgress,
        ACTIVE: this.text.Txt_Active,
      };
      const category = categoryOf(opened.standingInstructionStatusCode);
      return category && fillIn(words[category], { payee: opened.beneficiaryName });
    });

  details = () =>
    this.ofOpened((one) => [
      ...this.partiesOf(one),
      ...this.termLines(
        one.standingInstructionAmountCurrencyCode,
        one.standingInstructionAmount,
        one.standingInstructionExpiryDate,
        one.standingInstructionFrequencyCode,
      ),
      { title: this.text.Lbl_Since, value: showDay(one.creationDate) },
    ]);

  parties = () => this.ofOpened((one) => this.partiesOf(one));

  /** What holds is deleted, what was only asked for is rejected: to the bank, both take the payee's right away. */
  popupConfirmEvent() {
    const plan = this.api.decision('cancel', this.road.need('opened'), this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.road.state.decision,
      ok: () => {
        this.road.set({ isDecided: true });
        return 'done';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  getSouceAccountData() {
    return this.ask(this.api.getListOfAccounts(), (accounts) => {
      const sources = accounts.filter(isCollected);
      this.road.set({ sources });
      return sources.length > 0 ? 'ready' : 'noAccount';
    });
  }

  getMerchantList() {
    return this.askForList(this.api.getMerchantList(), (merchants) => this.road.set({ merchants }));
  }

  merchants = () =>
    this.road.live(({ merchants }) =>
      merchants.map((merchant) => ({ title: merchant.merchantName, payload: merchant })),
    );

  /** What was entered for another payee is forgotten. */
  chooseMerchant({ payload: merchant }: Tap<Merchant>): void {
    this.beginDraft({ merchant, name: merchant.merchantName });
  }

  chooseAccount(): void {
    this.beginDraft({});
  }

  private beginDraft(payee: Partial<Draft>): void {
    this.road.set({ draft: { ...emptyDraft, source: this.road.state.sources[0], ...payee } });
  }

  getBankList() {
    return this.askForList(this.api.getBankList(), (banks) => this.road.set({ banks }));
  }

  private askForList<Data>(request: Observable<Data>, keep: (data: Data) => void) {
    return this.withLoader(request).pipe(
      map((data) => {
        keep(data);
        return 'list' as const;
      }),
      catchError((why: unknown) => {
        if (!(why instanceof CallFailure)) throw why;
        const { Txt_TryLater: errorMessage } = this.text;
        this.road.set({ listError: { errorCode: why.customCode, errorMessage } });
        return of('error' as const);
      }),
    );
  }

  hasMerchants = () => this.road.live(({ merchants }) => merchants.length > 0);
  hasBanks = () => this.road.live(({ banks }) => banks.length > 0);

  banks = () =>
    this.road.live(({ banks, draft }) =>
      banks.map((bank) => ({
        title: bank.bankName,
        isChosen: bank.bankIdentifierCode === draft.bank?.bankIdentifierCode,
        payload: bank,
      })),
    );

  chooseBank = ({ payload: bank }: Tap<Bank>): void => this.change({ bank });
  enterName = ({ payload: name }: Tap<string>): void => this.change({ name });
  enterNumber = ({ payload: number }: Tap<string>): void => this.change({ number });
  enterReference = ({ payload: reference }: Tap<string>): void => this.change({ reference });

  payee = () => this.road.live(({ draft }) => this.payeeLines(draft.name));
  nameField = () => this.road.live(({ draft }) => fieldView({ value: draft.name }));
  bankField = () => this.road.live(({ draft }) => ({ chosen: draft.bank?.bankName }));
  numberField = () =>
    this.road.live(({ draft: { number } }) =>
      fieldView({ value: number, error: number && !isAccountNumber(number) ? this.text.Err_Number : '' }),
    );
  referenceField = () =>
    this.road.live(({ draft: { reference } }) =>
      fieldView({
        value: reference,
        hint: this.text.Txt_Reference,
        error: reference.trim() && !isReferenceGood(reference) ? this.text.Err_Reference : '',
      }),
    );
  sourceField = () => this.road.live(({ draft: { source } }) => ({ chosen: source && nameOf(source) }));

  sources = () =>
    this.road.live(({ sources, draft }) =>
      sources.map((source) => ({
        title: source.name,
        note: source.acctNumber,
        value: this.money(source.currencyCode, source.balance),
        isChosen: source.acctId === draft.source?.acctId,
        payload: source,
      })),
    );

  chooseSource({ payload: source }: Tap<SourceAccount>): void {
    this.change({ source });
    this.amountValueChanged({ payload: this.road.state.draft.typed });
  }

  amountField = () =>
    this.road.live(({ draft: { typed, amount, source } }) =>
      fieldView({
        value: typed,
        currency: source?.currencyCode,
        hint: this.text.Txt_Amount,
        error: typed && !amount ? this.text.Err_Amount : undefined,
      }),
    );

  amountValueChanged({ payload: typed }: Tap<string>): void {
    const read = this.appUtils.readTyped(typed);
    const currency = this.road.state.draft.source?.currencyCode ?? '';
    this.change({ typed, amount: isAmount(read, currency) ? read : undefined });
  }

  // Until when: on the form, and again on a sheet of the review

  beginEnd(): void {
    const { isUntilCancelled, lastDay } = this.road.state.draft;
    this.road.set({ newEnd: { isUntilCancelled, lastDay } });
  }

  isChangingEnd = () => this.road.has('newEnd');
  isEndWhole = () => this.road.live(() => this.end.isUntilCancelled || this.end.lastDay !== undefined);

  setEnd(): void {
    const { isUntilCancelled, lastDay } = this.end;
    this.change({ isUntilCancelled, lastDay });
    this.forgetEnd();
  }

  forgetEnd(): void {
    this.road.set({ newEnd: undefined });
  }

  private get end(): End {
    const { newEnd, draft } = this.road.state;
    return newEnd ?? draft;
  }

  private changeEnd(to: Partial<End>): void {
    const { newEnd } = this.road.state;
    if (newEnd) this.road.set({ newEnd: { ...newEnd, ...to } });
    else this.change(to);
  }

  untilCancelled = () => this.road.live(() => ({ switchValue: this.end.isUntilCancelled }));

  updateUntilCancel({ payload: isUntilCancelled }: Tap<boolean>): void {
    this.changeEnd({ isUntilCancelled });
  }

  endField = () => this.road.live(() => ({ chosen: this.end.lastDay && showDay(this.end.lastDay) }));

  days = () =>
    this.road.live(() => ({
      title: this.text.Lbl_End,
      value: this.end.lastDay,
      firstDay: addDays(today(), 1),
      lastDay: addMonths(today(), 120),
    }));

  chooseEnd = ({ payload: lastDay }: Tap<Day>): void => this.changeEnd({ lastDay });

  summary = () =>
    this.road.live(({ draft }): readonly Line[] | undefined => {
      const { source, amount } = draft;
      if (!source || !amount) return undefined;
      return [
        ...this.payeeLines(
          draft.name,
          draft.bank?.bankName,
          draft.merchant ? undefined : plainNumber(draft.number),
        ),
        { title: this.text.Lbl_Reference, value: draft.reference },
        { title: this.text.Lbl_Source, value: nameOf(source) },
        ...this.termLines(source.currencyCode, amount, endOf(draft)),
      ];
    });

  getConfirmation() {
    const { draft, order } = this.road.state;
    const { merchant, source, amount, bank } = draft;
    if (!source || !amount) return undefined;
    const entries = {
      ...noEntries(),
      payeeMarchantName: draft.name.trim(),
      bankId: bank?.bankIdentifierCode ?? '',
      bankName: bank?.bankName ?? '',
      accountNumber: plainNumber(draft.number),
      refNumber: draft.reference.trim(),
      endOn: endOf(draft),
    };
    const request = requestFor({ entries, merchant }, source, amount);
    return this.send(this.api.instruction(request, this.text.Txt_WhereToLook), {
      once: order,
      ok: ({ mandateId = '' }) => {
        this.road.set({ mandateId });
        return 'done';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  confirmed = () => fillIn(this.text.Txt_Confirmation, { payee: this.road.state.draft.name });

  receipt = () =>
    this.summary().pipe(
      map((lines = []) => [...lines, { title: this.text.Lbl_MandateId, value: this.road.state.mandateId }]),
      map((lines) => lines.filter(({ value }) => value)),
    );

  setReviewPrevPageSC = () => autopaySiteCatalyst('add');
  setMerchantPageSC = () => listTag('add:select fps payee');
  setBankPageSC = () => listTag('add:select receiving bank');
  merchantErrorTag = () => listTag('add:select fps payee', this.road.state.listError);
  bankErrorTag = () => listTag('add:select receiving bank', this.road.state.listError);

  setPopupPageSC = () => {
    const opened = this.road.need('opened');
    const isActive = categoryOf(opened.standingInstructionStatusCode) === 'ACTIVE';
    return autopaySiteCatalyst(
      isActive ? 'delete:popup' : 'reject:popup',
      opened.externalBeneficiaryAccountNo ? 'pt2-autopay' : 'pt3-autopay',
    );
  };

  private ofOpened(view: (opened: InstructionDetails) => readonly Line[]) {
    return this.road.live(({ opened }) => opened && view(opened));
  }

  private partiesOf = (one: InstructionDetails): readonly Line[] => [
    ...this.payeeLines(one.beneficiaryName, one.beneficiaryBankName, one.externalBeneficiaryAccountNo),
    { title: this.text.Lbl_Reference, value: one.ddaReferenceNo },
    { title: this.text.Lbl_Source, value: `${one.sourceOfFundAccountTitle} ${one.accountNo}` },
  ];

  private change(draft: Partial<Draft>): void {
    this.road.set({ draft: { ...this.road.state.draft, ...draft } });
  }

  private ask<Data, const Key extends string>(request: Observable<Data>, then: (data: Data) => Key) {
    return this.withLoader(request).pipe(map(then));
  }

  private payeeLines = (name: string, bank?: string, number?: string): readonly Line[] => [
    { title: this.text.Lbl_Payee, value: name },
    ...(bank ? [{ title: this.text.Lbl_Bank, value: bank }] : []),
    ...(number ? [{ title: this.text.Lbl_Number, value: number }] : []),
  ];

  /** Here the amount is for each payment. Under "Direct debits" it can be for a time. */
  private termLines = (
    currency: string,
    amount: Decimal,
    lastDay: Day,
    frequency: InstructionDetails['standingInstructionFrequencyCode'] = 'Per payment',
  ): readonly Line[] => [
    { title: lookUp(this.text.Lbl_Most, frequency, noValue), value: this.money(currency, amount) },
    { title: this.text.Lbl_End, value: lastDay === never ? this.text.Txt_UntilCancelled : showDay(lastDay) },
  ];

  private money = (currency: string, amount: Decimal): string =>
    this.appUtils.formatCurrencyHelper(currency, amount);
}

const nameOf = ({ name, acctNumber }: SourceAccount): string => `${name} ${acctNumber}`;
const endOf = ({ isUntilCancelled, lastDay }: Draft): Day => (isUntilCancelled ? never : lastDay) ?? never;
