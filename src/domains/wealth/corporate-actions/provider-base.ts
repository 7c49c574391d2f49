/*
 * Gives the providers of corporate actions their common ground: the service, the texts, and the
 * road on which they pass state to one another. It also words the kind of an action, the account
 * and the amounts, so that they read alike on different pages.
 */
import { inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { lookUp } from '#base/words';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { CorporateActions } from './corporate-actions';
import type { EntitlementDetails, EntitlementEntry } from './records';
import { CorporateActionRoad } from './road';
import { text } from './texts';

/** How the providers of corporate actions name what a company asks, and for which account. */
export abstract class CorporateActionProvider extends LumoraProviderBase {
  protected readonly actions = inject(CorporateActions);
  protected readonly text = this.texts(text);
  protected readonly road = inject(CorporateActionRoad);

  protected kindOf({ actionType }: EntitlementEntry): string | undefined {
    // The key is built from the type: 'buyBack' looks for `Txt_buyBack`. For a type without a text
    // the result is undefined, and callers must cope with that.
    return lookUp(this.text, `Txt_${actionType ?? ''}`, undefined);
  }

  protected accountLine() {
    const { displayAccountNumber: value, accountName: note } = this.entitlement.account;
    return { title: this.text.Lbl_Account, value, note };
  }

  /**
   * Copies the state at the moment of reading, so a tag should read it anew each time.
   */
  protected get seen() {
    const user = { customerType: this.commonService.customerType, cCSID: this.profile?.customerID };
    return { ...this.road.state, user };
  }

  protected get entitlement(): EntitlementDetails {
    return this.road.need('entitlement');
  }

  /** The nominal amount of a bond, or a number of shares. */
  protected shown(amount: Decimal | undefined): string {
    // The currency and the kind come from the opened entitlement, so only its own amounts belong
    // here. Shares are shown without decimals.
    const { securityType, oldSecurityCurrencyCode } = this.entitlement;
    return securityType === 'Bonds'
      ? this.appUtils.formatCurrencyHelper(oldSecurityCurrencyCode, amount)
      : this.appUtils.formatAmount(amount, 0);
  }
}
