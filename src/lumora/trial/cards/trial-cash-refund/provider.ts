/*
 * Keeps the state of a refund request and makes its two service calls, the lookup of the overpaid
 * amount and the submission. The lookup begins the flow; the choices of reason, kind and
 * destination then fill one shared `Refund` record, from which fields, options and summary are
 * derived. A destination is valid only for the kind chosen, so changing the kind clears it.
 * Methods that use `need` rely on the earlier steps having been taken.
 */
import type { Decimal } from '#base/money';
import { fillIn, spokenAccountNumber } from '#base/text';
import type { ServiceReply } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { text } from './texts';

/**
 * Each value is part of a text key, such as `Txt_Reason_PAID_TWICE`, so a new reason needs a text
 * of that name. The order is the one in the picker.
 */
const reasons = ['PAID_TWICE', 'WRONG_AMOUNT', 'WRONG_CARD', 'MERCHANT'] as const;
/**
 * Also part of text keys, `Lbl_…` and `Txt_A11Y_…`, and compared with the `kind` of the
 * destinations that the service sends.
 */
const kinds = ['Card', 'Account'] as const;

type Reason = (typeof reasons)[number];
type Kind = (typeof kinds)[number];

interface Party {
  readonly kind: Kind;
  readonly accountId: string;
  readonly name: string;
  readonly displayNumber: string;
}

interface Overpaid {
  readonly card: Party;
  readonly currency: string;
  readonly amount: Decimal;
  readonly destinations: readonly Party[];
}

interface Receipt {
  readonly reference: string;
}

interface Refund {
  readonly order: Submission<Receipt>;
  /**
   * Not optional, unlike the choices: a flow starts with 'Card', so one chip is checked from the
   * beginning.
   */
  readonly kind: Kind;
  readonly overpaid?: Overpaid;
  readonly reason?: Reason;
  readonly destination?: Party;
  readonly receipt?: Receipt;
}

const nameOf = ({ name, displayNumber }: Party) => `${name} ${displayNumber}`;

export class CashRefundFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);
  private readonly refund = this.flow((scope): Refund => ({ order: new Submission(scope), kind: 'Card' }));

  /**
   * The kind isn't asked for, since it has a value from the start and the destination fits it.
   */
  isComplete = () => this.refund.has('reason', 'destination');
  isSubmitted = () => this.refund.has('receipt');
  goesToCard = () => this.refund.live(({ kind }) => kind === 'Card');
  goesToAccount = () => this.refund.live(({ kind }) => kind === 'Account');

  findOverpaid() {
    return this.load(
      this.lumoraController.post<ServiceReply<Overpaid | null>>('trialCashRefund', 'overpaid'),
      {
        ok: (overpaid) => {
          // A reply of null is stored as undefined, the same as before the lookup, and leads to
          // the outcome 'none'.
          this.refund.begin({ overpaid: overpaid ?? undefined });
          return overpaid ? 'found' : 'none';
        },
      },
    );
  }

  isBegun = () => this.refund.has('overpaid');

  introduction() {
    const { card, currency, amount } = this.refund.need('overpaid');
    const values = { amount: this.appUtils.formatCurrencyHelper(currency, amount), card: nameOf(card) };
    return fillIn(this.text.Txt_Overpaid, values);
  }

  getreasonHeader() {
    // Without a reason `chosen` stays undefined, and no text is looked up.
    return this.refund.live(({ reason }) => ({ chosen: reason && this.text[`Txt_Reason_${reason}`] }));
  }

  reasonOptions() {
    return reasons.map((reason) => ({
      title: this.text[`Txt_Reason_${reason}`],
      isChosen: reason === this.refund.state.reason,
      payload: reason,
    }));
  }

  chooseReason({ payload: reason }: Tap<Reason>): void {
    this.refund.set({ reason });
  }

  planChipOption() {
    const { kind } = this.refund.state;
    return kinds.map((value) => ({ name: this.text[`Lbl_${value}`], value, checked: value === kind }));
  }

  /** What is sent is what shows: a destination of the other kind goes with its field. */
  chooseKind({ payload }: Tap<Selection>): void {
    // Finding the item among `kinds` both checks it and narrows its type. An unknown item changes
    // nothing, and neither does a tap on the kind already chosen, which therefore keeps its
    // destination.
    const kind = kinds.find((one) => one === payload.clickedItem);
    if (kind && kind !== this.refund.state.kind) this.refund.set({ kind, destination: undefined });
  }

  destinationField() {
    return this.refund.live(({ destination }) => ({ chosen: destination && nameOf(destination) }));
  }

  /**
   * Offers only destinations of the current kind. The chosen one is recognised by identity, which
   * works because the payload is the very object from the list.
   */
  destinationOptions() {
    const { overpaid, kind, destination } = this.refund.state;
    return overpaid?.destinations
      .filter((one) => one.kind === kind)
      .map((one) => ({
        title: one.name,
        note: one.displayNumber,
        spokenNote: fillIn(this.text[`Txt_A11Y_${kind}`], {
          digits: spokenAccountNumber(one.displayNumber),
        }),
        isChosen: one === destination,
        payload: one,
      }));
  }

  chooseDestination({ payload: destination }: Tap<Party>): void {
    this.refund.set({ destination });
  }

  summary() {
    const { currency, amount } = this.refund.need('overpaid');
    // Present only after a successful submission, so the confirmation shows three rows and the
    // result page four.
    const { receipt } = this.refund.state;
    return [
      { title: this.text.Lbl_Amount, value: this.appUtils.formatCurrencyHelper(currency, amount) },
      { title: this.text.Lbl_RefundTo, value: nameOf(this.refund.need('destination')) },
      {
        title: this.text.Txt_Reason_for_refund,
        value: this.text[`Txt_Reason_${this.refund.need('reason')}`],
      },
      ...(receipt ? [{ title: this.text.Lbl_Reference, value: receipt.reference }] : []),
    ];
  }

  submit() {
    const { card, amount } = this.refund.need('overpaid');
    const beneficiary = this.refund.need('destination').accountId;
    // Takes the ids and the reason from the state at the time of the call; the object given here
    // is what the request receives as `refund`.
    const plan = this.steps
      .given({ cardId: card.accountId, amount, beneficiary, reason: this.refund.need('reason') })
      .request(
        (refund) => this.lumoraController.post<ServiceReply<Receipt>>('trialCashRefund', 'submit', refund),
        {
          whereToLook: 'accounts',
        },
      );
    // The submission in `once` comes from the flow's state, so a second call in the same flow
    // passes the same one.
    return this.send(plan, {
      once: this.refund.state.order,
      ok: (receipt) => {
        // Has to come before the return, because the page for 'submitted' checks `isSubmitted`.
        this.refund.set({ receipt });
        return 'submitted';
      },
      failed: (why) => refused(why, this.text),
      unknown: () => 'unknown',
    });
  }

  finish(): void {
    this.leave();
  }
}
