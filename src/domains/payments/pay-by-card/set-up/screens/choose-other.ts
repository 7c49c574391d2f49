/*
 * Offers a long, searchable list of purposes and takes the chosen one as the purpose of the
 * payment. The values come from the service, and their labels come either from the business
 * content or from the values themselves. ChoosePurpose leads here when its miscellaneous entry is
 * tapped, and the recipient step follows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { loadBusinessContent, tollwayMiscLocaleFilter } from '../../business-content';
import { TollwayDataService } from '../../tollway-data-service';
import { SetUpHeader } from '../parts/set-up-header';
import { steps, takeRecipient } from '../road';
import { loadTexts } from '../../texts';

/** What the money is for, from the bank's long list. */
@Component({
  selector: 'choose-other',
  imports: [AsyncPipe, controls, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Purpose" />
        @if (values.value; as values) {
          <main>
            <zorv-listsearchselector
              [listContent]="values"
              [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoMatch }"
              [closeButtonAria]="texts.Lbl_ClearSearch"
              (listEmitter)="merchantSel($event)"
            />
          </main>
        } @else {
          <main class="page-body">
            <loading-state [of]="values" [failure]="texts.Err_Load" />
          </main>
        }
      </zorv-page>
    }
  `,
})
export class ChooseOther {
  private readonly service = inject(TollwayDataService);
  private readonly content$ = loadBusinessContent();
  /**
   * Compared with true itself, so a setting that is missing leaves the labels untranslated.
   */
  private readonly isLocal =
    inject(AppStore).getGlobalConfig().functionsEligible.isTollwayMiscSubCategoryLocale === true;
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_220');
  /**
   * Both sources must answer, even when isLocal is false and the content goes unused. A value
   * 'Rent' then becomes { value: 'Rent', label: 'Rent' }; with isLocal true, only the label goes
   * through tollwayMiscLocaleFilter.
   */
  readonly values = new Loading(() =>
    combineLatest([this.service.apiPaymentsMiscelleanous(), this.content$]).pipe(
      map(([values, content]) =>
        values.map((value) => ({
          value,
          label: this.isLocal ? tollwayMiscLocaleFilter(value, content) : value,
        })),
      ),
    ),
  );

  /**
   * The label is stored as the name, which the recipient screen shows, and the value stays as the
   * service gave it.
   */
  merchantSel({ value, label: name }: { readonly value: string; readonly label: string }): void {
    takeRecipient({ purpose: { value, name } });
    this.animation.routingService('forward', '', steps.recipient);
  }
}
