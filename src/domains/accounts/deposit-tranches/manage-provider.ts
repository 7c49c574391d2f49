import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { Certificates, canWithdraw, referenceIn } from './certificates';
import type { Certificate, EarlyBreak, EarlyBreakRecap, Withdrawal } from './records';
import { manageText } from './texts';

interface Road {
  readonly order: Submission<Withdrawal>;
  readonly certificates?: readonly Certificate[];
  readonly certificate?: Certificate;
  /** What can be taken out of it. */
  readonly terms?: EarlyBreak;
  readonly typed?: string;
  /** What is typed, while so much can be taken out. */
  readonly amount?: Decimal;
  readonly recap?: EarlyBreakRecap;
}

/** The certificates that a customer has, and how he gets his money before they are due. */
export class ManagedCertificatesFdm extends LumoraProviderBase {
  private readonly api = inject(Certificates);
  private readonly text = this.texts(manageText);
  private readonly road = this.flow((scope): Road => ({ order: new Submission(scope) }));

  codListDisplayDetails() {
    return this.load(this.api.getCodListDisplay(), {
      ok: ({ codAccountInfo: certificates }) => {
        this.road.begin({ certificates });
        return 'list';
      },
    });
  }

  certificateRows = () =>
    this.road.state.certificates?.map((certificate) => ({
      title: this.nameOf(certificate),
      value: this.money(certificate.balance, certificate),
      note: `${this.text.Lbl_Matures} ${showDay(certificate.maturityDate)}`,
      payload: certificate,
    }));

  hasNone = () => this.road.state.certificates?.length === 0;

  choose = ({ payload: certificate }: Tap<Certificate>): void => this.road.set({ certificate });

  hasCertificate = () => this.road.live(({ certificate, order }) => Boolean(certificate) && !order.isSpent);

  certificateName = () => this.road.live(({ certificate }) => (certificate ? this.nameOf(certificate) : ''));

  certificateLines = (): readonly Line[] => {
    const certificate = this.road.need('certificate');
    return [
      { title: this.text.Lbl_Principal, value: this.money(certificate.balance) },
      { title: this.text.Lbl_Rate, value: showPercent(certificate.interestRate, this.appUtils.format) },
      { title: this.text.Lbl_Paid, value: certificate.interestPaymentFrequency },
      { title: this.text.Lbl_Begun, value: showDay(certificate.valueDate) },
      { title: this.text.Lbl_Matures, value: showDay(certificate.maturityDate) },
    ];
  };

  openFactSheet(): void {
    this.openPdf({ docTitle: this.text.lnk_ManageCOD_factsheet, docUrl: this.text.Url_FactSheet });
  }

  // Before it is due

  navigateToWithdrawInput() {
    return this.load(this.api.getEarlyBreak(this.road.need('certificate')), {
      ok: (terms) => {
        this.road.set({ terms, typed: undefined, amount: undefined, recap: undefined });
        return 'input';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  hasTerms = () => this.road.live(({ terms, order }) => terms !== undefined && !order.isSpent);

  amountField = () =>
    this.road.live(({ certificate, terms, typed: value, amount }) => {
      if (!certificate || !terms) return undefined;
      const all = this.money(terms.principal, certificate);
      const part = this.money(terms.mostInPart, certificate);
      const { Txt_All, Txt_AllOrPart } = this.text;
      const hint = fillIn(Number(terms.mostInPart) > 0 ? Txt_AllOrPart : Txt_All, { all, part });
      const isWrong = !amount && this.appUtils.parseNumber(value) > 0;
      return fieldView({
        value,
        currency: certificate.currencyCode,
        hint,
        error: isWrong ? hint : undefined,
      });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    const fits = amount !== undefined && canWithdraw(amount, this.road.need('terms'));
    this.road.set({ typed, amount: fits ? amount : undefined });
  }

  hasAmount = () => this.road.has('amount');

  review() {
    const [certificate, amount] = [this.road.need('certificate'), this.road.need('amount')];
    return this.load(this.api.reviewWithdrawal(certificate, amount), {
      ok: (recap) => {
        this.road.set({ recap });
        return 'review';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  canConfirm = () => this.road.live(({ recap, order }) => recap !== undefined && !order.isSpent);

  reviewLines = (): readonly Line[] => {
    const { principalWithdrawalAmount, interestAmount, totalAmount } = this.road.need('recap');
    return [
      { title: this.text.Lbl_Certificate, value: this.nameOf(this.road.need('certificate')) },
      { title: this.text.Lbl_Amount, value: this.money(principalWithdrawalAmount) },
      { title: this.text.Lbl_Interest, value: this.money(interestAmount) },
      { title: this.text.Lbl_Total, value: this.money(totalAmount) },
      { title: this.text.Lbl_PaidTo, value: this.road.need('terms').paidTo },
    ];
  };

  navigateToWithdrawConfirm() {
    return this.send(this.api.withdraw(), {
      once: this.road.state.order,
      ok: () => 'withdrawn',
      failed: (why) => refused(why, this.text),
    });
  }

  isWithdrawn = () => this.road.live(({ order }) => order.reply !== undefined);

  getCodConfirmationMessage = (): string => {
    const { reply } = this.road.state.order;
    if (!reply) return '';
    const { Txt_ManageCOD_withdrawn_content1: before, Txt_ManageCOD_withdrawn_content2: after } = this.text;
    const { principalWithdrawalAmount: amount = this.road.need('recap').principalWithdrawalAmount } = reply;
    return `${before} ${this.money(amount)} ${after}.`;
  };

  reference = (): readonly Line[] => {
    const { reply } = this.road.state.order;
    return [
      { title: this.text.Lbl_Certificate, value: reply?.selectedSrcAcct?.trancheName },
      { title: this.text.Txt_ManageCOD_reference, value: referenceIn(reply?.headerData) },
    ].filter(({ value }) => value);
  };

  private money(
    amount: Decimal,
    { currencyCode }: Pick<Certificate, 'currencyCode'> = this.road.need('certificate'),
  ): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }

  private nameOf({ accountName, accountNo }: Certificate): string {
    return `${accountName} ${accountNo}`;
  }
}
