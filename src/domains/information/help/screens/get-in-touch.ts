import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { settings } from '#base/settings';
import { CommonService } from '#core/market/common-service';
import { HelpPage } from '../parts/help-page';
import { LegalLinks } from '../parts/legal-links';
import { loadTexts } from '../texts';

/** Where to reach the bank. Customers who only have cards get to the card service. */
@Component({
  selector: 'get-in-touch',
  imports: [AsyncPipe, HelpPage, LegalLinks],
  template: `
    @if (texts$ | async; as texts) {
      <help-page [title]="texts.Hdr_GetInTouch">
        @for (way of texts.Ways; track way.title) {
          @let number = numbers[way.number] ?? '';
          <section class="card">
            <h2>{{ way.title }}</h2>
            <p>{{ way.text }}</p>
            <a class="button button-quiet" [href]="'tel:' + number.replaceAll(' ', '')">{{ number }}</a>
          </section>
        }
        <legal-links />
      </help-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }

    a {
      margin-top: var(--space-2);
    }
  `,
})
export class GetInTouch {
  readonly texts$ = loadTexts(
    inject(CommonService).customerType === 'CARDONLY' ? 'GetInTouch115' : 'GetInTouch110',
  );
  readonly numbers: Readonly<Record<string, string>> = settings.links;
}
