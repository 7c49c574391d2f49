import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { type NamedOffer, offerIn, OffersApi } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import { type CallTime, callTimes } from './call-times';
import {
  type CallReason,
  type Enrolled,
  type EnrolledPolicy,
  type EnrolmentGroup,
  type EnrolmentOffer,
  Enrolments,
  type PremiumPayer,
} from './enrolments';
import { coverText, enrolmentText } from './texts';

interface Enrolment {
  readonly order: Submission<EnrolledPolicy>;
  readonly offer?: EnrolmentOffer;
  /** The bank's offer that has led him here. */
  readonly campaign?: NamedOffer;
  readonly hasDeclared: boolean;
  /** The disclaimers to which he agrees. */
  readonly agreed: readonly number[];
  readonly payer?: PremiumPayer;
  readonly enrolled?: Enrolled;
  readonly policy?: EnrolledPolicy;
}

interface Request {
  readonly reason: CallReason;
  readonly callTime?: CallTime;
  readonly isHeard: boolean;
}

const needs = 'LUMORA_PROTECTIONNEEDS';

type Status = Parameters<OffersApi['updateCopsOfferStatus']>[1];

/** What all that customers enrol for has in common: see `enrolmentPages`. */
export abstract class EnrolmentProvider extends LumoraProviderBase {
  private readonly enrolments = inject(Enrolments);
  private readonly offers = inject(OffersApi);
  private readonly features = inject(FeatureLinks);
  protected readonly own = this.texts(enrolmentText);
  private readonly say = this.texts(coverText);
  protected readonly road = this.flow((scope): Enrolment => ({
    order: new Submission(scope),
    hasDeclared: false,
    agreed: [],
  }));
  private readonly request = this.flow((): Request => ({ reason: 'Get in touch', isHeard: false }));

  protected abstract readonly group: EnrolmentGroup;
  /** What the campaign hears when he goes on, and when he puts it off. */
  protected abstract readonly statuses: { readonly primary: Status; readonly secondary: Status };
  /** Tells the bank that a step-up has been passed for this. */
  protected abstract tellOfProof(): void;

  // What it is

  /** Begins the road, with the offer that the link names. */
  getOffer({ params }: Entry) {
    return this.load(this.enrolments.getOffer(this.group), {
      ok: (offer) => {
        const [payer, ...others] = offer.payers;
        this.request.begin();
        this.road.begin({ offer, campaign: offerIn(params), payer: others.length > 0 ? undefined : payer });
        return 'shown' as const;
      },
      failed: () => 'unavailable' as const,
    });
  }

  hasOffer = () => this.road.has('offer');
  /** Nothing where the bank has no picture. */
  picture = () => this.offer.Drawer_Image || undefined;
  price = () => fillIn(this.own.Txt_From, { premium: this.money(this.offer.premium) });
  questions = () => this.offer.faqs;

  covers = (): readonly Line[] =>
    this.offer.covers.map(({ title, note, sumAssured }) => ({
      title,
      value: this.money(sumAssured),
      note,
    }));

  exclusions = (): readonly Line[] => this.offer.exclusions.map((title) => ({ title }));

  openTerms(): void {
    this.openPdf({ docTitle: this.own.Lnk_Terms, docUrl: this.offer.terms });
  }

  /** The questions that tell him what he needs are a feature of their own. */
  hasNeeds = async () => (await this.features.offered([needs])).has(needs);
  openNeeds = (): Promise<void> => this.features.open(needs);

  // Whether he wants it, and can have it

  isFromCampaign = () => this.road.has('campaign');

  checkEligibility() {
    const { isEligibilitySuccess } = this.offer;
    this.tellCampaign(isEligibilitySuccess ? this.statuses.primary : 'DECLINED');
    return isEligibilitySuccess ? 'eligible' : 'notEligible';
  }

  putOff(): void {
    this.tellCampaign(this.statuses.secondary);
  }

  decline(): void {
    this.tellCampaign('DECLINED');
  }

  private tellCampaign(status: Status): void {
    const { campaign } = this.road.state;
    if (campaign) this.offers.updateCopsOfferStatus(campaign, status);
  }

  hindrance = () => {
    const why: unknown = Reflect.get({ ...this.say, ...this.own }, `Txt_${this.offer.hindrance}`);
    return typeof why === 'string' ? why : this.own.Txt_NotEligible;
  };

  hasCover = () => this.road.live(({ offer }) => offer?.hindrance === 'HAS_COVER');

  // What he declares

  canEnrol = () => this.road.live(({ offer }) => offer?.isEligibilitySuccess === true);
  declarations = (): readonly Line[] => this.offer.declarations.map((title) => ({ title }));

  declareNone(): void {
    this.change({ hasDeclared: true });
  }

  /** He talks to somebody first. */
  declareSome(): void {
    this.change({ hasDeclared: false });
    this.request.begin({ reason: 'Health Declaration' });
  }

  hasDeclared = () => this.road.live(({ hasDeclared }) => hasDeclared);

  disclaimers = () =>
    this.road.live(({ offer, agreed }) =>
      offer?.disclaimers.map(({ payload, text }) => ({
        text,
        checkboxInputs: { checked: agreed.includes(payload) },
        kvPayload: payload,
      })),
    );

  onDisclaimerCheckboxClick(
    { payload: { checked } }: Tap<{ readonly checked: boolean }>,
    tapped: number,
  ): void {
    const others = this.road.state.agreed.filter((one) => one !== tapped);
    this.change({ agreed: checked ? [...others, tapped] : others });
  }

  hasAgreed = () =>
    this.road.live(
      ({ hasDeclared, offer, agreed }) => hasDeclared && agreed.length === offer?.disclaimers.length,
    );

  // How he pays

  contact = (): readonly Line[] => [
    { title: this.own.Lbl_Email, value: this.offer.email },
    { title: this.own.Lbl_Phone, value: this.offer.phone },
  ];

  premium = (): readonly Line[] => [
    { title: this.say.Lbl_Premium_monthly, value: this.money(this.offer.premium) },
  ];

  payerField = () => this.road.live(({ payer }) => ({ chosen: payer?.name }));
  hasPayer = () => this.road.has('payer');

  payerOptions = () =>
    this.offer.payers.map((payer) => ({
      title: payer.name,
      note: fillIn(this.say.Txt_Available, { amount: this.money(payer.availableAmount) }),
      isChosen: payer === this.road.state.payer,
      payload: payer,
    }));

  choosePayer({ payload: payer }: Tap<PremiumPayer>): void {
    this.change({ payer });
  }

  /** A closed step-up leads nowhere. */
  enrol() {
    const { hasDeclared, agreed: disclaimers } = this.road.state;
    const { payerId } = this.road.need('payer');
    const wish = { hasDeclared, disclaimers, payerId };
    return this.stepUp('InsuranceEnrolment').pipe(
      switchMap((isProven) =>
        isProven
          ? this.load(this.enrolments.enrol(this.group, wish), {
              ok: (enrolled) => {
                this.road.set({ enrolled });
                this.tellOfProof();
                return 'REVIEW_N_SUBMIT' as const;
              },
              failed: (why) => this.refuse(why),
            })
          : of(undefined),
      ),
    );
  }

  // His last word

  canConfirm = () => this.road.live(({ enrolled, policy }) => enrolled !== undefined && !policy);

  summary = () =>
    this.road.live(
      ({ enrolled }): readonly Line[] | undefined =>
        enrolled && [
          { title: this.own.Lbl_Product, value: enrolled.productName },
          { title: this.say.Lbl_Insured, value: enrolled.insuredPerson },
          { title: this.say.Lbl_Premium_monthly, value: this.money(enrolled.premium) },
          { title: this.say.Lbl_PaidFrom, value: enrolled.payerName },
          { title: this.say.Lbl_Starts, value: showDay(enrolled.startDate) },
          { title: this.say.Lbl_Ends, value: showDay(enrolled.endDate) },
          { title: this.say.Lbl_Insurer, value: enrolled.insurer },
        ],
    );

  onSubmitReviewAndConfirm() {
    return this.send(this.enrolments.confirm(this.group, this.road.need('enrolled')), {
      once: this.road.state.order,
      ok: (policy) => {
        this.road.set({ policy });
        return 'ON_SUBMIT_SUCCESS';
      },
      failed: (why) => this.refuse(why),
    });
  }

  isInsured = () => this.road.has('policy');

  receipt = (): readonly Line[] => {
    const { productName, premium } = this.road.need('enrolled');
    return [
      { title: this.own.Lbl_Product, value: productName },
      { title: this.say.Lbl_Policy, value: this.road.need('policy').policyNumber },
      { title: this.say.Lbl_Premium_monthly, value: this.money(premium) },
    ];
  };

  // Somebody to talk to

  getInTouch(): void {
    this.request.begin();
  }

  talkText = () =>
    this.request.state.reason === 'Get in touch' ? this.own.Txt_Talk : this.own.Txt_TalkFirst;
  phone = (): readonly Line[] => this.contact().slice(1);

  timeField = () =>
    this.request.live(({ callTime }) => ({ chosen: callTime && this.say[`Btn_${callTime}`] }));

  timeOptions = () =>
    callTimes.map((time) => ({
      title: this.say[`Btn_${time}`],
      isChosen: time === this.request.state.callTime,
      payload: time,
    }));

  chooseTime({ payload: callTime }: Tap<CallTime>): void {
    this.request.set({ callTime });
  }

  hasTime = () => this.request.has('callTime');
  isCallPromised = () => this.request.live(({ isHeard }) => isHeard);

  askForCall() {
    const call = this.enrolments.askForCall(
      this.group,
      this.request.state.reason,
      this.request.need('callTime'),
    );
    return this.send(call, {
      whereToLook: { text: this.say.Txt_WhereToLook },
      ok: () => {
        this.request.begin({ isHeard: true });
        return 'feedback-success';
      },
      failed: (why) => refused(why, this.say),
    });
  }

  private refuse(why: CallFailure) {
    return refused(why, this.say, this.say.Txt_Refused);
  }

  private get offer(): EnrolmentOffer {
    return this.road.need('offer');
  }

  private money(amount: Decimal): string {
    return this.appUtils.formatCurrencyHelper(this.offer.currencyCode, amount);
  }

  /** No way leads forward again to the review of another wish. */
  private change(wish: Partial<Enrolment>): void {
    this.road.set({ ...wish, enrolled: undefined });
  }
}
