/*
 * Holds the state of one refund and turns it into what the pages show. findOverpaid begins the
 * road and puts the bank's finding on it, the pickers add reason and destination, and submit sends
 * the three together. The views cope with parts that are still absent, but summary and submit
 * demand them, so their pages must let in only a complete road. The order on the road links the
 * sending with isSubmitted and the reference in the summary.
 */
import { inject } from '@angular/core';
import { fillIn, spokenAccountNumber } from '#base/text';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import {
  CashRefunds,
  type Kind,
  kinds,
  nameOf,
  type Overpaid,
  type Party,
  type Reason,
  reasons,
  type Receipt,
} from './cash-refunds';
import { text } from './texts';

/**
 * Only order and kind are there from the start; the others arrive step by step, and isBegun and
 * isComplete go by their presence.
 */
interface Road {
  readonly order: Submission<Receipt>;
  /** The card from which the customer has come. */
  readonly cardId?: unknown;
  /** Of the destination. */
  readonly kind: Kind;
  readonly overpaid?: Overpaid;
  readonly reason?: Reason;
  readonly destination?: Party;
}

export class cashRefundFdm extends LumoraProviderBase {
  private readonly refunds = inject(CashRefunds);
  private readonly text = this.texts(text);
  /**
   * Each road gets a submission of its own, so a refund begun anew does not carry the finished
   * order of the last one.
   */
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope), kind: 'Card' }));

  isBegun = () => this.road.has('overpaid');
  isComplete = () => this.road.has('overpaid', 'reason', 'destination');
  isSubmitted = () => this.road.live(({ order }) => order.isDone);
  goesToCard = () => this.road.live(({ kind }) => kind === 'Card');
  goesToAccount = () => this.road.live(({ kind }) => kind === 'Account');

  /** Whoever begins again still means the card from which he has come. */
  findOverpaid({ params }: Entry) {
    // Read before begin replaces the state, or the earlier card would be lost. A card in the
    // params goes first; with neither, the bank is asked without one.
    const { cardId = this.road.state.cardId } = params;
    this.road.begin({ cardId });
    return this.load(this.refunds.overpaid(cardId), {
      ok: (overpaid) => {
        // This and the next case return before anything is set, so isBegun stays false and the
        // pickers remain closed.
        if (!overpaid) return 'none';
        if (overpaid.destinations.length === 0) return 'nowhere';
        // Starts on a kind that has something to offer: with A-1 as the only destination and that
        // an account, the account field shows first.
        const hasCard = overpaid.destinations.some(({ kind }) => kind === 'Card');
        this.road.set({ overpaid, kind: hasCard ? 'Card' : 'Account' });
        return 'found';
      },
    });
  }

  introduction = () =>
    this.road.live(({ overpaid }) => {
      // Can happen after a refusal, when the card is looked up again and nothing is overpaid any
      // more.
      if (!overpaid) return this.text.Txt_Nothing;
      const { card, currency, amount } = overpaid;
      const values = { amount: this.appUtils.formatCurrencyHelper(currency, amount), card: nameOf(card) };
      return fillIn(this.text.Txt_Overpaid, values);
    });

  getreasonHeader() {
    return this.road.live(({ reason }) => ({ chosen: reason && this.text[`Txt_Reason_${reason}`] }));
  }

  reasonOptions() {
    // The text key is made from the reason, as in Txt_Reason_PAID_TWICE, so a new reason needs a
    // text of that name.
    return reasons.map((reason) => ({
      title: this.text[`Txt_Reason_${reason}`],
      isChosen: reason === this.road.state.reason,
      payload: reason,
    }));
  }

  selectedReason({ payload: reason }: Tap<Reason>): void {
    this.road.set({ reason });
  }

  planChipOption() {
    const { kind } = this.road.state;
    return kinds.map((value) => ({ name: this.text[`Lbl_${value}`], value, checked: value === kind }));
  }

  /** The destination goes with the field that showed it. */
  selectedChip({ payload }: Tap<Selection>): void {
    // Matching against kinds turns the clicked item into a Kind; anything else gives undefined and
    // is ignored.
    const kind = kinds.find((one) => one === payload.clickedItem);
    // A tap on the chip already chosen keeps the destination. After a real change it has to go, or
    // a card picked earlier could be sent while the account field shows nothing chosen.
    if (kind && kind !== this.road.state.kind) this.road.set({ kind, destination: undefined });
  }

  getCCreasonHeader = () => this.destinationField('Card');
  getDepositAccountreasonHeader = () => this.destinationField('Account');
  cardOptions = () => this.destinationOptions('Card');
  accountOptions = () => this.destinationOptions('Account');

  selectedDestination({ payload: destination }: Tap<Party>): void {
    this.road.set({ destination });
  }

  summary() {
    const { card, currency, amount } = this.road.need('overpaid');
    // There is no reply before the order is sent, so the confirm sheet gets four rows, and a fifth
    // appears only with a reference.
    const { reference } = this.road.state.order.reply ?? {};
    return [
      { title: this.text.Lbl_Amount, value: this.appUtils.formatCurrencyHelper(currency, amount) },
      { title: this.text.Lbl_RefundFrom, value: nameOf(card) },
      { title: this.text.Lbl_RefundTo, value: nameOf(this.road.need('destination')) },
      { title: this.text.Txt_Reason_for_refund, value: this.text[`Txt_Reason_${this.road.need('reason')}`] },
      ...(reference ? [{ title: this.text.Lbl_Reference, value: reference }] : []),
    ];
  }

  /**
   * Takes the card from the bank's finding and not from cardId on the road, which may be undefined
   * when the customer came without a card.
   */
  submit() {
    const { card, amount } = this.road.need('overpaid');
    const refund = {
      cardId: card.accountId,
      amount,
      reason: this.road.need('reason'),
      beneficiary: this.road.need('destination').accountId,
    };
    return this.send(this.refunds.submit(refund), {
      once: this.road.state.order,
      ok: () => 'submitted',
      // The card is looked up again by its own id, so that the road has the present amount and
      // destinations if he tries once more.
      failed: (why) => {
        // He may have spent it, or had it back, elsewhere.
        this.road.lookAgain(this.refunds.overpaid(card.accountId), (overpaid) => ({ overpaid }));
        return refused(why, this.text);
      },
    });
  }

  /**
   * A destination of the other kind counts as not chosen, so the two fields never show the same
   * one. The spoken form is undefined until there is a choice.
   */
  private destinationField(kind: Kind) {
    return this.road.live(({ destination }) => {
      const chosen = destination?.kind === kind ? destination : undefined;
      const spoken = chosen && `${chosen.name.replaceAll('®', 'Registered')} ${this.spokenNumber(chosen)}`;
      return {
        chosen: chosen && nameOf(chosen),
        a11yUIUXAria: { dropdownValue: { ariaLabel: spoken } },
      };
    });
  }

  /**
   * Gives undefined before anything is found, but an empty list when no destination is of this
   * kind. The choice is recognised by accountId, because a fresh lookup makes new objects.
   */
  private destinationOptions(kind: Kind) {
    const { overpaid, destination } = this.road.state;
    return overpaid?.destinations
      .filter((one) => one.kind === kind)
      .map((one) => ({
        title: one.name,
        note: one.displayNumber,
        spokenNote: this.spokenNumber(one),
        isChosen: one.accountId === destination?.accountId,
        payload: one,
      }));
  }

  private spokenNumber({ kind, displayNumber }: Party): string {
    // If there is no text for the kind, '{digits}' serves as the pattern and the number is spoken
    // alone.
    return fillIn(lookUp(this.text, `Txt_A11Y_${kind}`, '{digits}'), {
      digits: spokenAccountNumber(displayNumber),
    });
  }
}
