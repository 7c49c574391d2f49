import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { type NamedOffer, offerIn, OffersApi } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import { type Enrolled, type EnrolmentGroup, type EnrolmentOffer, Enrolments } from './enrolments';
import { type Payer, termsOf, type TakenOut } from './policy';
import { healthDeclaration, talk } from './talk';
import { coverText, enrolmentText } from './texts';

interface Enrolment {
  readonly order: Submission<TakenOut>;
  readonly offer?: EnrolmentOffer;
  readonly hasDeclared: boolean;
  /** The disclaimers to which he agrees. */
  readonly agreed: readonly number[];
  readonly payer?: Payer;
  readonly enrolled?: Enrolled;
  readonly policy?: TakenOut;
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

  /** The bank's offer that has led him here. It hears of him until he signs off, on whatever way he comes back. */
  private campaign?: NamedOffer;

  protected abstract readonly group: EnrolmentGroup;
  /** What the campaign hears when he goes on, and when he puts it off. */
  protected abstract readonly statuses: { readonly primary: Status; readonly secondary: Status };
  /** Tells the bank that a step-up has been passed for this. */
  protected abstract tellOfProof(): void;

  // What it is

  getOffer({ params }: Entry) {
    this.campaign = offerIn(params) ?? this.campaign;
    return this.load(this.enrolments.getOffer(this.group), {
      ok: (offer) => {
        const [payer, ...others] = offer.payers;
        this.road.begin({ offer, payer: others.length > 0 ? undefined : payer });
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

  getInTouch = (): Promise<void> => this.features.open(talk, { contentId: this.offer.productCode });

  // Whether he wants it, and can have it

  isFromCampaign = () => this.campaign !== undefined;

  checkEligibility() {
    const { isEligibilitySuccess, hindrance } = this.offer;
    // Whoever has the cover already has not turned it down.
    if (hindrance !== 'HAS_COVER')
      this.tellCampaign(isEligibilitySuccess ? this.statuses.primary : 'DECLINED');
    return isEligibilitySuccess ? 'eligible' : 'notEligible';
  }

  putOff(): void {
    this.tellCampaign(this.statuses.secondary);
  }

  decline(): void {
    this.tellCampaign('DECLINED');
    this.campaign = undefined;
  }

  private tellCampaign(status: Status): void {
    if (this.campaign) this.offers.updateCopsOfferStatus(this.campaign, status);
  }

  hindrance = () => {
    const texts: Readonly<Record<string, string>> = { ...this.say, ...this.own };
    return lookUp(texts, `Txt_${this.offer.hindrance ?? ''}`, this.own.Txt_NotEligible);
  };

  hasCover = () => this.road.live(({ offer }) => offer?.hindrance === 'HAS_COVER');

  // What he declares

  canEnrol = () => this.road.live(({ offer }) => offer?.isEligibilitySuccess === true);
  declarations = (): readonly Line[] => this.offer.declarations.map((title) => ({ title }));

  declareNone(): void {
    this.change({ hasDeclared: true });
  }

  /** He talks to somebody first. */
  declareSome(): Promise<void> {
    this.change({ hasDeclared: false });
    this.road.handOn();
    return this.features.open(talk, { contentId: this.offer.productCode, pageName: healthDeclaration });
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

  choosePayer({ payload: payer }: Tap<Payer>): void {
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
          ...termsOf(enrolled, this.say),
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
    ].filter(({ value }) => value);
  };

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
