import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, showPercent } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import {
  Certificates,
  checkAmount,
  type InterestPlan,
  plans,
  referenceIn,
  tranchesOf,
  valueIn,
} from './certificates';
import type { BookedCertificate, FieldList, SourceAccount, Tranche } from './records';
import * as tags from './tags';
import { bookText } from './texts';

interface Road {
  readonly order: Submission<BookedCertificate>;
  readonly tranches?: readonly Tranche[];
  readonly payers?: readonly SourceAccount[];
  readonly tranche?: Tranche;
  readonly payer?: SourceAccount;
  readonly typed?: string;
  readonly amount?: Decimal;
  /** He has left the amount's field. */
  readonly hasLeft: boolean;
  readonly hasAgreed: boolean;
  readonly recap?: FieldList;
}

const planNames = {
  half: 'Txt_certificatedeposit_half',
  monthly: 'Txt_certificatedeposit_monthly',
  lumpsum: 'txt_Certificatedeposit_lumpsum',
  quarterly: 'Txt_certificatedeposit_quarterly',
  yearly: 'Txt_certificatedeposit_yearly',
} as const satisfies Record<InterestPlan, string>;

const untouched = { typed: undefined, amount: undefined, hasLeft: false, hasAgreed: false } as const;

const checkOf = ({ tranche, amount }: Road) => tranche && amount && checkAmount(amount, tranche);

/** A new certificate of deposit: how its interest is paid, how much the customer puts in, and from where. */
export class CertificateOfDepositFdm extends LumoraProviderBase {
  private readonly certificates = inject(Certificates);
  private readonly text = this.texts(bookText);
  private readonly money = this.appUtils.formatCurrencyHelper;
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    hasLeft: false,
    hasAgreed: false,
  }));

  getTrenchesListFromResponse() {
    return this.load(this.certificates.getTranchesList(), {
      ok: ({ codTranchInfo: tranches, sourceAccounts: payers }) => {
        this.road.begin({ tranches, payers, payer: payers[0] });
        return 'options';
      },
      failed: ({ customCode }) => (customCode === 'NO_ACCOUNT' ? 'noAccount' : 'error'),
    });
  }

  optionRows = () => {
    const names = this.rule('ktrefresh-certificate-of-deposit');
    if (!names) return [];
    return plans.flatMap((plan) =>
      tranchesOf(plan, this.road.state.tranches ?? [], names).map((tranche, index) => ({
        title: this.tenor(tranche.tenor),
        value: this.percent(tranche),
        note: fillIn(this.text.Txt_Remaining, { amount: this.amount(tranche, tranche.remainingTranchBar) }),
        sectionTitle: index === 0 ? this.text[planNames[plan]] : undefined,
        payload: tranche,
      })),
    );
  };

  hasNone = () => this.optionRows().length === 0;

  choose = ({ payload: tranche }: Tap<Tranche>): void => this.road.set({ tranche, ...untouched });

  tagOption = ({ interestPaymentFrequency, tenor }: Tranche) =>
    tags.optionChosen(interestPaymentFrequency, this.tenor(tenor));

  // How much, and from where

  hasTranche = () => this.road.live(({ tranche, order }) => tranche !== undefined && !order.isSpent);

  trancheName = () =>
    this.road.live(({ tranche }) =>
      tranche
        ? [this.tenor(tranche.tenor), this.percent(tranche), tranche.interestPaymentFrequency].join(' · ')
        : '',
    );

  payerView = () => this.road.live(({ payer }) => ({ chosen: payer && accountLabel(payer) }));

  payerOptions = () =>
    this.road.state.payers?.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: this.amount(this.road.need('tranche'), account.currentBalanceAmount),
      isChosen: account.accountId === this.road.state.payer?.accountId,
      payload: account,
    }));

  choosePayer = ({ payload: payer }: Tap<SourceAccount>): void => this.road.set({ payer });

  freshText = () =>
    this.road.live(({ tranche, payer }) =>
      tranche && payer
        ? fillIn(this.text.Txt_Fresh, { amount: this.amount(tranche, payer.freshFundAmount) })
        : '',
    );

  amountField = () =>
    this.road.live((state) => {
      const { tranche, typed: value, hasLeft } = state;
      if (!tranche) return undefined;
      const limits = {
        minimum: this.amount(tranche, tranche.minimumAmount),
        remaining: this.amount(tranche, tranche.remainingTranchBar),
        unit: this.amount(tranche, tranche.muiltipleUnitOfBookAmount),
      };
      const check = checkOf(state) ?? 'Valid';
      // While he types, any amount is too small or uneven at first.
      const isWrong = check === 'AboveRemaining' || (hasLeft && check !== 'Valid');
      return fieldView({
        value,
        currency: tranche.currencyCode,
        hint: fillIn(this.text.Txt_Steps, limits),
        error: isWrong ? fillIn(this.text[`Err_${check}`], limits) : undefined,
      });
    });

  onAmountChange({ payload: typed }: Tap<string>): void {
    this.road.set({ typed, amount: this.appUtils.readTyped(typed), hasLeft: false });
  }

  leaveAmount = (): void => this.road.set({ hasLeft: true });

  terms = () =>
    this.road.live(({ hasAgreed: checked }) => ({ text: this.text.Txt_Agree, checkboxInputs: { checked } }));

  agree({ payload: { checked: hasAgreed } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ hasAgreed });
  }

  canGoOn = () => this.road.live((state) => checkOf(state) === 'Valid' && state.hasAgreed);

  openProducts(): void {
    this.openPdf({ docTitle: this.text.Lbl_Products, docUrl: this.text.Url_Products });
  }

  openFactSheet(): void {
    this.openPdf({ docTitle: this.text.Lbl_FactSheet, docUrl: this.text.Url_FactSheet });
  }

  review() {
    const { trancheId } = this.road.need('tranche');
    const { accountId } = this.road.need('payer');
    const wish = { trancheId, accountId, depositAmount: this.road.need('amount') };
    return this.load(this.certificates.reviewBooking(wish), {
      ok: (recap) => {
        this.road.set({ recap });
        return 'review';
      },
      failed: (why) => (why.customCode === 'NOT_FRESH' ? 'notFresh' : refused(why, this.text)),
    });
  }

  // The review, and what has come of it

  canConfirm = () => this.road.live(({ recap, order }) => recap !== undefined && !order.isSpent);

  codDepositDetails = (): readonly Line[] => {
    const recap = this.road.need('recap');
    const tranche = this.road.need('tranche');
    return [
      {
        sectionTitle: this.text.Txt_certificatedeposit_header1,
        title: this.text.Txt_certificatedeposit_header2,
        value: this.amountIn(recap),
      },
      { title: this.text.Lbl_Tenor, value: this.tenor(valueIn(recap, 'tenor')) },
      {
        title: this.text.Txt_certificatedeposit_maturity_label,
        value: showDay(valueIn(recap, 'maturityDate')),
      },
      { title: this.text.Lbl_Rate, value: this.percent(tranche) },
      { title: this.text.Lbl_Plan, value: tranche.interestPaymentFrequency },
      { title: this.text.Lbl_From, value: accountLabel(this.road.need('payer')) },
    ];
  };

  navigateToBookingConfirm() {
    return this.send(this.certificates.book(), {
      once: this.road.state.order,
      ok: () => 'booked',
      failed: (why) => refused(why, this.text),
    });
  }

  isBooked = () => this.road.live(({ order }) => order.reply !== undefined);

  getCodDepositConfirmationMessage = (): string => {
    const { reply } = this.road.state.order;
    return reply ? `${this.text.Txt_certificatedeposit_successful_content} ${this.amountIn(reply)}` : '';
  };

  reference = (): readonly Line[] =>
    [
      {
        title: this.text.Txt_certificatedeposit_reference_no,
        value: referenceIn(this.road.state.order.reply?.headerData),
      },
    ].filter(({ value }) => value);

  /** As the customer has typed it, where the bank doesn't say. */
  private amountIn(fields: Partial<FieldList>): string {
    const amount = valueIn(fields, 'depositAmount') || this.road.need('amount');
    return this.money(this.road.need('tranche').currencyCode, amount);
  }

  private amount({ currencyCode }: Tranche, amount: Decimal): string {
    return this.money(currencyCode, amount);
  }

  private percent({ interestRate }: Tranche): string {
    return showPercent(interestRate, this.appUtils.format);
  }

  private tenor(count: number | string): string {
    return fillIn(this.text.Txt_Months, { count });
  }
}
