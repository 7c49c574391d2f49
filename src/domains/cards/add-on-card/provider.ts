/*
 * Collects two signatures and a consent for an add-on card, sends the application, and ends it
 * when the customer leaves or the session runs out. Everything is shared through `road`:
 * `chooseSigner` sets whose turn it is, drawing or typing fills a draft, and `eSignOutputSign`
 * moves the draft into `signatures` under that signer. `canSubmit` watches the signatures and the
 * consent, and `aosFinalSubmit` sends them and records `isIssued`. That record separates a sent
 * application from an open one, which leaving or the end of the session may still decline.
 */
import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { accountLabel, fillIn } from '#base/text';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, fieldView, type Line, refused } from '#lumora/providers/views';
import type { Signer } from './add-on-cards';
import { PCODES } from './base-cards';
import { AddOnCardDocuments } from './document-provider';
import { consentText, consentWithoutPartnerText } from './texts';
import { writtenSignature } from './written-signature';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers agree to what a partner hears only where their card has one. */
    isHkAosEnabled: boolean;
    /** Leaving ends the application. Otherwise the bank keeps it for another day. */
    isConsentEnabled: boolean;
  }
}

/** What both agree to, as the market words it. */
interface Consent {
  readonly question: string;
  readonly answer: string;
}

/** The session is about to end. */
const sessionEnds: readonly number[] = [
  lumoraNotificationCodes.SESSION_EXTENSION_CANCEL,
  lumoraNotificationCodes.SESSION_EXTENSION_CLOSE,
  lumoraNotificationCodes.SESSION_EXTENSION_TIMEOUT,
];

/** Somebody else gets a card on the customer's account. Here: both sign, and hear what comes of it. */
export class AddOnCardFdm extends AddOnCardDocuments {
  /**
   * Both wordings are held from the start, and `EsignAOS` picks one by the card whenever it is
   * asked.
   */
  private readonly consents = this.texts(consentText);
  private readonly consentsWithoutPartner = this.texts(consentWithoutPartnerText);

  /**
   * The subscription belongs in the constructor because `inject` and `takeUntilDestroyed` without
   * an argument need the injection context. It ends with this provider, so later session notices
   * decline nothing.
   */
  constructor() {
    super();
    inject(NotificationService)
      .notificationObservable.pipe(
        filter(({ code }) => sessionEnds.includes(code)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.aosSessionDecline());
  }

  /**
   * The payload of a row comes back in the tap to `chooseSigner`, so it has to be a key of
   * `signatures`.
   */
  signatureRows = () =>
    this.road.live(({ signatures }) =>
      (['PRIMARY', 'SECONDARY'] as const).map((signer) => ({
        title: signer === 'PRIMARY' ? this.text.Txt_Yours : this.member,
        note: signatures[signer] ? this.text.Txt_Signed : this.text.Txt_ToSign,
        imageIcon: signatures[signer] ? 'c-tick' : 'c-edit',
        payload: signer,
      })),
    );

  /**
   * The draft is emptied along with the change of signer. Otherwise what the first person drew
   * would count as a signature for the second.
   */
  chooseSigner({ payload: signer }: Tap<Signer>): void {
    this.road.set({ signer, drawn: undefined, typed: '' });
  }

  isSigning = () => this.road.has('application', 'signer');

  signatureTitle = () => fillIn(this.text.Lbl_Signature, { name: this.signerName });

  signingIntro = () =>
    this.road.live(({ signer }) => {
      // Someone who has signed needs no instruction. Otherwise the customer is asked to draw, and
      // for the second signer to hand the device over.
      if (this.accepted) return undefined;
      return signer === 'PRIMARY'
        ? this.text.Txt_Draw
        : fillIn(this.text.Txt_HandOver, { name: this.signerName });
    });

  previewSignatureForm = () =>
    this.road.live(() => ({ title: this.signatureTitle(), signature: this.accepted }));

  draw({ payload: drawn }: Tap<string | undefined>): void {
    this.road.set({ drawn });
  }

  nameField = () =>
    this.road.live(({ typed: value }) =>
      this.accepted ? undefined : fieldView({ value, hint: this.text.Txt_Typed }),
    );

  typeName({ payload: typed }: Tap<string>): void {
    this.road.set({ typed });
  }

  isAccepted = () => this.road.live(() => this.accepted !== undefined);

  /**
   * The draft goes together with the accepted picture. If it stayed, `hasSignature` would still
   * find it and the button would remain enabled.
   */
  clearEsign(): void {
    const { signer = 'PRIMARY', signatures } = this.road.state;
    this.road.set({ signatures: { ...signatures, [signer]: undefined }, drawn: undefined, typed: '' });
  }

  /**
   * Looks in the same order as `eSignOutputSign`, and the two have to stay in step. A name of
   * blanks alone trims to nothing and doesn't count.
   */
  hasSignature = () => this.road.live(({ drawn, typed }) => Boolean(this.accepted ?? drawn ?? typed.trim()));

  /** What was drawn goes before a name that was written. */
  eSignOutputSign(): void {
    const { drawn, typed, signatures } = this.road.state;
    // An accepted signature stays as it is, so the button then merely leads back. Changing it
    // takes `clearEsign` first.
    if (this.accepted) return;
    const signature = drawn ?? writtenSignature(typed.trim());
    this.road.set({ signatures: { ...signatures, [this.road.need('signer')]: signature } });
  }

  /**
   * With `isHkAosEnabled` off, every card gets the wording with the partner. With it on, only
   * cards whose product code is in `PCODES` do, and the others get the one without.
   */
  EsignAOS = (): readonly Consent[] => {
    const isPartnerMeant =
      !this.rule('isHkAosEnabled') || PCODES.includes(this.road.need('product').productCode);
    return (isPartnerMeant ? this.consents : this.consentsWithoutPartner).acc_segments;
  };

  hasConsents = () => this.EsignAOS().length > 0;

  agreement = () => this.road.live(({ hasAgreed = false }) => consentView(this.text.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    // Taking the tick away stores undefined, not false, and the readers' default of false then
    // applies.
    this.road.set({ hasAgreed: checked || undefined });
  }

  canSubmit = () =>
    this.road.live(({ hasAgreed = false, signatures: { PRIMARY, SECONDARY } }) =>
      Boolean(hasAgreed && PRIMARY && SECONDARY),
    );

  /**
   * Needs an application on the road. Booked or not, an accepted call answers `issued`, and only
   * `isIssued` tells the two apart.
   */
  aosFinalSubmit() {
    const { PRIMARY = '', SECONDARY = '' } = this.road.state.signatures;
    const application = this.road.need('application');
    return this.send(this.cards.finalSubmit(application, { PRIMARY, SECONDARY }, this.text.Txt_WhereToLook), {
      once: this.road.state.order,
      spent: () => this.appStore.addCustStore('nboRefreshRequired', true),
      ok: ({ applicationStatus }) => {
        // The signatures are dropped once they have been sent, which also turns `canSubmit` off.
        // Setting `isIssued`, even to false, keeps the end of the session from declining an
        // application that is already sent.
        this.road.set({ isIssued: applicationStatus === 'BOOKED', signatures: {} });
        return 'issued';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  isSent = () => this.road.has('isIssued');
  resultTitle = () => (this.road.state.isIssued ? this.text.Hdr_Issued : this.text.Hdr_Sent);
  resultText = () => (this.road.state.isIssued ? this.text.Txt_Issued : this.text.Txt_Sent);

  result = (): Line[] => {
    const product = this.road.need('product');
    return [
      { title: this.text.Lbl_Member, value: this.member },
      { title: this.text.Lbl_OnCard, value: accountLabel(product) },
    ];
  };

  // Leaving

  leaveQuestion = () => {
    // The order matches `leaveNowAos`: with nothing at the bank only the form is lost, and
    // otherwise the rule decides between ended and kept.
    if (!this.atBank) return this.text.Txt_LeaveForm;
    return this.rule('isConsentEnabled') ? this.text.Txt_LeaveEnded : this.text.Txt_LeaveKept;
  };

  /** What the bank keeps, the customer can go on with when he begins again. */
  leaveNowAos() {
    const application = this.atBank;
    // Without an application there is nothing to decline, and without the rule the bank keeps it.
    // Both leave without a call.
    if (!application || !this.rule('isConsentEnabled')) return 'leave';
    return this.send(this.cards.decline(application), {
      whereToLook: { text: this.text.Txt_LeaveWhereToLook },
      ok: () => 'leave',
      failed: () => 'kept',
      // An unknown outcome lets the customer go like a success does. Only a definite failure leads
      // to `kept`.
      unknown: () => 'leave',
    });
  }

  /**
   * Compares with undefined because false also means that the application was sent. Nothing here
   * waits for the call's result.
   */
  private aosSessionDecline(): void {
    const { atBank: application } = this;
    const isOpen = application && this.road.state.isIssued === undefined;
    if (isOpen && this.rule('isConsentEnabled')) this.cards.declineByPhone(application);
  }

  /**
   * Where the road has no application, the corrected one stands in, so leaving and the end of the
   * session reach that one as well.
   */
  private get atBank() {
    return this.road.state.application ?? this.corrected;
  }

  /**
   * Falls back to a general text where the profile has no name for the customer.
   */
  private get signerName(): string {
    if (this.road.state.signer === 'SECONDARY') return this.member;
    return this.profile?.welcomeMessage?.userName ?? this.text.Txt_Yours;
  }

  /** The signature that is there already. */
  private get accepted(): string | undefined {
    // Undefined both while nobody has been chosen and while the chosen one hasn't signed.
    const { signer, signatures } = this.road.state;
    return signer && signatures[signer];
  }
}
