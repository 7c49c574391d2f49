/*
 * Drives the letters flow behind the pages: it keeps what the customer has chosen, asks the bank
 * through CardLetters and answers with outcome names. State lies in two places. The road holds the
 * kind of letter, the cards and the ticked one; the draft begins once the bank has told the
 * details, and holds them with the addressee, the consent and the submission. The order is
 * chooseType, tickCard, proceed, the edits of the details page and then issue, each step relying
 * on what the earlier ones stored.
 */
import { inject } from '@angular/core';
import { filter, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn, spokenAccountNumber } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { Submission } from '#core/step-up/submission';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView, refused } from '#lumora/providers/views';
import {
  canAddress,
  CardLetters,
  type IssuedLetter,
  type LetterCard,
  type LetterDetail,
  type LetterType,
  letterTypes,
  nameOf,
  NOT_CLEARED,
} from './card-letters';
import { cardsClick, cardsView, detailsClick, detailsView, failedView, noCardView, typeClick } from './tags';
import { detailsText, errorText, listText } from './texts';

/**
 * What is settled before the bank is asked for details. The ticked card is one of the objects in
 * cards, not a copy, since the two are compared by identity.
 */
interface Road {
  readonly type: LetterType;
  readonly cards?: readonly LetterCard[];
  readonly card?: LetterCard;
}

/**
 * Lasts from the details to the result page, which reads the bank's reply from order.
 */
interface Draft {
  readonly order: Submission<IssuedLetter>;
  readonly detail?: LetterDetail;
  readonly addressee: string;
  /** The customer has verified the details. */
  readonly hasAgreed: boolean;
}

const icons = { CardClearance: 'c-check', CardLiability: 'c-document' } as const;

export class LettersFdm extends LumoraProviderBase {
  private readonly letters = inject(CardLetters);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(listText);
  private readonly detailsText = this.texts(detailsText);
  private readonly errorText = this.texts(errorText);
  /**
   * CardLiability is only the value before chooseType has run. It spares the readers of type a
   * check for undefined.
   */
  private readonly road = this.pageRoad((): Road => ({ type: 'CardLiability' }));
  /**
   * Supplies what proceed leaves out when it begins a draft with the detail alone. The box starts
   * unticked, so the customer must agree even where the default addressee already fits.
   */
  private readonly draft = this.pageRoad((scope): Draft => ({
    order: new Submission(scope),
    addressee: this.detailsText.Txt_Addressee,
    hasAgreed: false,
  }));

  hasCards = () => this.road.has('cards');
  hasCard = () => this.road.has('card');
  hasDetail = () => this.draft.has('detail');
  isIssued = () => this.draft.live(({ order }) => order.isDone);
  hasPaper = () => this.draft.live(({ order }) => order.reply?.pdfBinary !== undefined);

  // Which letter, and about which card

  letterTypes = () =>
    letterTypes.map((type) => ({
      title: this.text[`Lbl_${type}`],
      note: this.text[`Txt_${type}`],
      imageIcon: icons[type],
      payload: type,
    }));

  /**
   * Begins the road anew instead of setting the type, so that cards and a tick from another kind
   * of letter don't linger. The type is stored before the call because the error sheets choose
   * their words by it. An empty list answers "noCard" without storing any cards.
   */
  chooseType({ payload: type }: Tap<LetterType>) {
    this.road.begin({ type });
    return this.load(this.letters.getCards(type), {
      ok: (cards) => {
        if (cards.length === 0) return 'noCard';
        this.road.set({ cards });
        return 'cards';
      },
    });
  }

  /**
   * The payload is the card object itself, which tickCard stores, and so isChosen can find it
   * again by identity. Before the cards are loaded the result is undefined, not an empty list.
   */
  cardOptions = () =>
    this.road.live(({ cards, card }) =>
      cards?.map((one) => ({
        title: one.name,
        note: this.about(one, one.displayNumber),
        spokenNote: this.about(
          one,
          fillIn(this.text.Txt_A11Y_Card, { digits: spokenAccountNumber(one.displayNumber) }),
        ),
        isChosen: one === card,
        payload: one,
      })),
    );

  /**
   * A closed card with the number "•••• 0093" reads "•••• 0093 · " followed by Txt_Closed. The
   * spoken note goes through here too, so the hint is also heard.
   */
  private about({ isClosed }: LetterCard, number: string): string {
    return isClosed ? `${number} · ${this.text.Txt_Closed}` : number;
  }

  /** A second tap unticks the card. */
  tickCard({ payload: card }: Tap<LetterCard>): void {
    // With card A ticked, a tap on B stores B, so at most one card is ticked. A tap on B again
    // stores undefined, which disables the button through hasCard.
    this.road.set({ card: card === this.road.state.card ? undefined : card });
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.text['Lbl_T&C'], docUrl: this.text.Tc_Letters_Link });
  }

  /** A closed step-up leads nowhere. */
  proceed() {
    // Both are read before the step-up, so the request is for the card and the type chosen at the
    // tap, even if the road changes while the customer confirms.
    const { type } = this.road.state;
    const card = this.road.need('card');
    return this.stepUp('lettersProceed').pipe(
      filter(Boolean),
      switchMap(() =>
        this.load(this.letters.getCardLetterDetails(card, type), {
          ok: (detail) => {
            // A new draft for each set of details keeps the addressee, the consent and the
            // finished order of an earlier letter out of this one.
            this.draft.begin({ detail });
            return 'success' as const;
          },
          // The code CARD_NOT_CLEARED leads to "unavailable" only for a clearance letter. With a
          // liability letter the same code goes through refused, like any other failure.
          failed: (why) =>
            type === 'CardClearance' && why.customCode === NOT_CLEARED
              ? 'unavailable'
              : refused(why, this.errorText),
        }),
      ),
    );
  }

  // What the letter says

  getLetterValidationDetailsHeaderText = () =>
    this.road.live(({ type }) =>
      type === 'CardClearance'
        ? this.detailsText.Txt_Card_Clearance_Details
        : this.detailsText.Txt_Card_Liability_Details,
    );

  /**
   * Amounts in several currencies share one row, joined by " · "; an empty list gives an empty
   * value. Rows without a value stay in the list, unlike in issuedDetails.
   */
  letterDetails() {
    const { customerName, card, asOf, owed } = this.draft.need('detail');
    const text = this.detailsText;
    return [
      { title: text.Lbl_Name, value: customerName },
      { title: text.Lbl_Card, value: nameOf(card) },
      { title: text.Lbl_AsOf, value: showDay(asOf) },
      {
        title: text.Txt_Card_Liability_CreditAmount,
        value: owed
          .map(({ currencyCode, creditAmount }) =>
            this.appUtils.formatCurrencyHelper(currencyCode, creditAmount),
          )
          .join(' · '),
      },
    ];
  }

  /**
   * The error is worked out from the current text at each read, so it goes as soon as the text
   * fits: 60 characters after trimming pass, while 61, or blanks alone, bring Err_Addressee.
   */
  addresseeField = () =>
    this.draft.live(({ addressee: value }) =>
      fieldView({ value, error: canAddress(value) ? undefined : this.detailsText.Err_Addressee }),
    );

  /**
   * Stores the text as typed, blanks included. Trimming is left to those who check, send or show
   * it, so the field doesn't change while the customer types.
   */
  enterAddressee({ payload: addressee }: Tap<string>): void {
    this.draft.set({ addressee });
  }

  getLetterDetailsRadioTxt = () =>
    this.draft.live(({ hasAgreed }) => consentView(this.detailsText.Txt_Letter_RadioTxt, hasAgreed));

  agree({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.draft.set({ hasAgreed });
  }

  /**
   * Uses the same check as addresseeField, so the button is never enabled while the field has an
   * error.
   */
  lettersProceedBtnValidation = () =>
    this.draft.live(({ hasAgreed, addressee }) => hasAgreed && canAddress(addressee));

  // The letter

  issue() {
    // The addressee is taken once, at the tap. The bank gets it trimmed, and the same value is put
    // back when the letter is issued.
    const { order, addressee } = this.draft.state;
    const whereToLook = { text: this.detailsText.Txt_WhereToLook };
    return this.send(this.letters.issue(this.draft.need('detail'), addressee.trim(), whereToLook), {
      once: order,
      // Runs once the bank has issued the letter. Without the restored addressee, issuedDetails
      // could name somebody other than the one the bank was given.
      ok: () => {
        // He may have typed on meanwhile.
        this.draft.set({ addressee });
        // Reads the reply from the draft's order, so the submission must hold it by now. Nobody
        // waits for the phone here: with no PDF, or one that can't be shown, the outcome is still
        // "issued".
        this.showLetter();
        return 'issued';
      },
      failed: (why) => refused(why, this.errorText),
    });
  }

  /** Where the bank has not sent the letter along. */
  whereItIs = () =>
    this.draft.live(({ order }) => (order.reply?.pdfBinary ? undefined : this.detailsText.Txt_NoPaper));

  /**
   * Rows without a value drop out, such as the reference when the bank sends none.
   */
  issuedDetails() {
    const text = this.detailsText;
    return [
      { title: text.Lbl_Letter, value: this.text[`Lbl_${this.road.state.type}`] },
      { title: text.Lbl_Card, value: nameOf(this.draft.need('detail').card) },
      { title: text.Lbl_Addressee, value: this.draft.state.addressee.trim() },
      { title: text.Lbl_Reference, value: this.draft.state.order.reply?.reference },
    ].filter(({ value }) => value);
  }

  /**
   * Called by issue and again by the button of the result page. It reads the stored reply, so
   * opening the letter a second time asks the bank for nothing.
   */
  showLetter(): void {
    const { reference = '', pdfBinary } = this.draft.state.order.reply ?? {};
    if (!pdfBinary) return;
    const pdfHeaderLabel = this.text[`Lbl_${this.road.state.type}`];
    // With the label "Card Letter" and the reference "R1" the file is "Card Letter R1.pdf".
    // Without a reference, trim removes the blank that is left over and it is "Card Letter.pdf".
    this.phone
      .r47GetPDFObservable(pdfBinary, {
        pdfHeaderLabel,
        pdfFileName: `${`${pdfHeaderLabel} ${reference}`.trim()}.pdf`,
        isLumora: 'YES',
      })
      .subscribe({ error: () => this.toast(this.detailsText.Txt_NotShown) });
  }

  // Why there is none

  getLettersCardListErrorBodyText = () => this.reason('Hdr_LettersCardListErr');
  getLetterDetailsErrorBodyText = () => this.reason('Hdr_LetterDetailsErr');
  getSomethingWentWrongBodyText = () => this.reason('Hdr_SomethingWrongErr');

  /**
   * The texts for a liability letter have the same key with a 1 at the end: Hdr_SomethingWrongErr
   * for clearance, Hdr_SomethingWrongErr1 for liability. "as const" keeps the exact key in the
   * type, so it can be checked against the texts.
   */
  private reason(key: 'Hdr_LettersCardListErr' | 'Hdr_LetterDetailsErr' | 'Hdr_SomethingWrongErr'): string {
    return this.errorText[this.road.state.type === 'CardClearance' ? key : (`${key}1` as const)];
  }

  // What analytics hear

  clickTypeSiteCatalyst = typeClick;
  /**
   * These are functions because the type isn't known when the provider is created; each reads it
   * from the road when the tag is needed.
   */
  getCardListSiteCatalyst = () => cardsView(this.road.state.type);
  getCardListErrSiteCatalyst = () => noCardView(this.road.state.type);
  lettersCommonErrSiteCatalyst = () => failedView(this.road.state.type);
  clickProceedSiteCatalyst = () => cardsClick(this.road.state.type, 'Proceed');
  clickCancelSiteCatalyst = () => cardsClick(this.road.state.type, 'Cancel');
  getCardDetailsSiteCatalyst = () => detailsView(this.road.state.type);
  toDownloadPdfSiteCatalyst = () => detailsClick(this.road.state.type);
}
