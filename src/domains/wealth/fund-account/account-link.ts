/*
 * Shows one currency's link as a card: a switch for whether it is linked, and below it the account
 * chosen for it. A fixed link has no switch, and an unlinked one hides the choice of accounts.
 * Both controls write straight into the link object that the parent passed in, so there is no
 * output event, and both are blocked while the parent is busy.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { flagOf } from '../shared/flags';
import type { LinkableAccount } from '../shared/fund-records';
import type { Link } from '../shared/fund-account-opening';
import { loadTexts, type Texts } from './texts';

/** As a list shows it. */
export type LinkRow = LinkableAccount & SelectorRow;

/** Which of the customer's accounts in one currency pays for investments. */
@Component({
  selector: 'account-link',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @if (!link.isFixed) {
          <zorv-switch
            [toggleSwitchLabel]="joined(' ', flag, linkText(texts))"
            [a11yAria]="linkText(texts)"
            [toggleState]="link.isLinked"
            [disableSwitch]="isBusy"
            (toggleOutPut)="link.isLinked = $event.switchState"
          />
        }
        @if (link.isLinked) {
          <choice-row
            [label]="
              joined(
                ' ',
                texts.Txt_MFAcctOpening_Account1,
                link.currencyCode,
                texts.Txt_MFAcctOpening_Account,
                isRecommended && texts.Txt_MFAcctOpening_Recommended1
              )
            "
            [options]="link.accounts"
            [chosen]="link.chosen"
            [isFixed]="isBusy"
            (chosenChange)="link.chosen = $event"
          />
        }
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class AccountLink {
  protected readonly texts$ = loadTexts('eMFAccountOpening-200');
  private readonly common = inject(CommonService);
  protected readonly joined = joined;
  /**
   * Shared with the parent and changed in place: the parent later reads isLinked and chosen from
   * this same object. A copy made here would lose what the customer chose.
   */
  @Input({ required: true }) link!: Link<LinkRow>;
  /** The account is being opened. */
  @Input() isBusy = false;

  /** Singapore shows whose money each account is for. */
  protected get flag(): string {
    return this.common.countryCode === 'SG' ? flagOf(this.link.currencyCode) : '';
  }

  protected get isRecommended(): boolean {
    // Follows the choice: the mark goes when he picks an account other than the proposed one and
    // comes back when he returns to it. Without a proposed account there is no mark.
    return this.common.isKrqFlow && this.link.chosen.accountId === this.link.proposed?.accountId;
  }

  /** In digital wealth, only two accounts can be linked. */
  protected linkText(texts: Texts['eMFAccountOpening-200']): string {
    const { currencyCode, chosen } = this.link;
    // Outside the KRQ flow one text serves each currency, with the code filled in. Within it, only
    // HKD paid from an account that isn't an umbrella account gets the HKD text, so the wording
    // can change with the chosen account.
    if (!this.common.isKrqFlow) return fillIn(texts.Txt_MFAcctOpening_Link, { currency: currencyCode });
    return currencyCode === 'HKD' && !chosen.isUmbrella
      ? texts.Txt_MFAcctOpening_LinkHKDAccount
      : texts.Txt_MFAcctOpening_LinkCurrManager;
  }
}
