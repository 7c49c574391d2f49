/*
 * Loads the limits of mobile payments, checks a new amount while it is typed and sends it to the
 * bank. One state serves all the pages: the entry check begins it, choosing a limit clears what
 * belonged to the one before, and typing fills in the amount. The order matters, since titles,
 * checks and the update demand a chosen limit, and the update an amount as well. What the pages
 * show as hint, error and summary is worked out from this state each time.
 */
import { map, of, switchMap } from 'rxjs';
import { currencyDecimals, type Decimal, withCurrency } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { isYes } from '#base/told';
import { accountBy } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { type BlikLimit, isAllowed, limitsIn } from './limits';
import { faultView } from './tags';
import { text } from './texts';

interface Limits {
  readonly limits: readonly BlikLimit[];
  /** The payments come from there. The bank may not say. */
  readonly assignedAccountNumber?: string;
  /**
   * Set by a link or by a tap on the list.
   */
  readonly chosen?: BlikLimit;
  /**
   * Kept as it was typed, so that the field can also show what is no valid limit.
   */
  readonly typed?: string;
  /** What is typed, while it may be the limit. */
  readonly amount?: Decimal;
  /**
   * The chosen limit with its new amount, there only after the bank has agreed.
   */
  readonly updated?: BlikLimit;
}

export class BlikSettingsFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Limits => ({ limits: [] }));

  hasLimit = () => this.road.has('chosen');
  hasAmount = () => this.road.has('amount');
  isUpdated = () => this.road.has('updated');

  /** A link can name the limit that it is about. */
  dpEnrollCheck({ params }: Entry) {
    const inquiry = this.bankService.call('BlikLimit/inquiry').pipe(
      map((reply) => ({
        limits: limitsIn(reply),
        assignedAccountNumber: reply.assignedAccountNumber || undefined,
      })),
    );
    // The limits are asked for only if the customer is enrolled. Otherwise undefined goes on,
    // which is told apart below from an enrolled customer with an empty list.
    const limitsIfEnrolled = this.bankService
      .call('BlikLimit/dpEnrollCheck')
      .pipe(switchMap(({ enrollmentStatusFlag }) => (isYes(enrollmentStatusFlag) ? inquiry : of(undefined))));
    return this.load(limitsIfEnrolled, {
      ok: (found) => {
        if (!found) return 'LUMORA_BLIK_LIMIT_FAILED';
        // Without a type in the link, or with one that isn't in the list, nothing is found, and
        // the edit page then turns to the start.
        const chosen = found.limits.find(({ limitType }) => limitType === params['limitType']);
        this.road.begin({ ...found, chosen });
        return found.limits.length > 0 ? 'LUMORA_BLIK_LIMIT_SUCCESS' : 'LUMORA_BLIK_LIMIT_NO_DATA';
      },
    });
  }

  /**
   * If no label can be made for the account, a text that does without one is shown.
   */
  introduction() {
    const account = accountLabel(accountBy(this.profile, this.road.state.assignedAccountNumber));
    return account ? fillIn(this.text.Txt_Intro, { account }) : this.text.Txt_IntroAlone;
  }

  /**
   * The whole limit goes along as the payload and comes back in choose, so it needn't be looked up
   * again.
   */
  limitRows() {
    return this.road.state.limits.map((limit) => ({
      title: this.titleOf(limit),
      note: this.text[`Lbl_blikLimit_${limit.limitType}_Desc`],
      value: this.formatValue(limit.customerLimit),
      payload: limit,
    }));
  }

  /**
   * The amount was checked against the bounds of the limit chosen before. If it stayed, it could
   * be sent for this one unchecked.
   */
  choose({ payload: chosen }: Tap<BlikLimit>): void {
    this.road.set({ chosen, typed: undefined, amount: undefined, updated: undefined });
  }

  title = () => this.titleOf(this.road.need('chosen'));
  getBlikLimitHeaderDesc = () => this.text[`Lbl_blikLimit_${this.road.need('chosen').limitType}_Desc`];

  amountField() {
    return this.road.live(({ chosen, typed }) => {
      // This has to come first, because faultIn demands a chosen limit.
      if (!chosen) return undefined;
      const currency = this.appUtils.getLocalCurrency();
      const decimals = currencyDecimals(currency);
      const [hint, error] = [this.rangeOf(chosen), this.faultIn(typed)];
      return fieldView({ value: typed, currency, decimals, hint, error });
    });
  }

  /**
   * With bounds of 100 and 50000, "99" is kept as text but gives no amount, so it can't be saved;
   * "990" gives both.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    this.road.set({ typed, amount: this.faultIn(typed) ? undefined : amount });
  }

  /** Once for each mistake, not for each key. */
  getBlikErrorPageSiteCatalyst(typed: string) {
    const fault = this.faultIn(typed);
    // The state must still hold the text from before this key, so this has to run ahead of
    // enterAmount. With a least amount of 100, "9" in an empty field is reported, "99" after it is
    // not, and "10" after "100" is reported again.
    return fault && !this.faultIn(this.road.state.typed) ? faultView(fault) : undefined;
  }

  confirmDesc = () =>
    this.text.Lbl_BlikLimit_UpdateConfirm_Desc1 + this.title() + this.text.Lbl_BlikLimit_UpdateConfirm_Desc2;

  currentLimit = () => [
    { title: this.text.Lbl_CurrentLimit, value: this.formatValue(this.road.need('chosen').customerLimit) },
  ];
  summary = () => [
    ...this.currentLimit(),
    { title: this.text.Lbl_NewLimit, value: this.formatValue(this.road.need('amount')) },
  ];

  updateBlikLimitConfirm() {
    const [chosen, amount] = [this.road.need('chosen'), this.road.need('amount')];
    // Despite its name, customerCurrentBlikLimitAmount carries the new amount, not the limit that
    // has held so far.
    const body = {
      limitType: chosen.limitType,
      customerCurrentBlikLimitAmount: amount,
      assignedAccountNumber: this.road.state.assignedAccountNumber,
    };
    const update = 'BlikLimit/UpdatePaymentOrderProcedureBlikTransactionCustomerLimit';
    return this.send(this.bankService.call(update, { body }), {
      stepUp: 'blikLimit',
      // The new limit is put together from what was sent; the reply isn't read for it.
      ok: () => {
        this.road.set({ updated: { ...chosen, customerLimit: amount } });
        return 'success';
      },
      // Two codes lead to sheets that give the reason, and every other one ends as "refused". The
      // strings must match the keys under which the pages list their ways on.
      failed: ({ customCode }) => {
        if (customCode === 'customerSetLimitExceededBankWideLimit') return 'exceedlimit';
        return customCode === 'transactionDenied' ? 'transactiondenied' : 'refused';
      },
    });
  }

  newLimit = () => [
    { title: this.text.Lbl_NewLimit, value: this.formatValue(this.road.need('updated').customerLimit) },
  ];
  successHeader = () => this.text[`Lbl_BlikLimit_Success_Hdr_${this.road.need('updated').limitType}`];
  reminderText = () =>
    this.text.Lbl_BlikSttings_Success_ReminderText1 +
    this.text[`Lbl_BlikLimit_Success_${this.road.need('updated').limitType}`] +
    this.text.Lbl_BlikSttings_Success_ReminderText2;

  private titleOf = ({ limitType }: BlikLimit): string => this.text[`Lbl_blikLimit_${limitType}`];

  /**
   * With 100 and 50000 it takes Txt_Range, with only 100 Txt_Least, with only 50000 Txt_Most, and
   * with neither Txt_NoRange. Amounts are strings, so a minimum of "0" counts as given.
   */
  private rangeOf({ minimumAmount, maximumAmount }: BlikLimit): string {
    const { Txt_Range, Txt_Least, Txt_Most, Txt_NoRange } = this.text;
    const range = { minimum: this.formatValue(minimumAmount), maximum: this.formatValue(maximumAmount) };
    if (minimumAmount) return fillIn(maximumAmount ? Txt_Range : Txt_Least, range);
    return maximumAmount ? fillIn(Txt_Most, range) : Txt_NoRange;
  }

  /** An empty field is no mistake yet. */
  private faultIn(typed = ''): string | undefined {
    const chosen = this.road.need('chosen');
    // Text that can't be read as an amount is as much a mistake as an amount out of bounds, and
    // both are answered with the range. A bound that the bank leaves out doesn't restrict, since
    // isAllowed then compares the amount with itself.
    const amount = this.appUtils.readTyped(typed);
    return typed === '' || (amount && isAllowed(amount, chosen)) ? undefined : this.rangeOf(chosen);
  }

  /** Limits are round as a rule, so one shows only the decimals that it comes with. */
  private formatValue = (amount: Decimal | undefined): string =>
    withCurrency(this.appUtils.getLocalCurrency(), this.appUtils.amountFormatter(amount));
}
