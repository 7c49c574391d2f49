/*
 * Asks for the wished limit and for those details of work that the bank hasn't read itself. The
 * parent owns `entries`, and this form changes that object in place, so there is no event for a
 * change and nothing to collect at the end. Only the amount also has a state here, as its text and
 * its number differ: typing updates both, and leaving the field checks the number. Which other
 * fields appear depends on `applicant` and `options`.
 */
import { Component, inject, Input, type OnInit } from '@angular/core';
import { currencyDecimals } from '#base/money';
import { fillIn } from '#base/text';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { CreditAccount } from '../application';
import {
  type Entries,
  isRaise,
  keepMatch,
  listsIn,
  needsEmployer,
  needsPassport,
  type Options,
} from '../form';
import type { Applicant } from '../income';
import { LvqPCLIService } from '../lvq-pcli-service';
import type { Content } from '../texts';

/**
 * Keys into `texts`, by list. `as const` keeps them literal, so that the compiler can check them
 * against the texts.
 */
const titles = {
  NOB: 'Txt_CLIBkPermanentCreditLimitIncreaseNatureOfBiz',
  OCC: 'Txt_CLIBkPermanentCreditLimitIncreaseOccupation',
} as const;

/** What only the customer can say. It is written into `entries` as he types. */
@Component({
  selector: 'limit-form',
  imports: [controls],
  template: `
    <h2 id="preferred-limit">{{ texts.Hdr_CLIBkPermanentCreditLimitIncreasePreferredCLIAmt }}</h2>
    <zorv-button-toggle
      aria-labelledby="preferred-limit"
      [buttonList]="answers"
      (selectedOptionBtn)="entries.wantsAmount = $event.id === 'yes'"
    />
    @if (entries.wantsAmount) {
      <zorv-textbox
        valueType="amount"
        [labelText]="texts.Txt_CLIBkPermanentCreditLimitIncreasePreferredCLIAmt"
        [currencySymbol]="account.currencyCode"
        [value]="typedAmount"
        [errorText]="amountError"
        (onChangeEmitter)="typeAmount($event)"
        (focusOutEmitter)="checkAmount()"
      />
    }

    <h2>{{ texts.Hdr_CLIBkPermanentCreditLimitIncreaseWork }}</h2>
    @if (needsPassport(applicant)) {
      <zorv-textbox
        [labelText]="texts.Txt_CLIBkPermanentCreditLimitIncreasePassportNo"
        [mend]="mendPassport"
        [value]="entries.passportNo"
        (onChangeEmitter)="entries.passportNo = $event"
      />
    }
    @if (needsEmployer(applicant)) {
      <zorv-textbox
        [labelText]="texts.Txt_CLIBkPermanentCreditLimitIncreaseEmpBizName"
        [mend]="mendEmployer"
        [value]="entries.employerName"
        (onChangeEmitter)="entries.employerName = $event"
      />
    }
    @for (list of listsIn(options); track list) {
      <list-field
        [label]="texts[titles[list]]"
        [labels]="{
          search: texts.Lbl_CLIBkPermanentCreditLimitIncreaseSearch,
          noMatch: texts.Txt_CLIBkPermanentCreditLimitIncreaseNoMatch,
        }"
        [options]="options[list]"
        [chosen]="entries[list]"
        (chosenChange)="entries[list] = $event"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    h2 {
      margin-top: var(--space-2);
      font-size: var(--text-m);
    }
  `,
})
export class LimitForm implements OnInit {
  private readonly utils = inject(AppUtils);
  /**
   * Has to stand above `mendPassport` and `mendEmployer`: fields are initialised from top to
   * bottom, and both read it.
   */
  private readonly rules = inject(LvqPCLIService).rules;

  @Input({ required: true }) texts!: Content['lvq-pcli-200'];
  @Input({ required: true }) account!: CreditAccount;
  @Input({ required: true }) options!: Options;
  /** Without one, the customer types all of it. */
  @Input() applicant?: Applicant;
  /**
   * Must be the object that the parent will send, not a copy, or what is typed gets lost.
   */
  @Input({ required: true }) entries!: Entries;

  protected readonly listsIn = listsIn;
  protected readonly titles = titles;
  protected readonly needsPassport = needsPassport;
  /**
   * `MyInfo` asks the same question the other way round: the employer's name is either shown there
   * or asked for here.
   */
  protected readonly needsEmployer = needsEmployer;
  protected readonly mendPassport = keepMatch(this.rules.passportNoRegExp, true);
  protected readonly mendEmployer = keepMatch(this.rules.employerNameRegExp);
  /**
   * Built once in `ngOnInit`, because the inputs aren't set yet when fields are initialised.
   */
  protected answers: readonly ToggleButton[] = [];
  /**
   * The text as it stands in the field, while `entries.amount` has the number. It outlives the
   * field, so a customer who switches to no and back to yes finds his text again.
   */
  protected typedAmount = '';
  protected amountError = '';

  /** After a refusal the customer finds everything as he has sent it. */
  ngOnInit(): void {
    // Reads `entries` once. An amount that the parent changes later doesn't reach the field.
    const { texts, entries } = this;
    const { wantsAmount, amount } = entries;
    this.answers = [
      {
        id: 'yes',
        label: texts.Txt_CLIBkPermanentCreditLimitIncreasePreferredCLIAmtYes,
        selected: wantsAmount,
      },
      {
        id: 'no',
        label: texts.Txt_CLIBkPermanentCreditLimitIncreasePreferredCLIAmtNo,
        selected: !wantsAmount,
      },
    ];
    // Only the number was kept, so the text is made anew, with as many decimals as the card's
    // currency has. Without an amount the field stays empty.
    if (amount)
      this.typedAmount = this.utils.formatAmount(amount, currencyDecimals(this.account.currencyCode));
  }

  /**
   * The old error goes with the first key, and no new one comes until the field is left, so nobody
   * is corrected in the middle of a number.
   */
  protected typeAmount(text: string): void {
    this.typedAmount = text;
    this.entries.amount = this.utils.readTyped(text);
    this.amountError = '';
  }

  /**
   * Only sets the message. It neither clears the amount nor keeps the form from being sent.
   */
  protected checkAmount(): void {
    const { texts, account, entries } = this;
    const { currencyCode, creditLimitAmount } = account;
    // A missing amount and zero both count as nothing typed and go on to the error.
    if (entries.amount && isRaise(entries.amount, creditLimitAmount)) return;
    // With a limit of 5000, a typed 4000 that is no raise gets the message that names the 5000. An
    // empty field gets the one about a missing amount, and so does a failed check where the
    // present limit is unknown or zero, as there is no figure to name.
    this.amountError =
      entries.amount && creditLimitAmount
        ? fillIn(texts.Err_CLIBkPermanentCreditLimitIncreaseNoRaise, {
            amount: this.utils.formatCurrencyHelper(currencyCode, creditLimitAmount),
          })
        : texts.Err_CLIBkPermanentCreditLimitIncreaseNoAmount;
  }
}
