/*
 * Feeds the autopay pages: the list of standing instructions, one opened instruction that can be
 * deleted or rejected, and a draft from which a new one is set up. Loading methods write the reply
 * into the shared road state and answer with a key such as 'list' or 'error', while the view
 * methods derive what is shown from that state through live. Edits are merged into the draft,
 * which both the summary and the final request read. Accounts must be loaded before a draft is
 * begun, since it takes its source from them, and an instruction must be opened before it is
 * decided on.
 */
import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { readPattern } from '#base/pattern';
import { isSame } from '#base/same';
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
  isMeant,
  isSetUpAlready,
  type Merchant,
  never,
  noEntries,
  requestFor,
  type SourceAccount,
} from '../direct-debits/public';
import type { Bank } from '../shared/banks';
import { joinedWith, type Part } from '../shared/parts';
import { isAccountNumber, isAmount, plainNumber } from '../shared/typed';
import { AutopayApi } from './autopay-api';
import { type Draft, emptyDraft, isComplete, isReferenceGood, listed, standingOf } from './instructions';
import { autopaySiteCatalyst, type ListError, listTag } from './tags';
import { text } from './texts';

/** Milliseconds without a further letter, before the bank is asked. */
const pause = 300;

/**
 * Start value of both paged lists. It has no nextStartIndex, so no further part is offered before
 * the first one has arrived.
 */
const none = { entries: [] } as const;

/**
 * The two draft fields that can also be edited apart from the draft. A whole Draft fits this type,
 * so the end getter can return either.
 */
type End = Pick<Draft, 'isUntilCancelled' | 'lastDay'>;

interface Autopay {
  /** Nothing where the bank doesn't list them. */
  readonly instructions?: readonly Instruction[];
  /**
   * Set once the details have arrived. The decision and the tags of the detail page and popup need
   * it.
   */
  readonly opened?: InstructionDetails;
  /** Deletes or rejects the opened one. */
  readonly decision: Submission;
  /**
   * Only accounts that passed isCollected. The first becomes the source of a new draft.
   */
  readonly sources: readonly SourceAccount[];
  /**
   * Entries so far, with the index of the next part. The object itself also serves to notice that
   * the list was replaced while a request was under way.
   */
  readonly merchants: Part<Merchant>;
  /** What the customer looks for among them. */
  readonly merchantName: string;
  readonly banks: Part<Bank>;
  /** Of the list that was asked for last. */
  readonly listError?: ListError;
  /**
   * Holds the amount twice: typed is what the customer wrote, amount is set only while that text
   * passes the checks.
   */
  readonly draft: Draft;
  /** As he changes it on the review. It counts once he has set it. */
  readonly newEnd?: End;
  readonly order: Submission<{ readonly mandateId?: string }>;
}

/** Who may collect money from the customer's accounts by himself. */
export class AutopayFdm extends LumoraProviderBase {
  private readonly api = inject(FpsEddaAPIService);
  private readonly lists = inject(AutopayApi);
  private readonly text = this.texts(text);
  /**
   * The decision and the order are separate submissions, so a finished deletion does not make
   * isSetUp true.
   */
  private readonly road = this.pageRoad((scope): Autopay => ({
    decision: new Submission(scope),
    sources: [],
    merchants: none,
    merchantName: '',
    banks: none,
    draft: emptyDraft,
    order: new Submission(scope),
  }));

  hasSources = () => this.road.live(({ sources }) => sources.length > 0);
  /**
   * The payee's kind isn't stored separately: a draft with a merchant goes to a company, one
   * without it to an account number.
   */
  isToMerchant = () => this.road.live(({ draft }) => draft.merchant !== undefined);
  isToAccount = () => this.road.live(({ draft }) => draft.merchant === undefined);
  /**
   * Goes by the end getter, so it follows the sheet on the review while that is open, and the
   * draft otherwise.
   */
  hasEnd = () => this.road.live(() => !this.end.isUntilCancelled);
  canReview = () => this.road.live(({ draft }) => isComplete(draft));
  isSetUp = () => this.road.live(({ order }) => order.isDone);
  isOpened = () => this.road.has('opened');
  isDecided = () => this.road.live(({ decision }) => decision.isDone);
  /**
   * Together with canReject this leaves out INPROGRESS: such an instruction can be neither deleted
   * nor rejected.
   */
  canDelete = () => this.isIn('ACTIVE', 'PENDING');
  canReject = () => this.isIn('REVIEWREQUIRED');

  /**
   * False while nothing is opened. The status code is translated by standingOf first, so callers
   * name standings, not the bank's codes.
   */
  private isIn(...standings: readonly ReturnType<typeof standingOf>[]) {
    return this.road.live(
      ({ opened }) =>
        opened !== undefined && standings.includes(standingOf(opened.standingInstructionStatusCode)),
    );
  }

  /**
   * The key is 'list' even if the bank returns no list or an empty one. The introduction tells
   * these cases apart.
   */
  loadInstructions() {
    return this.ask(this.api.loadCurrent(), (instructions) => {
      this.road.begin({ instructions });
      return 'list';
    });
  }

  introduction = () =>
    this.road.live(({ instructions }) => {
      // Undefined and empty differ: undefined gives Txt_NotListed, an empty list gives Txt_None.
      if (!instructions) return this.text.Txt_NotListed;
      return instructions.length > 0 ? this.text.Txt_Autopay : this.text.Txt_None;
    });

  /**
   * Groups the instructions in the order of listed, and one whose standing isn't in there gets no
   * row. Only the first row of a group carries the section title: two ACTIVE and one PENDING give
   * three rows with two titles. The payload is the whole instruction, which openInstruction needs
   * to ask for the details.
   */
  instructions = () =>
    this.road.live(({ instructions = [] }) =>
      listed.flatMap((standing) =>
        instructions
          .filter(({ siStatus }) => standingOf(siStatus) === standing)
          .map((one, index) => ({
            sectionTitle: index === 0 ? this.text[`Txt_${standing}`] : undefined,
            title: one.beneficiaryName || noValue,
            note: one.ddaReferenceNo,
            value: one.accountNo,
            payload: one,
          })),
      ),
    );

  /**
   * The state changes only after the details have arrived, so a failed call leaves the previously
   * opened instruction in place.
   */
  openInstruction({ payload: instruction }: Tap<Instruction>) {
    return this.ask(this.api.getDataVD(instruction), (opened) => {
      this.road.set({ opened });
      return 'opened';
    });
  }

  standing = () =>
    this.road.live(({ opened }) => {
      if (!opened) return undefined;
      const words = {
        REVIEWREQUIRED: this.text.Txt_Asked,
        PENDING: this.text.Txt_Checked,
        ACTIVE: this.text.Txt_Active,
        INPROGRESS: this.text.Txt_Changing,
      };
      const standing = standingOf(opened.standingInstructionStatusCode);
      return fillIn(words[standing], { payee: opened.beneficiaryName || noValue });
    });

  /**
   * Starts with the same lines as parties, then adds the terms and the day of creation. A missing
   * currency is passed on as an empty string.
   */
  details = () =>
    this.ofOpened((one) => [
      ...this.partiesOf(one),
      ...this.termLines(
        one.standingInstructionAmountCurrencyCode ?? '',
        one.standingInstructionAmount,
        one.standingInstructionExpiryDate,
        one.standingInstructionFrequencyCode,
      ),
      { title: this.text.Lbl_Since, value: showDay(one.creationDate) },
    ]);

  parties = () => this.ofOpened((one) => this.partiesOf(one));

  /** What a payee has asked for is rejected, all else is deleted: the bank tells the two apart. */
  popupConfirmEvent() {
    const opened = this.road.need('opened');
    const isAsked = standingOf(opened.standingInstructionStatusCode) === 'REVIEWREQUIRED';
    const plan = this.api.decision(isAsked ? 'reject' : 'delete', opened, this.text.Txt_WhereToLook);
    // Uses the submission held in the state, the same object whose isDone isDecided reads.
    return this.send(plan, {
      once: this.road.state.decision,
      ok: () => 'done',
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  /**
   * Accounts that fail isCollected are dropped before the key is chosen, so a customer with three
   * unsuitable accounts gets 'noAccount', not 'ready'.
   */
  getSouceAccountData() {
    return this.ask(this.api.getListOfAccounts(), (accounts) => {
      const sources = accounts.filter(isCollected);
      this.road.set({ sources });
      return sources.length > 0 ? 'ready' : 'noAccount';
    });
  }

  /**
   * Resets the search text in the same step as the list. A late reply to an earlier search for a
   * name then no longer matches and is dropped.
   */
  getMerchantList() {
    return this.askForList(this.lists.getMerchantListDetails(''), (merchants) =>
      this.road.set({ merchants, merchantName: '' }),
    );
  }

  merchants = () =>
    this.road.live(({ merchants: { entries } }) =>
      entries.map((merchant) => ({ title: merchant.merchantName, payload: merchant })),
    );

  /** The bank looks for them as soon as the customer rests. */
  findMerchant({ payload: merchantName }: Tap<string>) {
    // The text is stored before the pause starts, because isWanted compares against it. Typing "a"
    // and then "ab" within 300 ms makes the timer of "a" find "ab", and no request is sent for
    // "a".
    this.road.set({ merchantName });
    const isWanted = () => this.road.state.merchantName === merchantName;
    // The filter sits inside the request, ahead of listFrom, so an outdated reply never reaches
    // the function that stores it. Only the request uses the trimmed name; the comparison needs
    // the text exactly as typed.
    const found = this.lists.getMerchantListDetails(merchantName.trim()).pipe(filter(isWanted));
    // Calls listFrom directly, not askForList, so no loader comes up while the customer is typing.
    return timer(pause).pipe(
      filter(isWanted),
      switchMap(() => this.listFrom(found, (merchants) => this.road.set({ merchants }))),
      filter(isWanted),
      tap((outcome) => {
        // The second isWanted check comes before this, so an outdated search that fails shows no
        // toast.
        if (outcome === 'error') this.toast(this.text.Hdr_NoMerchants);
      }),
    );
  }

  hasMoreMerchants = () => this.road.live(({ merchants }) => merchants.nextStartIndex !== undefined);

  /**
   * Asks for the next part under the same search name, since nextStartIndex belongs to that
   * search.
   */
  getMerchantListDetailsAction() {
    const { merchants, merchantName } = this.road.state;
    const request = this.lists.getMerchantListDetails(merchantName.trim(), merchants.nextStartIndex);
    return this.askForList(request, (more) => {
      // The list may have been replaced by a new search while this part was on its way. Joining it
      // then would mix the results of two names, so the part is dropped.
      if (this.road.state.merchants === merchants) this.road.set({ merchants: joinedWith(merchants, more) });
    });
  }

  /** What was entered for another payee is forgotten. */
  chooseMerchant({ payload: merchant }: Tap<Merchant>): void {
    // The merchant's name is copied into the draft's name, so the summary, the confirmation and
    // the request read one field for both kinds of payee.
    this.beginDraft({ merchant, name: merchant.merchantName });
  }

  chooseAccount(): void {
    this.beginDraft({});
  }

  /**
   * The payee is spread last, so its fields win over the empty draft. The source is undefined if
   * no accounts were loaded.
   */
  private beginDraft(payee: Partial<Draft>): void {
    this.road.set({ draft: { ...emptyDraft, source: this.road.state.sources[0], ...payee } });
  }

  getBankList() {
    return this.askForList(this.lists.getBankList(), (banks) => this.road.set({ banks }));
  }

  hasMoreBanks = () => this.road.live(({ banks }) => banks.nextStartIndex !== undefined);

  /**
   * Works as for merchants: the part is added only if the list it continues is still the one in
   * the state.
   */
  loadMoreBankEvent() {
    const { banks } = this.road.state;
    return this.askForList(this.lists.getBankList(banks.nextStartIndex), (more) => {
      if (this.road.state.banks === banks) this.road.set({ banks: joinedWith(banks, more) });
    });
  }

  private askForList<Data>(request: Observable<Data>, keep: (data: Data) => void) {
    return this.listFrom(this.withLoader(request), keep);
  }

  /**
   * Turns the outcome into a key: 'list' after the reply was stored, 'error' after a CallFailure
   * was noted in listError. The stream therefore goes on after such a failure instead of ending in
   * an error.
   */
  private listFrom<Data>(request: Observable<Data>, keep: (data: Data) => void) {
    return request.pipe(
      map((reply) => {
        keep(reply);
        return 'list' as const;
      }),
      catchError((why: unknown) => {
        // Anything else, including an exception thrown by keep, is passed on and not presented as
        // a failed call.
        if (!(why instanceof CallFailure)) throw why;
        const { Txt_TryLater: errorMessage } = this.text;
        // The code comes from the failure, while the message is the same text for each one. Both
        // end up in the error tags.
        this.road.set({ listError: { errorCode: why.customCode, errorMessage } });
        return of('error' as const);
      }),
    );
  }

  /** None matches what he looks for, or there are some. */
  hasMerchants = () =>
    this.road.live(({ merchants, merchantName }) => merchantName !== '' || merchants.entries.length > 0);
  hasBanks = () => this.road.live(({ banks }) => banks.entries.length > 0);

  /**
   * The chosen bank is recognised by its identifier code, not by object, so the mark survives
   * loading the list anew.
   */
  banks = () =>
    this.road.live(({ banks, draft }) =>
      this.popularFirst(banks.entries).map((bank) => ({
        title: bank.bankName,
        isChosen: bank.bankIdentifierCode === draft.bank?.bankIdentifierCode,
        payload: bank,
      })),
    );

  /** Each once: the bank may tell the popular ones with every part of the list, and among the others, too. */
  private popularFirst(told: readonly Bank[]): readonly Bank[] {
    // Keeps a bank only at the place where it is first found. For A, B, A the first places are 0,
    // 1, 0 against the actual 0, 1, 2, so the last A goes.
    const banks = told.filter((bank, place) => told.findIndex((one) => isSame(one, bank)) === place);
    // Without these rules, or unless popularbankDisplay is exactly true, no bank counts as popular
    // and the order stays as told.
    const { popularbankDisplay, popularBankKeyList = [] } = this.lumoraRules.autopayRules?.bankListPage ?? {};
    const isPopular = ({ bankIdentifierCode }: Bank) =>
      popularbankDisplay === true && popularBankKeyList.includes(bankIdentifierCode);
    // Both filters keep the order of the list itself, not that of the key list. With only C
    // popular, A, B, C becomes C, A, B.
    return [...banks.filter(isPopular), ...banks.filter((bank) => !isPopular(bank))];
  }

  chooseBank = ({ payload: bank }: Tap<Bank>): void => this.change({ bank });
  enterName = ({ payload: name }: Tap<string>): void => this.change({ name });
  enterNumber = ({ payload: number }: Tap<string>): void => this.change({ number });
  enterReference = ({ payload: reference }: Tap<string>): void => this.change({ reference });

  payee = () => this.road.live(({ draft }) => this.payeeLines(draft.name));
  nameField = () => this.road.live(({ draft }) => fieldView({ value: draft.name }));
  bankField = () => this.road.live(({ draft }) => ({ chosen: draft.bank?.bankName }));
  /**
   * An empty field shows no error; the check starts with the first character.
   */
  numberField = () =>
    this.road.live(({ draft: { number } }) =>
      fieldView({ value: number, error: number && !isAccountNumber(number) ? this.text.Err_Number : '' }),
    );
  /**
   * Spaces alone count as nothing entered, in line with the trimming before the request is sent.
   */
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
        isChosen: draft.source && isMeant(source, draft.source),
        payload: source,
      })),
    );

  /**
   * The new account may have another currency, by which the amount is judged. So the source is
   * stored first, then the typed text is checked again as if just entered.
   */
  chooseSource({ payload: source }: Tap<SourceAccount>): void {
    this.change({ source });
    this.amountValueChanged({ payload: this.road.state.draft.typed });
  }

  /**
   * A typed text without an amount is how a rejected entry is recognised.
   */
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
    const { regex = '' } = this.lumoraRules.autopayRules?.detailsPage?.amountSection ?? {};
    // Comparing with false matters: if readPattern yields no pattern, the test gives undefined and
    // the amount passes. Only a pattern that doesn't match rejects it.
    const isGood = isAmount(read, currency) && readPattern(regex)?.test(read) !== false;
    // The text stays as typed, but a rejected one clears the earlier amount. Otherwise the summary
    // and the request would still use the old figure.
    this.change({ typed, amount: isGood ? read : undefined });
  }

  // Until when: on the form, and again on a sheet of the review

  beginEnd(): void {
    // Copies the end, so changes on the sheet leave the draft alone until setEnd. From here on
    // changeEnd writes to the copy.
    const { isUntilCancelled, lastDay } = this.road.state.draft;
    this.road.set({ newEnd: { isUntilCancelled, lastDay } });
  }

  isChangingEnd = () => this.road.has('newEnd');
  isEndWhole = () => this.road.live(() => this.end.isUntilCancelled || this.end.lastDay !== undefined);

  /**
   * Reads the end before forgetEnd drops the copy; in the other order the getter would return the
   * draft's old values.
   */
  setEnd(): void {
    const { isUntilCancelled, lastDay } = this.end;
    this.change({ isUntilCancelled, lastDay });
    this.forgetEnd();
  }

  forgetEnd(): void {
    this.road.set({ newEnd: undefined });
  }

  /**
   * The copy has precedence while it exists. Views that read this need not know whether they are
   * on the form or on the sheet.
   */
  private get end(): End {
    const { newEnd, draft } = this.road.state;
    return newEnd ?? draft;
  }

  /**
   * Lets the same switch and calendar handlers serve the form and the sheet.
   */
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

  /**
   * Selectable days run from tomorrow to 120 months, that is ten years, from today.
   */
  days = () =>
    this.road.live(() => ({
      title: this.text.Lbl_End,
      value: this.end.lastDay,
      firstDay: addDays(today(), 1),
      lastDay: addMonths(today(), 120),
    }));

  chooseEnd = ({ payload: lastDay }: Tap<Day>): void => this.changeEnd({ lastDay });

  /**
   * Undefined until both source and amount are there. A merchant gets no account number line, and
   * 'Per payment' selects the label of the amount.
   */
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
        ...this.termLines(source.currencyCode, amount, endOf(draft), 'Per payment'),
      ];
    });

  /**
   * Returns undefined and sends nothing if the source or a valid amount is missing. The order
   * submission keeps the reply and the refusal, which receipt and failedTitle read later.
   */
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
      ok: () => 'done',
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  failedTitle = () =>
    this.text[isSetUpAlready(this.road.state.order.refusal) ? 'Hdr_Duplicate' : 'Hdr_Failed'];

  confirmed = () => fillIn(this.text.Txt_Confirmation, { payee: this.road.state.draft.name });

  /**
   * Extends the summary by the mandate id from the reply, then removes lines without a value, such
   * as an empty reference or an id that wasn't returned.
   */
  receipt = () =>
    this.summary().pipe(
      map((lines = []) => [
        ...lines,
        { title: this.text.Lbl_MandateId, value: this.road.state.order.reply?.mandateId },
      ]),
      map((lines) => lines.filter(({ value }) => value)),
    );

  setReviewPrevPageSC = () => autopaySiteCatalyst('add');
  /** Of what the bank is still busy with, nothing is told. */
  setDetailPageSC = () => {
    const { standingInstructionStatusCode } = this.road.need('opened');
    return standingOf(standingInstructionStatusCode) === 'INPROGRESS' ? undefined : autopaySiteCatalyst();
  };
  setMerchantPageSC = () => listTag('add:select fps payee');
  setBankPageSC = () => listTag('add:select receiving bank');
  merchantErrorTag = () => listTag('add:select fps payee', this.road.state.listError);
  bankErrorTag = () => listTag('add:select receiving bank', this.road.state.listError);

  setPopupPageSC = () => {
    const opened = this.road.need('opened');
    const isActive = standingOf(opened.standingInstructionStatusCode) === 'ACTIVE';
    // An instruction with an external account number is tagged pt2-autopay, one without it
    // pt3-autopay.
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

  /**
   * Merges into the draft as it is at the time of the call. A field given as undefined is cleared,
   * which amountValueChanged relies on.
   */
  private change(draft: Partial<Draft>): void {
    this.road.set({ draft: { ...this.road.state.draft, ...draft } });
  }

  /**
   * The const type parameter keeps the returned keys as literals, such as 'ready' | 'noAccount',
   * not plain strings. Unlike askForList, it doesn't turn failures into a key.
   */
  private ask<Data, const Key extends string>(request: Observable<Data>, then: (data: Data) => Key) {
    return this.withLoader(request).pipe(map(then));
  }

  /**
   * The name line is always there, those for bank and number only if they have a value.
   */
  private payeeLines = (name: string, bank?: string, number?: string): readonly Line[] => [
    { title: this.text.Lbl_Payee, value: name },
    ...(bank ? [{ title: this.text.Lbl_Bank, value: bank }] : []),
    ...(number ? [{ title: this.text.Lbl_Number, value: number }] : []),
  ];

  /** Here the amount is for each payment. Under "Direct debits" it can be for a time. */
  private termLines = (
    currency: string,
    amount: Decimal | undefined,
    lastDay: Day | undefined,
    frequency: InstructionDetails['standingInstructionFrequencyCode'],
  ): readonly Line[] => [
    { title: lookUp(this.text.Lbl_Most, frequency, noValue), value: this.money(currency, amount) },
    { title: this.text.Lbl_End, value: lastDay === never ? this.text.Txt_UntilCancelled : showDay(lastDay) },
  ];

  private money = (currency: string, amount: Decimal | undefined): string =>
    this.appUtils.formatCurrencyHelper(currency, amount);
}

const nameOf = ({ name, acctNumber }: SourceAccount): string => `${name} ${acctNumber}`;
/**
 * The switch wins over a day chosen earlier: with isUntilCancelled on, the result is never even if
 * lastDay is set. A missing day gives never too, which termLines shows as Txt_UntilCancelled.
 */
const endOf = ({ isUntilCancelled, lastDay }: Draft): Day => (isUntilCancelled ? never : lastDay) ?? never;
