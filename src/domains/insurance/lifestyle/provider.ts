/*
 * Supplies what the shared enrolment logic needs to sell two covers of one insurer: their texts,
 * their groups and the status for each outcome. The abstract parent holds what both have in
 * common, the refusal text and the call that follows the one-time password.
 */
import { EnrolmentProvider } from '../shared/enrolment-provider';
import { errorText, purchaseText, text } from './texts';

abstract class ZurichProvider extends EnrolmentProvider {
  private readonly errorText = this.texts(errorText);

  protected override get notEligible(): string {
    return this.errorText.Txt_EntrypointError_Value;
  }

  protected tellOfProof(): void {
    // Nobody waits for the answer: the method returns at once, and the empty handler keeps RxJS
    // from reporting a failed call as an unhandled error.
    this.enrolments.getHkZurichAfterOtpCall().subscribe({ error: () => {} });
  }
}

/** Sells a partner's cover for sports and hobbies. */
export class LifestyleInsuranceFdm extends ZurichProvider {
  private readonly text = this.texts(text);
  protected readonly group = 'lifestyleInsurance';
  protected readonly campaignPage = 'LIFESTYLEZURICH';
  protected readonly statuses = {
    primary: 'DELIVERED',
    secondary: 'INTERESTED',
    notQualified: 'DELIVERED',
  } as const;

  /**
   * The layout name comes after the spread, so it wins over one that a question brings along.
   */
  override questions = () =>
    this.offer.questions.map((one) => ({
      ...one,
      accordionBody_layoutName: 'lvq-pg-zurich-lifestyle-learnmore-faqs-answer-100' as const,
    }));

  isInHongKong = () => this.commonService.countryCode === 'HK';

  protected get ownName(): string {
    return this.text.Hdr_Lifestyle;
  }
}

/** Sells the same partner's cover for what is at home, and for what else a customer owns. */
export class ZurichPurchaseFdm extends ZurichProvider {
  private readonly text = this.texts(purchaseText);
  protected readonly group = 'homeInsurance';
  /** All links tell of it. */
  protected readonly campaignPage = undefined;
  /**
   * The other way round than for the lifestyle cover, and with no status for who doesn't qualify.
   */
  protected readonly statuses = { primary: 'INTERESTED', secondary: 'DELIVERED' } as const;

  protected get ownName(): string {
    return this.text.Hdr_Home;
  }
}
