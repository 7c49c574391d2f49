/*
 * Loads the accounts that the current proxy can be linked to and lets the customer pick one. The
 * pick is kept in the shared road state, not in the component, so it outlives a visit to another
 * screen and is there for the screen that sends the change. While nothing has loaded, the loading
 * state shows instead, and an empty list gives a notice without a picker.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { FpsApiService } from '../fps-api-service';
import { type FpsSourceAccount, nameOf, usualAccount } from '../proxies';
import { chosenProxy, fpsRoad } from '../road';
import { loadTexts } from '../texts';

/** The account to which the current proxy is linked, or will be. */
@Component({
  selector: 'fps-account-choice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (accounts.value; as all) {
        <notice-box kind="bad" [text]="all.length ? '' : texts.Txt_NoAccount" />
        @if (all.length) {
          @let rows = rowsOf(all);
          <div class="card">
            <choice-row
              [label]="label"
              [options]="rows"
              [chosen]="chosenIn(rows)"
              [prompt]="texts.Txt_ChooseAccount"
              (chosenChange)="state.selectSrcObj = $event.account"
            />
          </div>
        }
      } @else {
        <loading-state [of]="accounts" [failure]="texts.Err_Accounts" />
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class FpsAccountChoice {
  private readonly api = inject(FpsApiService);
  private readonly proxy = chosenProxy();
  protected readonly state = fpsRoad.state;
  protected readonly texts$ = loadTexts();
  @Input({ required: true }) label!: string;

  /**
   * The tap runs before the list is passed on, so a choice is already in the state when the rows
   * are first drawn.
   */
  protected readonly accounts = new Loading(() =>
    this.api.sourceAccounts(this.proxy).pipe(tap((all) => this.begin(all))),
  );

  protected rowsOf(all: readonly FpsSourceAccount[]) {
    return all.map((account) => ({ account, label: nameOf(account) }));
  }

  /**
   * Compares by UUID, since a list loaded again holds new objects: a stored account would not be
   * found by identity. Gives undefined when nothing is chosen or the account is no longer listed.
   */
  protected chosenIn(rows: ReturnType<typeof this.rowsOf>) {
    return rows.find(({ account }) => account.UUID === this.state.selectSrcObj?.UUID);
  }

  /** With what was chosen before he went to read the terms, if anything was. */
  private begin(all: readonly FpsSourceAccount[]): void {
    // Fills in the usual account only where none is set; an earlier choice is left alone.
    this.state.selectSrcObj ??= usualAccount(this.proxy, all);
  }
}
