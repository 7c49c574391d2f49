import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { LinkableAccount } from '../shared/fund-records';
import type { Link } from '../shared/fund-account-opening';
import { loadTexts } from './texts';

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
            [toggleSwitchLabel]="fillIn(texts.Txt_MFAcctOpening_Link, { currency: link.currencyCode })"
            [toggleState]="link.isLinked"
            [disableSwitch]="isBusy"
            (toggleOutPut)="link.isLinked = $event.switchState"
          />
        }
        @if (link.isLinked) {
          <choice-row
            [label]="fillIn(texts.Lbl_MFAcctOpening_Account, { currency: link.currencyCode })"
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
  protected readonly texts$ = loadTexts('accountLink');
  protected readonly fillIn = fillIn;
  @Input({ required: true }) link!: Link<LinkRow>;
  /** The account is being opened. */
  @Input() isBusy = false;
}
