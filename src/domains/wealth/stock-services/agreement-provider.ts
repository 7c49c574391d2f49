/*
 * Holds what a customer reads, accepts and declares before he may trade on a market, and sends it
 * to the bank. Loading the agreements starts the state with those that are due; opening one,
 * choosing Yes and acknowledging it adds its id to `given`. The answers about use, tax and
 * signature sit beside that in the same state. `wanted` narrows what is due by the tax answer, and
 * the list, the check before confirming and the request all go through it, so they agree on what
 * is being accepted.
 */
import { inject } from '@angular/core';
import { getDateString, now } from '#base/dates';
import { fillIn } from '#base/text';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { HeaderView } from '#lumora/engine/views';
import type { Selection } from '#lumora/primitives/core/selection';
import { a11yHeaderText } from '#lumora/providers/a11y';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView } from '#lumora/providers/views';
import { zoneAt } from '../shared/consent-time';
import { StockAgreementsApi } from '../shared/stock-agreements-api';
import {
  agreedTo,
  type Agreement,
  type AgreementId,
  agreementsDue,
  agreementsText,
  agreementText,
  asksInvestor,
  canConfirm,
  canOpen,
  consentTextIds,
} from '../stock-trade/public';
import * as tags from './tags';
import { tradeText } from './texts';

interface Agreeing {
  /** In the order in which he reads them. */
  readonly due: readonly Agreement[];
  /**
   * Acknowledged on these pages but not yet sent; the bank hears of them with `confirm`.
   */
  readonly given: readonly AgreementId[];
  readonly opened?: Agreement;
  /** What he says to the one that is open. */
  readonly isAgreed?: boolean;
  /** He uses the prices for himself, and not at work. */
  readonly isPrivate: boolean;
  /**
   * A yes takes the agreement for the US out of `wanted`.
   */
  readonly isTaxedInUS: boolean;
  readonly hasSigned: boolean;
  /**
   * Set only after the bank has accepted, and so it also serves as the guard of the success page.
   */
  readonly agreedAt?: Date;
  /**
   * Belongs to the state and not to a single tap, so repeated attempts to confirm go through the
   * same submission.
   */
  readonly agreeing: Submission;
}

/** What customers agree to before they trade on a market. */
export class StockAgreementsFdm extends LumoraProviderBase {
  private readonly stocks = inject(StockAgreementsApi);
  private readonly text = this.texts(tradeText);
  private readonly words = this.texts(agreementsText);
  private readonly terms = this.texts(agreementText);
  private readonly road = this.pageRoad((scope): Agreeing => ({
    due: [],
    given: [],
    isPrivate: true,
    isTaxedInUS: false,
    hasSigned: false,
    agreeing: new Submission(scope),
  }));

  checkTradeConsentStatus() {
    return this.load(this.stocks.retrieveCustomerAgreement(), {
      ok: (agreement) => {
        const due = agreementsDue(agreement);
        // Begins the state even when nothing is due, before the outcome sends him on.
        this.road.begin({ due });
        return due.length > 0 ? 'due' : 'given';
      },
    });
  }

  /** Who pays tax in the United States can't agree to its terms here, but to those of the other markets. */
  private get wanted(): readonly Agreement[] {
    const { due, isTaxedInUS } = this.road.state;
    // With a market other than the US also due, a customer taxed there can still confirm that one.
    // If the US agreement is the only one, nothing remains.
    return due.filter(({ id }) => id !== 'US' || !isTaxedInUS);
  }

  /**
   * The third argument of `map` is the narrowed list itself. `canOpen` therefore judges the
   * reading order without an agreement that was left out, which would otherwise have to be read
   * first.
   */
  agreements = () =>
    this.road.live(({ given }) =>
      this.wanted.map((agreement, _, due) => {
        const isGiven = given.includes(agreement.id);
        return {
          title: this.words[consentTextIds[agreement.id]],
          note: isGiven ? this.words.Txt_Given : this.words.Txt_ToRead,
          isChosen: isGiven,
          isDisabled: !canOpen(agreement, { due, given }),
          payload: agreement,
        };
      }),
    );

  openAgreement({ payload: opened }: Tap<Agreement>): void {
    // An agreement already given opens with Yes checked. For the others it must be undefined and
    // not false, since false would show No as already chosen.
    this.road.set({ opened, isAgreed: this.road.state.given.includes(opened.id) || undefined });
  }

  isReading = () => this.road.has('opened');

  /** Exchanges go by their initials. */
  getWESLDetailLabel = (): HeaderView => {
    const titleText = this.terms.Agreements[this.road.need('opened').id].Title;
    // Only the spoken header is changed, so that a screen reader spells the letters; the visible
    // title stays as it is.
    const spoken = titleText.replace('NYSE', 'N Y S E').replace('AMEX', 'A M E X ');
    return { titleText, a11yHeader: { headerText: a11yHeaderText(spoken) } };
  };

  paragraphs = () =>
    this.terms.Agreements[this.road.need('opened').id].Paragraphs.map((textValue) => ({ textValue }));

  agreementOpts = () =>
    this.road.live(({ isAgreed }) => [
      { name: this.text.Lbl_TradeNow_IFP_AgreementOpts_YES, value: 'YES', checked: isAgreed === true },
      { name: this.text.Lbl_TradeNow_IFP_AgreementOpts_NO, value: 'NO', checked: isAgreed === false },
    ]);

  /** Who takes back what he has agreed to has nothing more to confirm. */
  chooseAgreementOpt({ payload: { clickedItem } }: Tap<Selection>): void {
    const isAgreed = clickedItem === 'YES';
    const { given } = this.road.state;
    const { id } = this.road.need('opened');
    // No withdraws the id at once, without the button. Yes adds nothing here: that is left to
    // `acknowledge`, so leaving the page after Yes doesn't count as agreeing.
    this.road.set({ isAgreed, given: isAgreed ? given : given.filter((one) => one !== id) });
  }

  canAcknowledge = () => this.road.live(({ isAgreed }) => isAgreed === true);

  acknowledge(): void {
    const { given } = this.road.state;
    const { id } = this.road.need('opened');
    // Acknowledging an agreement a second time must not put its id in the list twice.
    if (!given.includes(id)) this.road.set({ given: [...given, id] });
  }

  // Exchanges of the United States ask more

  asksInvestor = () => this.road.live(({ due }) => asksInvestor(due));

  uses = () =>
    this.road.live(({ isPrivate }) => [
      { name: this.text.Txt_Private, value: 'private', checked: isPrivate },
      { name: this.text.Txt_Professional, value: 'professional', checked: !isPrivate },
    ]);

  chooseUse({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ isPrivate: clickedItem === 'private' });
  }

  isProfessional = () => this.road.live(({ isPrivate }) => !isPrivate);

  getTaxResidentSelection = () =>
    this.road.live(({ isTaxedInUS }) => [
      { name: this.text.Btn_USTaxResident_Yes, value: 'Yes', checked: isTaxedInUS },
      { name: this.text.Btn_USTaxResident_No, value: 'No', checked: !isTaxedInUS },
    ]);

  chooseTaxResidence({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ isTaxedInUS: clickedItem === 'Yes' });
  }

  isTaxedInUS = () => this.road.live(({ isTaxedInUS }) => isTaxedInUS);

  signature = () => this.road.live(({ hasSigned }) => consentView(this.words.Txt_Signature, hasSigned));

  sign({ payload: { checked: hasSigned } }: BoxTap): void {
    this.road.set({ hasSigned });
  }

  /**
   * The narrowed list replaces `due`, so an agreement that was left out needn't be given. The
   * length is checked as well, because with the US alone due and a yes to US tax there is nothing
   * to confirm.
   */
  canConfirm = () =>
    this.road.live((state) => this.wanted.length > 0 && canConfirm({ ...state, due: this.wanted }));

  confirm() {
    // Built from `wanted`, so a US agreement acknowledged before he answered yes to the tax
    // question isn't sent.
    const plan = this.stocks.updateCustomerAgreement(agreedTo(this.wanted));
    return this.send(plan, {
      once: this.road.state.agreeing,
      ok: () => {
        // The moment is taken from the device when the answer arrives, not from the bank's reply.
        this.road.set({ agreedAt: now() });
        return 'agreed';
      },
      failed: (why) => this.refused(why),
    });
  }

  hasAgreed = () => this.road.has('agreedAt');

  getTradeUpdateConsentContent = () => {
    // Date, time and zone come from the one stored moment, so they fit together however late the
    // page is drawn.
    const time = this.road.need('agreedAt');
    return fillIn(this.text.Txt_ConsentSuccess_Desc, {
      date: getDateString(time, 'DD MMM YYYY'),
      time: getDateString(time, 'HH:mm:ss'),
      zone: zoneAt(time),
    });
  };

  // What the analytics hear

  agreementOptTag = ({ clickedItem }: Selection) =>
    tags.agreementGiven(
      `agreement:${clickedItem === 'YES' ? this.text.Lbl_TradeNow_IFP_AgreementOpts_YES : this.text.Lbl_TradeNow_IFP_AgreementOpts_NO}`,
    );
  acknowledgeTag = () => tags.agreementGiven(this.text.Lbl_TradeNow_IFP_Signature_Detail_Btn);

  private refused(why: CallFailure) {
    // Falls back to the general text when the failure has none of its own, so the error sheet is
    // given a reason either way. The key must match the `refused` outcome of the page.
    return { key: 'refused', args: { reason: reasonIn(why, this.words) ?? this.words.Err_Agree } } as const;
  }
}
