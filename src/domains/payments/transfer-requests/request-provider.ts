/*
 * Runs a request for money from the customer's account at another bank. Entering the form checks
 * the customer, loads banks, accounts and bounds, and begins two states: the inherited choice, and
 * the road with amount, consent and order. The handlers change these, the views follow them live,
 * and submitting gathers both into one wish. The order stays in the road's state, where the sent
 * page finds its reply.
 */
import { inject } from '@angular/core';
import { combineLatest, map } from 'rxjs';
import { type Decimal, isPositive } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { StorageService } from '#core/device/storage-service';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, refused } from '#lumora/providers/views';
import { type OtherBank, OwnAccountTransfers, type Receipt } from './own-account-transfers';
import { type AmountRules, boundPassed, hasAccountIn, paidInto } from './own-accounts';
import { OwnAccountsProvider } from './own-accounts-provider';
import { amountText, requestText } from './texts';

interface Request {
  readonly order: Submission<Receipt>;
  readonly rules?: AmountRules;
  /**
   * Kept as written even when it breaks a bound, so that the field can show it beside its error.
   * The amount is then undefined.
   */
  readonly typed?: string;
  /** What is typed, while it can be requested. */
  readonly amount?: Decimal;
  readonly perpetualFlag: boolean;
}

/** On this phone the introduction has been read. */
const ME2M2_INTRO_CLICKED = 'ME2M2_INTRO_CLICKED';

/** Asks for money from the customer's own account at another bank. */
export class Me2meFdm extends OwnAccountsProvider<OtherBank> {
  private readonly storage = inject(StorageService);
  private readonly transfers = inject(OwnAccountTransfers);
  private readonly text = this.texts(requestText);
  private readonly bounds = this.texts(amountText);
  private readonly road = this.pageRoad((scope): Request => ({
    order: new Submission(scope),
    perpetualFlag: false,
  }));

  isSent = () => this.road.live(({ order }) => order.isDone);
  /**
   * An amount that stops being right is taken out of the state, so this turns false again while
   * the customer types.
   */
  isComplete = () =>
    combineLatest([this.choice.has('bank', 'account'), this.road.has('amount')]).pipe(
      map((parts) => parts.every(Boolean)),
    );
  /**
   * A bank that doesn't say whether consent was given offers the switch too; just a plain yes
   * hides it.
   */
  canGiveConsent = () => this.choice.live(({ bank }) => bank !== undefined && !bank.hasPermanentConsent);

  /**
   * The order saves calls: the profile and the note on the phone are looked at first, and the bank
   * is asked once both have passed. The answers are the keys by which the form's entry picks its
   * next step.
   */
  checkIntroFlag() {
    const currency = this.appUtils.getLocalCurrency();
    if (!hasAccountIn(currency, this.profile, ...paidInto)) return 'DL_ME2ME_REQUEST_INELIGIBLE' as const;
    if (!this.storage.getItemLocalStorage(ME2M2_INTRO_CLICKED)) return 'DL_ME2ME_REQUEST_PAGE100' as const;
    return this.load(this.transfers.requestOptions(), {
      ok: ({ banks, accounts, rules }) => {
        // The profile may show a fitting account while the bank lists none for requests, so
        // eligibility is checked a second time.
        if (accounts.length === 0) return 'DL_ME2ME_REQUEST_INELIGIBLE';
        this.road.begin({ rules });
        this.choice.begin({ banks, accounts });
        // Has to follow the line above, since the only account is read from the list just stored.
        // With two or more accounts the field stays empty and the customer chooses.
        this.choice.set({ account: this.onlyAccount });
        return 'DL_ME2ME_REQUEST_PAGE200';
      },
    });
  }

  noteIntro(): void {
    this.storage.setItemLocalStorage(ME2M2_INTRO_CLICKED, true);
  }

  /**
   * Consent belongs to one bank. If it were kept, a customer who switched it on and then picked a
   * bank that already has it would send true with no switch in sight.
   */
  override chooseBank(tap: Tap<OtherBank>): void {
    super.chooseBank(tap);
    this.road.set({ perpetualFlag: false });
  }

  /**
   * Gives no view until the bounds are loaded. With a minimum of 100, typing 50 yields
   * 'minAmount', which picks the error that names the formatted minimum. The range is hinted at
   * when both bounds are known.
   */
  amountField() {
    return this.road.live(({ rules, typed }) => {
      if (!rules) return undefined;
      const { minAmount, maxAmount } = rules;
      const currency = this.appUtils.getLocalCurrency();
      const [minimum, maximum] = [this.money(minAmount), this.money(maxAmount)];
      const errors = {
        minAmount: fillIn(this.bounds.Txt_InstantPay300_minAmtError, { amount: minimum }),
        maxAmount: fillIn(this.bounds.Txt_InstantPay300_maxAmtError, { amount: maximum }),
      };
      const bound = boundPassed(typed, this.appUtils.readTyped(typed), rules);
      return fieldView({
        value: typed,
        currency,
        hint: minAmount && maxAmount ? fillIn(this.text.Txt_Range, { minimum, maximum }) : undefined,
        error: bound && errors[bound],
      });
    });
  }

  changeAmountInput({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    // Zero breaks no bound and shows no error, yet can't be requested, so it has to be held back
    // here by itself.
    const isRight = isPositive(amount) && !boundPassed(typed, amount, this.road.need('rules'));
    this.road.set({ typed, amount: isRight ? amount : undefined });
  }

  consentSwitch = () => this.road.live(({ perpetualFlag }) => ({ switchValue: perpetualFlag }));

  switchConsent({ payload: perpetualFlag }: Tap<boolean>): void {
    this.road.set({ perpetualFlag });
  }

  getApproveToggleSitecatalyst(isOn: boolean) {
    const cta_name = `Request Details:Permanenet Consent:Toggle:${isOn ? 'ON' : 'OFF'}`;
    return { overwriteData: { cta_name, page_inter: `${cta_name}|Toggle|Bottom` } };
  }

  /**
   * Serves the confirm sheet and the sent page alike: the reference joins the rows once the order
   * has a reply. The consent row says no where the bank has told that there is none, and is left
   * out where consent stands already and the switch is off.
   */
  summary() {
    const { order, perpetualFlag } = this.road.state;
    const { reference } = order.reply ?? {};
    const bank = this.choice.need('bank');
    return [
      { title: this.text.Lbl_Amount, value: this.money(this.road.need('amount')) },
      { title: this.text.Lbl_Bank, value: bank.bankName },
      { title: this.text.Lbl_Account, value: accountLabel(this.choice.need('account')) },
      // He may have given it before, where the bank doesn't say.
      ...(perpetualFlag || bank.hasPermanentConsent === false
        ? [{ title: this.text.Lbl_Permanent, value: this.text[perpetualFlag ? 'Lbl_Yes' : 'Lbl_No'] }]
        : []),
      ...(reference ? [{ title: this.text.Lbl_Reference, value: reference }] : []),
    ];
  }

  /**
   * The order goes along as the mark of a single submission, and the sent page's entry and message
   * read that same object. The results are the keys that the confirm sheet maps to its next steps.
   */
  submit() {
    const wish = {
      bankCode: this.choice.need('bank').bankCode,
      accountId: this.choice.need('account').accountId,
      amount: this.road.need('amount'),
      perpetualFlag: this.road.state.perpetualFlag,
    };
    return this.send(this.transfers.request(wish), {
      once: this.road.state.order,
      ok: () => 'sent',
      failed: (why) => refused(why, this.text),
    });
  }

  /**
   * The status is part of the text's name; without a status, or without a text for it, the general
   * one is used.
   */
  sentMessage() {
    const { status } = this.road.state.order.reply ?? {};
    return fillIn(lookUp(this.text, `Txt_Sent_${status ?? ''}`, this.text.Txt_Sent), {
      bank: this.choice.need('bank').bankName,
    });
  }

  private money(amount: Decimal | undefined): string {
    return this.appUtils.formatCurrencyHelper(this.appUtils.getLocalCurrency(), amount);
  }
}
