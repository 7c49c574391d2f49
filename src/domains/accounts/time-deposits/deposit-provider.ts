import { inject } from '@angular/core';
import { type BankAmount, showPercent } from '#base/money';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { CallFailure } from '#core/calls/failure';
import { refused } from '#lumora/providers/views';
import { type Plan, tenorText } from './plan';
import type { DebitAccount, TenorRate } from './records';
import { DepositRoad } from './road';
import { text } from './texts';
import { TimeDeposits } from './time-deposits';

/** What all providers of time deposits share. */
export abstract class DepositProvider extends LumoraProviderBase {
  protected readonly deposits = inject(TimeDeposits);
  protected readonly road = inject(DepositRoad);
  protected readonly text = this.texts(text);
  protected readonly money = this.appUtils.formatCurrencyHelper;

  /**
   * What was chosen and typed under other rates goes: the amount only with its currency.
   * @param more what else changes with them. Without rates, nothing does.
   */
  protected loadRates(
    payer: DebitAccount,
    depositCurrency: string,
    more: Partial<Pick<Plan, 'offer' | 'fundType'>> = {},
  ) {
    return this.load(this.deposits.getRates(payer.accountId, depositCurrency), {
      ok: (rates) => {
        const isSameMoney = payer.accountCurrencyCode === this.road.state.payer?.accountCurrencyCode;
        this.road.set({
          ...{ payer, depositCurrency, rates, newPayer: undefined, tenor: undefined, ...more },
          ...(!isSameMoney && { typed: undefined, amount: undefined, hasLeft: false }),
        });
        return 'plan';
      },
      failed: (why) => this.refused(why),
    });
  }

  /** With the reason, or with whom to ask for it. */
  protected refused(why: CallFailure) {
    return refused(why, this.text, this.text.Txt_timedeposit_error_content1);
  }

  protected percent(rate: BankAmount): string {
    return showPercent(rate, this.appUtils.format);
  }

  protected tenor(code: string): string {
    return tenorText(code, this.text);
  }

  protected tenorChoice({ tenor, interestRate }: TenorRate, chosen: string | undefined, showsRate = true) {
    const name = this.tenor(tenor);
    return {
      name: showsRate ? `${name} · ${this.percent(interestRate)}` : name,
      value: tenor,
      checked: tenor === chosen,
    };
  }
}
