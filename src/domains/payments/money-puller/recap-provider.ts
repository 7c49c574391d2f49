/*
 * Handles what is declared on the recap: three links, each with its own options, and up to three
 * references. The market's rules decide which of them can be changed. openLink notes on the road
 * which declaration is meant, and linkTitle, linkOptions and chooseLink then work on that one, so
 * it has to come first. isDeclared says whether enough is filled in, and `declared` gives the
 * trimmed form for the order and the receipt.
 */
import { pageView } from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { MoneyPullerProvider } from './provider-base';
import { type Declared, purposes, type References, residencies } from './records';

/**
 * These names are at once keys of the road's state, of the market's rules and of the order, so
 * their spelling has to agree in all three. Their order is that of the rows.
 */
const links = ['purposeOfPayment', 'recepientResidencyStatus', 'yourResidencyStatus'] as const;

const references = ['recipientRefrence', 'extendedRefrence', 'otherRefrence'] as const;

/** What the customer says of money that moves between him and somebody who is not registered. */
export abstract class RecapProvider extends MoneyPullerProvider {
  recapTag = () => pageView('MobileApp|R47 Core|Payments&Transfer|Money Puller|Recap');

  /** What the account has, where the market shows it here. */
  protected balanceLines(): readonly Line[] {
    const { account } = this.road.state;
    // Here a missing rule hides the line, while a missing isReadOnly leaves a field open to
    // change.
    if (!account || !this.lumoraRules.moneyPuller?.fieldsRules?.payTO?.displayAvailableBalance) return [];
    const title = this.text.recap.Lbl_MoneyPuller_600_AvailableBalance;
    return [{ title, value: this.money(account.currencyCode, account.balance) }];
  }

  /**
   * A pull from a registered payer has neither a `payor` nor a request, so nothing is declared for
   * it.
   */
  isDeclaring = () => this.road.live(({ payor, request }) => payor !== undefined || request !== undefined);

  links = () =>
    this.road.live((state) =>
      links.flatMap((link) => {
        // The residencies start as 'Resident', so only the purpose can be unset. It then asks for
        // a choice, or has no row if it is read-only. A read-only declaration that has a value
        // still shows.
        const chosen = state[link];
        // What he can't say, and nobody has said for him.
        if (!chosen && this.isReadOnly(link)) return [];
        return {
          title: this.linkText(link),
          value: chosen ? this.text.recap[`Txt_${chosen}`] : this.text.recap.Txt_MoneyPuller_600_Choose,
          payload: link,
        };
      }),
    );

  /** Leads nowhere where the market doesn't let him change it. */
  openLink({ payload: link }: Tap<keyof Declared>) {
    // Stops before the road is touched, so `link` keeps pointing to the declaration opened last.
    if (this.isReadOnly(link)) return undefined;
    this.road.set({ link });
    return 'LINK' as const;
  }

  linkTitle = () => this.road.live(({ link }) => this.linkText(link));

  private linkText(link: keyof Declared): string {
    const { recap } = this.text;
    return {
      purposeOfPayment: recap.Txt_HKMoneyPuller_600_PurposeOfPayment,
      recepientResidencyStatus: recap.Txt_HKMoneyPuller_600_RecipientResidencyStatus,
      yourResidencyStatus: recap.Txt_HKMoneyPuller_600_YourResidencyStatus,
    }[link];
  }

  private isReadOnly(link: keyof Declared): boolean {
    return this.lumoraRules.moneyPuller?.linksRules?.[link]?.isReadOnly === true;
  }

  linkOptions = () => {
    // Reads the link first and then the value stored under that name. With 'yourResidencyStatus'
    // and 'Resident', the options are the two residencies and the first is marked as chosen.
    const { link, [link]: chosen } = this.road.state;
    return (link === 'purposeOfPayment' ? purposes : residencies).map((value) => ({
      title: this.text.recap[`Txt_${value}`],
      isChosen: value === chosen,
      payload: value,
    }));
  };

  /**
   * The value is stored under whatever `link` names, and the types don't check that the two belong
   * together. It has to be one of the linkOptions for that same link.
   */
  chooseLink({ payload }: Tap<Declared[keyof Declared]>): void {
    this.road.set({ [this.road.state.link]: payload });
  }

  /** Those that the market lets him write, each as long as it may be. */
  references = () =>
    this.road.live((state) =>
      references
        .filter((field) => this.canWrite(field))
        .map((field) => ({
          ...fieldView({
            value: state.references[field],
            hint:
              field === 'recipientRefrence'
                ? this.text.recap.Lbl_MYMoneyPuller_600_EnterReference
                : this.text.recap.Lbl_MYMoneyPuller_600_Optional,
          }),
          titleText: this.referenceText(field),
          maxLength: this.lumoraRules.moneyPuller?.fieldsRules?.[field]?.maxLength,
          kvPayload: field,
        })),
    );

  enterReference({ payload: typed }: Tap<string>, field: keyof References): void {
    // The references are replaced as a whole, so the others are copied along; otherwise typing in
    // one field would empty the rest. Spaces stay until `declared` trims them.
    this.road.set({ references: { ...this.road.state.references, [field]: typed } });
  }

  /**
   * Only an explicit true locks a field; one without a rule can be written.
   */
  protected canWrite(field: keyof References): boolean {
    return this.lumoraRules.moneyPuller?.fieldsRules?.[field]?.isReadOnly !== true;
  }

  private referenceText(field: keyof References): string {
    const { recap } = this.text;
    return {
      recipientRefrence: recap.Txt_HKMoneyPuller_600_RecipientReference,
      extendedRefrence: recap.Txt_HKMoneyPuller_600_ExtendedReference,
      otherRefrence: recap.Txt_HKMoneyPuller_600_OtherReference,
    }[field];
  }

  /** All is said that has to be. */
  protected get isDeclared(): boolean {
    // What the market locks isn't demanded, or the button could never be enabled there. A
    // reference of spaces alone counts as missing. The residencies aren't checked because they
    // have a value from the start.
    const { purposeOfPayment, references } = this.road.state;
    return (
      (purposeOfPayment !== undefined || this.isReadOnly('purposeOfPayment')) &&
      (references.recipientRefrence.trim() !== '' || !this.canWrite('recipientRefrence'))
    );
  }

  /** As the bank is to get it. */
  protected get declared(): Declared & References {
    const { purposeOfPayment, recepientResidencyStatus, yourResidencyStatus, references } = this.road.state;
    // An optional reference of spaces alone becomes undefined, and ' rent ' becomes 'rent'. The
    // recipient's reference is a required field of the type, so it can be an empty text instead.
    return {
      purposeOfPayment,
      recepientResidencyStatus,
      yourResidencyStatus,
      recipientRefrence: references.recipientRefrence.trim(),
      extendedRefrence: references.extendedRefrence?.trim() || undefined,
      otherRefrence: references.otherRefrence?.trim() || undefined,
    };
  }

  /** Only what was entered. */
  protected setReferenceRowData({
    recipientRefrence,
    extendedRefrence,
    otherRefrence,
  }: References): readonly Line[] {
    const { result, recap } = this.text;
    return [
      { title: recap.Txt_HKMoneyPuller_600_RecipientReference, value: recipientRefrence },
      { title: result.Txt_MoneyPuller_700_ExtendedReference, value: extendedRefrence },
      { title: result.Txt_MoneyPuller_700_OtherReference, value: otherRefrence },
    ].filter(({ value }) => value);
  }
}
