/*
 * Keeps what the customer answers beside the amount, and makes the rows, review lines, fee and
 * time of arrival from it. fieldsIn decides which fields a page has, by flow, rules and
 * destination; rows, validity and review lines all start from it, so they agree. Typed and picked
 * answers land in the form, except the currency, which belongs to the destination in the road. The
 * views follow both road and form and are made again when either changes.
 */
import { combineLatest, map, type Observable } from 'rxjs';
import { lookUp } from '#base/words';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { PaymentProvider } from '../shared/payment-provider';
import { isLater } from '../shared/payment';
import {
  codeOf,
  PAYMENT_CONST,
  routeOf,
  type TransferAccounts,
  type TransferDestination,
} from './destinations';
import {
  adhocFields,
  type Answers,
  farthreadFields,
  type FieldId,
  fieldOf,
  type Flow,
  type FlowRules,
  isValid,
  plain,
  transferFields,
  type TransferRules,
  transferRulesIn,
} from './fields';
import { abroadText, farthreadText, text } from './texts';

interface Form {
  readonly accounts?: TransferAccounts;
  /** Where somebody new has his account. */
  readonly adhocFlow?: 'PT1' | 'PT2';
  /**
   * As typed; said gives them passed through plain. The currency is not among them, see answerTo.
   */
  readonly answers: Answers;
  /** Fields that the customer has been to: only these say what is wrong. */
  readonly left: readonly FieldId[];
  /** What the bank has refused last can be mended on the pages before. */
  readonly isRecoverable?: boolean;
  /** He wants to see all that was said of what he has paid. */
  readonly isUnfolded?: boolean;
  /** The field whose options show. */
  readonly choosing?: FieldId;
}

/**
 * The payload is what is kept as the answer, the title is what the customer reads, and the value
 * is a price beside it.
 */
interface Option {
  readonly title: string;
  readonly value?: string;
  readonly payload: string;
}

/** The rows of one page. */
type Part = 'adhoc' | 'currency' | 'transfer' | 'farthread';

/** What a transfer has to say beside its amount: the rows that follow from where the money goes. */
export abstract class TransferFormProvider extends PaymentProvider<TransferDestination> {
  protected readonly text = this.texts(text);
  protected readonly abroadText = this.texts(abroadText);
  private readonly farthreadText = this.texts(farthreadText);
  /**
   * The same texts under a looser type, for keys that are put together from codes and ids and may
   * have no text.
   */
  private readonly ownWords: Readonly<Record<string, string | undefined>> = this.text;
  protected readonly form = this.pageRoad((): Form => ({ answers: {}, left: [] }));

  /**
   * Functions and not lists, so that each opening reads the accounts, destination and rules of
   * that moment. A field without an entry has no options.
   */
  private readonly optionLists: Readonly<Partial<Record<FieldId, () => readonly Option[]>>> = {
    pt2AdhocType: () =>
      (['EXTERNAL_DOMESTIC_ACCOUNTNO', 'EXTERNAL_DOMESTIC_CREDITCARD'] as const).map((payload) => ({
        title: this.text[`Txt_${payload}`],
        payload,
      })),
    payeeBank: () =>
      this.form.need('accounts').banks.map(({ name: title, code: payload }) => ({ title, payload })),
    transactionCurrencyCode: () => {
      const destination = this.road.need('destination');
      return destination.currencies.map((currency) => {
        // The route is worked out as if this currency were chosen already, so each option shows
        // the price of its own route. No route, no price.
        const route = routeOf({ ...destination, currency });
        return { title: currency, value: route && this.priceOf(route), payload: currency };
      });
    },
    transferPurpose: () => {
      // By flow, with the code as key and the title as value. A flow without purposes gives an
      // empty list.
      const purposes = this.transferRules.purposes?.[this.flowNow] ?? {};
      return Object.entries(purposes).map(([payload, title]) => ({ title, payload }));
    },
    paymentPriority: () =>
      this.form.need('accounts').priorities.map(({ paymentPriority: payload }) => ({
        title: this.ownWords[`Txt_${codeOf(payload)}`] ?? payload,
        value: this.priceOf(payload),
        payload,
      })),
  };

  adhocRows = () => this.rows('adhoc');
  currencyRows = () => this.rows('currency');
  transferRows = () => this.rows('transfer');
  farthreadRows = () => this.rows('farthread');

  isPayeeSaid = () => this.allSaid('adhoc');
  isFarthreadSaid = () => this.allSaid('farthread');
  protected override isSaid = (): Observable<boolean> => this.allSaid('transfer');

  enterField({ payload }: Tap<string>, id: FieldId): void {
    this.form.set({ answers: { ...this.form.state.answers, [id]: payload } });
  }

  leaveField(_: unknown, id: FieldId): void {
    const { left } = this.form.state;
    // An id goes in once, however often the field is left.
    if (!left.includes(id)) this.form.set({ left: [...left, id] });
  }

  /** Every opening of the sheet says anew whose it is. */
  beginChoice(_: unknown, choosing: FieldId): void {
    this.form.set({ choosing });
  }

  isChoosing = () => this.form.has('choosing');
  optionsTitle = () => this.text[`Lbl_${this.form.need('choosing')}`];

  options = () => {
    const id = this.form.need('choosing');
    return this.optionsFor(id).map((one) => ({ ...one, isChosen: one.payload === this.answerTo(id) }));
  };

  chooseOption({ payload }: Tap<string>): void {
    const id = this.form.need('choosing');
    // The currency is part of the destination and not an answer, and a change of it has the amount
    // entered again.
    if (id === 'transactionCurrencyCode') this.udpatePT2AdhocCurrency(payload);
    else this.enterField({ payload }, id);
  }

  /**
   * For sending. The form keeps the raw text, so a field goes on showing what was typed.
   */
  protected get said(): Answers {
    const answers = Object.entries(this.form.state.answers);
    return Object.fromEntries(answers.map(([id, answer]) => [id, plain(id as FieldId, answer)]));
  }

  /** For the review. */
  protected linesFor(part: Part) {
    return this.fieldsIn(part).flatMap((id) => {
      const value = this.shownAnswer(id);
      // The speed is told as the time of arrival.
      return value && id !== 'paymentPriority' ? { title: this.text[`Lbl_${id}`], value } : [];
    });
  }

  /** Nothing for what is free, or for what the bank doesn't tell. */
  protected get fee(): string | undefined {
    return this.feeOf(this.way);
  }

  /** When the money is there, from the day on which it leaves. Of some ways only the market can say it. */
  protected getDateDesc(): string | undefined {
    const { destination, date, recurrence } = this.road.state;
    const words = this.flowRules?.detailsPage?.paymentDetailsSection?.date;
    const { C01, C02, C03, CHATS } = PAYMENT_CONST.PT2;
    // Without a known way, such as a PT2 payment whose speed isn't set, the words for C01 serve.
    const way = codeOf(this.way ?? C01);
    if (destination?.flow === 'PT0' || destination?.flow === 'PT1') {
      // A recurring payment is told as such even when its first day is later.
      const told = recurrence ? 'recurringLabel' : isLater(date) ? 'futureDateDesc' : 'immediateDesc';
      if (words?.[told]) return words[told];
      // A later payment without words from the market goes on below and ends at the text for its
      // way, if there is one.
      if (!isLater(date)) return this.text.Txt_Here;
    }
    // What is planned leaves at some time of its day.
    const arrival = way === C01 && isLater(date) ? C02 : way;
    // The market's words by speed, for PT2 alone. A C01 payment planned for later is looked up as
    // C02: it gets immediateDesc1, or the app's own text for C02 if the market has none.
    const told = lookUp(
      {
        [C01]: words?.immediateDesc,
        [C02]: words?.immediateDesc1,
        [C03]: words?.immediateDesc2,
        [CHATS]: words?.immediateDesc3,
      },
      destination?.flow === 'PT2' ? arrival : undefined,
      undefined,
    );
    return told ?? this.ownWords[`Txt_${arrival}`];
  }

  /** On which it travels. Within the bank there is but one. */
  private get way(): string | undefined {
    // For PT2 the customer's choice of speed, otherwise the route that follows from the
    // destination. feeOf looks through both lists for this reason.
    const { destination } = this.road.state;
    return destination?.flow === 'PT2'
      ? this.form.state.answers.paymentPriority
      : destination && routeOf(destination);
  }

  protected get transferRules(): TransferRules {
    const { destination } = this.road.state;
    // The limits of the additional field are the payee's own, so they are laid over the market's
    // rules.
    return { ...transferRulesIn(this.lumoraRules), additionalField: destination?.additionalField };
  }

  /** Abroad there are none. */
  protected get flowRules(): FlowRules | undefined {
    const { pt0, pt1, pt2 } = this.lumoraRules.paymentRule ?? {};
    return { PT0: pt0, PT1: pt1, PT2: pt2, PT5: undefined }[this.flowNow];
  }

  /** The figure stays what it was typed for: what leaves the account, or what arrives. */
  private udpatePT2AdhocCurrency(currency: string): void {
    const { side, typed } = this.road.state;
    const [destination, source] = [this.road.need('destination'), this.road.need('source')];
    // Picking the same currency again leaves amount and quote alone.
    if (currency === destination.currency) return;
    // Before enter, because quoteFor reads the destination from the road.
    this.road.set({ destination: { ...destination, currency } });
    // Once both currencies are the same, the figure counts as what arrives. With a source in USD,
    // a change from EUR to USD sets that side, while one from EUR to JPY keeps the side as it was.
    this.enter(source.currency === currency ? 'DESTINATION_ACCOUNT_CURRENCY' : side, typed);
  }

  protected get flowNow(): Flow {
    // adhocFlow comes first because the page for somebody new is filled in before there is a
    // destination. PT0 is merely what is left when nothing is known.
    return this.form.state.adhocFlow ?? this.road.state.destination?.flow ?? 'PT0';
  }

  private fieldsIn(part: Part): readonly FieldId[] {
    const { destination } = this.road.state;
    const { answers } = this.form.state;
    // Before the check of the destination, which somebody new doesn't have yet. The other parts
    // have no rows without one.
    if (part === 'adhoc') return adhocFields(this.flowNow, answers);
    if (!destination) return [];
    // A single currency is nothing to choose.
    if (part === 'currency') return destination.currencies.length > 1 ? ['transactionCurrencyCode'] : [];
    if (part === 'transfer') {
      const fields = transferFields(this.flowNow, this.transferRules);
      // Where the bank offers no speeds, there is nothing to choose.
      return fields.filter((id) => id !== 'paymentPriority' || this.optionsFor(id).length > 0);
    }
    return routeOf(destination) === 'FARTHREAD' ? farthreadFields : [];
  }

  private answerTo(id: FieldId): string {
    if (id === 'transactionCurrencyCode') return this.road.state.destination?.currency ?? '';
    return this.form.state.answers[id] ?? '';
  }

  private shownAnswer(id: FieldId): string {
    const answer = this.answerTo(id);
    if (!fieldOf(id).isChosen) return answer.trim();
    // The title of the chosen option. An answer that is no longer offered shows as none, and the
    // row then asks to choose.
    return this.optionsFor(id).find(({ payload }) => payload === answer)?.title ?? '';
  }

  private optionsFor(id: FieldId): readonly Option[] {
    return this.optionLists[id]?.() ?? [];
  }

  private priceOf = (way: string): string | undefined => this.feeOf(way, this.text.Txt_Free);

  /** Nothing where the bank doesn't tell it: only what costs zero is free. */
  private feeOf(way?: string, free?: string): string | undefined {
    const { priorities = [], routes = [], feeCurrency } = this.form.state.accounts ?? {};
    const fee =
      priorities.find(({ paymentPriority }) => paymentPriority === way)?.fee ??
      routes.find(({ route }) => route === way)?.fee;
    // The fee is a text, so '0' passes the first check and gives the word for free, '12.50' gives
    // money, and an untold fee stays undefined. Callers that pass no word get undefined for zero
    // as well.
    return fee && (Number(fee) > 0 ? this.money(feeCurrency, fee) : free);
  }

  private rows(part: Part) {
    return this.follow(() => this.fieldsIn(part).map((id) => this.rowOf(id)));
  }

  private allSaid(part: Part) {
    // A part without fields counts as said, since every is true of an empty list; a page with
    // nothing to ask doesn't hold the customer up.
    return this.follow(() =>
      this.fieldsIn(part).every((id) =>
        isValid(id, this.form.state.answers, this.flowNow, this.transferRules),
      ),
    );
  }

  private follow<View>(view: () => View): Observable<View> {
    // Serve as signals only: their values are dropped, and the view reads the state itself.
    const changes = [this.road.live(() => undefined), this.form.live(() => undefined)];
    return combineLatest(changes).pipe(map(view));
  }

  private rowOf(id: FieldId) {
    const { answers, left } = this.form.state;
    const titleText = this.text[`Lbl_${id}`];
    const { isChosen, isOptional, maxLength } = fieldOf(id);
    // The payee's own limit goes before the general one of the field.
    const most = id === 'additionalField' ? this.transferRules.additionalField?.most : undefined;
    // A field with choices carries no error; unanswered, it shows the invitation to choose.
    if (isChosen)
      return {
        dropdownTitle: titleText,
        dropdownValue: this.shownAnswer(id) || this.text.Txt_Choose,
        dropdownIcon: 'c-chevron-down',
        kvPayload: id,
      };
    // What may be left out is wrong only by what is typed.
    const isWrong =
      (isOptional || left.includes(id)) && !isValid(id, answers, this.flowNow, this.transferRules);
    return {
      ...fieldView({
        value: answers[id],
        hint: this.ownWords[`Hint_${id}`],
        error: isWrong ? this.faultOf(id) : undefined,
      }),
      titleText,
      maxLength: most ?? maxLength,
      kvPayload: id,
    };
  }

  private faultOf(id: FieldId): string | undefined {
    if (id === 'additionalField') {
      const words: Readonly<Record<string, string | undefined>> = this.abroadText;
      // The payee's record may name its own text, which wins even over the one for a missing
      // answer.
      const named = words[this.transferRules.additionalField?.errorLabel ?? ''];
      if (named) return named;
    }
    // Spaces alone count as missing, not as wrong.
    if (!this.form.state.answers[id]?.trim()) return this.text.Err_Missing;
    const { errMsg, lbl_ErrInvalidChars_BENEFICIARY_BANK_ADDRESS, lbl_Disclaimer_TAXID } = this.farthreadText;
    const faults = {
      nationalID: errMsg,
      beneAddress: lbl_ErrInvalidChars_BENEFICIARY_BANK_ADDRESS,
      bankCode: errMsg,
      taxId: lbl_Disclaimer_TAXID,
      remarks: this.flowNow === 'PT5' ? this.abroadText.Txt_CRB200_InvalidInput : this.text.Err_remarks,
    };
    // Fields without an entry above, or whose entry has no text, take the general Err_ text of
    // their id.
    return lookUp(faults, id, undefined) || this.ownWords[`Err_${id}`];
  }
}
