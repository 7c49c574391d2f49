/*
 * Shows the explanations about certificates of deposit as a page of cards. The query parameter
 * `helpType` can narrow the page to one section; without it, or with a value that fits none, the
 * whole list appears. The loaded texts run through `wantedOf`, which has the sections built and
 * then filters them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { helpTypes } from '../facts';
import { loadTexts, type Texts } from '../texts';

interface Section {
  /** By which an address can name it. */
  readonly type?: string;
  /**
   * Also the key by which the template tracks the cards, so two sections should not share one.
   */
  readonly title: string;
  readonly body: string;
}

/**
 * The order here is the order on the page. A section without a `type` appears only in the full
 * list.
 */
const sectionsIn = (texts: Texts): readonly Section[] => [
  { title: texts.Txt_BuyCDFacts_Title, body: texts.Txt_BuyCDFacts_Desc },
  { type: helpTypes.rating, title: texts.Txt_eCDDetail_RiskRating, body: texts.Txt_RiskRating_About },
  { type: helpTypes.endDate, title: texts.Txt_IPOEndDate_Title, body: texts.Txt_IPOEndDate_Desc },
  { type: helpTypes.rank, title: texts.Txt_eCDDetail_DebtSecRank, body: texts.Txt_DebtSecRank_About },
  {
    title: texts.Hdr_AssetConc,
    body: texts.Txt_Tooltip_AssetConc + texts.Txt_Tooltip_AssetConcNew,
  },
  { title: texts.Txt_Trade_Classification_Title, body: texts.Txt_Tooltip_Classify },
  {
    type: 'TCSpecialHelpPage',
    title: texts.Txt_BuyCDSSC_Special_Title,
    body: texts.Txt_BuyCDSSC_Special_Text,
  },
];

/** What customers should know of certificates of deposit. An address can name one of the sections. */
@Component({
  selector: 'certificate-help',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Help" />
        <main class="page-body">
          @for (section of wantedOf(texts); track section.title) {
            <section class="card">
              <h2>{{ section.title }}</h2>
              <div [markup]="section.body | safeMarkup: 'content'"></div>
            </section>
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class CertificateHelp {
  /**
   * Read once from the snapshot: a later change of the address does not reach a page that is
   * already open. It is null when the parameter is missing.
   */
  private readonly helpType = inject(ActivatedRoute).snapshot.queryParamMap.get('helpType');
  protected readonly texts$ = loadTexts();

  protected wantedOf(texts: Texts): readonly Section[] {
    const all = sectionsIn(texts);
    // `?helpType=TCSpecialHelpPage` leaves one section; null leaves none, and the next line turns
    // that into all.
    const named = all.filter(({ type }) => type && type === this.helpType);
    return named.length > 0 ? named : all;
  }
}
