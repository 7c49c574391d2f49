/*
 * Keeps the state of one early withdrawal and turns it into what the pages show. Loading the list
 * begins a road; choosing a certificate, fetching its terms, typing an amount and reviewing it
 * then add the parts that later steps need. Confirming sends the recap together with the road's
 * order, and the reply kept there feeds the result page. Steps demand earlier parts with need, so
 * their order counts, and the small yes-or-no functions serve as page guards that keep to it.
 */
import { inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { Certificates, canWithdraw } from './certificates';
import type { Certificate, EarlyBreak, EarlyBreakRecap, Withdrawal } from './records';
import { factSheetText, manageText, withdrawnText } from './texts';

/**
 * The parts are optional because they are filled in one after another. The order alone is there
 * from the start.
 */
interface Road {
  readonly order: Submission<Withdrawal>;
  /**
   * Undefined until the bank has answered, which is not the same as an empty list.
   */
  readonly certificates?: readonly Certificate[];
  readonly certificate?: Certificate;
  /** What can be taken out of it. */
  readonly terms?: EarlyBreak;
  /**
   * The text as typed, kept even when it doesn't fit, so that the field can show it beside the
   * error.
   */
  readonly typed?: string;
  /** What is typed, while so much can be taken out. */
  readonly amount?: Decimal;
  /**
   * The recap from the review, and the very thing that is sent on confirming.
   */
  readonly recap?: EarlyBreakRecap;
}

/** The certificates that a customer has, and how he gets his money before they are due. */
export class ManagedCertificatesFdm extends LumoraProviderBase {
  private readonly api = inject(Certificates);
  private readonly text = this.texts(manageText);
  private readonly factSheet = this.texts(factSheetText);
  private readonly withdrawnText = this.texts(withdrawnText);
  /**
   * Every road gets an order of its own from this function, so a spent one doesn't stand in the
   * way of the next withdrawal.
   */
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));

  codListDisplayDetails() {
    return this.load(this.api.getCodListDisplay(), {
      ok: ({ certificates }) => {
        // This begins a road and doesn't add to the old one: a certificate, terms or order from
        // before must not outlive the new list.
        this.road.begin({ certificates });
        return 'list';
      },
    });
  }

  certificateRows = () =>
    this.road.state.certificates?.map((certificate) => ({
      title: this.nameOf(certificate),
      note: certificate.balanceTitle,
      payload: certificate,
    }));

  /**
   * Before the list is loaded this compares undefined with 0 and gives false, so nobody is told
   * too early that there are no certificates.
   */
  hasNone = () => this.road.state.certificates?.length === 0;

  /**
   * The row hands over the whole certificate. Looking it up by uuid wouldn't do, as the uuid can
   * be missing.
   */
  choose = ({ payload: certificate }: Tap<Certificate>): void => this.road.set({ certificate });

  hasCertificate = () => this.road.live(({ certificate, order }) => Boolean(certificate) && !order.isSpent);

  certificateName = () => this.road.live(({ certificate }) => (certificate ? this.nameOf(certificate) : ''));

  /**
   * The page guard makes sure of the certificate, so it is demanded here and not checked again.
   */
  certificateLines = (): readonly Line[] => {
    const { accountName, accountNo, balanceTitle } = this.road.need('certificate');
    return [{ title: accountName, value: accountNo, note: balanceTitle }];
  };

  openFactSheet(): void {
    this.openPdf({ docTitle: this.factSheet.lnk_ManageCOD_factsheet, docUrl: this.text.Url_FactSheet });
  }

  // Before it is due

  navigateToWithdrawInput() {
    const certificate = this.road.need('certificate');
    // A missing uuid matters only with two or more certificates. With a single one there is
    // nothing to mix up, and the request goes out.
    const { certificates = [] } = this.road.state;
    // The bank would choose one by itself.
    if (!certificate.uuid && certificates.length > 1)
      return { key: 'refused', args: { reason: this.text.Txt_NotTold } } as const;
    return this.load(this.api.getEarlyBreak(certificate), {
      ok: (terms) => {
        // What was typed and reviewed belongs to the earlier terms. Clearing it empties the field
        // and shuts the review page until a new amount has been reviewed.
        this.road.set({ terms, typed: undefined, amount: undefined, recap: undefined });
        return 'input';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  hasTerms = () => this.road.live(({ terms, order }) => terms !== undefined && !order.isSpent);

  amountField = () =>
    this.road.live(({ terms, typed: value, amount }) => {
      if (!terms) return undefined;
      const { principal, mostInPart } = terms;
      const all = this.money(principal);
      const part = this.money(mostInPart);
      const { Txt_All, Txt_AllOrPart } = this.text;
      // With a principal of 1000 and 400 at most in part, the hint names both sums. If mostInPart
      // is 0 or missing, the comparison is false (a missing one becomes NaN) and the hint speaks
      // of the whole sum alone.
      const hint = principal && fillIn(Number(mostInPart) > 0 ? Txt_AllOrPart : Txt_All, { all, part });
      // The amount is unset for an empty field as well as for one that doesn't fit. Asking for a
      // number above zero keeps the error away from a field that is empty or holds 0.
      const isWrong = !amount && this.appUtils.parseNumber(value) > 0;
      return fieldView({ value, currency: this.currency, hint, error: isWrong ? hint : undefined });
    });

  /**
   * The text is stored in either case, the amount only if it fits. Typing 50 and then a sum that
   * is too high must not leave the 50 behind, or the button would stay on and review the wrong
   * sum.
   */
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
        // Storing the recap before returning lets canConfirm admit the customer to the review
        // page.
        this.road.set({ recap });
        return 'review';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  canConfirm = () => this.road.live(({ recap, order }) => recap !== undefined && !order.isSpent);

  reviewLines = (): readonly Line[] => {
    const { principalWithdrawalAmount, interestAmount, totalAmount, paidTo } = this.road.need('recap');
    // An amount that the bank left out stays undefined here and isn't formatted, so that the
    // filter below can drop its line. Certificate and amount are outside the filter and are shown
    // in any case.
    const rest: readonly Line[] = [
      { title: this.text.Lbl_Interest, value: interestAmount && this.money(interestAmount) },
      { title: this.text.Lbl_Total, value: totalAmount && this.money(totalAmount) },
      { title: this.text.Lbl_PaidTo, value: paidTo },
    ];
    return [
      { title: this.text.Lbl_Certificate, value: this.nameOf(this.road.need('certificate')) },
      { title: this.text.Lbl_Amount, value: this.money(principalWithdrawalAmount) },
      ...rest.filter(({ value }) => value),
    ];
  };

  /**
   * What goes out is the reviewed recap, not the typed amount, so the customer confirms just what
   * he has read. The order goes along, and its reply is where the message and the reference come
   * from.
   */
  navigateToWithdrawConfirm() {
    return this.send(this.api.withdraw(this.road.need('recap')), {
      once: this.road.state.order,
      ok: () => 'withdrawn',
      failed: (why) => refused(why, this.text),
    });
  }

  isWithdrawn = () => this.road.live(({ order }) => order.isDone);

  getCodConfirmationMessage = (): string => {
    const { reply } = this.road.state.order;
    if (!reply) return '';
    const { Txt_ManageCOD_withdrawn_content1: before, Txt_ManageCOD_withdrawn_content2: after } =
      this.withdrawnText;
    // The reply's own amount comes first. If it names none and the recap says 100, the message
    // says 100; the recap is looked up only in that case.
    const { principalWithdrawalAmount: amount = this.road.need('recap').principalWithdrawalAmount } = reply;
    return `${before} ${this.money(amount, reply.currencyCode)} ${after}.`;
  };

  /**
   * Without a reference the filter leaves an empty list, and no bare label is shown.
   */
  reference = (): readonly Line[] =>
    [
      { title: this.withdrawnText.Txt_ManageCOD_reference, value: this.road.state.order.reply?.reference },
    ].filter(({ value }) => value);

  /**
   * The currency of the terms wins; until they are loaded, or if they name none, the app's own
   * currency stands in.
   */
  private get currency(): string {
    return this.road.state.terms?.currencyCode ?? this.appUtils.format.currency;
  }

  /**
   * Passing undefined as the currency brings in the default, so a reply without a currency code is
   * shown in that of the terms.
   */
  private money(amount: Decimal | undefined, currencyCode = this.currency): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }

  private nameOf({ accountName, accountNo }: Certificate): string {
    return joined(' ', accountName, accountNo);
  }
}
