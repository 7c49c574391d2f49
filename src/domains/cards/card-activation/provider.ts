import { inject } from '@angular/core';
import { map, of, switchMap, take } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { fillIn } from '#base/text';
import { ProfileApi } from '#business/api/profile-api';
import type { CallFailure } from '#core/calls/failure';
import { E2EThinService } from '#core/device/e2e-thin-service';
import { Submission } from '#core/step-up/submission';
import { CardInHand, type ManagedCard } from '#domains/cards/manage-cards/public';
import type { HeaderView } from '#lumora/engine/views';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused, secretView } from '#lumora/providers/views';
import { DebitCardChecks } from '../shared/debit-card-checks';
import { CardActivations } from './card-activations';
import { CardPin } from './card-pin';
import {
  atmCardHeaderText,
  cardText,
  debitCardText,
  pinText,
  successText,
  text,
  unknownCardText,
} from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever activates a card has to know its security code. Otherwise its date will do. */
    'ktrefresh-cardactivation-cvv': { readonly showCvvPage?: boolean };
    /** The bank knows a card that has come by post by the number that its holder types. */
    activatesCardsByNumber: boolean;
  }
}

const cvvLength = 3;

/** For these the customer has to choose another PIN. */
const pinFaults = ['BAD_PIN', 'PINS_DIFFER', 'WEAK_PIN'];

interface Activation {
  readonly order: Submission<FormReply>;
  readonly waiting: readonly ManagedCard[];
  /** He has come from the pages of this card. */
  readonly isFromCard?: boolean;
  /** It is in the customer's hand. */
  readonly isChosen?: true;
  /** Encrypted, and missing while it can't be right. */
  readonly typedCvv?: string;
  /** The encrypted code, once the bank has found it right. */
  readonly cvv?: string;
  readonly cvvError?: string;
  readonly typedDate?: string;
  /** As "0829", once the bank has found it right. */
  readonly date?: string;
  readonly dateError?: string;
  readonly hasPin?: true;
}

/** A debit card that has come by post is taken into use, with a PIN of the customer's own. */
export class CardActivationFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly activations = inject(CardActivations);
  private readonly checks = inject(DebitCardChecks);
  private readonly profiles = inject(ProfileApi);
  private readonly secrets = inject(E2EThinService);
  private readonly text = this.texts(text);
  private readonly cardText = this.texts(cardText);
  private readonly unknownCardText = this.texts(unknownCardText);
  private readonly successText = this.texts(successText);
  private readonly debitCardText = this.texts(debitCardText);
  private readonly atmCardText = this.texts(atmCardHeaderText);
  private readonly pinText = this.texts(pinText);
  private readonly pin = new CardPin(this.text);
  private readonly road = this.pageRoad((scope): Activation => ({
    order: new Submission(scope),
    waiting: [],
  }));

  isChosen = () => this.road.has('isChosen');
  hasPin = () => this.road.has('hasPin');
  isActivated = () => this.road.live(({ order }) => order.isDone);

  /** Whoever comes for one card, or has only one to activate, goes straight on with it. */
  begin({ params: { cardId } }: Entry) {
    return this.inHand.ownCards().pipe(
      take(1),
      map((cards) => {
        const inState = (wanted: ManagedCard['state']) => cards.filter(({ state }) => state === wanted);
        const known = inState('INACTIVE');
        // Where the profile doesn't say how a card stands, the bank does.
        const waiting = known.length > 0 ? known : inState('UNKNOWN');
        this.road.begin({ waiting, isFromCard: cardId !== undefined });
        // The bank knows these also before the profile does.
        if (this.rule('activatesCardsByNumber')) return 'byNumber';
        if (waiting.length === 0) return 'none';
        const isOnlyOne = cardId === undefined && waiting.length === 1;
        const card = waiting.find((one) => isOnlyOne || one.cardId === cardId);
        return card ? this.chooseCard({ payload: card }) : 'several';
      }),
    );
  }

  localCardActivationCardlisting = () =>
    this.road.live(({ waiting }) =>
      waiting.map((card) => ({
        title: card.title,
        note: card.number,
        imageIcon: 'c-card',
        payload: card,
      })),
    );

  chooseCard({ payload: card }: Tap<ManagedCard>) {
    this.inHand.take(card);
    const { waiting, isFromCard } = this.road.state;
    this.road.begin({ waiting, isFromCard, isChosen: true });
    return this.asksForCvv ? 'cvv' : 'date';
  }

  header(): HeaderView {
    if (!this.inHand.card.isAtmCard)
      return { titleText: this.debitCardText.Hdr_cardactvnlocal_activate_debit_card };
    const { Hdr_cardactvnlocal_activate_atm_card: titleText, Lbl_A11Y_Collapse_Button: ariaLabel } =
      this.atmCardText;
    return { titleText, a11yHeader: { leftIcon: { ariaLabel } } };
  }

  // The security code

  cvvQuestion = () => fillIn(this.text.Txt_Cvv, { card: this.cardName });

  cvvField = () =>
    this.road.live(({ cvvError: error }) =>
      secretView({ hint: this.text.Txt_CvvHint, error, isNumeric: true, isWiped: error !== undefined }),
    );

  hasCvv = () => this.road.has('typedCvv');

  validateCvv({ payload: cvv }: Tap<string>): void {
    const typedCvv = cvv.length === cvvLength ? this.secrets.encryptCVV2(cvv) : undefined;
    this.road.set({ typedCvv, cvvError: undefined });
  }

  leaveCvv(): void {
    this.road.set({ typedCvv: undefined });
  }

  selectedCardCvvVerify() {
    const cvv = this.road.need('typedCvv');
    this.road.set({ typedCvv: undefined });
    return this.load(this.checks.getVerifyCvvJwsCall(this.inHand.card.cardId, cvv), {
      ok: () => {
        this.road.set({ cvv });
        return 'right';
      },
      failed: (why) => {
        this.road.set({ cvvError: this.reasonOf(why) });
        return 'wrong';
      },
    });
  }

  // The date

  dateQuestion = () => fillIn(this.text.Txt_Date, { card: this.cardName });

  dateField = () =>
    this.road.live(({ typedDate: value, dateError: error }) =>
      fieldView({ value, hint: this.text.Txt_DateHint, error }),
    );

  enterDate({ payload: typedDate }: Tap<string>): void {
    this.road.set({ typedDate, dateError: undefined });
  }

  leaveDate(): void {
    this.road.set({ typedDate: undefined });
  }

  checkExpiryDate() {
    const date = this.road.state.typedDate?.replace(/\D/g, '') ?? '';
    if (!/^(0[1-9]|1[0-2])\d\d$/.test(date)) return of(this.blameDate(this.text.Err_Date));
    return this.load(this.activations.chooseCard(this.inHand.card.cardId, date), {
      ok: () => {
        this.road.set({ date });
        return 'right';
      },
      failed: (why) => this.blameDate(this.reasonOf(why)),
    });
  }

  private blameDate(dateError?: string): 'wrong' {
    this.road.set({ dateError });
    return 'wrong';
  }

  // The PIN

  isProven = () => this.road.live(({ isChosen, cvv, date }) => isChosen === true && Boolean(cvv ?? date));

  pinQuestion = this.pin.question;
  isTypedHere = this.pin.isTypedHere;
  isTypedOnPhone = this.pin.isTypedOnPhone;
  openKeyboard = this.pin.openKeyboard;
  pinField = this.pin.typed.firstField;
  repeatField = this.pin.typed.secondField;
  enterPin = this.pin.typed.typeFirst;
  leavePin = this.pin.typed.leaveFirst;
  repeatPin = this.pin.typed.typeSecond;
  leaveRepeat = this.pin.typed.leaveSecond;
  isPinReady = this.pin.isReady;

  /** Also for whoever comes back to choose another one. */
  beginPin(): void {
    this.pin.begin();
  }

  /** The customer has left the page. Only on his way to the review does he need the secrets again. */
  resetCFCAInput(): void {
    this.pin.removeKeyboard();
    if (!this.road.state.hasPin) this.forgetSecrets();
  }

  takePin() {
    return this.pin.take().pipe(
      map((isWhole) => {
        if (!isWhole) return 'goOn';
        this.road.set({ hasPin: true });
        return 'taken';
      }),
    );
  }

  // The activation

  /** From the review. The security code is still good. */
  chooseOtherPin(): void {
    this.road.set({ hasPin: undefined });
  }

  /** Who still has his PIN in hand has gone elsewhere, on a way that may keep the road's state. */
  leaveReview(): void {
    if (this.road.state.hasPin) this.forgetSecrets();
  }

  getCardActivationCardNum = () => [{ title: this.cardText.Lbl_CardActvn_card_number, value: this.cardName }];
  getCardNumCardActivationLoc = () => [
    { title: this.successText.Lbl_CardActvnLocal_card_number, value: this.cardName },
  ];

  /** To what the customer can do with the card now. */
  onClickDoneCardActivation() {
    if (this.road.state.isFromCard) return 'leave';
    return this.rule('isFlashDcEnabled') ? 'KTRefreshFlash' : 'ManageCards';
  }

  cardToServe = () => ({ cardId: this.inHand.card.cardId });

  confirmCardActivation() {
    return this.load(this.activations.chooseCard(this.inHand.card.cardId, this.road.state.date), {
      ok: ({ fek, fekName }) => ({ fek, fekName }),
      failed: (why) => {
        // He may have activated it elsewhere.
        this.refreshProfile();
        return this.refuse(why);
      },
    }).pipe(switchMap((answer) => ('key' in answer ? of(answer) : this.activate(answer))));
  }

  private activate(key: FlowKey) {
    const { cvv, order } = this.road.state;
    return this.send(this.activations.confirmCardActivation(key, { ...this.pin.sealed, cvv }), {
      once: order,
      spent: () => this.forgetSecrets(),
      ok: () => {
        this.inHand.showStatus('ACT');
        this.profiles.refreshPhone();
        return 'success';
      },
      failed: (why) => this.refuse(why),
    });
  }

  private forgetSecrets(): void {
    this.pin.forget();
    this.road.set({ cvv: undefined, date: undefined, hasPin: undefined });
  }

  private get asksForCvv(): boolean {
    return (this.rule('ktrefresh-cardactivation-cvv') || undefined)?.showCvvPage === true;
  }

  private get cardName(): string {
    const { title, number } = this.inHand.card;
    return `${title} ${number}`;
  }

  private refuse(why: CallFailure) {
    const isUnknown = why.customCode === 'CARD_NOT_RECOGNISED';
    const key = pinFaults.includes(why.customCode) ? 'otherPin' : isUnknown ? 'notRecognised' : 'refused';
    return { key, args: { reason: this.reasonOf(why) } } as const;
  }

  private reasonOf(why: CallFailure): string | undefined {
    const isOfPin = pinFaults.includes(why.customCode);
    const words = {
      ...this.text,
      Err_CARD_NOT_RECOGNISED: this.unknownCardText.Lbl_CardActvn_error_msg,
      Err_WEAK_PIN: this.pinText.Msg_ATM_PIN_WEAKPIN,
    };
    const otherwise = isOfPin
      ? this.pinText.Txt_ResetPin_Error_content
      : this.cardText.Txt_CardActvn_Page300_Error_content;
    return refused(why, words, otherwise).args?.reason;
  }
}
