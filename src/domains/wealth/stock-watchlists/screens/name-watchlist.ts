/*
 * Asks for the name of a new watchlist and checks it against the existing ones, which is why the
 * field appears only once they are loaded. Nothing is created here: an accepted name goes into the
 * road's state, and the next step creates the list with its shares.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { steps, watchRoad } from '../road';
import { watchTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { faultInName } from '../watchlists';

/** A new watchlist begins with its name. */
@Component({
  selector: 'name-watchlist',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (lists.value) {
            <zorv-textbox
              [labelText]="texts.Lbl_Name"
              [value]="name"
              [errorText]="fault"
              (onChangeEmitter)="name = $event; fault = ''"
              (keydown.enter)="goOn(texts)"
            />
          } @else {
            <loading-state [of]="lists" [failure]="texts.Err_Load" />
          }
        </main>
        <footer class="page-actions">
          <zorv-button
            [text]="texts.Btn_Next"
            [disabled]="!lists.value || !name.trim()"
            (onTapEmitter)="goOn(texts)"
          />
        </footer>
      </zorv-page>
    }
  `,
})
export class NameWatchlist {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(StockWatchlistsApi);
  private readonly rules = inject(AppStore).getGlobalConfig().getLumoraRules();
  protected readonly texts$ = loadTexts('CreateWatchList300');
  protected readonly lists = new Loading(() => this.api.getWatchLists());
  /**
   * Coming back from the next step he finds the name he had typed. If the state holds an existing
   * list instead, the field starts empty.
   */
  protected name = watchRoad.state.filling?.isNew ? watchRoad.state.filling.watchlistName : '';
  protected fault = '';

  constructor() {
    const { queryParamMap } = inject(ActivatedRoute).snapshot;
    // Written even if the address has none, so that a tab from an earlier visit doesn't linger and
    // send him to the wrong place.
    watchRoad.state.previousModule = queryParamMap.get('previousModule') ?? undefined;
    watchTags().open('create-watch-list-300');
  }

  protected goOn({ Txt_Refusals }: Texts['CreateWatchList300']): void {
    // Enter in the field comes here as well, whether or not the button is disabled, so the name
    // has to be checked here.
    const wrong = faultInName(this.name, this.lists.value ?? [], this.rules);
    this.fault = wrong ? Txt_Refusals[wrong] : '';
    if (wrong) return;
    // Has to be set before the routing, as the next page reads it when it is made. The name is
    // stored trimmed, " Harbour " as "Harbour", and isNew makes that page create the list rather
    // than add to one.
    watchRoad.state.filling = { watchlistName: this.name.trim(), isNew: true };
    this.animation.routingService('forward', '', steps.addStocks);
  }
}
